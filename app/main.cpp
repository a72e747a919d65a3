// The game in its window.

#include "app/Launch.h"
#include "client/Document.h"

int main(int argc, char** argv) {
  return playInWindow(argc, argv, "der2", "Der 2, a Big Two card game for four.",
                      der2::createDocument);
}
