#pragma once

#include "platform/EventDispatcher.h"
#include "platform/InputEvents.h"

namespace devlib::utils {

// Recognises a typed phrase by its MD5 digest, so that the code does not contain the phrase.
class PhraseDetector : public platform::EventDispatcher {
 public:
  inline static const QString PHRASE_DETECTED = QStringLiteral("phraseDetected");

  PhraseDetector(const QString& phraseHash, int phraseLength,
                 platform::EventDispatcher* keyboardEventsDispatcher);

  void check(const QString& phrase);
  void dispose();
  // Two lines of code that detect this phrase, for a developer to paste.
  static QString prepareCode(const QString& phrase);

 private:
  void handleKeyDown(const platform::KeyEvent& event);

  QString phraseHash_;
  int phraseLength_;
  QString buffer_;
  platform::Weak<platform::EventDispatcher> keys_;
};

}  // namespace devlib::utils
