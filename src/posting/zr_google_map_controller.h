#pragma once

#include "posting/map_view.h"
#include "posting/zr_checkin_annotation.h"
#include "screens/zr_controller.h"

/// People and pictures around a place. They are asked for anew when the map has been moved.
class ZRGoogleMapController : public ZRController {
 public:
  enum Mode { Own, Moved, Given, GivenPerson, GivenPicture };  // what the next load is centred on
  Mode freshMode = Own;
  QGeoCoordinate given;

  void rightClick() override { onClickMe(); }  // back to where the user is

 protected:
  void viewDidLoad() override;
  Job getDataFromWeb(const QJsonObject&) override;
  bool dataLoadFinished(const Reply&, const QJsonObject&) override;

 private:
  void onClickMe();
  void load();
  void regionDidChange();
  void configPoiAnnotations(const QJsonValue& data);
  void addPin(const ZRCheckinAnnotation&);
  void openCallout(const ZRCheckinAnnotation&);
  void closeCallout();
  void removePoi();
  double spanAround(const QGeoCoordinate&) const;
  void addMeAnnotationView(const QGeoCoordinate&);

  std::shared_ptr<MapView> placeMapView_;
  std::vector<std::shared_ptr<kit::View>> pins_;
  std::vector<QGeoCoordinate> places_;  // of the pins
  std::shared_ptr<kit::View> callout_, me_;
  bool isInitMapView_ = true;  // it is on its way to a place: no reason to load
  int turn_ = 0;               // counts the loads
  QGeoCoordinate lastCenter_;
  kit::Delayed refreshTimer_;
};
