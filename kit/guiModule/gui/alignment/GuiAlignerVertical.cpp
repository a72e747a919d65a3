/*
 * Places the submitted items in one column, in the order of submission. A first pass sums the
 * heights and finds the widest item, which gives the gap and the column's width. A second pass
 * works out positions in stage coordinates and converts them for each item.
 */
#include "kit/guiModule/gui/alignment/GuiAlignerVertical.h"

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/utils/GeometricTools.h"

namespace kit::guiModule::gui {

using platform::DisplayObject;
using platform::Ref;
using utils::GeometricTools;

// In stage coordinates. "LEFT" keeps the item's own position and only shifts it.
double GuiAlignerVertical::targetX(const DisplayObject& item, const QString& keyword,
                                   double widest) const {
  if (keyword.endsWith("LEFT")) return GeometricTools::getStageX(item) + xSpacer_;
  // With a widest item of 100, an item of 40 and a displacement of 10, centred gives x = 40 and
  // right-aligned 70.
  const double room = widest - item.width();
  return xSpacer_ + (keyword.endsWith("CENTER") ? room * 0.5 : room);
}

void GuiAlignerVertical::setAlign(const QString& keyword) {
  static const QStringList known{TOP_LEFT,    TOP_RIGHT,    TOP_CENTER,
                                 BOTTOM_LEFT, BOTTOM_RIGHT, BOTTOM_CENTER};
  const double stageHeight = GuiModuleSettings::STAGE_REF()->height();
  double total = 0;
  double widest = 0;
  for (const Ref<DisplayObject>& item : items_) {
    total += item->height();
    widest = std::max(widest, item->width());
  }
  // One gap more than items, counting those at both ends: 3 items totalling 300 on a stage of 600
  // get 4 gaps of 75.
  const double gaps = static_cast<double>(items_.size()) + 1;
  if (useFullScreenHeight_)
    ySpacer_ = (stageHeight - total) / gaps;
  else if (targetHeight_ != -1)
    ySpacer_ = (targetHeight_ - total) / gaps;

  const bool upwards = keyword.contains("BOTTOM");
  // From the bottom, y is the lower edge of the next item, so its height is subtracted first.
  double y = upwards ? stageHeight - ySpacer_ : ySpacer_;
  for (const Ref<DisplayObject>& item : items_) {
    if (!known.contains(keyword)) {
      BrisloGuiModule::logger().warn(
          "Alignment method '" + keyword + "' not availble in GuiAlignerVertical",
          "GuiAlignerVertical");
      continue;
    }
    const double x = targetX(*item, keyword, widest);
    const double top = upwards ? y - item->height() : y;
    item->setY(GeometricTools::getObjY(top, *item));
    item->setX(GeometricTools::getObjX(x, *item));
    y = upwards ? top - ySpacer_ : top + item->height() + ySpacer_;
  }
}

}  // namespace kit::guiModule::gui
