#pragma once

#include <functional>
#include <memory>

#include "kit/forward.h"
#include "kit/picture.h"

struct Reply;

/// What any room may show over whatever is on the screen. Main thread, but for `showToast` and `tellFailure`.
namespace screens {

/// A short text that goes by itself after 2 seconds; a new one takes the place of the old and its full time. Any
/// thread.
void showToast(const QString& text);

struct Question {
  kit::Picture titlePicture;
  QString title, content, left, right;
};
/// `answered` hears 0 for the left button, 1 for the right one. What it returns can be taken away unanswered.
std::shared_ptr<kit::View> showQuestion(const Question&, std::function<void(int button)> answered);

/// Cancel (0) or OK (1); with a box to tick whether friends shall hear of it, when that is asked.
void showShareQuestion(const QString& content, bool askForFriends,
                       std::function<void(int button, bool shareWithFriends)> answered);

/// Why a command failed: the server's words, or ours. Any thread.
void tellFailure(const Reply&, const char* otherwise = "TKN_CONNECTFAIL");

void silence();  // voices and films that play, as another screen comes

void showAlert(const QString& title, const QString& text, const QString& button);

/// A web page in the in-app browser. The client's own links lead to their screens, secure pages to the system.
void openPage(const QString& url);
void openWebPage(const QString& url);  // the same for an address that others gave: nothing but web pages

/// The one stack on which all full screens lie, and its usual use. Null before the first window.
kit::Navigation* navController();
void push(std::shared_ptr<kit::Screen>, bool animated = true);

}  // namespace screens
