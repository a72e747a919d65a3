/*
 * Watches typed keys for a phrase known only by digest and length. handleKeyDown keeps the latest
 * characters in buffer_ and passes them to check, which compares digests and sends PHRASE_DETECTED
 * on a match. dispose ends the listening.
 */
#include "devlibs/devlib/utils/PhraseDetector.h"

#include "platform/Text.h"

namespace devlib::utils {

using platform::callback;

PhraseDetector::PhraseDetector(const QString& phraseHash, int phraseLength,
                               platform::EventDispatcher* keyboardEventsDispatcher)
    : phraseHash_(phraseHash), phraseLength_(phraseLength), keys_(keyboardEventsDispatcher) {
  if (keys_) keys_->addEventListener("keyDown", callback(this, &PhraseDetector::handleKeyDown));
}

void PhraseDetector::handleKeyDown(const platform::KeyEvent& event) {
  buffer_ += QChar(static_cast<char16_t>(event.character()));
  if (buffer_.size() < phraseLength_) return;
  // The window slides by one character per key: for length 4, typing "xabcd" checks "xabc" and
  // then "abcd".
  buffer_ = buffer_.right(phraseLength_);
  check(buffer_);
}

void PhraseDetector::check(const QString& phrase) {
  if (platform::md5(phrase) != phraseHash_) return;
  // Emptied before the event, so the next detection needs the full phrase typed again.
  buffer_.clear();
  dispatchEvent(PHRASE_DETECTED);
}

void PhraseDetector::dispose() {
  // The listener must be removed before keys_ is reset, as the dispatcher is out of reach
  // afterwards.
  if (keys_) keys_->removeEventListener("keyDown", callback(this, &PhraseDetector::handleKeyDown));
  keys_ = nullptr;
  phraseHash_.clear();
  buffer_.clear();
  phraseLength_ = -1;
}

QString PhraseDetector::prepareCode(const QString& phrase) {
  return QString(
             "const auto detector = platform::make<PhraseDetector>(\"%1\", %2, stage);\n"
             "detector->addEventListener(PhraseDetector::PHRASE_DETECTED, onDetected);")
      .arg(platform::md5(phrase), QString::number(phrase.size()));
}

}  // namespace devlib::utils
