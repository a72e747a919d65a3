#pragma once

#include "client/gameElements/BrisloLabel.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::gameElements {

// A picture with a caption. Its owner handles the clicks.
class TitledGuiButton : public kit::guiModule::gui::GuiBitmap {
 public:
  struct Label {
    int x = 0;
    int y = 0;
    // In screen pixels. 0 means the picture's width and the height of one line.
    int width = 0;
    int height = 0;
    int fontSize = 0;  // design pixels; 0 leaves it to the text's markup
    std::uint32_t fontColor = 0xFFFFFF;
    double leading = 0;
    QString align = QStringLiteral("left");
    // An alignment keyword that is applied once, in place of x and y.
    QString place = {};

    // A centred caption, as on nearly every button.
    static Label centred(int fontSize);
  };

  TitledGuiButton(const QString& assetName, const QString& atlasName, const Label& look);

  const Ref<BrisloLabel> label;
  const Ref<GuiTextField> labelTxt;

  // Sets the caption, in gold letters.
  void setCaption(const QString& text);
};

}  // namespace der2::gameElements
