#include <QJsonDocument>

#include "standin/server.h"

namespace standin {

static QJsonObject body(const httplib::Request& request) {
  return QJsonDocument::fromJson(QByteArray::fromStdString(request.body)).object();
}

void Server::addControl() {
  const auto post = [this](const char* path, std::function<QJsonValue(const QJsonObject&)> run) {
    http.Post(path, [run](const httplib::Request& request, httplib::Response& response) {
      sendJson(response, run(body(request)));
    });
  };
  const auto list = [this](const httplib::Request&, httplib::Response& response) {
    sendJson(response, faults.received());
  };
  http.Get("/control/commands", list);
  http.Post("/control/commands", list);
  post("/control/forget", [this](const QJsonObject&) {
    faults.forget();
    return QJsonObject{{"ok", true}};
  });
  post("/control/fault", [this](const QJsonObject& fault) {
    const int id = faults.add(fault);
    return QJsonObject{{"ok", id > 0}, {"id", id}};
  });
  post("/control/mend", [this](const QJsonObject& which) {
    faults.mend(which["id"].toInt());
    return QJsonObject{{"ok", true}};
  });
  post("/control/reset", [this](const QJsonObject&) {
    world.reset();
    faults.mend();
    faults.forget();
    return QJsonObject{{"ok", true}};
  });
  post("/control/set", [this](const QJsonObject& facts) {
    for (auto each = facts.begin(); each != facts.end(); ++each)
      world.database.change("insert or replace into facts values (?, ?)", {each.key(), each.value().toVariant()});
    return QJsonObject{{"ok", true}};
  });
  post("/control/act", [this](const QJsonObject& what) { return act(world, what); });
}

}  // namespace standin
