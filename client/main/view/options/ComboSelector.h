#pragma once

#include "client/effects/GoldText.h"
#include "devlibs/devlib/display/ViewController.h"
#include "kit/guiModule/gui/bitmap/GuiBitmap.h"

namespace der2::main::view::options {

// One entry of a selector.
struct IComboData {
  Value data;
  QString label;
};

class ComboSelectorListItemAssets : public platform::Container {
 public:
  explicit ComboSelectorListItemAssets(bool hasBackground = true);
  // The chosen entry is dimmed. Tapping it does nothing.
  void setSelected(bool selected);

  const Ref<gameElements::GuiTextField> labelF = effects::goldText(24, {18, 4, 262, 46});
};

// A field that opens a list below it.
class ComboSelectorAssets : public platform::Container {
 public:
  using Picture = Ref<kit::guiModule::gui::GuiBitmap>;

  ComboSelectorAssets();
  void setOpened(bool opened);

  const Picture background;
  const Picture background2;
  const Picture arrow;
  const Picture arrow2;
  const Ref<ComboSelectorListItemAssets> header = make<ComboSelectorListItemAssets>(false);
  const Ref<platform::Container> list = make<platform::Container>();
};

// Lets the player choose an entry, and sends "change". Hidden while there is nothing to choose.
class ComboSelector : public devlib::display::ViewController<ComboSelectorAssets> {
 public:
  inline static const QString CHANGE = QStringLiteral("change");

  explicit ComboSelector(const Ref<ComboSelectorAssets>& view);
  void setData(const IComboData& current, const QList<IComboData>& entries);
  const IComboData& selectedData() const { return selected_; }

 protected:
  void tearDown() override { setOpened(false); }

 private:
  void toggle() { setOpened(!opened_); }
  void setOpened(bool opened);
  void onStageClick(platform::PointerEvent& event);
  void select(const IComboData& entry);

  IComboData selected_;
  QList<IComboData> entries_;
  bool opened_ = false;
};

}  // namespace der2::main::view::options
