/*
 * Implements the life of counted objects, their weak references and their class names. The last
 * `release` calls `end`, which first clears the weak references, then destroys the guests and
 * finally the object itself. A guest has no count of its own: it passes `retain` and `release` on
 * to its host. While `make` runs a constructor, a chain of `Making` records tells the base class
 * what is being built.
 */
#include "platform/Object.h"

#include <cxxabi.h>

#include <QHash>
#include <cstdlib>
#include <memory>
#include <vector>

#include "platform/Error.h"

namespace platform {

void failAsNone(const std::type_info& wanted) { throw Error("There is no " + shortName(wanted)); }

namespace {
// The reference count of an object under destruction, so that it can't reach zero a second time.
constexpr int kEnding = 1 << 30;
}  // namespace

struct Object::Guests {
  std::vector<Object*> objects;
};

Object::Making* Object::Making::innermost_ = nullptr;

Object::Making::Making(const std::type_info& type, void* place, std::size_t size)
    : type_(type), place_(static_cast<const char*>(place)), size_(size), outer_(innermost_) {
  // A constructor may make further objects, so the records form a stack and the destructor
  // restores the outer one.
  innermost_ = this;
}

Object::Making::~Making() { innermost_ = outer_; }

Object::Object() {
  const Making* making = Making::innermost_;
  const char* self = reinterpret_cast<const char*>(this);
  // The `Object` part need not lie at the start of the memory, so any address inside it counts. An
  // object elsewhere does not match and takes its class from `typeid`.
  if (making && self >= making->place_ && self < making->place_ + making->size_) {
    class_ = &making->type_;
  }
}

Object::~Object() {
  forgetLookers();
  delete guests_;
  // The host is still alive only when the constructor has thrown.
  if (host_ && !host_->ending_) {
    std::erase(host_->guests_->objects, this);
    host_->release();
  }
}

void Object::retain() const {
  if (host_) return host_->retain();
  ++holders_;
}

void Object::release() const {
  if (host_) return host_->release();
  if (--holders_ == 0) end();
}

void Object::end() const {
  Object* self = const_cast<Object*>(this);
  // Destructors may still take and drop references to this object; starting from this high count,
  // they don't end it again.
  self->holders_ = kEnding;
  self->ending_ = true;
  self->forgetLookers();
  if (guests_) {
    // All guests lose their weak references before the first is destroyed, so that no destructor
    // reaches a dead neighbour through one.
    for (Object* guest : guests_->objects) guest->forgetLookers();
    while (!guests_->objects.empty()) {
      // The latest guest goes first. It leaves the list before it is destroyed, and `end` handles
      // guests of its own in the same way.
      Object* guest = guests_->objects.back();
      guests_->objects.pop_back();
      guest->ending_ = true;
      guest->end();
    }
  }
  delete self;
}

void Object::forgetLookers() {
  if (!cell_) return;
  // The cell outlives the object for as long as weak references point to it, and tells them that
  // it is gone.
  cell_->object = nullptr;
  WeakBase::drop(std::exchange(cell_, nullptr));
}

void Object::shareLifeWith(Object& host) {
  if (host_ || &host == this) return;
  if (!host.guests_) host.guests_ = new Guests;
  host.guests_->objects.push_back(this);
  // References taken so far move to the host, since their releases will arrive there. In a
  // constructor that is at least the initial one.
  for (int i = 0; i < holders_; ++i) host.retain();
  host_ = &host;
}

// Inside a base constructor `typeid` would name only that base, so the recorded class comes first.
const std::type_info& Object::finalClass() const { return class_ ? *class_ : typeid(*this); }
QString Object::shortName() const { return platform::shortName(finalClass()); }
QString Object::qualifiedName() const { return platform::qualifiedName(finalClass()); }

bool Object::hasNumber(QStringView) const { return false; }
double Object::number(QStringView) const { return std::nan(""); }
void Object::setNumber(QStringView name, double) {
  throw Error(shortName() + " has no number named " + name.toString());
}

WeakBase::WeakBase(const Object* object) {
  if (!object || object->ending_) return;
  // The 1 is the object's own share in the cell, given back in `forgetLookers`.
  if (!object->cell_) object->cell_ = new Cell{const_cast<Object*>(object), 1};
  cell_ = object->cell_;
  ++cell_->lookers;
}

QString qualifiedName(const std::type_info& type) {
  static QHash<const std::type_info*, QString> names;
  QString& name = names[&type];
  if (name.isEmpty()) {
    int status = 0;
    // The demangled name is allocated with `malloc`, so it needs `free` and not `delete`.
    const std::unique_ptr<char, decltype(&std::free)> plain(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    name = QString::fromLatin1(status == 0 ? plain.get() : type.name());
    const qsizetype last = name.lastIndexOf("::");
    if (last > 0) name = name.left(last).replace("::", ".") + name.mid(last);
  }
  return name;
}

QString shortName(const std::type_info& type) {
  const QString name = qualifiedName(type);
  const qsizetype last = name.lastIndexOf("::");
  return last < 0 ? name : name.mid(last + 2);
}

}  // namespace platform
