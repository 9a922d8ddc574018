#include "effects/editor_controller.h"

#include <QKeyEvent>

#include "core/app_state.h"
#include "kit/self.h"
#include "kit/text_table.h"
#include "screens/busy.h"
#include "screens/open.h"
#include "screens/questions.h"
#include "shell/open.h"

namespace effects {
namespace {

constexpr double toolBar = 50;
constexpr int shownSide = 640;  // pixels

Edits begun(const Edit& edit) {
  Edits edits;
  edits.cut = edit.cut;
  edits.effect = edit.effectID;
  edits.isFramed = edit.isHaveRect;
  edits.ornaments = edit.ornaments;
  return edits;
}

/// Keys for the whole screen.
class Keys : public kit::View {
 public:
  explicit Keys(std::function<bool(const QKeyEvent&)> pressed) : pressed_(std::move(pressed)) {}
  bool key(const QKeyEvent& event) override { return pressed_(event); }

 private:
  std::function<bool(const QKeyEvent&)> pressed_;
};

}  // namespace

/// Shows over the picture what the finger moves.
class EditorController::Guide : public kit::View {
 public:
  Guide(QRectF frame, const EditorController& editor) : View(frame), editor_(editor) {
    setTouchable(false);
    setHidden(true);
    setClipsToBounds(true);
  }

 protected:
  void draw(QPainter& painter) override {
    if (const auto draw = tools[size_t(editor_.tool_)].drawGuide) draw(painter, editor_.steps_->now(), width());
  }
  bool drawsContent() const override { return true; }

