#include "posting/upload_queue_manager.h"

#include <algorithm>

#include "core/account.h"
#include "core/image_file_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "feed/open.h"

using State = UploadDataObj::State;

static ImageFileManager& files() { return ImageFileManager::sharedImageFileManager(); }

UploadQueueManager& UploadQueueManager::shareQueueManager() {
  static auto& queue = *new UploadQueueManager;
  return queue;
}

/// Whoever logs in after a start finds the own posts again, and nobody else's.
UploadQueueManager::UploadQueueManager() {
  getDataFromFile();
  account::onChange([this] {
    if (!session().userID().isEmpty()) return cleanAll();
    kit::onMain([this] { forgetOthers(); });
  });
}

// What is kept

void UploadQueueManager::getDataFromFile() {
  for (const QVariant& kept : preferences().getUploadArray())
    if (auto entry = std::make_shared<UploadDataObj>(kept.toMap()); entry->hasFile())
      uploadQueue_.push_back(entry);
  forgetOthers();
  loadPreviews();
}

void UploadQueueManager::loadPreviews() {
  for (const Entry& entry : uploadQueue_)
    kit::work(
        [name = entry->urlFromFile] {
          const kit::Picture whole = files().getNamedImageFromImageDirectory(name);
          return whole.isNull() ? whole : ZRUtilities::resizeImage(whole, {100, 100});
        },
        [this, entry](const kit::Picture& preview) {
          entry->preview = preview.image;
          changed.tell();
        });
}

void UploadQueueManager::saveDataToFile() {
  QVariantList kept;
  for (const Entry& entry : uploadQueue_)
    if (!entry->isAccepted) kept << entry->createSaveDic();
  preferences().setUploadArray(kept.isEmpty() ? QVariant() : kept);
}

void UploadQueueManager::forgetOthers() {
  if (session().userID().isEmpty()) return;
  const auto all = uploadQueue_;
  for (const Entry& entry : all)
    if (entry->user() != session().userID()) remove(entry);
}

// The list

UploadQueueManager::Entry UploadQueueManager::find(const QString& uploadID) const {
  const auto at = std::ranges::find(uploadQueue_, uploadID, &UploadDataObj::uploadID);
  return at == uploadQueue_.end() ? nullptr : *at;
}

bool UploadQueueManager::isUploadingPic() const {
  return std::ranges::any_of(uploadQueue_, [](const Entry& entry) { return entry->upState == State::Uploading; });
}

bool UploadQueueManager::addQueueData(const QVariantMap& given, State state, bool tellFeed) {
  auto entry = std::make_shared<UploadDataObj>(given);
  if (!entry->hasFile() || entry->user().isEmpty() || entry->user() != session().userID()) return false;
  if (entry->uploadID.isEmpty()) entry->uploadID = ZRUtilities::guidGenerator();
  entry->upState = state;
  entry->tellsFeed = tellFeed;
  uploadQueue_.push_back(entry);
  saveDataToFile();
  if (tellFeed) feed::startProcessOut(entry->preview);
  changed.tell();
  startTask();
  return true;
}

void UploadQueueManager::setState(const Entry& entry, State state) {
  entry->upState = state;
  changed.tell();
}

void UploadQueueManager::remove(const Entry& entry) {
  if (std::erase(uploadQueue_, entry) == 0) return;
  saveDataToFile();
  if (const auto step = LastStep::noted(); step && step->uploadID == entry->uploadID) LastStep::forget();
  files().deleteImageFromImageDirectoryByName(entry->urlFromFile);
  changed.tell();
}

void UploadQueueManager::deleteTask(const Entry& entry) {
  if (entry->upState == State::Uploading) return;
  remove(entry);
  feed::removeUploadCellVesion();
}

void UploadQueueManager::checkSuccTaskDel() {
  const auto all = uploadQueue_;
  for (const Entry& entry : all)
    if (entry->upState == State::Done) deleteTask(entry);
}

void UploadQueueManager::cleanAll() {
  running_ = nullptr;
  for (const Entry& entry : std::exchange(uploadQueue_, {}))
    files().deleteImageFromImageDirectoryByName(entry->urlFromFile);
  files().clearImageDirectory();
  saveDataToFile();
  LastStep::forget();
  changed.tell();
}

