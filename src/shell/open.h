#pragma once

#include <QJsonObject>
#include <QString>
#include <QVariantMap>
#include <functional>
#include <memory>

#include "kit/forward.h"

struct ZREventCellDelegate;
namespace square {
struct Topic;
}
namespace records {
class ListRow;
}

/// Hears how it ended when an account was to be added. The session is that of the account just logged in.
struct ZRRepeatAddAccountDelegate {
  virtual ~ZRRepeatAddAccountDelegate() = default;
  virtual void repeatAddAccount(const QVariantMap& account) = 0;  // it was stored already
  virtual void addAccountSuccess(const QVariantMap& account) = 0;
};

/// The program around the screens. Main thread.
namespace shell {

// Where links and banners lead

/// Opens the screen that a link of the client's own scheme names, such as "quarvovellic://user/detail/7".
/// Followed from the feed's topic page, a link to a wall opens that wall; elsewhere it opens the topic page.
void thirdAppLanch(const QString& url, bool comeInTopic = false);

/// To the camera, with a tag chosen already.
QString cameraLink(const QString& tag);

/// Opens what a banner is about: by its type in a page of the client, outside, or as a link of the client.
void adsGo2AppOrWeb(const QString& url, const QString& open_banner_type, bool isComeInTopic = false);
/// The place's advertisements as a row above posts; null: the user has closed them all. `gone` tells when that
/// happens.
std::shared_ptr<records::ListRow> advertisements(std::function<void()> gone);
void clikeAdvNum(const QString& advertisementId);  // lets the server count a tap on it

void openTopicPage(const square::Topic&);  // in the centre of the main screens
void closeDrawers();
void hiddenNew();                             // the ways to find friends are no news any more
void go2EventHomeViewController();            // back from anywhere to the posts of those whom the user follows
void uploadStatus(const QVariantMap& entry);  // a finished post, on its way into the upload queue
void goAndOutCamera(bool enter);              // the camera has the whole screen, without the status band

// After a login, with the session and the settings filled in and the server's whole reply at hand

void saveInfo(const QJsonObject& loginReply);            // keeps the lists that came with it
void saveAccountInfo();                                  // the stored account, in place of what was known of it
void loadViewAfterLogin(const QJsonObject& loginReply);  // stores the account, then opens what comes next
void loadViewWithoutLogin();                             // the main screens, for the stored session
void logout();                                           // and back to the launch screen

/// The next login adds an account, for as long as somebody wants to hear of it. Null: the user has gone back.
void addAccount(const std::shared_ptr<ZRRepeatAddAccountDelegate>&);

void showUpgradeInfo(const QString& text);  // offers the page in the session's `downloadURL`

// Sent while the user goes on

/// In a minute, tells friends that the user has linked ("1"), logged in with ("2") or linked while inviting
/// ("3") a service; never under another account.
void shareAsynchronismLink(const QString& service, const QString& from);

enum class Send { Forward = 1, PrivateMessage, Answer, Comment, Reply, MicroblogReply };
struct Job {
  Send cmd;
  QJsonObject data;                        // of its command
  QString placeid;                         // the post it is about
  std::weak_ptr<ZREventCellDelegate> obj;  // hears of the post's new counts
  std::function<void(bool isSent)> ended;
};
/// Sends it and shows in the status band how it went. Say there first that it is `Sending`.
void sendReqSyn(const Job&);

enum class Strip { Success = 1, Failure, Sending };
void asynchronousOperationStatusBar(Strip, const QString& text);

// The messaging service's app

void sendReqInfo(const QString& info, const QString& title);  // an invitation, to a friend's chat
void sendImageContentToWeb(const kit::Picture&, const QString& title, const QString& info, const QString& url);

}  // namespace shell
