// The kit's optional modules in a window of their own.

#include "Showcase.h"
#include "app/Launch.h"

int main(int argc, char** argv) {
  return playInWindow(argc, argv, "showcase", "Shows what the kit's optional modules do.",
                      showcase::createDocument);
}
