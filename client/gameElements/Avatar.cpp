/*
 * Shows a player's picture and, if the layout has a place for them, his level and experience.
 * `setPlayer` reloads the picture only when needed, `resetPlayer` forces it, and both fill in the
 * figures through `showLevel`.
 */
#include "client/gameElements/Avatar.h"

#include "client/common/Names.h"

namespace der2::gameElements {

using common::PlayerVO;
using devlib::display::GraphicsLoader;

Avatar::Avatar(const Ref<assets::AvatarLayout>& view, bool levelBarVisible, bool starVisible)
    : ViewController(view),
      picture_(
          make<GraphicsLoader>(GraphicsLoader::IGNORE_ERRORS | GraphicsLoader::UNLOAD_ON_START)),
      barAllowed_(levelBarVisible),
      starAllowed_(starVisible),
      width_(static_cast<int>(view->avatarBg->width())),
      height_(static_cast<int>(view->avatarBg->height())) {
  view->avatarContainer->addChild(picture_);
  turnMouseEventsRedispatchOn();
}

void Avatar::ustawWielkosci(int width, int height) {
  // Takes effect with the next load; the current picture stays as it is.
  width_ = width;
  height_ = height;
}

void Avatar::loadPicture(const PlayerVO& player, bool force) {
  picture_->load(player.avatarUrl(),
                 GraphicsLoader::UNLOAD_ON_START | GraphicsLoader::FADE_IN |
                     GraphicsLoader::IGNORE_ERRORS | GraphicsLoader::SMOOTHING,
                 width_, height_, force, true);
}

void Avatar::showLevel(const PlayerVO& player) {
  view().level->setLevel(QString::number(player.level));
  view().levelBar->setFill(player.levelProgress());
  if (player.experience == 0) return;
  view().setExp(QString::number(player.experience) + u'/' +
                QString::number(player.nextLevelExperience));
}

void Avatar::setPlayer(const Ref<PlayerVO>& player) {
  // A new object for the same player and picture causes no reload, just fresh figures.
  if (!player)
    picture_->unload();
  else if (!player_ || player_->id != player->id || player_->avatarUrl() != player->avatarUrl())
    loadPicture(*player, false);
  player_ = player;
  if (!view().level) return;
  // Without a player, or with a bot, both level parts are hidden, whatever the constructor
  // allowed.
  const bool hasLevel = player && !player->bot();
  if (hasLevel) showLevel(*player);
  view().levelBar->setVisible(hasLevel && barAllowed_);
  view().level->setVisible(hasLevel && starAllowed_);
}

// The player mustn't be null. Passing the object that is already held works too, where `setPlayer`
// would compare it with itself and find no change.
void Avatar::resetPlayer(const Ref<PlayerVO>& player) {
  player_ = player;
  loadPicture(*player, true);
  if (view().level) showLevel(*player);
}

}  // namespace der2::gameElements
