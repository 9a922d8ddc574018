#include "shell/connect.h"

#include "core/preference_manager.h"
#include "core/tell.h"
#include "feed/open.h"
#include "login/open.h"
#include "people/open.h"
#include "profile/open.h"
#include "records/post_views.h"
#include "richtext/emoji_label.h"
#include "screens/above.h"
#include "screens/open.h"
#include "shell/open.h"
#include "square/open.h"

namespace shell {
namespace {

/// A link, topic or mention that was tapped in a text.
void openToken(const QString& token) {
  if (!preferences().getAutoLogin()) return login::askToLogIn();
  if (token.startsWith('#')) return square::openPictureSearch(token.mid(1));
  if (!token.startsWith("http", Qt::CaseInsensitive))
    return profile::openHomePage({}, GEmojiLabel::getAltContent(token));
  screens::silence();
  screens::openPage(token);
}

}  // namespace

void connectRooms() {
  core::tell = screens::showToast;
  richtext::openToken = openToken;
  records::postViews = {feed::makePostView, feed::makePostHeader};
  screens::above = {
      .openPerson = [](const QString& userId) { profile::openHomePage(userId); },
      .followLink = [](const QString& link) { thirdAppLanch(link); },
      .pickMention = people::pickMention,
      .closeDrawers = closeDrawers,
      .stopVideo = feed::stopVideo,
  };
}

}  // namespace shell
