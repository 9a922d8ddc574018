#pragma once

#include <QString>
#include <memory>

/// Hears whether a service is linked to the user's account, from the page where that is changed: after each
/// change, after a try that failed, and when the page is left.
struct ZRLinkDelegate {
  virtual ~ZRLinkDelegate() = default;
  virtual void linkDone(bool linked, const QString& service) = 0;
};

/// Getting in, and linking outside services.
namespace login {

/// For a visitor who taps something that needs an account. `top` is where the card lies on the screen.
void askToLogIn(double top = 130);

void openLoginMethods();
void openFirstFollows();  // people to follow, for somebody new; it ends in the main screens

/// In again as the same user, since the server may end the old session some day.
void renewSession();

struct Link {
  QString service, name;     // its key, and how it calls itself
  bool isOn = false;         // linked already
  bool isShareLink = false;  // friends shall hear of it
  bool isNewInvite = false;  // from the pages that invite friends
};
void openLink(const Link&, std::weak_ptr<ZRLinkDelegate>);

}  // namespace login
