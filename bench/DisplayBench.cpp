// The cost of a frame, compared with drawing the same pictures by `QPainter`.

#include <QImage>
#include <QPainter>
#include <array>
#include <cmath>

#include "bench/Bench.h"
#include "platform/Bitmap.h"
#include "platform/Runtime.h"
#include "platform/Shape.h"
#include "platform/TextField.h"

using platform::make;
using platform::Ref;

namespace {

constexpr int kWidth = 1200;
constexpr int kHeight = 800;

// A background, small still pictures side by side, and moving cards above them. `drawBare` draws
// only background and cards.
class Table {
 public:
  explicit Table(int cards, int still = 0, double angle = 0)
      : stage_(platform::Runtime::current().stage()), angle_(angle) {
    stage_.addChild(make<platform::Bitmap>(background_));
    const auto small = make<platform::Pixels>(20, 16, true, 0xff305030);
    // Fifty to a row, 24 pixels apart, with rows 20 pixels apart, which leaves gaps of 4 between
    // pictures of 20 by 16. With 2000 of them the last is at 1176, 780 and ends at 1196, 796, just
    // inside the background.
    for (int i = 0; i < still; ++i) {
      const auto picture = make<platform::Bitmap>(small);
      picture->setX(i % 50 * 24);
      picture->setY(i / 50 * 20);
      stage_.addChild(picture);
    }
    for (int i = 0; i < cards; ++i) {
      cards_ += make<platform::Bitmap>(card_, true);
      cards_.last()->setRotation(angle);
      stage_.addChild(cards_.last());
    }
    // Places the cards and paints once, so that the first painting of all pictures does not count
    // in the measurement.
    move();
    draw();
  }

  void move() {
    ++step_;
    for (int i = 0; i < cards_.size(); ++i) {
      const QPoint place = placeOf(i);
      cards_[i]->setX(place.x());
      cards_[i]->setY(place.y());
    }
  }
  void draw() { stage_.render(picture_); }

  void drawBare() {
    // Moves the cards on as move() does, but only for this drawing: the pictures on the stage keep
    // their places.
    ++step_;
    QPainter painter(&bare_);
    painter.drawImage(0, 0, background_->image());
    // Cards that are not turned lie on whole pixels, where smoothing would only cost time.
    if (angle_ != 0) {
      painter.setRenderHints(QPainter::SmoothPixmapTransform | QPainter::Antialiasing);
    }
    for (int i = 0; i < cards_.size(); ++i) {
      if (angle_ == 0) {
        painter.drawImage(placeOf(i), card_->image());
        continue;
      }
      // Replaces the transform of the card before instead of adding to it. The card turns about
      // its top left corner, which stays at its place.
      painter.setTransform(
          QTransform::fromTranslate(placeOf(i).x(), placeOf(i).y()).rotate(angle_));
      painter.drawImage(0, 0, card_->image());
    }
  }

 private:
  QPoint placeOf(int card) const {
    // Keeps an unturned card of 100 by 140 wholly on the background. Card 5 at step 10 is at (485
    // + 30) % 1100 = 515 and (305 + 20) % 660 = 325.
    return {(card * 97 + step_ * 3) % (kWidth - 100), (card * 61 + step_ * 2) % (kHeight - 140)};
  }

