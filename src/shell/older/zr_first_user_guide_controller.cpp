#include "shell/older/zr_first_user_guide_controller.h"

#include "core/older/more_utilities.h"
#include "kit/controls.h"
#include "kit/text_table.h"
#include "protocol/account.h"
#include "protocol/profile.h"
#include "screens/busy.h"
#include "screens/view_extras.h"

using kit::Picture;

namespace {

/// Where things lie over the drawing, which is another for each screen and language.
struct Places {
  QPointF name, days, fans, photos, likes, box, start;
};
constexpr Places tallEnglish = {{90.5, 139},   {210.5, 156.5}, {132.5, 174}, {151, 191.5},
                                {96.5, 210.5}, {93, 328},      {80, 358}};
constexpr Places tall = {{94.5, 139}, {207.5, 158.5}, {100, 176}, {127, 193.5}, {91, 210.5}, {93, 328}, {80, 358}};
constexpr Places shortEnglish = {{72, 125.5},   {215, 144.5}, {124.5, 164}, {146, 183},
                                 {85.5, 202.5}, {91.5, 301},  {80, 337.5}};
constexpr Places shortOne = {{94, 120},   {214.5, 139.5}, {98, 157},  {127, 178},
                             {88.5, 197}, {91.5, 297},    {80, 337.5}};

}  // namespace

void ZRFirstUserGuideController::viewDidLoad() {
  const bool english = kit::isEnglish();
  const bool isTall = view()->height() >= kit::tallScreen;
  const Places& at = isTall ? (english ? tallEnglish : tall) : (english ? shortEnglish : shortOne);
  const QString language = english ? "_en" : "";
  screens::buildImage2(*view(), Picture::named((isTall ? "guide_first_for5" : "guide_first_for4") + language),
                       view()->bounds());
  addFact("display_name", at.name, 200);
  addFact("place_count", at.photos, 31);
  addFact("received_good_count", at.likes, 31);
  addFact("fan_count", at.fans, 31);
  addFact("registration_date", at.days, 31);

  commentBtn_ = view()->add<kit::Button>(QRectF(at.box, QSizeF(19, 20)));
  commentBtn_->setImage(Picture::named("first_un_select.png"));
  commentBtn_->setImage(Picture::named("frist_select.png"), kit::Button::State::Selected);
  commentBtn_->setSelected(true);
  commentBtn_->on_tap = [box = commentBtn_.get()] { box->setSelected(!box->isSelected()); };
  auto start = view()->add<kit::Button>(QRectF(at.start, QSizeF(161, 35)), [this] { startClike(); });
  start->setBackgroundImage(Picture::named("first_btn_start" + language));

  screens::work(*this, ZRJsonCenter::vl_get_v2_user_info, [this](const Reply& reply) {
    if (reply.ok()) updataUserInfo(reply.data().toObject());
  });
}

void ZRFirstUserGuideController::addFact(const char* key, QPointF at, double wide) {
  auto label = view()->add<kit::Label>(QRectF(at, QSizeF(wide, 10)), "", kit::font(11), kit::look::alarm);
  if (!facts_.empty()) label->setAlignment(Qt::AlignHCenter);
  auto spinner = view()->add<kit::Spinner>(at + QPointF(10, 5), 14);
  spinner->start();
  facts_.push_back({key, label, spinner});
}

void ZRFirstUserGuideController::updataUserInfo(const QJsonObject& data) {
  for (const Fact& fact : facts_) {
    const QString value = reply::text(data, fact.key), key = fact.key;
    if (value.isNull()) continue;
    fact.spinner->stop();
    fact.label->setText(key == "display_name"        ? value
                        : key == "registration_date" ? moreSum(ZRUtilities::getDays(value))
                                                     : moreSum(value));
  }
}

QString ZRFirstUserGuideController::moreSum(const QString& count) {
  const int number = count.toInt();
  return number < 100'000     ? count
         : number < 1'000'000 ? QString("%1k").arg(number / 1000)
                              : QString("%1m").arg(number / 1'000'000);
}

void ZRFirstUserGuideController::startClike() {
  if (commentBtn_->isSelected()) kit::work([] { ZRJsonCenter::vl_sendupgradeweibo(); });
  navigation()->popToRoot(false);
}
