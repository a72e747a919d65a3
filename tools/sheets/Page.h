#pragma once

#include "kit/guiModule/GuiModuleSettings.h"

// A picture for people to look at. Places and sizes are design pixels, as in the game's layouts.
class Page {
 public:
  explicit Page(platform::Stage& stage);

  platform::Stage& stage() const { return stage_; }
  static double scaled(double design);
  // Sets the language of the texts and fonts that follow; English by default.
  void speak(const QString& language) const;

  template <class T>
  platform::Ref<T> put(const platform::Ref<T>& object, double x, double y) {
    stage_.addChild(object);
    object->setX(scaled(x));
    object->setY(scaled(y));
    return object;
  }
  void heading(const QString& text, double x, double y);
  // A darker field with a heading above it.
  platform::Ref<platform::Container> panel(const QString& title, double x, double y, double width,
                                           double height);

 private:
  platform::Stage& stage_;
};
