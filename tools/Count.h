#pragma once

#include <QCoreApplication>
#include <QStringList>
#include <cstdio>
#include <cstdlib>

// How many of something a tool is asked for in one of its arguments, or `usual` without it.
// Whatever is no number above 0, such as --help, ends the program with its usage.
inline int countAsked(int argument, int usual, const char* usage) {
  const QStringList arguments = QCoreApplication::arguments();
  if (arguments.size() <= argument) return usual;
  const int count = arguments[argument].toInt();
  if (count > 0) return count;
  std::fprintf(stderr, "Usage: %s\n", usage);
  std::exit(2);
}
