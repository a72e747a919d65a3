/*
 * Draws texts with the metallic effect: three columns of growing sizes, one per language, and
 * below them a panel with alignments and a shadow. A language stays set for whatever follows, so
 * sizes() sets its own before it draws, and goldPage returns to English for the panel.
 */
#include "client/assets/GlobalAssets.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "pages.h"

using der2::assets::GlobalAssets;
using der2::core::Localization;
using der2::effects::MetalEffect;

namespace {

void gold(Page& page, const QString& text, int size, double x, double y, double width,
          const QString& align = "left", bool shadow = false) {
  // The field is twice as high as the font size and starts 10 above the given y.
  const auto field =
      page.put(GlobalAssets::getNewTextField(size, width, size * 2, align), x, y - 10);
  Localization::setText(field, text, Localization::FONT_FAT);
  MetalEffect::registerText(field, 2, QString(), shadow);
}

void sizes(Page& page, const QString& language, const QString& text, double x) {
  page.speak(language);
  double y = 50;
  for (const int size : {12, 16, 20, 26, 36, 48, 72}) {
    gold(page, text, size, x, y, 370);
    // The step grows with the size: after 12 it is 30.8, so 16 starts at 80.8. The 72 starts at
    // 398.2 and its field ends at 532.2, above the panel at 590.
    y += size * 1.9 + 8;
  }
}

}  // namespace

void goldPage(Page& page) {
  page.heading("Gold texts: 12, 16, 20, 26, 36, 48 and 72 points", 30, 14);
  sizes(page, "english", "Play 1,250", 30);
  sizes(page, "thai", "เล่นที่นี่ 25", 420);
  sizes(page, "chinese_traditional", "開始遊戲 25", 800);
  page.speak("english");
  page.panel("Left, centred and right in their fields, and with a shadow", 30, 590, 1140, 180);
  gold(page, "Left", 30, 30, 600, 360);
  gold(page, "Centred", 30, 420, 600, 360, "center");
  gold(page, "Right", 30, 810, 600, 360, "right");
  gold(page, "With a shadow", 40, 30, 680, 1140, "center", true);
}
