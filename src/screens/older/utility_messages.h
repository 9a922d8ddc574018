#pragma once

#include <QString>
#include <functional>

#include "kit/picture.h"

/// Other names for what `screens/open.h` shows. Any thread.
namespace ZRUtilities {

void showMessage(const QString& text);                // without a text, that something unknown went wrong
void showMessage(const QString& text, bool success);  // the same, but a success may go without a text
void showToast(const QString& text);
void showRegistMsg(const kit::Picture& titlePicture, const QString& title, const QString& content,
                   const QString& leftBtn, const QString& rightBtn, std::function<void(int button)> answered);
void showShareMsg(const QString& content, bool isShareButton,
                  std::function<void(int button, bool shareWithFriends)> answered);
void showAlert(const QString& text);

}  // namespace ZRUtilities
