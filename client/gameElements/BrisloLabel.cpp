/*
 * Builds one multi-line text field as the label's only child here and derives its box and default
 * format from the constructor's sizes.
 */
#include "client/gameElements/BrisloLabel.h"

#include "client/assets/Layout.h"

namespace der2::gameElements {

namespace {
constexpr int kOwnSize = 28;
}  // namespace

BrisloLabel::BrisloLabel(int width, int height, int fontSize, std::uint32_t fontColor,
                         double leading, const QString& align)
    : textField(make<GuiTextField>()) {
  textField->setMultiline(true);
  textField->setWidth(width);
  // Only the default height is scaled, since a height that is passed in already counts screen
  // pixels.
  textField->setHeight(height == -1 ? s(kDefaultHeight) : height);
  const bool isOwn = fontSize == 0;
  textField->metaData = GuiTextField::MetaData{.autoSize = isOwn};
  textField->setDefaultFormat({{}, s(isOwn ? kOwnSize : fontSize), fontColor, {}, align, leading});
  addChild(textField);
}

}  // namespace der2::gameElements
