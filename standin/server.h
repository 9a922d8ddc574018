#pragma once

#include <httplib.h>

#include "standin/faults.h"
#include "standin/world.h"

namespace standin {

/// The HTTP side: commands, pictures, sounds, web pages and the control address, on the loopback only.
class Server {
 public:
  explicit Server(const Options& options);

  int listen(int port);  // the port it took; 0: none
  void run();            // for good

 private:
  void addCommands();
  void addFiles();
  void addControl();
  bool strikes(const QString& command, const httplib::Request&, httplib::Response&,
               const std::function<void()>& carryOut = {});

  World world;
  Faults faults;
  httplib::Server http;
};

void sendJson(httplib::Response&, const QJsonValue&);
void addPages(httplib::Server&, World&);
QJsonObject act(World&, const QJsonObject& what);  // somebody else does something now

}  // namespace standin
