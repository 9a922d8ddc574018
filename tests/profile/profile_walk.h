#pragma once

#include <QTemporaryDir>

#include "kit/location.h"
#include "kit/photo_album.h"
#include "profile/open.h"
#include "screens/base_view_controller.h"
#include "screens/open.h"
#include "tests/support/signed_in_walk.h"

/// "lin" looks at people's pages. There is one photograph in the album, and the place isn't known.
struct ProfileWalk : support::SignedInWalk {
  const QString me = session().userID();
  QTemporaryDir album;

  ProfileWalk() {
    QImage red(400, 300, QImage::Format_RGB32);
    red.fill(Qt::red);
    red.save(album.filePath("red.jpg"));
    kit::album::setFolder(album.path());
    kit::setLocation(std::make_unique<kit::ScriptedLocation>(std::vector<QGeoCoordinate>()));
  }

  void openOwn() {
    open([this] { screens::push(profile::makeOwnHomePage(me), false); });
  }
  /// Once nothing moves any more.
  void press(QPointF at) {
    walk->rest();
    walk->pass(1);
    walk->tap(at);
  }
  QJsonObject asked(const char* command, int which = 0) {
    walk->until([&] { return server.received(command).size() > which; });
    return server.received(command).value(which)["data"].toObject();
  }
  QJsonValue on(const char* command, const QJsonObject& data) { return server.ask(command, data, server.login()); }

  /// From the sheet that asks for a picture to the upload.
  void pickAndCrop() {
    walk->tap("Choose from album");
    walk->pickPhotograph();
    ASSERT_TRUE(walk->reaches("ZRClipImageController"));
    walk->pass(1);
    walk->tap("Next");
    ASSERT_TRUE(walk->reaches("ZRAvatarPreviewController"));
  }
};
