#include <QDir>
#include <QImage>

#include "kit/files.h"
#include "kit/window.h"
#include "screens/g_image_view.h"
#include "shell/zr_advertisement_cell.h"
#include "shell/zr_first_ad_view_controller.h"
#include "tests/shell/drawers_walk.h"

namespace {

struct Ads : DrawersWalk {
  static AdvertisementDataObject ad(const QString& id) {
    return AdvertisementDataObject(
        {{"id", id}, {"type", "DISPLAY"}, {"imagename", "http://127.0.0.1:1/" + id}, {"height", 42}});
  }
  static std::string shown(const kit::View& strip) {
    for (const auto& part : strip.subviews())
      if (const auto* picture = dynamic_cast<const GImageView*>(part.get()))
        return picture->urlnow().section('/', -1).toStdString();
    return {};
  }
};

}  // namespace

TEST_F(Ads, TheStripShowsEachInTurnAndClosesTheOneShown) {
  AdvertisementRow row({ad("a"), ad("b"), ad("c")});
  EXPECT_EQ(row.rowHeight(), 48);
  shell()->navController->view()->addSubview(row.strip);
  std::vector<QString> closed;
  row.strip->on_close = [&](const AdvertisementDataObject& ad, int) { closed.push_back(ad.advID); };
  EXPECT_EQ(shown(*row.strip), "a");
  walk->pass(8.1);
  EXPECT_EQ(shown(*row.strip), "b");
  const QPointF corner(300, 24);
  walk->tap(corner);
  EXPECT_EQ(shown(*row.strip), "c");
  walk->pass(8.1);
  EXPECT_EQ(shown(*row.strip), "a");
  walk->tap(corner);
  walk->pass(20);
  EXPECT_EQ(shown(*row.strip), "c");
  walk->tap(corner);
  walk->tap(corner);
  EXPECT_EQ(closed, (std::vector<QString>{"b", "a", "c"}));
  row.strip->removeFromSuperview();
}

TEST_F(Ads, TheLaunchAdvertisementLeavesWithoutTakingAnythingAlong) {
  const QString folder = kit::documentsFolder() + "/unzipfile/spring";
  QImage picture(32, 56, QImage::Format_RGB32);
  picture.fill(Qt::darkCyan);
  QDir().mkpath(folder);
  picture.save(folder + "/back.png");
  picture.save(kit::documentsFolder() + "/secret.png");
  QJsonObject ad{{"pic_down_url", "http://127.0.0.1/pack/spring.zip"},
                 {"background_pic", "back.png"},
                 {"movie_pic", "../../secret.png"},
                 {"movie_speed", "5"},
                 {"min_show_time", "3"},
                 {"max_show_time", "600"},
                 {"banner_rectangle", "0.1,0.8,0.8,0.1"},
                 {"open_banner_type", "9"}};
  const auto open = [&] {
    auto screen = std::make_shared<ZRFirstADViewController>(ad);
    screens::push(screen, false);
    return screen;
  };
  const QPointF anywhere(160, 100), banner(160, 480);

  open();
  walk->pass(1);
  walk->tap(anywhere);
  EXPECT_EQ(walk->screen(), "ZRFirstADViewController");
  EXPECT_TRUE(walk->until([&] { return walk->window().picture().pixelColor(100, 100) == QColor(Qt::darkCyan); }));
  walk->pass(2);
  walk->tap(anywhere);
  EXPECT_EQ(walk->screen(), "StructViewController");

  open();
  walk->tap(banner);
  EXPECT_EQ(walk->screen(), "StructViewController");

  ad["max_show_time"] = "6";
  // A link has opened something above it meanwhile: that stays.
  const auto covered = open();
  screens::push(std::make_shared<ZRController>(), false);
  walk->pass(7);
  EXPECT_EQ(walk->screen(), "ZRController");
  EXPECT_EQ(covered->navigation(), nullptr);
}
