#include "screens/zr_popup_view.h"

#include <QKeyEvent>
#include <cmath>

#include "core/app_state.h"
#include "core/utilities.h"
#include "kit/animation.h"
#include "kit/image_view.h"
#include "kit/key_focus.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "kit/window.h"

namespace {

QRectF wholeScreen() { return {0, 0, kit::screenWidth, ZRAppState::getScreenHeight()}; }

using Answer = std::function<void(int button)>;

/// Takes every touch beside the card, and the keys: Escape is the left button, Return the chosen or right one.
class Backdrop : public kit::View {
 public:
  Backdrop(QRectF frame, Answer answer) : View(frame), answer_(std::move(answer)) {
    setBackground(kit::rgb(0, 0.5));
  }
  bool touch(const kit::Touch&) override { return true; }
  bool key(const QKeyEvent& event) override {
    const auto kept = shared_from_this();
    if (event.key() == Qt::Key_Escape) answer_(0);
    if (event.key() == Qt::Key_Return || event.key() == Qt::Key_Enter) answer_(1);
    if (event.key() == Qt::Key_Tab || event.key() == Qt::Key_Backtab) phoneWindow()->keys().key(event);
    return true;
  }

 private:
  Answer answer_;
};

std::shared_ptr<kit::Label> addText(kit::View& card, QRectF frame, const QString& text, const QFont& font,
                                    QColor color = kit::look::secondText) {
  auto label = card.add<kit::Label>(frame, text, font, color);
  label->setLines(0);
  label->setAlignment(Qt::AlignHCenter);
  return label;
}

void addButtons(kit::View& card, double left, double right, double top, const QStringList& titles,
                const Answer& answer) {
  for (int at = 0; at < 2; ++at) {
    auto button = card.add<kit::Button>(QRectF(at ? right : left, top, 115, 44), [answer, at] { answer(at); });
    button->setTitle(titles[at]);
    button->setTitleColor(at ? kit::look::accent : kit::look::secondText);
    button->setBackgroundImage(kit::Picture::named(at ? "popup_rightBtn_ios7.png" : "popup_leftBtn_ios7.png"));
  }
}

void showOverAll(kit::View& popup) {
  kit::Window* window = kit::Window::main();
  if (!window) return;
  window->overlay().addSubview(popup.shared_from_this());
  window->endEditing();
}

}  // namespace

ZRPopupView::ZRPopupView(const screens::Question& question, std::function<void(int)> answered)
    : View(wholeScreen()) {
  const Answer answer = [this, answered = std::move(answered)](int button) {
    removeFromSuperview();
    if (answered) answered(button);
  };
  add<Backdrop>(bounds(), answer);
  auto card = add<View>();
  card->setBackground(kit::Picture::named("popup_bg.png").stretchable(50, 50));
  double y = 10;
  card->add<kit::ImageView>(QRectF(104, y + 1, 91, 65), question.titlePicture)
      ->setFit(kit::ImageView::Fit::Inside);
  y += 75;
  if (!question.title.isEmpty()) {
    const QFont bold = kit::font(23, true);
    addText(*card, {40, y, 220, 26}, question.title, bold, kit::rgb(0x757D7F))->setLines(1);
    y += 36;
    if (!question.content.isEmpty()) {
      const double width = std::ceil(kit::textSize(question.title, bold, {220, 20}).width());
      card->add<View>(QRectF((300 - width) / 2, y, width, 2))->setBackground(kit::look::hint);
      y += 10;
    }
  }
  if (!question.content.isEmpty()) {
    const double high = kit::textSize(question.content, kit::font(14), {220, 300}).height();
    addText(*card, {40, y, 220, high}, question.content, kit::font(14));
    y += std::ceil(high) + 12;
  }
  addButtons(*card, 27, 153, y, {question.left, question.right}, answer);
  y += 74;
  card->setFrame({10, (height() - y) / 2, 300, y});
}

void ZRPopupView::showInWindow() { showOverAll(*this); }

ZRPopShareView::ZRPopShareView(const QString& content, bool askForFriends, std::function<void(int, bool)> answered)
    : View(wholeScreen()) {
  const Answer answer = [this, answered = std::move(answered)](int button) {
    if (answered) answered(button, checkBox_ && checkBox_->isSelected());
    removeFromSuperview();
  };
  add<Backdrop>(bounds(), answer);
  const double high = kit::textSize(content, kit::font(16), {240, 400}).height();
  card_ = add<View>(QRectF(22, (height() - (high + 183)) / 2, 276, high + 183));
  card_->setBackground(kit::Picture::named("alert_bg.png").stretchable(75, 75));
  addText(*card_, {12, 70, 252, high}, content, kit::font(16));
  if (askForFriends) addCheckBox(70 + high);
  addButtons(*card_, 15, 146, 70 + high + (askForFriends ? 35 : 0),
             {kit::localized("TKN_CANCEL"), kit::localized("TKN_OK")}, answer);
}

/// The whole row can be tapped.
void ZRPopShareView::addCheckBox(double top) {
  const QString text = kit::localized("TKN_SHARE_FRIEND");
  const double left = (219 - ZRUtilities::getTxtLength(text, 14, 150)) / 2;
  checkBox_ = card_->add<kit::Button>(QRectF(12, top, 252, 35));
  checkBox_->setAlignment(Qt::AlignLeft);
  checkBox_->setImage(kit::Picture::named("regist_gray_gou.png"));
  checkBox_->setImage(kit::Picture::named("regist_blue_gou.png"), kit::Button::State::Selected);
  checkBox_->setImageInsets({left, 0, 0, 0});
  checkBox_->setTitle(text);
  checkBox_->setTitleColor(kit::look::secondText);
  checkBox_->setFont(kit::font(14));
  checkBox_->setTitleInsets({left + 3, 0, 0, 0});
  checkBox_->setSelected(true);
  checkBox_->on_tap = [this] { checkBox_->setSelected(!checkBox_->isSelected()); };
}

void ZRPopShareView::showInWindow() {
  kit::spring(*card_, {0.1, 1.2, 0.9, 1}, 0.4);
  showOverAll(*this);
}
