#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QString>
#include <memory>

#include "kit/forward.h"
#include "kit/picture.h"

class EventDataObject;
namespace records {
class ListRow;
}

/// One post on a page of its own.
namespace photo {

/// An older record's post, as every post is shown; above it, what somebody did with it. It names itself as the
/// record's `parent`.
std::shared_ptr<kit::View> makeOlderPostView(std::shared_ptr<EventDataObject>);
std::shared_ptr<kit::View> makeOlderPostHeader(std::shared_ptr<EventDataObject>);  // who posted it, when and where

/// A swipe leads to the others, which are as replies describe them; of some only the id may be known.
void openPost(const QString& placeId, const QJsonArray& among = {});

/// The same for lists that know only ids, with the older command and a way home.
void openOlderPost(const QString& placeId, const QStringList& among = {});

/// A row between the posts of a feed: somebody recommends some, as the reply's "focus_good" tells. Null: none.
std::shared_ptr<records::ListRow> makeRecommendation(const QJsonObject& focus_good);

/// A photograph alone, to look at closely and to keep.
struct Alone {
  QString url;             // as large as there is
  kit::Picture thumbnail;  // until that has come
  QString userName;        // its author
};
void openPicture(const Alone&);

}  // namespace photo
