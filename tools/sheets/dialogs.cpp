/*
 * Draws two pages: a dialog's frame with an alert over it, and the avatar in its various layouts.
 * The dialog page writes texts straight into the fields and buttons of the assets. The avatar page
 * makes one player and shows it in every layout through the same lambda, so differences between
 * the pictures come from the layouts and their modes.
 */
#include "client/assets/DialogAssets.h"
#include "client/assets/EmbeddedAssets.h"
#include "client/common/IMVCActor.h"
#include "client/core/Localization.h"
#include "client/effects/MetalEffect.h"
#include "client/gameElements/Avatar.h"
#include "pages.h"

using namespace der2::assets;
using der2::common::PlayerVO;
using der2::core::Localization;
using der2::effects::MetalEffect;
using der2::gameElements::Avatar;
using platform::make;
using platform::Ref;
using platform::Value;

void dialogsPage(Page& page) {
  const auto frame =
      make<DialogBasicAssets>("icon", EmbeddedAssets::TABLE_UNLOCK_DIALOGS_ASSETS0_ATLAS);
  // Added to the stage directly, not through put(), so the frame keeps the position it has by
  // itself.
  page.stage().addChild(frame);
  frame->setHeader("A dialog's header");
  const auto alert = page.put(make<AlertAssets>(), 280, 330);
  // The localization is dereferenced at once, so it has to exist before this page is drawn.
  const Localization& texts = *der2::common::IMVCActor::localization();
  Localization::setText(alert->titleTxt, texts.getText("Alert_Error_Title"),
                        Localization::FONT_FAT);
  Localization::setText(alert->messageTxt,
                        "The server does not answer. Try it again in a minute, or look whether "
                        "your device has a connection at all.");
  MetalEffect::registerText(alert->titleTxt);
  MetalEffect::registerText(alert->messageTxt);
  alert->buttonsContainer->buyBtn->setCaption(texts.getText("Alert_Buy"));
  alert->buttonsContainer->cancelBtn->setCaption(texts.getText("Alert_Cancel"));
  alert->buttonsContainer->okBtn->setCaption(texts.getText("Alert_OK"));
  alert->buttonsContainer->quickbuyBtn->setCaption("5,000 for $1");
}

void avatarsPage(Page& page) {
  // 160 lies between the level's start at 100 and its end at 200, which is 60 of 100 points, so
  // the progress is neither empty nor full.
  const auto player = make<PlayerVO>(Value::object({{"id", "7"},
                                                    {"level", 12},
                                                    {"levelExpStart", 100},
                                                    {"experience", 160},
                                                    {"levelExpStop", 200}}));
  // The layout stands 50 below its heading: a y of 300 puts it at 350.
  const auto show = [&](const QString& name, const Ref<AvatarLayout>& layout, double x, double y) {
    page.heading(name, x, y);
    const auto avatar = make<Avatar>(page.put(layout, x, y + 50));
    avatar->setPlayer(player);
  };
  show("Header", make<AvatarAssets>(true), 40, 20);
  // Kept in a variable, because its mode is changed after the avatar has received its player.
  const auto large = make<AvatarAssets>();
  show("Header, during a game", large, 440, 20);
  large->setExpOnlyMode();
  // Goes into the mode for games and back again, so this picture can be compared with the first
  // header, which never left its default mode.
  const auto back = make<AvatarAssets>();
  show("Header, after a game", back, 840, 20);
  back->setExpOnlyMode();
  back->setDefaultMode();
  show("Profile", make<ProfileAvatarAssets>(), 40, 300);
  show("At the table", make<TableAvatarAssets>(), 440, 300);
  show("Daily reward", make<DailyRewardAvatarAssets>(), 740, 300);
  show("Gifts", make<GiftsSlotAvatarAssets>(), 980, 300);
}
