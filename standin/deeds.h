#pragma once

#include <QStringList>

#include "standin/world.h"

/// What people do, with all that follows from it: the reminders others get, the tags a caption brings.
/// People, posts and comments are named by their ids. `at` 0: now.
namespace standin {

/// What a reminder tells of. Clients ask for kinds by these numbers.
enum class Kind { Like, Follow, Comment, Forward, Mention, Recommendation, Reply, Outside, Notice, Favorite };

struct Post {
  QString person, caption, picture;
  QString video, audio;
  int videoLength = 0, audioLength = 0;
  double lat = 0, lon = 0;
  QString place, effect, platform = "iPhone";
  QStringList tags = {};
};
struct Comment {
  QString person, post, content;
  QString audio = {};
  int audioLength = 0;
  QString replyTo = {};  // the comment it answers
};

qint64 post(World&, const Post&, qint64 at = 0);
qint64 comment(World&, const Comment&, qint64 at = 0);
/// On an outside service, where `name` has an account.
void outsideComment(World&, const QString& post, const QString& service, const QString& name,
                    const QString& content, qint64 at = 0);
bool like(World&, const QString& who, const QString& post, qint64 at = 0);  // false: it was liked before
void unlike(World&, const QString& who, const QString& post);
bool follow(World&, const QString& who, const QString& whom, qint64 at = 0);
void unfollow(World&, const QString& who, const QString& whom);
void visit(World&, const QString& guest, const QString& host, qint64 at = 0);
void forward(World&, const QString& who, const QString& post, const QString& content, qint64 at = 0);
void notice(World&, const QString& whom, const QString& from, const QString& content, qint64 at = 0);
qint64 message(World&, const QString& from, const QString& to, const QString& content, const QString& audio = {},
               int audioLength = 0, qint64 at = 0);

/// What is due by now happens to somebody whose client is running: what they did is answered within a minute, and
/// within a quarter of an hour they meet something of each kind.
void live(World&, const QString& me, bool hurries = false);

}  // namespace standin
