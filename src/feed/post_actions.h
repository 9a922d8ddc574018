#pragma once

#include <QJsonObject>
#include <functional>
#include <memory>

#include "kit/forward.h"

class PlaceDataObject;

/// What a user does with a post, from the view that shows it.
namespace feed {

using PostPointer = std::shared_ptr<PlaceDataObject>;

/// Whoever isn't signed in is asked to log in instead.
std::function<void()> forUsers(std::function<void()> action);

/// What plays falls silent, as another screen comes.
std::function<void()> leadsTo(std::function<void()> open);

void openComments(const PostPointer&, const QJsonObject& replyTo = {});  // to say something
void readComments(const PostPointer&);                                   // all of them
void openForward(const PostPointer&);
void openCommentMenu(const std::shared_ptr<kit::View>& cell, const PostPointer&, int comment);
void openMoreMenu(const std::shared_ptr<kit::View>& cell, const PostPointer&);

}  // namespace feed
