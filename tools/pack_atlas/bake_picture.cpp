// Draws a picture that is too large for an atlas: bake_picture IN.svg OUT.webp [HALF.webp]
#include <cstdio>
#include <exception>

#include "picture.h"

int main(int count, char** arguments) {
  if (count != 3 && count != 4) {
    std::fprintf(stderr, "usage: bake_picture IN.svg OUT.webp [HALF.webp]\n");
    return 2;
  }
  try {
    const PixelPicture picture = RenderSvg(arguments[1]);
    SaveWebp(picture, arguments[2]);
    if (count == 4) SaveWebp(Shrink(picture, picture.width / 2, picture.height / 2), arguments[3]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "bake_picture: %s\n", error.what());
    return 1;
  }
}
