#include <QGuiApplication>
#include <QQuickWindow>

/// The least that a program with a Qt Quick window does.
int main(int count, char** arguments) {
  QGuiApplication application(count, arguments);
  QQuickWindow window;
  window.resize(320, 568);
  window.show();
  return QGuiApplication::exec();
}
