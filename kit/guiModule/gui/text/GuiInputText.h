/*
 * Declares an input element made of a platform text field and a background box. Layout values are
 * kept as members, and `redraw` copies them to the field, whereas `text` reads what the field
 * holds at the moment. Derived classes can extend `redraw` and the focus handlers, which are
 * virtual.
 */
#pragma once

#include "kit/guiModule/gui/GuiElement.h"

namespace kit::guiModule::gui {

// The regular colour fills the box without focus. The focus colour and the outline appear only
// while the field has the focus.
struct GuiTextBoarderDesc {
  std::uint32_t regularBorderColor = 0xFFFFFF;
  std::uint32_t focusBorderColor = 0xFFFFFF;
  std::uint32_t outlineColor = 0x000000;
};

// An input field, with or without a background that shows the focus. A redraw replaces what was
// typed by the text from the last `setText`.
class GuiInputText : public GuiElement {
 public:
  // `textFieldWidth` is scaled and includes the side margin of a bordered field, but
  // `borderHeight` is used unscaled. NaN lets the height follow the font.
  explicit GuiInputText(double textFieldWidth = 150, std::uint32_t fSize = Settings::kDefault,
                        std::uint32_t fColor = Settings::kDefault, const QString& fName = {},
                        bool showBorder = false, const GuiTextBoarderDesc& borderDesc = {},
                        const QString& id = {},
                        double borderHeight = std::numeric_limits<double>::quiet_NaN());

  const platform::Ref<platform::TextField>& textField() const { return field_; }
  QString text() const;
  void setText(const QString& text);
  const QString& textAlign() const { return align_; }
  void setTextAlign(const QString& align);
  // The scaled width without the side margin. If scaling changes nothing, 150 with a margin of 25
  // gives 125.
  double wdt() const { return fieldWidth_; }
  void setWdt(double width);
  std::uint32_t size() const { return designSize_; }
  void setSize(std::uint32_t size);
  // Goes straight to the field and survives a `redraw`, which does not touch this limit.
  void setMaxChars(int count) { field_->setMaxChars(count); }
  void setDisplayAsPassword(bool password) { field_->setPassword(password); }
  void setColor(std::uint32_t color);
  void setMultiline(bool multiline);
  void setBackgroundColor(std::uint32_t color);
  double resizeHeight() const { return field_->height(); }
  void setResizeHeight(double height);

  // Take the focus and show the soft keyboard, or give up the focus.
  void forceFocusIn();
  void clearforceFocusIn();
  void destroy() override;

 protected:
  virtual void redraw();
  virtual void onFocusIn(platform::Event& event);
  virtual void onFocusOut(platform::Event& event);

 private:
  platform::TextFormat format() const;
  void drawBackground(bool focused);
  void passOn(platform::Event& event);

  platform::Ref<platform::TextField> field_;
  platform::Ref<platform::Container> background_;
  platform::Ref<platform::Container> textLayer_;
  std::uint32_t designSize_;
  double fontSize_;
  std::uint32_t color_;
  QString font_;
  GuiTextBoarderDesc colours_;
  QString text_;
  QString align_;
  bool showsBackground_;
  // Must stay declared before `fieldWidth_`, whose initialiser subtracts it.
  int sideMargin_;
  double fieldWidth_;
  // NaN while the height follows the font.
  double fieldHeight_;
  bool multiline_ = false;
};

}  // namespace kit::guiModule::gui
