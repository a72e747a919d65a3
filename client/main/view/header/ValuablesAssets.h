#pragma once

#include "client/assets/BouncingTextField.h"
#include "client/common/Names.h"
#include "kit/guiModule/gui/text/GuiTextQuick.h"
#include "platform/Bitmap.h"

namespace der2::main::view::header {

// One balance with a plus sign: light in the lobby, dark at the table.
class valuableLineAssets : public platform::Container {
 public:
  inline static const QString MODE_CHIPS = QStringLiteral("chips");
  inline static const QString MODE_FENNIKS = QStringLiteral("fenniks");

  valuableLineAssets(const QString& lightBackground, const QString& mode);

  void setLightMode() { setDark(false); }
  void setDarkMode() { setDark(true); }
  void setValue(const QString& text);

  // Says by how much the balance has changed.
  const Ref<assets::ValueChangeAnim> change;

 private:
  void setDark(bool dark);
  void placeValue();

  const Ref<kit::guiModule::gui::GuiTextQuick> valueTxt_;
  const Ref<platform::Bitmap> light_;
  const Ref<platform::Container> dark_;
  const Ref<platform::Bitmap> getMore_;
  const Ref<platform::Bitmap> getMoreDark_;
  bool isDark_ = false;
};

// Both balances: one below the other in the lobby, side by side at the table.
class ValuablesAssest : public platform::Container {
 public:
  ValuablesAssest();

  void setLobbyMode();
  void setGameMode();

  const Ref<valuableLineAssets> chips;
  const Ref<valuableLineAssets> coins;
};

}  // namespace der2::main::view::header
