#include "core/picture_decoder.h"
#include "kit/key_focus.h"
#include "kit/photo_album.h"
#include "kit/text_input.h"
#include "kit/window.h"
#include "shell/open.h"
#include "tests/posting/posting_walk.h"

namespace {

bool says(const kit::View& view, const QString& text) {
  const auto* label = dynamic_cast<const kit::Label*>(&view);
  const auto* button = dynamic_cast<const kit::Button*>(&view);
  if ((label && label->text().contains(text)) || (button && button->title().contains(text))) return true;
  return std::ranges::any_of(view.subviews(), [&](const auto& below) { return says(*below, text); });
}

/// Who has no mouse.
struct Keys : PostingWalk {
  void write(const QString& text) {
    for (const QChar each : text) walk->press(each.toUpper().unicode(), each);
  }
  void enter() {
    walk->press(Qt::Key_Return, "\r");
    walk->pass(0.6);
  }
  void back(const char* to) {
    walk->until([&] {
      if (walk->screen() != to) walk->press(Qt::Key_Escape);
      walk->pass(0.6);
      return walk->screen() == to;
    });
  }

  /// Tab until the keys are there, with something to be seen at each stop; then Return.
  void choose(const std::function<bool(const kit::View&)>& wanted, const QString& what) {
    walk->rest();
    const bool isThere = walk->until([&] {  // what is wanted may still be on its way
      walk->press(Qt::Key_Tab);
      const kit::View* typing = walk->window().firstResponder();
      const kit::View* at = typing ? typing : walk->window().keys().ringed();
      if (!at) ADD_FAILURE() << "The keys are nowhere on the way to " << qPrintable(what);
      if (!at || !wanted(*at)) return false;
      enter();
      return true;
    });
    if (isThere) return;
    ADD_FAILURE() << qPrintable(what) << " can't be reached from " << qPrintable(walk->screen()) << ": "
                  << qPrintable(walk->texts().join(" | "));
  }
  void choose(const QString& text) {
    choose([&](const kit::View& view) { return says(view, text); }, text);
  }
  void choose(QPointF place) {  // a picture without words
    choose(
        [&](const kit::View& view) {
          return view.height() < 100 && view.convertTo(nullptr, view.bounds()).contains(place);
        },
        QString("%1, %2").arg(place.x()).arg(place.y()));
  }
  /// Under a photograph, wherever the list lies.
  void chooseBelowPhotograph(double left) {
    choose([&](const kit::View& view) { return view.width() == 44 && view.x() == left; }, "a post's button");
  }
};

constexpr double like = 8, comment = 54;
constexpr QPointF follow{281, 304}, message{230, 304}, settings{281, 274};
constexpr QPointF popular{146, 42}, leftDrawer{26, 541}, camera{160, 530};

}  // namespace

TEST_F(Keys, LeadThroughTheWholeClient) {
  shell::logout();
  walk->reaches(launchScreen);
  walk->press(Qt::Key_Tab);
  write("lin");
  enter();
  write("quarvo1");
  enter();
  walk->reaches(mainScreens);

  chooseBelowPhotograph(like);
  EXPECT_TRUE(walk->sees("3 likes"));
  chooseBelowPhotograph(comment);
  walk->reaches("ZRCommentListController");
  write("Lovely light");
  enter();
  walk->sees("Lovely light");
  back(mainScreens);

  choose(popular);
  choose("People nearby");
  walk->rest();
  choose(QPointF(120, 330));  // NewFriend
  walk->reaches("ZRPersonalHomePageController");
  choose(follow);
  EXPECT_TRUE(walk->sees("1 follower"));
  choose(message);
  write("Tea later?");
  enter();
  walk->sees("Tea later?");
  back(mainScreens);

  kit::album::save(core::encodeJpeg(photograph().okImage, 90));
  choose(camera);
  walk->pass(1);
  enter();  // there is none: the album instead
  walk->reaches("AlbumScreen");
  choose(QPointF(40, 110));
  walk->until([&] {  // once the photograph is there
    if (walk->screen() == "FinishController") enter();
    return walk->screen() == "ZRNewShareUploadViewController";
  });
  walk->pass(1);
  write("By keys alone");
  choose("EarlyMorning");
  choose("Send");
  walk->reaches(mainScreens);
  walk->sees("By keys alone");

  choose(leftDrawer);
  choose(QPointF(52, 74));
  walk->rest();
  choose(settings);
  walk->press(Qt::Key_End);
  choose("Log out");
  enter();
  walk->reaches(launchScreen);
}

TEST_F(Keys, SignSomebodyUp) {
  shell::logout();
  walk->reaches(launchScreen);
  choose("Sign up");
  walk->reaches("NumberStep");
  walk->press(Qt::Key_Tab);
  write("13700000000");
  enter();
  choose("Cancel");
  EXPECT_EQ(walk->screen(), "NumberStep");
  enter();
  choose("OK");
  walk->reaches("CodeStep");
  walk->press(Qt::Key_Tab);
  write("123456");
  enter();

  walk->reaches("ProfileStep");
  walk->press(Qt::Key_Tab);
  write("Ada");
  choose("1985-01-01");
  walk->press(Qt::Key_Down);
  enter();
  EXPECT_TRUE(walk->sees("1985-02-01"));
  for (int i = 0; i < 2; ++i) {
    walk->press(Qt::Key_Tab);
    write("secret1");
  }
  enter();
  walk->reaches("ZRChooseInterestViewController");
  choose("Travel");
  walk->reaches("ZRFirstInviteViewController");
  choose("Next");
  EXPECT_TRUE(walk->reaches(mainScreens));
}
