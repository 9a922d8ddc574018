#pragma once

#include <QByteArray>
#include <functional>
#include <vector>

class QQuickWindow;

/// Ours beside a plain reference. The two take turns, so that whatever else the machine does strikes both.
namespace measures {

using Times = std::vector<double>;  // seconds

double timeOf(const std::function<void()>&);
double frameOf(QQuickWindow&, const std::function<void()>& change);  // makes a change and draws it

/// Prints the line. The goal is the most that ours may take of the reference.
void report(const char* name, const Times& ours, const Times& reference, double goal = 1);
void report(const char* name, double ours, double reference, const char* unit, double goal);

/// A JPEG, as wide as high. The numbers go through all photographs there are, plain ones and detailed ones.
QByteArray photograph(int width, int number = 0);

// One file each
void measureList();
void measureFeed();
void measureMemory();
void measureStart();
void measurePhotograph();
void measureSetting();
void measureCommands();
void measureCaption();
void measureFriends();
void measureFilters();
void measurePost();
void measureConversation();

}  // namespace measures
