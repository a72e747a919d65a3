// What the client kit promises: a picture is cut out once, and a list costs only what is in view.

#include <QImage>

#include "bench/Bench.h"
#include "kit/guiModule/gui/scrollers/GuiScroller.h"
#include "kit/guiModule/textures/AssetsManager.h"
#include "platform/Runtime.h"

using kit::guiModule::gui::GuiScroller;
using kit::guiModule::textures::AssetsManager;
using platform::make;
using platform::Ref;
using platform::Runtime;

namespace {

// The reference cuts the picture out anew each time. Like the first painting, the call of `image`
// causes that.
const bench::Entry kPicture("fetching a cached picture", 0.02, [] {
  bench::startKit();
  const auto descriptor = platform::Xml::parse(
      "<atlas><picture name='card' x='10' y='10' width='200' height='280'/></atlas>");
  AssetsManager::createSpriteAtlas("cards", make<platform::Pixels>(1000, 500), descriptor);
  return bench::Case{[] { AssetsManager::getImg("card", "cards", 0.7); },
                     [] {
                       AssetsManager::getImg("card", "cards", 0.5, true)->pixels()->image();
                       AssetsManager::purge();
                     }};
});

// A list that is always moving, with ten rows in view.
class Rows {
 public:
  explicit Rows(int count) : scroller_(make<GuiScroller>(300, 400)) {
    for (int i = 0; i < count; ++i) {
      const auto row = make<platform::Container>();
      row->addChild(make<platform::Bitmap>(picture_));
      scroller_->submitItem(row);
    }
    scroller_->build();
  }

  void frame() {
    platform::Stage& stage = Runtime::current().stage();
    stage.addChild(scroller_);
    const Ref<platform::DisplayObject> list = scroller_->childAt(0);
    for (int i = 0; i < 20; ++i) {
      list->setY(i < 10 ? -3 * i : -3 * (20 - i));
      stage.render(shown_);
    }
    stage.removeChild(scroller_);
  }

 private:
  const Ref<platform::Pixels> picture_ = make<platform::Pixels>(300, 40, true, 0x80ffffff);
  const Ref<GuiScroller> scroller_;
  QImage shown_;
};

const bench::Entry kScroller("20 frames of scrolling a list of 500 rows", 1.1, [] {
  bench::startKit();
  const auto many = std::make_shared<Rows>(500);
  const auto few = std::make_shared<Rows>(12);
  return bench::Case{[many] { many->frame(); }, [few] { few->frame(); }};
});

}  // namespace
