#pragma once

#include "client/common/Names.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/InputEvents.h"
#include "platform/TextField.h"

namespace der2::gameElements {

// A field that shows a hint while it is empty. Sends "change", and "submit" for Enter.
class SmartInput : public devlib::display::ViewController<platform::TextField> {
 public:
  inline static const QString SUBMIT = QStringLiteral("submit");

  SmartInput(const Ref<platform::TextField>& textfield, const QString& defaultText);

  platform::TextField* textfield() const { return &view(); }
  // Returns the hint while that is shown.
  QString text() const { return textfield()->text(); }
  bool isEmpty() const { return text().isEmpty() || text() == hint_; }
  void setDefault() { textfield()->setText(hint_); }
  void setEmpty() { textfield()->setText(QString()); }

 protected:
  void setUp() override;
  void tearDown() override;

 private:
  void onFocusIn();
  void onFocusOut();
  void onKey(const platform::KeyEvent& event);
  void passOn() { dispatchEvent("change"); }

  QString hint_;
  Weak<platform::Stage> typedOn_;
};

}  // namespace der2::gameElements
