#include <gmock/gmock.h>

#include <QCoreApplication>
#include <QEventLoop>
#include <QMouseEvent>

#include "kit/tasks.h"
#include "kit/web_view.h"
#include "kit/window.h"
#include "support/standin.h"

using testing::ElementsAre;

namespace {

class ServicesWeb : public testing::Test {
 protected:
  ServicesWeb() {
    window_.content().addSubview(page_);
    window_.show();
    page_->on_start = [this] { ++started_; };
    page_->on_finish = [this] { loop_.quit(); };
    page_->on_fail = [this](const QString& why) {
      failed_ = why;
      loop_.quit();
    };
  }
  void wait() { loop_.exec(); }  // pages get their time only from a real event loop
  void rest(double seconds) {
    kit::after(seconds, [this] { loop_.quit(); });
    wait();
  }
  void tap(QPointF at) {
    for (const auto type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
      const auto held = type == QEvent::MouseButtonPress ? Qt::LeftButton : Qt::NoButton;
      QMouseEvent event(type, at, at, Qt::LeftButton, held, Qt::NoModifier);
      QCoreApplication::sendEvent(&window_, &event);
    }
  }

  kit::Window window_;
  const std::shared_ptr<kit::WebView> page_ = kit::make<kit::WebView>(QRectF(0, 0, 320, 568));
  QEventLoop loop_;
  QString failed_;
  int started_ = 0;
};

}  // namespace

TEST_F(ServicesWeb, ShowsAPageAndAnswersScripts) {
  page_->setTopInset(44);
  page_->loadHtml("<title>Hello</title><body style='background:#40B3D9'>", QUrl("http://127.0.0.1/"));
  wait();
  ASSERT_EQ(failed_, QString());
  EXPECT_EQ(page_->title(), "Hello");
  EXPECT_EQ(started_, 1);
  QVariant sum;
  page_->run("1 + document.title.length", [&](const QVariant& answer) {
    sum = answer;
    loop_.quit();
  });
  wait();
  EXPECT_EQ(sum, 6);
  while (window_.picture().pixelColor(300, 700) != QColor("#40B3D9")) rest(0.05);
  EXPECT_NE(window_.picture().pixelColor(300, 70), QColor("#40B3D9"));
}

TEST_F(ServicesWeb, AsksBeforeEachPageAndHandsOverOwnLinks) {
  const support::Standin server;
  QStringList asked;
  page_->may_load = [&](const QUrl& url) {
    asked.append(url.toString());
    return true;
  };
  page_->load(server.url("/iphonesupport"));
  wait();
  page_->run("document.body.innerHTML = '<a href=quarvovellic:user/5 style=position:fixed;inset:0>5</a>'",
             [&](const QVariant&) { loop_.quit(); });
  wait();
  while (!asked.contains("quarvovellic:user/5")) {  // once the link is drawn
    tap({160, 300});
    rest(0.1);
  }
  page_->run("location = 'quarvovellic:user/6'");
  while (!asked.contains("quarvovellic:user/6")) rest(0.05);
  asked.removeDuplicates();
  EXPECT_THAT(asked, ElementsAre(server.url("/iphonesupport"), "quarvovellic:user/5", "quarvovellic:user/6"));
  EXPECT_EQ(started_, 1);
  EXPECT_EQ(failed_, QString());
  EXPECT_EQ(page_->url(), server.url("/iphonesupport"));
  page_->load(QUrl("http://127.0.0.1:1/"));
  wait();
  EXPECT_FALSE(failed_.isEmpty());
}

TEST_F(ServicesWeb, MayGoAwayWhileItIsAsked) {
  std::shared_ptr<kit::WebView> other = kit::make<kit::WebView>(QRectF(0, 0, 100, 100));
  other->may_load = [&](const QUrl&) {
    other.reset();
    loop_.quit();
    return false;
  };
  other->load(QUrl("http://127.0.0.1:1/"));
  wait();
  EXPECT_FALSE(other);
}

TEST_F(ServicesWeb, LeavesKeysItHasNoUseForToThePhone) {
  struct Listener : kit::View {
    bool key(const QKeyEvent& event) override { return keys.append(event.key()), true; }
    QList<int> keys;
  };
  const auto listener = window_.content().add<Listener>();
  page_->loadHtml("<input autofocus>");
  wait();
  tap({160, 300});
  while (!listener->keys.contains(Qt::Key_Escape)) {
    QKeyEvent escape(QEvent::KeyPress, Qt::Key_Escape, Qt::NoModifier, "\x1b");  // as a keyboard sends it
    QCoreApplication::sendEvent(&window_, &escape);
    rest(0.05);
  }
}
