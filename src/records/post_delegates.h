#pragma once

#include <QJsonArray>
#include <QString>

/// The screen that shows a post.
struct ZREventCellDelegate {
  virtual ~ZREventCellDelegate() = default;
  virtual void doDelPlace(const QString& /*placeId*/) {}
  virtual void updateComments(const QString& /*placeId*/, const QJsonArray& /*comments*/, int /*commentNum*/,
                              int /*forwordNum*/, int /*goodNum*/) {}  // -1: unknown
  virtual void go2HotPic() {}
  virtual QJsonArray allPosts() const {
    return {};
  }  // in their order, for the page that leads from one to the next
};

/// Hears of what was done on a post's own view.
struct uploadEventViewDelegate {
  virtual ~uploadEventViewDelegate() = default;
  virtual void uploadEventViewData(const QString& /*placeId*/, bool /*isGood*/, int /*goodNum*/) {}
  virtual void upcommentList(const QJsonArray& /*comments*/, const QString& /*placeId*/) {}
};

/// The view with a voice note's button.
struct EventCellPlayBtnDelegate {
  virtual ~EventCellPlayBtnDelegate() = default;
  virtual void changePlayBtnState(int /*0 idle, 1 loading, 2 playing*/) {}
  virtual void updatePlayAudioCount() {}
};
