#pragma once

#include "core/reply.h"
#include "core/utilities.h"

namespace records {

/// A text of a reply, and where a record keeps it.
template <class Record>
struct Field {
  const char* key;
  QString Record::*text;
};

/// Fields whose keys the reply lacks stay as they are; a value that is no text, also a number, empties its field.
template <class Record, size_t count>
void readTexts(Record& record, const QJsonObject& from, const Field<Record> (&fields)[count]) {
  for (const auto& [key, text] : fields) {
    const QJsonValue value = from.value(QLatin1String(key));
    if (!value.isUndefined()) record.*text = value.isString() ? reply::text(from, key) : QString();
  }
}

/// "3 minutes ago" for a date of the server; any other text as it is. Records keep the date: views ask as they
/// come into sight.
QString age(const QString& received);

inline bool isAboveZero(const QString& number) { return number.toDouble() > 0; }

/// The members that are objects, which is all that a row can show.
QJsonArray objectsOf(const QJsonArray&);
QStringList textsOf(const QJsonArray&);

/// A text as rows show it: trimmed, and no longer than several rows can take.
QString shownPart(const QString&);

}  // namespace records
