#include "photo/older/event_data_object.h"

#include "core/session_info.h"
#include "kit/geometry.h"
#include "kit/self.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "kit/view.h"
#include "photo/older/open.h"
#include "records/fields.h"

namespace {

using Event = EventDataObject;
constexpr records::Field<Event> fields[] = {
    {"is_play", &Event::isFirstPlay},
    {"play_count", &Event::playCount},
    {"audio", &Event::audioUrl},
    {"audio_length", &Event::audioLength},
    {"sina_comments_count", &Event::sina_comments_count},
    {"event_id", &Event::event_id},
    {"user_id", &Event::user_id},
    {"operation", &Event::operation},
    {"display_name", &Event::user_name},
    {"user_thumbnail_url", &Event::user_avatar_small},
    {"creation_datetime", &Event::createTime},
    {"operation_name", &Event::actionName},
    {"status", &Event::userSign},
    {"target_user_id", &Event::tar_user_id},
    {"target_display_name", &Event::tar_user_name},
    {"target_thumbnail_url", &Event::tar_img_small},
    {"target_webp_thumbnail_url", &Event::tar_img_small_webp},
    {"target_name", &Event::tar_img_name},
    {"target_creation_datetime", &Event::tar_createTime},
    {"target_description", &Event::tar_addr},
    {"target_place_comment_count", &Event::target_place_comment_count},
    {"target_place_forward_count", &Event::target_place_forward_count},
    {"target_place_good_count", &Event::target_place_good_count},
    {"target_platform", &Event::target_platform},
    {"is_quarvo_vip", &Event::isVip},
    {"is_organization", &Event::is_Organization},
    {"is_super_star", &Event::super_star},
    {"target_is_recommended", &Event::isRecommended},
    {"target_tag", &Event::target_tag},
    {"target_lat", &Event::lat},
    {"target_lon", &Event::lon},
    {"target_id", &Event::tar_id},
    {"comment_good", &Event::comment_good},
    {"target_url", &Event::row_pic_url},
    {"target_platform_new", &Event::plat_from},
    {"target_effect_type", &Event::effect_num},
    {"target_effect_type_name", &Event::effect_name},
    {"new_name", &Event::webHtml},
    {"short_link", &Event::shortLink},
};

const QColor labelColor = QColor::fromRgbF(1 / 3.f, 1 / 3.f, 1 / 3.f);
constexpr int shownComments = 3;
constexpr int longestName = 14;

QString shortened(const QString& name) {
  if (name.size() <= longestName) return name;
  const bool cutsCharacter = name[longestName - 1].isHighSurrogate();
  return name.left(longestName - cutsCharacter) + "...";
}

QString commentLine(const QJsonValue& comment) {
  const QString name = shortened(reply::text(comment, "display_name"));
  const QString text = records::shownPart(reply::text(comment, "comment")).remove('\n');
  return name.isEmpty() ? text : name + " : " + text;
}

}  // namespace

EventDataObject::EventDataObject(const QJsonObject& event) { loadData(event); }

void EventDataObject::loadData(const QJsonObject& event) {
  records::readTexts(*this, event, fields);
  if (target_place_good_count.isEmpty()) target_place_good_count = "0";
  comment5 = records::objectsOf(reply::list(event, "target_commentlist"));
  people_list = reply::list(event, "people_list");
  place_list = reply::list(event, "place_list");
  tags = records::textsOf(reply::list(event, "target_tag_new"));
  if (!effect_name.isEmpty()) tags.append(effect_name);
  setOldHeight(0);
  updateDecLab();
  updateCommentLab();
}

void EventDataObject::updateDecLab() {
  if (!tar_img_name.isEmpty())
    desLab = richtext::RichText(records::shownPart(tar_img_name), 298,
                                {.color = labelColor, .lines = 8, .fontSize = 13});
}

void EventDataObject::updateCommentLab() {
  commentLabs.clear();
  for (const QJsonValue& comment : comment5) {
    if (commentLabs.size() == shownComments) return;
    commentLabs.emplace_back(commentLine(comment), 268,
                             richtext::Style{.color = labelColor, .lines = 8, .fontSize = 13});
  }
}

double EventDataObject::getCellHeight() {
  double height = session().viewmode() == 0 ? 215 : 318;
  if (!tar_img_name.isEmpty()) height += desLab.height() + 10;
  height += getAlltagsHeight(tags);

  const QString likes = target_place_good_count + ' ' + kit::localized("TKN_ZHAN");
  height += kit::textSize(likes, kit::font(13), {200, 50}).height() + 12 + 2;

  height += commentsHeight();
  if (target_place_comment_count.toInt() > shownComments) height += 31;
  if (sina_comments_count.toInt() > 0) height += 31;
  height += 39;
  if (records::isAboveZero(audioLength)) height += 10;
  height += 50;
  setOldHeight(int(height));
  return height;
}

double EventDataObject::commentsHeight() const {
  double height = 0;
  for (int i = 0; i < comment5.size() && i < int(commentLabs.size()); ++i) {
    const richtext::RichText& label = commentLabs[i];
    double row = label.height();
    double gap = row > 18 ? 8 : 9;
    const bool spoken = records::isAboveZero(reply::text(comment5[i], "audio_length"));
    if (spoken && label.lastWidth() + 53 > 268) {  // no room for the voice button on the last line
      gap = 6;
      row += 20;
    }
    height += row + 2 * gap;
  }
  return height;
}

double EventDataObject::getAlltagsHeight(const QStringList& tags) {
  if (tags.isEmpty()) return 0;
  const TagRow row{.fontSize = 13, .widest = 263, .left = 34, .right = 300, .gap = 2};
  return 18 * (placeTags(tags, row).back().row + 1) + 12;
}

std::shared_ptr<kit::View> EventDataObject::createEventCell() {
  if (cellTemp_) return cellTemp_;
  if (auto shown = parent.lock(); shown && beUpdateImage) {
    beUpdateImage = false;
    return shown;
  }
  parent.reset();
  return photo::makeOlderPostView(kit::self(this));
}

std::shared_ptr<kit::View> EventDataObject::makeTopView() { return photo::makeOlderPostHeader(kit::self(this)); }
