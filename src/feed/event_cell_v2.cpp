#include "feed/event_cell_v2.h"

#include "comments/open.h"
#include "core/utilities.h"
#include "feed/comment_row.h"
#include "feed/likes.h"
#include "feed/nearby_strip.h"
#include "feed/post_actions.h"
#include "feed/post_photo.h"
#include "feed/voice_note_view.h"
#include "feed/zr_event_top_view_v2.h"
#include "kit/animation.h"
#include "kit/gesture.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "people/open.h"
#include "photo/open.h"
#include "profile/open.h"
#include "records/fields.h"
#include "richtext/emoji_label.h"
#include "screens/zr_controller.h"
#include "square/open.h"

using kit::localized;
using kit::Picture;

namespace {

constexpr double left = 19, right = 301;
constexpr double gap = 10;  // to the next post
constexpr double countsHigh = 26;

QString counted(const QString& count, const char* one, const char* many) {
  const QString number = QString::number(count.toInt());
  return number + ' ' + localized(number, one, many);
}

/// A short text that can be tapped, as wide as it is.
std::shared_ptr<kit::Button> addLink(kit::View& view, QPointF at, const QString& title, double height,
                                     std::function<void()> tapped) {
  const QFont font = kit::font(12);
  const double width = ZRUtilities::getTxtLength(title, font, 270);
  auto link = view.add<kit::Button>(QRectF(at, QSizeF(width, height)), std::move(tapped));
  link->setFont(font);
  link->setTitle(title);
  link->setAlignment(Qt::AlignLeft | Qt::AlignVCenter);
  return link;
}

}  // namespace

EventCellV2::~EventCellV2() = default;

void EventCellV2::loadView(const std::shared_ptr<PlaceDataObject>& post) {
  celldata_ = post;
  const auto me = kit::self(this);
  post->parent = me;
  post->btnDelegate = me;
  avatarURL = post->_userData.thumbnail_url;
  attachURL = post->pictureUrl();

  card_ = add<View>(QRectF(0, 0, width(), height() - gap));
  card_->setBackground(kit::look::card);
  double y = addPhoto(isimagedetail ? addHeader() : 0);
  words_ = add<View>(QRectF(0, y, width(), 0));
  words_->setBackground(kit::look::card);
  words_->setFlattened(true);
  const double high = addTags(addCaption(addCounts(addActions(0))));
  words_->setFrame({0, y, width(), high});
  y = addVoiceNote(y + high);
  y = addComments(y);
  y = addServiceComments(y, post->_sina_comments_count, "sina", "TKN_SINA_ALL_COMMENTS");
  y = addServiceComments(y, post->_qq_comments_count, "qq", "TKN_QQ_ALL_COMMENTS");
  if (isimagedetail) endAt(y + gap);
}

void EventCellV2::endAt(double y) {
  card_->setFrame({0, 0, width(), y});
  setFrame({frame().topLeft(), QSizeF(width(), y + gap)});
}

double EventCellV2::addHeader() {
  add<ZREventTopViewV2>(QRectF(0, 0, width(), ZREventTopViewV2::high), celldata_)->loadView();
  return ZREventTopViewV2::high;
}

double EventCellV2::addPhoto(double y) {
  const PlaceDataObject& post = *celldata_;
  imageBig_ = add<feed::PostPhoto>(isimagedetail ? feed::PostPhoto::large : feed::PostPhoto::sizeNow());
  imageBig_->setFrame(imageBig_->bounds().translated(0, y));
  imageBig_->show(attachURL, isimagedetail ? post._s_thumbnail_url : QString());
  imageBig_->addGesture(std::make_shared<kit::TapGesture>(
      [this] { opening_ = kit::after(0.3, kit::guard(this, [this] { openPhoto(); })); }));
  imageBig_->addGesture(std::make_shared<kit::TapGesture>(
      [this] {
        opening_.cancel();
        feed::forUsers([this] { doClickImage(); })();
      },
      2));
  if (!post._video.isEmpty() && records::isAboveZero(post._video_length))
    imageBig_->setFilm(post._video, post._video_length);
  return imageBig_->frame().bottom();
}

// What can be done

