#include "posting/share_targets.h"

#include <algorithm>

#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "screens/open.h"
#include "screens/service_picture.h"

using kit::localized;

namespace {

constexpr auto messenger = "weixin";

/// What has never been chosen is all that is linked, but for two.
QStringList firstChoice() {
  QStringList linked = lists::linkedServices();
  linked.removeIf([](const QString& key) { return key.isEmpty() || key == "facebook" || key == "twitter"; });
  preferences().setCustomShares(linked);
  return linked;
}

}  // namespace

ShareTargets::ShareTargets(std::function<void()> on_messenger)
    : View({0, 0, kit::screenWidth, 0}), on_messenger_(std::move(on_messenger)) {
  const auto kept = preferences().getCustomShares();
  lastLinks_ = kept ? *kept : firstChoice();
  readTargets(on_messenger_ != nullptr);
  add<kit::Label>(QRectF(12, 0, 296, 16), localized("TKN_PHOTO_SHARE"), kit::font(14), kit::look::secondText);
  addButtons();
}

/// The linked ones come first.
void ShareTargets::readTargets(bool withMessenger) {
  for (const QJsonValue service : QJsonArray::fromVariantList(lists::read(lists::services).toList())) {
    const QString key = reply::text(service, "en");
    if (!screens::servicePicture(key).isNull())
      companies_.push_back({key, reply::text(service, "zh"), reply::flag(service, "is_connected")});
  }
  const auto others = std::ranges::stable_partition(companies_, &Target::isLinked);
  if (withMessenger) companies_.insert(others.begin(), {messenger, "", true});
}

void ShareTargets::addButtons() {
  constexpr double top = 24, side = 50, step = 61;
  constexpr size_t inRow = 5;
  for (size_t i = 0; i < companies_.size(); ++i) {
    const QRectF place(12 + step * double(i % inRow), top + step * double(i / inRow), side, side);
    companies_[i].button = add<kit::Button>(place, [this, i] { touchConnect(i); });
    setFrame({x(), y(), width(), place.bottom() + 11});
  }
  changeConnect();
}

void ShareTargets::changeConnect() {
  for (const Target& target : companies_) {
    const bool isChosen = target.isLinked && (target.key == messenger || lastLinks_.contains(target.key));
    target.button->setBackgroundImage(screens::servicePicture(target.key, isChosen));
  }
}

void ShareTargets::keep() {
  preferences().setCustomShares(lastLinks_);
  changeConnect();
}

void ShareTargets::touchConnect(size_t index) {
  const Target& target = companies_[index];
  if (target.key == messenger) return on_messenger_();
  if (!target.isLinked) return login::offerLink({target.key, target.name}, kit::self(this));
  if (!lastLinks_.removeOne(target.key)) lastLinks_ << target.key;
  keep();
}

QStringList ShareTargets::chosen() {
  const auto isGone = [this](const QString& key) {
    const auto target = std::ranges::find(companies_, key, &Target::key);
    return target != companies_.end() && !target->isLinked;
  };
  if (lastLinks_.removeIf(isGone) > 0) keep();
  return lastLinks_;
}

void ShareTargets::linkDone(bool linked, const QString& service) {
  const auto target = std::ranges::find(companies_, service, &Target::key);
  if (target == companies_.end()) return;
  target->isLinked = linked;
  if (linked && !lastLinks_.contains(service)) lastLinks_ << service;
  keep();
}
