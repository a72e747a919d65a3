// Draws every widget of the kit on one picture, for people to look at.
//
//   widgets OUT.png [WIDTH HEIGHT]

#include <QFile>
#include <QGuiApplication>
#include <QImage>
#include <cstdio>

#include "kit/guiModule/gui/alignment/GuiElementAlignmentMethods.h"
#include "kit/guiModule/gui/animations/GuiAnimationSheet.h"
#include "kit/guiModule/gui/buttons/GuiOnOffButton.h"
#include "kit/guiModule/gui/scrollers/GuiScrollBar.h"
#include "kit/guiModule/gui/scrollers/GuiScroller.h"
#include "kit/guiModule/gui/text/GuiInputText.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "kit/rireveVuredInitiator/Brislo.h"
#include "kit/utils/ShapeFactory.h"
#include "platform/Runtime.h"

using namespace kit::guiModule;
using namespace kit::guiModule::gui;
using kit::utils::ShapeFactory;
using platform::callback;
using platform::make;
using platform::Ref;

namespace {

const QString kFont = QStringLiteral("_KozGoPro_Regular");
const QString kHeavy = QStringLiteral("_KozGoPro_Heavy");
const platform::Callback kNothing = callback([] {});

// Turns design pixels into stage pixels. Sheet::put() does this for places, but sizes of shapes
// and boxes must be scaled by the caller; font sizes are passed as they are.
double scaled(double value) { return ScalingFactors::getScaleNum(value); }

// Fills the stage with one group of widgets per method, at fixed design places. The methods only
// build, without letting time pass; finish() comes last and runs the clock.
class Sheet {
 public:
  // Painted on the stage's own graphics, so it lies behind all children.
  explicit Sheet(platform::Stage& stage) : stage_(stage) {
    stage.graphics().fill(0x17503c);
    stage.graphics().rect(0, 0, stage.width(), stage.height());
  }

  // Returns the object with its own type, so a call such as setEnable() can follow at once.
  template <class T>
  Ref<T> put(const Ref<T>& object, double x, double y) {
    stage_.addChild(object);
    object->setX(scaled(x));
    object->setY(scaled(y));
    return object;
  }

  void labels() {
    put(make<GuiTextQuick>("A plain label, 25", 25, 0xffffff, kFont), 40, 60);
    put(make<GuiTextQuick>("Heavy, with a stroke", 30, 0xffe08a, kHeavy, 0x5a2c00, 3), 40, 100);
    const auto wrapped = make<GuiTextQuick>(
        "A text that breaks at its width and stands in the middle", 20, 0xffffff, kFont);
    wrapped->setTextAlignment(GuiTextQuick::ALIGN_CENTER);
    // Narrow enough to force line breaks, without which the centring could not be seen.
    wrapped->setMaxWidth(scaled(260));
    put(wrapped, 40, 150);
    const auto input = make<GuiInputText>(260, 22, 0x222222, kFont, true,
                                          GuiTextBoarderDesc{0xf4ecd8, 0xffffff, 0});
    input->setText("Typed text");
    put(input, 40, 250);
  }

  void buttons() {
    // Makes a new shape on each call, so no two buttons share a background.
    const auto face = [](std::uint32_t colour) {
      return ShapeFactory::customRoundRect(scaled(200), scaled(60), scaled(16), colour, 0xffd77a, 1,
                                           1, 2, {true, true, true, true});
    };
    const auto button = [&](const QString& text, std::uint32_t colour) {
      return make<GuiButtonWithBackground>(face(colour), kNothing, QString(), text, 24, 0xffffff,
                                           kHeavy, 0x202020);
    };
    put(button("Play", 0x2f8f4e), 40, 330);
    put(button("Disabled", 0x777777), 40, 410)->setEnable(false);
    put(make<GuiOnOffButton>(face(0x2f8f4e), face(0x8f2f2f)), 40, 490);
    put(make<GuiOnOffButton>(face(0x2f8f4e), face(0x8f2f2f), nullptr, nullptr, QString(), false),
        40, 570);
  }

