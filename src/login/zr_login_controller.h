#pragma once

#include "kit/table_view.h"
#include "login/service_chooser.h"

/// The ways to log in as a list, for whoever adds an account. Before an outside service opens, it asks whether
/// friends there shall hear of it.
class ZRLoginController : public ServiceChooser {
 public:
  explicit ZRLoginController(bool titleSelect = false) : titleSelect_(titleSelect) {}  // true: "choose one"

 protected:
  void viewDidLoad() override;

 private:
  std::shared_ptr<kit::TableCell> makeCell(const QString& service);
  void choose(const QString& service);

  const bool titleSelect_;
};
