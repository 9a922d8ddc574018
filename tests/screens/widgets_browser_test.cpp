#include <QEventLoop>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTimer>

#include "kit/outside.h"
#include "kit/phone.h"
#include "kit/text_table.h"
#include "kit/web_view.h"
#include "resources/resources.h"
#include "screens/open.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// A web site of a few pages, and the client's browser on it.
class Browser : public Phone {
 protected:
  void SetUp() override {
    resources::install();
    window->setRoot(stack);
    kit::outside::setOpener([this](const QUrl& url) {
      outside << url.toString();
      return true;
    });
    connect();
  }
  void TearDown() override { kit::outside::setOpener({}); }

  void connect() {
    site.listen(QHostAddress::LocalHost);
    QObject::connect(&site, &QTcpServer::newConnection, [this] {
      QTcpSocket* visitor = site.nextPendingConnection();
      QObject::connect(visitor, &QTcpSocket::readyRead, visitor, [this, visitor] {
        const QByteArray page = pages.value(visitor->readAll().split(' ').value(1));
        visitor->write("HTTP/1.0 200 OK\r\nContent-Type: text/html\r\n\r\n" + page);
        visitor->disconnectFromHost();
      });
    });
  }
  QString address(const QString& path) const {
    return QString("http://127.0.0.1:%1%2").arg(site.serverPort()).arg(path);
  }

  void open(const QString& path) {
    screens::openPage(address(path));
    pass(0.5);
    web = nullptr;
    for (const auto& view : stack->top()->view()->subviews())
      if (auto* found = dynamic_cast<kit::WebView*>(view.get())) web = found;
    ASSERT_TRUE(web);
  }
  /// Pages get their time only from a real event loop.
  void until(const std::function<bool()>& done) {
    QEventLoop loop;
    QTimer look;
    look.callOnTimeout([&] {
      if (done()) loop.quit();
    });
    look.start(20);
    loop.exec();
  }
  void untilTitle(const QString& title) {
    until([&] { return stack->top()->title == title; });
  }

  QMap<QByteArray, QByteArray> pages;
  QTcpServer site;
  std::shared_ptr<kit::Navigation> stack = std::make_shared<kit::Navigation>(std::make_shared<kit::Screen>());
  kit::WebView* web = nullptr;
  QStringList outside;
};

TEST_F(Browser, GoesThroughPages) {
  pages = {{"/",
            "<title>First</title><a href='/2' style='font-size:60px'>Harbour</a><iframe "
            "src='https://127.0.0.1:1/'></iframe>"},
           {"/2", "<title>Second</title>"}};
  open("/");
  untilTitle("First");
  EXPECT_THAT(outside, IsEmpty()) << "a frame doesn't lead out";
  tap({100, 130});
  untilTitle("Second");
  tap({110, 546});  // back
  untilTitle("First");
  tap({210, 546});  // forward
  untilTitle("Second");
}

TEST_F(Browser, LinksLeaveOnlyAsTheyMay) {
  pages = {{"/", "<title>Links</title><a href='mailto:lin@a.example' style='font-size:100px'>Mail</a>"}};
  open("/");
  untilTitle("Links");
  pass(2);
  for (const char* address : {"tel:110", "file:///etc/passwd", "https://a.example/?quarvovellic:x"}) {
    bool asked = false;
    web->run(QString("location = '%1'; setTimeout(() => document.title = 'after %1', 100)").arg(address),
             [&](const QVariant&) { asked = true; });
    until([&] { return asked && web->title() == QString("after %1").arg(address); });
  }
  EXPECT_THAT(outside, ElementsAre("https://a.example/?quarvovellic:x"));
  EXPECT_EQ(web->url(), address("/"));
  EXPECT_NE(stack->top()->title, kit::localized("TKN_LANDING_PROCESSING")) << "nothing loads any more";
  tap({100, 130});
  until([&] { return outside.size() == 2; });
  EXPECT_EQ(outside.last(), "mailto:lin@a.example");
}

TEST_F(Browser, OpensNoPageForWhatIsntOne) {
  for (const char* address : {"https://a.example/", "file:///etc/passwd", "quarvovellic://nothing"}) {
    screens::openPage(address);
    pass(0.5);
    EXPECT_EQ(stack->screens().size(), 1u) << address;
  }
  EXPECT_THAT(outside, ElementsAre("https://a.example/"));
}

}  // namespace
