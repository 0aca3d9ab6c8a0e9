// Draws a picture that is too large for an atlas: bake_picture IN.svg OUT.webp
#include <cstdio>
#include <exception>

#include "picture.h"

int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "usage: bake_picture IN.svg OUT.webp\n");
    return 2;
  }
  try {
    SaveWebp(RenderSvg(arguments[1]), arguments[2]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "bake_picture: %s\n", error.what());
    return 1;
  }
}
