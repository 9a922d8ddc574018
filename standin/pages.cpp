#include <QBuffer>
#include <QImage>
#include <QPainter>
#include <QUrlQuery>

#include "standin/accounts.h"
#include "standin/server.h"

/// The pages that the client opens in a browser of its own: outside services, messages, terms, help, posts.
namespace standin {

static const char frame[] = R"(<!doctype html><html><head><meta charset="utf-8"><title>%1</title>
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
body { margin: 0; background: #eef1f2; color: #3a4145; font: 16px/1.6 "WenQuanYi Micro Hei", sans-serif }
main { max-width: 420px; margin: 0 auto; padding: 28px 20px }
h1 { font-size: 22px; font-weight: 600; margin: 0 0 16px }
p, li { color: #707479 }
.card { background: #fff; border-radius: 10px; padding: 20px; margin: 0 0 16px; overflow: hidden }
input { box-sizing: border-box; width: 100%; padding: 12px; margin: 0 0 12px; border: 1px solid #dde2e4; border-radius: 8px; font: inherit }
button { width: 100%; padding: 12px; border: 0; border-radius: 8px; background: #40b3d9; color: #fff; font: inherit }
.card > p:first-child { margin-top: 0 } .card > p:last-child { margin-bottom: 0 } input:focus { outline: 2px solid #40b3d9 }
.wrong { color: #f5706e } img { width: 100%; display: block; border-radius: 8px } a { color: #40b3d9; text-decoration: none }
</style></head><body><main><h1>%1</h1>%2</main></body></html>)";

static void show(httplib::Response& response, const QString& title, const QString& body) {
  const QString page = QString::fromUtf8(frame).arg(title.toHtmlEscaped(), body);
  response.set_content(page.toStdString(), "text/html; charset=utf-8");
}

static QString asked(const httplib::Request& request, const char* key) {
  return QString::fromStdString(request.get_param_value(key)).left(200);
}

static QString say(const httplib::Request& request, const char* english, const char* chinese) {
  return request.get_header_value("Accept-Language").starts_with("zh") ? chinese : english;
}

struct Service {
  const char *key, *english, *chinese;
};
/// By the folder of its pages.
static Service serviceOf(const std::string& folder) {
  static const std::map<std::string, Service> known = {
      {"qq2", {"qq2", "Tencent Weibo", "腾讯微博"}},      {"qqzone", {"qqzone", "QQ", "QQ空间"}},
      {"facebook", {"facebook", "Facebook", "Facebook"}}, {"twitter", {"twitter", "Twitter", "Twitter"}},
      {"renren2", {"renren2", "Renren", "人人网"}},       {"kaixin", {"kaixin2", "Kaixin", "开心网"}},
      {"douban", {"douban", "Douban", "豆瓣"}},           {"sina", {"sina2", "Sina Weibo", "新浪微博"}}};
  const auto found = known.find(folder);
  return found == known.end() ? Service{} : found->second;
}

static void showForm(const httplib::Request& request, httplib::Response& response, const Service& service,
                     bool wrong) {
  const QString name = say(request, service.english, service.chinese);
  const QString fault = say(request, "Wrong account or password", "帐号或密码不对");
  show(response, name,
       QString("<form class=card method=post>%1<input name=account placeholder='%2' autofocus autocomplete=off>"
               "<input name=secret type=password placeholder='%3'><button>%4</button></form><p>%5</p>")
           .arg(wrong ? "<p class=wrong>" + fault + "</p>" : "", say(request, "Account", "帐号"),
                say(request, "Password", "密码"), say(request, "Log in", "登录"),
                say(request, "This is a stand-in: any new account works, with any password.",
                    "这里是演示用的页面。任何没用过的帐号都可以登录，密码随意。")));
}

/// Clients know the end by its address: it carries the account and, in the password's place, a token.
static void enter(World& world, const httplib::Request& request, httplib::Response& response) {
  const std::string folder = request.matches[1];
  const Service service = serviceOf(folder);
  const Outside outside =
      outsideLogin(world, service.key, asked(request, "account").trimmed(), asked(request, "secret"));
  if (outside.account.isEmpty()) return showForm(request, response, service, true);

  const bool links = asked(request, "action") == "setsns";
  const QString person = asked(request, "uid");
  if (links) {
    const bool present = world.database.number("select count(*) from sessions where person = ?", {person}) > 0;
    if (!present || (outside.linked && outside.person != person))
      return showForm(request, response, service, true);
    link(world, outside, person);
  }
  QUrlQuery end;
  end.addQueryItem(folder == "sina" ? "uid" : "username", QUrl::toPercentEncoding(outside.account));
  end.addQueryItem(folder == "sina" ? "access_token" : "password", outside.token);
  if (folder == "sina") end.addQueryItem("expires_in", "7776000");
  if (links) end.addQueryItem("flag", "1");
  const QString last = folder == "sina" ? "callback.php" : "done.php";
  response.set_redirect(QString("/vellic/webview/%1/%2?%3")
                            .arg(QString::fromStdString(folder), last, end.toString(QUrl::FullyEncoded))
                            .toStdString(),
                        303);
}

static void showPost(World& world, const httplib::Request& request, httplib::Response& response) {
  const Row post =
      world.database.row("select o.*, p.name from posts o join people p on p.id = o.person where o.id = ?",
                         {QString::fromStdString(request.matches[1])});
  if (post.isEmpty()) {
    response.status = 404;
    return show(response, "Quarvo", "<p>" + say(request, "This post is gone.", "这张照片已被删除。") + "</p>");
  }
  show(response, post["name"],
       QString("<div class=card><img src='/pictures/%1/960.jpg'><p>%2</p></div>")
           .arg(post["picture"], QString(post["caption"]).remove("{root}").toHtmlEscaped()));
}

static void showMessages(World& world, const httplib::Request& request, httplib::Response& response) {
  const QString person = world.database.text("select person from sessions where sid = ?", {asked(request, "sid")});
  QString list;
  for (const Row& row :
       world.database.rows("select r.content, p.id, p.name from reminders r join people p on p.id = r.actor"
                           " where r.person = ? and r.kind = 8 order by r.id desc limit 20",
                           {person}))
    list += QString("<div class=card><a href='quarvo://userid=%1'>%2</a><p>%3</p></div>")
                .arg(row["id"], row["name"].toHtmlEscaped(), row["content"].toHtmlEscaped());
  if (list.isEmpty()) list = "<p>" + say(request, "No messages yet.", "还没有消息。") + "</p>";
  show(response, say(request, "Messages", "消息"), list);
}

/// What a person is to read off, always 123456: strokes from point to point on a grid three wide and five high.
static std::string codePicture() {
  static const QList<QList<QPoint>> digits{{{0, 1}, {1, 0}, {1, 4}},
                                           {{0, 0}, {2, 0}, {2, 2}, {0, 2}, {0, 4}, {2, 4}},
                                           {{0, 0}, {2, 0}, {1, 2}, {2, 2}, {2, 4}, {0, 4}},
                                           {{0, 0}, {0, 2}, {2, 2}, {2, 0}, {2, 4}},
                                           {{2, 0}, {0, 0}, {0, 2}, {2, 2}, {2, 4}, {0, 4}},
                                           {{2, 0}, {0, 0}, {0, 4}, {2, 4}, {2, 2}, {0, 2}}};
  QImage picture(130, 62, QImage::Format_RGB32);
  picture.fill(QColor("#eef1f2"));
  QPainter painter(&picture);
  painter.setRenderHint(QPainter::Antialiasing);
  painter.setPen(QPen(QColor("#707479"), 3, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
  for (int place = 0; place < digits.size(); ++place) {
    QPolygonF strokes;
    for (const QPoint point : digits[place])
      strokes << QPointF(10 + 20 * place + 5 * point.x(), 14 + place % 2 * 6 + 7 * point.y());
    painter.drawPolyline(strokes);
  }
  painter.end();
  QBuffer file;
  picture.save(&file, "PNG");
  return file.data().toStdString();
}

void addPages(httplib::Server& http, World& world) {
  struct Text {
    const char *title, *body;
  };
  const auto text = [&http](const char* path, const Text& english, const Text& chinese) {
    http.Get(path, [english, chinese](const httplib::Request& request, httplib::Response& response) {
      show(response, say(request, english.title, chinese.title), say(request, english.body, chinese.body));
    });
  };
  const char* services = R"(/vellic/webview/(qq2|qqzone|facebook|twitter|renren2|kaixin|douban|sina)/index\.php)";
  http.Get(services, [](const httplib::Request& request, httplib::Response& response) {
    showForm(request, response, serviceOf(request.matches[1]), false);
  });
  http.Post(services, [&world](const httplib::Request& request, httplib::Response& response) {
    enter(world, request, response);
  });
  text(R"(/vellic/webview/\w+/(done|callback)\.php)", {"Done", "<p>You can go back to Quarvo.</p>"},
       {"好了", "<p>可以回到 Quarvo 了。</p>"});

  const auto messages = [&world](const httplib::Request& request, httplib::Response& response) {
    showMessages(world, request, response);
  };
  http.Get("/vellic/quarvo/vellic/webview/index.php", messages);
  http.Get("/vellic/quarvo/vellic/index.php", messages);
  http.Get(R"(/p/(\d{1,18}))", [&world](const httplib::Request& request, httplib::Response& response) {
    showPost(world, request, response);
  });

  text("/pub/web/hybrid/termsandconditions/index.php",
       {"Terms",
        "<div class=card><p>Post what you took yourself. Be kind. This is a demonstration: everything stays "
        "on this machine.</p></div>"},
       {"使用条款",
        "<div class=card>"
        "<p>只发布你自己拍的照片。善待他人。这是一个演示网络，所有内容都留在这台电脑上。</p></div>"});
  http.Get("/genauthcodenew.php", [](const httplib::Request&, httplib::Response& response) {
    response.set_content(codePicture(), "image/png");
  });
  http.Get("/pub/wap/network_test.php", [](const httplib::Request& request, httplib::Response& response) {
    response.set_content("The network works.\n" + request.get_header_value("X-Quarvo-UA"), "text/plain");
  });
  text("/iphonesupport",
       {"Help",
        "<div class=card><p>Tap the camera to post, the heart to like, and hold the microphone to "
        "speak.</p></div>"},
       {"帮助", "<div class=card><p>点相机拍照，点爱心喜欢，按住话筒留言。</p></div>"});
  text("/help",
       {"A page elsewhere",
        "<div class=card><p>In a real network, this is the person's page on that service.</p></div>"},
       {"个人主页", "<div class=card><p>在真实的网络里，这里是这个人在外部平台上的主页。</p></div>"});
  text(R"(/(en)?star\.php)",
       {"Become a star", "<div class=card><p>Keep posting good photographs. We will find you.</p></div>"},
       {"申请明星用户", "<div class=card><p>坚持发布好照片，我们会联系你。</p></div>"});
  text("/rate", {"Rate", "<div class=card><p>Thank you! There is no shop behind this demonstration.</p></div>"},
       {"评分", "<div class=card><p>谢谢！这里只是演示，没有应用商店。</p></div>"});
  text("/notes/walk",
       {"A walk",
        "<div class=card><img src='/pictures/cut-12/960.jpg'><p>Start at the lake, follow the stream, and "
        "have tea at the top after two hours.</p></div>"},
       {"一条散步路线",
        "<div class=card><img src='/pictures/cut-12/960.jpg'><p>从湖边出发，沿着溪水向上，两小时到山顶茶亭。"
        "带上水和好心情。</p></div>"});
  text(
      "/notes/filters",
      {"New filter",
       "<div class=card><img src='/pictures/cut-20/960.jpg'><p>Sea Salt brings the sea to grey days.</p></div>"},
      {"新滤镜", "<div class=card><img src='/pictures/cut-20/960.jpg'><p>「海盐」：阴天也有海的颜色。</p></div>"});
}

}  // namespace standin
