#pragma once

#include <QString>
#include <array>
#include <cstring>
#include <memory>
#include <span>
#include <tuple>
#include <type_traits>
#include <typeindex>

#include "platform/Error.h"
#include "platform/Event.h"
#include "platform/Object.h"
#include "platform/Value.h"

namespace platform {

// What a callback is called with: an event, values, or nothing.
struct Arguments {
  Event* event = nullptr;
  std::span<const Value> values = {};

  const Value& value(std::size_t index) const {
    static const Value absent;
    return index < values.size() ? values[index] : absent;
  }
};

class Callback;
template <class Function>
Callback callback(Function function);

// A function to be called later: by event dispatchers, timers, tweens, requests and notifications.
// Two callbacks are equal when they name the same method of the same object; a lambda equals only
// its own copies. A callback does nothing once its owner is gone. It keeps the owner alive only if
// it is `held()`, or if the owner asked for that (`Object::holdThroughCallbacks`).
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  explicit operator bool() const { return body_ != nullptr; }
  // Whether a call would do anything.
  bool isAlive() const { return body_ && (!hasOwner_ || owner_); }
  Object* owner() const { return owner_.get(); }

  // A copy that keeps its owner alive. For objects that wait for a single answer.
  Callback held() const;

  // Keeps the owner alive until the call returns. Errors pass to the caller.
  Value call(const Arguments& arguments) const;
  template <class... Values>
  Value operator()(const Values&... values) const {
    if constexpr (sizeof...(Values) == 0) {
      return call({});
    } else {
      const std::array<Value, sizeof...(Values)> list{Value(values)...};
      return call({nullptr, list});
    }
  }

  friend bool operator==(const Callback& a, const Callback& b) {
    return a.key_ == b.key_ && (a.key_.object || a.body_ == b.body_);
  }

 private:
  // Identifies a method of an object. Empty for lambdas, which are compared by their body.
  struct Key {
    const void* object = nullptr;
    std::array<char, 16> operation{};
    bool operator==(const Key&) const = default;
  };
  struct Body {
    virtual ~Body() = default;
    virtual Value call(const Arguments& arguments) const = 0;
  };
  template <class Function>
  struct BodyOf;

  template <class T, class Owner, class Result, class... Parameters>
  friend Callback callback(T* owner, Result (Owner::*method)(Parameters...));
  template <class T, class Owner, class Result, class... Parameters>
  friend Callback callback(T* owner, Result (Owner::*method)(Parameters...) const);
  template <class Function>
  requires(!std::is_member_pointer_v<Function>) friend Callback
      callback(Object* owner, Function function);
  template <class Function>
  friend Callback callback(Function function);

  template <class T, class Method, class Function>
  static Callback ofMethod(T* owner, Method method, Function function);
  void setOwner(Object* owner);

  Key key_;
  std::shared_ptr<const Body> body_;
  bool hasOwner_ = false;
  Weak<Object> owner_;
  Ref<Object> hold_;
};

