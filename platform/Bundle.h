#pragma once

#include <QHash>
#include <QStringList>

#include "platform/ClassRegistry.h"
#include "platform/EventDispatcher.h"

namespace platform {

// A file of pictures, clips, fonts and sounds under symbol names. It is data: nothing in it ever
// runs. Sends "complete", when its symbols and fonts are there, or "ioError".
class Bundle : public EventDispatcher {
 public:
  enum class Space { Application, Own };

  void load(const QString& address, Space space = Space::Application);
  void close();
  // From memory; throws an `Error` for a broken one.
  void read(const QByteArray& data, Space space);
  // A new object of the symbol, or none.
  Ref<Object> symbol(const QString& name) const;
  bool has(const QString& name) const;
  QStringList symbols() const;

  // The application's own clips, for the class register.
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
