#include "posting/upload_queue_manager.h"

#include <algorithm>

#include "core/account.h"
#include "core/image_file_manager.h"
#include "core/image_net_manager.h"
#include "core/preference_manager.h"
#include "core/session_info.h"
#include "core/utilities.h"
#include "records/news.h"
#include "records/place_data_object.h"
#include "screens/open.h"

using State = UploadDataObj::State;

static ImageFileManager& files() { return ImageFileManager::sharedImageFileManager(); }
static bool isOwn(const UploadQueueManager::Entry& entry) { return entry->user == session().userID(); }

UploadQueueManager& UploadQueueManager::shareQueueManager() {
  static auto& queue = *new UploadQueueManager;
  return queue;
}

UploadQueueManager::UploadQueueManager() {
  getDataFromFile();
  account::onChange([this] {
    userLeaves();
    kit::onMain([this] { userIsBack(); });
  });
  userIsBack();
}

// What is kept

void UploadQueueManager::getDataFromFile() {
  for (const QVariant& kept : preferences().getUploadArray())
    if (auto entry = std::make_shared<UploadDataObj>(kept.toMap()); entry->hasFile()) all_.push_back(entry);
  loadPreviews();
}

void UploadQueueManager::loadPreviews() {
  for (const Entry& entry : all_)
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
  for (const Entry& entry : all_)
    if (!entry->isAccepted) kept << entry->createSaveDic();
  preferences().setUploadArray(kept.isEmpty() ? QVariant() : kept);
}

void UploadQueueManager::userLeaves() {
  running_ = nullptr;
  for (const Entry& entry : uploadQueue()) {
    if (entry->isAccepted) remove(entry);
    if (entry->upState == State::Failed) continue;
    entry->upState = State::Waiting;
    entry->goesOn = true;
  }
  saveDataToFile();
}

void UploadQueueManager::userIsBack() {
  bool isNews = false;
  for (const Entry& entry : uploadQueue()) isNews |= std::exchange(entry->goesOn, false);
  if (isNews) saveDataToFile();
  changed.tell();
  startTask();
}

// The list

std::vector<UploadQueueManager::Entry> UploadQueueManager::uploadQueue() const {
  std::vector<Entry> own;
  std::ranges::copy_if(all_, std::back_inserter(own), isOwn);
  return own;
}

bool UploadQueueManager::addQueueData(const QVariantMap& given, State state) {
  auto entry = std::make_shared<UploadDataObj>(given);
  if (!entry->hasFile() || entry->user.isEmpty() || !isOwn(entry)) return false;
  if (entry->uploadID.isEmpty()) entry->uploadID = ZRUtilities::guidGenerator();
  entry->upState = state;
  all_.push_back(entry);
  saveDataToFile();
  changed.tell();
  startTask();
  return true;
}

void UploadQueueManager::setState(const Entry& entry, State state) {
  entry->upState = state;
  changed.tell();
}

void UploadQueueManager::remove(const Entry& entry) {
  if (std::erase(all_, entry) == 0) return;
  saveDataToFile();
  files().deleteImageFromImageDirectoryByName(entry->urlFromFile);
  changed.tell();
}

void UploadQueueManager::deleteTask(const Entry& entry) {
  if (entry->upState != State::Uploading) remove(entry);
}

void UploadQueueManager::checkSuccTaskDel() {
  for (const Entry& entry : uploadQueue())
    if (entry->upState == State::Done) deleteTask(entry);
}

void UploadQueueManager::startOneTask(const Entry& entry) {
  const auto at = std::ranges::find(all_, entry);
  if (at != all_.end() && entry->upState == State::Failed) {
    all_.erase(at);
    const bool lastIsBusy = !all_.empty() && all_.back() == running_;
    all_.insert(all_.end() - lastIsBusy, entry);
    saveDataToFile();
    setState(entry, State::Waiting);
  }
  startTask();
}

void UploadQueueManager::statrAllTask() {
  for (const Entry& entry : uploadQueue())
    if (entry->upState == State::Failed) entry->upState = State::Waiting;
  changed.tell();
  startTask();
}