namespace detail {

template <class Parameter>
using PlainTarget = std::remove_cv_t<std::remove_pointer_t<std::remove_cvref_t<Parameter>>>;
template <class Parameter>
constexpr bool isEvent = std::is_base_of_v<Event, PlainTarget<Parameter>>;

// Throws an `Error`: the callback does not take what it was called with.
[[noreturn]] void refuse(const Arguments& arguments, const std::type_info* wanted = nullptr);

// The event, or the object that the next value refers to; null if it is not a `Target`. Throws if
// `Target` is an event class and the value is neither such an event nor null.
template <class Target>
Target* objectFor(const Arguments& arguments, std::size_t& next) {
  if constexpr (isEvent<Target>) {
    if (arguments.event) return dynamic_cast<Target*>(arguments.event);
  }
  const Value& value = arguments.value(next++);
  Target* object = value.as<Target>().get();
  if (isEvent<Target> && !object && !value.isNone()) refuse(arguments, &typeid(Target));
  return object;
}

// Turns the next argument into what a parameter asks for. An event parameter takes the event; every
// other one takes the next value, converted by the rules of `Value`.
template <class Parameter>
decltype(auto) argumentFor(const Arguments& arguments, std::size_t& next) {
  using Plain = std::remove_cvref_t<Parameter>;
  if constexpr (std::is_pointer_v<Plain>) {
    return objectFor<PlainTarget<Parameter>>(arguments, next);
  } else if constexpr (std::is_base_of_v<Object, Plain>) {
    Plain* object = objectFor<Plain>(arguments, next);
    if (!object) refuse(arguments, &typeid(Plain));
    return static_cast<Plain&>(*object);
  } else if constexpr (std::is_same_v<Plain, Value>) {
    return arguments.value(next++);
  } else if constexpr (std::is_same_v<Plain, bool>) {
    return arguments.value(next++).toFlag();
  } else if constexpr (std::is_same_v<Plain, QString>) {
    return arguments.value(next++).toText();
  } else if constexpr (std::is_floating_point_v<Plain>) {
    return static_cast<Plain>(arguments.value(next++).toNumber());
  } else if constexpr (std::is_same_v<Plain, std::uint32_t>) {
    return arguments.value(next++).toUint();
  } else if constexpr (std::is_integral_v<Plain>) {
    return static_cast<Plain>(arguments.value(next++).toInt64());
  } else {
    return typename std::decay_t<Plain>(arguments.value(next++));
  }
}

template <class... Parameters, class Function>
Value callWith(const Function& function, const Arguments& arguments) {
  // An event carries no values, so all parameters would read as absent.
  if constexpr (sizeof...(Parameters) > 0 && !(isEvent<Parameters> || ...)) {
    if (arguments.event) refuse(arguments);
  }
  [[maybe_unused]] std::size_t next = 0;
  // Braces guarantee the order from left to right.
  std::tuple<decltype(argumentFor<Parameters>(arguments, next))...> list{
      argumentFor<Parameters>(arguments, next)...};
  using Result = decltype(std::apply(function, list));
  if constexpr (std::is_void_v<Result>) {
    std::apply(function, list);
    return Value();
  } else {
    return Value(std::apply(function, list));
  }
}

// The parameters of a lambda, from its call operator.
template <class Operator>
struct LambdaCall;
template <class Lambda, class Result, class... Parameters>
struct LambdaCall<Result (Lambda::*)(Parameters...) const> {
  static Value call(const Lambda& lambda, const Arguments& arguments) {
    return callWith<Parameters...>(lambda, arguments);
  }
};
template <class Lambda, class Result, class... Parameters>
struct LambdaCall<Result (Lambda::*)(Parameters...)> {
  static Value call(const Lambda& lambda, const Arguments& arguments) {
    return callWith<Parameters...>(
        [&lambda](auto&&... list) -> Result {
          return const_cast<Lambda&>(lambda)(std::forward<decltype(list)>(list)...);
        },
        arguments);
  }
};

}  // namespace detail

template <class Function>
struct Callback::BodyOf : Callback::Body {
  explicit BodyOf(Function f) : function(std::move(f)) {}
  Value call(const Arguments& arguments) const override { return function(arguments); }
  Function function;
};

template <class T, class Method, class Function>
Callback Callback::ofMethod(T* owner, Method method, Function function) {
  Callback callback;
  callback.key_.object = static_cast<Object*>(owner);
  static_assert(sizeof(Method) <= sizeof(callback.key_.operation));
  std::memcpy(callback.key_.operation.data(), &method, sizeof(Method));
  callback.body_ = std::make_shared<BodyOf<Function>>(std::move(function));
  callback.setOwner(owner);
  return callback;
}

// A method of an object: `callback(this, &Wheel::spin)`.
template <class T, class Owner, class Result, class... Parameters>
Callback callback(T* owner, Result (Owner::*method)(Parameters...)) {
  return Callback::ofMethod(owner, method, [owner, method](const Arguments& arguments) {
    return detail::callWith<Parameters...>(
        [owner, method](auto&&... list) -> Result {
          return (owner->*method)(std::forward<decltype(list)>(list)...);
        },
        arguments);
  });
}
template <class T, class Owner, class Result, class... Parameters>
Callback callback(T* owner, Result (Owner::*method)(Parameters...) const) {
  return Callback::ofMethod(owner, method, [owner, method](const Arguments& arguments) {
    return detail::callWith<Parameters...>(
        [owner, method](auto&&... list) -> Result {
          return (owner->*method)(std::forward<decltype(list)>(list)...);
        },
        arguments);
  });
}

// A lambda that does nothing once its owner is gone.
template <class Function>
requires(!std::is_member_pointer_v<Function>) Callback callback(Object* owner, Function function) {
  Callback result = callback(std::move(function));
  result.setOwner(owner);
  return result;
}

// A lambda or function without an owner.
template <class Function>
Callback callback(Function function) {
  Callback result;
  auto call = [function = std::move(function)](const Arguments& arguments) {
    if constexpr (std::is_pointer_v<Function>) {
      return [&]<class Result, class... Parameters>(Result (*plain)(Parameters...)) {
        return detail::callWith<Parameters...>(plain, arguments);
      }(function);
    } else {
      return detail::LambdaCall<decltype(&Function::operator())>::call(function, arguments);
    }
  };
  result.body_ = std::make_shared<Callback::BodyOf<decltype(call)>>(std::move(call));
  return result;
}

}  // namespace platform
