#pragma once

#include <memory>
#include <vector>

#include "kit/listeners.h"
#include "posting/upload_data_obj.h"

/// The posts that the server hasn't accepted yet, sent one at a time, the newest first. They are kept over
/// launches, then as failed until the user tries again. Everybody signed in on this device has posts of their own
/// here: those of others wait until they are back, and go on then. Main thread.
class UploadQueueManager {
 public:
  using Entry = std::shared_ptr<UploadDataObj>;
  static UploadQueueManager& shareQueueManager();

  /// False: there is nothing to send, or the post is somebody else's.
  bool addQueueData(const QVariantMap& entry, UploadDataObj::State);
  std::vector<Entry> uploadQueue() const;  // of the signed-in user, the oldest first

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
  void userLeaves();
  void userIsBack();
  void setState(const Entry&, UploadDataObj::State);
  void remove(const Entry&);

  void startTask();
  void clearUp(std::function<void()> goOn);
  void send();
  void sent(const Reply&);
  void accept(const Entry&, const QJsonObject& post);
  void succeeded(const QJsonObject& post);
  void failed(const QString& why = {});

  std::vector<Entry> all_;
  Entry running_;
};