void UploadQueueManager::startOneTask(const Entry& entry) {
  const auto at = std::ranges::find(uploadQueue_, entry);
  if (at != uploadQueue_.end() && entry->upState == State::Failed) {
    uploadQueue_.erase(at);
    const bool lastIsBusy = !uploadQueue_.empty() && uploadQueue_.back()->upState >= State::Uploading;
    uploadQueue_.insert(uploadQueue_.end() - lastIsBusy, entry);
    saveDataToFile();
    setState(entry, State::Waiting);
  }
  startTask();
}

void UploadQueueManager::statrAllTask() {
  for (const Entry& entry : uploadQueue_)
    if (entry->upState == State::Failed) entry->upState = State::Waiting;
  changed.tell();
  startTask();
}

// One upload

void UploadQueueManager::startTask() {
  if (running_) return;
  const auto next = std::find_if(uploadQueue_.rbegin(), uploadQueue_.rend(),
                                 [](const Entry& entry) { return entry->upState == State::Waiting; });
  if (next == uploadQueue_.rend()) return;
  running_ = *next;
  setState(running_, State::Uploading);
  const auto step = LastStep::noted();
  step ? clearUp(*step, [this] { send(); }) : send();
}

/// Has the post arrived that nobody knows of?
void UploadQueueManager::clearUp(const LastStep& step, std::function<void()> ifNotThere) {
  const Entry its = find(step.uploadID);
  if (!its) {
    LastStep::forget();
    return ifNotThere();
  }
  account::work([step, details = its->details()] { return step.ask(details); },
                [this, its, ifNotThere](const LastStep::Answer& answer) {
                  if (!answer.isKnown) return failed();
                  if (!answer.post.isEmpty() && its == running_) return succeeded(answer.post);
                  answer.post.isEmpty() ? LastStep::forget() : remove(its);
                  ifNotThere();
                });
}

void UploadQueueManager::send() {
  PostUpload parcel = running_->parcel();
  const int login = account::generation();
  parcel.may_finish = [login, id = parcel.identifier](const QDateTime& serverTime) {
    bool noted = false;
    kit::onMainAndWait([&] {
      noted = account::isCurrent(login);
      if (noted) LastStep{id, serverTime, QDateTime::currentDateTimeUtc()}.note();
    });
    return noted;
  };
  account::work(
      [parcel] {
        const bool isOneStep = parcel.upload.isNull();
        return isOneStep ? ZRJSONRequest().invokeService(parcel.identifier, parcel.name, parcel.detail)
                         : ZRJSONRequest().invokeService(parcel);
      },
      [this](const Reply& reply) { sent(reply); });
}

void UploadQueueManager::sent(const Reply& reply) {
  if (reply.ok()) return succeeded(reply.data().toObject());
  const bool isRefused = !reply::text(reply.json, "rsp").isNull();
  if (isRefused) LastStep::forget();
  const auto step = LastStep::noted();
  step ? clearUp(*step, [this] { failed(); }) : failed();
}

/// The user has a moment to see that it went well, in which the store forgets it. Should the program end before
/// that, the noted last step tells.
void UploadQueueManager::succeeded(const QJsonObject& post) {
  constexpr double untilDone = 0.5, doneStays = 1.5;
  const Entry entry = running_;
  entry->isAccepted = true;
  kit::onMain([this] {
    saveDataToFile();
    LastStep::forget();
  });
  if (entry->tellsFeed) feed::setFinishUp(true, entry->urlFromFile, post);
  kit::after(untilDone, [this, entry] {
    if (running_ == entry) setState(entry, State::Done);
  });
  kit::after(untilDone + doneStays, [this, entry] {
    if (running_ != entry) return;
    running_ = nullptr;
    remove(entry);
    startTask();
    feed::removeUploadCellVesion();
  });
}

void UploadQueueManager::failed() {
  const Entry entry = std::exchange(running_, nullptr);
  setState(entry, State::Failed);
  if (entry->tellsFeed) feed::setFinishUp(false, entry->urlFromFile, {});
  startTask();
  feed::removeUploadCellVesion();
}
