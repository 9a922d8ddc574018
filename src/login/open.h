#pragma once

#include <QJsonObject>
#include <QString>
#include <QVariantMap>
#include <functional>
#include <memory>

#include "kit/forward.h"

class GDataObjectV2;
class ZRController;
namespace signup {
struct UnfinishedLogin;
}

/// Hears whether a service is linked to the user's account, from the page where that is changed: after each
/// change, after a try that failed, and when the page is left. `lists::linkedServices()` knows it by then.
struct ZRLinkDelegate {
  virtual ~ZRLinkDelegate() = default;
  virtual void linkDone(bool linked, const QString& service) = 0;
};

/// Getting in, and linking outside services.
namespace login {

/// For a visitor who taps something that needs an account. `top` is where the card lies on the screen.
void askToLogIn(double top = 130);

void openLoginMethods();
void openAddAccount();    // the same for somebody who is signed in already, see `shell::addAccount`
void openFirstFollows();  // people to follow, for somebody new; it ends in the main screens

// Ways in, for other pages that offer them

void openServiceLogin(const QString& service);  // an outside service's page, by its key

/// The form for the network's own account, with an account that has just been made.
void openOwnLogin(const QString& account, const QString& password);

/// With the network's own account, up to the main screens or what comes before them. The page waits meanwhile, and
/// stays when it fails; the user knows why.
void logInFrom(ZRController& page, const QString& account, const QString& password);

/// In again as the same user, since the server may end the old session some day.
void renewSession();

/// For a login whose profile has been completed since: signs in for good and opens what comes next. What was saved
/// of the profile belongs into its `loginData`, as if the server had sent it.
void finishLogin(const signup::UnfinishedLogin&);

/// In with one of the stored accounts, in place of whoever is signed in; its entry is brought up to date. `then`
/// hears whether that worked, and opens what comes next. If not, all is as before, and the user knows why.
void logInWith(const QVariantMap& storedAccount, std::function<void(bool isIn)> then);

struct Link {
  QString service, name;     // its key, and how it calls itself
  bool isOn = false;         // linked already
  bool isShareLink = false;  // friends shall hear of it
  bool isNewInvite = false;  // from the pages that invite friends
};
void openLink(const Link&, std::weak_ptr<ZRLinkDelegate>);
void offerLink(const Link&, std::weak_ptr<ZRLinkDelegate>);  // asks first, also whether friends shall hear of it

/// Somebody who likes the same things as the user, with a button to follow them; `screen` shows that the server is
/// asked. The first one carries the header of them all; null: none.
std::shared_ptr<GDataObjectV2> makeProposedRow(const QJsonObject& person, const QString& header,
                                               std::weak_ptr<ZRController> screen);

}  // namespace login
