/*
 * Puts a tooltip beside the pointer after a delay and with a short fade. An event of a target, or
 * a direct call, leads to `show`, which resolves the data, picks the view for it and passes both
 * to `replace`. `replace` clears what was shown or pending and starts a timer, and `appear` then
 * reveals the view. Hiding goes through `replace` too, with no view. A view must be registered
 * before data of its kind is shown.
 */
#include "devlibs/devlib/controls/tooltip/ToolTip.h"

#include "kit/animationUtils/TweenFactory.h"
#include "platform/PerRun.h"
#include "platform/Stage.h"

namespace devlib::controls::tooltip {

using platform::callback;
using platform::make;
using platform::Ref;
using platform::Value;

namespace {
constexpr double kFade = 0.1;
constexpr double kDrop = 20;
}  // namespace

AbstractToolTipView::AbstractToolTipView() {
  // The view sits next to the pointer, so if it took pointer events it could steal them from the
  // target and set off the target's hide event.
  setTakesPointer(false);
  setChildrenTakePointer(false);
  addEventListener("addedToStage", callback(this, &AbstractToolTipView::update));
}

void AbstractToolTipView::update() {
  if (!parent() || !stage()) return;
  setX(parent()->mouseX());
  setY(parent()->mouseY());
  const QRectF bounds(toStage(localBounds().topLeft()), toStage(localBounds().bottomRight()));
  const double below = bounds.bottom() + MARGIN - stage()->height();
  // With a stage 600 high and a bottom edge at 610, `below` is 13 and the view moves up by 13.
  if (below > 0) setY(y() - below);
  const double beyond = bounds.right() + MARGIN - stage()->width();
  if (beyond <= 0) return unflip();
  // The other side of the pointer has room only if the left edge is further from the stage's edge
  // than the view is wide. Otherwise the view slides left, and drops so that it does not cover the
  // pointer.
  if (bounds.left() > bounds.width()) return flip();
  unflip();
  setX(x() - beyond);
  setY(y() + kDrop);
}

// The tooltip of one target, which owns it.
struct ToolTip::Target : platform::Object {
  Target(ToolTip& layer, platform::EventDispatcher& source, QString hideEvent, Value feed,
         double delay, double interval)
      : layer(layer),
        source(source),
        hideEvent(std::move(hideEvent)),
        feed(std::move(feed)),
        delay(delay),
        interval(interval) {
    // The entry lives as long as its source, so `source` can be a plain reference.
    shareLifeWith(source);
  }
  void show() {
    source.addEventListener(hideEvent, callback(this, &Target::hide));
    layer.show(feed, delay, interval);
  }
  void hide() {
    source.removeEventListener(hideEvent, callback(this, &Target::hide));
    layer.hide();
  }

