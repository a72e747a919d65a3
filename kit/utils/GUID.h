#pragma once

#include <QString>

namespace kit::utils {

class IIDGen {
 public:
  virtual ~IIDGen() = default;
  virtual QString create() = 0;
};

class GUID {
 public:
  // 32 upper-case hexadecimal digits in groups of 8, 4, 4, 4 and 12.
  static QString create();
};

}  // namespace kit::utils
