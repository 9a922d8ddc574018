#pragma once

#include <QJsonArray>
#include <QStringList>
#include <QVariant>

/// Lists that came with a login or a poll, each in a file of its own for the screens that offer them.
namespace lists {

inline constexpr auto accounts = "accountInfo.plist";       // everybody who logged in here
inline constexpr auto services = "connectInfo.plist";       // the outside services, and which the user has linked
inline constexpr auto quickInput = "quickinputInfo.plist";  // "comment": texts to comment with; "tag_list": tags
inline constexpr auto popularTags = "tagListFilePath.plist";
inline constexpr auto ownTags = "customtagListFilePath.plist";
inline constexpr auto interests = "interestList.plist";  // {"id", "interest_name_cn", "interest_name_en"}
inline constexpr auto squareTags = "squareMyTagListFilePath.plist";  // as the server has them, with a "title"
inline constexpr auto activityTags = "activetagListFilePath.plist";
inline constexpr auto voiceLimits = "recordLengthInfo.plist";

QVariant read(const QString& list);  // invalid: there is none
bool write(const QString& list, const QVariant&);
void remove(const QString& list);

// Which outside services the user has linked, by their keys. The one way to know and to change it, for any thread:
// servers say it in many forms.
QStringList linkedServices();
void setLinked(const QString& service, bool linked);
void keepServices(const QJsonArray&);  // as the server sent them

void forgetUser();  // removes the lists that are one user's own

}  // namespace lists
