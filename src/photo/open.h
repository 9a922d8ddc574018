#pragma once

#include <QJsonArray>
#include <QJsonObject>
#include <QString>
#include <memory>

#include "kit/forward.h"
#include "kit/picture.h"

namespace records {
class ListRow;
}

/// One post on a page of its own.
namespace photo {

/// A swipe leads to the others, which are as replies describe them; of some only the id may be known.
void openPost(const QString& placeId, const QJsonArray& among = {});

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
