#include "people/people_screen.h"

#include "kit/self.h"
#include "screens/empty_state.h"

void PeopleScreen::addList() { peopleList_ = view()->add<GTableViewV2>(belowBar()); }

void PeopleScreen::append(const std::shared_ptr<PersonRow>& row) {
  row->screen = kit::self(this);
  peopleList_->appendCell(row);
}

std::shared_ptr<kit::View> PeopleScreen::showNobody(const char* picture, const QString& text) {
  peopleList_->setEmptyText("");
  const bool isEmpty = peopleList_->getDataLength() == 0 && peopleList_->endOfTable();
  auto head = isEmpty ? kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, 310)) : nullptr;
  if (head) head->addSubview(screens::makeEmptyState(picture, text));
  peopleList_->replaceHeaderWithView(head);
  return head;
}

void PeopleScreen::didSelectRow(int row, PagedList&) {
  const auto person = std::dynamic_pointer_cast<PersonRow>(peopleList_->dataArray[size_t(row)]);
  if (person) person->open();
}
