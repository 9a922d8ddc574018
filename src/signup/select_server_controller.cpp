#include "signup/select_server_controller.h"

#include "core/preference_manager.h"
#include "kit/http.h"
#include "protocol/properties.h"
#include "resources/embedded.h"
#include "screens/busy.h"
#include "screens/open.h"

namespace {

constexpr struct {
  const char *name, *list;
  QString (*current)();
  void (ZRPreferenceManager::*store)(const QString&);
} kinds[] = {
    {"json", "jsonserver", Properties::getJsonServerUrl, &ZRPreferenceManager::setJsonServer},
    {"upload", "uploadserver", Properties::getJsonServerUrl, &ZRPreferenceManager::setUploadServer},
    {"www", "webserver", Properties::getWebServerUrl, &ZRPreferenceManager::setWebServer},
    {"xml", "xmlserver", Properties::getXmlRpcServerUrl, &ZRPreferenceManager::setXmlRpcServer},
};

}  // namespace

void SelectServerController::viewDidLoad() {
  SetVersion7BgColor();
  const QJsonObject lists = resources::embedded::rows("servers.json");
  QStringList names;
  for (size_t i = 0; i < roles_.size(); ++i) {
    Role& role = roles_[i];
    for (const QJsonValue& server : lists[kinds[i].list].toObject()) role.servers << server.toString();
    role.server = kinds[i].current();
    role.label = view()->add<kit::Label>(QRectF(10, barBottom + 60 + 22 * double(i), 300, 20), "", kit::font(12));
    names << kinds[i].name;
  }
  modeButton_ = view()->add<kit::SegmentedControl>(QRectF(10, barBottom + 14, 300, 32), names);
  modeButton_->on_change = [this] { doModeButton(); };
  serverPicker_ = view()->add<kit::Picker>(QRectF(0, barBottom + 152, kit::screenWidth, 180));
  serverPicker_->rows = [this](int) { return int(shown().servers.size()); };
  serverPicker_->row_view = [this](int, int row) {
    const QString address = shown().servers[row].section("://", 1);
    return kit::make<kit::Label>(QRectF(10, 0, 300, 36), address, kit::font(13));
  };
  serverPicker_->on_select = [this](int, int row) { didSpinPicker(row); };
  addButton(10, "First", [this] { serverPicker_->select(0, 0, true); });
  addButton(165, "Test network", [this] { sendHttpRequest(); });
  initBasicTitle("Servers");
  initLeftButton();
  getRightBtnOnlyWithTitle("Save")->takesReturn = true;
  doModeButton();
}

void SelectServerController::addButton(double left, const QString& title, std::function<void()> tapped) {
  auto button = view()->add<kit::Button>(QRectF(left, barBottom + 344, 145, 40), std::move(tapped));
  button->setBackgroundImage(kit::Picture::named("regist_input_back.png"));
  button->setTitle(title);
  button->setTitleColor(kit::look::accent);
}

void SelectServerController::showChoices() {
  for (size_t i = 0; i < roles_.size(); ++i)
    roles_[i].label->setText(QString(kinds[i].name) + ": " + roles_[i].server);
}

void SelectServerController::doModeButton() {
  serverPicker_->reload();
  if (const auto row = shown().servers.indexOf(shown().server); row >= 0) serverPicker_->select(0, int(row), true);
  showChoices();
}

void SelectServerController::didSpinPicker(int row) {
  if (row >= 0 && row < shown().servers.size()) shown().server = shown().servers[row];
  showChoices();
}

void SelectServerController::saveData() {
  for (size_t i = 0; i < roles_.size(); ++i) (preferences().*kinds[i].store)(roles_[i].server);
  screens::showToast("Please hit the home button to quit the application");
}

void SelectServerController::sendHttpRequest() {
  const auto test = [] {
    return kit::http::send({.url = Properties::getNetworkTestUrl(),
                            .headers = {{"X-Quarvo-UA", Properties::getHTTPUserAgent().toUtf8()}},
                            .timeout = 20});
  };
  screens::busy(*this, test, [](const kit::http::Reply& reply) {
    const bool isThere = reply.failure == kit::http::Reply::Failure::None;
    screens::showAlert({}, isThere ? QString::fromUtf8(reply.body) : reply.reason, "Close");
  });
}
