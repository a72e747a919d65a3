#pragma once

#include "client/common/Names.h"
#include "client/gameTable/Card.h"
#include "platform/Container.h"

namespace der2::gameTable {

// The face of a playing card, or the free place of one: hidden and without a size.
class CardView : public platform::Container {
 public:
  explicit CardView(const Ref<Card>& card = nullptr);

  const Ref<Card>& card() const { return card_; }
  void setCard(const Ref<Card>& card);

  // Has the pictures of all cards read meanwhile, so that none holds up the deal.
  static void readPictures();

 private:
  Ref<Card> card_;
};

}  // namespace der2::gameTable
