/*
 * Builds a modal dialog from ordinary display objects: a dimmed sheet over the stage, a centred
 * panel with the text, and a row of buttons. A click, the back key and `dismiss` all end in
 * `answer`, which takes the box off its parent and passes the button's index to the callback on a
 * later turn. The constructor does not show the box; the caller adds it to the stage, and until
 * then `onKey` ignores the back key.
 */
#include "platform/services/MessageBox.h"

#include <numbers>

#include "platform/Clock.h"
#include "platform/Runtime.h"
#include "platform/TextField.h"

namespace platform {

namespace {

// For a screen of 1200 x 800; scaled on others.
constexpr double kWidth = 520;
constexpr double kMargin = 30;
constexpr double kButtonWidth = 150;
constexpr double kButtonHeight = 54;
constexpr int kFirst = 1000;

// Colours of the upper and the lower edge.
using Colours = QList<std::uint32_t>;
const Colours kGround{0x115240, 0x062520};
const Colours kYes{0x46a83c, 0x0c5223};
const Colours kNo{0xe8503f, 0x850c1c};

void drawPlate(Container& plate, const Colours& colours, const QSizeF& size, double corner) {
  plate.graphics().gradientFill(colours, {1, 1}, {0, 255}, {QPointF(), size}, std::numbers::pi / 2);
  plate.graphics().line(3, 0xd9a441);
  plate.graphics().roundRect(0, 0, size.width(), size.height(), corner);
  plate.graphics().endFill();
}

// In the regular built-in font, which every run has.
Ref<TextField> label(const QString& text, double size, std::uint32_t colour, double width) {
  const Ref<TextField> field = make<TextField>();
  field->setEmbeddedFonts(true);
  field->setDefaultFormat({QString(), size, colour, {}, QString("center"), {}});
  field->setMultiline(true);
  field->setWordWrap(true);
  field->setWidth(width);
  field->setAutoSize("left");
  field->setText(text);
  field->setTakesPointer(false);
  return field;
}

}  // namespace

MessageBox::MessageBox(const QString& text, const QStringList& buttons, const Callback& answered)
    : answered_(answered.held()), last_(static_cast<int>(buttons.size()) - 1) {
  Stage& stage = Runtime::current().stage();
  stage.holdTaps();
  stage.addEventListener("keyDown", callback(this, &MessageBox::onKey), false, kFirst);
  stage.addEventListener("added", callback(this, &MessageBox::stayOnTop));
  graphics().fill(0x000000, 0.7);
  graphics().rect(0, 0, stage.width(), stage.height());
  graphics().endFill();

  const Ref<TextField> words = label(text, 26, 0xf8eed6, kWidth - 2 * kMargin);
  // The three margins lie above the text, between the text and the buttons, and below the buttons.
  const double height = words->height() + kButtonHeight + 3 * kMargin;
  // The smaller ratio keeps the panel's proportions and fits its width: a stage of 2400 x 1200
  // gives min(2, 1.5) = 1.5, so the panel is 780 wide and starts at x = 810.
  const double scale = std::min(stage.width() / 1200, stage.height() / 800);
  const Ref<Container> panel = make<Container>();
  panel->setScale(scale);
  panel->setX((stage.width() - kWidth * scale) / 2);
  panel->setY((stage.height() - height * scale) / 2);
  drawPlate(*panel, kGround, {kWidth, height}, 40);
  addChild(panel);
  words->setX(kMargin);
  words->setY(kMargin);
  panel->addChild(words);

  // The same gap goes before, between and after the buttons. Two buttons leave (520 - 300) / 3 =
  // 73.3; three still fit with 17.5, but four need 600 and would overlap.
  const double gap = (kWidth - kButtonWidth * static_cast<double>(buttons.size())) /
                     static_cast<double>(buttons.size() + 1);
  for (int i = 0; i < buttons.size(); ++i) {
    const Ref<Container> body = button(buttons[i], i);
    body->setX(gap + i * (kButtonWidth + gap));
    body->setY(height - kMargin - kButtonHeight);
    panel->addChild(body);
  }
}

Ref<Container> MessageBox::button(const QString& text, int number) {
  const Ref<Container> body = make<Container>();
  body->setHandCursor(true);
  // Only index 0 gets the `kYes` plate, so the agreeing answer has to come first in the list.
  drawPlate(*body, number == 0 ? kYes : kNo, {kButtonWidth, kButtonHeight}, 28);
  const Ref<TextField> words = label(text, 28, 0xffe9b8, kButtonWidth);
  words->applyFormat({.bold = true});
  words->setY((kButtonHeight - words->height()) / 2);
  body->addChild(words);
  body->addEventListener("click", callback(this, [this, number] { answer(number); }));
  return body;
}

// Keeps the box above whatever the game adds to the stage.
void MessageBox::stayOnTop(const Event& event) {
  const auto* added = event.targetAs<DisplayObject>();
  // Boxes are skipped because two open ones would otherwise keep overtaking each other, and
  // because this box must not react to being added again below.
  const bool isBox = dynamic_cast<const MessageBox*>(added);
  if (parent() && !isBox && added->parent() == parent()) parent()->addChild(Ref(this));
}

void MessageBox::onKey(KeyEvent& event) {
  if (event.keyCode() != keys::kBack || !parent()) return;
  event.cancelDefault();
  event.stopNow();
  // With "Yes" and "No" this answers 1; with a single button it answers 0.
  answer(last_);
}

void MessageBox::answer(int number) {
  // Keeps the box alive to the end of the method, as its parent may hold the last other reference.
  const Ref<MessageBox> self(this);
  Runtime::current().stage().holdTaps();
  if (parent()) parent()->removeChild(self);
  // The callback is taken out before it is scheduled, so a second answer, such as `dismiss` after
  // a click, finds nothing to call.
  if (const Callback answered = std::exchange(answered_, nullptr)) after(0, answered, {number});
}

}  // namespace platform
