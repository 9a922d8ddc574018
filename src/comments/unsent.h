#pragma once

#include "records/comment_data_object.h"

/// A typed comment on its way. It stays on the device until the server has it, should the program end before.
struct UnsentComment {
  QString text;
  CommentDataObject answered;  // without an author: none
  QString newest;              // the newest comment when it was sent

  static UnsentComment of(const QString& user, const QString& placeId);
  void keep(const QString& user, const QString& placeId) const;

  bool isAmong(const QJsonArray& newestFirst, const QString& user) const;
};
