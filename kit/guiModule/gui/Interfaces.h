/*
 * Lets gui code destroy, notify, align, identify or clone an object, or close its tooltip, without
 * knowing its concrete class, and delete it through these interfaces thanks to their virtual
 * destructors.
 */
#pragma once

#include "platform/Object.h"
#include "platform/Value.h"

namespace kit::guiModule::gui {

class IDestroyable {
 public:
  virtual ~IDestroyable() = default;
  // Releases what the object holds.
  virtual void destroy() = 0;
};

class IObserver {
 public:
  virtual ~IObserver() = default;
  virtual void onNotify(const QString& eventID, const platform::Value& params) = 0;
};

class IAlignable {
 public:
  virtual ~IAlignable() = default;
  virtual void setAlign(const QString& keyword) = 0;
  virtual QString align() const = 0;
};

class IIdentifiable {
 public:
  virtual ~IIdentifiable() = default;
  virtual QString id() const = 0;
  virtual QString regenerateID() = 0;
};

class ITooltip {
 public:
  virtual ~ITooltip() = default;
  virtual void closeTooltip() = 0;
};

class IClonable {
 public:
  virtual ~IClonable() = default;
  // Typed as the common base, so the caller must cast it to the concrete class.
  virtual platform::Ref<platform::Object> clone() = 0;
};

}  // namespace kit::guiModule::gui
