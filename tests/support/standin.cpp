#include "tests/support/standin.h"

#include <curl/curl.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <QJsonDocument>
#include <cstdarg>

#ifdef __SANITIZE_THREAD__
/// Qt starts programs in a child that borrows this one's memory, where thread checking loses its way. An ordinary
/// child does as well.
extern "C" int clone(int (*run)(void*), void*, int, void* with, ...) noexcept {
  va_list more;
  va_start(more, with);
  int* const handle = va_arg(more, int*);
  va_end(more);
  const pid_t child = fork();
  if (child == 0) _exit(run(with));
  *handle = int(syscall(SYS_pidfd_open, child, 0));
  return child;
}
#endif

namespace support {

static quint32 chooseSeed() {
  const bool isGiven = qEnvironmentVariableIsSet("DICE");
  const quint32 seed =
      isGiven ? qEnvironmentVariable("DICE").toUInt() : QRandomGenerator::system()->bounded(1'000'000);
  printf("DICE=%u\n", seed);
  return seed;
}

Standin::Standin() : seed(chooseSeed()), dice(seed) { start(); }
Standin::~Standin() { stop(); }

void Standin::start() {
  process.setProcessChannelMode(QProcess::ForwardedErrorChannel);
  process.start(BUILD_FOLDER "/quarvo-standin",
                {"--with-parent", "--data", folder.path(), "--made", BUILD_FOLDER "/made", "--port",
                 QString::number(port), "--seed", QString::number(seed)});
  while (!process.canReadLine() && process.waitForReadyRead(30000)) {
  }
  root = QString::fromUtf8(process.readLine()).trimmed();
  port = root.section(':', -1).toInt();
  if (port == 0) qFatal("The stand-in server did not start: %s", qPrintable(process.errorString()));
}

void Standin::stop() {
  process.closeWriteChannel();
  if (!process.waitForFinished(10000)) process.kill();
}

static size_t collect(char* bytes, size_t, size_t size, void* into) {
  static_cast<QByteArray*>(into)->append(bytes, qsizetype(size));
  return size;
}

/// Posts a body, or a form with files.
static QJsonValue post(const QString& url, const QByteArray& body,
                       const QMap<QByteArray, QByteArray>& files = {}) {
  QByteArray reply;
  CURL* call = curl_easy_init();
  curl_mime* form = curl_mime_init(call);
  const auto add = [form](const char* name, const QByteArray& bytes) {
    curl_mimepart* part = curl_mime_addpart(form);
    curl_mime_name(part, name);
    curl_mime_data(part, bytes.constData(), size_t(bytes.size()));
    return part;
  };
  curl_easy_setopt(call, CURLOPT_URL, url.toUtf8().constData());
  curl_easy_setopt(call, CURLOPT_NOPROXY, "*");
  curl_easy_setopt(call, CURLOPT_WRITEFUNCTION, collect);
  curl_easy_setopt(call, CURLOPT_WRITEDATA, &reply);
  if (files.isEmpty()) {
    curl_easy_setopt(call, CURLOPT_POSTFIELDSIZE, long(body.size()));
    curl_easy_setopt(call, CURLOPT_POSTFIELDS, body.constData());
  } else {
    add("json", body);
    for (auto file = files.begin(); file != files.end(); ++file) {
      curl_mimepart* part = add("file", file.value());
      curl_mime_filename(part, "file");
      curl_mime_type(part, file.key().constData());
    }
    curl_easy_setopt(call, CURLOPT_MIMEPOST, form);
  }
  curl_easy_perform(call);
  curl_mime_free(form);
  curl_easy_cleanup(call);
  const QJsonDocument document = QJsonDocument::fromJson(reply);
  return document.isArray() ? QJsonValue(document.array()) : QJsonValue(document.object());
}

static QByteArray compact(const QJsonObject& object) {
  return QJsonDocument(object).toJson(QJsonDocument::Compact);
}

QJsonValue Standin::control(const QString& path, const QJsonObject& body) {
  return post(url("/control/" + path), compact(body));
}

int Standin::fault(const QJsonObject& fault) {
  const int id = control("fault", fault)["id"].toInt();
  if (id == 0) qFatal("The stand-in server doesn't know this fault: %s", compact(fault).constData());
  return id;
}

void Standin::mend(int id) { control("mend", {{"id", id}}); }
QJsonObject Standin::act(const QJsonObject& what) { return control("act", what).toObject(); }
void Standin::forget() { control("forget"); }
void Standin::reset() { control("reset"); }

QList<QJsonObject> Standin::received(const QString& command) {
  QList<QJsonObject> all;
  for (const QJsonValue& each : control("commands").toArray())
    if (command.isEmpty() || each["cmd"].toString() == command) all << each.toObject();
  return all;
}

QJsonValue Standin::ask(const QString& command, const QJsonObject& data, const QString& sid,
                        const QMap<QByteArray, QByteArray>& files) {
  const QByteArray json =
      compact({{"cmd", command}, {"sid", sid}, {"headers", QJsonObject{{"lang", "en-us"}}}, {"data", data}});
  return files.isEmpty() ? post(url(), "json=" + json.toPercentEncoding()) : post(url(), json, files);
}

QString Standin::login(const QString& account) {
  return ask("security_login", {{"username", account}, {"password", "quarvo1"}})["data"]["sid"].toString();
}

}  // namespace support
