#pragma once

#include <QString>
#include <optional>
#include <typeinfo>
#include <utility>

namespace platform {

class Object;

// Throws an `Error` for a null `Ref`. The runtime reports it, and the game goes on.
[[noreturn]] void failAsNone(const std::type_info& wanted);

// A counted reference: an object lives as long as there is one.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : object_(object) { retain(); }
  Ref(const Ref& other) : object_(other.object_) { retain(); }
  Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(other.get()) {}
  ~Ref() { reset(); }

  Ref& operator=(Ref other) noexcept {
    std::swap(object_, other.object_);
    return *this;
  }

  // Takes over the caller's reference without counting it again.
  static Ref adopt(T* object) {
    Ref ref;
    ref.object_ = object;
    return ref;
  }

  // Clears this reference before it releases the object, whose destructor may read it.
  void reset() {
    if (T* object = std::exchange(object_, nullptr)) object->Object::release();
  }

  T* get() const { return object_; }
  T* operator->() const {
    if (!object_) [[unlikely]]
      failAsNone(typeid(T));
    return object_;
  }
  T& operator*() const { return *operator->(); }
  explicit operator bool() const { return object_ != nullptr; }

  friend bool operator==(const Ref& a, const Ref& b) { return a.object_ == b.object_; }
  friend bool operator==(const Ref& a, const T* b) { return a.object_ == b; }

 private:
  void retain() const {
    if (object_) object_->Object::retain();
  }

  T* object_ = nullptr;
};

// The base of `Weak`, a reference that does not keep its object alive. It is null as soon as the
// destruction of the object begins.
class WeakBase {
 protected:
  struct Cell {
    Object* object;
    int lookers;
  };

  WeakBase() = default;
  explicit WeakBase(const Object* object);
  WeakBase(const WeakBase& other) : cell_(other.cell_) {
    if (cell_) ++cell_->lookers;
  }
  WeakBase(WeakBase&& other) noexcept : cell_(std::exchange(other.cell_, nullptr)) {}
  ~WeakBase() { drop(cell_); }

  static void drop(Cell* cell) {
    if (cell && --cell->lookers == 0) delete cell;
  }

  Cell* cell_ = nullptr;
  friend class Object;
};

template <class T>
class Weak : public WeakBase {
 public:
  Weak() = default;
  Weak(std::nullptr_t) {}
  Weak(T* object) : WeakBase(object) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Weak(const Ref<U>& object) : WeakBase(object.get()) {}
  Weak(const Weak& other) = default;
  Weak(Weak&& other) noexcept = default;
  Weak& operator=(Weak other) noexcept {
    std::swap(cell_, other.cell_);
    return *this;
  }

  T* get() const { return cell_ ? static_cast<T*>(cell_->object) : nullptr; }
  T* operator->() const { return get(); }
  T& operator*() const { return *get(); }
  explicit operator bool() const { return get() != nullptr; }
  Ref<T> hold() const { return Ref<T>(get()); }
};

// The base of everything that is shared, listens or is listened to. Objects are created with
// `make`, never with plain `new` or as a value member. They count their own references, starting at
// one, so that a constructor can already pass its object on.
class Object {
 public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  void retain() const;
  void release() const;

  // The most derived class, known even in the constructors of its bases: "GuiBitmap" and
  // "kit.guiModule::GuiBitmap".
  QString shortName() const;
  QString qualifiedName() const;
  const std::type_info& finalClass() const;

  // Numeric properties by name, for tweens and the debug panel.
  virtual bool hasNumber(QStringView name) const;
  virtual double number(QStringView name) const;
  virtual void setNumber(QStringView name, double value);

  // Whether callbacks of this object hold it (see `holdThroughCallbacks`).
  bool isHeldByCallbacks() const { return heldByCallbacks_; }

 protected:
  Object();
  virtual ~Object();

  // Called once after the constructor, for work that needs the overrides of derived classes.
  virtual void made() {}

  // Ties this object to `host`: a reference to either keeps both alive, and this one is destroyed
  // just before its host. For a controller, which refers to its view by plain pointer.
  void shareLifeWith(Object& host);

  // From now on every callback of this object keeps it alive. For commands and actions, which often
  // nobody else holds.
  void holdThroughCallbacks() { heldByCallbacks_ = true; }

 private:
  struct Guests;
  class Making;
  friend class WeakBase;
  template <class T, class... Arguments>
  friend Ref<T> make(Arguments&&... arguments);

  void end() const;
  void forgetLookers();

  mutable int holders_ = 1;
  bool heldByCallbacks_ = false;
  bool ending_ = false;
  Object* host_ = nullptr;
  Guests* guests_ = nullptr;
  mutable WeakBase::Cell* cell_ = nullptr;
  const std::type_info* class_ = nullptr;
};

// Tells the constructor of `Object` which class is being constructed at which address.
class Object::Making {
 public:
  Making(const std::type_info& type, void* place, std::size_t size);
  ~Making();

 private:
  friend class Object;
  const std::type_info& type_;
  const char* place_;
  std::size_t size_;
  Making* outer_;
  static Making* innermost_;
};

// Constructs an object, then calls its `made()` once.
template <class T, class... Arguments>
Ref<T> make(Arguments&&... arguments) {
  static_assert(alignof(T) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__);
  void* place = ::operator new(sizeof(T));
  Ref<T> object;
  try {
    const Object::Making making(typeid(T), place, sizeof(T));
    object = Ref<T>::adopt(new (place) T(std::forward<Arguments>(arguments)...));
  } catch (...) {
    ::operator delete(place, sizeof(T));
    throw;
  }
  static_cast<Object&>(*object).made();
  return object;
}

// "a::b::Name" as "a.b::Name", or as "Name" alone.
QString qualifiedName(const std::type_info& type);
QString shortName(const std::type_info& type);

// The object cast to another class, or null.
template <class T>
T* as(Object* object) {
  return dynamic_cast<T*>(object);
}
template <class T, class U>
Ref<T> as(const Ref<U>& object) {
  return Ref<T>(dynamic_cast<T*>(object.get()));
}

}  // namespace platform
