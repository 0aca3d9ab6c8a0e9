#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/geometry.h"

// A picture in memory: 0xAARRGGBB, colours not multiplied by alpha. SDL draws this form fastest.
struct Pixels {
  int width = 0;
  int height = 0;
  std::vector<std::uint32_t> data;

  bool IsEmpty() const { return data.empty(); }
  bool IsOpaque() const;
};

// Cairo and kept layers hold colours multiplied by alpha.
void DivideByAlpha(Pixels& pixels);

// Reading a WebP file: size {0, 0} or empty pixels when there is none or it is broken.
Vec2Int ReadWebpSize(const std::string& path);
Pixels ReadWebp(const std::string& path);
// The same into memory that is there already, `pitch` bytes a row.
bool ReadWebpInto(const std::string& path, Vec2Int size, std::uint32_t* pixels, int pitch);
bool IsOpaqueIn(const std::uint32_t* pixels, Vec2Int size, int pitch);

bool WritePng(Pixels& pixels, const std::string& path);
