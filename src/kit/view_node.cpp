#include "kit/view_node.h"

#include <QSGImageNode>
#include <QSGNinePatchNode>
#include <QSGRectangleNode>
#include <map>
#include <mutex>

namespace kit {
namespace {

/// Equal pictures share one texture a window, for as long as a node shows it.
class Textures {
 public:
  static std::shared_ptr<QSGTexture> of(QQuickWindow& window, const QImage& image) {
    static auto& all = *new Textures;   // nodes may outlive static data
    const Key key{&window, image.cacheKey()};
    const std::lock_guard guard(all.lock_);
    if (const auto found = all.made_.find(key); found != all.made_.end())
      if (auto texture = found->second.lock()) return texture;
    const bool clear = image.hasAlphaChannel();
    const auto format = clear ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32;
    QQuickWindow::CreateTextureOptions options;
    if (!clear) options |= QQuickWindow::TextureIsOpaque;
    std::shared_ptr<QSGTexture> texture(
        window.createTextureFromImage(image.format() == format ? image : image.convertToFormat(format), options),
        [key](QSGTexture* last) {
          {
            const std::lock_guard guard(all.lock_);
            if (const auto found = all.made_.find(key); found != all.made_.end() && found->second.expired())
              all.made_.erase(found);
          }
          delete last;
        });
    all.made_[key] = texture;
    return texture;
  }

 private:
  using Key = std::pair<const QQuickWindow*, qint64>;
  std::mutex lock_;
  std::map<Key, std::weak_ptr<QSGTexture>> made_;
};

}  // namespace

ViewNode::~ViewNode() { clear(); }

void ViewNode::clear() {
  for (const Part& part : parts_) {
    removeChildNode(part.node);
    delete part.node;
  }
  parts_.clear();
}

ViewNode::Kind ViewNode::kindOf(const Layer& layer) {
  if (layer.picture.isNull()) return Kind::Color;
  return layer.picture.caps.isNull() ? Kind::Picture : Kind::Patches;
}

void ViewNode::build(QQuickWindow& window, const std::vector<Layer>& layers) {
  clear();
  for (const Layer& layer : layers) {
    const Kind kind = kindOf(layer);
    QSGNode* node = nullptr;
    if (kind == Kind::Color) node = window.createRectangleNode();
    if (kind == Kind::Picture) node = window.createImageNode();
    if (kind == Kind::Patches) node = window.createNinePatchNode();
    node->setFlag(QSGNode::OwnedByParent, false);
    appendChildNode(node);
    parts_.push_back({kind, node, nullptr, 0});
  }
}

void ViewNode::show(QQuickWindow& window, const std::vector<Layer>& layers) {
  const auto fits = [](const Part& part, const Layer& layer) { return part.kind == kindOf(layer); };
  if (!std::equal(parts_.begin(), parts_.end(), layers.begin(), layers.end(), fits)) build(window, layers);
  for (size_t i = 0; i < layers.size(); ++i) {
    const Layer& layer = layers[i];
    Part& part = parts_[i];
    if (part.kind == Kind::Color) {
      auto* node = static_cast<QSGRectangleNode*>(part.node);
      node->setRect(layer.place);
      node->setColor(layer.color);
      continue;
    }
    const QImage& image = layer.picture.image;
    const bool fresh = part.pixels != image.cacheKey();
    // The old texture goes only after the node has the new one.
    const std::shared_ptr<QSGTexture> before = part.texture;
    if (fresh) part.texture = Textures::of(window, image);
    part.pixels = image.cacheKey();
    if (part.kind == Kind::Picture) {
      auto* node = static_cast<QSGImageNode*>(part.node);
      if (fresh) {
        node->setTexture(part.texture.get());
        node->setSourceRect(QRectF(QPointF(), QSizeF(image.size())));
        node->setFiltering(QSGTexture::Linear);
      }
      node->setRect(layer.place);
    } else {
      auto* node = static_cast<QSGNinePatchNode*>(part.node);
      const QMarginsF& caps = layer.picture.caps;
      const double ratio = image.devicePixelRatio();
      node->setTexture(part.texture.get());
      node->setDevicePixelRatio(ratio);
      node->setPadding(caps.left() * ratio, caps.top() * ratio, caps.right() * ratio, caps.bottom() * ratio);
      node->setBounds(layer.place);
      node->update();
    }
  }
}

}  // namespace kit
