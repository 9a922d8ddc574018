#pragma once

#include <QJsonObject>
#include <QString>

namespace kit {
class Window;
}

namespace shell {

/// What the program is started with, or what a second start hands to the one that runs.
struct Call {
  QString link;      // of the client's own scheme
  QJsonObject push;  // a notification that was tapped
};

/// Gets everything going, with the launch screen in the window and not yet shown. Once, on the main thread.
void startApp(kit::Window&, const Call&);
void answerCall(const Call&);

}  // namespace shell
