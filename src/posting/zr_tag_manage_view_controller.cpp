#include "posting/zr_tag_manage_view_controller.h"

#include <QRegularExpression>
#include <algorithm>

#include "core/cached_lists.h"
#include "core/utilities.h"
#include "kit/image_view.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "protocol/square.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/questions.h"

using kit::localized;
using kit::Picture;

namespace {

QJsonArray squareTags() { return QJsonArray::fromVariantList(lists::read(lists::squareTags).toList()); }
void keepSquareTags(const QJsonArray& tags) { lists::write(lists::squareTags, tags.toVariantList()); }

}  // namespace

ZRTagManageViewController::ZRTagManageViewController(posting::Tags tags, std::function<void()> setNewTag)
    : isSquareMyTag_(tags == posting::Tags::Square), setNewTag_(std::move(setNewTag)) {
  if (!isSquareMyTag_) customTags_ = lists::read(lists::ownTags).toStringList();
  if (isSquareMyTag_)
    for (const QJsonValue tag : squareTags()) customTags_ << reply::text(tag, "title", "");
}

void ZRTagManageViewController::viewDidLoad() {
  SetVersion7BgColor();
  initTagView();
  addInput();
  initBasicTitle(localized("TKN_MANAGE_TAG"));
  initLeftButton();
}

void ZRTagManageViewController::back() {
  const auto self = shared_from_this();
  ZRController::back();
  setNewTag_();
}

void ZRTagManageViewController::addInput() {
  view()->add<kit::Label>(QRectF(10, barBottom, 300, 20), localized("TKN_ADD_SELF_TAG"), kit::font(12),
                          kit::look::secondText);
  auto bar = view()->add<kit::ImageView>(QRectF(0, barBottom + 20, kit::screenWidth, 46),
                                         Picture::named("new_tag_manage_xx.png"));
  inputField_ = bar->add<kit::TextField>(QRectF(10, 4, 245, 39));
  inputField_->setPlaceholder(localized("TKN_TAG_HINT"));
  inputField_->setReturnKey(kit::ReturnKey::Done);
  inputField_->on_return = [this] { inputField_->resignFirstResponder(); };
  auto button = bar->add<kit::Button>(QRectF(257, 0, 60, 46), [this] { addTag(); });
  button->setTitle(localized("TKN_TAGSET_ADDBT"));
  button->setTitleColor(kit::look::accent);
  button->setFont(kit::font(16));
}

void ZRTagManageViewController::initTagView() {
  if (mainView_) mainView_->removeFromSuperview();
  mainView_ = kit::make<kit::ScrollView>(belowBar(66));
  view()->insertSubview(mainView_, 0);
  mainView_->add<kit::Label>(QRectF(10, 12, 300, 20), localized("TKN_Existed_TAG"), kit::font(14),
                             kit::look::secondText);
  QPointF at(10, 40);
  for (const QString& tag : customTags_) {
    const double width = kit::textSize(tag, kit::font(14), {280, 20}, kit::LineBreak::Tail).width();
    if (at.x() > 10 && at.x() + width > 280) at = {10, at.y() + 46};
    auto chip = mainView_->add<kit::Button>(QRectF(at, QSizeF(width + 20, 35)), [this, tag] { deleteTag(tag); });
    chip->setBackgroundImage(Picture::named("search_tag_btn.png"));
    chip->setTitle(tag);
    chip->setTitleColor(kit::look::card);
    chip->setFont(kit::font(14));
    chip->add<kit::ImageView>(QRectF(width + 11, -5, 18, 18), Picture::named("square_x.png"))->setTouchable(false);
    at.rx() += width + 30;
  }
  mainView_->setContentSize({kit::screenWidth, at.y() + 46});
}

bool ZRTagManageViewController::isAccepted(const Reply& reply) const {
  return isSquareMyTag_ ? reply.ok() : reply::flag(reply.data(), "success");
}

// Adding

/// Blanks inside a tag don't count against it, and stay.
void ZRTagManageViewController::addTag() {
  inputField_->resignFirstResponder();
  const QString tag = inputField_->text().trimmed();
  const QString compact = QString(tag).remove(QRegularExpression("\\s"));
  if (compact.isEmpty()) return;
  if (customTags_.contains(compact)) return screens::showToast(localized("TKN_TAG_TIPS"));
  if (!ZRUtilities::displayNameCheck(compact)) return screens::showToast(localized("TKN_TAGLENGTH_TIPS"));
  screens::change(
      *this,
      [tag, isSquare = isSquareMyTag_] {
        return isSquare ? ZRJsonCenter::vl_v2_user_addsquaretag(tag) : ZRJsonCenter::vl_addTag(tag);
      },
      [this, tag](const Reply& reply) { tagAdded(tag, reply); });
}

void ZRTagManageViewController::tagAdded(const QString& tag, const Reply& reply) {
  if (!isAccepted(reply)) return screens::tellFailure(reply);
  customTags_.prepend(tag);
  if (isSquareMyTag_) {
    QJsonArray kept = squareTags();
    kept.prepend(reply.data());
    keepSquareTags(kept);
  } else {
    lists::write(lists::ownTags, customTags_);
  }
  initTagView();
  screens::showToast(localized("TKN_TAG_ADDSUC"));
  inputField_->setText({});
}

// Deleting

void ZRTagManageViewController::deleteTag(const QString& tag) {
  const auto remove = [this, tag] {
    screens::change(
        *this,
        [tag, isSquare = isSquareMyTag_] {
          return isSquare ? ZRJsonCenter::vl_v2_user_deletesquaretag(tag) : ZRJsonCenter::vl_deleteTag(tag);
        },
        [this, tag](const Reply& reply) { tagDeleted(tag, reply); });
  };
  screens::ask(localized("TKN_TAG_TILTE"), kit::guard(this, remove));
}

void ZRTagManageViewController::tagDeleted(const QString& tag, const Reply& reply) {
  if (!isAccepted(reply)) return screens::tellFailure(reply);
  customTags_.removeAll(tag);
  if (isSquareMyTag_) {
    QJsonArray kept;
    for (const QJsonValue each : squareTags())
      if (reply::text(each, "title") != tag) kept << each;
    keepSquareTags(kept);
  } else {
    lists::write(lists::ownTags, customTags_);
  }
  initTagView();
  screens::showToast(localized("TKN_TAG_DELSUC"));
}
