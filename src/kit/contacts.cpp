#include "kit/contacts.h"

#include <QDir>
#include <QDirIterator>
#include <QFileInfo>
#include <QStandardPaths>
#include <algorithm>
#include <atomic>
#include <mutex>

#include "kit/database.h"
#include "kit/files.h"
#include "kit/outside.h"

namespace kit {
namespace {

std::atomic_bool allowed = true;
std::mutex folderLock;
QString chosenFolder;

QString chosen() {
  const std::lock_guard guard(folderLock);
  return chosenFolder;
}

QString desktopFolder() {
  return QStandardPaths::writableLocation(QStandardPaths::GenericDataLocation) + "/contacts";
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

QList<Contact> cardsIn(const QString& place) {
  if (QFileInfo(place).isFile()) return readVCards(readFile(place));
  QList<Contact> all;
  QDirIterator files(place, {"*.vcf"}, QDir::Files, QDirIterator::Subdirectories);
  while (files.hasNext()) all += readVCards(readFile(files.next()));
  return all;
}

/// Evolution, and with it GNOME, keeps each address book in a folder of its own: those of this computer with its
/// data, those of accounts elsewhere as a copy in the cache. Both hold whole vCards.
QList<Contact> evolutionsCards() {
  QList<Contact> all;
  const auto read = [&all](QStandardPaths::StandardLocation where, const QString& name, const auto& tables) {
    QDirIterator books(QStandardPaths::writableLocation(where) + "/evolution/addressbook", {name}, QDir::Files,
                       QDirIterator::Subdirectories);
    while (books.hasNext()) {
      const Database book(books.next(), Database::Others());
      for (const QString& cards : tables(book))
        for (const QVariantList& card : book.rows(cards)) all += readVCards(card[0].toByteArray());
    }
  };
  read(QStandardPaths::GenericDataLocation, "contacts.db", [](const Database& book) {
    QStringList questions;
    for (const QVariantList& folder : book.rows("select folder_id from folders"))
      questions << "select vcard from \"" + folder[0].toString().replace('"', "\"\"") + '"';
    return questions;
  });
  read(QStandardPaths::GenericCacheLocation, "cache.db",
       [](const Database&) { return QStringList{"select ECacheOBJ from ECacheObjects"}; });
  return all;
}

}  // namespace

void setContactsFolder(const QString& folder) {
  const std::lock_guard guard(folderLock);
  chosenFolder = folder;
}

QString contactsPlace() {
  const QString place = chosen().isNull() ? desktopFolder() : chosen(), home = QDir::homePath();
  return place.startsWith(home + '/') ? '~' + place.mid(home.size()) : place;
}

bool openContactsPlace() {
  const QFileInfo place(chosen().isNull() ? desktopFolder() : chosen());
  return outside::openFolder(place.isFile() ? place.path() : place.filePath());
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
  for (const Contact& contact :
       chosen().isNull() ? cardsIn(desktopFolder()) + evolutionsCards() : cardsIn(chosen()))
    if (!all.contains(contact)) all.append(contact);  // somebody in several books
  std::stable_sort(all.begin(), all.end(),
                   [](const Contact& a, const Contact& b) { return a.name.localeAwareCompare(b.name) < 0; });
  return all;
}

}  // namespace kit
