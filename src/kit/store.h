#pragma once

#include <QString>
#include <QVariant>
#include <functional>
#include <memory>

namespace kit {

/// Small values under names, kept for good: when a write returns true, it has reached the disk. Any thread.
/// Values are those of a property list: texts, numbers, booleans, dates, data, lists and maps of them.
class SettingsStore {
 public:
  explicit SettingsStore(const QString& file);  // readable by its owner only; a broken file is set aside
  ~SettingsStore();

  QVariant value(const QString& key) const;            // invalid: absent
  bool setValue(const QString& key, const QVariant&);  // an invalid value removes the key
  bool remove(const QString& key);
  QStringList keys() const;

  /// All of these changes are kept, or none if the program ends meanwhile. Until then they can't be read back.
  void together(const std::function<void()>& changes);

  /// Whatever was removed or replaced before can't be found in the files any more. Writes them anew.
  bool shred();

 private:
  struct Database;
  std::unique_ptr<Database> database_;
};

}  // namespace kit
