#pragma once

#include <QStringList>

#include "platform/Container.h"
#include "platform/InputEvents.h"

namespace platform {

// The superusers' panel: groups and columns of buttons, switches and text areas. While it is
// hidden, a small toggle stays on screen.
class DebugPanel : public Container {
 public:
  DebugPanel(const Ref<Container>& place, const QString& title, int hotKey = 0);

  void addColumn(const QString& title);
  void addGroup(const QString& title);
  void addButton(const QString& label, const Callback& pressed);
  // Bound to a named flag of the target; an unknown name is ignored.
  void addSwitch(const Ref<Object>& target, const QString& flag, const QString& label,
                 const Callback& changed = {});
  void addTextArea(const QString& name, const QString& text);
  QString textOf(const QString& name) const;
  void show();
  void hide();
  bool isShown() const { return shown_; }
  void redraw();

 private:
  struct Item;
  void listen();
  void key(const KeyEvent& event);
  void toggle();
  Ref<Container> button(const QString& name, std::uint32_t colour, double width,
                        const Callback& pressed);

  QList<std::shared_ptr<Item>> items_;
  QString title_;
  int hotKey_;
  bool shown_ = false;
};

}  // namespace platform
