#include "platform/services/MessageBox.h"

#include "platform/Clock.h"
#include "platform/Runtime.h"
#include "platform/TextField.h"

namespace platform {

namespace {

// On a screen of 1200 x 800; it grows with others.
constexpr double kWidth = 520;
constexpr double kMargin = 30;
constexpr double kButtonWidth = 150;
constexpr double kButtonHeight = 54;
constexpr int kFirst = 1000;

Ref<TextField> label(const QString& text, double size, std::uint32_t colour, double width) {
  const Ref<TextField> field = make<TextField>();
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
  graphics().fill(0x000000, 0.6);
  graphics().rect(0, 0, stage.width(), stage.height());
  graphics().endFill();

  const Ref<TextField> words = label(text, 22, 0xf8eed6, kWidth - 2 * kMargin);
  const double height = words->height() + kButtonHeight + 3 * kMargin;
  const double scale = std::min(stage.width() / 1200, stage.height() / 800);
  const Ref<Container> panel = make<Container>();
  panel->setScale(scale);
  panel->setX((stage.width() - kWidth * scale) / 2);
  panel->setY((stage.height() - height * scale) / 2);
  panel->graphics().fill(0x0d3527);
  panel->graphics().line(3, 0xd9a441);
  panel->graphics().roundRect(0, 0, kWidth, height, 40);
  panel->graphics().endFill();
  addChild(panel);
  words->setX(kMargin);
  words->setY(kMargin);
  panel->addChild(words);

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
  body->graphics().fill(number == 0 ? 0x2f8f4e : 0x8f2f2f);
  body->graphics().line(2, 0xffd77a);
  body->graphics().roundRect(0, 0, kButtonWidth, kButtonHeight, 20);
  body->graphics().endFill();
  const Ref<TextField> words = label(text, 22, 0xffffff, kButtonWidth);
  words->setY((kButtonHeight - words->height()) / 2);
  body->addChild(words);
  body->addEventListener("click", callback(this, [this, number] { answer(number); }));
  return body;
}

// What the game brings to the stage meanwhile comes below.
void MessageBox::stayOnTop(const Event& event) {
  const auto* added = event.targetAs<DisplayObject>();
  const bool isBox = dynamic_cast<const MessageBox*>(added);
  if (parent() && !isBox && added->parent() == parent()) parent()->addChild(Ref(this));
}

void MessageBox::onKey(KeyEvent& event) {
  if (event.keyCode() != keys::kBack || !parent()) return;
  event.cancelDefault();
  event.stopNow();
  answer(last_);
}

void MessageBox::answer(int number) {
  const Ref<MessageBox> self(this);
  Runtime::current().stage().holdTaps();
  if (parent()) parent()->removeChild(self);
  if (const Callback answered = std::exchange(answered_, nullptr)) after(0, answered, {number});
}

}  // namespace platform
