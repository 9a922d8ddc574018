#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <mutex>
#include <thread>

#include "kit/http.h"
#include "kit/tasks.h"

using kit::http::Reply;
using kit::http::Request;
using testing::HasSubstr;

namespace {

/// Answers every request with the bytes it is told to, and keeps what it was asked.
class Server {
 public:
  explicit Server(QByteArray answer, bool hangUp = false) : answer_(std::move(answer)), hangUp_(hangUp) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    bind(door_, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(door_, reinterpret_cast<sockaddr*>(&address), &size);
    listen(door_, 100);
    port_ = ntohs(address.sin_port);
    accepting_ = std::thread([this] { accept(); });
  }
  ~Server() {
    shutdown(door_, SHUT_RDWR);
    accepting_.join();
    for (const int guest : guests_) shutdown(guest, SHUT_RDWR);
    for (auto& thread : serving_) thread.join();
    for (const int guest : guests_) close(guest);
    close(door_);
  }
  QString url(const char* path = "/") const { return QString("http://127.0.0.1:%1%2").arg(port_).arg(path); }
  QByteArray asked() const {
    const std::lock_guard guard(lock_);
    return asked_;
  }
  std::atomic_int connections = 0;

 private:
  void accept() {
    for (int guest; (guest = ::accept(door_, nullptr, nullptr)) >= 0;) {
      ++connections;
      guests_.push_back(guest);
      serving_.emplace_back([this, guest] { serve(guest); });
    }
  }
  void serve(int guest) {
    QByteArray request;
    char some[65536];
    for (ssize_t got; (got = recv(guest, some, sizeof some, 0)) > 0;) {
      request.append(some, got);
      const auto end = request.indexOf("\r\n\r\n");
      const auto said = request.indexOf("Content-Length: ");
      const qint64 length = said < 0 ? 0 : request.mid(said + 16, 20).split('\r')[0].toLongLong();
      if (end < 0 || request.size() < end + 4 + length) continue;
      {
        const std::lock_guard guard(lock_);
        asked_ = request;
      }
      request.clear();
      send(guest, answer_.constData(), size_t(answer_.size()), MSG_NOSIGNAL);
      if (hangUp_) shutdown(guest, SHUT_RDWR);
    }
  }

  const int door_ = socket(AF_INET, SOCK_STREAM, 0);
  const QByteArray answer_;
  const bool hangUp_;
  int port_ = 0;
  mutable std::mutex lock_;
  QByteArray asked_;
  std::vector<int> guests_;
  std::vector<std::thread> serving_;
  std::thread accepting_;
};

QByteArray answer(const QByteArray& body, const QByteArray& headers = {}) {
  return "HTTP/1.1 200 OK\r\nContent-Length: " + QByteArray::number(body.size()) + "\r\n" + headers + "\r\n" +
         body;
}

}  // namespace

TEST(ServicesHttp, FormsArriveAsTheyWereWritten) {
  const Server server(answer("yes", "X-Thing: 5\r\n"));
  Request request;
  request.url = server.url("/json?a=b");
  request.form = {{"json", "1+1 = 2&é%"}};
  request.headers = {{"Content-type", "application/x-www-form-urlencoded"}, {"X-Empty", ""}};
  const Reply reply = kit::http::send(request);
  ASSERT_TRUE(reply.ok()) << reply.reason.toStdString();
  EXPECT_EQ(reply.body, "yes");
  EXPECT_EQ(reply.header("x-thing"), "5");
  const std::string asked = server.asked().toStdString();
  EXPECT_THAT(asked, HasSubstr("POST /json?a=b HTTP/1.1"));
  EXPECT_THAT(asked, HasSubstr("\r\n\r\njson=1%2B1%20%3D%202%26%C3%A9%25"));
  EXPECT_THAT(asked, HasSubstr("X-Empty:\r\n"));
}

TEST(ServicesHttp, PartsArriveWhole) {
  const Server server(answer("{}"));
  Request request;
  request.url = server.url();
  const QByteArray photograph(300'000, '\xd8');
  request.parts = {{"json", "{\"a\":1}", {}, {}}, {"file", photograph, "7", "image/jpeg"}};
  qint64 last = 0;
  request.on_progress = [&](qint64 done, qint64) {
    EXPECT_GE(done, last);
    last = done;
  };
  ASSERT_TRUE(kit::http::send(request).ok());
  EXPECT_GT(last, photograph.size());
  const QByteArray asked = server.asked();
  EXPECT_TRUE(asked.contains("name=\"json\"\r\n\r\n{\"a\":1}\r\n"));
  EXPECT_TRUE(
      asked.contains("name=\"file\"; filename=\"7\"\r\nContent-Type: image/jpeg\r\n\r\n" + photograph + "\r\n"));
}

TEST(ServicesHttp, EveryFailureIsNamed) {
  const Server silent(""), cutOff("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf", true), rude("", true),
      nonsense("hello", true), endless(answer(QByteArray(5000, 'x'))),
      refuses("HTTP/1.1 404 No\r\nContent-Length: 2\r\n\r\nno");
  using enum Reply::Failure;
  const struct {
    QString url;
    Reply::Failure failure;
    int status;
  } cases[] = {
      {silent.url(), TimedOut, 0},
      {cutOff.url(), Broken, 200},
      {rude.url(), Broken, 0},
      {nonsense.url(), Broken, 0},
      {endless.url(), Broken, 200},
      {refuses.url(), None, 404},
      {"http://127.0.0.1:1/", NoConnection, 0},
      {"file:///etc/passwd", Broken, 0},
      {"", Broken, 0},
  };
  for (const auto& [url, failure, status] : cases) {
    Request request;
    request.url = url;
    request.timeout = url == silent.url() ? 0.2 : 30;
    request.limit = 4999;
    const Reply reply = kit::http::send(request);
    EXPECT_EQ(reply.failure, failure) << url.toStdString() << ": " << reply.reason.toStdString();
    EXPECT_EQ(reply.status, status) << url.toStdString();
    EXPECT_FALSE(reply.ok());
  }
  Request smuggler;
  smuggler.url = refuses.url();
  smuggler.headers = {{"Cookie", "a\r\nX-Admin: 1"}};
  EXPECT_EQ(kit::http::send(smuggler).failure, Broken);
}

TEST(ServicesHttp, ACancelledCallEndsWithoutItsServer) {
  const Server silent("");
  Request request;
  request.url = silent.url();
  request.cancelled = std::make_shared<std::atomic_bool>(false);
  std::thread impatient([&] {
    while (silent.asked().isEmpty()) std::this_thread::yield();
    *request.cancelled = true;
  });
  EXPECT_EQ(kit::http::send(request).failure, Reply::Failure::Cancelled);
  impatient.join();
}

TEST(ServicesHttp, ConnectionsAreKeptForLaterCallsOfAnyThread) {
  const Server server(answer("x"));
  std::atomic_int good = 0;
  const auto call = [&](int times) {
    for (int i = 0; i < times; ++i) {
      Request request;
      request.url = server.url();
      good += kit::http::send(request).ok();
    }
  };
  std::vector<std::thread> threads;
  for (int i = 0; i < 8; ++i) threads.emplace_back(call, 20);
  for (auto& thread : threads) thread.join();
  std::thread(call, 20).join();
  EXPECT_EQ(good, 180);
  EXPECT_LE(server.connections, 8);
}
