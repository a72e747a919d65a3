/*
 * Renders text fields with the metal effect into a pixel buffer and judges the result by the box
 * of visible pixels and by single colours. The fixture puts one field in a panel, and tests change
 * the field after or before registering it, so both orders must give the effect. A further test,
 * built with the address sanitizer, watches memory while the text changes.
 */
#include <gtest/gtest.h>

#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "client/gameElements/GuiTextField.h"
#include "platform/Numbers.h"
#include "tests/kit/KitRun.h"

#if __has_feature(address_sanitizer)
extern "C" std::size_t __sanitizer_get_current_allocated_bytes();
#endif

using der2::core::Localization;
using der2::effects::MetalEffect;
using der2::gameElements::GuiTextField;
using platform::Container;
using platform::make;
using platform::Ref;

namespace {

class MetalEffectTest : public KitRun {
 protected:
  void SetUp() override {
    KitRun::SetUp();
    stage.addChild(panel);
    field->setWidth(300);
    field->setDefaultFormat({{}, 30, 0, {}, "center", {}});
    field->setX(40);
    panel->addChild(field);
  }
  void write(const QString& text) { Localization::setText(field, text, Localization::FONT_FAT); }
  // Starts fully transparent and draws the whole panel, so the field's position counts and
  // visibleBox() finds just what was drawn.
  Ref<platform::Pixels> picture() const {
    const auto pixels = make<platform::Pixels>(400, 200, true, 0);
    pixels->draw(*panel);
    return pixels;
  }

  const Ref<Container> panel = make<Container>();
  const Ref<GuiTextField> field = make<GuiTextField>();
};

}  // namespace

TEST_F(MetalEffectTest, FollowsItsField) {
  MetalEffect::registerText(field);
  write("Chips");
  const QRect before = picture()->visibleBox();
  // The field starts at 40 and centres its text in a width of 300: 40 + 150 = 190.
  EXPECT_NEAR(before.center().x(), 190, 2);
  field->moveBy(20, 30);
  EXPECT_EQ(picture()->visibleBox(), before.translated(20, 30));
  // The field now starts at 60. Its middle falls from 60 + 150 to 60 + 140, so 10 of the 20 pixels
  // moved remain.
  field->setWidth(280);
  EXPECT_EQ(picture()->visibleBox(), before.translated(10, 30));
  write("Chips and coins");
  EXPECT_GT(picture()->visibleBox().width(), before.width() * 2);
  field->setVisible(false);
  EXPECT_TRUE(picture()->visibleBox().isEmpty());
  field->setVisible(true);
  write("");
  EXPECT_TRUE(picture()->visibleBox().isEmpty());
}

TEST_F(MetalEffectTest, DrawsAGradientInADarkOutline) {
  write("<font size=\"60\">I</font>");
  MetalEffect::registerText(field);
  const Ref<platform::Pixels> pixels = picture();
  const QRect letter = pixels->visibleBox();
  const auto lightness = [&](double height) {
    const int y = letter.top() + platform::toInt(letter.height() * height);
    return int(pixels->pixel(letter.center().x(), y) & 255);
  };
  EXPECT_GT(lightness(0.25), 190);
  EXPECT_GT(lightness(0.25), lightness(0.75) + 60);
  int darkest = 255;
  for (int x = letter.left(); x <= letter.right(); ++x) {
    const std::uint32_t pixel = pixels->pixel(x, letter.center().y());
    // Faint edge pixels are skipped, since their colour says little about the outline.
    if (pixel >> 24 > 200) darkest = std::min(darkest, int(pixel >> 8 & 255));
  }
  EXPECT_LT(darkest, 40);
  // Sizes in the markup, such as 60, grow by 30 %.
  field->setDefaultFormat({{}, 78, 0, {}, {}, {}});
  // Plain text at 78 must be as tall as markup at 60, because 60 x 1.3 = 78.
  write("I");
  EXPECT_EQ(picture()->visibleBox().height(), letter.height());
}

#if __has_feature(address_sanitizer)
TEST_F(MetalEffectTest, TextChangesDoNotLeakMemory) {
  MetalEffect::registerText(field);
  const auto change = [&](int times) {
    for (int i = 0; i < times; ++i) {
      // The texts repeat after 100 changes, so the first 200 fill whatever is kept per text. The
      // next 400 may then add less than 10000 bytes, about 25 a change.
      write(QString::number(1000 + i % 100));
      picture();
    }
    return __sanitizer_get_current_allocated_bytes();
  };
  const auto before = change(200);
  EXPECT_LT(change(400), before + 10000);
}
#endif
