#include "voice/sound_net_manager.h"

#include <QCryptographicHash>
#include <QDateTime>
#include <QDir>
#include <algorithm>

#include "core/log.h"
#include "kit/files.h"
#include "kit/http.h"
#include "kit/tasks.h"

namespace {

constexpr int downloadsAtOnce = 2;
constexpr int fullFolder = 80;     // files, from which on unused ones are removed
constexpr double unusedFor = 300;  // seconds

QString folder() { return kit::cachesFolder() + "/soundNetCache"; }

double now() { return QDateTime::currentMSecsSinceEpoch() / 1000.0; }

void stamp(const QString& file) { kit::writeFile(file + ".dat", QByteArray::number(now(), 'f', 6)); }

void removeUnused() {
  QDir dir(folder());
  if (dir.entryList(QDir::Files).size() < fullFolder) return;
  for (const QString& name : dir.entryList({"*.dat"}, QDir::Files)) {
    if (kit::readFile(dir.filePath(name)).toDouble() + unusedFor >= now()) continue;
    dir.remove(name);
    dir.remove(name.chopped(4));
  }
}

/// Null when it can't be had. What the server has to say instead of a clip is not kept as one.
QByteArray fetch(const QString& url, std::function<void(qint64, qint64)> progress) {
  kit::http::Request request;
  request.url = url;
  request.timeout = 50;
  request.on_progress = std::move(progress);
  const kit::http::Reply reply = kit::http::send(request);
  if (!reply.ok()) {
    core::log("A clip could not be fetched: " + reply.reason);
    return {};
  }
  const QString file = SoundNetManager::soundFilename(url);
  if (kit::writeFile(file, reply.body)) stamp(file);
  removeUnused();
  return reply.body.isNull() ? QByteArray("") : reply.body;
}

}  // namespace

SoundNetManager& SoundNetManager::sharedSoundNetManager() {
  static SoundNetManager manager;
  return manager;
}

QString SoundNetManager::soundFilename(const QString& url) {
  QDir().mkpath(folder());
  const QByteArray hash = QCryptographicHash::hash(url.toUtf8(), QCryptographicHash::Md5).toHex().toUpper();
  const qsizetype dot = url.lastIndexOf('.');
  const bool hasTail = dot > url.lastIndexOf('/');  // else that dot is in the name of a host or folder
  return folder() + '/' + QString::fromLatin1(hash) + (hasTail ? url.mid(dot) : QString());
}

bool SoundNetManager::hasSoundBuffer(const QString& url) { return QFile::exists(soundFilename(url)); }

void SoundNetManager::forgetSound(const QString& url) {
  for (const char* end : {"", ".dat"}) QFile::remove(soundFilename(url) + end);
}

void SoundNetManager::reqSound(const QString& url, std::weak_ptr<SoundDownloadDelegate> delegate,
                               bool needProcess) {
  if (url.isEmpty()) return;
  const QString file = soundFilename(url);
  if (!QFile::exists(file)) return download(url, delegate, needProcess);

  kit::work(
      [file] {
        const QByteArray sound = kit::readFile(file);
        if (!sound.isNull()) stamp(file);
        return sound;
      },
      [=, this](const QByteArray& sound) {
        if (sound.isNull()) return download(url, delegate, needProcess);
        SoundDownloadItem item;
        item.url = url;
        if (auto waiting = delegate.lock()) waiting->soundDownloadFinish(sound, item);
      });
}

void SoundNetManager::getSoundFromLocal(const QString& path, std::weak_ptr<SoundDownloadDelegate> delegate) {
  kit::work([path] { return kit::readFile(path); },
            [path, delegate](const QByteArray& sound) {
              SoundDownloadItem item;
              item.url = path;
              auto waiting = delegate.lock();
              if (!waiting) return;
              sound.isNull() ? waiting->soundDownloadFailed(item) : waiting->soundDownloadFinish(sound, item);
            });
}

void SoundNetManager::download(const QString& url, const std::weak_ptr<SoundDownloadDelegate>& delegate,
                               bool needProcess) {
  const auto requester = delegate.lock();
  auto found = std::find_if(soundCache_.begin(), soundCache_.end(), [&](const Item& i) { return i->url == url; });
  if (found == soundCache_.end()) {
    auto item = std::make_shared<SoundDownloadItem>();
    item->url = url;
    item->needProcess = needProcess;
    if (requester) item->delegateArray.push_back(delegate);
    soundCache_.push_back(item);
    if (soundCache_.size() <= downloadsAtOnce) start(item);
    return;
  }

  const Item item = *found;
  if (!item->downloading)
    soundCache_.splice(std::next(soundCache_.begin(), downloadsAtOnce), soundCache_, found);
  else if (requester && item->needProcess && item->fraction > 0)
    requester->soundDownloadProgress(item->fraction);

  auto& waiting = item->delegateArray;
  const bool waits =
      std::any_of(waiting.begin(), waiting.end(), [&](auto& one) { return one.lock() == requester; });
  if (requester && !waits) waiting.push_back(delegate);
}

void SoundNetManager::start(const Item& item) {
  item->downloading = true;
  std::function<void(qint64, qint64)> report;
  if (item->needProcess)
    report = [this, item](qint64 done, qint64 all) {
      kit::onMain([=, this] { progress(item, all > 0 ? double(done) / double(all) : 0); });
    };
  kit::work([url = item->url, report] { return fetch(url, report); },
            [this, item](const QByteArray& sound) { finish(item, sound); });
}

void SoundNetManager::progress(const Item& item, double fraction) {
  item->fraction = fraction;
  for (const auto& one : std::vector(item->delegateArray))
    if (auto waiting = one.lock()) waiting->soundDownloadProgress(fraction);
}

void SoundNetManager::finish(const Item& item, const QByteArray& sound) {
  soundCache_.remove(item);
  auto next = std::find_if(soundCache_.begin(), soundCache_.end(), [](const Item& i) { return !i->downloading; });
  if (next != soundCache_.end()) start(*next);

  for (const auto& one : std::vector(item->delegateArray)) {
    auto waiting = one.lock();
    if (!waiting) continue;
    sound.isNull() ? waiting->soundDownloadFailed(*item) : waiting->soundDownloadFinish(sound, *item);
  }
}

void SoundNetManager::removeDelegate(const SoundDownloadDelegate* delegate) {
  for (const Item& item : soundCache_)
    std::erase_if(item->delegateArray, [=](auto& one) { return one.lock().get() == delegate; });
}

void SoundNetManager::clearSoundDir() {
  kit::work([] {
    QDir dir(folder());
    for (const QString& name : dir.entryList(QDir::Files)) dir.remove(name);
  });
}
