#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::assets {

// A label that appears enlarged, bounces to its normal size, stays for a moment and fades. The
// position of this container is the middle of the text, and starts at the middle of the label.
class BouncingTextField : public platform::Container {
 public:
  using Label = Ref<kit::guiModule::gui::GuiTextQuick>;

  // `displayTime` is the time in seconds between the bounce and the fading.
  explicit BouncingTextField(const Label& label, double displayTime = 0.7);

  // The part of the text that lies left of the position: 0 for none, 1 for all, by default half.
  void setAnchor(double anchor) { anchor_ = anchor; }
  // Shows white text or, with `withColor`, text in the colour of its markup.
  void show(const QString& text, bool withColor = false);
  // Shows gold text, for winners. `setGoldSize` changes the size of this text only.
  void showGold(const QString& text);
  void setGoldSize(std::uint32_t size) { goldSize_ = size; }
  void hide();

 protected:
  const Label& label() const { return label_; }

 private:
  void bounce();

  const Label label_;
  Ref<gameElements::GuiTextField> gold_;
  std::uint32_t goldSize_;
  const double displayTime_;
  double anchor_ = 0.5;
};

// Shows a gain, or a loss in red.
class ValueChangeAnim : public BouncingTextField {
 public:
  inline static const QString kValue = QStringLiteral("{VALUE}");
  // A red that can be read on felt and wood.
  inline static const QString kLoss = QStringLiteral("#ff7566");

  explicit ValueChangeAnim(const Label& label, const QString& textTemplate = kValue,
                           double displayTime = 0.7)
      : BouncingTextField(label, displayTime), template_(textTemplate) {}

  // Shows gains in gold.
  void setGold() { isGold_ = true; }
  // Returns a text such as "+1.5k", or an empty one for 0.
  static QString format(std::int64_t value, const QString& textTemplate = kValue);
  // Does nothing for 0.
  void showValueChange(std::int64_t change);

 private:
  const QString template_;
  bool isGold_ = false;
};

}  // namespace der2::assets
