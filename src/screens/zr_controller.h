#pragma once

#include "core/reply.h"
#include "kit/button.h"
#include "kit/forward.h"
#include "kit/screen.h"

class ZRHudViewController;

/// Told by the list of comments that a post got on an outside service.
struct ZRControllerDelegate {
  virtual ~ZRControllerDelegate() = default;
  virtual void updateSinaNum(const QString& /*count*/, const QString& /*placeId*/, const QString& /*thirdType*/) {}
};

/// What every screen stands on: it loads its content off the main thread, keeps its last page to show it at
/// once, covers itself while something runs, and has the bar and backgrounds that make screens look alike.
///
/// A load calls `getDataFromWeb` for the job that asks the server, then `dataLoadFinished` with what came, and
/// `freshView` when that answers true. All three run on the main thread, one load after the other.
class ZRController : public kit::Screen, public ZRControllerDelegate {
 public:
  ZRController();
  ~ZRController() override;

  /// The request is the screen's own; three of its members mean something here:
  ///   "saveid"   the name under which the page is kept: what is there is shown instead of asking the server
  ///   "refresh"  "yes": ask all the same, and keep the answer
  ///   "append"   "yes": ask for a further page, which is never kept
  void getContent(const QJsonObject& request = {});
  bool isDataFromWeb = false;  // of the load being delivered; false: the page was kept from last time

  // The progress overlay; from any thread. One at a time.
  void addHUD();
  void addHUDWithoutBlock();
  void removeHUD();
  bool hudVC() const { return !hudVC_.expired(); }  // one is up

  // The top bar
  static constexpr double barBottom = kit::statusBand + 45;
  QRectF belowBar(double more = 0);  // the rest of the page, but for so many points at its top
  void initBasicTitle(const QString& title, bool bolHaveImage = false);  // or the logo
  static constexpr int backTag = 54322;                                  // of the button that goes back
  void showTitle(const QString&);                                        // another one in that place
  void initLeftButton(bool isBack = true, const QString& label = {}, const kit::Picture& = {});
  void initRightButton(const QString& label, const kit::Picture& = {});
  std::shared_ptr<kit::Button> getRightBtnOnlyWithTitle(const QString& title, QColor = {});  // the same one again
  void initRightFresh();
  void hideFreshButton(bool hide);                                     // any thread
  static std::shared_ptr<kit::Label> addTitle1(const QString& title);  // white, for a bar of the screen's own
  void initTopBarIos7();                                               // only the band behind the status bar

  // Backgrounds
  void SetVersion7BgColor();
  void createGrayBgColor();
  void createBgColor(int kind);  // 1: white
  static std::shared_ptr<kit::View> createView(QRectF frame, QColor, kit::View& inside);
  static kit::Picture get7or6ImageForString(const QString& name);

  /// The emoji keyboard's delete key: the selection, else a whole emoji name, else one character.
  static void delKeyWordOnSelection(kit::TextInput&);

  virtual void back();  // pops this screen
  void goBack() override { back(); }
  virtual void leftClick() {}
  virtual void rightClick() {}

 protected:
  /// For what would take away the row that a finger is on: at once, or as soon as it is lifted.
  void onceLetGo(std::function<void()> show);

  using Job = std::function<Reply()>;
  virtual Job getDataFromWeb(const QJsonObject& request);                   // runs on a worker: values only
  virtual bool dataLoadFinished(const Reply&, const QJsonObject& request);  // nothing arrived: it failed
  virtual void freshView(const QJsonObject& request);

  void viewWillAppear(bool animated) override;
  void viewDidDisappear(bool animated) override;

 private:
  void showHUD(bool block);
  std::shared_ptr<kit::Button> barButton(QRectF, const QString& title, const kit::Picture& background,
                                         std::function<void()> tapped);

  std::weak_ptr<ZRHudViewController> hudVC_;
  std::shared_ptr<kit::Button> freshButton_;
  std::shared_ptr<kit::Label> title_;
  bool hasRightButton_ = false;
  bool tracked_ = false;
};
