/*
 * Turns exceptions into text, keeps the texts for the run and reports errors to the document.
 * `reportUncaught` notes an error at once but sends its event through `after`, outside the call
 * that failed.
 */
#include "platform/Uncaught.h"

#include "platform/Clock.h"
#include "platform/PerRun.h"
#include "platform/Runtime.h"

namespace platform {

namespace {
QStringList& noted() {
  static PerRun<QStringList> texts;
  return *texts;
}
}  // namespace

QString errorText(const std::exception_ptr& error) {
  try {
    std::rethrow_exception(error);
  } catch (const Error& known) {
    return known.message();
  } catch (const std::exception& known) {
    return QString::fromUtf8(known.what());
  } catch (const Value& value) {
    // A thrown text is shown bare, while other values use `dump`, which also shows the content of
    // lists and objects.
    return value.isText() ? value.toText() : value.dump();
  } catch (...) {
    return QStringLiteral("unknown error");
  }
}

void noteFailure(const QString& text) {
  trace(text);
  noted() += text;
}

const QStringList& failures() { return noted(); }

void reportUncaught(const std::exception_ptr& error) {
  noteFailure("Uncaught error: " + errorText(error));
  if (!Runtime::exists() || !Runtime::current().document()) return;
  // An error inside the handler itself only reaches the log.
  static bool handling = false;
  if (handling) return;
  after(0, callback([error] {
          // Checked again, because the run or its document may have gone before this call comes.
          if (!Runtime::exists() || !Runtime::current().document()) return;
          handling = true;
          Runtime::current().document()->dispatchEvent(make<UncaughtErrorEvent>(error));
          handling = false;
        }));
}

}  // namespace platform
