#pragma once

#include <limits>

#include "kit/guiModule/gui/GuiElement.h"

namespace kit::guiModule::gui {

// A text in a single format, usually rendered once into a picture. Sizes are in design pixels. Each
// setter redraws the text, so call them on changes, not every frame.
class GuiTextQuick : public GuiElement {
 public:
  static constexpr std::uint32_t kDefault = Settings::kDefault;
  // The stroke colour for a text without a stroke.
  static constexpr std::uint32_t kNoStroke = Settings::kDefault;
  inline static const QString ALIGN_CENTER = QStringLiteral("center");
  inline static const QString ALIGN_LEFT = QStringLiteral("left");
  inline static const QString ALIGN_RIGHT = QStringLiteral("right");

  explicit GuiTextQuick(const QString& txt = {}, std::uint32_t fSize = kDefault,
                        std::uint32_t fColor = kDefault, const QString& fName = {},
                        std::uint32_t strokeColor = kNoStroke, double strokeThickness = 1,
                        const QString& id = {}, bool bitmapCaching = true, bool selectable = false);

  const QString& text() const { return text_; }
  void setText(const QString& text);
  void appendText(const QString& text);
  const QString& htmlText() const { return html_; }
  void setHtmlText(const QString& html);
  // Replaces font, size and colour. An empty value restores them.
  void setTextFormat(const std::optional<platform::TextFormat>& format);

  std::uint32_t size() const { return designSize_; }
  void setTextSize(std::uint32_t size);
  std::uint32_t textColor() const { return color_; }
  void setTextColor(std::uint32_t color);
  const QString& textFont() const { return font_; }
  void setTextFont(const QString& font);
  bool bold() const { return bold_; }
  void setBold(bool bold);
  std::uint32_t strokeColor() const { return strokeColor_; }
  void setStrokeColor(std::uint32_t color);
  void setStrokeThickness(std::uint32_t thickness);
  // Only stored: players cannot select text.
  bool selectable() const { return selectable_; }
  void setSelectable(bool selectable);
  bool bitmapCaching() const { return bitmapCaching_; }
  void setBitmapCaching(bool caching);
  // The width in screen pixels at which lines break; NaN for none.
  double maxWidth() const { return maxWidth_; }
  void setMaxWidth(double width);
  const QString& textAlignment() const { return alignment_; }
  void setTextAlignment(const QString& alignment);

  // The text field. Null if the text is shown as a picture without a stroke.
  const platform::Ref<platform::TextField>& textField() const { return field_; }
  // The blank height that is cut off above a stroked text. Add it to y to align texts in a row.
  double cutAbove() const { return cutAbove_; }
  void hide() { setVisible(false); }
  void show() { setVisible(true); }
  void destroy() override;

 protected:
  // The text in the player's language, or the text itself if it has no translation.
  virtual QString localised(const QString& text) const;

 private:
  template <class T>
  void change(T& field, const T& value) {
    field = value;
    draw();
  }
  void draw();
  void fillField();
  void showStroked();

  platform::Ref<platform::TextField> field_;
  std::uint32_t designSize_;
  std::uint32_t fontSize_;
  std::uint32_t color_;
  QString font_;
  std::uint32_t strokeColor_;
  std::uint32_t glowSize_;
  bool bold_ = false;
  QString text_;
  QString html_;
  bool bitmapCaching_;
  bool selectable_;
  QString alignment_ = ALIGN_LEFT;
  double maxWidth_ = std::numeric_limits<double>::quiet_NaN();
  std::optional<platform::TextFormat> format_;
  bool blank_ = false;
  double cutAbove_ = 0;
};

}  // namespace kit::guiModule::gui
