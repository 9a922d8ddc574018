#pragma once

#include <QString>
#include <functional>
#include <memory>

#include "effects/cut.h"
#include "effects/image_filter.h"

struct ZRAvatarDelegate;
namespace kit {
class View;
}

/// Filters, the editor, and the packages that bring more of them.
namespace effects {

// Filters. Any thread; the first call takes a while, and belongs on a worker

inline const QString unchanged = "100";      // the id of the filter that leaves a picture as it is
std::vector<ZRImageFilterObj> filters();     // as the user likes them, `unchanged` first
QString filterName(const QString& id);       // null: there is none of that id
QImage apply(const Recipe&, const QImage&);  // the same for a live frame, a still and a film's

/// The filters to choose from, and the way to more of them, 96 points high. `chosen` hears of the first one too,
/// as soon as it is known.
struct FilterShelf {
  std::shared_ptr<kit::View> view;
  std::function<void(const QString& id)> choose;
};
FilterShelf makeFilterShelf(QRectF frame, const QString& id, std::function<void(const ZRImageFilterObj&)> chosen);

void loadFilterData();                        // at start, before any package is asked for
void freshFilter(const QString& newVersion);  // the server has other filters to offer

// Packages that have been fetched, by their address
bool isPackageStored(const QString& url);

// Stickers, labels and watermarks over a picture. They move, grow and turn under fingers, wheel and keys

struct Ornament {
  QString sticker;           // a picture of the catalogue
  QString text;              // or a label
  QColor color = Qt::white;  // of its letters
  QImage picture;            // or any picture, such as a watermark
  QPointF center{0.5, 0.5};  // like the width, as a share of the picture's
  double width = 0.3;
  double angle = 0;  // degrees clockwise
  bool operator==(const Ornament&) const = default;
};
/// On nothing, to lie over a picture. As a recipe's `frame` it is on every picture of a film.
QImage drawOrnaments(const std::vector<Ornament>&, QSize pixels);

QStringList ownWatermarks();  // of packages that the user got; on a worker

/// `changed`: the user has done something to them, and let go.
std::shared_ptr<kit::View> makeOrnamentLayer(QRectF frame, std::function<void()> changed = {});
void setOrnaments(kit::View& layer, const std::vector<Ornament>&);
std::vector<Ornament> ornaments(const kit::View& layer);
void letGo(kit::View& layer);  // of the one that was held last

/// A strip of stickers, and the button that writes a label, 100 points high.
std::shared_ptr<kit::View> makeOrnamentShelf(QRectF frame, std::function<void(const Ornament&)> chosen);

/// What lies over a picture so that it can be moved and zoomed. `held` comes before the first change of each
/// gesture.
std::shared_ptr<kit::View> makeCutter(QRectF frame, QSize picture, const Cut&,
                                      std::function<void(const Cut&)> changed, std::function<void()> held = {});

// The editor. It opens on top, and stays below what `done` opens, so that going back leads there again

struct Edited {
  QImage picture;           // square, as wide as `appState().cameraEffectW`
  QString effectID;         // of its filter
  bool isHaveRect = false;  // it has a frame
};
struct Edit {
  QImage picture;  // as large as there is
  Cut cut;
  QString effectID = unchanged;
  bool isHaveRect = true;  // filters that bring a frame may show it
  std::vector<Ornament> ornaments;
  std::function<void(const Edited&)> done;
};
void openEditor(const Edit&);

// The square crop

struct Clip {
  QImage originImage;
  int opType = 1;    // 1: the crop waits in the upload cache, and the avatar preview opens; 0: `done` gets it
  int typeBack = 1;  // what for, see `profile::AvatarPreview`
  std::weak_ptr<ZRAvatarDelegate> delegateOther;
  std::function<void(const QImage&)> done;
};
void openClip(const Clip&);

}  // namespace effects
