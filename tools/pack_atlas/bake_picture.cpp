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
    const auto save = [](PixelPicture picture, const char* file) {
      SpreadEdgeColors(picture);
      SaveWebp(picture, file);
    };
    const PixelPicture picture = RenderSvg(arguments[1]);
    save(picture, arguments[2]);
    if (count == 4) save(Shrink(picture, picture.width / 2, picture.height / 2), arguments[3]);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "bake_picture: %s\n", error.what());
    return 1;
  }
}