  // 40 rows, thrown upwards and still moving when the picture is taken.
  void scroller() {
    const auto scroller = put(make<GuiScroller>(scaled(280), scaled(420)), 380, 60);
    // Paints the scroller's area on the stage behind it. x() and y() have been scaled by put()
    // already, so only the size is scaled here.
    stage_.graphics().fill(0x0d3527);
    stage_.graphics().rect(scroller->x(), scroller->y(), scaled(280), scaled(420));
    for (int i = 1; i <= 40; ++i) {
      const auto row = make<GuiElement>();
      // Odd rows get one shade and even rows the other, so the edges between rows can be seen.
      row->graphics().fill(i % 2 ? 0x1f6b50 : 0x24795b);
      row->graphics().rect(0, 0, scaled(280), scaled(46));
      const auto name = make<GuiTextQuick>("Row " + QString::number(i), 20, 0xffffff, kFont);
      name->setX(scaled(14));
      name->setY(scaled(8));
      row->addChild(name);
      scroller->submitItem(row);
    }
    scroller->autoCreateScrollbar();
    scroller->build();
    // Only stored here and run by finish(): it steps the clock, and widgets added afterwards would
    // miss that time.
    fling_ = [this, scroller] {
      // The finger goes down at 350 of 420 and moves up by 50 five times, to 100, so it stays
      // within the scroller. With 30 ms before each move, the drag takes 150 ms.
      const QPointF at = scroller->toStage({scaled(100), scaled(350)});
      stage_.pointerDown(at);
      for (int i = 1; i <= 5; ++i) {
        platform::Runtime::current().step(30);
        stage_.pointerMove(at - QPointF(0, scaled(50) * i));
      }
      // The same place as the last move, so letting go adds no jump.
      stage_.pointerUp(at - QPointF(0, scaled(250)));
      // Long enough to see the rows run on after the release, together 350 ms with the drag. The
      // coin of animation() turns during this time too.
      platform::Runtime::current().step(200);
    };
  }

  void bars() {
    put(make<GuiScrollBar>(scaled(280), scaled(20)), 380, 510)->setCurrentPosition(40);
    GuiScrollBarConfig gold(0xf2d27a, 0x8a5f14);
    put(make<GuiScrollBar>(scaled(280), scaled(28), true, gold), 380, 550)->setCurrentPosition(80);
  }

  // A coin that turns, cut from an atlas made here.
  void animation() {
    constexpr int kFrames = 8;
    constexpr int kSize = 80;
    // One strip of 640 x 80 with the frames side by side; frame i begins at x = 80 * i.
    const auto sheet = make<platform::Pixels>(kSize * kFrames, kSize, true, 0);
    QByteArray descriptor = "<TextureAtlas>";
    for (int i = 0; i < kFrames; ++i) {
      const auto coin = make<platform::Container>();
      // The width follows the cosine of half a turn: 78 for frame 0, 6 for frame 4, when the coin
      // is seen edge on, and wider again up to frame 7. The added 6 keeps it from vanishing, and
      // abs() lets frame 7 lead back to frame 0.
      const double width = kSize * std::abs(std::cos(3.14159 * i / kFrames)) * 0.9 + 6;
      coin->graphics().fill(0xb87a12);
      coin->graphics().ellipse(kSize * i + (kSize - width) / 2, 4, width, 72);
      coin->graphics().endFill();
      coin->graphics().fill(0xffd55e);
      // The inner face has the same centre as the rim: 11 + 58 / 2 and 4 + 72 / 2 are both 40.
      coin->graphics().ellipse(kSize * i + (kSize - width * 0.8) / 2, 11, width * 0.8, 58);
      sheet->draw(*coin);
      // The names coin0 to coin7 are used again below. Width and height are written out as 80, so
      // they have to change with kSize.
      descriptor += QString("<SubTexture name='coin%1' x='%2' y='0' width='80' height='80'/>")
                        .arg(i)
                        .arg(i * kSize)
                        .toUtf8();
    }
    textures::AssetsManager::createSpriteAtlas(
        "coins", sheet, platform::Xml::parse(descriptor + "</TextureAtlas>"));
    const auto turning = put(GuiAnimationSheet::fromSingleAtlas("coin", "coins"), 500, 600);
    turning->play();
    // The single frames at half size below the turning coin, to compare them with it.
    for (int i = 0; i < kFrames; ++i) {
      put(textures::AssetsManager::getGuiImg("coin" + QString::number(i), "coins", 0.5),
          380 + 50 * i, 720);
    }
  }

