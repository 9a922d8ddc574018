#pragma once

#include "effects/ornament_layer.h"
#include "effects/steps.h"
#include "effects/tools.h"
#include "kit/image_view.h"
#include "kit/latest.h"
#include "screens/zr_controller.h"

namespace effects {

/// The picture at the top, the chosen tool below it, and all tools at the bottom. A small picture follows the
/// finger; the large one is made as soon as that rests.
class EditorController : public ZRController {
 public:
  explicit EditorController(Edit);

  void back() override;  // asks first when something would be lost
  void rightClick() override;

 protected:
  void viewDidLoad() override;
  void viewWillAppear(bool animated) override;

 private:
  void addPicture();
  void addTools();
  void choose(int tool);
  void undo();
  bool press(const QKeyEvent&);
  void showChanges();
  void prepareResult();
  void handOver(const QImage&);
  std::function<QImage()> large() const;

  const Edit edit_;
  const std::shared_ptr<Steps> steps_;
  QImage small_;  // enough for the screen
  kit::Latest shown_, result_;
  std::optional<std::pair<Edits, QImage>> ready_;  // the large picture, and what it shows
  int tool_ = 0;
  double side_ = 0;  // points
  std::shared_ptr<kit::ImageView> picture_;
  std::shared_ptr<Grip> grip_;
  class Guide;
  std::shared_ptr<Guide> guide_;
  std::shared_ptr<OrnamentLayer> ornaments_;
  std::shared_ptr<kit::View> panel_;
  std::shared_ptr<kit::Button> undo_;
  std::vector<std::shared_ptr<kit::Button>> buttons_;
};

}  // namespace effects
