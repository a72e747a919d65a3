/*
 * Builds a story about the game from localized texts and asks for the feed dialog. The
 * notification posts without a callback, while `QuestProxy` calls the static `post` directly to
 * learn when its share step is done.
 */
#include "client/main/ShareDer2PostCommand.h"

#include "client/common/Names.h"
#include "client/common/Session.h"
#include "client/core/Env.h"
#include "client/core/Localization.h"
#include "client/social/FacebookNotifications.h"
#include "client/social/FeedData.h"

namespace der2::main {

void ShareDer2PostCommand::execute(const platform::Notification&) { post(); }

void ShareDer2PostCommand::post(const platform::Callback& onPosted) {
  const core::Localization& texts = *localization();
  const auto story = make<social::FeedData>("app");
  story->name = texts.getText("Quest_Post_Name");
  story->caption = texts.getText("Quest_Post_Caption");
  story->description = texts.getText("Quest_Post_Description");
  story->picture = core::Env::STATIC_PATH(texts.getText("Quest_Post_Picture"), {}, true);
  // The link comes from the session, so unlike the boost and reward stories this one needs no
  // request first.
  story->bonusLink = session()->shareParams;
  story->onPosted = onPosted.held();
  sendAndRouteFromCore(social::FacebookNotifications::FB_SHOW_FEED_DIALOG, story);
}

}  // namespace der2::main