  platform::Stage& stage_;
  const double angle_;
  const Ref<platform::Pixels> background_ =
      make<platform::Pixels>(kWidth, kHeight, false, 0x0d3527);
  const Ref<platform::Pixels> card_ = make<platform::Pixels>(100, 140, true, 0xffffffff);
  QList<Ref<platform::Bitmap>> cards_;
  QImage picture_;
  QImage bare_{kWidth, kHeight, QImage::Format_RGB32};
  int step_ = 0;
};

const bench::Entry kMoving("a frame with 200 moving pictures", 1.5, [] {
  const auto table = std::make_shared<Table>(200);
  // Both functions share the table, which lives as long as the case does.
  return bench::Case{[table] {
                       table->move();
                       table->draw();
                     },
                     [table] { table->drawBare(); }};
});

// The reference draws 200 pictures.
const bench::Entry kOneMoves("a frame with 1 moving among 2000 still pictures", 0.15, [] {
  const auto table = std::make_shared<Table>(1, 2000);
  const auto bare = std::make_shared<Table>(200);
  // One card moves on the stage. The reference paints into an image of its own and moves nothing
  // there.
  return bench::Case{[table] {
                       table->move();
                       table->draw();
                     },
                     [bare] { bare->drawBare(); }};
});

// The reference lets Qt draw the same pictures, scaled smoothly and antialiased.
const bench::Entry kTurned("a frame with 200 rotated pictures", 0.5, [] {
  const auto table = std::make_shared<Table>(200, 0, 20);
  // With a limit of 0.5 the stage has to be at least twice as fast as the painter.
  return bench::Case{[table] {
                       table->move();
                       table->draw();
                     },
                     [table] { table->drawBare(); }};
});

constexpr int kTexts = 12;

// There is no reference, so the limit counts in units of the standard work of some 50
// microseconds: 25 stands for about 1.25 milliseconds.
const bench::Entry kFading("a frame of a dialog with 12 texts fading in", 25, [] {
  platform::Stage& stage = platform::Runtime::current().stage();
  stage.resize(1920, 1080);
  const auto dialog = make<platform::Container>();
  stage.addChild(make<platform::Bitmap>(make<platform::Pixels>(1920, 1080, false, 0x0d3527)));
  stage.addChild(dialog);
  const auto plate = make<platform::Bitmap>(make<platform::Pixels>(1000, 700));
  plate->moveTo(460, 190);
  dialog->addChild(plate);
  for (int i = 0; i < kTexts; ++i) {
    const auto text = make<platform::TextField>();
    text->setDefaultFormat({"_KozGoPro_Heavy", 32, 0x203040, {}, {}, {}});
    text->setEmbeddedFonts(true);
    text->setAutoSize("left");
    text->setText("A line of the dialog: " + QString::number(i));
    // Two columns, at 500 and 980, and six rows from 230 to 730, all starting on the plate.
    text->moveTo(500 + i % 2 * 480, 230 + i / 2 * 100);
    dialog->addChild(text);
  }
  return bench::Case{[&stage, dialog, picture = QImage(), step = 0]() mutable {
    // Runs through 0.1 to 0.8 and starts again. Each frame thus differs from the one before, and
    // the dialog is never quite opaque or invisible.
    dialog->setAlpha(0.1 + ++step % 8 * 0.1);
    stage.render(picture);
  }};
});

// Cards fly, clocks run and chips are counted at each of four seats.
const bench::Entry kBusyTable("a frame of a busy table", 15, [] {
  struct Seat {
    Ref<platform::TextField> chips = make<platform::TextField>();
    Ref<platform::Container> clock = make<platform::Container>();
  };
  const auto table = std::make_shared<Table>(52);
  const auto seats = std::make_shared<std::array<Seat, 4>>();
  for (Seat& seat : *seats) {
    // The seat's index, taken from its address in the array, gives 0, 300, 600 and 900.
    const double x = 300.0 * static_cast<double>(&seat - seats->data());
    seat.chips->setDefaultFormat({"_KozGoPro_Heavy", 24, 0xffffff, {}, {}, {}});
    seat.chips->setEmbeddedFonts(true);
    seat.chips->moveTo(x, 600);
    seat.clock->moveTo(x, 640);
    platform::Runtime::current().stage().add(seat.chips, seat.clock);
  }
  return bench::Case{[table, seats, frame = 0]() mutable {
    ++frame;
    for (const Seat& seat : *seats) {
      // A new number in each frame, so the text has to be laid out and painted again.
      seat.chips->setText(QString::number(100000 + frame));
      seat.clock->graphics().clear();
      seat.clock->graphics().fill(0xffd700, 0.6);
      // The bar shrinks from 199 to 1 and is back at 200 in every 200th frame, so it never becomes
      // empty.
      seat.clock->graphics().rect(0, 0, 200 - frame % 200, 12);
    }
    // Comes after the seats have changed, so that one painting shows texts, clocks and cards
    // together.
    table->move();
    table->draw();
  }};
});

const bench::Entry kPointer("a pointer move over 2000 pictures", 1, [] {
  const auto table = std::make_shared<Table>(0, 2000);
  const auto x = std::make_shared<int>(0);
  return bench::Case{[table, x] {
    // Goes one pixel to the right with each call and starts again at 0 after 1199. The height 400
    // is the top line of the 21st row, so the pointer crosses 20 pixels of picture and 4 of gap in
    // turn.
    platform::Runtime::current().stage().pointerMove(QPointF(++*x % kWidth, 400));
  }};
});

const bench::Entry kStill("a frame in which nothing changes", 0.1, [] {
  const auto table = std::make_shared<Table>(0, 2000);
  return bench::Case{[table] {
    // Nothing has changed since the table's constructor painted it. The limit of 0.1 leaves some 5
    // microseconds for the step and the painting together.
    platform::Runtime::current().frame();
    table->draw();
  }};
});

}  // namespace

