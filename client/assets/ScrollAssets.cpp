/*
 * Draws and arranges the parts of scroll bars and check boxes. ScrollAssets lays out a finished
 * vertical bar from atlas pictures, while Der2ScrollBar hands the kit two functions that draw a
 * thumb and a track of whatever length it asks for. Both kinds of track share addGroove(). Widths
 * and heights passed between these helpers are in screen pixels, and only the constants go through
 * s().
 */
#include "client/assets/ScrollAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::assets {

using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::textures::AssetsManager;

namespace {
// A dragger 40 pixels high gives a track of 240.
constexpr int kTrackLength = 6;  // in dragger heights
constexpr int kGap = 5;
constexpr double kGroove = 8;  // the width

// The groove in which the dragger runs.
void addGroove(platform::Container& track, double width, double height) {
  // Narrower than the track and centred in it: a groove of 8 in a width of 20 starts at x = 6.
  const double groove = s(kGroove);
  track.graphics().fill(0x04211B);
  track.graphics().roundRect((width - groove) / 2, 0, groove, height, groove);
}

// The transparent rectangle gives the track its full width and height, which the narrow groove
// alone would not.
Ref<platform::DisplayObject> track(double width, double height) {
  const auto result = make<platform::Container>();
  result->graphics().fill(0, 0);
  result->graphics().rect(0, 0, width, height);
  addGroove(*result, width, height);
  return result;
}

// The scroll bar shrinks the thumb to show how much of the list is visible. The corners are drawn
// higher, since they shrink too.
Ref<platform::DisplayObject> thumb(double width, double height) {
  const auto result = make<platform::Container>();
  const double corner = s(8);
  result->graphics().fill(0x2C1406);
  result->graphics().roundRect(0, 0, width, height, corner, 2 * corner);
  const double rim = s(2);
  result->graphics().gradientFill({0xFFF0AE, 0xF8CF5C, 0xD98F1F}, {1, 1, 1}, {0, 115, 255},
                                  {0, 0, width, height});
  // The rim is twice as thick at the top and bottom as at the sides, for the same reason as the
  // corners. If s() changes nothing, it is 2 at the sides and 4 above, so a thumb squeezed to half
  // its height shows an even rim of 2.
  result->graphics().roundRect(rim, 2 * rim, width - 2 * rim, height - 4 * rim, corner - rim,
                               2 * (corner - rim));
  return result;
}
}  // namespace

ScrollAssets::ScrollAssets()
    : bg(make<platform::Container>()),
      upBtn(make<GuiBitmap>("invite friends/arrow up", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS)),
      downBtn(make<GuiBitmap>("invite friends/arrow down", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS)),
      dragger(make<GuiBitmap>("invite friends/scroolbox", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS)) {
  bg->graphics().fill(0, 0);
  // Must be drawn before addGroove(), which is given the width and height that this rectangle
  // lends to `bg`.
  bg->graphics().rect(0, 0, dragger->width(), dragger->height() * kTrackLength);
  addGroove(*bg, bg->width(), bg->height());
  const double gap = s(kGap);
  const double middle = (upBtn->width() - dragger->width()) / 2;
  bg->moveTo(middle, upBtn->height() + gap);
  // The dragger starts at the top of the track, and is added after it so as to lie above it.
  dragger->moveTo(middle, upBtn->height() + gap);
  downBtn->setY(bg->y() + bg->height() + gap);
  add(bg, upBtn, downBtn, dragger);
  // Room for a finger beside the narrow bar.
  graphics().fill(0, 0);
  // Starts 14 to the left and adds 38 to the width, which leaves 24 on the right. Above and below
  // there are 24 each.
  graphics().rect(-s(14), -s(24), upBtn->width() + s(38), downBtn->y() + downBtn->height() + s(48));
}

// The kit passes lengths along the bar. The thumb is always 20 design pixels thick, the track as
// thick as `height`, which is captured by value because the lambda is kept by the base class.
Der2ScrollBar::Der2ScrollBar(double width, double height, bool isHorizontal, const QString& id,
                             int step)
    : GuiScrollBarLogic(
          width, height, [](double length) { return thumb(s(20), length); },
          [height](double length) { return track(height, length); },
          AssetsManager::getImg("down_btn", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS),
          AssetsManager::getImg("up_btn", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS), isHorizontal, id,
          step) {}

// The mark is created but not added, so the box starts out empty. The member keeps the mark alive
// while it is off the display list.
CheckBoxAssets::CheckBoxAssets(const QString& atlas, const QString& check, const QString& box)
    : check_(AssetsManager::getImg(check, atlas)) {
  const auto frame = AssetsManager::getImg(box, atlas);
  check_->moveTo((frame->width() - check_->width()) / 2, (frame->height() - check_->height()) / 2);
  addChild(frame);
}

void CheckBoxAssets::selectFrame(const Value& frame) {
  if (frame.toInt() == SELECTED_FRAME) addChild(check_);
  // The parent is checked because frame 4 may come while the mark is already hidden.
  if (frame.toInt() == NOT_SELECTED_FRAME && check_->parent() == this) removeChild(check_);
}

}  // namespace der2::assets
