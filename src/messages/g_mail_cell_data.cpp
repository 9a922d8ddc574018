#include "messages/g_mail_cell_data.h"

#include "comments/open.h"
#include "core/reply.h"
#include "kit/button.h"
#include "kit/image_view.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "photo/open.h"
#include "records/fields.h"
#include "records/img_data_object.h"
#include "records/news.h"
#include "richtext/emoji_label.h"
#include "screens/follow.h"
#include "screens/g_image_view.h"
#include "screens/play_button.h"
#include "screens/view_extras.h"
#include "screens/zr7_head_view.h"
#include "screens/zr_controller.h"

using kit::Picture;

namespace {

constexpr double textLeft = 65, narrow = 160, wide = 221, pictureLeft = 235, side = 50, line = 21;

/// What a row shows besides who it was and what they said.
struct Kind {
  int operation;
  bool picture, answer, quote;
  const char* title;
};
constexpr Kind kinds[] = {
    {2, true, false, false, ""},
    {3, true, true, true, "TKN_MESSAGE_SCOMMENT"},
    {4, true, false, false, ""},
    {5, true, false, false, "TKN_MESSAGE_SFORWARD"},
    {6, true, true, false, "TKN_ATL_ME"},
    {7, true, false, false, ""},
    {8, true, true, true, "TKN_MESSAGE_SREPLY"},
};
constexpr int follow = 1, outside = 7;

bool isAboutPost(const MessageRemindCellDataObject& reminder) {
  return reminder.place_id.isNull() || (reminder.place_id != "0" && !reminder.place_id.isEmpty());
}

Kind kindOf(const MessageRemindCellDataObject& reminder) {
  Kind kind{reminder.operation_type.toInt(), false, false, false, ""};
  for (const Kind& known : kinds)
    if (known.operation == kind.operation) kind = known;
  if (kind.operation == outside) kind.picture = isAboutPost(reminder);
  const int from = reminder.ext_type.toInt();
  if (from == 1 || (from == 5 && kind.operation == outside)) kind.picture = kind.answer = true;
  return kind;
}

bool isSpoken(const MessageRemindCellDataObject& reminder) {
  return reminder.ext_type == "2" || reminder.ext_type == "3";
}

}  // namespace

GMailCellData::GMailCellData(const QJsonObject& reminder)
    : GDataObjectV2(reminder), messagedata(reminder), isFollow_(reply::flag(reminder, "from_is_follow")) {
  measure();
  if (kindOf(messagedata).operation != follow) return;
  listening_ = personNews().add([this](const PersonNews& news) {
    if (!news.isFollowed || news.id != messagedata.sender.userId) return;
    isFollow_ = *news.isFollowed;
    if (const auto button = buttonFollow_.lock()) dress(*button);
  });
}

void GMailCellData::measure() {
  const Kind kind = kindOf(messagedata);
  const EXTContentQuote& quote = messagedata.ext_content.extQuote;
  const double width = kind.picture || kind.operation == follow ? narrow : wide;
  const auto lay = [width](const QString& text, const QStringList& pieces, QColor color) {
    if (text.isEmpty()) return richtext::RichText();
    return richtext::RichText(text, pieces, width, {.color = color, .lines = 30, .fontSize = 13});
  };
  const auto high = [](const richtext::RichText& text) { return text.isNull() ? 0 : text.height(); };
  const double voice = PlayButton::size.height() + 4;

  text_ = lay(messagedata.emojiContentStr, messagedata.emojiContentArr, kit::look::text);
  if (kind.quote) quote_ = lay(quote.emojiContentStr, quote.emojiContentArr, kit::look::hint);
  textTop_ = *kind.title ? 30 + line : 30;
  quoteTop_ = textTop_ + high(text_) + (isSpoken(messagedata) ? voice : 0);
  timeTop_ = quoteTop_ + high(quote_) + (kind.quote && records::isAboveZero(quote.q_audio_length) ? voice : 0);
  heightRow_ = int(std::max(timeTop_ + 17 + 5, kind.picture ? 76.0 : 0));
}

std::shared_ptr<kit::View> GMailCellData::createCell() {
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, heightRow_));
  const UserDataObject& sender = messagedata.sender;
  auto head = row->add<ZR7HeadView>(QRectF(17, 9, 40, 40));
  head->setHeadData(sender.thumbnail_url, {}, sender.userId);
  head->setStar(sender.is_vip, sender.is_super_star, sender.is_organization);
  row->add<kit::Label>(QRectF(textLeft, 9, narrow, 20), sender.display_name, kit::font(14, true));
  addWords(*row);

  const Kind kind = kindOf(messagedata);
  if (kind.picture) addPicture(*row);
  if (kind.operation == follow) addFollowButton(*row);
  if (kind.answer)
    row->add<kit::Button>(QRectF(kit::screenWidth - 36, 12, 36, 44), kit::guard(this, [this] { answer(); }))
        ->setImage(Picture::named("message_reply_icon.png"));
  row->addSubview(lineCell2({20, row->height(), 300, 0.5}));
  return row;
}