 private:
  const EditorController& editor_;
};

EditorController::EditorController(Edit edit)
    : edit_(std::move(edit)), steps_(std::make_shared<Steps>(begun(edit_))) {
  leavable = false;  // a finger that moves the picture from the left edge doesn't leave
}

void EditorController::viewDidLoad() {
  SetVersion7BgColor();
  initBasicTitle(kit::localized("TKN_EDIT_TITLE"));
  initLeftButton();
  getRightBtnOnlyWithTitle(kit::localized("TKN_EDIT_NEXT"))->takesReturn = true;
  undo_ = view()->add<kit::Button>(QRectF(208, 21, 44, 44), [this] { undo(); });
  undo_->setImage(kit::Picture::named("edit_undo"));
  addPicture();
  addTools();
  view()->add<Keys>([this](const QKeyEvent& event) { return press(event); });

  steps_->on_change = [this] { showChanges(); };
  steps_->on_rest = [this] { prepareResult(); };
  screens::work(
      *this, [picture = edit_.picture] { return reduced(picture); },
      [this](const QImage& small) {
        small_ = small;
        showChanges();
        prepareResult();
      });
}

void EditorController::viewWillAppear(bool animated) {
  ZRController::viewWillAppear(animated);
  shell::goAndOutCamera(false);  // who comes back from writing about the picture has left it on
  choose(tool_);                 // the market may have brought new filters
}

void EditorController::undo() {
  if (!steps_->canUndo()) return;
  steps_->undo();
  choose(tool_);  // what its panel shows is another
}

/// Ctrl+Z undoes, and numbers choose a tool.
bool EditorController::press(const QKeyEvent& event) {
  const int tool = event.key() - Qt::Key_1;
  if (event.matches(QKeySequence::Undo))
    undo();
  else if (tool >= 0 && tool < int(tools.size()))
    choose(tool);
  else
    return false;
  return true;
}

void EditorController::addPicture() {
  side_ = std::min(kit::screenWidth, view()->height() - barBottom - Tool::height - toolBar);
  const QRectF place((kit::screenWidth - side_) / 2, barBottom, side_, side_);
  picture_ = view()->add<kit::ImageView>(place);
  picture_->setBackground(kit::look::hairline);
  grip_ = view()->add<Grip>(place);
  guide_ = view()->add<Guide>(place, *this);
  grip_->on_grasp = [this] {
    ornaments_->choose(nullptr);
    guide_->setHidden(false);
  };
  grip_->on_change = [this](Grip::Change change) {
    change.by /= side_;
    if (const auto move = tools[size_t(tool_)].grip)
      steps_->change([&](Edits& edits) { move(edits, change, edit_.picture.size()); });
    guide_->setNeedsDisplay();
  };
  grip_->on_release = [this] {
    guide_->setHidden(true);
    steps_->rest();
  };
  ornaments_ = view()->add<OrnamentLayer>(place, [this] {
    steps_->change([this](Edits& edits) { edits.ornaments = ornaments_->ornaments(); });
    steps_->rest();
  });
}

void EditorController::addTools() {
  const double width = kit::screenWidth / tools.size(), top = view()->height() - toolBar;
  const auto bar = createView({0, top, kit::screenWidth, toolBar}, kit::look::card, *view());
  createView({0, 0, kit::screenWidth, 0.5}, kit::look::hairline, *bar);
  for (int i = 0; i < int(tools.size()); ++i) {
    const auto button = bar->add<kit::Button>(QRectF(width * i, 0, width, toolBar), [this, i] { choose(i); });
    const auto icon = button->add<kit::ImageView>(QRectF((width - 24) / 2, 6, 24, 24));
    const auto name =
        button->add<kit::Label>(QRectF(0, 31, width, 14), kit::localized(tools[size_t(i)].name), kit::font(10));
    name->setAlignment(Qt::AlignHCenter);
    for (const auto& part : button->subviews()) part->setTouchable(false);
    icon->setTag(1);
    name->setTag(2);
    buttons_.push_back(button);
  }
}

void EditorController::choose(int tool) {
  tool_ = tool;
  for (int i = 0; i < int(buttons_.size()); ++i) {
    const QString picture = tools[size_t(i)].picture;
    buttons_[size_t(i)]->find<kit::ImageView>(1)->setImage(
        kit::Picture::named(i == tool ? picture + "_on" : picture));
    buttons_[size_t(i)]->find<kit::Label>(2)->setColor(i == tool ? kit::look::accent : kit::look::secondText);
  }
  if (panel_) panel_->removeFromSuperview();
  panel_ = tools[size_t(tool)].makePanel(steps_);
  panel_->setFrame({0, view()->height() - toolBar - Tool::height, kit::screenWidth, Tool::height});
  view()->addSubview(panel_);
  ornaments_->setTouchable(!tools[size_t(tool)].grip);
  if (tools[size_t(tool)].grip) ornaments_->choose(nullptr);
}

void EditorController::showChanges() {
  const Edits& edits = steps_->now();
  ornaments_->setOrnaments(edits.ornaments);
  undo_->setHidden(!steps_->canUndo());
  if (small_.isNull()) return;
  shown_.want([small = small_, edits] { return develop(small, edits, shownSide, false); },
              [this](const QImage& picture) { picture_->setImage(picture); });
}

std::function<QImage()> EditorController::large() const {
  return [picture = edit_.picture, edits = steps_->now(), side = int(appState().cameraEffectW)] {
    return develop(picture, edits, side, true);
  };
}

void EditorController::prepareResult() {
  result_.want(large(), [this, edits = steps_->now()](const QImage& picture) { ready_ = {edits, picture}; });
}

void EditorController::rightClick() {
  steps_->rest();
  if (ready_ && ready_->first == steps_->now()) return handOver(ready_->second);
  screens::busy(*this, large(), [this](const QImage& picture) { handOver(picture); });
}

void EditorController::handOver(const QImage& picture) {
  const Edits& edits = steps_->now();
  if (picture.isNull()) return screens::showToast(kit::localized("TKN_EDIT_FAILED"));
  appState().bolRotate = edits.cut.turns != 0 || edits.cut.mirrored;
  appState().bolTiaose = edits.tone != Tone();
  appState().bolBlur = edits.blur.kind != Recipe::Blur::None;
  if (edit_.done) edit_.done({picture, edits.effect, !edits.frame.isNull() || !recipeOf(edits).frame.isNull()});
}

void EditorController::back() {
  const auto leave = [this] {
    leavable = true;
    ZRController::back();
  };
  if (!steps_->canUndo()) return leave();
  screens::ask(kit::localized("TKN_EDIT_LEAVE"), kit::guard(this, leave),
               {.yes = "TKN_EDIT_DISCARD", .no = "TKN_EDIT_STAY"});
}

}  // namespace effects
