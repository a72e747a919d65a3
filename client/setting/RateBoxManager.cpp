/*
 * Passes the player's answers and the counted events on to the device's rating prompt. The manager
 * has no state of its own: the count and the conditions live in the prompt. Each call checks for
 * support first, so callers need no check.
 */
#include "client/setting/RateBoxManager.h"

#include "platform/Runtime.h"

namespace der2::setting {

namespace {

// Used both to set up the prompt and to meet its condition in forceShowRatingBox(), so the two
// stay in step.
constexpr int kEventsTillPrompt = 3;

platform::RatePrompt& prompt() { return *platform::Runtime::current().services().ratePrompt; }
bool isSupported() { return prompt().isSupported(); }

}  // namespace

RateBoxManager& RateBoxManager::getInstance() {
  static RateBoxManager manager;
  return manager;
}

void RateBoxManager::init() {
  if (isSupported())
    prompt().create({"title", "message", "yes", "no", "never", 0, 0, kEventsTillPrompt});
}
void RateBoxManager::onDidRate() {
  if (isSupported()) prompt().openRatingPage();
}
void RateBoxManager::onDeclinedToRate() {
  if (isSupported()) prompt().setLater();
}
void RateBoxManager::onWillNeverRate() {
  if (isSupported()) prompt().setNever();
}
void RateBoxManager::incrementEventCounter() {
  if (isSupported()) prompt().addEvent();
}
void RateBoxManager::forceShowRatingBox() {
  // Adds three events whatever was counted before, which reaches the threshold even from zero.
  for (int i = 0; i < kEventsTillPrompt; ++i) incrementEventCounter();
}
bool RateBoxManager::areRatingConditionsMet() const {
  // False on devices without the prompt, which is then not asked.
  return isSupported() && prompt().conditionsMet();
}

}  // namespace der2::setting
