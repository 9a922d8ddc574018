#include "kit/instance.h"

#include <QDir>
#include <QGuiApplication>
#include <QLocalServer>
#include <QLocalSocket>
#include <QLockFile>
#include <QProcess>
#include <QStandardPaths>
#include <QThread>
#include <algorithm>

#include "kit/crypto.h"
#include "kit/files.h"

namespace kit {
namespace {

constexpr int patience = 3000;  // milliseconds
constexpr qint64 longest = 1 << 20;

QString doorPath() {
  const QString folder = QStandardPaths::writableLocation(QStandardPaths::RuntimeLocation);
  return folder + '/' + QCoreApplication::applicationName() + '-' + md5(documentsFolder().toUtf8()).first(12);
}

bool handOver(const QString& door, const QStringList& arguments) {
  QLocalSocket socket;
  for (int waited = 0; waited < patience; waited += 100) {  // the other may have begun only just now
    socket.connectToServer(door);
    if (socket.waitForConnected(100)) break;
    QThread::msleep(100);
  }
  if (socket.state() != QLocalSocket::ConnectedState) return false;
  socket.write(archive(arguments));
  socket.waitForBytesWritten(patience);
  socket.disconnectFromServer();
  return socket.state() == QLocalSocket::UnconnectedState || socket.waitForDisconnected(patience);
}

/// Whether a desktop entry starts a program for that type, and the program is there.
bool serves(const QString& entry, const QString& type) {
  const QStringList lines = QString::fromUtf8(readFile(entry)).split('\n');
  const auto value = [&](const QString& key) {
    const auto line = std::ranges::find_if(lines, [&](const QString& line) { return line.startsWith(key + '='); });
    return line == lines.end() ? QString() : line->mid(key.size() + 1);
  };
  const QString program = QProcess::splitCommand(value("Exec")).value(0);
  return value("MimeType").split(';').contains(type) && !QStandardPaths::findExecutable(program).isEmpty();
}

}  // namespace

struct Instance::Door {
  QLockFile lock{doorPath() + ".lock"};
  QLocalServer server;
};

Instance::Instance() = default;
Instance::~Instance() = default;

bool Instance::begin(const QStringList& arguments) {
  const QString path = doorPath();
  door_ = std::make_unique<Door>();
  door_->lock.setStaleLockTime(0);  // it ends with the process that holds it
  if (!door_->lock.tryLock() && door_->lock.error() == QLockFile::LockFailedError && handOver(path, arguments))
    return false;
  QLocalServer& server = door_->server;
  QLocalServer::removeServer(path);  // left by one that was killed
  server.setSocketOptions(QLocalServer::UserAccessOption);
  server.listen(path);
  QObject::connect(&server, &QLocalServer::newConnection, [this, &server] {
    QLocalSocket* guest = server.nextPendingConnection();
    guest->setReadBufferSize(longest);
    QObject::connect(guest, &QLocalSocket::disconnected, [this, guest] {
      guest->deleteLater();
      const QVariant said = unarchive(guest->readAll());
      if (said.isValid() && on_call) on_call(said.toStringList());
    });
  });
  return true;
}

void Instance::end() { door_.reset(); }

void registerScheme(const QString& scheme) {
  const QString type = "x-scheme-handler/" + scheme,
                entry = QCoreApplication::applicationName() + "-links.desktop";
  const QString own = QStandardPaths::writableLocation(QStandardPaths::ApplicationsLocation) + '/' + entry;
  for (const QString& folder : QStandardPaths::standardLocations(QStandardPaths::ApplicationsLocation))
    for (const QFileInfo& file : QDir(folder).entryInfoList({"*.desktop"}, QDir::Files))
      if (file.filePath() != own && serves(file.filePath(), type)) return void(QFile::remove(own));
  if (serves(own, type)) return;
  const QString content =
      "[Desktop Entry]\nType=Application\nNoDisplay=true\nName=%1\nExec=\"%2\" %u\nMimeType=%3;\n";
  if (writeFile(
          own,
          content.arg(QGuiApplication::applicationDisplayName(), QCoreApplication::applicationFilePath(), type)
              .toUtf8()))
    QProcess::startDetached("xdg-mime", {"default", entry, type});
}

}  // namespace kit
