#pragma once

#include "effects/market_row.h"
#include "screens/g_table_view_v2.h"
#include "screens/zr_controller.h"

namespace effects {

/// More filters, or more stickers and watermarks. Those that the user has come first, in their order.
class FilterMarketController : public ZRController, public ExtendableTableViewDelegate {
 public:
  enum class Goods { Filters, Stickers };
  explicit FilterMarketController(Goods goods) : goods_(goods) {}
  bool reloadTableWithData(const QString&) override;

 protected:
  void viewDidLoad() override;

 private:
  void show();
  void append(const char* title, const std::vector<std::shared_ptr<MarketRow>>&);
  void drag(size_t row, kit::Gesture::State, QPointF at);
  void drop();
  void step(size_t row, int by);
  void move(size_t from, size_t to);

  const Goods goods_;
  std::shared_ptr<GTableViewV2> list_;
  std::vector<std::shared_ptr<MarketRow>> own_;

  struct Dragged {
    size_t from = 0, to = 0;         // places in `own_`
    QPointF grip;                    // where it is held
    std::shared_ptr<MarketRow> row;  // another one of the same, which follows the finger
    std::shared_ptr<kit::View> shown;
  };
  Dragged dragged_;
};

}  // namespace effects
