// The bar and backgrounds that screens build themselves from.
#include "core/app_state.h"
#include "kit/image_view.h"
#include "kit/text_input.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "richtext/emotion_key_board_view.h"
#include "screens/zr_controller.h"

namespace {

constexpr double s = kit::statusBand;
constexpr QColor barLine = kit::rgb(0x000000, 0.2);
constexpr int onlyTitleTag = 54321;

/// A button wide enough for its title: narrow, wide, or as wide as the title and a margin.
double buttonWidth(double title, double margin) { return title <= 50 ? 59 : title < 100 ? title + margin : 120; }

/// One at the right ends 7 points before the edge; as wide as its title, it may lie closer to it.
QRectF rightFrame(double title, double closer = 0) {
  const double width = buttonWidth(title, 14);
  const bool isFitted = title > 50 && title < 100;
  return {kit::screenWidth - 7 - width + (isFitted ? closer : 0), 7 + s, width, 30};
}

}  // namespace

QRectF ZRController::belowBar(double more) { return view()->bounds().adjusted(0, barBottom + more, 0, 0); }

void ZRController::initBasicTitle(const QString& title, bool bolHaveImage) {
  auto bar = view()->add<kit::View>(QRectF(0, 0, kit::screenWidth, barBottom));
  createView(bar->bounds(), kit::look::bar, *bar);
  createView({0, barBottom - 1, kit::screenWidth, 1}, barLine, *bar);
  if (bolHaveImage) {
    const QRectF place = kit::isEnglish() ? QRectF(113, s, 94, 43) : QRectF(122, 1 + s, 81, 44);
    bar->add<kit::ImageView>(place,
                             kit::Picture::named(kit::isEnglish() ? "vellic-logo-eng_new.png" : "logo.png"));
  } else if (!title.isNull()) {
    title_ = bar->add<kit::Label>(QRectF(), QString(), kit::font(18), kit::look::barText);
    showTitle(title);
  }
}

/// In the middle; a long one takes the room that a button at the right would need.
void ZRController::showTitle(const QString& title) {
  if (!title_) return;
  constexpr double left = 50, right = kit::screenWidth - 10;
  const double room = hasRightButton_ ? 200 : right - left;
  const QSizeF size = kit::textSize(title, kit::font(18), {room, 44}, kit::LineBreak::Tail);
  const double x = std::max((kit::screenWidth - size.width()) / 2, std::min(left, right - size.width()));
  title_->setText(title);
  title_->setFrame({{x, (45 - size.height()) / 2 + s}, size});
}

std::shared_ptr<kit::Button> ZRController::barButton(QRectF frame, const QString& title,
                                                     const kit::Picture& background,
                                                     std::function<void()> tapped) {
  if (frame.center().x() > kit::screenWidth / 2) {
    hasRightButton_ = true;
    if (title_) showTitle(QString(title_->text()));
  }
  auto button = view()->add<kit::Button>(frame, std::move(tapped));
  button->setFont(kit::font(14));
  button->setTitle(title);
  button->setBackgroundImage(background);
  if (!background.isNull()) button->setTitleColor(Qt::white);
  return button;
}

void ZRController::initLeftButton(bool isBack, const QString& label, const kit::Picture& picture) {
  if (isBack) {
    auto button = barButton({5, 1 + s, 43, 43}, {}, {}, [this] { back(); });
    button->setTag(backTag);
    button->add<kit::ImageView>(QRectF(16, 13, 11, 17), get7or6ImageForString("back"))->setTouchable(false);
  } else if (!label.isNull()) {
    const double width = buttonWidth(kit::textSize(label, kit::font(14)).width(), 20);
    barButton({5, 7 + s, width, 30}, label, kit::Picture::named("commonbtn.png"), [this] { leftClick(); });
  } else if (!picture.isNull()) {
    barButton({5, 1 + s, 43, 43}, {}, picture, [this] { leftClick(); });
  }
}

void ZRController::initRightButton(const QString& label, const kit::Picture& picture) {
  if (!label.isNull())
    barButton(rightFrame(kit::textSize(label, kit::font(14)).width(), 2), label,
              kit::Picture::named("7Vellic_right.png"), [this] { rightClick(); });
  else if (!picture.isNull())
    barButton({274, 1 + s, 43, 43}, {}, picture, [this] { rightClick(); });
}

std::shared_ptr<kit::Button> ZRController::getRightBtnOnlyWithTitle(const QString& title, QColor color) {
  auto button = view()->find<kit::Button>(onlyTitleTag);
  if (!button) {
    button =
        barButton(rightFrame(kit::textSize(title, kit::font(18)).width()), title, {}, [this] { rightClick(); });
    button->setFont(kit::font(18));
    button->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
    button->setTitleInsets({0, 0, 7, 0});
    button->setTag(onlyTitleTag);
  }
  button->setTitle(title);
  button->setTitleColor(color.isValid() ? color : kit::look::accent);
  view()->bringToFront(button.get());
  return button;
}

void ZRController::initRightFresh() {
  const QRectF place(276, 1 + s, 43, 43);
  freshButton_ = barButton(place, {}, {}, [this] { rightClick(); });
  freshButton_->add<kit::ImageView>(QRectF(10, 11, 20, 20), get7or6ImageForString("refresh"))->setTouchable(false);
}

void ZRController::hideFreshButton(bool hide) {
  kit::onMain([who = std::weak_ptr(weak_from_this()), this, hide] {
    const auto held = who.lock();
    if (held && freshButton_) freshButton_->setHidden(hide);
  });
}

std::shared_ptr<kit::Label> ZRController::addTitle1(const QString& title) {
  const QFont font = kit::font(19, true);
  const QSizeF size = kit::textSize(title, font, {200, 44}, kit::LineBreak::Tail);
  const QRectF place({(kit::screenWidth - size.width()) / 2, (45 - size.height()) / 2}, size);
  return kit::make<kit::Label>(place, title, font, Qt::white);
}

void ZRController::initTopBarIos7() { createView({0, 0, kit::screenWidth, s}, kit::rgb(0xFFFFFF, 0.2), *view()); }

void ZRController::SetVersion7BgColor() { view()->setBackground(kit::look::page); }

void ZRController::createGrayBgColor() { createBgColor(0); }

void ZRController::createBgColor(int kind) {
  const kit::Picture picture = kit::Picture::named(kind == 1 ? "backgroundwhite.png" : "event_bgColor.png");
  const QSizeF size = picture.size() / 2;
  const QRectF place(0, 0, kit::screenWidth, ZRAppState::getScreenHeight());
  view()->insertSubview(kit::make<kit::ImageView>(place, picture.stretchable(size.width(), size.height())), 0);
}

std::shared_ptr<kit::View> ZRController::createView(QRectF frame, QColor color, kit::View& inside) {
  auto made = inside.add<kit::View>(frame);
  made->setBackground(color);
  return made;
}

kit::Picture ZRController::get7or6ImageForString(const QString& name) {
  return kit::Picture::named(name + "_ios7.png");
}

void ZRController::delKeyWordOnSelection(kit::TextInput& input) {
  const kit::TextInput::Selection chosen = input.selection();
  const QString before = input.text().left(chosen.start);
  const int kept = int(ZREmotionKeyBoardView::getAfterDelEmojiStr(before).size());
  if (chosen.length == 0 && kept < before.size())
    input.replace({kept, int(before.size()) - kept}, {});
  else
    input.deleteBackward();
}
