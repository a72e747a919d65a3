#pragma once

#include "platform/EventDispatcher.h"
#include "platform/InputEvents.h"

namespace devlib::utils {

// Recognises a typed phrase by its digest, so that the phrase itself stands nowhere.
class PhraseDetector : public platform::EventDispatcher {
 public:
  inline static const QString PHRASE_DETECTED = QStringLiteral("phraseDetected");

  PhraseDetector(const QString& phraseHash, int phraseLength,
                 platform::EventDispatcher* keyboardEventsDispatcher);

  void check(const QString& phrase);
  void dispose();
  // Two lines for a developer to paste, which recognise this phrase.
  static QString prepareCode(const QString& phrase);

 private:
  void handleKeyDown(const platform::KeyEvent& event);

  QString phraseHash_;
  int phraseLength_;
  QString buffer_;
  platform::Weak<platform::EventDispatcher> keys_;
};

}  // namespace devlib::utils
