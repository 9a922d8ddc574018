#include "screens/service_picture.h"

#include <algorithm>

namespace screens {

kit::Picture servicePicture(const QString& service, bool isInUse) {
  static const std::pair<const char*, const char*> logos[] = {
      {"sina2", "sina"},        {"douban", "douban"},   {"kaixin2", "kaixin"}, {"renren2", "renren"},
      {"sohu", "souhu"},        {"163", "netEasy"},     {"qq2", "weibo"},      {"qqzone", "qq"},
      {"facebook", "facebook"}, {"twitter", "Twitter"}, {"weixin", "weixin"}};
  const auto logo = std::ranges::find_if(logos, [&](const auto& each) { return service == each.first; });
  if (logo == std::end(logos)) return {};
  const QString name = isInUse ? "uploadconnectyes%1_ios7.png" : "uploadconnectno%1_ios7.png";
  return kit::Picture::named(name.arg(logo->second));
}

}  // namespace screens
