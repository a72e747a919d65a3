#include <gtest/gtest.h>

#include "../../kit/KitRun.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "client/gameElements/GuiTextField.h"
#include "platform/Numbers.h"

#ifdef __SANITIZE_ADDRESS__
extern "C" std::size_t __sanitizer_get_current_allocated_bytes();
#endif

using der2::core::Localization;
using der2::effects::MetalEffect;
using der2::gameElements::GuiTextField;
using platform::Container;
using platform::make;
using platform::Ref;
using platform::Weak;

namespace {

// A field between two other children of a panel.
class MetalEffectTest : public KitRun {
 protected:
  void SetUp() override {
    KitRun::SetUp();
    stage.addChild(panel);
    field->setWidth(300);
    field->setDefaultFormat({{}, 30, 0, {}, "center", {}});
    field->setX(40);
    panel->addChild(box(1, 1));
    panel->addChild(field);
    panel->addChild(box(1, 1));
  }
  void write(const QString& text) { Localization::setText(field, text, Localization::FONT_FAT); }
  Ref<MetalEffect> gold() const { return platform::as<MetalEffect>(panel->childAt(1)); }
  Ref<platform::Bitmap> picture() const {
    return platform::as<platform::Bitmap>(gold()->childAt(0));
  }

  const Ref<Container> panel = make<Container>();
  Ref<GuiTextField> field = make<GuiTextField>();
};

}  // namespace

TEST_F(MetalEffectTest, StandsInTheFieldsPlaceWhileThereIsAText) {
  MetalEffect::registerText(field);
  write("Chips");
  ASSERT_TRUE(gold());
  EXPECT_FALSE(field->parent());
  EXPECT_EQ(gold()->x(), 40);
  EXPECT_NEAR(picture()->x() + picture()->width() / 2, 150, 2);
  write("");
  EXPECT_EQ(panel->childCount(), 2);
  write("Coins");
  ASSERT_TRUE(gold());
  field->setVisible(false);
  field->dispatchEvent(MetalEffect::VISIBLE_CHANGED);
  EXPECT_FALSE(gold()->visible());
  // Its owner puts the field somewhere else.
  panel->addChild(field);
  EXPECT_EQ(panel->childCount(), 3);
  EXPECT_TRUE(platform::as<MetalEffect>(panel->childAt(2)));
}

TEST_F(MetalEffectTest, ShinesFromLightToDarkInADarkOutline) {
  write("<font size=\"60\">I</font>");
  MetalEffect::registerText(field);
  const Ref<platform::Pixels> pixels = picture()->pixels();
  const auto lightness = [&](double height) {
    return pixels->pixel(pixels->width() / 2, platform::toInt(pixels->height() * height)) >> 8 &
           255;
  };
  EXPECT_GT(lightness(0.25), 220);
  EXPECT_GT(lightness(0.25), lightness(0.75) + 60);
  const double middle = pixels->height() / 2.0;
  int darkest = 255;
  for (int x = 0; x < pixels->width(); ++x) {
    const std::uint32_t pixel = pixels->pixel(x, platform::toInt(middle));
    if (pixel >> 24 > 200) darkest = std::min(darkest, int(pixel >> 8 & 255));
  }
  EXPECT_LT(darkest, 40);
  // Explicit sizes grow by three tenths.
  field->setDefaultFormat({{}, 78, 0, {}, {}, {}});
  write("I");
  EXPECT_EQ(picture()->height(), pixels->height());
}

TEST_F(MetalEffectTest, OneEffectServesAFieldAndEndsWithIt) {
  write("Chips");
  MetalEffect::registerText(field);
  field->setX(70);
  MetalEffect::registerText(field);
  EXPECT_EQ(panel->childCount(), 3);
  EXPECT_EQ(gold()->x(), 70);
  const Weak<MetalEffect> effect(gold().get());
  Weak<platform::Bitmap> before(picture().get());
  write("Coins");
  EXPECT_FALSE(before) << "the former picture is kept";
  panel->removeChildren();
  field = nullptr;
  EXPECT_FALSE(effect);
}

#ifdef __SANITIZE_ADDRESS__
// Even while nobody looks at the screen.
TEST_F(MetalEffectTest, ChangesLeaveMemoryWhereItWas) {
  MetalEffect::registerText(field);
  const auto change = [&](int times) {
    for (int i = 0; i < times; ++i) write(QString::number(1000 + i % 100));
    return __sanitizer_get_current_allocated_bytes();
  };
  const auto before = change(200);
  EXPECT_LT(change(400), before + 10000);
}
#endif
