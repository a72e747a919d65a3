#pragma once

#include <QByteArray>
#include <functional>
#include <vector>

// A reader of input from outside, with good examples of what it reads. It may throw an `Error`;
// everything else is a fault.
struct Reader {
  const char* name;
  std::function<void(const QByteArray&)> read;
  std::vector<QByteArray> examples;
};

std::vector<Reader> allReaders();
