#pragma once

#include <QStringList>

#include "kit/picture.h"

/// The ways in: the network's own account, and the outside services by their keys.
namespace login {

inline const QString ownAccount = "quarvo";  // as an account type
inline const QString ownPage = "vellic";     // as a choice on the login pages
inline const QString microblog = "sina2";

struct Service {
  const char *key, *title, *name;    // the choice's title; the service's own name
  const char *onDark, *large, *row;  // pictures
  const char* question;              // before it is linked, or opened to add an account
  QString (*loginPage)() = nullptr;  // none: an account is typed
  QString (*linkPage)() = nullptr;
};

const Service& service(const QString& key);  // without texts and pictures, if there is no such service
QString nameOf(const QString& key);
QString titleOf(const QString& key);

}  // namespace login
