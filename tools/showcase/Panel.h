#pragma once

#include "kit/guiModule/gui/GuiElement.h"

namespace showcase {

// A small panel with a text and up to three buttons.
class Panel : public kit::guiModule::gui::GuiElement {
 public:
  struct Button {
    QString id;
    QString caption;
    platform::Callback onClick;
  };

  Panel(const QString& text, const QList<Button>& buttons);
};

}  // namespace showcase
