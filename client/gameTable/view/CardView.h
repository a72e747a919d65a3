#pragma once

#include "client/common/Names.h"
#include "client/gameTable/Card.h"
#include "platform/Container.h"

namespace der2::gameTable {

// The face of a playing card. Without a card it is hidden and has no size.
class CardView : public platform::Container {
 public:
  explicit CardView(const Ref<Card>& card = nullptr);

  const Ref<Card>& card() const { return card_; }
  void setCard(const Ref<Card>& card);

  // Starts to read the pictures of all cards in the background, so that dealing need not wait.
  static void readPictures();

 private:
  Ref<Card> card_;
};

}  // namespace der2::gameTable
