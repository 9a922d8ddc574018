#pragma once

#include "kit/outside.h"

namespace login {

/// The microblog service's sign-on where its app is missing: a web page of the network does the same.
class WebSignOn : public kit::outside::Microblog {
 public:
  bool isInstalled() const override { return true; }
  void login(const QUrl& redirect, std::function<void(const Login*)> done) override;
};

/// The service's app, or else the web page.
kit::outside::Microblog& signOn();

}  // namespace login
