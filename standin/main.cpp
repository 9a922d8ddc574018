#include <unistd.h>

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QRandomGenerator>
#include <QStandardPaths>
#include <QTextStream>
#include <thread>

#include "standin/server.h"

static const char help[] =
    "A small server that speaks Quarvo's protocol, on this machine only.\n"
    "It prints its address once it is ready. Log in as \"lin\" with the password \"quarvo1\".";

int main(int count, char** arguments) {
  QCoreApplication application(count, arguments);
  QCoreApplication::setApplicationName("quarvo-standin");

  QCommandLineParser parser;
  parser.setApplicationDescription(help);
  parser.addHelpOption();
  parser.addOptions({{"port", "Port to listen on; 0 takes a free one.", "port", "0"},
                     {"data", "Folder that keeps what is posted.", "folder",
                      QStandardPaths::writableLocation(QStandardPaths::AppDataLocation)},
                     {"made", "Folder for the pictures and sounds it makes; servers may share it.", "folder"},
                     {"password-key", "Key with which clients encipher passwords.", "key", PASSWORD_KEY},
                     {"seed", "Number from which faults throw their dice.", "number",
                      QString::number(QRandomGenerator::system()->generate())},
                     {"alive", "People like, comment and follow while you look."},
                     {"with-parent", "End when standard input closes."}});
  parser.process(application);

  try {
    standin::Server server({parser.value("data"), parser.value("password-key"),
                            parser.value(parser.isSet("made") ? "made" : "data"), parser.value("seed").toUInt(),
                            parser.isSet("alive")});
    const int port = server.listen(parser.value("port").toInt());
    if (port <= 0) {
      QTextStream(stderr) << "quarvo-standin: port " << parser.value("port") << " is taken\n";
      return 1;
    }
    if (parser.isSet("with-parent"))
      std::thread([] {
        char byte;
        while (read(STDIN_FILENO, &byte, 1) > 0) {
        }
        std::_Exit(0);  // what was answered is kept; clients' open connections are not worth waiting for
      }).detach();
    QTextStream(stdout) << "http://127.0.0.1:" << port << Qt::endl;
    server.run();
  } catch (const std::exception& error) {
    QTextStream(stderr) << "quarvo-standin: " << error.what() << '\n';
    return 1;
  }
  return 0;
}
