#pragma once

#include "kit/button.h"
#include "screens/zr_controller.h"

/// Hears where somebody lives; what wasn't chosen is empty.
struct ZRUserLocationDelegate {
  virtual ~ZRUserLocationDelegate() = default;
  virtual void didGetUserCountry(const QString& country, const QString& province, const QString& city) = 0;
};

/// Lets the user choose a country, and a province and city of China.
class ZRUserLocationController : public ZRController {
 public:
  QString currentCountry, currentProv, currentCity;
  std::weak_ptr<ZRUserLocationDelegate> locDelegate;

  void rightClick() override;

 protected:
  void viewDidLoad() override;

 private:
  enum Level { Country, Province, City };
  void popPicker(Level);
  void choose(Level, const QStringList& names);
  void take(Level, const QString& name);
  void initView();

  std::vector<std::shared_ptr<kit::Button>> buttons_;
};
