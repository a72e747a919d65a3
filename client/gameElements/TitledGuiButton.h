#pragma once

#include "client/gameElements/BrisloLabel.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::gameElements {

// A picture with a caption on it. What a click does is its owner's business.
class TitledGuiButton : public kit::guiModule::gui::GuiBitmap {
 public:
  struct Label {
    int x = 0;
    int y = 0;
    // Screen pixels; 0 means the picture's width and a line's height.
    int width = 0;
    int height = 0;
    int fontSize = 0;  // design pixels; 0 leaves it to the style sheet
    std::uint32_t fontColor = 0xFFFFFF;
    double leading = 0;
    QString align = QStringLiteral("left");
    // A keyword that places the label once, instead of x and y.
    QString place = {};

    // What nearly every button has: a caption in its middle.
    static Label centred(int fontSize);
  };

  TitledGuiButton(const QString& assetName, const QString& atlasName, const Label& look);

  const Ref<BrisloLabel> label;
  const Ref<GuiTextField> labelTxt;

  // Writes the caption in the gold look.
  void setCaption(const QString& text);
};

}  // namespace der2::gameElements
