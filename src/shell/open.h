#pragma once

#include <QJsonObject>
#include <QString>

/// The program around the screens. Main thread.
namespace shell {

/// Opens the screen that a link of the client's own scheme names, such as "quarvovellic://user/detail/7".
void thirdAppLanch(const QString& url);

// After a login, with the session and the settings filled in and the server's whole reply at hand
void saveInfo(const QJsonObject& loginReply);  // keeps the lists that came with it
bool saveAccountInfo();                        // among the stored accounts; true: it was added to others there
void loadViewAfterLogin(const QJsonObject& loginReply);  // stores the account, then opens what comes next
void loadViewWithoutLogin();                             // the main screens, for the stored session
void logout();                                           // and back to the launch screen

void showUpgradeInfo(const QString& text);  // offers the page in the session's `downloadURL`

/// In a minute, tells friends that the user has linked ("1"), logged in with ("2") or linked while inviting
/// ("3") a service; never under another account.
void shareAsynchronismLink(const QString& service, const QString& from);

}  // namespace shell
