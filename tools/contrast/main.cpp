// Measures the contrast between labels and buttons, with the game's own letters on the packed
// pictures. Fails if a contrast is below 3 : 1.

#include <QFile>
#include <QGuiApplication>
#include <QRegularExpression>
#include <array>
#include <cmath>
#include <cstdio>

#include "client/assets/EmbeddedAssets.h"
#include "client/gameElements/TitledGuiButton.h"
#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/rireveVuredInitiator/Brislo.h"
#include "platform/Pixels.h"
#include "platform/Runtime.h"

using der2::gameElements::TitledGuiButton;
using kit::guiModule::gui::GuiElementAlignmentMethods;
using platform::make;
using platform::Pixels;

namespace {

constexpr double kLeast = 3;
// The luminance that separates the gold of the letters from their dark rims.
constexpr double kGold = 0.3;
// Opaque black has a luminance of 0, so pixels without a letter fall below kGold and are left out
// of the measure.
constexpr std::uint32_t kBlack = 0xff000000;

// The luminance of a pixel, from 0 to 1.
double light(std::uint32_t argb) {
  // Turns one 8-bit sRGB channel into linear light, as the weights below need. 0xff gives 1, but
  // 0x80 gives about 0.22, not a half.
  const auto part = [&](int shift) {
    const double value = (argb >> shift & 0xff) / 255.0;
    return value <= 0.04045 ? value / 12.92 : std::pow((value + 0.055) / 1.055, 2.4);
  };
  return 0.2126 * part(16) + 0.7152 * part(8) + 0.0722 * part(0);
}

// The order of the two does not matter. The result runs from 1 for equal luminances to 21 for
// white on black (1.05 / 0.05), and the added 0.05 keeps the divisor above zero.
double contrast(double one, double two) {
  return (std::max(one, two) + 0.05) / (std::min(one, two) + 0.05);
}

struct Face {
  QString atlas;
  QString name;
  int fontSize;
};

// The buttons in the catalogue that have a label, with its size.
QList<Face> facesOf(const QString& catalogue) {
  static const QRegularExpression size("(\\d+) pt label");
  QFile file(catalogue);
  // An unreadable catalogue looks like an empty one, and main answers both with the usage.
  if (!file.open(QIODevice::ReadOnly)) return {};
  QList<Face> faces;
  for (const QString& line : QString::fromUtf8(file.readAll()).split('\n')) {
    const QStringList cells = line.split('\t');
    // value() gives an empty string for lines with too few cells, which cannot match. A match
    // therefore proves that the cells 1 and 2 exist.
    const auto match = size.match(cells.value(6));
    if (match.hasMatch()) faces += {cells[1], cells[2], match.captured(1).toInt()};
  }
  return faces;
}

// The contrast between the letters, without their dark rims, and what lies under them.
double measure(const Face& face) {
  const double size = kit::guiModule::ScalingFactors::getScaleNum(face.fontSize);
  const auto button = make<TitledGuiButton>(
      face.name, face.atlas,
      TitledGuiButton::Label{.fontSize = static_cast<int>(size),
                             .align = "center",
                             .place = GuiElementAlignmentMethods::PARENT_MIDDLE_CENTER});
  button->setCaption("Play 12");
  // Both pictures have the button's place for their origin, so the same x and y mean the same spot
  // in each.
  const auto letters = make<Pixels>(button->width(), button->height(), true, kBlack);
  letters->draw(*button->label, {.x = button->label->x(), .y = button->label->y()});
  // The label must be drawn before this and the button after it, or the letters would be part of
  // their own ground.
  button->removeChild(button->label);
  const auto ground = make<Pixels>(button->width(), button->height(), true, kBlack);
  ground->draw(*button);

  double lettersLight = 0;
  double groundLight = 0;
  int count = 0;
  for (int y = 0; y < letters->height(); ++y) {
    for (int x = 0; x < letters->width(); ++x) {
      const double own = light(letters->pixel(x, y));
      // Rims and soft edges are darker than this. The ground is summed at the same pixels that
      // count as letters, not over the whole button.
      if (own < kGold) continue;
      lettersLight += own;
      groundLight += light(ground->pixel(x, y));
      ++count;
    }
  }
  // Compares the two averages: 0.6 on 0.1 gives 0.65 / 0.15, about 4.3. Without any bright pixel
  // the result is 0, which main counts as weak.
  return count > 0 ? contrast(lettersLight / count, groundLight / count) : 0;
}

}  // namespace

int main(int argc, char** argv) {
  // Has to come before the application object, which chooses its platform when it is built.
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QGuiApplication application(argc, argv);
  const QList<Face> faces = facesOf(application.arguments().value(1));
  if (faces.isEmpty()) {
    std::fputs("contrast CATALOGUE\n  Measures the labels of the buttons that it lists.\n", stderr);
    return 2;
  }
  platform::Runtime runtime({.steppedClock = true});
  bool ready = false;
  kit::rireveVuredInitiator::Brislo::init(&runtime.stage(), "settings.xml",
                                          platform::callback([&] { ready = true; }), "CUSTOM",
                                          {"BrisloGuiModule"});
  // The settings arrive through the callback while the clock is stepped, and measuring needs their
  // scaling factors. Without them the program ends with 1, as it does for a weak label.
  if (!runtime.stepUntil([&] { return ready; })) return 1;
  der2::assets::EmbeddedAssets::init();
  int weak = 0;
  for (const Face& face : faces) {
    const double found = measure(face);
    if (found < kLeast) ++weak;
    std::printf("%4.1f%s  %s/%s\n", found, found < kLeast ? " weak" : "     ",
                qPrintable(face.atlas), qPrintable(face.name));
  }
  return weak > 0 ? 1 : 0;
}
