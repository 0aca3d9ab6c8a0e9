#pragma once

#include <cstdint>
#include <filesystem>
#include <vector>

struct Area {
  int x = 0, y = 0, width = 0, height = 0;
};

// Pixels with straight alpha, 0xAARRGGBB.
struct PixelPicture {
  int width = 0;
  int height = 0;
  std::vector<uint32_t> pixels;

  PixelPicture() = default;
  PixelPicture(int width, int height)
      : width(width), height(height), pixels(static_cast<size_t>(width) * height) {}

  uint32_t& At(int x, int y) { return pixels[static_cast<size_t>(y) * width + x]; }
  uint32_t At(int x, int y) const { return pixels[static_cast<size_t>(y) * width + x]; }
};

// All of them throw std::runtime_error naming the file.
PixelPicture LoadWebp(const std::filesystem::path& file);
PixelPicture RenderSvg(const std::filesystem::path& file);  // at its own size
void SaveWebp(const PixelPicture& picture, const std::filesystem::path& file);

PixelPicture Shrink(const PixelPicture& picture, int width, int height);
// A picture with its middle at x and y, turned clockwise.
struct Layer {
  PixelPicture picture;
  double x = 0, y = 0, scale = 1, degrees = 0;
};
PixelPicture Compose(int width, int height, std::vector<Layer> layers);  // from the back

Area VisibleArea(const PixelPicture& picture);

// Gives invisible pixels beside visible ones their colour, or scaled edges turn dark.
void SpreadEdgeColors(PixelPicture& picture);
