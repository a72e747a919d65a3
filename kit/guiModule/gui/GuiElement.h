#pragma once

#include "kit/guiModule/GuiModuleSettings.h"
#include "kit/guiModule/gui/GuiObserver.h"
#include "platform/Shape.h"

namespace kit::guiModule::gui {

class ElementTooltip;

// The base of every widget: a container with a registered id, placed by keyword, in design or in
// screen pixels. `destroy` does not destroy children: a view destroys the parts it has made.
class GuiElement : public GuiObserver, public IIdentifiable, public IAlignable, public ITooltip {
 public:
  // An empty id becomes one such as "GComp_GuiElement_1".
  explicit GuiElement(const QString& id = {});
  ~GuiElement() override;

  QString id() const override { return GuiObserver::id(); }
  // Registers the element under the new id instead of the old one.
  void setId(const QString& id) override;
  QString regenerateID() override;

  // Takes a keyword from `GuiElementAlignmentMethods`. For a margin, move the element afterwards.
  void setAlign(const QString& keyword) override;
  QString align() const override { return alignment_; }
  // Centres the element in the gap between two objects.
  void alignByObjects(const platform::DisplayObject* dobj1, const platform::DisplayObject* dobj2,
                      bool horCenter = false, bool verCenter = false);
  // Centres an object over the element.
  void centerObject(platform::DisplayObject& object, int xx = 1, int yy = 1);
  // Makes positions that are set from then on relative to the place that the keyword names. `setRx`
  // and `setRy` ignore it.
  void setAnchor(const QString& keyword);
  QString anchor() const { return anchor_; }

  double x() const override;
  double y() const override;
  void setX(double x) override;
  void setY(double y) override;
  // `sx` and `sy` are always in design pixels. So are `rx` and `ry`, but each axis has its own
  // factor.
  double sx() const;
  double sy() const;
  void setSx(double x);
  void setSy(double y);
  double rx() const;
  double ry() const;
  void setRx(double x);
  void setRy(double y);
  void position(double xx, double yy);
  bool autoscaleXY() const { return autoScaleXY_; }
  void setAutoscaleXY(bool scale) { autoScaleXY_ = scale; }

  double stageWidth() const { return GuiModuleSettings::get().STAGE_WIDTH; }
  double stageHeight() const { return GuiModuleSettings::get().STAGE_HEIGHT; }
  double scalingFactor() const { return GuiModuleSettings::SCALING_FACTOR(); }

  // Removes all listeners and children, and unregisters the id. The element stays in its parent.
  void destroy() override;

  // Only logs a warning if the settings disable tooltips.
  void setToolTipText(const QString& text);
  void closeTooltip() override;
  // Sends "SideDragEvent.SIDE_DRAG" for a swipe that ends over the element.
  void setEnableSideDrag(bool enable);

  // Marks the element's area in red, behind its children.
  bool debugMode() const { return debugLayer_ != nullptr; }
  void setDebugMode(bool debug);

 protected:
  void redrawDebug();
  // The element's position in its parent for a point of the stage.
  virtual QPointF placeFor(const QPointF& stagePoint);
  // Whether the pointer must rest before the tooltip opens.
  virtual bool tooltipWaitsForRest() const { return false; }

 private:
  enum class Axis { X, Y };

  double read(Axis axis) const;
  void write(Axis axis, double value);
  void place(Axis axis, double value);
  bool scales() const;
  void alignTo(double width, double height, const QString& keyword, bool onStage);
  void onCheckSideDrag();

  QString anchor_;
  QString alignment_;
  bool autoScaleXY_;
  // True while an alignment is applied: positions are then stored as they are.
  bool disableScaledPositionning_ = false;
  platform::Ref<platform::Shape> debugLayer_;
  platform::Ref<ElementTooltip> tooltip_;
};

}  // namespace kit::guiModule::gui
