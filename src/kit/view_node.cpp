#include "kit/view_node.h"

#include <QPainter>
#include <QSGImageNode>
#include <QSGRectangleNode>
#include <QSGRendererInterface>
#include <cmath>
#include <map>
#include <mutex>
#include <tuple>

namespace kit {
namespace {

/// The software renderer leaves out what lies behind something solid, counted in whole points. Where these aren't
/// whole pixels, an older frame would look through at the edges, so nothing is quite solid there.
bool nothingIsSolid(QQuickWindow& window) {
  const double ratio = window.effectiveDevicePixelRatio();
  return ratio != std::floor(ratio) && window.rendererInterface()->graphicsApi() == QSGRendererInterface::Software;
}

QSGTexture* upload(QQuickWindow& window, const QImage& image) {
  const bool clear = image.hasAlphaChannel() || nothingIsSolid(window);
  const auto format = clear ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32;
  const QImage ready = image.format() == format ? image : image.convertToFormat(format);
  return window.createTextureFromImage(
      ready, clear ? QQuickWindow::CreateTextureOptions() : QQuickWindow::TextureIsOpaque);
}

/// Equal pictures share one texture a window, for as long as a node shows it.
class Textures {
 public:
  static std::shared_ptr<QSGTexture> of(QQuickWindow& window, const QImage& image) {
    static auto& all = *new Textures;  // nodes may outlive static data
    const Key key{&window, image.cacheKey()};
    const std::lock_guard guard(all.lock_);
    if (const auto found = all.made_.find(key); found != all.made_.end())
      if (auto texture = found->second.lock()) return texture;
    std::shared_ptr<QSGTexture> texture(upload(window, image), [key](QSGTexture* last) {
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

void showPicture(QSGImageNode& node, const QRectF& pixels, const QRectF& place, QSGTexture* texture, bool smooth) {
  node.setFiltering(smooth ? QSGTexture::Linear : QSGTexture::Nearest);
  if (node.texture() != texture) node.setTexture(texture);
  if (node.sourceRect() != pixels) node.setSourceRect(pixels);
  if (node.rect() != place) node.setRect(place);
}

/// A line as a picture with clear space around it.
Layer withSpace(const Layer& line, double ratio) {
  const bool flat = line.place.height() < line.place.width();
  const int space = int(std::ceil(ratio)),
            thick = std::max(1, int(std::lround(std::min(line.place.width(), line.place.height()) * ratio)));
  static std::mutex lock;
  static std::map<std::tuple<QRgb, bool, int, int>, QImage> drawn;
  const std::lock_guard guard(lock);
  QImage& image = drawn[{line.color.rgba(), flat, space, thick}];
  if (image.isNull()) {
    const int across = thick + 2 * space;
    image = QImage(flat ? 1 : across, flat ? across : 1, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::transparent);
    for (int at = space; at < space + thick; ++at) image.setPixelColor(flat ? 0 : at, flat ? at : 0, line.color);
  }
  const double room = space / ratio;
  return {line.place.adjusted(flat ? 0 : -room, flat ? -room : 0, flat ? 0 : room, flat ? room : 0), {}, image};
}

/// Stretched once, not in each frame.
Picture stretched(const Layer& panel, double ratio) {
  QImage whole((panel.place.size() * ratio).toSize().expandedTo({1, 1}), QImage::Format_ARGB32_Premultiplied);
  whole.fill(Qt::transparent);
  QPainter painter(&whole);
  painter.scale(ratio, ratio);
  for (const Picture::Patch& patch : panel.picture.patches({QPointF(), panel.place.size()}))
    if (!patch.pixels.isEmpty() && !patch.place.isEmpty())
      painter.drawImage(patch.place, panel.picture.image, patch.pixels);
  painter.end();
  whole.setDevicePixelRatio(ratio);
  return whole;
}

/// What the software renderer draws well. When something behind a layer has changed, it draws only the whole
/// points of the layer again: hairlines would vanish. And each of its nodes costs it more than a few pixels.
std::vector<Layer> drawable(QQuickWindow& window, std::vector<Layer> layers) {
  if (window.rendererInterface()->graphicsApi() != QSGRendererInterface::Software) return layers;
  constexpr double large = 60'000;  // square points: about a third of the screen
  const double ratio = window.effectiveDevicePixelRatio();
  for (Layer& layer : layers) {
    if (layer.place.isEmpty()) continue;
    if (!layer.picture.caps.isNull() && layer.place.width() * layer.place.height() < large)
      layer.picture = stretched(layer, ratio);
    else if (layer.picture.isNull() && std::min(layer.place.width(), layer.place.height()) < 3)
      layer = withSpace(layer, ratio);
  }
  return layers;
}

}  // namespace

ViewNode::~ViewNode() {
  // Before the textures they show.
  for (const Part& part : parts_)
    for (QSGNode* node : part.nodes) {
      removeChildNode(node);
      delete node;
    }
}

ViewNode::Kind ViewNode::kindOf(const Layer& layer) {
  if (layer.picture.isNull()) return Kind::Color;
  return layer.picture.caps.isNull() ? Kind::Picture : Kind::Patches;
}

ViewNode::ViewNode(QQuickWindow& window, const std::vector<Layer>& layers) {
  for (const Layer& layer : layers) {
    const Kind kind = kindOf(layer);
    Part part{kind, {}, nullptr, 0};
    for (int i = 0; i < (kind == Kind::Patches ? 9 : 1); ++i) {
      QSGNode* node =
          kind == Kind::Color ? static_cast<QSGNode*>(window.createRectangleNode()) : window.createImageNode();
      node->setFlag(QSGNode::OwnedByParent, false);
      appendChildNode(node);
      part.nodes.push_back(node);
    }
    parts_.push_back(std::move(part));
  }
}

ViewNode* ViewNode::showing(const std::vector<Layer>& wanted, bool turned, QQuickWindow& window, QSGNode* before) {
  const std::vector<Layer> layers = drawable(window, wanted);
  const auto fits = [](const Part& part, const Layer& layer) { return part.kind == kindOf(layer); };
  auto* node = static_cast<ViewNode*>(before);
  // Another set of parts is another node: the software renderer loses parts that join one already in the scene.
  if (node && !std::equal(node->parts_.begin(), node->parts_.end(), layers.begin(), layers.end(), fits)) {
    delete node;
    node = nullptr;
  }
  if (layers.empty()) return nullptr;
  if (!node) node = new ViewNode(window, layers);
  node->show(layers, turned, window);
  return node;
}

void ViewNode::show(const std::vector<Layer>& layers, bool turned, QQuickWindow& window) {
  const double ratio = window.effectiveDevicePixelRatio();
  for (size_t i = 0; i < layers.size(); ++i) {
    const Layer& layer = layers[i];
    Part& part = parts_[i];
    if (part.kind == Kind::Color) {
      auto* node = static_cast<QSGRectangleNode*>(part.nodes[0]);
      node->setRect(layer.place);
      QColor color = layer.color;
      if (color.alpha() == 255 && nothingIsSolid(window)) color.setAlpha(254);
      node->setColor(color);
      continue;
    }
    const QImage& image = layer.picture.image;
    // The old texture goes only after the nodes have the new one.
    const std::shared_ptr<QSGTexture> before = part.texture;
    if (std::exchange(part.pixels, image.cacheKey()) != image.cacheKey())
      part.texture = Textures::of(window, image);
    if (part.kind == Kind::Picture) {
      // Pixel for pixel, copying is all there is to do, and much faster than filtering.
      const QSizeF pixels(image.size());
      showPicture(static_cast<QSGImageNode&>(*part.nodes[0]), QRectF(QPointF(), pixels), layer.place,
                  part.texture.get(), turned || layer.place.size() * ratio != pixels);
      continue;
    }
    const std::vector<Picture::Patch> patches = layer.picture.patches(layer.place);
    for (size_t each = 0; each < 9; ++each)  // one that isn't needed is empty
      showPicture(static_cast<QSGImageNode&>(*part.nodes[each]), patches[each].pixels, patches[each].place,
                  part.texture.get(), turned);
  }
}

}  // namespace kit