std::shared_ptr<kit::Button> EventCellV2::addAction(double x, double y, const char* picture,
                                                    std::function<void()> action) {
  auto button = words_->add<kit::Button>(QRectF(x, y, 44, 44), feed::forUsers(std::move(action)));
  button->setImage(Picture::named(picture));
  return button;
}

double EventCellV2::addActions(double y) {
  good_ = addAction(left - 11, y, "btn_good.png", [this] { doClickBtnGood(); });
  good_->setImage(Picture::named("btn_gooded.png"), kit::Button::State::Selected);
  addAction(left + 35, y, "btn_comment.png", [this] { feed::openComments(celldata_); });
  addAction(left + 81, y, "btn_share.png", [this] { feed::openForward(celldata_); });
  addAction(right - 33, y, "btn_more.png", [this] { feed::openMoreMenu(shared_from_this(), celldata_); });
  return y + 44;
}

double EventCellV2::addCounts(double y) {
  goodCount_ = addLink(*words_, {left, y}, {}, countsHigh, feed::forUsers([this] {
    if (celldata_->_good_count.toInt() > 0) feed::leadsTo([this] { people::openLikers(celldata_->_placeId); })();
  }));
  const int comments = celldata_->_comment_count.toInt();
  if (comments > 0)
    commentCount_ =
        addLink(*words_, {left, y}, counted(celldata_->_comment_count, "TKN_COMMENT_ONE", "TKN_COMMENTS"),
                countsHigh, feed::forUsers([this] { feed::readComments(celldata_); }));
  if (commentCount_) commentCount_->setTitleColor(kit::look::text);
  updateBtnGood();
  const QString& platform = celldata_->_platform_new;
  words_->add<kit::Label>(QRectF(right - 140, y, 140, countsHigh), platform, kit::font(10), kit::look::hint)
      ->setAlignment(Qt::AlignRight);
  return y + countsHigh;
}

void EventCellV2::updateBtnGood() {
  good_->setSelected(celldata_->_is_good == "true");
  const QString& count = celldata_->_good_count;
  const QString title = counted(count, "TKN_ZHAN_ONE", "TKN_ZHAN");
  goodCount_->setTitle(title);
  goodCount_->setTitleColor(count.toInt() > 0 ? kit::look::text : kit::look::hint);
  goodCount_->setFrame(
      {goodCount_->frame().topLeft(), QSizeF(ZRUtilities::getTxtLength(title, 12, 200), countsHigh)});
  if (commentCount_)
    commentCount_->setFrame({{goodCount_->frame().right() + 14, goodCount_->y()}, commentCount_->bounds().size()});
}

void EventCellV2::doClickBtnGood() {
  const bool likes = celldata_->_is_good != "true";
  feed::like(celldata_, likes);
  if (!likes) return;
  kit::spring(*good_, {0.7, 1.25, 1}, 0.3);
  feed::firstClikeGood(celldata_);
}

void EventCellV2::doClickImage() {
  if (celldata_->_is_good != "true") doClickBtnGood();
  const Picture heart = Picture::named("evt_bigzan.png");
  const QPointF corner = imageBig_->bounds().center() - QPointF(heart.size().width(), heart.size().height()) / 2;
  auto shown = imageBig_->add<kit::ImageView>(QRectF(corner, heart.size()), heart);
  kit::spring(*shown, {0.1, 0.4, 0.7, 1}, 0.2, [shown] {
    kit::animate(
        0.2, 0.3, kit::Curve::EaseIn, [&] { shown->setAlpha(0); },
        [shown](bool) { shown->removeFromSuperview(); });
  });
}

/// From a list to the page of its own, and from there to the photograph alone.
void EventCellV2::openPhoto() {
  const PlaceDataObject& post = *celldata_;
  if (isimagedetail)
    return photo::openPicture({post._webp_url.isEmpty() ? post._url : post._webp_url, imageBig_->picture(),
                               post._userData.display_name});
  const auto screen = post.cell_parent.lock();
  const QJsonArray all = screen ? screen->allPosts() : QJsonArray();
  feed::leadsTo([&] { photo::openPost(post._placeId, all.isEmpty() ? QJsonArray{post.source} : all); })();
}

// What is near

