#include <QGuiApplication>
#include <QQmlApplicationEngine>

/// The least that a Qt Quick program does.
int main(int count, char** arguments) {
  QGuiApplication application(count, arguments);
  QQmlApplicationEngine engine;
  engine.loadData("import QtQuick\nWindow { visible: true; width: 320; height: 568 }");
  return QGuiApplication::exec();
}
