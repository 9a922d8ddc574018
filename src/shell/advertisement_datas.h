#pragma once

/// The advertisements of the place where the user is. Main thread.
class AdvertisementDatas {
 public:
  static AdvertisementDatas& sharedAdvertisementData();

  void loadData();  // asks the server; a good answer is kept as `preferences().getOriginalAdsArray()`

 private:
  int asked_ = 0;
};
