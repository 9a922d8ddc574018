#include "records/news.h"

#include "records/place_data_object.h"

kit::Listeners<const PostNews&>& postNews() {
  static auto& listeners = *new kit::Listeners<const PostNews&>;
  return listeners;
}

kit::Listeners<const PersonNews&>& personNews() {
  static auto& listeners = *new kit::Listeners<const PersonNews&>;
  return listeners;
}

void tellNews(const PlaceDataObject& post, const PostNews& news) {
  const auto screen = post.cell_parent.lock();
  const auto listener = post.controlDelete.lock();
  postNews().tell(news);
  if (screen && news.isDeleted) screen->doDelPlace(news.id);
  if (listener && news.isLiked) listener->uploadEventViewData(news.id, *news.isLiked, news.likes.value_or(0));
  if (listener && news.latest) listener->upcommentList(*news.latest, news.id);
}
