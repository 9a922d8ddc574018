#pragma once

#include <QVariantMap>
#include <functional>

#include "core/reply.h"

class ZRController;

/// From somebody's account and password to the signed-in session. Main thread, unless it says otherwise.
namespace login {

struct Credentials {
  QString type;  // "quarvo", or the outside service's key
  QString account;
  QString password;        // enciphered
  QString token, expires;  // what the microblog service's sign-on gives in a password's place

  bool isSignOn() const { return !token.isEmpty(); }
  static Credentials typed(const QString& type, const QString& account, const QString& password);
  static Credentials stored();  // on a worker
  static Credentials of(const QVariantMap& storedAccount);
};

/// Sends the command that logs in with these. On a worker.
Reply send(const Credentials&);

enum class Outcome {
  Refused,
  Unusable,    // said to be good, but without a session or a user
  Connect,     // the outside account seems to be that of a user here: ask whether it is
  Unfinished,  // signed in, with a profile to complete first
  SignedIn
};
Outcome outcomeOf(const Credentials&, const Reply&);

/// Takes in the answer to a login that the user has asked for: shows why it failed, or leads to the profile that
/// is to be completed, or fills in the session and the settings. True: signed in, and the main screens may open.
bool enter(const Credentials&, const Reply&);

/// Where the outside account seems to be that of a user here, asks whether it is: `then` gets the answer to that,
/// or else this one.
void connect(ZRController& page, const Credentials&, const Reply&, std::function<void(const Reply&)> then);

/// Fills in the session and the settings for a login that is complete.
void signIn(const Credentials&, const Reply&);

/// The same for the login that each start repeats: the user is the one before.
void refresh(const Credentials&, const Reply&);

void finishProfile(const Credentials&, const Reply&);

void logIn(ZRController& page, const Credentials&);

/// What the forms for the network's own account do with what was typed, up to the main screens.
void logIn(ZRController& form, const QString& account, const QString& password);

/// Says which of the two is missing.
bool isFilledIn(const QString& account, const QString& password);

}  // namespace login
