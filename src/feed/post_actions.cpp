#include "feed/post_actions.h"

#include <QFile>

#include "comments/open.h"
#include "core/image_net_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "kit/outside.h"
#include "kit/photo_album.h"
#include "kit/text_table.h"
#include "login/open.h"
#include "messages/open.h"
#include "posting/open.h"
#include "profile/open.h"
#include "protocol/comments.h"
#include "protocol/posts.h"
#include "records/news.h"
#include "records/place_data_object.h"
#include "screens/busy.h"
#include "screens/follow.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "settings/open.h"

using kit::localized;

namespace feed {
namespace {

using Cell = std::shared_ptr<kit::View>;

/// A list may drop the view while the menu is open, so the record keeps it.
void openMenu(const Cell& cell, const PostPointer& post, const QString& title,
              std::vector<screens::Choice> choices) {
  post->setAction(cell);
  screens::choose(title, std::move(choices), [post] { post->deleteAct(); });
}

void changeFavourite(const Cell& cell, const PostPointer& post) {
  const bool keeps = post->_is_favorite != "true";
  screens::change(
      *cell,
      [keeps, id = post->_placeId] {
        return keeps ? ZRJsonCenter::vl_addfavorWithPlaceID(id) : ZRJsonCenter::vl_removefavorWithPlaceID(id);
      },
      [cell, post, keeps](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply);
        post->_is_favorite = keeps ? "true" : "false";
        tellNews(*post, {.id = post->_placeId, .isFavorite = keeps});
        screens::showToast(localized(keeps ? "TKN_ADDFAVORSUCCESS" : "TKN_FAVORSUCCESS"));
      });
}

void doDelPhoto(const Cell& cell, const PostPointer& post) {
  screens::change(
      *cell, [id = post->_placeId, user = session().userID()] { return ZRJsonCenter::vl_delPlace(id, user); },
      [cell, post](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply);
        screens::showToast(localized("TKN_DEL_SUCCESS"));
        tellNews(*post, {.id = post->_placeId, .isDeleted = true});
      });
}

void askDelete(const Cell& cell, const PostPointer& post) {
  screens::ask(localized("TKN_SURE_DEL_PHOTO"), [cell, post] { doDelPhoto(cell, post); });
}

void copyImageUrl(const PostPointer& post) {
  if (post->_short_link.isEmpty()) return;
  kit::outside::setClipboard(post->_short_link);
  screens::showToast(localized("TKN_COPY_REMIND"));
}

/// As it was downloaded; before that there is nothing to save.
void savePhoto(const PostPointer& post) {
  kit::work(
      [name = ImageNetManager::sharedImageNetManager().imgFilename(post->pictureUrl())] {
        QFile file(name);
        return file.open(QIODevice::ReadOnly) && kit::album::save(file.readAll());
      },
      [](bool saved) {
        screens::showToast(localized(saved ? "TKN_SAVEIMG_SUCCESS_TIP" : "TKN_SAVEIMG_FAIL_TIP"));
      });
}

void deleteComment(const Cell& cell, const PostPointer& post, const QString& id) {
  screens::change(
      *cell, [id] { return ZRJsonCenter::vl_removeComment(id); },
      [cell, post, id](const Reply& reply) {
        if (!reply.ok()) return screens::tellFailure(reply);
        QJsonArray left;
        for (const QJsonValue& comment : post->_commentData.commentList)
          if (reply::text(comment, "id") != id) left.append(comment);
        const int count = std::max(0, post->_comment_count.toInt() - 1);
        tellNews(*post, {.id = post->_placeId, .comments = count, .latest = left});
      });
}

}  // namespace

std::function<void()> forUsers(std::function<void()> action) {
  return [action = std::move(action)] { preferences().getAutoLogin() ? action() : login::askToLogIn(); };
}

std::function<void()> leadsTo(std::function<void()> open) {
  return [open = std::move(open)] {
    screens::silence();
    open();
  };
}

void openComments(const PostPointer& post, const QJsonObject& replyTo) {
  leadsTo([&] {
    comments::openComments(
        {post->_placeId, post->_commentData.commentList, post->_comment_count.toInt(), replyTo});
  })();
}

void readComments(const PostPointer& post) {
  leadsTo([&] { comments::openComments({.placeId = post->_placeId, .writes = false}); })();
}

void openForward(const PostPointer& post) {
  const QString& author = post->_userData.display_name;
  const bool isOwn = post->_userData.userId == session().userID();
  const QString text = isOwn ? post->_title : QString("转发了 %1 的照片：%2").arg(author, post->_title);
  leadsTo([&] {
    posting::openForward({post->_placeId, post->pictureUrl(), text, post->_short_link, post->cell_parent});
  })();
}

void openCommentMenu(const Cell& cell, const PostPointer& post, int index) {
  const QJsonObject comment = post->_commentData.commentList.at(index).toObject();
  const CommentDataObject known(comment, true);
  if (comment.isEmpty()) return;
  const auto remove = [cell, post, id = reply::text(comment, "id")] { deleteComment(cell, post, id); };
  std::vector<screens::Choice> choices{
      {localized("TKN_MES_REPLY_COMMENT"), [post, comment] { openComments(post, comment); }},
      {localized("TKN_HIS_HOMEPAGE"), leadsTo([user = known.user.userId] { profile::openHomePage(user); })}};
  if (reply::flag(comment, "is_can_delete"))
    choices.insert(choices.begin(), {localized("TKN_DELETE"), remove, true});
  openMenu(cell, post, localized("TKN_TO__").replace("%@", known.user.display_name), choices);
}

void openMoreMenu(const Cell& cell, const PostPointer& post) {
  const screens::Choice copy{localized("TKN_EVENT_COPY_TITLE"), [post] { copyImageUrl(post); }};
  if (post->_userData.userId == session().userID())
    return openMenu(cell, post, "",
                    {{localized("TKN_DEL_PHOTO"), [cell, post] { askDelete(cell, post); }, true},
                     {localized("TKN_FAVOR_PHOTO"), [post] { savePhoto(post); }},
                     copy});
  const bool isKept = post->_is_favorite == "true";
  const QJsonObject author = reply::object(post->source, "User");
  const bool follows = screens::isFollowed(author);
  const auto write =
      leadsTo([who = post->_userData] { messages::openConversation(who.userId, who.display_name); });
  openMenu(cell, post, "",
           {{localized("TKN_REPORT_PHOTO"), leadsTo([id = post->_placeId] { settings::openReport(id); }), true},
            {localized("TKN_ME_MESSAGE"), forUsers(write)},
            {localized(follows ? "TKN_ME_CANCEL_F" : "TKN_ME_FOLLOW"),
             forUsers([author, follows] { screens::follow(author, !follows); })},
            {localized(isKept ? "TKN_CANCEL_FAVOR" : "TKN_MORE_SAVE_IMG"),
             [cell, post] { changeFavourite(cell, post); }},
            copy});
}

}  // namespace feed
