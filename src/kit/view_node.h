#pragma once

#include <QQuickWindow>
#include <QSGNode>
#include <memory>
#include <vector>

#include "kit/picture.h"

namespace kit {

/// One thing a view shows: a colour, or a picture stretched between its caps.
struct Layer {
  QRectF place;
  QColor color;  // used when there is no picture
  Picture picture;
};

/// What a view is for the renderer. Lives on the thread that renders.
class ViewNode : public QSGNode {
 public:
  /// The node that shows these layers: the one before if it can, else a new one instead of it; nullptr for none.
  /// `turned` says that pixels don't fall on pixels.
  static ViewNode* showing(const std::vector<Layer>&, bool turned, QQuickWindow&, QSGNode* before);
  ~ViewNode() override;

 private:
  enum class Kind { Color, Picture, Patches };
  struct Part {
    Kind kind;
    std::vector<QSGNode*> nodes;  // nine for patches, else one
    std::shared_ptr<QSGTexture> texture;
    qint64 pixels = 0;  // of which image the texture is
  };
  static Kind kindOf(const Layer&);
  ViewNode(QQuickWindow&, const std::vector<Layer>&);
  void show(const std::vector<Layer>&, bool turned, QQuickWindow&);

  std::vector<Part> parts_;
};

}  // namespace kit
