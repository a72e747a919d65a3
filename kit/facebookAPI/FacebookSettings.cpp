#include "kit/facebookAPI/FacebookSettings.h"

#include "platform/PerRun.h"

namespace kit::facebookAPI {

QString& FacebookSettings::USER_FIELDS() {
  struct Fields {
    QString names = QStringLiteral("gender,email,first_name,last_name,name,birthday,id");
  };
  static platform::PerRun<Fields> fields;
  return fields->names;
}

}  // namespace kit::facebookAPI
