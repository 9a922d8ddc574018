#include "standin/server.h"

#include <QDateTime>
#include <QFile>
#include <QJsonDocument>
#include <QLocale>

#include "standin/command.h"
#include "standin/shop.h"

namespace standin {

constexpr size_t largestUpload = 64 << 20;

Server::Server(const Options& options) : world(options), faults(options.seed) {
  // Clients keep their connections open, and each holds a thread while it lasts.
  http.new_task_queue = [] { return new httplib::ThreadPool(64); };
  http.set_keep_alive_max_count(1000000);
  http.set_keep_alive_timeout(30);
  http.set_tcp_nodelay(true);
  http.set_payload_max_length(largestUpload);
  http.set_exception_handler([](const httplib::Request&, httplib::Response& response, std::exception_ptr thrown) {
    try {
      std::rethrow_exception(thrown);
    } catch (const std::exception& error) {
      fprintf(stderr, "quarvo-standin: %s\n", error.what());
    }
    sendJson(response, refused("The server stumbled. Please try again."));
  });
  http.set_post_routing_handler([](const httplib::Request&, httplib::Response& response) {
    const QDateTime now = QDateTime::currentDateTimeUtc();
    response.set_header("Date", QLocale::c().toString(now, "ddd, dd MMM yyyy HH:mm:ss 'GMT'").toStdString());
  });
  addCommands();
  addFiles();
  addPages(http, world);
  addControl();
}

/// Addresses of pictures lie in clients' caches, so a free port is the one of the last time if it still is.
int Server::listen(int port) {
  const char* loopback = "127.0.0.1";
  int listener = -1;
  http.set_socket_options([&listener](int socket) {
    const int on = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    listener = socket;
  });
  const int last = int(world.database.number("select value from facts where name = 'port'"));
  const int wanted = port ? port : last;
  const bool remember = port || !last;  // not when another server only has it for now
  if (wanted && http.bind_to_port(loopback, wanted))
    port = wanted;
  else if (port)
    return 0;
  else
    port = http.bind_to_any_port(loopback);
  ::listen(listener, SOMAXCONN);  // the library's own queue of five makes many clients at once wait a second
  if (remember) world.database.change("insert or replace into facts values ('port', ?)", {port});
  world.root = QString("http://127.0.0.1:%1").arg(port);
  return port;
}

void Server::run() { http.listen_after_bind(); }

void sendJson(httplib::Response& response, const QJsonValue& value) {
  const QJsonDocument document =
      value.isArray() ? QJsonDocument(value.toArray()) : QJsonDocument(value.toObject());
  response.set_content(document.toJson(QJsonDocument::Compact).toStdString(), "application/json; charset=utf-8");
}

/// Closes the connection that a request came on before a byte of the answer is sent. The library doesn't tell
/// which one that is, but where it leads to.
static void hangUp(const httplib::Request& request) {
  for (int connection = 3; connection < 4096; ++connection) {
    sockaddr_in peer{};
    socklen_t size = sizeof peer;
    if (getpeername(connection, reinterpret_cast<sockaddr*>(&peer), &size) == 0 && peer.sin_family == AF_INET &&
        ntohs(peer.sin_port) == request.remote_port)
      shutdown(connection, SHUT_RDWR);
  }
}

/// Sends what a fault wants sent; false: nothing is wrong, go on.
bool Server::strikes(const QString& command, const httplib::Request& request, httplib::Response& response,
                     const std::function<void()>& carryOut) {
  const Faults::Fault fault = faults.strike(command);
  std::this_thread::sleep_for(std::chrono::duration<double>(fault.seconds));
  const QString text = fault.given["text"].toString("<html><body>502 Bad Gateway</body></html>");
  const auto broken = [&response](size_t sent) {
    response.set_content_provider(4096, "application/json",
                                  [sent](size_t offset, size_t, httplib::DataSink& sink) {
                                    if (offset == 0 && sent > 0)
                                      sink.write(R"({"rsp":"1","data":{"list":[{"id":")", sent);
                                    return false;
                                  });
  };
  if (fault.what.isEmpty() || fault.what == "delay") return false;
  if (fault.what == "refuse") {
    QJsonObject reply = refused(fault.given["msg"].toString("The server says no."));
    for (const char* key : {"code", "url"})
      if (fault.given.contains(QLatin1String(key))) reply[QLatin1String(key)] = fault.given[QLatin1String(key)];
    sendJson(response, reply);
  } else if (fault.what == "answer") {
    sendJson(response, fault.given["answer"]);
  } else if (fault.what == "nonsense") {
    response.set_content(R"({"rsp":[],"data":{"list":{"id":null},"total":-1,"User":7,"sid":{}},"msg":12})",
                         "application/json");
  } else if (fault.what == "cut") {
    broken(34);
  } else if (fault.what == "drop") {
    broken(0);
  } else if (fault.what == "lose") {
    if (carryOut) carryOut();
    hangUp(request);
  } else {
    response.set_content(text.toStdString(), "text/html; charset=utf-8");
    if (fault.what == "status") response.status = fault.given["status"].toInt(500);
  }
  return true;
}

/// The "json" field and the files of a post, whichever of the two forms it came in. False: it broke off.
static bool receive(const httplib::Request& request, const httplib::ContentReader& reader, QByteArray& json,
                    QList<File>& files) {
  if (request.is_multipart_form_data()) {
    QByteArray* into = nullptr;
    QByteArray ignored;
    return reader(
        [&](const httplib::MultipartFormData& part) {
          if (!part.filename.empty()) {
            files << File{QByteArray::fromStdString(part.content_type), {}};
            into = &files.last().bytes;
          } else {
            into = part.name == "json" ? &json : &ignored;
          }
          return files.size() < 16;
        },
        [&](const char* bytes, size_t size) {
          into->append(bytes, qsizetype(size));
          return true;
        });
  }
  QByteArray body;
  const bool whole = reader([&](const char* bytes, size_t size) {
    body.append(bytes, qsizetype(size));
    return true;
  });
  for (const QByteArray& field : body.split('&'))
    if (field.startsWith("json=")) json = QByteArray::fromPercentEncoding(field.mid(5).replace('+', ' '));
  return whole;
}

void Server::addCommands() {
  const auto handle = [this](const httplib::Request& request, httplib::Response& response,
                             const httplib::ContentReader& reader) {
    QByteArray json;
    QList<File> files;
    if (!receive(request, reader, json, files)) return;  // the library answers 400
    const QJsonObject envelope = QJsonDocument::fromJson(json).object();
    const QString command = envelope["cmd"].toString();
    QJsonArray kinds;
    for (const File& file : files) kinds << QString::fromLatin1(file.type);
    faults.note(
        {{"cmd", command}, {"data", envelope["data"]}, {"json", QString::fromUtf8(json)}, {"files", kinds}});
    const auto carryOut = [&] {
      const QString sid = envelope["sid"].toString();
      const QString me = world.database.text("select person from sessions where sid = ?", {sid});
      sendJson(response,
               answer({world, command, envelope["headers"].toObject(), envelope["data"].toObject(), files, me}));
    };
    if (!strikes(command, request, response, carryOut)) carryOut();
  };
  for (const char* path : {"/vellic/quarvo/vellic/index.php", "/vellic/index.php"}) http.Post(path, handle);
}

static void sendBytes(httplib::Response& response, const QByteArray& bytes, const char* type) {
  if (bytes.isEmpty())
    response.status = 404;
  else
    response.set_content(bytes.constData(), size_t(bytes.size()), type);
}

void Server::addFiles() {
  const auto get = [this](const char* path, const char* kind, auto send) {
    http.Get(path, [this, kind, send](const httplib::Request& request, httplib::Response& response) {
      if (!strikes(kind, request, response)) send(request.matches, response);
    });
  };
  get(R"(/pictures/([a-z0-9-]+)/(\d{1,4})\.(jpg|webp))", "picture", [this](const auto& named, auto& response) {
    const QByteArray form = QByteArray::fromStdString(named[3]);
    sendBytes(response, world.pictures.bytes(QString::fromStdString(named[1]), std::stoi(named[2]), form),
              form == "webp" ? "image/webp" : "image/jpeg");
  });
  get(R"(/map/(-?[\d.]{1,12})/(-?[\d.]{1,12})\.png)", "picture", [](const auto& named, auto& response) {
    sendBytes(response,
              drawMap(QString::fromStdString(named[1]).toDouble(), QString::fromStdString(named[2]).toDouble()),
              "image/png");
  });
  get(R"(/media/([a-z0-9-]+)\.(aac|mp4))", "media", [this](const auto& named, auto& response) {
    QFile file(world.media.path(QString::fromStdString(named[1])));
    sendBytes(response, file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray(),
              named[2] == "mp4" ? "video/mp4" : "audio/aac");
  });
  get(R"(/packages/([a-z0-9-]+)\.zip)", "package", [this](const auto& named, auto& response) {
    sendBytes(response, package(world, QString::fromStdString(named[1])), "application/zip");
  });
}

}  // namespace standin
