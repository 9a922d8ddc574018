#pragma once

#include <QJsonObject>
#include <QString>
#include <functional>

/// Joining, and getting back in.
namespace signup {

void openSignUp();                            // from its first step, a phone number
void openRegister(const QString& kind);       // the older form: "email", "phone" or "whitelist"
void openFetchPassword(const QString& kind);  // "email" or "phone"

/// A login that the server took, of somebody whose profile isn't complete yet. The screen completes it.
struct UnfinishedLogin {
  QJsonObject loginData;            // the server's whole reply
  QString type, account, password;  // "quarvo" or the service's key; the password is enciphered
  QString strDate, sinaToken;       // of the microblog service, when the login came from there
};
void finishProfile(const UnfinishedLogin&);

/// The choice of interests that comes before the main screens; `loginData` is "data" of the login reply.
void chooseInterest(const QJsonObject& loginData);

/// Somebody copies the code of a picture, to show that they are no program.
void askForCode(std::function<void(const QString& code)> typed);

void openServerChooser();  // for developers

}  // namespace signup
