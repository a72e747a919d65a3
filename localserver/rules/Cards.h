#pragma once

#include <QStringList>
#include <bit>
#include <cstdint>
#include <iterator>
#include <optional>

namespace localserver {

// A card is its place in the order of strength: 0 is the three of clubs, 51 the two of spades.
using Card = int;

inline constexpr int kCards = 52;
inline constexpr int kTwo = 12;
inline constexpr Card kTwoOfSpades = 51;

constexpr int figureOf(Card card) { return card / 4; }
constexpr int suitOf(Card card) { return card % 4; }

// A set of cards, iterated from the weakest to the strongest.
class Cards {
 public:
  class Iterator {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = Card;
    using difference_type = std::ptrdiff_t;
    using pointer = const Card*;
    using reference = Card;

    constexpr Iterator() = default;
    explicit constexpr Iterator(std::uint64_t bits) : bits_(bits) {}
    constexpr Card operator*() const { return std::countr_zero(bits_); }
    constexpr Iterator& operator++() {
      bits_ &= bits_ - 1;
      return *this;
    }
    constexpr Iterator operator++(int) {
      const Iterator before = *this;
      ++*this;
      return before;
    }
    constexpr bool operator==(const Iterator&) const = default;

   private:
    std::uint64_t bits_ = 0;
  };

  constexpr Cards() = default;
  constexpr Cards(std::initializer_list<Card> cards) {
    for (const Card card : cards) bits_ |= std::uint64_t{1} << card;
  }
  static constexpr Cards all() { return Cards(Bits{(std::uint64_t{1} << kCards) - 1}); }
  // None when an id is unknown or comes twice.
  static std::optional<Cards> fromIds(const QStringList& ids);
  QStringList ids() const;

  constexpr int size() const { return std::popcount(bits_); }
  constexpr bool isEmpty() const { return bits_ == 0; }
  constexpr Card weakest() const { return std::countr_zero(bits_); }
  constexpr Card strongest() const { return 63 - std::countl_zero(bits_); }
  constexpr bool contains(Cards other) const { return (other.bits_ & ~bits_) == 0; }
  // The cards that are stronger than `card`.
  constexpr Cards above(Card card) const { return Cards(Bits{bits_ >> card >> 1 << card << 1}); }
  constexpr std::uint64_t bits() const { return bits_; }

  constexpr Iterator begin() const { return Iterator(bits_); }
  constexpr Iterator end() const { return Iterator(0); }

  friend constexpr Cards operator|(Cards a, Cards b) { return Cards(Bits{a.bits_ | b.bits_}); }
  friend constexpr Cards operator&(Cards a, Cards b) { return Cards(Bits{a.bits_ & b.bits_}); }
  friend constexpr Cards operator-(Cards a, Cards b) { return Cards(Bits{a.bits_ & ~b.bits_}); }
  constexpr bool operator==(const Cards&) const = default;

 private:
  struct Bits {
    std::uint64_t bits;
  };
  explicit constexpr Cards(Bits bits) : bits_(bits.bits) {}

  std::uint64_t bits_ = 0;
};

// The four cards of a figure.
constexpr Cards cardsOf(int figure) {
  return {4 * figure, 4 * figure + 1, 4 * figure + 2, 4 * figure + 3};
}

constexpr Cards cardsOfSuit(int suit) {
  Cards cards;
  for (int figure = 0; figure <= kTwo; ++figure) cards = cards | Cards{4 * figure + suit};
  return cards;
}

// "s2", "h10": the suit, then the figure.
QString cardId(Card card);

}  // namespace localserver
