#include "kit/instance.h"

#include <QCoreApplication>
#include <QLocalServer>
#include <QLocalSocket>
#include <QLockFile>
#include <QProcess>
#include <QStandardPaths>
#include <QThread>

#include "kit/crypto.h"
#include "kit/files.h"

namespace kit {
namespace {

constexpr int patience = 3000;  // milliseconds
constexpr qint64 longest = 1 << 20;

QString doorPath() {
  const QString folder = QStandardPaths::writableLocation(QStandardPaths::RuntimeLocation);
  return folder + "/quarvo-" + md5(documentsFolder().toUtf8()).first(12);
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
  const QString entry = "quarvo.desktop", type = "x-scheme-handler/" + scheme;
  const QString file = QStandardPaths::writableLocation(QStandardPaths::ApplicationsLocation) + '/' + entry;
  const QByteArray content =
      QString("[Desktop Entry]\nType=Application\nName=Quarvo\nExec=\"%1\" %u\nMimeType=%2;\n")
          .arg(QCoreApplication::applicationFilePath(), type)
          .toUtf8();
  if (readFile(file) == content || !writeFile(file, content)) return;
  QProcess::startDetached("xdg-mime", {"default", entry, type});
}

}  // namespace kit
