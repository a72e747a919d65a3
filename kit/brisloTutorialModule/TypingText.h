#pragma once

#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/Clock.h"

namespace kit::brisloTutorialModule {

// Types its text character by character, with a pause after each full stop.
class TypingText : public guiModule::gui::GuiElement {
 public:
  using Label = guiModule::gui::GuiTextQuick;
  inline static const QString COMPLETE_TYPING = QStringLiteral("TypingEvent.COMPLETE_TYPING");

  // A character appears every 20 ms times `timeScale`.
  explicit TypingText(const QString& text, std::uint32_t timeScale = 5,
                      std::uint32_t size = Label::kDefault, std::uint32_t color = Label::kDefault,
                      const QString& font = {}, const QString& id = {});

  void startTyping();
  void setTextType(const QString& text);
  // Stops typing and clears the text, without an event.
  void reset();
  bool isTyping() const { return isTyping_; }
  // The width in screen pixels at which lines break.
  void setMaxWidth(double width) { label_->setMaxWidth(width); }
  void setFont(const QString& font) { label_->setTextFont(font); }
  void setColor(std::uint32_t color) { label_->setTextColor(color); }
  void setSize(std::uint32_t size) { label_->setTextSize(size); }
  void destroy() override;

 private:
  void typeNext();

  QString text_;
  const platform::Ref<Label> label_;
  qsizetype next_ = 0;
  const std::uint32_t delay_;
  bool isTyping_ = false;
  platform::TimerHandle timer_ = 0;
};

}  // namespace kit::brisloTutorialModule
