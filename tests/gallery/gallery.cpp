#include <QDir>
#include <QGuiApplication>
#include <QQuickWindow>
#include <QTimer>
#include <cstdio>

#include "gallery/page.h"
#include "kit/animation.h"
#include "kit/dialogs.h"
#include "kit/glyph.h"
#include "kit/table_view.h"
#include "kit/tasks.h"
#include "kit/window.h"
#include "resources/resources.h"

namespace gallery {
namespace {

constexpr double bar = kit::statusBand + 44;

/// A screen with a title above what it shows.
class Frame : public kit::Screen {
 public:
  Frame(QString title, std::function<std::shared_ptr<kit::View>(QRectF)> make) : make_(std::move(make)) {
    this->title = std::move(title);
  }
  kit::View& page() {
    view();
    return *page_;
  }

 protected:
  void viewDidLoad() override {
    const QRectF all = view()->bounds();
    page_ = make_({0, bar, all.width(), all.height() - bar});
    view()->addSubview(page_);
    auto head = view()->add<kit::View>(QRectF(0, 0, all.width(), bar));
    head->setBackground(kit::look::card);
    head->add<kit::View>(QRectF(0, bar - 0.5, all.width(), 0.5))->setBackground(kit::look::hairline);
    head->add<kit::Label>(QRectF(50, kit::statusBand, 220, 44), title, kit::font(17, true))
        ->setAlignment(Qt::AlignCenter);
    if (!navigation() || navigation()->screens().size() < 2) return;
    auto back = head->add<kit::Button>(QRectF(0, kit::statusBand, 50, 44), [this] { navigation()->pop(); });
    back->setImage(kit::glyph(kit::Glyph::Back, 18, kit::look::accent));
  }

  void viewDidAppear(bool) override {
    keyboard_ =
        kit::Window::main()->onKeyboard([this](double height, double seconds) { makeRoom(height, seconds); });
  }
  void viewDidDisappear(bool) override { keyboard_.reset(); }

 private:
  /// What is typed into stays above the keyboard.
  void makeRoom(double height, double seconds) {
    auto* scroller = dynamic_cast<kit::ScrollView*>(page_.get());
    if (!scroller) return;
    kit::animate(seconds, [&] { scroller->setInsets({0, 0, 0, height}); });
    kit::View* typing = kit::Window::main()->firstResponder();
    if (!typing) return;
    const QRectF shown = typing->convertTo(scroller, typing->bounds()).adjusted(0, -10, 0, 10);
    scroller->scrollTo(shown.translated(scroller->offset()));
  }

  std::shared_ptr<void> keyboard_;
  std::function<std::shared_ptr<kit::View>(QRectF)> make_;
  std::shared_ptr<kit::View> page_;
};

std::shared_ptr<kit::View> contents(QRectF frame, const std::function<void(const Page&)>& open) {
  auto list = kit::make<kit::TableView>(frame);
  list->rowHeight = 58;
  list->rows = [](int) { return int(pages().size()); };
  list->cell = [](kit::IndexPath path) {
    const Page& page = pages()[size_t(path.row)];
    auto cell = kit::make<kit::TableCell>();
    cell->content().add<kit::Label>(QRectF(15, 9, 270, 22), page.name, kit::font(16));
    cell->content().add<kit::Label>(QRectF(15, 31, 270, 18), page.about, kit::font(12), kit::look::secondText);
    cell->setAccessory(kit::TableCell::Accessory::Arrow);
    return cell;
  };
  list->on_select = [list = list.get(), open](kit::IndexPath path) {
    list->deselect();
    open(pages()[size_t(path.row)]);
  };
  return list;
}

void wait(int milliseconds) {
  QEventLoop loop;
  QTimer::singleShot(milliseconds, &loop, &QEventLoop::quit);
  loop.exec();
}

/// Every page, as it opens and in each pose, as a file of its own.
int savePictures(kit::Window& window, kit::Navigation& stack, const QDir& folder) {
  int failed = 0;
  const auto save = [&](const QString& name) {
    wait(600);
    const QString path = folder.filePath(name.toLower().replace(' ', '-') + ".png");
    if (!window.picture().save(path)) {
      std::fprintf(stderr, "Can't write %s\n", qPrintable(path));
      ++failed;
    }
  };
  save("contents");
  for (const Page& page : pages()) {
    for (size_t pose = 0; pose <= page.poses.size(); ++pose) {
      auto frame = std::make_shared<Frame>(page.name, page.make);
      stack.push(frame, false);
      wait(100);
      if (pose > 0) page.poses[pose - 1].take(frame->page());
      save(pose > 0 ? page.name + " " + page.poses[pose - 1].name : page.name);
      kit::Dialog::dismissAll();
      window.endEditing();
      stack.pop(false);
    }
  }
  return failed;
}

int run(const QStringList& arguments) {
  resources::install();
  kit::Window window;
  window.setTitle("Gallery");
  std::shared_ptr<kit::Navigation> stack;
  auto first = std::make_shared<Frame>("Gallery", [&stack](QRectF frame) {
    return contents(frame,
                    [&stack](const Page& page) { stack->push(std::make_shared<Frame>(page.name, page.make)); });
  });
  stack = std::make_shared<kit::Navigation>(first);
  window.setRoot(stack);
  window.show();
  const int at = int(arguments.indexOf("--pictures"));
  if (at < 0) return QGuiApplication::exec();
  const QDir folder(arguments.value(at + 1, "."));
  folder.mkpath(".");
  return savePictures(window, *stack, folder);
}

}  // namespace
}  // namespace gallery

int main(int count, char** arguments) {
  const bool pictures = count > 1 && qstrcmp(arguments[1], "--pictures") == 0;
  if (pictures) {
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_SCALE_FACTOR", "2");
    QQuickWindow::setGraphicsApi(QSGRendererInterface::Software);
  }
  QGuiApplication application(count, arguments);
  const int result = gallery::run(application.arguments());
  kit::stopTasks(result);
  return result;
}
