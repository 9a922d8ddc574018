#include "posting/tag_area.h"

#include "core/cached_lists.h"
#include "core/preference_manager.h"
#include "core/reply.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "posting/open.h"

using kit::Picture;
using State = kit::Button::State;

namespace {

constexpr int columns = 3, shownAtFirst = 11, most = 3;
constexpr double top = 23, rowStep = 42, high = 37, heightAtFirst = 191;

QPointF cell(int index) { return {8 + 104.0 * (index % columns), top + rowStep * (index / columns)}; }

/// The server says which of the three lists comes first.
QStringList inOrder(const QStringList& activity, const QStringList& own, const QStringList& system) {
  const std::pair<int, const QStringList&> lists[] = {{preferences().getActiveTagOrder().toInt(), activity},
                                                      {preferences().getCustomTagOrder().toInt(), own},
                                                      {preferences().getSystemTagOrder().toInt(), system}};
  if (preferences().getActiveTagOrder().toString().isEmpty()) return activity + own + system;
  QStringList all;
  for (int position = 1; position <= 3; ++position)
    for (const auto& [order, list] : lists)
      if (order == position) {
        all += list;
        break;
      }
  return all;
}

}  // namespace

TagArea::TagArea(const QStringList& chosen) : View({0, 0, kit::screenWidth, heightAtFirst}) {
  setNewTag();
  for (const QString& tag : chosen)
    if (tagArray_.contains(tag)) selectTag(tag);
}

void TagArea::setNewTag() {
  activityTags_ = lists::read(lists::activityTags).toStringList();
  const QStringList system = lists::read(lists::quickInput).toMap()["tag_list"].toStringList();
  QStringList own = lists::read(lists::ownTags).toStringList();
  own.removeIf([&](const QString& tag) { return activityTags_.contains(tag) || system.contains(tag); });
  tagArray_ = inOrder(activityTags_, own, system);
  tagArray_.removeDuplicates();
  selectTagArray_.removeIf([this](const QString& tag) { return !tagArray_.contains(tag); });
  build();
}

void TagArea::build() {
  const int all = int(tagArray_.size());
  const int shown = isExpanded_ ? all : std::min(all, shownAtFirst);
  removeAllSubviews();
  add<kit::Label>(QRectF(12, 0, 296, 16), kit::localized("TKN_SELECT_TAG"), kit::font(14), kit::look::secondText);
  for (int i = 0; i < shown; ++i) addTag(i);
  addEnd(shown);
  const double needed = cell(shown).y() + rowStep;
  setFrame({x(), y(), width(), std::max(heightAtFirst, needed)});
  if (on_change) on_change();
}

void TagArea::addTag(int index) {
  const QString& tag = tagArray_[index];
  const bool isActivity = activityTags_.contains(tag), isChosen = selectTagArray_.contains(tag);
  auto button = add<kit::Button>(QRectF(cell(index), QSizeF(96, high)), [this, tag] { selectTag(tag); });
  button->setBackgroundImage(Picture::named(isActivity ? "move_tag.png" : "uploadtagback.png"));
  button->setBackgroundImage(Picture::named(isActivity ? "move_tag_sel.png" : "tag_sel.png"), State::Selected);
  button->setTitle(tag);
  button->setFont(kit::font(12));
  button->setTitleInsets({6, 0, 4, 0});
  button->setAlignment(Qt::AlignLeft | Qt::AlignVCenter);
  button->setTitleColor(kit::look::secondText);
  button->setTitleColor(kit::look::card, State::Selected);
  button->setSelected(isChosen);
}

/// Behind the last tag: more of them, if there are, and the way to the user's own.
void TagArea::addEnd(int index) {
  const bool hasMore = tagArray_.size() > shownAtFirst;
  const auto addButton = [&](double left, const QString& picture, std::function<void()> tapped) {
    auto button = add<kit::Button>(QRectF(cell(index) + QPointF(left, 0), QSizeF(43, high)), std::move(tapped));
    button->setBackgroundImage(Picture::named(picture + ".png"));
    button->setBackgroundImage(Picture::named(picture + "_pushed.png"), State::Highlighted);
  };
  if (hasMore)
    addButton(0, isExpanded_ ? "tag_up" : "uploadtagMoraBack", [this] {
      isExpanded_ = !isExpanded_;
      build();
    });
  addButton(hasMore ? 53 : 0, "uploadTagAdd",
            [this] { posting::openTagManager(posting::Tags::Own, kit::guard(this, [this] { setNewTag(); })); });
}

/// A fourth takes the place of the third.
void TagArea::selectTag(const QString& tag) {
  if (!selectTagArray_.removeOne(tag)) {
    selectTagArray_ = selectTagArray_.mid(0, most - 1);
    selectTagArray_ << tag;
  }
  build();
}
