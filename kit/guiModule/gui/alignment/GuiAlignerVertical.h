#pragma once

#include "kit/guiModule/gui/Interfaces.h"
#include "platform/DisplayObject.h"

namespace kit::guiModule::gui {

// Stacks objects from the top down or from the bottom up. Can spread them with equal gaps over the
// stage's height or a target height.
class GuiAlignerVertical : public platform::Object, public IDestroyable {
 public:
  inline static const QString TOP_LEFT = QStringLiteral("GuiAlignerVertical.TOP_LEFT");
  inline static const QString TOP_RIGHT = QStringLiteral("GuiAlignerVertical.TOP_RIGHT");
  inline static const QString TOP_CENTER = QStringLiteral("GuiAlignerVertical.TOP_CENTER");
  inline static const QString BOTTOM_LEFT = QStringLiteral("GuiAlignerVertical.BOTTOM_LEFT");
  inline static const QString BOTTOM_RIGHT = QStringLiteral("GuiAlignerVertical.BOTTOM_RIGHT");
  inline static const QString BOTTOM_CENTER = QStringLiteral("GuiAlignerVertical.BOTTOM_CENTER");

  explicit GuiAlignerVertical(bool useFullScreenHeight = false, double targetHeight = -1)
      : useFullScreenHeight_(useFullScreenHeight), targetHeight_(targetHeight) {}

  // An object that is submitted more than once ends up in its last place. The others stay empty.
  void submitItem(const platform::Ref<platform::DisplayObject>& item) { items_ += item; }
  void setXDisplacement(double displacement) { xSpacer_ = displacement; }
  void setAlign(const QString& keyword);
  void destroy() override { items_.clear(); }

 private:
  double targetX(const platform::DisplayObject& item, const QString& keyword, double widest) const;

  bool useFullScreenHeight_;
  double targetHeight_;
  double xSpacer_ = 0;
  double ySpacer_ = 0;
  QList<platform::Ref<platform::DisplayObject>> items_;
};

}  // namespace kit::guiModule::gui
