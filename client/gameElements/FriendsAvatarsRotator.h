#pragma once

#include <QStringList>

#include "client/common/Names.h"
#include "devlibs/devlib/display/GraphicsLoader.h"
#include "devlibs/devlib/display/ViewController.h"
#include "platform/Clock.h"

namespace der2::gameElements {

// Shows one picture after another in its view's child "container", once all have loaded.
class FriendsAvatarsRotator : public devlib::display::ViewController<platform::Container> {
 public:
  using ViewController::ViewController;
  ~FriendsAvatarsRotator() override { platform::cancel(timer_); }

  void setAvatarUrls(const QStringList& urls);

 protected:
  void setUp() override { rotate(); }
  void tearDown() override { platform::cancel(std::exchange(timer_, 0)); }

 private:
  void rotate();
  void next();

  QList<Ref<devlib::display::GraphicsLoader>> pictures_;
  int loaded_ = 0;
  platform::TimerHandle timer_ = 0;
};

}  // namespace der2::gameElements
