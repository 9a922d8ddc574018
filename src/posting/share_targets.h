#pragma once

#include <QStringList>

#include "kit/button.h"
#include "login/open.h"

/// The outside services, a button each: linked ones are chosen by a tap, the others can be linked on the spot. The
/// choice is kept for the next time.
class ShareTargets : public kit::View, public ZRLinkDelegate {
 public:
  explicit ShareTargets(std::function<void()> on_messenger = {});  // that one is no service: it shares at once

  QStringList chosen();  // without those that aren't linked any more

  void linkDone(bool linked, const QString& service) override;

 private:
  struct Target {
    QString key, name;
    bool isLinked = false;
    std::shared_ptr<kit::Button> button;
  };
  void readTargets(bool withMessenger);
  void addButtons();
  void touchConnect(size_t);
  void changeConnect();
  void keep();

  const std::function<void()> on_messenger_;
  std::vector<Target> companies_;
  QStringList lastLinks_;
};
