#include "core/cached_lists.h"
#include "kit/outside.h"
#include "login/login_walk.h"
#include "login/open.h"
#include "login/web_bridge.h"
#include "protocol/properties.h"
#include "shell/open.h"

namespace {

struct Opener : ZRLinkDelegate {
  QStringList heard;
  void linkDone(bool linked, const QString& service) override { heard << service + (linked ? " on" : " off"); }
};

/// An app that vouches for whomever it is told to.
struct App : kit::outside::Microblog {
  std::optional<Login> answer;
  explicit App(std::optional<Login> is) : answer(std::move(is)) {}
  bool isInstalled() const override { return true; }
  void login(const QUrl&, std::function<void(const Login*)> done) override { done(answer ? &*answer : nullptr); }
};

struct Services : LoginWalk {
  const std::shared_ptr<Opener> opener = std::make_shared<Opener>();
  ~Services() override { kit::outside::setMicroblog(std::make_unique<kit::outside::Microblog>()); }
  void fillPage(const QString& account, const QString& password = "quarvo1") {
    walk->fillPage({account, password});
  }
};

}  // namespace

TEST_F(Services, GetInByTheNetworksWebPage) {
  for (const char* account : {"tom&co", "小明", "a b"}) {
    walk->tap("Tencent Weibo");
    walk->reaches("ZRLoginOtherViewController");
    fillPage(account);
    walk->reaches(mainScreens);
    const QString id = session().userID();
    expectUser(id);
    EXPECT_EQ(preferences().getAccountType(), "qq2");
    const QString first = session().sessionID();
    start();
    EXPECT_TRUE(walk->until([&] { return session().sessionID() != first; }));
    expectUser(id);
    shell::logout();
    walk->reaches(launchScreen);
  }
}

// Whose account it is comes from the network's own pages alone.
TEST_F(Services, BelieveNoOtherPage) {
  const QString host = Properties::getThirdSnsUrl(), end = "?username=lin%40x&password=p%3D&flag=1";
  const auto read = [&](const QString& url) { return login::webEnd(QUrl(url)); };
  const auto good = read(host + "/vellic/webview/qq2/done.php" + end);
  ASSERT_TRUE(good);
  EXPECT_EQ(good->account, "lin%40x");
  EXPECT_EQ(good->password, "p%3D");
  EXPECT_TRUE(good->isLinked);
  for (const QString& url : std::initializer_list<QString>{
           "http://elsewhere.example/vellic/webview/qq2/done.php" + end,
           host + "0/vellic/webview/qq2/done.php" + end,
           host + "/p/12" + end,
           host + "/vellic/webview/../../p/12" + end,
           host + "/vellic/webview/username/password",
           host + "/vellic/webview/qq2/done.php?username=lin&password=",
           host + "/vellic/webview/qq2/done.php?myusername=lin&mypassword=x",
       })
    EXPECT_FALSE(read(url)) << qPrintable(url);
  EXPECT_FALSE(read(host + "/vellic/webview/qq2/done.php?username=a&password=b&xflag=1")->isLinked);
  const auto linked = read(host + "/vellic/webview/qq2/done.php?username=a&password=&flag=1");
  EXPECT_TRUE(linked && linked->isLinked && !linked->hasAccount());
}

TEST_F(Services, AskWhetherBothAccountsAreOne) {
  const QString lin = idOf("lin");
  for (const char* service : {"Facebook", "Sina Weibo"}) {
    walk->tap(service);
    fillPage("lin");
    walk->sees("Log in as that user?");
    EXPECT_FALSE(preferences().getAutoLogin());
    walk->tap("Yes");
    walk->reaches(mainScreens);
    expectUser(lin);
    const QString first = session().sessionID();
    start();
    EXPECT_TRUE(walk->until([&] { return session().sessionID() != first; }));
    expectUser(lin);
    shell::logout();
    walk->reaches(launchScreen);
  }
}

TEST_F(Services, SignOnWithTheMicroblog) {
  walk->tap("Sina Weibo");
  fillPage("weibofan");
  walk->reaches(mainScreens);
  const QString id = session().userID(), first = session().sessionID();
  expectUser(id);
  start();
  EXPECT_TRUE(walk->until([&] { return session().sessionID() != first; }));
  expectUser(id);
  shell::logout();

  using Login = kit::outside::Microblog::Login;
  for (const auto& nothing :
       {std::optional<Login>(), std::optional(Login{"9", ""}), std::optional(Login{"", "t"})}) {
    kit::outside::setMicroblog(std::make_unique<App>(nothing));
    server.forget();
    walk->tap("Sina Weibo");
    walk->reaches(launchScreen);
    EXPECT_EQ(server.received("security_ssologin").size(), 0);
  }
}

TEST_F(Services, LinkByTheNetworksWebPage) {
  logIn("lin");
  walk->reaches(mainScreens);
  login::openLink({.service = "qq2", .name = "Tencent Weibo"}, opener);
  fillPage("linsblog");
  walk->reaches(mainScreens);
  EXPECT_THAT(opener->heard, testing::ElementsAre("qq2 on"));
  EXPECT_TRUE(lists::linkedServices().contains("qq2"));

  opener->heard.clear();
  login::openLink({.service = "sina2", .name = "Sina Weibo"}, opener);
  fillPage("linsweibo");
  walk->sees("Connected");
  walk->reaches(mainScreens);
  EXPECT_THAT(opener->heard, testing::ElementsAre("sina2 on"));
  EXPECT_EQ(session().bindSina(), "true");
}

TEST_F(Services, LinkByTheForm) {
  logIn("lin");
  walk->reaches(mainScreens);
  login::openLink({.service = "sohu", .name = "Sohu", .isNewInvite = true}, opener);
  walk->reaches("ZRLinkViewController");
  walk->tap("Connect");
  walk->sees("Please enter your account");
  walk->type("Sohu account", "mei");
  walk->type("Sohu password", "wrong");
  walk->tap("Connect");
  walk->sees("That account or password is wrong.");
  walk->type("Sohu account", "linsohu");
  walk->tap("Connect");
  walk->reaches("ZRFriendsInVellicViewController");
  EXPECT_THAT(opener->heard, testing::ElementsAre("sohu off", "sohu off", "sohu on"));
  opener->heard.clear();
  walk->pass(3);  // the notice takes the keys
  walk->press(Qt::Key_Escape);
  walk->reaches("ZRLinkViewController");
  walk->sees("Disconnect");
  walk->press(Qt::Key_Escape);
  walk->reaches(mainScreens);
  EXPECT_THAT(opener->heard, testing::ElementsAre("sohu on"));
}
