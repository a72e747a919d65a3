/*
 * Draws a console window over the stage and fills it with appended text and, if asked, with the
 * lines of the loggers. The text gathers in a text field that is not itself a child of the layer.
 * A change of text, format or size leads to redraw(), which copies the lowest part that fits into
 * a bitmap and shows that. While shown, the layer listens for additions to the stage so that it
 * can return to the top.
 */
#include "kit/guiModule/DebugLayer.h"

#include "kit/guiModule/BrisloGuiModule.h"
#include "kit/log/LoggerFactory.h"
#include "kit/utils/BitmapTools.h"
#include "platform/Clock.h"

namespace kit::guiModule {

using platform::callback;

namespace {
constexpr double kPadding = 5;
}

DebugLayer::DebugLayer(platform::Stage* stage, bool loggerDebug, const std::optional<QRectF>& rect,
                       std::uint32_t backgroundColor, std::uint32_t textColor, int textSize)
    : stage_(stage), background_(backgroundColor), text_(platform::make<platform::TextField>()) {
  // The window can cover nearly the whole stage, so it must leave the pointer to the widgets below
  // it.
  setTakesPointer(false);
  setChildrenTakePointer(false);
  text_->setMultiline(true);
  text_->setWordWrap(true);
  text_->setAutoSize("left");
  if (loggerDebug) setLoggerDebug(true);
  setup(backgroundColor, textColor, textSize);
  // A given rectangle decides the size even if there is a stage; with neither, the window measures
  // 500 by 500.
  if (rect)
    setRect(rect);
  else
    setStageRef(stage);
  appendText("Brislo SDK v" + BrisloGuiModule::version() + " debug started");
  if (stage) setShow(true);
}

void DebugLayer::appendText(const QString& text) {
  platform::trace(text);
  text_->appendText(text + u'\r');
  redraw();
}

void DebugLayer::setup(std::uint32_t backgroundColor, std::uint32_t textColor, int textSize) {
  background_ = backgroundColor;
  text_->setDefaultFormat({{}, textSize, textColor, {}, "left", {}});
  redraw();
}

void DebugLayer::fit(double width, double height) {
  windowWidth_ = width;
  windowHeight_ = height;
  // A window 500 wide leaves 490 for the text. The new width changes where lines wrap and so the
  // height of the text, which is why a redraw has to follow.
  text_->setWidth(width - 2 * kPadding);
  redraw();
}

void DebugLayer::setStageRef(platform::Stage* stage) {
  stage_ = stage;
  if (stage)
    fit(stage->width() - 10, stage->height() - 10);
  else
    fit(500, 500);
}

void DebugLayer::setRect(const std::optional<QRectF>& rect) {
  if (rect)
    fit(rect->width() - 10, rect->height() - 5);
  else
    fit(500, 500);
}

void DebugLayer::redraw() {
  removeChildren();
  graphics().clear();
  graphics().fill(background_, 0.3);
  graphics().rect(kPadding, kPadding, windowWidth_, windowHeight_);
  const double limit = windowHeight_ - 10;
  // In a window 500 high the limit is 490: text 600 high is shown from 110 downwards, which drops
  // the oldest lines, and text 200 high is shown whole from 0.
  const double hidden = std::max(text_->height() - limit, 0.0);
  const platform::Ref<platform::Bitmap> shown = utils::BitmapTools::CreateSubBitmap(
      *text_, QRectF(0, hidden, text_->width(), std::min(text_->height(), limit)));
  shown->setX(2 * kPadding);
  shown->setY(2 * kPadding);
  addChild(shown);
}

void DebugLayer::setShow(bool show) {
  // The parent may hold the last reference, so this one keeps the layer alive while it is removed.
  const platform::Ref<DebugLayer> self(this);
  const platform::Callback keep = callback(this, &DebugLayer::keepOnTop);
  if (!show) {
    if (stage_) stage_->removeEventListener("added", keep);
    if (parent()) parent()->removeChild(self);
  } else if (stage_) {
    stage_->addChild(self);
    stage_->addEventListener("added", keep);
  }
}

void DebugLayer::keepOnTop(platform::Event& event) {
  const auto* added = event.targetAs<platform::DisplayObject>();
  if (added && stage_ && added->parent() == stage_.get()) {
    stage_->addChild(platform::Ref<DebugLayer>(this));
  }
}

void DebugLayer::setLoggerDebug(bool all) {
  // The printout is global and can outlive the layer, so it refers to it weakly and skips the line
  // once the layer is gone.
  const platform::Weak<DebugLayer> self(this);
  log::LoggerFactory::setGlobalPrintout(all ? log::Printout([self](const QString& line) {
    if (self) self->appendText(line);
  })
                                            : log::Printout());
}

}  // namespace kit::guiModule