void EventCellV2::loadNearby(const QJsonArray& pictures, const QJsonArray& people) {
  double y = card_->height();
  const auto addStrip = [&](feed::NearbyStrip::Kind kind, const QJsonArray& entries, auto open) {
    if (entries.isEmpty()) return;
    y = add<feed::NearbyStrip>(y, kind, entries, [open](const QString& id) { feed::leadsTo([&] { open(id); })(); })
            ->frame()
            .bottom();
  };
  addStrip(feed::NearbyStrip::Photographs, pictures,
           [pictures](const QString& id) { photo::openPost(id, pictures); });
  addStrip(feed::NearbyStrip::People, people, [](const QString& id) { profile::openHomePage(id); });
  endAt(y);
}

// What is said

double EventCellV2::addCaption(double y) {
  if (celldata_->_title.isEmpty()) return y;
  words_->add<GEmojiLabel>(QPointF(left, y), celldata_->desLab);
  return y + celldata_->desLab.height() + 5;
}

/// In as many rows as the record counts.
double EventCellV2::addTags(double y) {
  const PlaceDataObject& post = *celldata_;
  QStringList tags = post._tag_new;
  const bool hasEffect = !post._effect_type_name.isEmpty();
  if (hasEffect) tags.append(post._effect_type_name);
  if (tags.isEmpty()) return y;
  if (!post._title.isEmpty()) y += 5;

  const auto places = PlaceDataObject::placeTags(tags);
  for (int i = 0; i < tags.size(); ++i) {
    const bool isEffect = hasEffect && i == tags.size() - 1;
    const QPointF at(left + places[size_t(i)].x - 34, y + 18 * places[size_t(i)].row);
    addLink(*words_, at, '#' + tags[i], 18,
            feed::forUsers(feed::leadsTo([effect = isEffect ? post._effect_type : QString(), tag = tags[i]] {
              effect.isNull() ? square::openPictureSearch(tag) : square::openEffectSearch(effect, tag);
            })));
  }
  return y + PlaceDataObject::getAlltagsHeight(tags) + 8;
}

double EventCellV2::addVoiceNote(double y) {
  if (!records::isAboveZero(celldata_->_audio_length)) return y;
  voiceNote_ = add<feed::VoiceNoteView>(QPointF(left, y + 1), celldata_->_audio_length,
                                        [this] { celldata_->doPlayOrStop(); });
  playCount_ = add<kit::Label>(QRectF(left + 116, y + 1, 160, 24), QString(), kit::font(10), kit::look::hint);
  updatePlayAudioCount();
  changePlayBtnState(celldata_->playAudioState);
  return y + 30;
}

void EventCellV2::changePlayBtnState(int state) {
  if (!voiceNote_) return;
  voiceNote_->showState(state);
  voiceNote_->showPlayed(celldata_->playtime, celldata_->durationTime);
}

void EventCellV2::updatePlayAudioCount() {
  if (playCount_)
    playCount_->setText(counted(celldata_->_play_count, "TKN_AUDIO_PLAYCOUNT_ONE", "TKN_AUDIO_PLAYCOUNT"));
}

double EventCellV2::addComments(double y) {
  const QJsonArray& comments = celldata_->_commentData.commentList;
  if (comments.isEmpty()) return y;
  add<View>(QRectF(left, y + 4, right - left, 0.5))->setBackground(kit::look::hairline);
  y += 9;
  for (int i = 0; i < int(celldata_->commentLabs.size()); ++i) {
    const double high = celldata_->commentHeight(i);
    add<feed::CommentRow>(QRectF(0, y, width(), high), comments[i].toObject(), celldata_->commentLabs[size_t(i)],
                          feed::forUsers([this, i] { feed::openCommentMenu(shared_from_this(), celldata_, i); }));
    y += high;
  }
  return y;
}

double EventCellV2::addServiceComments(double y, const QString& count, const char* service, const char* title) {
  if (count.toInt() <= 0) return y;
  addLink(
      *this, {left, y}, localized(title).replace("%@", count), 30,
      feed::forUsers(feed::leadsTo([post = celldata_, service, count] {
        comments::openServiceComments({post->_placeId, service, count.toInt(),
                                       std::dynamic_pointer_cast<ZRControllerDelegate>(post->cell_parent.lock())});
      })))
      ->setTitleColor(kit::look::secondText);
  return y + 30;
}
