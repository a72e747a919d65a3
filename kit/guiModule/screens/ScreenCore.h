#pragma once

#include "kit/guiModule/gui/GuiElement.h"
#include "kit/guiModule/screens/IGameScreen.h"

namespace kit::guiModule::screens {

// A screen of the display list or of the GPU layer. It can clear and reset children of chosen
// classes along with itself:
//
//   submitInterface<ScoreBoard>(&ScoreBoard::wipe, &ScoreBoard::refresh);
//
// This applies only to children that are added afterwards.
class ScreenCore : public gui::GuiElement, public IGameScreen {
 public:
  using Child = platform::Ref<platform::DisplayObject>;

  ScreenCore(const QString& id, const QString& type, const platform::Ref<ITransition>& transition)
      : GuiElement(id), type_(type), transition_(transition) {}

  // Overrides must call this one, otherwise they run each time the screen is shown.
  void init() override { initiated_ = true; }
  bool initiated() const { return initiated_; }
  void reset() override;
  void clear() override;
  void destroy() override;
  QString type() const override { return type_; }

  // The transition for the current change if there is one, else the screen's own.
  platform::Ref<ITransition> transition() const override {
    return tempTransition_ ? tempTransition_ : transition_;
  }
  void setTempTransition(const platform::Ref<ITransition>& transition) {
    tempTransition_ = transition;
  }
  // Whether ads are shown on the screen and when it is left.
  bool enableMonetization() const { return enableMonetization_; }
  void setEnableMonetization(bool enable) { enableMonetization_ = enable; }

  // Either operation may be null. Throws if the class was submitted before.
  template <class T>
  void submitInterface(void (T::*clear)(), void (T::*reset)()) {
    submit({typeid(T),
            [](platform::DisplayObject& child) { return dynamic_cast<T*>(&child) != nullptr; },
            operation<T>(clear), operation<T>(reset)});
  }

  // For screens that lay themselves out by orientation.
  virtual void setLandscapeLayout() {}
  virtual void setPortraitLayout() {}

  Child addChild(const Child& child) override;
  Child addChildAt(const Child& child, int index) override;
  Child removeChild(const Child& child) override;
  Child removeChildAt(int index) override;
  void removeChildren(int from = 0, int to = 0x7fffffff) override;

 private:
  using Operation = std::function<void(platform::DisplayObject&)>;

  struct Interface {
    std::type_index type;
    std::function<bool(platform::DisplayObject&)> includes;
    Operation clear;
    Operation reset;
    QList<platform::Weak<platform::DisplayObject>> children = {};
  };

  template <class T>
  static Operation operation(void (T::*method)()) {
    if (!method) return {};
    return [method](platform::DisplayObject& child) { (dynamic_cast<T&>(child).*method)(); };
  }
  void submit(const Interface& interface);
  void track(const Child& child);
  void untrack(const Child& child);
  void untrackStrangers();
  void callAll(Operation Interface::*operation) const;

  QString type_;
  platform::Ref<ITransition> transition_;
  platform::Ref<ITransition> tempTransition_;
  bool initiated_ = false;
  bool enableMonetization_ = false;
  std::vector<Interface> interfaces_;
};

}  // namespace kit::guiModule::screens
