/*
 * Makes an identifier by hashing the clock, the platform's capabilities, a random number and a
 * running count with SHA-1.
 */
#include "kit/utils/GUID.h"

#include <QCryptographicHash>
#include <limits>

#include "platform/Clock.h"
#include "platform/Numbers.h"
#include "platform/Runtime.h"
#include "platform/Text.h"

namespace kit::utils {

QString GUID::create() {
  // Lives as long as the process, so calls at the same clock reading still hash different counts.
  static quint64 counter = 0;
  const QString source =
      QString::number(platform::wallClock()) +
      platform::Runtime::current().services().native->capabilities() +
      platform::toText(platform::randomReal() * std::numeric_limits<double>::max()) +
      QString::number(counter++);
  const QString digits = QString::fromLatin1(
      QCryptographicHash::hash(source.toLatin1(), QCryptographicHash::Sha1).toHex().toUpper());
  // Uses 32 of the 40 digits.
  return digits.left(8) + u'-' + digits.mid(8, 4) + u'-' + digits.mid(12, 4) + u'-' +
         digits.mid(16, 4) + u'-' + digits.mid(20, 12);
}

}  // namespace kit::utils
