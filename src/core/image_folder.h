#pragma once

#include <QByteArray>
#include <QString>
#include <atomic>
#include <mutex>

#include "core/shared.h"

namespace core {

void emptyFolder(const QString& path);

/// Downloaded pictures on disk, by their address. There are two folders, of which one is in use: to empty the
/// cache, the other takes over at once and the old one is cleared at leisure. Any thread.
class ImageFolder {
 public:
  struct Kind {
    const char* setting;  // remembers which folder is in use
    const char* folders[2];
    int mostEntries;
    bool stamped;     // a file beside each picture says when it was last used
    int webpQuality;  // WebP is kept as JPEG
  };
  explicit ImageFolder(const Kind&);

  QString path(const QString& url = {}) const;  // without an address: the folder
  bool has(const QString& url) const;
  QByteArray read(const QString& url);  // null: not there
  bool write(const QString& url, const QByteArray&);
  bool isLarge() const;
  void swap();
  void clear();  // on a worker, for it takes its time
  const Kind& kind() const { return kind_; }
  std::atomic_int written = 0;  // pictures

 private:
  void use(const QString& which);
  void stamp(const QString& url);
  bool putInPlace(const QString& path, const QByteArray&);

  const Kind kind_;
  std::mutex writing_;
  Shared<QString> folder_;
};

}  // namespace core
