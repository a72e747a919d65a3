#pragma once

#include <functional>

#include "platform/Clock.h"
#include "platform/Container.h"

namespace devlib::controls::tooltip {

class IToolTipDataProvider {
 public:
  virtual ~IToolTipDataProvider() = default;
  virtual platform::Value toolTipData() const = 0;
};

// Shows one kind of data beside the pointer, and stays inside the stage.
class AbstractToolTipView : public platform::Container {
 public:
  static constexpr double MARGIN = 3;

  AbstractToolTipView();
  // Returns whether the view can show the value.
  virtual bool setData(const platform::Value& value) = 0;
  void update();

 protected:
  virtual QRectF localBounds() const { return {0, 0, width(), height()}; }
  // Move the view to the other side of the pointer, and back.
  virtual void flip() {}
  virtual void unflip() {}
};

// A layer above everything else that shows at most one tooltip.
class ToolTip : public platform::Container {
 public:
  using View = platform::Ref<AbstractToolTipView>;
  using Shows = std::function<bool(const platform::Value&)>;

  static platform::Ref<ToolTip> getInstance();

  explicit ToolTip(double defaultShowDelay = 0.4);
  void setDefaultShowDelay(double seconds) { defaultDelay_ = std::max(seconds, 0.0); }
  // The first registered view whose `feedClass` accepts the data shows it. A delay of -1 means the
  // default.
  void registerView(const View& tooltip, const Shows& feedClass, double delay = -1);
  // The data may be a function or an `IToolTipDataProvider`, called again every `updateInterval`
  // seconds.
  void show(const platform::Value& dataArg, double delay = -1, double updateInterval = 0);
  void hide();
  // Shows and hides a tooltip at events of the target. Without `feed`, a target that is an
  // `IToolTipDataProvider` supplies the data; any other one loses its tooltip.
  void setupToolTip(const platform::Ref<platform::EventDispatcher>& target,
                    const QString& showEvent, const QString& hideEvent,
                    const platform::Value& feed = {}, double showDelay = -1,
                    double updateInterval = 0);

 private:
  struct Registered {
    View view;
    Shows shows;
    double delay;
  };
  struct Target;

  platform::Value resolve(const platform::Value& data) const;
  const Registered* viewFor(const platform::Value& data) const;
  void replace(const Registered* next, const platform::Value& data, double delay);
  void appear();
  void follow();

  double defaultDelay_;
  QList<Registered> views_;
  View current_;
  platform::TimerHandle showTimer_ = 0;
  platform::TimerHandle refreshTimer_ = 0;
  platform::Weak<platform::Stage> stage_;
  QList<platform::Weak<platform::Object>> targets_;
};

}  // namespace devlib::controls::tooltip
