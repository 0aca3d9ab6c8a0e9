// Minifies and enciphers what is to be stored so: ship_texts ASSETS MADE SHIPPED
#include <cstdio>
#include <exception>

#include "shipped_texts.h"

int main(int count, char** arguments) {
  if (count != 4) {
    std::fprintf(stderr, "usage: ship_texts ASSETS MADE SHIPPED\n");
    return 2;
  }
  try {
    ShipTexts(arguments[1], arguments[2], arguments[3]);
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "ship_texts: %s\n", error.what());
    return 1;
  }
}
