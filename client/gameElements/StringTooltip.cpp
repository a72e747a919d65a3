/*
 * Shows a text over a background that is fitted to it. The view comes from a library or is built
 * here, and both kinds are reached by the same child names, so the remaining code treats them
 * alike.
 */
#include "client/gameElements/StringTooltip.h"

#include "client/common/Names.h"
#include "client/core/Localization.h"
#include "platform/ClassRegistry.h"

namespace der2::gameElements {

using core::Localization;
using platform::Container;

namespace {

Ref<Container> plainView() {
  const auto view = make<Container>();
  const auto background = make<Container>();
  background->setName("background");
  background->graphics().fill(0x101820, 0.9);
  background->graphics().roundRect(0, 0, 100, 30, 12);
  const auto label = make<platform::TextField>();
  label->setName("labelTxt");
  label->setX(8);
  label->setY(8);
  label->setDefaultFormat({{}, 18, 0xFFFFFF, {}, {}, {}});
  // The background goes in first, so that the label is drawn over it.
  view->addChild(background);
  view->addChild(label);
  return view;
}

}  // namespace

StringTooltip::StringTooltip(double maxWidth)
    : maxWidth_(maxWidth), view_(as<Container>(platform::create("common.StringTooltipView"))) {
  // A library may bring only a picture, without a field for the text.
  if (!view_ || !view_->childByName("labelTxt") || !view_->childByName("background")) {
    view_ = plainView();
  }
  label_ = view_->childByName<platform::TextField>("labelTxt");
  background_ = view_->childByName<Container>("background");
  label_->setMultiline(true);
  label_->setAutoSize("left");
  // Remembers where the view's design puts the label, as `setData` starts from there each time.
  place_ = {label_->x(), label_->y()};
  addChild(view_);
}

bool StringTooltip::setData(const Value& value) {
  if (!value.isText() || value.toText().isEmpty()) return false;
  label_->setX(place_.x());
  label_->setY(place_.y());
  // Measures on one line first. Wrapping left on from a longer text would distort the width
  // compared below.
  label_->setWordWrap(false);
  Localization::setText(label_, value.toText(), Localization::FONT_FAT);
  if (label_->width() > maxWidth_) {
    label_->setWordWrap(true);
    label_->setWidth(maxWidth_);
  }
  update();
  // In the plain view the label starts at 8, so a label 100 wide gets a background of 117, with 9
  // left on the right.
  background_->setWidth(label_->width() + 17);
  background_->setHeight(label_->height() + 18);
  return true;
}

}  // namespace der2::gameElements
