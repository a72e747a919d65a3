#pragma once

#include "client/common/Names.h"
#include "platform/Container.h"

namespace der2::common {

// A dark layer over the whole stage, which also keeps taps from what lies below it.
class StageCover : public platform::Container {
 public:
  explicit StageCover(double darkness);

 private:
  void fill();

  double darkness_;
};

// The dark layer behind the dialogs. Visible until everybody who has asked for it releases it.
class Dark {
 public:
  static Ref<platform::DisplayObject> createLayer();
  static void ask(platform::Object* asker);
  static void release(const platform::Object* asker);
  // Sends "change" when it shows or hides.
  static const Ref<platform::DisplayObject>& layer();
};

// The layer above the dialogs and below the alerts, for notices that must be seen whatever is open.
const Ref<platform::Container>& noticeLayer();

}  // namespace der2::common
