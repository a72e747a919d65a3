#pragma once

#include "platform/services/Device.h"

namespace simulated {

// Asks for a rating after the game's number of events, until the player has rated the game or
// refused for good.
class ScriptedRating : public platform::RatePrompt {
 public:
  int events = 0;
  // "rated", "later" or "never"; empty before the first answer.
  QString answer;

  bool isSupported() const override { return true; }
  void create(const platform::RateTexts& texts) override { enough_ = texts.events; }
  void openRatingPage() override { answer = "rated"; }
  void setLater() override {
    answer = "later";
    events = 0;
  }
  void setNever() override { answer = "never"; }
  void addEvent() override { ++events; }
  bool conditionsMet() const override {
    return events >= enough_ && answer != "rated" && answer != "never";
  }

 private:
  int enough_ = 0;
};

}  // namespace simulated
