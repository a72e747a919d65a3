/*
 * Builds the row of combination buttons, fits a name into each and spaces the visible ones evenly.
 * A button is visible exactly while it holds a combination. Changing that doesn't move its
 * neighbours, so call `layOut` once after a round of `setCombination` calls.
 */
#include "client/gameTable/view/CombinationsAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "client/gameTable/view/TableLines.h"
#include "platform/Text.h"

namespace der2::gameTable {

using core::Localization;

namespace {
constexpr double kLabelWidth = 106;
}

CombinationListItemAssets::CombinationListItemAssets()
    : GuiBitmap("card ranks/btn2", assets::EmbeddedAssets::TABLESCREEN_ASSETS0_ATLAS),
      label_(assets::GlobalAssets::getNewTextField(24, 120, 60, "center")) {
  setHandCursor(true);
  // Extends the tap area down to the edge of the screen.
  graphics().fill(0, 0);
  graphics().rect(0, 0, width(), s(75));
  label_->setMultiline(true);
  label_->metaData = gameElements::GuiTextField::MetaData{.middle = true};
  effects::MetalEffect::registerText(label_, 2, {}, true);
  addChild(label_);
  setVisible(false);
}

void CombinationListItemAssets::setName(const QString& markup) {
  // Removes the markup, then escapes the plain text again, because the "<br>" added below makes
  // the result markup.
  const QString name = platform::escapeHtml(platform::plainText(markup));
  // Starts at 1 so that a leading blank doesn't produce an empty first line. "Full House" becomes
  // "Full<br>House" in size 22; a name without a blank stays on one line in size 24.
  const qsizetype blank = name.indexOf(u' ', 1);
  const QString text = blank < 0 ? name : name.first(blank) + "<br>" + name.sliced(blank + 1);
  const double size = blank < 0 ? 24 : 22;
  write(text, size);
  // Measures the text just written and, if it is too wide, shrinks the font in proportion: 127.2
  // design pixels against 106 give 1.2, so size 24 becomes 20.
  const double tooWide = label_->textWidth() / s(kLabelWidth);
  if (tooWide > 1) write(text, size / tooWide);
}

void CombinationListItemAssets::write(const QString& text, double size) {
  platform::TextFormat format = label_->defaultFormat();
  format.size = s(size);
  format.leading = -s(7);
  label_->setDefaultFormat(format);
  // Clear the text first: a format applies only to new text, and the same text is not set again.
  Localization::setText(label_, QString(), Localization::FONT_FAT);
  Localization::setText(label_, text, Localization::FONT_FAT);
}

void CombinationListItemAssets::setCombination(const Ref<Combination>& combination) {
  combination_ = combination;
  setVisible(combination != nullptr);
}

CombinationsAssets::CombinationsAssets() {
  // The number of buttons is fixed here. They start hidden and are reused, not created anew, as
  // offers change.
  for (int i = 0; i < TableLines::kKinds; ++i) {
    items += make<CombinationListItemAssets>();
    addChild(items.last());
  }
}

void CombinationsAssets::layOut() {
  const double step = s(TableLines::kKindWidth + TableLines().kindGap);
  const auto shown = std::ranges::count_if(items, &CombinationListItemAssets::visible);
  // Centres the row of left edges on 0: one button is at 0, three are at -step, 0 and step, four
  // begin at -1.5 steps. With none visible, the value goes unused.
  double x = -step * static_cast<double>(shown - 1) / 2;
  for (const Item& item : items) {
    if (!item->visible()) continue;
    // Rounds only the position, not `x`, so that rounding errors don't add up along the row.
    item->setX(std::floor(x));
    x += step;
  }
}

}  // namespace der2::gameTable