// One upload

static void tellAll(const QJsonObject& post) {
  const QString id = reply::text(post, "id");
  if (!id.isEmpty()) postNews().tell({.id = id, .made = post});
}

void UploadQueueManager::startTask() {
  if (running_) return;
  const auto own = uploadQueue();
  const auto next =
      std::find_if(own.rbegin(), own.rend(), [](const Entry& entry) { return entry->upState == State::Waiting; });
  if (next == own.rend()) return;
  running_ = *next;
  running_->why = QString();
  if (running_->lastStep) running_->lastStep->isMissed = false;
  setState(running_, State::Uploading);
  clearUp([this] { send(); });
}

/// Have posts arrived that nobody knows of?
void UploadQueueManager::clearUp(std::function<void()> goOn) {
  const auto own = uploadQueue();
  const auto open = std::ranges::find_if(
      own, [](const Entry& entry) { return !entry->isAccepted && entry->lastStep && !entry->lastStep->isMissed; });
  if (open == own.end()) return goOn();
  account::work([step = *(*open)->lastStep, details = (*open)->details()] { return step.ask(details); },
                [this, its = *open, goOn = std::move(goOn)](const LastStep::Answer& answer) {
                  if (!answer.isKnown) return failed();
                  if (!answer.post.isEmpty() && its == running_) return succeeded(answer.post);
                  its->lastStep->isMissed = true;
                  if (!answer.post.isEmpty()) {
                    accept(its, answer.post);
                    remove(its);
                    tellAll(answer.post);
                  }
                  clearUp(goOn);
                });
}

void UploadQueueManager::send() {
  PostUpload parcel = running_->parcel();
  const int login = account::generation();
  parcel.may_finish = [this, login, entry = running_](const QString& file, const QDateTime& serverTime) {
    bool noted = false;
    kit::onMainAndWait([&] {
      noted = account::isCurrent(login);
      if (!noted) return;
      entry->lastStep = LastStep(file, serverTime);
      saveDataToFile();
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
  if (reply.ok()) {
    const QJsonObject post = reply.data().toObject();
    if (running_->lastStep) running_->lastStep->learn(post);
    return succeeded(post);
  }
  const bool isRefused = !reply::text(reply.json, "rsp").isNull();
  if (!isRefused) return clearUp([this] { failed(); });
  running_->lastStep.reset();
  failed(reply.message());
}

/// What is the server's post can't be that of another upload whose answer was lost. The photograph is here
/// already: nobody needs to fetch it.
void UploadQueueManager::accept(const Entry& entry, const QJsonObject& post) {
  entry->isAccepted = true;
  for (const Entry& other : all_)
    if (other->lastStep) other->lastStep->others << reply::text(post, "id");
  kit::work([name = entry->urlFromFile, url = PlaceDataObject::pictureUrlOf(post)] {
    const QByteArray bytes = files().getImageAsDataFromImageDirectory(name);
    if (!bytes.isEmpty()) ImageNetManager::sharedImageNetManager().saveImageData(bytes, url);
  });
}

/// The user has a moment to see that it went well, in which the store forgets it. Should the program end before
/// that, the noted last step tells.
void UploadQueueManager::succeeded(const QJsonObject& post) {
  constexpr double untilDone = 0.5, doneStays = 1.5;
  const Entry entry = running_;
  accept(entry, post);
  kit::onMain([this] { saveDataToFile(); });
  kit::after(untilDone, [this, entry, post] {
    if (running_ != entry) return;
    setState(entry, State::Done);
    tellAll(post);
  });
  kit::after(untilDone + doneStays, [this, entry] {
    if (running_ != entry) return;
    running_ = nullptr;
    remove(entry);
    startTask();
  });
}

void UploadQueueManager::failed(const QString& why) {
  const Entry entry = std::exchange(running_, nullptr);
  entry->why = why;
  saveDataToFile();
  setState(entry, State::Failed);
  if (!why.isEmpty()) screens::showToast(why);
  startTask();
}
