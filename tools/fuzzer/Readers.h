#pragma once

#include <QByteArray>
#include <functional>
#include <vector>

// A reader of outside input, with valid examples. It may only fail by throwing an `Error`.
struct Reader {
  const char* name;
  std::function<void(const QByteArray&)> read;
  std::vector<QByteArray> examples;
};

std::vector<Reader> allReaders();
