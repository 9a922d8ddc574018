#pragma once

#include <QJsonValue>
#include <QList>
#include <QString>

/// The network's own people write Chinese. Whoever reads English gets what they say in English, and what an
/// English client sends back is found again under the words it was written in.
namespace standin {

struct Phrase {
  const char *chinese, *english;
};
extern const QList<Phrase> phrases;

QString inEnglish(const QString&);        // as it is, if there is no translation
QString asWritten(const QString&);        // an English text as the network has it
QJsonValue asWritten(const QJsonValue&);  // every text in it

/// For searches: in both languages, in small letters.
QString inBoth(const QString&);

}  // namespace standin
