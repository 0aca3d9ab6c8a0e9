#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

#include "base/geometry.h"

// Pixels that belong to somebody else, in the form of `Pixels`.
struct PixelView {
  std::uint32_t* data = nullptr;
  int width = 0;
  int height = 0;
  int stride = 0;  // pixels from one row to the next

  bool IsEmpty() const { return data == nullptr; }
  std::uint32_t* Row(int y) const { return data + static_cast<std::ptrdiff_t>(y) * stride; }
};

// A picture in memory: 0xAARRGGBB, colours not multiplied by alpha. SDL draws this form fastest.
struct Pixels {
  int width = 0;
  int height = 0;
  std::vector<std::uint32_t> data;

  bool IsEmpty() const { return data.empty(); }
  bool IsOpaque() const;
  PixelView View() {
    return IsEmpty() ? PixelView{} : PixelView{data.data(), width, height, width};
  }
};

// Cairo holds colours multiplied by alpha.
void DivideByAlpha(Pixels& pixels);

// Reading a WebP file: size {0, 0} or empty pixels when there is none or it is broken.
Vec2Int ReadWebpSize(const std::string& path);
Pixels ReadWebp(const std::string& path);
// The same into memory that is there already, `pitch` bytes a row.
bool ReadWebpInto(const std::string& path, Vec2Int size, std::uint32_t* pixels, int pitch);
bool IsOpaqueIn(const std::uint32_t* pixels, Vec2Int size, int pitch);

bool WritePng(Pixels& pixels, const std::string& path);
