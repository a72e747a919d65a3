#include "client/gameElements/BrisloLabel.h"

namespace der2::gameElements {

using kit::guiModule::ScalingFactors;

BrisloLabel::BrisloLabel(int width, int height, int fontSize, std::uint32_t fontColor,
                         double leading, const QString& align)
    : textField(platform::make<GuiTextField>()) {
  textField->setMultiline(true);
  textField->setWidth(width);
  textField->setHeight(height == -1 ? ScalingFactors::getScaleNum(kDefaultHeight) : height);
  textField->metaData = GuiTextField::MetaData{.autoSize = fontSize == 0};
  textField->setDefaultFormat(
      {{}, ScalingFactors::getScaleNum(fontSize), fontColor, {}, align, leading});
  addChild(textField);
}

}  // namespace der2::gameElements
