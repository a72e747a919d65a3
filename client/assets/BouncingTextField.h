#pragma once

#include "client/common/Names.h"
#include "client/gameElements/GuiTextField.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"

namespace der2::assets {

// A label that pops in large, bounces to its size, stays for a moment and fades. Its own place is
// the text's middle: to begin with, where that of the label was.
class BouncingTextField : public platform::Container {
 public:
  using Label = Ref<kit::guiModule::gui::GuiTextQuick>;

  // Seconds between the bounce and the fading.
  explicit BouncingTextField(const Label& label, double displayTime = 0.7);

  // Which part of the text lies left of its place: 0 for none, 1 for all; before, half of it.
  void setAnchor(double anchor) { anchor_ = anchor; }
  // In white or, `withColor`, in the colour that the text names.
  void show(const QString& text, bool withColor = false);
  // In gold letters, for winners. They may be larger than the others.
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

// Such a label for a gain or a loss, which is red.
class ValueChangeAnim : public BouncingTextField {
 public:
  inline static const QString kValue = QStringLiteral("{VALUE}");
  // A red that can be read on felt and wood, and belongs to them.
  inline static const QString kLoss = QStringLiteral("#ff7566");

  explicit ValueChangeAnim(const Label& label, const QString& textTemplate = kValue,
                           double displayTime = 0.7)
      : BouncingTextField(label, displayTime), template_(textTemplate) {}

  // Gains are gold from now on.
  void setGold() { isGold_ = true; }
  // "+1.5k"; empty for 0.
  static QString format(std::int64_t value, const QString& textTemplate = kValue);
  // Nothing shows for 0.
  void showValueChange(std::int64_t change);

 private:
  const QString template_;
  bool isGold_ = false;
};

}  // namespace der2::assets