void GMailCellData::addWords(kit::View& row) const {
  const Kind kind = kindOf(messagedata);
  const EXTContentQuote& quote = messagedata.ext_content.extQuote;
  if (*kind.title)
    row.add<kit::Label>(QRectF(textLeft, 30, narrow, 20), kit::localized(kind.title), kit::font(13),
                        kit::look::secondText);
  if (!text_.isNull()) row.add<GEmojiLabel>(QPointF(textLeft, textTop_), text_);
  if (isSpoken(messagedata))
    row.add<PlayButton>(QPointF(textLeft, quoteTop_ - PlayButton::size.height() - 2), messagedata.audio,
                        messagedata.audio_length);
  if (!quote_.isNull()) row.add<GEmojiLabel>(QPointF(textLeft, quoteTop_), quote_);
  if (kind.quote && records::isAboveZero(quote.q_audio_length)) {
    const QRectF place({textLeft, timeTop_ - PlayButton::size.height() - 2}, PlayButton::size);
    row.add<kit::Label>(place.translated(-10, 0), "“", kit::font(14), kit::look::hint);
    row.add<PlayButton>(place.topLeft(), quote.q_audio, quote.q_audio_length);
    row.add<kit::Label>(place.translated(place.width() + 3, 0), "”", kit::font(14), kit::look::hint);
  }
  row.add<kit::Label>(QRectF(textLeft, timeTop_, 150, 17), messagedata.create_time, kit::font(10),
                      kit::look::hint);
}

void GMailCellData::addPicture(kit::View& row) const {
  auto picture = row.add<GImageView>(QRectF(pictureLeft, 9, side, side));
  picture->setFit(kit::ImageView::Fit::Fill);
  picture->loadImage(messagedata.thumbnail_url,
                     Picture::named("default_square_cell_rect.png").stretchable(20, 20));
  const MessageRemindCellDataObject& about = messagedata;
  const QString badge = badgeOf(about.place_audio_length, about.place_video, about.place_video_length);
  if (!badge.isEmpty()) picture->add<kit::ImageView>(QRectF(side - 20, side - 20, 20, 20), Picture::named(badge));
  screens::buildBlankBtn(*picture, kit::guard(this, [this] { doButtonPlace(); }));
}

void GMailCellData::doButtonPlace() const {
  if (messagedata.place_id.isEmpty()) return;
  QJsonArray posts;
  if (reply::has(cellData, "place_summary")) posts << reply::object(cellData, "place_summary");
  photo::openPost(messagedata.place_id, posts);
}

// Answering

bool GMailCellData::canBeAnswered() const { return kindOf(messagedata).answer; }

void GMailCellData::answer() const {
  const EXTContentDataObject& more = messagedata.ext_content;
  const int operation = messagedata.operation_type.toInt(), from = messagedata.ext_type.toInt();
  if (operation == outside && (from == 1 || from == 5))
    return comments::openServiceComments({.placeId = messagedata.place_id,
                                          .service = from == 1 ? "sina" : "qq",
                                          .replyTo = {{"comment_id", more.comment_id},
                                                      {"link_id", more.weibo_id},
                                                      {"third_user_name", more.third_user_name}}});
  if (operation == 3 || operation == 6 || operation == 8) openComments();
}

void GMailCellData::openComments() const {
  QJsonObject answered;
  if (!messagedata.sender.userId.isEmpty())
    answered = {{"id", messagedata.ext_content.extQuote.q_comment_id},
                {"content", messagedata.content},
                {"User", reply::object(cellData, "sender_summary")}};
  comments::openComments({.placeId = messagedata.place_id, .replyTo = answered});
}

// Following

void GMailCellData::addFollowButton(kit::View& row) {
  auto button = row.add<kit::Button>(QRectF(pictureLeft, (heightRow_ - 24) / 2, 70, 24), kit::guard(this, [this] {
                                       const auto shown = screen.lock();
                                       if (!isFollow_ && shown)
                                         screens::follow(*shown, reply::object(cellData, "sender_summary"), true);
                                     }));
  button->setFont(kit::font(12));
  dress(*button);
  buttonFollow_ = button;
}

void GMailCellData::dress(kit::Button& button) const {
  screens::dressFollowButton(button, isFollow_, isFollow_ ? "TKN_NEW_DID_FOLLOW" : "TKN_ME_FOLLOW");
  button.setEnabled(!isFollow_);
}
