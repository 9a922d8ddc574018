#include "standin/shop.h"

#include <zip.h>

#include <QBuffer>
#include <QFile>
#include <QImage>
#include <QJsonDocument>
#include <QPainter>
#include <QPainterPath>
#include <QTemporaryDir>
#include <QTemporaryFile>
#include <cmath>

#include "effects/darkroom.h"
#include "effects/filter_text.h"
#include "kit/part.h"
#include "standin/records.h"
#include "standin/seed/texts.h"

namespace standin {

using namespace texts;

struct Ad {
  const char *id, *title, *target;  // a route or a page of this server
  int picture;
};
static const Ad ads[] = {{"9001", "这个周末，一起去看山", "quarvovellic://wall/place/tag/山野/山野", 3},
                         {"9002", "新滤镜「海盐」上线", "/notes/filters", 20},
                         {"9003", "晒出你的早餐", "quarvovellic://wall/place/tag/好好吃饭/好好吃饭", 10}};

/// In the words of banners, of the strip in the feed and of the drawer at once.
static QJsonObject adFrom(const Asked& asked, const Ad& ad) {
  const QString target = ad.target;
  const bool route = target.startsWith("quarvo");
  const QString url = route ? target : asked.world.address(target);
  return {{"id", ad.id},
          {"type", "DISPLAY"},
          {"new_type", "DISPLAY"},
          {"title", ad.title},
          {"width", "320"},
          {"height", "136"},
          {"imagename", picture(asked, QString("wide-%1").arg(ad.picture), 640)},
          {"url", url},
          {"adv_click_url", url},
          {"banner_click_url", url},
          {"open_banner_type", route ? "2" : "0"},
          {"open_info_para", url},
          {"op", "show"},
          {"campid", ad.id},
          {"session_id", ""},
          {"target_id", ""},
          {"placeid", ""}};
}

QJsonArray advertisements(const Asked& asked, int most) {
  QJsonArray list;
  for (const Ad& ad : ads)
    if (list.size() < most) list << adFrom(asked, ad);
  return list;
}

QString launchAdVersion(const Asked& asked) {
  const QString version = asked.db().text("select value from facts where name = 'launch_ad'");
  return version.isEmpty() ? "1" : version;
}

QString effectName(const Asked& asked, const QString& id) {
  for (const Effect& effect : effects)
    if (id == effect.id) return asked.say(effect.english, effect.chinese);
  QFile own(":/client/filters.json");  // those that every client has
  if (!own.open(QFile::ReadOnly)) return {};
  const QJsonDocument filters = QJsonDocument::fromJson(own.readAll());
  return filters[filters[id]["now"].toString(id)][asked.say("en", "zh")].toString();
}

static QByteArray png(const QImage& picture) {
  QBuffer file;
  picture.save(&file, "png");
  return file.data();
}

/// A few strokes of a white pen, in a square of 100: each line is a chain of curves.
static QPainterPath doodle(const QString& name) {
  QPainterPath pen;
  const auto around = [&](int points, double inner, double outer, QPointF middle) {
    for (int i = 0; i <= points; ++i) {
      const double turn = i * 2 * M_PI / points - M_PI / 2, reach = i % 2 ? inner : outer;
      const QPointF at = middle + reach * QPointF(std::cos(turn), std::sin(turn));
      i ? pen.lineTo(at) : pen.moveTo(at);
    }
  };
  if (name == "heart") {
    pen.moveTo(50, 84);
    pen.cubicTo(0, 48, 18, 10, 50, 34);
    pen.cubicTo(82, 10, 100, 48, 50, 84);
  } else if (name == "star") {
    around(10, 18, 42, {50, 52});
  } else if (name == "sun") {
    pen.addEllipse(QPointF(50, 50), 18, 18);
    for (int i = 0; i < 8; ++i) {
      const QPointF way(std::cos(i * M_PI / 4), std::sin(i * M_PI / 4));
      pen.moveTo(QPointF(50, 50) + 28 * way);
      pen.lineTo(QPointF(50, 50) + 40 * way);
    }
  } else if (name == "cloud") {
    pen.moveTo(24, 72);
    pen.cubicTo(2, 72, 6, 44, 27, 47);
    pen.cubicTo(30, 20, 66, 20, 69, 43);
    pen.cubicTo(96, 38, 98, 72, 76, 72);
    pen.closeSubpath();
  } else if (name == "arrow") {
    pen.moveTo(12, 30);
    pen.cubicTo(30, 84, 60, 78, 84, 52);
    pen.moveTo(62, 50);
    pen.lineTo(85, 51);
    pen.lineTo(83, 75);
  } else if (name == "ring") {
    pen.moveTo(78, 22);
    pen.cubicTo(20, 0, -12, 66, 40, 82);
    pen.cubicTo(96, 96, 108, 30, 58, 16);
  } else if (name == "crown") {
    pen.addPolygon(QPolygonF{{16, 76}, {12, 34}, {34, 54}, {50, 24}, {66, 54}, {88, 34}, {84, 76}, {16, 76}});
  } else {
    pen.moveTo(6, 52);
    for (int x = 6; x < 94; x += 22) pen.cubicTo(x + 7, 34, x + 15, 70, x + 22, 52);
  }
  return pen;
}

static QByteArray drawDoodle(const QString& name) {
  QImage sticker(400, 400, QImage::Format_ARGB32_Premultiplied);
  sticker.fill(Qt::transparent);
  QPainter painter(&sticker);
  painter.setRenderHint(QPainter::Antialiasing);
  painter.scale(4, 4);
  const QPainterPath lines = doodle(name);
  painter.strokePath(lines.translated(0.8, 1.2),
                     QPen(QColor(0, 0, 0, 70), 6, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
  painter.strokePath(lines, QPen(Qt::white, 5, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
  return png(sticker);
}

/// Paper that has yellowed from its edges.
static QByteArray drawPaper() {
  QImage paper(256, 256, QImage::Format_RGB32);
  QRadialGradient old(128, 128, 190);
  old.setColorAt(0.3, QColor("#FFF9EC"));
  old.setColorAt(1, QColor("#C9A878"));
  QPainter(&paper).fillRect(paper.rect(), old);
  return png(paper);
}

static QMap<QString, QByteArray> filesOf(const QString& name) {
  for (const Effect& effect : effects + stickerPacks) {
    if (name != QString("filter-") + effect.id) continue;
    QMap<QString, QByteArray> files{
        {"filter.txt",
         QString(R"({"en": "%1", "zh": "%2", %3})").arg(effect.english, effect.chinese, effect.text).toUtf8()}};
    if (files["filter.txt"].contains("paper.png")) files["paper.png"] = drawPaper();
    const QJsonDocument text = QJsonDocument::fromJson(files["filter.txt"]);
    for (const QJsonValue& sticker : text["stickers"].toArray())
      files[sticker.toString()] = drawDoodle(sticker.toString().section('.', 0, 0));
    return files;
  }
  return {};
}

QImage throughFilter(const QString& id, const QImage& picture) {
  static const auto* const darkroom =
      static_cast<const effects::Darkroom*>(kit::part("quarvo-darkroom", "darkroom"));
  const QMap<QString, QByteArray> files = filesOf("filter-" + id);
  const QTemporaryDir folder;
  for (auto one = files.begin(); one != files.end(); ++one) {
    QFile file(folder.filePath(one.key()));
    if (file.open(QIODevice::WriteOnly)) file.write(*one);
  }
  const QJsonObject text = QJsonDocument::fromJson(files["filter.txt"]).object();
  const auto filter = effects::readFilter(id, text, folder.path());
  if (!filter || !darkroom) return picture;
  QImage shown = darkroom->develop(filter->recipe, picture);
  if (!filter->isFilter())
    QPainter(&shown).drawImage(shown.rect(),
                               QImage::fromData(drawDoodle(filter->stickers.empty() ? "wave" : "heart")));
  return shown;
}

QByteArray package(World& world, const QString& name) {
  QMap<QString, QByteArray> files = filesOf(name);
  if (name == "launch") files["launch/background.jpg"] = world.pictures.bytes("cut-7", 960, "jpg");
  QTemporaryFile file;
  if (files.isEmpty() || !file.open()) return {};
  const zipFile zip = zipOpen64(file.fileName().toUtf8().constData(), APPEND_STATUS_CREATE);
  for (auto one = files.begin(); one != files.end(); ++one) {
    zipOpenNewFileInZip(zip, one.key().toUtf8().constData(), nullptr, nullptr, 0, nullptr, 0, nullptr, 0, 0);
    zipWriteInFileInZip(zip, one->constData(), unsigned(one->size()));
    zipCloseFileInZip(zip);
  }
  zipClose(zip, nullptr);
  QFile written(file.fileName());
  return written.open(QIODevice::ReadOnly) ? written.readAll() : QByteArray();
}

/// For the strip in the feed, which is lower than a banner.
static Answer adList(const Asked& asked) {
  QJsonArray list;
  for (const QJsonValue& ad : advertisements(asked, 3)) {
    QJsonObject strip = ad.toObject();
    strip["width"] = "308";
    strip["height"] = "46";
    list << strip;
  }
  return done(QJsonObject{{"lists", list}});
}

static Answer adPool(const Asked& asked) {
  const QJsonArray list = advertisements(asked, std::clamp(int(asked.number("num")), 1, 10));
  return done(QJsonObject{{"list", list}, {"lists", list}});
}

static Answer click(const Asked& asked) {
  keepReport(asked, "click", asked.text("adv_id"));
  return done();
}

static Answer launchAd(const Asked& asked) {
  return done(
      QJsonObject{{"flashadvdata", QJsonObject{{"version", launchAdVersion(asked)},
                                               {"pic_down_url", asked.world.address("/packages/launch.zip")},
                                               {"startdate", ""},
                                               {"enddate", ""},
                                               {"background_pic", "background.jpg"},
                                               {"movie_pic", ""},
                                               {"movie_speed", "0"},
                                               {"min_show_time", "1"},
                                               {"max_show_time", "4"},
                                               {"banner_rectangle", "0.1,0.75,0.8,0.15"},
                                               {"adv_click_url", asked.world.address("/notes/walk")},
                                               {"open_banner_type", "0"}}}});
}

static QJsonArray filters(const Asked& asked) {
  QJsonArray list;
  for (const Effect& effect : effects + stickerPacks)
    list << QJsonObject{
        {"id", effect.id},
        {"name", asked.say(effect.english, effect.chinese)},
        {"version", "1"},
        {"type", effect.id[0] == '2' ? "sticker" : "filter"},
        {"filters_url", asked.world.address(QString("/packages/filter-%1.zip").arg(effect.id))},
        {"startdate", ""},
        {"enddate", ""},
        {"have_watermark", effect.id == QLatin1String("107") ? "1" : "0"},
        {"thumbnail_url", picture(asked, QString("filter-%1").arg(effect.id), 160)},
        {"is_add", asked.db().text("select count(*) from own_filters where person = ? and filter = ?",
                                   {asked.me, effect.id})}};
  return list;
}

static Answer filterCatalogue(const Asked& asked) {
  return done(
      QJsonObject{{"version", "1"}, {"filterdata", QJsonArray{QJsonObject{{"groupfilter", filters(asked)}}}}});
}

static Answer filterMarket(const Asked& asked) {
  return done(QJsonObject{{"version", "1"}, {"list", filters(asked)}});
}

static Answer chooseFilter(const Asked& asked) {
  asked.db().change(asked.text("action") == "delete" ? "delete from own_filters where person = ? and filter = ?"
                                                     : "insert or ignore into own_filters values (?, ?)",
                    {asked.me, asked.text("filter_id")});
  return done(QJsonObject{{"status", "success"}});
}

static Answer watermark(const Asked& asked) {
  const QString city = nearest(asked, whereabouts(asked)).section(" · ", 0, 0);
  return done(QJsonObject{
      {"watermark", QJsonArray{QJsonObject{{"text", effectName(asked, asked.text("effectid")) + " · " + city}}}}});
}

static Answer arrived(const Asked&) { return done(); }
static Answer quickWrite(const Asked&) { return done(QJsonObject{{"data", quickTexts()}}); }

const Commands shopCommands = {
    {"adv_list", {adList, Command::Anyone}},
    {"v2_adv_advlist", {adPool, Command::Anyone}},
    {"v2_adv_click", {click, Command::Anyone}},
    {"v2_adv_getflashadv", {launchAd, Command::Anyone}},
    {"place_getfilter", {filterCatalogue, Command::Anyone}},
    {"v2_place_getnewfilter", {filterMarket, Command::Anyone}},
    {"v2_user_filteroperation", {chooseFilter}},
    {"v2_effect_getinfo", {watermark, Command::Anyone}},
    {"v2_effect_zipdownload", {arrived, Command::Anyone}},
    {"people_allquickwrite", {quickWrite}},
};

}  // namespace standin