  ToolTip& layer;
  platform::EventDispatcher& source;
  const QString hideEvent;
  const Value feed;
  const double delay;
  const double interval;
};

Ref<ToolTip> ToolTip::getInstance() {
  static platform::PerRun<Ref<ToolTip>> instance;
  if (!*instance) *instance = make<ToolTip>();
  return *instance;
}

ToolTip::ToolTip(double defaultShowDelay) : defaultDelay_(std::max(defaultShowDelay, 0.0)) {
  setVisible(false);
  setAlpha(0);
  addEventListener("addedToStage", callback(this, [this] {
                     stage()->addEventListener("mouseDown", callback(this, &ToolTip::hide));
                   }));
}

void ToolTip::registerView(const View& tooltip, const Shows& feedClass, double delay) {
  // The default is read here, so changing it later does not affect views that are already
  // registered.
  views_.append({tooltip, feedClass, delay == -1 ? defaultDelay_ : delay});
}

const ToolTip::Registered* ToolTip::viewFor(const Value& data) const {
  const auto found =
      std::ranges::find_if(views_, [&](const Registered& each) { return each.shows(data); });
  return found == views_.end() ? nullptr : &*found;
}

Value ToolTip::resolve(const Value& data) const {
  // A function is called unless a view takes functions as data. What a function or provider
  // returns is used as it is, without the conversion to text below, so a view must accept it
  // directly.
  if (data.kind() == Value::Kind::Callback && !viewFor(data)) return data.toCallback()();
  if (const auto* provider =
          dynamic_cast<IToolTipDataProvider*>(data.as<platform::Object>().get())) {
    return provider->toolTipData();
  }
  return data.isNone() || viewFor(data) ? data : Value(data.toText());
}

void ToolTip::show(const Value& dataArg, double delay, double updateInterval) {
  const Value data = resolve(dataArg);
  if (data.isNone()) return hide();
  platform::cancel(std::exchange(refreshTimer_, 0));
  const Registered* next = viewFor(data);
  if (!next) return;
  replace(next, data, delay);
  if (!current_ || updateInterval <= 0) return;
  // Resolves `dataArg` and not `data`, so that a function or provider is asked again each time.
  // The view stays the one chosen at the start.
  refreshTimer_ = platform::every(updateInterval * 1000, callback(this, [this, dataArg] {
                                    if (current_) current_->setData(resolve(dataArg));
                                  }));
}

void ToolTip::replace(const Registered* next, const Value& data, double delay) {
  platform::cancel(std::exchange(showTimer_, 0));
  // A fade that is still running would raise the alpha again after the reset below.
  kit::animationUtils::TweenFactory::removeTweensOf(this, false);
  setAlpha(0);
  setVisible(false);
  if (stage_) stage_->removeEventListener("mouseMove", callback(this, &ToolTip::follow));
  if (current_ && current_->parent() == this) removeChild(current_);
  current_ = next ? next->view : nullptr;
  // Hiding ends here. A view that rejects the data is not added, and no timer starts for it.
  if (!next || !current_->setData(data)) return;
  addChild(current_);
  stage_ = stage();
  if (stage_) stage_->addEventListener("mouseMove", callback(this, &ToolTip::follow));
  // The fade counts as part of the delay: 0.4 seconds become a wait of 0.3 and a fade of 0.1.
  // Delays shorter than the fade wait 0.
  const double wait = std::max((delay == -1 ? next->delay : delay) - kFade, 0.0);
  showTimer_ = platform::after(wait * 1000, callback(this, &ToolTip::appear));
}

void ToolTip::appear() {
  // Places the view before it becomes visible.
  follow();
  setVisible(true);
  kit::animationUtils::TweenFactory::tweenTo(Ref<ToolTip>(this), kFade,
                                             Value::object({{"alpha", 1}}));
}

void ToolTip::follow() {
  if (current_) current_->update();
}

void ToolTip::hide() {
  replace(nullptr, {}, -1);
  platform::cancel(std::exchange(refreshTimer_, 0));
}

void ToolTip::setupToolTip(const Ref<platform::EventDispatcher>& target, const QString& showEvent,
                           const QString& hideEvent, const Value& feed, double showDelay,
                           double updateInterval) {
  if (!target) return;
  const bool provides = dynamic_cast<IToolTipDataProvider*>(target.get()) != nullptr;
  // `self` is weak: the target keeps this callback and would otherwise keep itself alive.
  Value data = feed;
  if (feed.isNone() && provides) {
    const platform::Weak<platform::EventDispatcher> self(target);
    // Wrapped in a function so that the provider is asked at each show and not once during setup.
    data = platform::callback([self] {
      const auto* provider = dynamic_cast<IToolTipDataProvider*>(self.get());
      return provider ? provider->toolTipData() : Value();
    });
  }
  // Setting up a target again for the same `showEvent` replaces its earlier tooltip. Without data,
  // the loop only removes it.
  for (const platform::Weak<platform::Object>& known : std::as_const(targets_)) {
    auto* former = static_cast<Target*>(known.get());
    if (!former || &former->source != target.get()) continue;
    target->removeEventListener(showEvent, callback(former, &Target::show));
    target->removeEventListener(former->hideEvent, callback(former, &Target::hide));
  }
  if (data.isNone()) return;
  const auto entry = make<Target>(*this, *target, hideEvent, data, showDelay, updateInterval);
  target->addEventListener(showEvent, callback(entry.get(), &Target::show));
  targets_.removeIf([](const platform::Weak<platform::Object>& known) { return !known; });
  targets_ += platform::Weak<platform::Object>(entry.get());
}

}  // namespace devlib::controls::tooltip
