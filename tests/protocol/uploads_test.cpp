#include <gmock/gmock.h>

#include <QJsonDocument>
#include <future>
#include <thread>

#include "core/account.h"
#include "core/image_file_manager.h"
#include "kit/files.h"
#include "protocol/json_request.h"
#include "protocol/profile.h"
#include "tests/protocol/client.h"

namespace {

const char photoJson[] =
    R"({"cmd":"place_addpicture","sid":"old","headers":{},"data":{"uid":"me","note":"uid place_addpicture"}})";
const char clipJson[] = R"({"cmd":"v2_place_uploadvideo","sid":"sid","headers":{},"data":{"uid":"me"}})";
const char detailJson[] = R"({"cmd":"place_addplace","sid":"old","data":{"title":"Sea","uid":"me"}})";

/// The upload cache holds a picture and its clip, and the recordings folder a recording.
struct Uploads : testing::Test {
  Client client;

  Uploads() {
    const ImageFileManager& files = ImageFileManager::sharedImageFileManager();
    const QString folder = files.imageDataFilePath();
    kit::writeFile(folder + "/7", "picture");
    kit::writeFile(folder + "/7.mov", "clip");
    kit::writeFile(files.recordingPath("7.aac"), "voice");
    answer("v2_place_uploadmedia", {{"file", "f1"}, {"audio", "a1"}});
    answer("v2_place_uploadvideo", {{"file", "f1"}, {"video", "v1"}});
    answer("v2_place_addphotodetail", {});
  }

  void answer(const QString& command, const QJsonObject& data) {
    client.server.fault(
        {{"command", command}, {"do", "answer"}, {"answer", QJsonObject{{"rsp", "1"}, {"data", data}}}});
  }
  QJsonValue sent(const QString& command) { return client.server.received(command).value(0)["data"]; }
};

}  // namespace

TEST_F(Uploads, PostAPicture) {
  EXPECT_TRUE(ZRJSONRequest().invokeService(PostUpload{"me", "u1", "7", detailJson, photoJson, ""}).ok());
  const QJsonObject media = client.server.received("v2_place_uploadmedia").value(0);
  EXPECT_EQ(media["files"], QJsonValue(QJsonArray{"image/jpeg"}));
  EXPECT_EQ(media["data"], QJsonValue(QJsonObject{{"user_id", "me"}, {"note", "uid place_addpicture"}}));
  const QJsonDocument envelope = QJsonDocument::fromJson(media["json"].toString().toUtf8());
  EXPECT_EQ(envelope["sid"], "sid") << "it may have waited since another session";
  EXPECT_FALSE(envelope["headers"]["ua"].toString().isEmpty());
  EXPECT_EQ(sent("v2_place_addphotodetail"),
            QJsonValue(QJsonObject{{"title", "Sea"}, {"uid", "me"}, {"file", "f1"}}));
}

TEST_F(Uploads, PostAPictureWithAVoiceNote) {
  EXPECT_TRUE(ZRJSONRequest().invokeService(PostUpload{"me", "u1", "7", detailJson, photoJson, "7.aac"}).ok());
  EXPECT_EQ(client.server.received("v2_place_uploadmedia").value(0)["files"],
            QJsonValue(QJsonArray{"image/jpeg", "audio/aac"}));
  EXPECT_EQ(sent("v2_place_addphotodetail")["audio"], "a1");
}

TEST_F(Uploads, PostAClip) {
  EXPECT_TRUE(ZRJSONRequest().invokeService(PostUpload{"me", "u1", "7", detailJson, clipJson, {}}).ok());
  EXPECT_EQ(client.server.received("v2_place_uploadvideo").value(0)["files"], QJsonValue(QJsonArray{"video/mp4"}));
  EXPECT_EQ(sent("v2_place_addphotodetail"),
            QJsonValue(QJsonObject{{"title", "Sea"}, {"uid", "me"}, {"file", "f1"}, {"video", "v1"}}));
}

