#pragma once

#include <QImage>
#include <QStringList>
#include <QUrl>
#include <functional>
#include <memory>

/// The world outside the program: the browser, mail, text messages, the clipboard, other services' apps.
namespace kit::outside {

/// Web pages, mail, telephone and text-message addresses only; false: refused, or nothing there to open it.
bool open(const QUrl&);
bool openFolder(const QString&);                   // in the file manager; made if it isn't there yet
void setOpener(std::function<bool(const QUrl&)>);  // for tests

enum class Sent { Yes, Cancelled, Failed };
bool canSendText();
void setCanSendText(bool);
void composeText(const QStringList& to, const QString& text, std::function<void(Sent)> done = {});
bool composeMail(const QStringList& to, const QString& subject, const QString& text);

QString clipboard();
void setClipboard(const QString&);

/// The app of a messaging service on the same phone. A desktop has none.
class Messenger {
 public:
  struct Message {
    QString title, text;
    QImage thumbnail;
    QUrl page;
    bool toEveryone = false;  // the user's public page instead of a friend's chat
  };
  virtual ~Messenger() = default;
  virtual bool isInstalled() const { return false; }
  virtual bool canShare() const { return isInstalled(); }
  virtual void send(const Message&, std::function<void(Sent)> done) { done(Sent::Failed); }
};
Messenger& messenger();

/// The app of a microblog service, which can vouch for the user.
class Microblog {
 public:
  struct Login {
    QString userId, token, refreshToken;
    double seconds = 0;  // until the token ends
  };
  virtual ~Microblog() = default;
  virtual bool isInstalled() const { return false; }
  virtual void login(const QUrl& redirect, std::function<void(const Login*)> done) {  // nullptr: no login
    (void)redirect;
    done(nullptr);
  }
};
Microblog& microblog();
void setMicroblog(std::unique_ptr<Microblog>);

}  // namespace kit::outside
