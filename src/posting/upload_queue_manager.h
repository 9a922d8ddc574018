#pragma once

#include <memory>
#include <vector>

#include "kit/listeners.h"
#include "posting/last_step.h"
#include "posting/upload_data_obj.h"

/// The posts that the server hasn't accepted yet. They are kept over launches, then as failed until the user tries
/// again, and sent one at a time, the newest first. They belong to who is signed in, and go with that user. Main
/// thread.
class UploadQueueManager {
 public:
  using Entry = std::shared_ptr<UploadDataObj>;
  static UploadQueueManager& shareQueueManager();

  /// False: there is nothing to send, or the post is somebody else's.
  bool addQueueData(const QVariantMap& entry, UploadDataObj::State, bool tellFeed = false);
  bool isUploadingPic() const;
  const std::vector<Entry>& uploadQueue() const { return uploadQueue_; }  // the oldest first

  void startOneTask(const Entry&);  // again, and next
  void statrAllTask();              // all that failed
  void deleteTask(const Entry&);    // with its files, unless it is being sent
  void checkSuccTaskDel();          // those that are done

  kit::Listeners<> changed;  // an entry, or the list of them

 private:
  UploadQueueManager();
  void getDataFromFile();
  void loadPreviews();
  void saveDataToFile();
  void forgetOthers();
  void cleanAll();
  void setState(const Entry&, UploadDataObj::State);
  void remove(const Entry&);
  Entry find(const QString& uploadID) const;

  void startTask();
  void clearUp(const LastStep&, std::function<void()> ifNotThere);
  void send();
  void sent(const Reply&);
  void succeeded(const QJsonObject& post);
  void failed();

  std::vector<Entry> uploadQueue_;
  Entry running_;
};
