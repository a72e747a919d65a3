/*
 * Shows the kit's own widgets on one page: texts, buttons, a scroller, scroll bars and pictures
 * with an animation. Each helper fills one area, and widgetsPage calls them in turn. The scroller
 * is handed back to widgetsPage, which flings it at the very end, since the fling moves the clock
 * that the whole page shares. put() scales positions but not sizes, so sizes are scaled here where
 * a widget is given stage pixels.
 */
#include "client/assets/EmbeddedAssets.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"
#include "kit/guiModule/gui/buttons/GuiOnOffButton.h"
#include "kit/guiModule/gui/scrollers/GuiScrollBar.h"
#include "kit/guiModule/gui/scrollers/GuiScroller.h"
#include "kit/guiModule/gui/text/GuiInputText.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "pages.h"
#include "platform/Runtime.h"

using namespace kit::guiModule;
using namespace kit::guiModule::gui;
using der2::assets::EmbeddedAssets;
using platform::make;
using platform::Ref;
using textures::AssetsManager;

namespace {

// These are references to the names in EmbeddedAssets, not copies, so they do not depend on the
// order in which globals of different files are constructed.
const QString& kRegular = EmbeddedAssets::KOZGOPRO_REGULAR;
const QString& kHeavy = EmbeddedAssets::KOZGOPRO_HEAVY;
const QString& kDialogs = EmbeddedAssets::DIALOGS_ASSETS0_ATLAS;
const QString& kLoading = EmbeddedAssets::LOADING_ANIM_ATLAS;

void texts(Page& page) {
  page.heading("Texts", 40, 24);
  page.put(make<GuiTextQuick>("Plain, 25", 25, 0xffffff, kRegular), 40, 50);
  double y = 90;
  // The label shows the thickness as QString::number writes it, so 1.0 reads "Stroke 1". The lines
  // stand at 90, 132, 174 and 216, which leaves room for the wrapped text at 268.
  for (const double thickness : {0.5, 1.0, 2.0, 3.0}) {
    page.put(make<GuiTextQuick>("Stroke " + QString::number(thickness), 28, 0xffe08a, kHeavy,
                                0x5a2c00, thickness),
             40, y);
    y += 42;
  }
  const auto wrapped =
      make<GuiTextQuick>("Breaks at its width and stands in the middle", 20, 0xffffff, kRegular);
  wrapped->setTextAlignment(GuiTextQuick::ALIGN_CENTER);
  // The width is passed in stage pixels, hence the scaling, while the input below is given its 240
  // unscaled.
  wrapped->setMaxWidth(Page::scaled(240));
  page.put(wrapped, 40, 268);
  const auto input = make<GuiInputText>(240, 22, 0x222222, kRegular, true,
                                        GuiTextBoarderDesc{0xf4ecd8, 0xffffff, 0});
  input->setText("Typed text");
  page.put(input, 40, 350);
}

void buttons(Page& page) {
  page.heading("Buttons: on, disabled, two states", 40, 410);
  // Makes buttons that differ in their text alone, so that the disabled one can be compared with
  // the other. The click does nothing.
  const auto button = [](const QString& text) {
    return make<GuiButtonWithBackground>(AssetsManager::getImg("bonus/btn", kDialogs),
                                         platform::callback([] {}), QString(), text, 24, 0xffffff,
                                         kHeavy, 0x12351f);
  };
  page.put(button("Play"), 40, 440);
  page.put(button("Disabled"), 40, 512)->setEnable(false);
  for (const bool on : {true, false}) {
    page.put(make<GuiOnOffButton>(AssetsManager::getImg("bonus/sharecheck", kDialogs),
                                  AssetsManager::getImg("bonus/sharebox", kDialogs), nullptr,
                                  nullptr, QString(), on),
             on ? 40 : 100, 590);
  }
  page.put(AssetsManager::getGuiImg("bonus/x", kDialogs), 160, 580);
}

// The panel is added first and so lies behind the scroller, which has the same place and size. The
// 40 rows of 46 make 1,840 design pixels against a visible height of 440, enough for a fling to go
// on for a while.
Ref<GuiScroller> scroller(Page& page) {
  page.panel("Scroller, in mid-fling", 340, 50, 300, 440);
  const auto scroller = page.put(make<GuiScroller>(Page::scaled(300), Page::scaled(440)), 340, 50);
  for (int i = 1; i <= 40; ++i) {
    const auto row = make<GuiElement>();
    // Odd and even rows differ in colour, so that the movement of the list can be seen by its
    // stripes.
    row->graphics().fill(i % 2 ? 0x1f6b50 : 0x24795b);
    row->graphics().rect(0, 0, Page::scaled(300), Page::scaled(46));
    const auto name = make<GuiTextQuick>("Row " + QString::number(i), 20, 0xffffff, kRegular);
    name->setX(Page::scaled(14));
    name->setY(Page::scaled(8));
    row->addChild(name);
    scroller->submitItem(row);
  }
  // Rows and scroll bar are handed over before build() is called. The cast cuts off any fraction
  // of the scaled width.
  scroller->autoCreateScrollbar(static_cast<std::uint32_t>(Page::scaled(22)));
  scroller->build();
  return scroller;
}

// Flings the list upwards, and stops the clock while it is still moving.
void fling(GuiScroller& scroller) {
  // The scroller must already be on the stage, since its stage is dereferenced here.
  platform::Stage& stage = *scroller.stage();
  // The pointer goes down at 350 and moves up in five steps of 50, so it is released at 100, still
  // within the height of 440.
  const QPointF from = scroller.toStage({Page::scaled(100), Page::scaled(350)});
  QPointF at = from;
  stage.pointerDown(at);
  for (int i = 1; i <= 5; ++i) {
    // Time has to pass between the moves, or the drag would have a distance but no speed. Here it
    // covers 250 design pixels in 5 * 34 = 170 units of the clock.
    platform::Runtime::current().step(34);
    at = from - QPointF(0, Page::scaled(50 * i));
    stage.pointerMove(at);
  }
  stage.pointerUp(at);
  // Lets the list run on after the release, but not to its end, so the picture catches it between
  // two positions.
  platform::Runtime::current().step(200);
}

void bars(Page& page) {
  page.heading("Scroll bars: preset, in gold, disabled", 340, 510);
  page.put(make<GuiScrollBar>(Page::scaled(300), Page::scaled(22)), 340, 540)
      ->setCurrentPosition(40);
  // Replaces the colours of the preset for the second bar, which is also higher than the others,
  // 28 instead of 22.
  const GuiScrollBarConfig gold(0xf2d27a, 0x8a5f14);
  page.put(make<GuiScrollBar>(Page::scaled(300), Page::scaled(28), true, gold), 340, 580)
      ->setCurrentPosition(80);
  page.put(make<GuiScrollBar>(Page::scaled(300), Page::scaled(22)), 340, 626)->setEnable(false);
}

void pictures(Page& page) {
  page.panel("Pictures of an atlas", 720, 50, 440, 440);
  page.put(AssetsManager::getGuiImg("bonus/image1", kDialogs), 740, 70);
  page.put(AssetsManager::getGuiImg("bonus/image3", kDialogs), 880, 240);
  const Bounds box(0, Page::scaled(120), 0, Page::scaled(80));
  page.put(
      AssetsManager::getGuiImg("bonus/image2", kDialogs, AssetsManager::kDefault, false, 0, 0, box),
      1000, 80);
  page.heading("Animation: playing, and its frames", 720, 510);
  page.put(GuiAnimationSheet::fromSingleAtlas("loading", kLoading), 720, 550)->play();
  // The same animation once more as single textures, requested at half the scaling factor so that
  // many frames find room.
  const auto frames = AssetsManager::getAnimationSequence("loading", kLoading, true,
                                                          GuiModuleSettings::SCALING_FACTOR() / 2);
  // Eight frames to a row, 42 apart: frame 9 is in column 1 of row 1, at 862 and 582.
  for (int i = 0; i < frames.size(); ++i) {
    page.put(make<platform::Bitmap>(frames[i]), 820 + 42 * (i % 8), 540 + 42 * (i / 8));
  }
}

}  // namespace

void widgetsPage(Page& page) {
  texts(page);
  buttons(page);
  const Ref<GuiScroller> list = scroller(page);
  bars(page);
  pictures(page);
  // Comes last because it steps the clock by 370 in all, which also carries on the animation
  // started in pictures(). Anything added after it would miss that time.
  fling(*list);
}
