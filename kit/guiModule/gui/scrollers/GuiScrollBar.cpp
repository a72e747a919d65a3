/*
 * Draws the parts of a scroll bar in code and hands them to the scrolling logic in the base class.
 * Look holds thickness, direction and colours, and its methods render the end buttons, the track
 * and the thumb. Track and thumb are passed on as functions of a length, so the base can ask for
 * them at the size it needs, while the end buttons are drawn once. One set of formulas serves both
 * directions by swapping the axes.
 */
#include "kit/guiModule/gui/scrollers/GuiScrollBar.h"

#include "kit/guiModule/textures/DrawingTools.h"
#include "kit/utils/ColorUtils.h"
#include "platform/Numbers.h"

namespace kit::guiModule::gui {

using platform::Container;
using platform::make;
using platform::Ref;
using textures::DrawingTools;
using utils::BitmapTools;
using utils::ColorUtils;

namespace {

// A gradient angle in radians: 1.566, which is 90 degrees to within rounding. It makes the colours
// run along y instead of x.
constexpr double kUpright = 90 * 0.0174;

Ref<platform::Bitmap> cropped(const Container& container) {
  return BitmapTools::ReturnFilteredBitmap(container, 2, true);
}

void addCentred(Container& container, const Ref<platform::Bitmap>& picture) {
  // Measured before the picture is added, so the picture cannot affect the room. Room 20 and
  // picture 8 give an offset of 6.
  const QSizeF room(container.width(), container.height());
  picture->setX((room.width() - picture->width()) * 0.5);
  picture->setY((room.height() - picture->height()) * 0.5);
  container.addChild(picture);
}

// Draws the parts of a bar. Made before the bar, whose constructor needs them.
struct Look {
  double thickness;
  bool horizontal;
  GuiScrollBarConfig colours;

  // A tenth of the shorter side: length 100 and thickness 20 give 2, and a part shorter than the
  // bar is thick gets a smaller corner.
  double corner(double length) const { return 0.1 * platform::toInt(std::min(length, thickness)); }
  QRectF strip(double length, double width) const {
    return horizontal ? QRectF(0, 0, length, width) : QRectF(0, 0, width, length);
  }

  // The button at one end of the bar, with an arrow that points outwards.
  Ref<platform::Bitmap> nudge(bool atEnd) const {
    const double side = 0.65 * thickness;
    const double depth = 0.6 * side;
    const Ref<Container> face = make<Container>();
    face->graphics().line(1, colours.OutlineColor(), 1, true);
    face->graphics().fill(0xF1F1F1);
    face->graphics().roundRect(0, 0, thickness, thickness, 0.1 * thickness);
    const Ref<Container> arrow = make<Container>();
    // With thickness 20, side is 13 and depth 7.8. At the end of the bar the corners are (0, 0),
    // (0, 13) and (7.8, 6.5), which point right; at the start base is 7.8 and the tip lies at x 0.
    // Transposing the points turns right into down and left into up.
    const double base = atEnd ? 0 : depth;
    const QList<QPointF> corners{{base, 0}, {base, side}, {depth - base, side / 2}};
    arrow->graphics().fill(0xB3B3B3);
    for (const QPointF& point : corners) {
      const QPointF at = horizontal ? point : point.transposed();
      // The comparison is by value, which works because the other two corners differ from the
      // first.
      if (point == corners.first())
        arrow->graphics().moveTo(at.x(), at.y());
      else
        arrow->graphics().lineTo(at.x(), at.y());
    }
    arrow->graphics().endFill();
    arrow->setFilters({platform::Shadow{4, 45, 0, 0.8, 4, 4, 1, 1, true}});
    addCentred(*face, cropped(*arrow));
    return DrawingTools::CreateBitmap(*face, 1, 1);
  }

  Ref<platform::DisplayObject> track(double length) const {
    const Ref<Container> track = make<Container>();
    track->graphics().line(1, 0xE8E8E8, 1, true);
    const double corner = this->corner(length);
    // The alpha serves as a switch here: any value but 0 gives a gradient that is itself opaque.
    if (colours.OutlineInnerAlpha() != 0) {
      const std::uint32_t inner = colours.OutlineInnerColor();
      track->graphics().gradientFill({ColorUtils::darken(inner, 24), inner}, {1, 1}, {0, 255},
                                     QRectF(0, 0, thickness, horizontal ? corner : length),
                                     horizontal ? kUpright : 0);
    }
    const QRectF strip = this->strip(length, thickness);
    track->graphics().roundRect(0, 0, strip.width(), strip.height(), corner);
    return BitmapTools::createBitmap(*track, 1, 1);
  }

  Ref<platform::DisplayObject> thumb(double length) const {
    const Ref<Container> thumb = make<Container>();
    const double corner = this->corner(length);
    if (colours.ShadowAlpha() != 0) {
      const QRectF shadow = strip(length, thickness);
      thumb->graphics().fill(colours.ShadowColor(), colours.ShadowAlpha());
      thumb->graphics().roundRect(0, 0, shadow.width(), shadow.height(), corner);
      thumb->graphics().endFill();
    }
    // The shadow has the full thickness and the body 1 less, so at thickness 20 the body takes 19
    // and leaves a strip of shadow along one edge.
    const QRectF body = strip(length, thickness - 1);
    const std::uint32_t bar = colours.BarColor();
    // Set after the shadow is drawn, so that only the body gets an outline.
    thumb->graphics().line(1, colours.OutlineColor(), 1, true);
    thumb->graphics().gradientFill({bar, ColorUtils::darken(bar, 34)}, {1, 1}, {0, 255}, body,
                                   horizontal ? kUpright : 0);
    thumb->graphics().roundRect(0, 0, body.width(), body.height(), corner);
    thumb->graphics().endFill();
    const Ref<Container> grip = make<Container>();
    // Three bars, each 1.5 thick, start 3 apart and leave gaps of 1.5. At thickness 20 each is 8
    // long, and they lie across the length of the thumb.
    for (const double place : {0.0, 3.0, 6.0}) {
      const QRectF line = horizontal ? QRectF(place, 0, 1.5, 0.4 * thickness)
                                     : QRectF(0, place, 0.4 * thickness, 1.5);
      grip->graphics().fill(0x9B9B9B);
      grip->graphics().rect(line.x(), line.y(), line.width(), line.height());
    }
    grip->setFilters({platform::Shadow{1, 45, 0x5B5B5B, 0.6, 1, 1, 1, 1, true}});
    const Ref<platform::Bitmap> lines = BitmapTools::ReturnFilteredBitmap(*grip, 0, true);
    lines->setAlpha(0.5);
    addCentred(*thumb, lines);
    return DrawingTools::CreateBitmap(*thumb, 1, 1);
  }
};

}  // namespace

// barHeight is the thickness in both directions, also for a vertical bar. Each function captures
// its Look by value, so it can be called after this constructor's arguments are gone.
GuiScrollBar::GuiScrollBar(double barLength, double barHeight, bool isHorizontal,
                           const GuiScrollBarConfig& scrollBarConfig, const QString& id, int steps)
    : GuiScrollBarLogic(
          barLength, barHeight,
          [look = Look{barHeight, isHorizontal, scrollBarConfig}](double l) {
            return look.thumb(l);
          },
          [look = Look{barHeight, isHorizontal, scrollBarConfig}](double l) {
            return look.track(l);
          },
          Look{barHeight, isHorizontal, scrollBarConfig}.nudge(true),
          Look{barHeight, isHorizontal, scrollBarConfig}.nudge(false), isHorizontal, id, steps) {
  centerAssets();
}

}  // namespace kit::guiModule::gui
