#include "shell/heartbeat.h"

#include <QFile>

#include "core/strings.h"
#include "core/uncaught_exception_handler.h"
#include "core/utilities.h"
#include "kit/files.h"
#include "kit/tasks.h"
#include "protocol/messages.h"
#include "shell/advertisement_datas.h"
#include "shell/news.h"

namespace shell {
namespace {

constexpr double launchTakes = 15, rests = 40;  // seconds

/// On a worker. A report stays until the server has it.
void sendReports() {
  const auto isTaken = [](const Reply& reply) { return reply::integer(reply.json, "rsp") != 0; };
  const QString crash = ZRUncaughtExceptionHandler::reportFile();
  const QByteArray text = kit::readFile(crash);
  if (!text.isNull() && isTaken(ZRJsonCenter::vl_getMessageNewWithMistakeInfo(
                            core::encodeToPercentEscapeString(QString::fromUtf8(text)))))
    QFile::remove(crash);

  const QString picture = ZRUtilities::getPath("imageErrorException.plist");
  const QVariant about = kit::readPropertyList(picture);
  if (about.isValid() && isTaken(ZRJsonCenter::vl_getImageMistakeInfo(QJsonObject::fromVariantMap(about.toMap()))))
    QFile::remove(picture);
}

void beat(const std::weak_ptr<void>& heart) {
  kit::after(rests, [heart] {
    if (!heart.expired()) rungetNewMessage([heart] { kit::work(sendReports, [heart] { beat(heart); }); });
  });
}

}  // namespace

std::shared_ptr<void> timerOnline() {
  const auto heart = std::make_shared<int>();
  kit::after(launchTakes, [weak = std::weak_ptr<void>(heart)] {
    if (weak.expired()) return;
    AdvertisementDatas::sharedAdvertisementData().loadData();
    beat(weak);
  });
  return heart;
}

}  // namespace shell
