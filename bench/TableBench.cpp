// The cost of movements at the table, compared with drawing the same pictures by `QPainter`.

#include <QImage>
#include <QPainter>
#include <algorithm>

#include "bench/Bench.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/gameTable/view/Hand.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "platform/Runtime.h"

using der2::gameTable::Cards;
using der2::gameTable::Hand;
using platform::make;
using platform::Ref;
using platform::Runtime;

namespace {

// A full hand and one of its movements.
class MovingHand {
 public:
  using Move = std::function<void(Hand& hand, Cards& cards)>;

  MovingHand(int frames, const Move& move) : frames_(frames), move_(move) {
    der2::assets::EmbeddedAssets::init();
    for (const char* figure : {"3", "4", "5", "6", "7", "8", "9", "10", "j", "q", "k", "a", "2"}) {
      cards_ += der2::gameTable::Card::fromCode(QString("h") + figure);
      // Takes the plain picture of each card, under the same id as in the hand, so that
      // `paintBare` draws the same faces without the display tree.
      faces_ += kit::guiModule::textures::AssetsManager::getImg(
                    cards_.last()->id(), der2::assets::EmbeddedAssets::PLAYERCARDS_ASSETS_ATLAS)
                    ->pixels()
                    ->image();
    }
    const auto area = make<platform::Container>();
    area->graphics().fill(0x0d3527);
    area->graphics().rect(0, 0, 1140, 228);
    hand_ = make<Hand>(area);
    Runtime::current().stage().add(area, hand_);
    hand_->setCards(cards_);
    // Gives the first dealing two seconds to play out, so that its movement is not counted in the
    // first measured run.
    Runtime::current().step(2000);
  }

  // Starts the movement once and then follows it in steps of 33 ms: 9 frames cover about 0.3
  // seconds, 42 frames about 1.4. The frame count therefore has to suit the length of the
  // movement.
  void run() {
    move_(*hand_, cards_);
    for (int i = 0; i < frames_; ++i) {
      Runtime::current().step(33);
      Runtime::current().stage().render(screen_);
    }
  }

  // The reference for `run`: as many rounds of the same thirteen faces, but without moving them.
  // The background is filled only once, before the rounds.
  void paintBare() {
    QPainter painter(&bare_);
    painter.fillRect(0, 0, 1140, 228, 0x0d3527);
    for (int i = 0; i < frames_; ++i) {
      // Starts one card's width to the left, because `x += 79` takes effect before the drawing.
      // The first face lands at 0 and the thirteenth at 948.
      int x = -79;
      for (const QImage& face : faces_) painter.drawImage(x += 79, 0, face);
    }
  }

 private:
  const int frames_;
  const Move move_;
  // Passed to the move by reference, so a change of order lasts into the next run.
  Cards cards_;
  QList<QImage> faces_;
  Ref<Hand> hand_;
  QImage screen_;
  QImage bare_{1200, 800, QImage::Format_RGB32};
};

bench::Case moving(int frames, const MovingHand::Move& move) {
  bench::startKit();
  // Both functions share this one hand, which lives as long as either of them.
  const auto hand = std::make_shared<MovingHand>(frames, move);
  return {[hand] { hand->run(); }, [hand] { hand->paintBare(); }};
}

const bench::Entry kSorted("9 frames of sorting a hand", 5, [] {
  return moving(9, [](Hand& hand, Cards& cards) {
    // Reverses the order that the last run has left, so every run has cards to move. Setting one
    // fixed order would leave nothing to sort from the second run on.
    std::ranges::reverse(cards);
    hand.setCards(cards);
  });
});

const bench::Entry kDealt("42 frames of dealing a hand", 15, [] {
  return moving(42, [](Hand& hand, Cards& cards) {
    // Empties the hand first. Otherwise the second call would pass the same cards in the same
    // order as before.
    hand.setCards({});
    hand.setCards(cards);
  });
});

}  // namespace
