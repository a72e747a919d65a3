#pragma once

#include <QCoreApplication>
#include <QStringList>
#include <cstdio>
#include <cstdlib>

// Reads a count from an argument; `usual` if it is missing. Anything but a number above 0, such as
// --help, prints the usage and ends the program.
inline int countAsked(int argument, int usual, const char* usage) {
  const QStringList arguments = QCoreApplication::arguments();
  if (arguments.size() <= argument) return usual;
  const int count = arguments[argument].toInt();
  if (count > 0) return count;
  std::fprintf(stderr, "Usage: %s\n", usage);
  std::exit(2);
}
