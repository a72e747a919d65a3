/*
 * Draws headings and panels on a stage with the game's own fonts, styles and texts. The
 * constructor paints the background and loads English; speak() replaces the language for what is
 * made afterwards, so it should come before the text that needs it.
 */
#include "Page.h"

#include "client/common/AbstractProxy.h"
#include "client/core/Localization.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/Bundle.h"
#include "platform/Json.h"
#include "platform/net/Address.h"

using der2::core::Localization;
using kit::guiModule::gui::GuiTextQuick;
using platform::make;
using platform::Value;

Page::Page(platform::Stage& stage) : stage_(stage) {
  const QRectF all(0, 0, stage.width(), stage.height());
  // 1.5708 is a quarter turn in radians, so the colours change from top to bottom.
  stage.graphics().gradientFill({0x2a7a5a, 0x123f31}, {1, 1}, {0, 255}, all, 1.5708);
  stage.graphics().rect(0, 0, all.width(), all.height());
  stage.graphics().endFill();
  speak("english");
}

double Page::scaled(double design) { return kit::guiModule::ScalingFactors::getScaleNum(design); }

void Page::speak(const QString& language) const {
  const QString folder = "static/loc/" + language;
  make<platform::Bundle>()->read(
      platform::readResource(folder + "/fonts.bundle").value_or(QByteArray()),
      platform::Bundle::Space::Application);
  const auto styles = Localization::styleSheet();
  // The style sheet is shared, so rules of the previous language would stay in force if they
  // weren't cleared first.
  styles->clear();
  styles->parse(platform::readResourceText(folder + "/text.css").value_or(QString()));
  const Value texts =
      platform::json::parse(platform::readResource("texts/" + language + ".json").value_or("{}"));
  platform::Facade::getInstance("Core/Core0")
      ->registerProxy(make<der2::common::AbstractProxy>(
          Localization::PROXY_NAME, make<Localization>(texts, language, language, nullptr)));
}

void Page::heading(const QString& text, double x, double y) {
  put(make<GuiTextQuick>(text, 15, 0xe8cf8a, "_KozGoPro_Heavy"), x, y);
}

platform::Ref<platform::Container> Page::panel(const QString& title, double x, double y,
                                               double width, double height) {
  // The title stands above the panel: with y = 100 it is placed at 74.
  heading(title, x, y - 26);
  const auto panel = put(make<platform::Container>(), x, y);
  panel->graphics().fill(0x0b2c22, 0.6);
  panel->graphics().rect(0, 0, scaled(width), scaled(height));
  panel->graphics().endFill();
  return panel;
}
