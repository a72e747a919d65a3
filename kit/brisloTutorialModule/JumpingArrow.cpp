/*
 * Draws an arrow and an optional label, flattens them into one bitmap and swings it six units to
 * either side of a resting place next to the object. The constructor draws and registers with the
 * animator, `calcLocation` stores the resting place in `rest_`, and each `advance` moves the
 * picture by one unit, measured against it. `calcLocation` measures against the stage, so the
 * arrow has to be on it by then.
 */
#include "kit/brisloTutorialModule/JumpingArrow.h"

#include <cmath>

#include "kit/brisloTutorialModule/TutorialEnum.h"
#include "kit/brisloTutorialModule/TutorialSettings.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "kit/guiModule/textures/DrawingTools.h"

namespace kit::brisloTutorialModule {

using guiModule::ScalingFactors;
using guiModule::gui::GuiTextQuick;
using guiModule::textures::DrawingTools;
using platform::Container;
using platform::make;
using platform::Ref;
using utils::BitmapTools;

namespace {

using Picture = Ref<platform::Bitmap>;

constexpr int AMPLITUDE = 6;
constexpr int FULL_WIDTH = 41;
constexpr int MIDDLE_WIDTH = 22;
constexpr int FULL_HEIGHT = 31;
constexpr int MIDDLE_HEIGHT = 16;
constexpr int MIDDLE_DISPLACER = 1;
constexpr std::uint32_t LIGHT_COLOR = 0xFBD354;
constexpr std::uint32_t DARK_COLOR = 0xD29223;
constexpr std::uint32_t TEXT_COLOR = 0xEEEEEE;

Picture trimmed(const platform::DisplayObject& object) {
  return BitmapTools::trim(BitmapTools::createBitmapData(object));
}

void polygon(platform::Graphics& graphics, std::uint32_t colour, const QList<QPoint>& corners) {
  graphics.fill(colour);
  graphics.moveTo(corners.first().x(), corners.first().y());
  for (const QPoint& corner : corners) graphics.lineTo(corner.x(), corner.y());
  graphics.endFill();
}

// An arrow that points left, light above and dark below.
Ref<platform::Shape> drawArrow(int scale) {
  const int width = scale * FULL_WIDTH;
  const int height = scale * FULL_HEIGHT;
  const int head = width - scale * MIDDLE_WIDTH;
  const int shaftTop = (height - scale * MIDDLE_HEIGHT) / 2;
  const int middle = height / 2;
  const int shaftBottom = middle + shaftTop;
  const int split = middle - scale * MIDDLE_DISPLACER;
  // Where the line between light and dark meets the slanted edge of the head, so that both halves
  // share this corner. At scale 1 it is 2 * 19 / 31 = 1.23, so 1; at scale 2 it is 4 * 38 / 62 =
  // 2.45, so 2.
  const int tip = qRound(2.0 * scale * MIDDLE_DISPLACER * head / height);
  const auto arrow = make<platform::Shape>();
  polygon(arrow->graphics(), LIGHT_COLOR,
          {{tip, split}, {head, 0}, {head, shaftTop}, {width, shaftTop}, {width, split}});
  polygon(arrow->graphics(), DARK_COLOR,
          {{tip, split},
           {0, middle},
           {head, height},
           {head, shaftBottom},
           {width, shaftBottom},
           {width, split}});
  return arrow;
}

Picture arrowFor(const QString& side, int scale) {
  const auto arrow = drawArrow(scale);
  // The drawn arrow suits the right side as it is. On the other sides it is mirrored or turned to
  // face the object.
  if (side == JumpingArrow::LEFT) arrow->setScaleX(-1);
  if (side == JumpingArrow::TOP) arrow->setRotation(270);
  if (side == JumpingArrow::BOTTOM) arrow->setRotation(90);
  // The turn belongs to the arrow, so a parent is drawn around it to bring the turn into the
  // picture.
  const auto whole = make<Container>();
  whole->addChild(arrow);
  return trimmed(*whole);
}

Picture labelOf(const QString& text) {
  const TutorialSettings::Fields& settings = TutorialSettings::get();
  const auto label = make<GuiTextQuick>(text, settings.TEXT_SIZE, TEXT_COLOR, settings.TEXT_FONT);
  const Picture picture = trimmed(*label);
  label->destroy();
  return picture;
}

// Puts the label on the side away from the object.
void placeLabel(platform::DisplayObject& label, const platform::DisplayObject& arrow,
                const QString& side) {
  const double gap = ScalingFactors::getScaleNum(10);
  // Centres the label on both axes; the branches below then replace one of the two. An arrow 82
  // wide with a label 40 wide gives x = 21 when the label is above or below.
  double x = std::floor((arrow.width() - label.width()) / 2);
  double y = std::floor((arrow.height() - label.height()) / 2);
  if (side == JumpingArrow::LEFT)
    x = -label.width() - gap;
  else if (side == JumpingArrow::RIGHT)
    x = arrow.width() + gap;
  else if (side == JumpingArrow::BOTTOM)
    y = arrow.height() + gap;
  else
    y = -label.height() - gap;
  label.moveTo(x, y);
}

}  // namespace

JumpingArrow::JumpingArrow(const Ref<platform::DisplayObject>& object, double timeInSec,
                           const QString& alignment, bool doubleSize, const QString& text)
    : object_(object), side_(alignment) {
  setTakesPointer(false);
  const auto whole = make<Container>();
  const Picture arrow = arrowFor(side_, doubleSize ? 2 : 1);
  whole->addChild(arrow);
  if (!text.isEmpty()) {
    const Picture label = labelOf(text);
    placeLabel(*label, *arrow, side_);
    whole->addChild(label);
  }
  // One bitmap for arrow and label, so `calcLocation` measures both together and `advance` has one
  // thing to move.
  picture_ = DrawingTools::CreateBitmap(*whole);
  addChild(picture_);
  if (timeInSec > 0) {
    end_ = platform::after(timeInSec * 1000, platform::callback(this, &JumpingArrow::destroy));
  }
  animator::Animator::submitAnimation(this);
}

QString JumpingArrow::parseLocation(const QString& location) {
  if (location == TutorialEnum::ArrowTop) return TOP;
  if (location == TutorialEnum::ArrowBottom) return BOTTOM;
  if (location == TutorialEnum::ArrowLeft) return LEFT;
  if (location == TutorialEnum::ArrowRight) return RIGHT;
  throw platform::Error("unknown arrow location!");
}

void JumpingArrow::calcLocation() {
  if (!picture_ || !object_) return;
  const QRectF target = object_->getBounds(stage());
  const double width = picture_->width();
  const double height = picture_->height();
  const double gap = ScalingFactors::getScaleNum(5);
  // The distance of one amplitude keeps the swing off the object. With the object's left edge at
  // 100, a picture 82 wide and a gap of 5, the picture rests at 7, and its right edge swings
  // between 83 and 95.
  QPointF place = target.center() - QPointF(width, height) / 2;
  if (side_ == TOP)
    place.setY(target.top() - AMPLITUDE - height);
  else if (side_ == BOTTOM)
    place.setY(target.bottom() + AMPLITUDE + gap);
  else if (side_ == RIGHT)
    place.setX(target.right() + AMPLITUDE + gap);
  else
    place.setX(target.left() - AMPLITUDE - gap - width);
  rest_ = fromStage({std::trunc(place.x()), std::trunc(place.y())});
  picture_->moveTo(rest_.x(), rest_.y());
}

bool JumpingArrow::advance() {
  const double away = isUpright() ? picture_->y() - rest_.y() : picture_->x() - rest_.x();
  // Turns before the step and just when moving outwards, so the offset stays within -6 and 6. It
  // starts from 0 towards -6, and a full swing takes 24 calls.
  if (direction_ * away >= AMPLITUDE) direction_ = -direction_;
  isUpright() ? picture_->moveBy(0, direction_) : picture_->moveBy(direction_, 0);
  return true;
}

void JumpingArrow::destroy() {
  platform::cancel(std::exchange(end_, 0));
  removeChildren();
  picture_.reset();
  object_ = nullptr;
  // The animator has to let go, because `advance` uses `picture_` without a check. `calcLocation`
  // does check and returns at once from now on.
  animator::Animator::removeAnimation(this);
}

}  // namespace kit::brisloTutorialModule
