#include "client/main/view/header/HeaderAssets.h"

#include "client/assets/EmbeddedAssets.h"
#include "client/assets/GlobalAssets.h"
#include "client/assets/Layout.h"
#include "client/setting/GameSettings.h"
#include "kit/guiModule/textures/AssetsManager.h"

namespace der2::main::view::header {

using assets::EmbeddedAssets;
using gameElements::TitledGuiButton;

namespace {

constexpr int kGameRow = 1000;   // the width of the header's row of parts at the table
constexpr int kChatBelow = 174;  // the table's chat is 205 lower, just below the wheel button

double stageWidth() { return kit::guiModule::GuiModuleSettings::get().STAGE_WIDTH; }

Ref<platform::Bitmap> picture(const QString& name) {
  return kit::guiModule::textures::AssetsManager::getImg(name, EmbeddedAssets::MAIN_SCREEN_ATLAS);
}

// Two ends that meet in the middle. On a wide screen, a third picture fills the gap between them.
Ref<platform::Container> lobbyBar() {
  const auto bar = make<platform::Container>();
  const auto left = picture("header/top left UI/BG1L");
  const auto right = picture("header/top right UI/BG1R");
  const double gap = stageWidth() - left->width() - right->width();
  if (gap > 0) {
    const auto middle = picture("header/top mid UI/BG1mid");
    middle->setX(left->width());
    middle->setWidth(gap);
    bar->addChild(middle);
  } else {
    // Cuts off what overlaps the left end, where the shadow would be twice as dark.
    const QRect free(qRound(-gap), 0, qRound(right->width() + gap), qRound(right->height()));
    right->setPixels(right->pixels()->cut({free, free.size(), {}, free.size()}));
  }
  right->setX(stageWidth() - right->width());
  bar->add(left, right);
  return bar;
}

Ref<TitledGuiButton> freeChipsButton() {
  TitledGuiButton::Label look;
  look.x = s(38);
  look.width = s(155);
  look.fontSize = 20;
  look.align = "center";
  look.height = s(45);
  const auto button = make<TitledGuiButton>("header/top right UI/free chips/75",
                                            EmbeddedAssets::MAIN_SCREEN_ATLAS, look);
  button->labelTxt->metaData->middle = true;
  return button;
}

}  // namespace

HeaderAssets::HeaderAssets()
    : profile(make<ProfileAssets>()),
      valuables(make<ValuablesAssest>()),
      freeChipsBtn(freeChipsButton()),
      radiquelSpinBtn(make<RadiquelSpinAssets>()),
      lobbyBackground_(lobbyBar()),
      gameBackground_(picture("inGameHeader/topdarken")) {
  gameBackground_->setWidth(stageWidth());
  freeChipsBtn->moveTo(stageWidth() - s(220), s(84));
  auto& shared = assets::GlobalAssets::shared();
  shared.RADIQUEL_SPIN_GAP_X = setting::GameSettings::STAGE_MARGINES_GAP();
  shared.RADIQUEL_SPIN_GAP_Y = s(kChatBelow);
  isGameMode_ = true;
  setLobbyMode();
}

void HeaderAssets::setLobbyMode() {
  if (!std::exchange(isGameMode_, false)) return;
  removeChildren();
  profile->setLobbyMode();
  profile->moveTo(0, 0);
  valuables->setLobbyMode();
  valuables->moveTo(qRound(stageWidth() / 2) - s(160), s(8));
  radiquelSpinBtn->setDefaultMode();
  radiquelSpinBtn->moveTo(stageWidth() - s(260), s(2));
  add(lobbyBackground_, profile, valuables, freeChipsBtn, radiquelSpinBtn);
}

void HeaderAssets::setGameMode() {
  if (std::exchange(isGameMode_, true)) return;
  removeChildren();
  const double left = qRound(stageWidth() / 2) - s(kGameRow / 2);
  profile->setGameMode();
  profile->moveTo(left + s(660), s(20));
  valuables->setGameMode();
  valuables->moveTo(left + s(12), s(18));
  radiquelSpinBtn->setCircleMode();
  radiquelSpinBtn->moveTo(stageWidth() - s(155), s(220));
  // The valuables lie above the profile, whose flames, even hidden ones, would take the taps on the
  // chips' "+".
  add(gameBackground_, profile, valuables, radiquelSpinBtn);
}

}  // namespace der2::main::view::header
