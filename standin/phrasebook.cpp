#include "standin/phrasebook.h"

#include <QHash>
#include <QJsonArray>
#include <QJsonObject>

namespace standin {

using Book = QHash<QString, QString>;

static Book bookOf(const char* Phrase::*from, const char* Phrase::*to) {
  Book book;
  for (const Phrase& phrase : phrases) book.insert(phrase.*from, phrase.*to);
  return book;
}

/// Whole texts, or the parts of a place ("city · spot") and of a list of topics ("one;another"), and what is said
/// to somebody ("@name words").
static QString translated(const QString& text, const Book& book) {
  const auto known = book.constFind(text);
  if (known != book.cend()) return *known;
  for (const char* between : {" · ", ";"}) {
    QStringList parts = text.split(between);
    if (parts.size() == 1) continue;
    for (QString& part : parts) part = book.value(part, part);
    return parts.join(between);
  }
  const qsizetype named = text.startsWith('@') ? text.indexOf(' ') : -1;
  if (named > 0) {
    const QString name = text.mid(1, named - 1), words = text.mid(named + 1);
    return '@' + book.value(name, name) + ' ' + book.value(words, words);
  }
  return text;
}

QString inEnglish(const QString& text) {
  static const Book book = bookOf(&Phrase::chinese, &Phrase::english);
  return translated(text, book);
}

QString asWritten(const QString& text) {
  static const Book book = bookOf(&Phrase::english, &Phrase::chinese);
  return translated(text, book);
}

QJsonValue asWritten(const QJsonValue& value) {
  if (value.isString()) return asWritten(value.toString());
  if (value.isArray()) {
    QJsonArray list;
    for (const QJsonValue& each : value.toArray()) list << asWritten(each);
    return list;
  }
  if (!value.isObject()) return value;
  QJsonObject object = value.toObject();
  for (auto each = object.begin(); each != object.end(); ++each)
    each.value() = asWritten(QJsonValue(each.value()));
  return object;
}

QString inBoth(const QString& text) {
  const QString english = inEnglish(text);
  return (english == text ? text : text + '\n' + english).toLower();
}

}  // namespace standin