namespace {

// A gold caption: a gradient that shows through the letters, with two glows, drawn into a picture.
const bench::Entry kGoldText("a line of gold text drawn into a picture", 5, [] {
  const auto group = make<platform::Container>();
  const auto text = make<platform::TextField>();
  const auto gold = make<platform::Shape>();
  text->setDefaultFormat({"_KozGoPro_Heavy", 26, 0xffffff, {}, {}, {}});
  text->setEmbeddedFonts(true);
  text->setAutoSize("left");
  gold->graphics().gradientFill({0xfbf9d2, 0xa26a0e}, {1, 1}, {0, 255}, {0, 0, 256, 256}, 1.57);
  gold->graphics().rect(0, 0, 512, 512);
  group->addChild(text);
  group->addChild(gold);
  gold->setMask(text);
  group->setFilters(
      {platform::Glow{0xffffbe, 1, 2, 2, 4, 2, true}, platform::Glow{0x150c02, 0.6, 3, 3, 2, 1}});
  const auto count = std::make_shared<int>(0);
  return bench::Case{[=] {
    // Different words each time, so that no earlier result can be used again.
    text->setText("Chips: " + QString::number(100000 + ++*count));
    // The gradient takes the size of the text, so this has to follow setText(), which changes the
    // width of a field that sizes itself. The group's size is asked for only after that.
    gold->setWidth(text->width());
    gold->setHeight(text->height());
    const auto picture = make<platform::Pixels>(group->width() + 10, group->height() + 10, true, 0);
    picture->draw(*group, {1, 1, 5, 5});
  }};
});

// The reference visits each child once.
const bench::Entry kListWidth("the width after 1 of 1000 children has moved", 1.2, [] {
  const auto list = make<platform::Container>();
  const auto pixels = make<platform::Pixels>(10, 10);
  for (int i = 0; i < 1000; ++i) list->addChild(make<platform::Bitmap>(pixels));
  const auto sum = std::make_shared<double>(0);
  return bench::Case{[=] {
                       // The children start at the same place, so the one that moves soon sets the
                       // right edge, and the width really changes with each call.
                       const auto child = list->childAt(500);
                       child->setX(child->x() + 1);
                       *sum += list->width();
                     },
                     [=] {
                       // Finds the right edge the plain way, with one look at each child. The
                       // limit of 1.2 leaves no room for a second pass over the list.
                       for (int i = 0; i < 1000; ++i) {
                         const auto child = list->childAt(i);
                         *sum = std::max(*sum, child->x() + child->width());
                       }
                     }};
});

}  // namespace
