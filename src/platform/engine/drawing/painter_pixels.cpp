/*
 * Reads WebP files into memory, writes PNG files, and looks after the alpha of pixels in between.
 * ReadWebp first asks for the size, makes room for it and lets ReadWebpInto decode into that room.
 * Failures show as an empty result or false, not as exceptions of its own.
 */
#include "platform/engine/drawing/painter_pixels.h"

#include <cairo.h>
#include <webp/decode.h>

#include <algorithm>
#include <fstream>
#include <iterator>

namespace {

// The least opaque pixel: alpha is the top byte, so one comparison tells whether it is 255.
constexpr std::uint32_t kAlpha = 0xFF000000;

std::vector<std::uint8_t> ReadBytes(const std::string& path, std::size_t limit) {
  // Opened at its end, so tellg gives the length at once; a missing or empty file gives no bytes.
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  if (!file || file.tellg() <= 0) return {};
  std::vector<std::uint8_t> bytes(std::min<std::size_t>(limit, file.tellg()));
  file.seekg(0);
  file.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
  if (!file) return {};
  return bytes;
}

}  // namespace

bool Pixels::IsOpaque() const { return IsOpaqueIn(data.data(), {width, height}, width * 4); }

void DivideByAlpha(Pixels& pixels) {
  for (std::uint32_t& pixel : pixels.data) {
    const std::uint32_t alpha = pixel >> 24;
    // Full alpha changes nothing, and zero cannot be divided by.
    if (alpha == 255 || alpha == 0) continue;
    const auto divided = [&](int shift) {
      const std::uint32_t value = (pixel >> shift) & 0xFF;
      // Half of alpha is added to round: 64 at an alpha of 128 gives (16320 + 64) / 128 = 128. The
      // minimum keeps a colour above its alpha from spilling into the next channel.
      return std::min<std::uint32_t>(255, (value * 255 + alpha / 2) / alpha) << shift;
    };
    pixel = (alpha << 24) | divided(16) | divided(8) | divided(0);
  }
}

Vec2Int ReadWebpSize(const std::string& path) {
  // The size stands near the start, so the rest of the file need not be read.
  const auto bytes = ReadBytes(path, 4096);
  Vec2Int size;
  if (!WebPGetInfo(bytes.data(), bytes.size(), &size.x, &size.y)) return {};
  return size;
}

Pixels ReadWebp(const std::string& path) {
  const Vec2Int size = ReadWebpSize(path);
  Pixels pixels{size.x, size.y, {}};
  pixels.data.resize(static_cast<std::size_t>(size.x) * size.y);
  if (!ReadWebpInto(path, size, pixels.data.data(), size.x * 4)) return {};
  return pixels;
}

bool ReadWebpInto(const std::string& path, Vec2Int size, std::uint32_t* pixels, int pitch) {
  const auto bytes = ReadBytes(path, SIZE_MAX);
  Vec2Int found;
  // The caller's memory was laid out for this size, so a file of another size is refused before
  // decoding.
  if (!WebPGetInfo(bytes.data(), bytes.size(), &found.x, &found.y) || found != size) return false;
  return WebPDecodeBGRAInto(bytes.data(), bytes.size(), reinterpret_cast<std::uint8_t*>(pixels),
                            static_cast<std::size_t>(pitch) * size.y, pitch) != nullptr;
}

bool IsOpaqueIn(const std::uint32_t* pixels, Vec2Int size, int pitch) {
  // The pitch is in bytes, the pointer moves in pixels.
  for (int y = 0; y < size.y; ++y, pixels += pitch / 4) {
    if (!std::all_of(pixels, pixels + size.x, [](std::uint32_t p) { return p >= kAlpha; })) {
      return false;
    }
  }
  return true;
}

bool WritePng(Pixels& pixels, const std::string& path) {
  if (pixels.IsEmpty()) return false;
  // This format ignores alpha, so the image is written opaque. Cairo works on the vector's own
  // memory, which must stay until the surface is destroyed.
  cairo_surface_t* surface = cairo_image_surface_create_for_data(
      reinterpret_cast<unsigned char*>(pixels.data.data()), CAIRO_FORMAT_RGB24, pixels.width,
      pixels.height, pixels.width * 4);
  const bool written = cairo_surface_write_to_png(surface, path.c_str()) == CAIRO_STATUS_SUCCESS;
  cairo_surface_destroy(surface);
  return written;
}
