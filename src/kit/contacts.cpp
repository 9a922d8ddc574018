#include "kit/contacts.h"

#include <QDir>
#include <algorithm>
#include <atomic>
#include <mutex>

#include "kit/files.h"

namespace kit {
namespace {

std::atomic_bool allowed = true;
std::mutex folderLock;
QString chosenFolder;

QString contactsFolder() {
  const std::lock_guard guard(folderLock);
  return chosenFolder.isNull() ? documentsFolder() + "/contacts" : chosenFolder;
}

struct Line {
  QByteArray name, value;  // "TEL", without its group
  bool quoted = false;     // quoted-printable
};

Line parsed(const QByteArray& text) {
  const auto colon = text.indexOf(':');
  const QByteArray head = text.first(std::max<qsizetype>(0, colon)).toUpper();
  const QByteArray name = head.split(';')[0];
  return {name.mid(name.lastIndexOf('.') + 1), text.mid(colon + 1), head.contains("QUOTED-PRINTABLE")};
}

/// Long lines go on in the next one: after a blank, or after a "=" at the end of a quoted one.
QList<Line> lines(const QByteArray& file) {
  QList<Line> all;
  for (QByteArray text : file.split('\n')) {
    if (text.endsWith('\r')) text.chop(1);
    if (!all.isEmpty() && all.last().quoted && all.last().value.endsWith('=')) {
      all.last().value.chop(1);
      all.last().value += text;
    } else if (!all.isEmpty() && (text.startsWith(' ') || text.startsWith('\t'))) {
      all.last().value += text.mid(1);
    } else {
      all.append(parsed(text));
    }
  }
  return all;
}

QString text(const Line& line) {
  const QString raw =
      QString::fromUtf8(line.quoted ? QByteArray::fromPercentEncoding(line.value, '=') : line.value);
  QString text;
  for (qsizetype i = 0; i < raw.size(); ++i) {
    const bool escaped = raw[i] == '\\' && i + 1 < raw.size();
    if (escaped) ++i;
    text += escaped && raw[i].toLower() == 'n' ? QChar(' ') : raw[i];
  }
  return text.trimmed();
}

/// "Family;Given;Middle;Prefix;Suffix", for cards that don't say the whole name.
QString wholeName(const Line& line) {
  const QStringList parts = text(line).split(';');
  return QStringList{parts.value(3), parts.value(1), parts.value(2), parts.value(0), parts.value(4)}
      .join(' ')
      .simplified();
}

}  // namespace

void setContactsFolder(const QString& folder) {
  const std::lock_guard guard(folderLock);
  chosenFolder = folder;
}

void allowContacts(bool yes) { allowed = yes; }

QList<Contact> readVCards(const QByteArray& file) {
  QList<Contact> all;
  Contact one;
  QString otherwise;
  for (const Line& line : lines(file)) {
    if (line.name == "BEGIN") one = {}, otherwise.clear();
    if (line.name == "FN") one.name = text(line);
    if (line.name == "N") otherwise = wholeName(line);
    if (line.name == "TEL") one.phones.append(text(line).remove("tel:"));
    if (line.name == "EMAIL") one.emails.append(text(line));
    if (line.name != "END") continue;
    if (one.name.isEmpty()) one.name = otherwise;
    all.append(one);
  }
  return all;
}

std::optional<QList<Contact>> contacts() {
  if (!allowed) return {};
  QList<Contact> all;
  const QDir folder(contactsFolder());
  for (const QString& name : folder.entryList({"*.vcf"}, QDir::Files))
    all += readVCards(readFile(folder.filePath(name)));
  std::stable_sort(all.begin(), all.end(),
                   [](const Contact& a, const Contact& b) { return a.name.localeAwareCompare(b.name) < 0; });
  return all;
}

}  // namespace kit
