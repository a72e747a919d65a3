#include "client/assets/ScrollAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/Layout.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "kit/utils/ShapeFactory.h"

namespace der2::assets {

using kit::guiModule::gui::GuiBitmap;
using kit::guiModule::textures::AssetsManager;
using kit::utils::ShapeFactory;

namespace {
constexpr int kTrackLength = 6;  // draggers
constexpr int kGap = 5;
constexpr std::uint32_t kGold = 0xEEAF2A;
}  // namespace

ScrollAssets::ScrollAssets()
    : bg(make<platform::Container>()),
      upBtn(make<GuiBitmap>("invite friends/arrow up", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS)),
      downBtn(make<GuiBitmap>("invite friends/arrow down", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS)),
      dragger(make<GuiBitmap>("invite friends/scroolbox", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS)) {
  bg->graphics().fill(0xFFFFFF, 0.4);
  bg->graphics().rect(0, 0, dragger->width(), dragger->height() * kTrackLength);
  const double gap = s(kGap);
  const double middle = (upBtn->width() - dragger->width()) / 2;
  bg->moveTo(middle, upBtn->height() + gap);
  dragger->moveTo(middle, upBtn->height() + gap);
  downBtn->setY(bg->y() + bg->height() + gap);
  add(bg, upBtn, downBtn, dragger);
}

Der2ScrollBar::Der2ScrollBar(double width, double height, bool isHorizontal, const QString& id,
                             int step)
    : GuiScrollBarLogic(
          width, height,
          [](double length) { return ShapeFactory::createRect(s(20), length, kGold); },
          [height](double length) { return ShapeFactory::createRect(height, length, 0xFFFFFF, 0); },
          AssetsManager::getImg("down_btn", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS),
          AssetsManager::getImg("up_btn", EmbeddedAssets::DIALOGS_ASSETS2_ATLAS), isHorizontal, id,
          step) {}

CheckBoxAssets::CheckBoxAssets(const QString& atlas, const QString& check, const QString& box)
    : check_(AssetsManager::getImg(check, atlas)) {
  const auto frame = AssetsManager::getImg(box, atlas);
  check_->moveTo((frame->width() - check_->width()) / 2, (frame->height() - check_->height()) / 2);
  addChild(frame);
}

void CheckBoxAssets::selectFrame(const Value& frame) {
  if (frame.toInt() == SELECTED_FRAME) addChild(check_);
  if (frame.toInt() == NOT_SELECTED_FRAME && check_->parent() == this) removeChild(check_);
}

Value CheckBoxAssets::currentFrame() const {
  return check_->parent() == this ? SELECTED_FRAME : NOT_SELECTED_FRAME;
}

}  // namespace der2::assets
