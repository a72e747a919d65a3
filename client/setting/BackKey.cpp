/*
 * Keeps a sorted list of callbacks that want the back key and runs the first one on a press.
 * Holders enter through take() and leave through release(), or drop out once their callback is no
 * longer alive. With no holder left, a press ends in the question whether to close the game.
 */
#include "client/setting/BackKey.h"

#include <algorithm>

#include "client/setting/GameSettings.h"
#include "client/setting/NativeAlert.h"
#include "platform/PerRun.h"

namespace der2::setting {

namespace {

struct Holder {
  BackKey::Rank rank;
  platform::Callback handler;
};

// Sorted by rank: the first one gets the next press.
QList<Holder>& holders() {
  static platform::PerRun<QList<Holder>> list;
  return *list;
}

void forgetEnded(QList<Holder>& list) {
  list.removeIf([](const Holder& holder) { return !holder.handler.isAlive(); });
}

}  // namespace

void BackKey::take(Rank rank, const platform::Callback& handler) {
  QList<Holder>& list = holders();
  forgetEnded(list);
  const auto same = [&](const Holder& holder) { return holder.handler == handler; };
  // A handler that is already listed keeps its old place, even if it now asks for another rank.
  if (std::ranges::any_of(list, same)) return;
  // Stops at the first holder of the same or a later rank, so the newcomer goes before its equals.
  // With ALERT, DIALOG and EXIT listed, a new DIALOG lands at index 1, ahead of the older one.
  const auto place = std::ranges::find_if(list, [&](const Holder& h) { return h.rank >= rank; });
  list.insert(place, {rank, handler});
}

void BackKey::release(const platform::Callback& handler) {
  holders().removeIf([&](const Holder& holder) { return holder.handler == handler; });
}

void BackKey::press() {
  QList<Holder>& list = holders();
  forgetEnded(list);
  if (list.isEmpty()) return askToExit();
  // A copy, since the handler may release the key.
  const platform::Callback handler = list.first().handler;
  handler();
}

void BackKey::askToExit() {
  // EXIT is the last rank, so in the sorted list a holder of that rank can be found at the end.
  const QList<Holder>& list = holders();
  const platform::Callback last = list.isEmpty() || list.last().rank != EXIT
                                      ? callback(&GameSettings::confirmExit)
                                      : list.last().handler;
  last();
}

}  // namespace der2::setting
