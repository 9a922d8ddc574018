#include "messages/older/news_row.h"

#include "core/reply.h"
#include "kit/button.h"
#include "kit/image_view.h"
#include "kit/self.h"
#include "kit/text_layout.h"
#include "kit/text_table.h"
#include "photo/open.h"
#include "profile/open.h"
#include "records/fields.h"
#include "records/img_data_object.h"
#include "screens/g_image_view.h"
#include "screens/view_extras.h"

using kit::localized;

namespace {

constexpr double left = 5, gap = 5, lineTop = 5;

QString idOf(const QJsonValue& entry) { return reply::text(entry, "id"); }
QJsonObject userOf(const QJsonValue& entry) { return reply::object(entry, "User"); }

}  // namespace

std::shared_ptr<kit::View> NewsRow::createCell() {
  const QString when = reply::text(cellData, "last_time");
  if (when.isEmpty() || reply::text(userOf(cellData), "display_name").isEmpty()) return nullptr;
  auto row = kit::make<kit::View>(QRectF(0, 0, kit::screenWidth, getCellHeight()));
  const QString age = records::age(when);
  const double width = kit::textSize(age, kit::font(10)).width(), clock = right - width - 14;
  row->add<kit::ImageView>(QRectF(clock, 10, 10, 10), kit::Picture::named("ev-detailClock.png"));
  row->add<kit::Label>(QRectF(right - width, 8, width, 14), age, kit::font(10), kit::look::secondText);
  fill(*row, clock - gap);
  row->addSubview(lineCell2({20, row->height(), 300, 1}));
  return row;
}

QJsonArray NewsRow::list() const { return reply::list(reply::object(cellData, "target"), "list"); }

double NewsRow::addName(kit::View& row, double x, const QJsonObject& person, double widest) const {
  const QString name = reply::text(person, "display_name");
  const QFont font = kit::font(14, true);
  const double width = std::max(0.0, std::min(kit::textSize(name, font).width(), widest));
  auto button =
      row.add<kit::Button>(QRectF(x, lineTop, width, 20), [id = idOf(person)] { profile::openHomePage(id); });
  button->setTitle(name);
  button->setTitleColor(kit::look::text);
  button->setFont(font);
  return x + width + gap;
}

double NewsRow::addText(kit::View& row, double x, const QString& text) {
  const double width = kit::textSize(text, kit::font(15)).width();
  row.add<kit::Label>(QRectF(x, lineTop, width, 20), text, kit::font(15), kit::look::secondText);
  return x + width + gap;
}

// Whom they follow

constexpr int perLine = 5, most = 10;

int GAttentionCellData::getCellHeight() { return list().size() > perLine ? 176 : 103; }

void GAttentionCellData::fill(kit::View& row, double room) {
  const QString text = localized("TKN_HADATTENTION");
  const double wide = kit::textSize(text, kit::font(15)).width();
  addText(row, addName(row, left, userOf(cellData), room - left - gap - wide), text);

  constexpr double side = 50, widest = 56;
  const QJsonArray people = list();
  for (int i = 0; i < std::min<int>(most, int(people.size())); ++i) {
    const QString id = idOf(people[i]), name = reply::text(people[i], "display_name");
    const double x = 63 * (i % perLine) + 4.5, y = 28 + 71.5 * (i / perLine);
    const auto open = [id] { profile::openHomePage(id); };
    auto avatar = row.add<GImageView>(QRectF(x, y, side, side));
    avatar->loadImage(reply::text(people[i], "thumbnail_url"), kit::Picture::named("default_head.png"));
    screens::buildBlankBtn(*avatar, open);
    if (name.isEmpty()) continue;
    const double width = std::min(kit::textSize(name, kit::font(12)).width(), widest);
    auto button = row.add<kit::Button>(QRectF(x + (side - width) / 2, y + side + 3, width, 16), open);
    button->setTitle(name);
    button->setTitleColor(kit::look::text);
    button->setFont(kit::font(12));
  }
}

// What they like

int GPraiseCellData::getCellHeight() { return 143 + 105 * int(std::max<qsizetype>(list().size() - 1, 0) / 3); }

QRectF GPraiseCellData::place(int picture) const {
  if (list().size() == 1) return {7, 35, 306, 98};
  if (list().size() == 2) return picture == 0 ? QRectF(7, 35, 202, 98) : QRectF(215, 35, 98, 98);
  return {104.0 * (picture % 3) + 7, 104.0 * (picture / 3) + 35, 98, 98};
}

void GPraiseCellData::fill(kit::View& row, double room) {
  const QJsonArray pictures = list();
  const auto wide = [](const QString& text) { return kit::textSize(text, kit::font(15)).width(); };
  if (pictures.size() == 1) {
    const QString likes = localized("TKN_PRAISE"), photo = localized("TKN_PRAISEPHOTO");
    const double names = room - left - wide(likes) - wide(photo) - 3 * gap;
    const double first = addName(row, left, userOf(cellData), names / 2);
    const double second = addText(row, first, likes);
    addText(row, addName(row, second, userOf(pictures[0]), names - (first - gap - left)), photo);
  } else {
    const QString text = localized("TKN_PRAISECOUNT").replace("%d", QString::number(pictures.size()));
    addText(row, addName(row, left, userOf(cellData), room - left - gap - wide(text)), text);
  }
  for (int i = 0; i < pictures.size(); ++i) {
    const QJsonValue picture = pictures[i];
    auto shown = row.add<GImageView>(place(i));
    shown->setFit(kit::ImageView::Fit::Fill);
    shown->loadImage(reply::text(picture, "s_thumbnail_url"),
                     kit::Picture::named("default_square_cell_rect.png").stretchable(15, 15));
    if (const QString badge = ImgDataObject(picture).badge(); !badge.isEmpty())
      shown->add<kit::ImageView>(QRectF(shown->width() - 20, shown->height() - 20, 20, 20),
                                 kit::Picture::named(badge));
    screens::buildBlankBtn(*shown, kit::guard(this, [this, i] { clickPic(i); }));
  }
}

void GPraiseCellData::clickPic(int picture) const { photo::openPost(idOf(list()[picture]), list()); }
