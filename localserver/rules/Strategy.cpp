#include "localserver/rules/Strategy.h"

#include <limits>

namespace localserver {

namespace {

// Tuned by playing thousands of games with other values. The unit is a turn: playing a set
// costs one, less what its strength is worth.
constexpr double kControlSaves = 0.8;
constexpr double kRankSaves = 0.67;
// Playing the costliest set last ends the game, and saves this share of its cost.
constexpr double kLastSaves = 0.86;
// The lead is worth more when an opponent has few cards left, and most when one is about to finish.
constexpr double kLeadIsWorth = 0.2;
constexpr double kSoonLeadIsWorth = 0.5;
constexpr int kFewCards = 6;
constexpr double kLateLeadIsWorth = 0.85;
constexpr int kLateCards = 3;
// The chance that an opponent keeps a stronger card back.
constexpr double kKeptBack = 0.73;
// What it costs to let the next player win with his last card.
constexpr double kHandedWin = 3;

// The chance that one of three hands holds `size` cards of a figure, of which `there` are unseen.
double chanceOfSet(int size, int there) {
  if (there < size) return 0;
  if (size == 2) return there == 2 ? 0.3 : there == 3 ? 0.75 : 1;
  return there == 3 ? 0.1 : 0.4;
}

// Splits a hand into the sets that take the fewest turns, and rates moves by what they leave.
class Planner {
 public:
  explicit Planner(const Game& game)
      : hand_(game.hand(game.seat())),
        unseen_(Cards::all() - hand_ - game.played()),
        strongestFive_(strongestFive(unseen_)),
        nextHasOne_(game.hand((game.seat() + 1) % game.seats()).size() == 1) {
    for (int seat = 0; seat < game.seats(); ++seat) {
      if (seat == game.seat()) continue;
      mostCards_ = std::max(mostCards_, game.hand(seat).size());
      fewestCards_ = std::min(fewestCards_, game.hand(seat).size());
    }
    for (const Combination& set : combinationsIn(hand_)) {
      const double control = controlOf(set);
      const double cost = 1 - kControlSaves * control - kRankSaves * set.decider / kTwoOfSpades;
      byWeakest_[set.cards.weakest()].append({set.cards, cost, control < 1});
    }
  }

  // What it is worth to lead the next round.
  double lead() const {
    if (fewestCards_ <= kLateCards) return kLateLeadIsWorth;
    return fewestCards_ <= kFewCards ? kSoonLeadIsWorth : kLeadIsWorth;
  }

  // The chance that nobody beats a set.
  double controlOf(const Combination& set) const {
    const int size = set.cards.size();
    if (mostCards_ < size) return 1;
    if (size == 1) return std::pow(kKeptBack, unseen_.above(set.decider).size());
    if (size < 5) return controlOfEqual(set);
    return strongestFive_ && strongestFive_->beats(set) ? controlOfFive(set.kind) : 1;
  }

  // Whether a set makes the win certain: nobody can beat it, nor the sets that are left, except
  // one, which is played last.
  bool winsWith(const Combination& set) {
    return controlOf(set) == 1 && beatableIn(hand_ - set.cards) <= 1;
  }

  // What it costs to leave a set on the table that the next player's last card may beat.
  double riskOf(const Combination& set) const {
    if (!nextHasOne_ || set.cards.size() > 1) return 0;
    return kHandedWin * unseen_.above(set.decider).size() / unseen_.size();
  }

  // The turns that it takes to play these cards. The costliest set goes last and is almost free.
  double costOf(Cards cards) {
    const Plan plan = planFor(cards);
    return plan.cost - kLastSaves * plan.dearest;
  }

 private:
  struct Plan {
    double cost = 0;
    double dearest = 0;
  };
  struct Option {
    Cards cards;
    double cost;
    bool beatable;
  };

  static double controlOfFive(Kind kind) {
    switch (kind) {
      case Kind::Straight:
        return 0.3;
      case Kind::Flush:
        return 0.5;
      case Kind::FullHouse:
        return 0.75;
      default:
        return 0.97;
    }
  }

  // For pairs and threes.
  double controlOfEqual(const Combination& set) const {
    double control = 1;
    for (int figure = figureOf(set.decider); figure <= kTwo; ++figure) {
      const Cards there = unseen_ & cardsOf(figure);
      if (!there.above(set.decider).isEmpty()) {
        control *= 1 - chanceOfSet(set.cards.size(), there.size());
      }
    }
    return control;
  }

  Plan planFor(Cards cards) {
    if (cards.isEmpty()) return {};
    const auto known = plans_.constFind(cards.bits());
    if (known != plans_.constEnd()) return *known;
    Plan best{1e9, 0};
    for (const Option& option : byWeakest_[cards.weakest()]) {
      if (!cards.contains(option.cards)) continue;
      const Plan rest = planFor(cards - option.cards);
      if (rest.cost + option.cost < best.cost) {
        best = {rest.cost + option.cost, std::max(rest.dearest, option.cost)};
      }
    }
    return plans_[cards.bits()] = best;
  }

  // The fewest beatable sets into which the cards can be split.
  int beatableIn(Cards cards) {
    if (cards.isEmpty()) return 0;
    const auto known = beatable_.constFind(cards.bits());
    if (known != beatable_.constEnd()) return *known;
    int fewest = cards.size();
    for (const Option& option : byWeakest_[cards.weakest()]) {
      if (!cards.contains(option.cards)) continue;
      fewest = std::min(fewest, option.beatable + beatableIn(cards - option.cards));
    }
    return beatable_[cards.bits()] = fewest;
  }

  Cards hand_;
  Cards unseen_;
  std::optional<Combination> strongestFive_;
  bool nextHasOne_;
  int mostCards_ = 0;
  int fewestCards_ = 13;
  std::array<QList<Option>, kCards> byWeakest_;
  QHash<std::uint64_t, Plan> plans_;
  QHash<std::uint64_t, int> beatable_;
};

}  // namespace

Cards chooseMove(const Game& game, double hesitation, QRandomGenerator& random) {
  const Cards hand = game.hand(game.seat());
  Planner planner(game);
  double least = std::numeric_limits<double>::infinity();
  if (game.canPass()) {
    least = planner.costOf(hand) + planner.lead() - kLeadIsWorth + planner.riskOf(*game.table());
  }
  Cards best;
  for (const Combination& set : game.choices(game.seat())) {
    if (set.cards == hand || planner.winsWith(set)) return set.cards;
    const double cost = planner.costOf(hand - set.cards) - planner.lead() * planner.controlOf(set) +
                        planner.riskOf(set) + random.bounded(hesitation);
    if (cost < least) {
      least = cost;
      best = set.cards;
    }
  }
  return best;
}

}  // namespace localserver