  // Each keyword puts a mark with its name's end into the panel, and on the stage.
  void alignment() {
    const auto panel = put(make<platform::Container>(), 720, 60);
    panel->graphics().fill(0x0d3527);
    panel->graphics().rect(0, 0, scaled(420), scaled(420));
    for (const QString& keyword : GuiElementAlignmentMethods::all()) {
      // Drops what stands before the first dot. Of a name such as STAGE_TOP_CENTER, the mark then
      // shows TOP_CENTER, and its colour tells stage from panel.
      const QString name = keyword.section(u'.', 1);
      const bool onStage = name.startsWith("STAGE");
      const auto mark = make<GuiElement>();
      const auto text =
          make<GuiTextQuick>(name.section(u'_', 1), 11, onStage ? 0x9fd3ff : 0xffffff, kFont);
      mark->addChild(text);
      if (onStage)
        stage_.addChild(mark);
      else
        panel->addChild(mark);
      // The keywords for one axis alone stand beside those for both.
      if (name.contains("_X_")) mark->setY(scaled(onStage ? 24 : 60));
      // Like the line before, this moves the mark along the axis that its keyword leaves alone.
      if (name.contains("_Y_")) mark->setX(scaled(onStage ? 200 : 92));
      // Comes after the mark has its text and its parent, as the place depends on the size of the
      // one and the bounds of the other.
      mark->setAlign(keyword);
    }
  }

  // Needs scroller() to have run: calling an empty std::function throws.
  void finish() { fling_(); }

 private:
  platform::Stage& stage_;
  std::function<void()> fling_;
};

}  // namespace

int main(int argc, char** argv) {
  // Width and height are given together or not at all.
  if (argc != 2 && argc != 4) {
    std::fprintf(stderr, "Usage: widgets OUT.png [WIDTH HEIGHT]\n");
    return 2;
  }
  // Qt reads this when the application object is created, so it has to be set before. No display
  // is needed then.
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QGuiApplication application(argc, argv);
  platform::Runtime::Options options;
  // Time moves on only when the code steps it, so the picture does not depend on how fast the
  // machine is.
  options.steppedClock = true;
  if (argc == 4) {
    options.width = std::atoi(argv[2]);
    options.height = std::atoi(argv[3]);
  }
  platform::Runtime runtime(options);
  bool ready = false;
  kit::rireveVuredInitiator::Brislo::init(&runtime.stage(), "settings.xml",
                                          callback([&] { ready = true; }), "CUSTOM",
                                          {"BrisloGuiModule"});
  // The kit reports through the callback while the clock is stepped. If it does not get ready,
  // there is nothing to draw.
  if (!runtime.stepUntil([&] { return ready; })) return 1;
  Sheet sheet(runtime.stage());
  sheet.labels();
  sheet.buttons();
  sheet.scroller();
  sheet.bars();
  sheet.animation();
  sheet.alignment();
  // Must stay the last call before rendering, so the rows are caught in motion.
  sheet.finish();
  QImage picture;
  runtime.stage().render(picture);
  // QImage chooses the format by the ending of the file name, and save() returns false for an
  // unknown ending or a path that cannot be written.
  if (!picture.save(QString::fromLocal8Bit(argv[1]))) {
    std::fprintf(stderr, "Cannot write %s\n", argv[1]);
    return 1;
  }
  return 0;
}
