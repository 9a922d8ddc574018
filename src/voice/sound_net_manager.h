#pragma once

#include <QByteArray>
#include <QString>
#include <list>
#include <memory>
#include <vector>

/// One clip being fetched for everybody who wants it.
struct SoundDownloadItem {
  QString url;

 private:
  friend class SoundNetManager;
  std::vector<std::weak_ptr<struct SoundDownloadDelegate>> delegateArray;
  bool needProcess = false;
  bool downloading = false;
  double fraction = 0;
};

/// Whoever waits for a clip. Called on the main thread.
struct SoundDownloadDelegate {
  virtual ~SoundDownloadDelegate() = default;
  virtual void soundDownloadFinish(const QByteArray&, const SoundDownloadItem&) = 0;
  virtual void soundDownloadProgress(double /*fraction*/) {}
  virtual void soundDownloadFailed(const SoundDownloadItem&) {}
};

/// Voice clips and short videos by their address, from disk or the net; two are fetched at a time, and the one
/// asked for again is the next. A file lies on disk before anybody hears of it. Main thread.
class SoundNetManager {
 public:
  static SoundNetManager& sharedSoundNetManager();

  void reqSound(const QString& url, std::weak_ptr<SoundDownloadDelegate>, bool needProcess = false);
  void preloadSound(const QString& url) { reqSound(url, {}); }
  void getSoundFromLocal(const QString& path, std::weak_ptr<SoundDownloadDelegate>);
  void removeDelegate(const SoundDownloadDelegate*);

  static QString soundFilename(const QString& url);  // any thread
  static bool hasSoundBuffer(const QString& url);
  static void forgetSound(const QString& url);  // what is kept turned out to be no sound
  void clearSoundDir();

 private:
  using Item = std::shared_ptr<SoundDownloadItem>;
  void download(const QString& url, const std::weak_ptr<SoundDownloadDelegate>&, bool needProcess);
  void start(const Item&);
  void finish(const Item&, const QByteArray&);  // null: it failed
  void progress(const Item&, double fraction);

  std::list<Item> soundCache_;  // those being fetched come first
};
