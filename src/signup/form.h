#pragma once

#include "kit/button.h"
#include "kit/text_input.h"

/// What the pages of this room are built from.
namespace signup {

/// A card of rows, each with its name on the left and its value on the right, or with a field all across.
class FormCard : public kit::View {
 public:
  static constexpr double rowHeight = 46;

  explicit FormCard(double top);
  std::function<void()> on_done;  // return in the last field

  struct Field {
    const char *name, *hint;  // no name: all across
    kit::Keyboard keyboard = kit::Keyboard::Text;
    bool isSecure = false;
  };
  std::shared_ptr<kit::TextField> addField(const Field&);
  QRectF addRow(const char* name);  // the place for its value

 private:
  std::shared_ptr<kit::View> ground_;
  std::shared_ptr<kit::TextField> last_;
};

void endTypingByTap(kit::View& page);  // beside what is added later
std::shared_ptr<kit::Button> addMainButton(kit::View& page, double top, const char* title,
                                           std::function<void()> tapped);
std::shared_ptr<kit::Button> addLink(kit::View& page, QPointF at, const char* title, std::function<void()> tapped);

/// Says what the first of these is, if any is the case; true: none is.
struct Fault {
  bool is;
  const char* text;
};
bool isFaultless(std::initializer_list<Fault>);

}  // namespace signup
