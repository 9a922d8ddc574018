#include "square/zr_search_tag_view_controller.h"

#include "core/cached_lists.h"
#include "kit/button.h"
#include "kit/scroll_view.h"
#include "kit/text_input.h"
#include "kit/text_table.h"
#include "screens/open.h"
#include "screens/view_extras.h"
#include "square/search_util.h"
#include "square/zr_image_search_result.h"

using kit::Picture;

namespace {

constexpr double barHeight = 44, left = 11, right = 310;
constexpr double lineStep = 46, gap = 10;

}  // namespace

void ZRSearchTagViewController::viewDidLoad() {
  SetVersion7BgColor();
  tags_ = view()->add<kit::ScrollView>(view()->bounds().adjusted(0, kit::statusBand + barHeight, 0, 0));
  createSearchBar();
  showTags();
}

void ZRSearchTagViewController::createSearchBar() {
  initTopBarIos7();
  l_searchBar_ = view()->add<kit::SearchBar>(QRectF(0, kit::statusBand, view()->width(), barHeight));
  l_searchBar_->setCancelShown(true, false);
  l_searchBar_->field().setPlaceholder(kit::localized("TKN_SEARCH_TAG_PLACEHOLDER"));
  l_searchBar_->field().on_change = [this] { showTags(); };
  l_searchBar_->on_search = [this] { go2SearchResult(l_searchBar_->field().text()); };
  l_searchBar_->on_cancel = [this] {
    view()->endEditing();
    screens::navController()->pop(false);
  };
  l_searchBar_->field().becomeFirstResponder();
}

/// Those that hold what is typed.
void ZRSearchTagViewController::showTags() {
  tags_->removeAllSubviews();
  const auto fitting = [typed = l_searchBar_->field().text().trimmed()](const QStringList& tags) {
    return tags.filter(typed, Qt::CaseInsensitive);
  };
  auto background = screens::buildBlankBtn(*tags_, [this] { view()->endEditing(); });
  double end = addTags("TKN_SEARCH_TAG_LASTSEARCH", fitting(SearchUtil::getImageDataFile()), gap);
  end = addTags("TKN_SEARCH_TAG_HOTSEARCH", fitting(lists::read(lists::popularTags).toStringList()), end);
  tags_->setContentSize({tags_->width(), end});
  screens::setHeight(*background, std::max(end, tags_->height()));
}

/// Laid out like the words of a paragraph.
double ZRSearchTagViewController::addTags(const char* title, const QStringList& tags, double top) {
  if (tags.isEmpty()) return top;
  const QFont font = kit::font(14);
  screens::buildLabel(*tags_, kit::localized(title), QRectF(left, top, 300, 20), font, kit::look::secondText);
  QPointF at(left, top + 25);
  for (const QString& tag : tags) {
    const double width = kit::textSize(tag, font, {280, 20}, kit::LineBreak::Tail).width() + 20;
    if (at.x() + width > right && at.x() > left) at = {left, at.y() + lineStep};
    auto button = tags_->add<kit::Button>(QRectF(at, QSizeF(width, 36)), [this, tag] { go2SearchResult(tag); });
    button->setBackgroundImage(Picture::named("search_tag_btn.png"));
    button->setBackgroundImage(Picture::named("search_tag_btn_sel.png"), kit::Button::State::Highlighted);
    button->setFont(font);
    button->setTitle(tag);
    button->setTitleColor(kit::look::card);
    at.rx() += width + gap;
  }
  return at.y() + lineStep;
}

void ZRSearchTagViewController::go2SearchResult(const QString& text) {
  const QString wanted = text.trimmed();
  SearchUtil::writeImageTag(wanted);
  screens::push(std::make_shared<ZRImageSearchResult>(ZRImageSearchResult::TagAndTitle, wanted));
}
