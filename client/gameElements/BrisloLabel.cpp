#include "client/gameElements/BrisloLabel.h"

#include "client/assets/Layout.h"

namespace der2::gameElements {

BrisloLabel::BrisloLabel(int width, int height, int fontSize, std::uint32_t fontColor,
                         double leading, const QString& align)
    : textField(make<GuiTextField>()) {
  textField->setMultiline(true);
  textField->setWidth(width);
  textField->setHeight(height == -1 ? s(kDefaultHeight) : height);
  textField->metaData = GuiTextField::MetaData{.autoSize = fontSize == 0};
  textField->setDefaultFormat({{}, s(fontSize), fontColor, {}, align, leading});
  addChild(textField);
}

}  // namespace der2::gameElements
