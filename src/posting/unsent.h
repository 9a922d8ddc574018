#pragma once

#include <optional>

#include "posting/draft.h"

/// What the user has composed for a picture that isn't sent yet. Should the program end, or the user have to log
/// in again, it is there when that picture is opened once more; another one begins anew.
struct Unsent {
  QString picture;
  QString caption;
  QStringList tags;
  std::optional<PostPlace> place;  // absent: it wasn't chosen by the user

  static Unsent of(const QString& user);
  void keep(const QString& user) const;
};

/// What was written to pass a post on with, until the server has it.
struct UnsentForward {
  QString comment;
  bool isComment = true;  // on that post as well

  static UnsentForward of(const QString& user, const QString& placeId);
  void keep(const QString& user, const QString& placeId) const;
};
