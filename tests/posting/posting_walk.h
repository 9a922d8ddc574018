#pragma once

#include "core/image_file_manager.h"
#include "core/reply.h"
#include "kit/http.h"
#include "posting/open.h"
#include "posting/upload_queue_manager.h"
#include "tests/login/login_walk.h"

/// "lin" has logged in, the main screens are open, and there are photographs to post.
struct PostingWalk : LoginWalk {
  PostingWalk() {
    session().viewmode = 1;
    session().uploadType = QString("YES");
    logIn("lin");
    walk->reaches(mainScreens);
  }
  /// The next test has a server of its own, which knows nothing of these posts.
  ~PostingWalk() override {
    account::changeAccount([id = session().userID()] { session().userID = id; });
    for (const auto& entry : queue().uploadQueue()) queue().deleteTask(entry);
    account::changeAccount();
  }

  static UploadQueueManager& queue() { return UploadQueueManager::shareQueueManager(); }

  posting::NewPost photograph(int number = 3) {
    const QByteArray jpeg =
        kit::http::send({.url = server.url(QString("/pictures/wide-%1/640.jpg").arg(number))}).body;
    posting::NewPost post;
    post.okImage = QImage::fromData(jpeg);
    ImageFileManager::sharedImageFileManager().keepForUpload(post.okImage);
    return post;
  }
  void compose(const posting::NewPost& post) {
    preferences().setUPloadImageViewTips("");
    posting::openCompose(post);
    walk->reaches("ZRNewShareUploadViewController");
  }

  /// Once nothing lies over that place any more.
  void tapAt(double x, double y) {
    walk->until([&] {
      const kit::View* hit = walk->window().hitTest({x, y});
      return hit && hit->isInside(walk->window().topScreen()->view().get());
    });
    walk->tap(QPointF(x, y));
  }
  void goBack() { tapAt(26, 42); }

  QJsonArray postsOf(const QString& who) {
    const QString sid = server.login(who);
    return reply::list(server.ask("v2_user_photos", {{"user_id", idOf(who)}, {"num", 60}}, sid)["data"]["photos"],
                       "list");
  }
  int countOf(const QString& title, const QString& who = "lin") {
    int count = 0;
    for (const QJsonValue post : postsOf(who)) count += reply::text(post, "title") == title;
    return count;
  }
};
