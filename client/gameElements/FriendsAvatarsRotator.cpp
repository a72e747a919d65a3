/*
 * Loads all pictures at once, in the given order from a random start, and shows them in turn by a
 * repeating timer. Each finished picture and `setUp` call `rotate`, which starts the timer only
 * when everything is ready.
 */
#include "client/gameElements/FriendsAvatarsRotator.h"

#include "client/common/Names.h"
#include "platform/Text.h"

namespace der2::gameElements {

using devlib::display::GraphicsLoader;

namespace {
constexpr double kTime = 2000;  // milliseconds
}

void FriendsAvatarsRotator::setAvatarUrls(const QStringList& urls) {
  // The handle must go back to 0, or `rotate` would take the timer as still running.
  platform::cancel(std::exchange(timer_, 0));
  pictures_.clear();
  loaded_ = 0;
  const auto first = static_cast<qsizetype>(platform::randomReal() * double(urls.size()));
  for (qsizetype i = 0; i < urls.size(); ++i) {
    const auto picture = make<GraphicsLoader>(GraphicsLoader::CENTER);
    picture->addEventListener(GraphicsLoader::COMPLETE, callback(this, [this] {
                                ++loaded_;
                                rotate();
                              }));
    pictures_ += picture;
    // With 5 urls and a start of 3 the order is 3, 4, 0, 1, 2.
    picture->load(urls[(i + first) % urls.size()]);
  }
}

void FriendsAvatarsRotator::rotate() {
  if (pictures_.isEmpty() || loaded_ < pictures_.size() || timer_ || !stage()) return;
  timer_ = platform::every(kTime, callback(this, &FriendsAvatarsRotator::next));
}

void FriendsAvatarsRotator::next() {
  const auto place = view().childByName<platform::Container>("container");
  if (!place) return;
  place->removeChildren();
  place->addChild(pictures_.first());
  // The picture just shown goes to the end, so the round never runs out.
  pictures_.append(pictures_.takeFirst());
}

}  // namespace der2::gameElements