TEST_F(Uploads, SendNothingWhenAFileIsGone) {
  ZRJSONRequest request;
  EXPECT_FALSE(request.invokeService(PostUpload{"me", "u1", "8", detailJson, photoJson, {}}).arrived);
  EXPECT_FALSE(request.invokeService(PostUpload{"me", "u1", "8", detailJson, clipJson, {}}).arrived);
  EXPECT_FALSE(request.invokeService(PostUpload{"me", "u1", "7", detailJson, photoJson, "8.aac"}).arrived);
  EXPECT_FALSE(request.invokeService("u1", "8", photoJson).arrived);
  EXPECT_FALSE(request.invokeServiceSound("222", "8.aac", photoJson).arrived);
  EXPECT_TRUE(client.server.received().isEmpty());
}

TEST_F(Uploads, AreNoSuccessWithoutThePicture) {
  client.server.mend();
  answer("v2_place_uploadmedia", {{"audio", "a1"}});
  answer("v2_place_uploadvideo", {{"file", "f1"}});
  EXPECT_FALSE(ZRJSONRequest().invokeService(PostUpload{"me", "u1", "7", detailJson, photoJson, {}}).arrived);
  EXPECT_FALSE(ZRJSONRequest().invokeService(PostUpload{"me", "u1", "7", detailJson, clipJson, {}}).arrived);
  client.server.mend();
  answer("v2_place_uploadmedia", {{"file", "f1"}});
  EXPECT_FALSE(ZRJSONRequest().invokeService(PostUpload{"me", "u1", "7", detailJson, photoJson, "7.aac"}).arrived);
  client.server.mend();
  client.server.fault({{"do", "refuse"}, {"msg", "full"}});
  EXPECT_EQ(ZRJSONRequest().invokeService(PostUpload{"me", "u1", "7", detailJson, photoJson, {}}).message(),
            "full");
  EXPECT_TRUE(client.server.received("v2_place_addphotodetail").isEmpty());
}

TEST_F(Uploads, NeverAppearUnderTheNextUsersName) {
  client.server.mend();
  client.server.fault({{"command", "v2_place_uploadmedia"},
                       {"do", "answer"},
                       {"seconds", 0.3},
                       {"answer", QJsonObject{{"rsp", 1}, {"data", QJsonObject{{"file", "f1"}}}}}});
  auto post = std::async(std::launch::async, [] {
    return ZRJSONRequest().invokeService(PostUpload{"me", "u1", "7", detailJson, photoJson, {}});
  });
  while (client.server.received().isEmpty()) std::this_thread::sleep_for(std::chrono::milliseconds(5));
  account::changeAccount([] {
    session().userID = QString("you");
    session().sessionID = QString("next");
  });
  EXPECT_FALSE(post.get().arrived);
  EXPECT_TRUE(client.server.received("v2_place_addphotodetail").isEmpty());
  client.server.forget();
  EXPECT_FALSE(ZRJSONRequest().invokeService(PostUpload{"me", "u1", "7", detailJson, photoJson, {}}).arrived);
  EXPECT_TRUE(client.server.received().isEmpty()) << "it has waited while the account changed";
}

TEST_F(Uploads, SendMessagesWithAndWithoutAVoice) {
  const char message[] = R"({"cmd":"v2_message_sendconversation","data":{"content":"hi"}})";
  ZRJSONRequest().invokeServiceSound("222", "7.aac", message);
  ZRJSONRequest().invokeServiceSound("222", "", message);
  const QList<QJsonObject> sent = client.server.received("v2_message_sendconversation");
  ASSERT_EQ(sent.size(), 2);
  EXPECT_EQ(sent[0]["files"], QJsonValue(QJsonArray{"audio/aac"}));
  EXPECT_EQ(sent[1]["files"], QJsonValue(QJsonArray()));
}

TEST_F(Uploads, GiveEachNewAvatarItsOwnNumber) {
  ZRJsonCenter::vl_uploadUserAvatar("7");
  const QString first = session().uploadID();
  ZRJsonCenter::vl_uploadUserBackGround("7");
  EXPECT_FALSE(first.isEmpty());
  EXPECT_NE(session().uploadID(), first);
  EXPECT_EQ(sent("security_uploadimage"), QJsonValue(QJsonObject{{"id", "me"}, {"mimetype", "image/jpeg"}}));
  EXPECT_EQ(client.server.received("security_uploadbackgroundimage").value(0)["files"],
            QJsonValue(QJsonArray{"image/jpeg"}));
}
