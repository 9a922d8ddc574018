#include "kit/outside.h"

#include <QClipboard>
#include <QDesktopServices>
#include <QDir>
#include <QGuiApplication>
#include <QStandardPaths>
#include <QUrlQuery>
#include <optional>

#include "kit/files.h"
#include "kit/the_one.h"

namespace kit::outside {
namespace {

std::function<bool(const QUrl&)>& opener() {
  static std::function<bool(const QUrl&)> opener = &QDesktopServices::openUrl;
  return opener;
}

std::optional<bool> textsForTests;

/// An address such as "sms:123,456?body=Hello%20there".
QUrl letter(const char* scheme, const QStringList& to, const QList<std::pair<QString, QString>>& fields) {
  QStringList written;
  for (const auto& [name, value] : fields) written.append(name + '=' + QUrl::toPercentEncoding(value));
  return QUrl(QString("%1:%2?%3").arg(scheme, QUrl::toPercentEncoding(to.join(','), ",@+"), written.join('&')),
              QUrl::StrictMode);
}

}  // namespace

bool open(const QUrl& url) {
  static const QStringList known{"http", "https", "mailto", "tel", "sms"};
  return known.contains(url.scheme()) && opener()(url);
}

bool openFolder(const QString& folder) { return QDir().mkpath(folder) && opener()(QUrl::fromLocalFile(folder)); }

void setOpener(std::function<bool(const QUrl&)> other) { opener() = std::move(other); }

bool canSendText() {
  if (textsForTests) return *textsForTests;
  for (const QString& list : QStandardPaths::locateAll(QStandardPaths::ApplicationsLocation, "mimeinfo.cache"))
    if (readFile(list).contains("x-scheme-handler/sms=")) return true;
  return false;
}

void setCanSendText(bool can) { textsForTests = can; }

void composeText(const QStringList& to, const QString& text, std::function<void(Sent)> done) {
  const bool opened = open(letter("sms", to, {{"body", text}}));
  if (done) done(opened ? Sent::Yes : Sent::Failed);
}

bool composeMail(const QStringList& to, const QString& subject, const QString& text) {
  return open(letter("mailto", to, {{"subject", subject}, {"body", text}}));
}

QString clipboard() { return QGuiApplication::clipboard()->text(); }
void setClipboard(const QString& text) { QGuiApplication::clipboard()->setText(text); }

Messenger& messenger() { return *theOne<Messenger, Messenger>(); }

Microblog& microblog() { return *theOne<Microblog, Microblog>(); }
void setMicroblog(std::unique_ptr<Microblog> other) { theOne<Microblog, Microblog>() = std::move(other); }

}  // namespace kit::outside
