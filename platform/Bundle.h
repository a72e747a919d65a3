#pragma once

#include <QHash>
#include <QStringList>

#include "platform/ClassRegistry.h"
#include "platform/EventDispatcher.h"

namespace platform {

// A file of pictures, clips, fonts and sounds under symbol names. It is data: nothing in it is
// executed. Sends "complete" once its symbols and fonts are available, or "ioError".
class Bundle : public EventDispatcher {
 public:
  // Whether the symbols also become classes of the application.
  enum class Space { Application, Own };

  void load(const QString& address, Space space = Space::Application);
  void close();
  // Reads a bundle that is already in memory. Throws an `Error` if it is damaged.
  void read(const QByteArray& data, Space space);
  // The symbol's picture, or a new clip or sound; null for an unknown name.
  Ref<Object> symbol(const QString& name) const;
  bool has(const QString& name) const;

  // Registers the application's own clips as classes.
  static void registerBuiltIn();

 private:
  struct Symbol;
  using Symbols = QHash<QString, std::shared_ptr<Symbol>>;
  void finish(Space space);
  void fail(Event& event);
  static Symbols readSymbols(const QByteArray& data);
  static void registerSymbols(const Symbols& symbols);

  Symbols symbols_;
  Ref<Object> loader_;
};

}  // namespace platform
