#include "invite/ab_controller.h"

#include <QRegularExpression>
#include <map>

#include "core/utilities.h"
#include "invite/open.h"
#include "invite/pinyin_first_letter.h"
#include "kit/contacts.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "protocol/invitations.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/zr_alert_view.h"
#include "signup/open.h"

using kit::localized;

namespace {

constexpr double fieldHeight = 47;
constexpr int mobileDigits = 11, mostTyped = 59;

QString mobileNumber(const QStringList& numbers) {
  static const QRegularExpression signs(R"([()\- ]|\+86)");
  for (QString number : numbers)
    if (number.remove(signs).size() == mobileDigits) return number;
  return {};
}

}  // namespace

void ABController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(localized("TKN_INVITE_FRIENDS"));
  initLeftButton();
  screens::work(
      *this, [type = type_] { return initData(type); },
      [this](const QList<Section>& sections) { show(sections); });
}

QList<ABController::Section> ABController::initData(Type type) {
  std::map<QChar, QList<Person>> byLetter;
  for (const kit::Contact& contact : kit::contacts().value_or(QList<kit::Contact>())) {
    const QStringList& all = type == Phone ? contact.phones : contact.emails;
    if (all.isEmpty()) continue;
    byLetter[sectionLetter(contact.name)].append(
        {contact.name, all.join(' '), type == Phone ? mobileNumber(all) : ZRUtilities::emailAmong(all)});
  }
  QList<Section> sections(byLetter.begin(), byLetter.end());
  if (!sections.isEmpty() && sections.first().first == '#') sections.append(sections.takeFirst());
  return sections;
}

void ABController::show(const QList<Section>& sections) {
  sectionArray_ = sections;
  if (selectDone_) addNumberField();
  if (selectDone_ || !sections.isEmpty()) getRightBtnOnlyWithTitle(localized("TKN_OK"))->takesReturn = true;
  const double field = selectDone_ ? fieldHeight : 0;
  if (sections.isEmpty()) {
    const char* nobody = type_ == Phone ? "TKN_NO_CONTACT_PHONE" : "TKN_NO_CONTACT_MAIL";
    return view()->addSubview(invite::makeNoContacts(nobody, barBottom + field + 60));
  }
  mTableView_ = view()->add<kit::TableView>(belowBar(field));
  mTableView_->setBackground(QColor());
  mTableView_->rowHeight = 60;
  mTableView_->sections = [this] { return int(sectionArray_.size()); };
  mTableView_->rows = [this](int section) { return int(sectionArray_[section].second.size()); };
  mTableView_->header_title = [this](int section) { return QString(sectionArray_[section].first); };
  mTableView_->index_titles = [this] {
    QStringList letters;
    for (const Section& section : sectionArray_) letters << section.first;
    return letters;
  };
  mTableView_->index_search = true;
  mTableView_->cell = [this](kit::IndexPath at) { return makeRow(at); };
  mTableView_->on_select = [this](kit::IndexPath at) { select(at); };
  mTableView_->reload();
}

void ABController::addNumberField() {
  numberField_ = view()->add<kit::TextField>(QRectF(10, barBottom + 8, 300, 31));
  numberField_->setBackground(kit::look::card);
  numberField_->setCornerRadius(5);
  numberField_->setInsets({8, 0, 8, 0});
  numberField_->setFont(kit::font(14));
  numberField_->setReturnKey(kit::ReturnKey::Done);
  numberField_->setPlaceholder(localized("TKN_SMS_INV_PLACEHOLDER"));
  numberField_->on_change = [this] {
    if (numberField_->text().size() > mostTyped) numberField_->setText(numberField_->text().left(mostTyped));
  };
  numberField_->on_return = [this] { numberField_->resignFirstResponder(); };
}

// Picking

std::shared_ptr<kit::TableCell> ABController::makeRow(kit::IndexPath at) {
  const Person& person = sectionArray_[at.section].second[at.row];
  auto cell = kit::make<kit::TableCell>();
  cell->setBackground(QColor());
  const QColor color = person.number.isNull() ? kit::look::hint : kit::look::text;
  cell->content().add<kit::Label>(QRectF(20, 9, 230, 22), person.name, kit::font(16), color);
  cell->content().add<kit::Label>(QRectF(20, 32, 230, 18), person.all, kit::font(12), kit::look::secondText);
  const bool isPicked = std::find(picked_.begin(), picked_.end(), at) != picked_.end();
  cell->setAccessory(isPicked ? kit::TableCell::Accessory::Check : kit::TableCell::Accessory::None);
  return cell;
}

void ABController::select(kit::IndexPath at) {
  mTableView_->deselect();
  if (sectionArray_[at.section].second[at.row].number.isNull()) return;
  if (std::erase(picked_, at) == 0) picked_.push_back(at);
  mTableView_->reloadRow(at);
}

QList<ABController::Item> ABController::chosen() const {
  QList<Item> items;
  for (const kit::IndexPath& at : picked_) {
    const Person& person = sectionArray_[at.section].second[at.row];
    items.append({person.name, person.number});
  }
  return items;
}

QList<ABController::Item> ABController::typed() const {
  QList<Item> items;
  for (const QString& number : numberField_->text().split(','))
    if (number.size() == mobileDigits && number.startsWith('1')) items.append({number, number});
  return items;
}

void ABController::rightClick() {
  if (!selectDone_) return moreInviteDone(chosen());
  const QList<Item> items = chosen() + typed();
  const Done done = selectDone_;
  back();
  if (!items.isEmpty()) done(items);
}

void ABController::moreInviteDone(const QList<Item>& items) {
  if (items.isEmpty())
    return std::make_shared<ZRAlertView>(localized("TKN_ALERT_TIP"), localized("TKN_NO_INVITE_SELECTED"))->show();
  QStringList numbers;
  for (const Item& item : items) numbers << item.number;
  send(numbers);
}

/// Whoever invites many at once may have to copy a code first.
void ABController::send(const QStringList& numbers, const QString& authcode) {
  constexpr int codeIsWrong = 2;  // or missing
  const auto ask = [=, byPhone = type_ == Phone] {
    return byPhone ? ZRJsonCenter::vl_invite_send_sms_invite(numbers, authcode)
                   : ZRJsonCenter::vl_invite_send_email_invite(numbers, "email", authcode);
  };
  screens::busy(*this, ask, [this, numbers](const Reply& reply) {
    if (reply.ok()) return screens::showToast(localized("TKN_INVITE_SUCCESS_TIP"));
    screens::tellFailure(reply);
    if (reply::integer(reply.data(), "err") == codeIsWrong)
      signup::askForCode(kit::guard(this, [this, numbers](const QString& code) { send(numbers, code); }));
  });
}
