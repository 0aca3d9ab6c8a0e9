/*
 * Loads WebP files into 32-bit pixels, undoes premultiplied alpha and saves pixels as PNG. Both
 * WebP readers go through ReadBytes and answer a missing, empty or unreadable file with a default
 * value instead of an exception. ReadWebp hands back pixels whose colours are not multiplied by
 * alpha, so DivideByAlpha is for pixels from elsewhere.
 */
#include "platform/engine/painter_pixels.h"

#include <cairo.h>
#include <webp/decode.h>

#include <algorithm>
#include <array>
#include <fstream>
#include <iterator>

namespace {

constexpr std::uint32_t kAlpha = 0xFF000000;

// Opened at its end, so that tellg gives the length; at most `limit` bytes are then read from the
// front.
std::vector<std::uint8_t> ReadBytes(const std::string& path, std::size_t limit) {
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  if (!file || file.tellg() <= 0) return {};
  std::vector<std::uint8_t> bytes(std::min<std::size_t>(limit, file.tellg()));
  file.seekg(0);
  file.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
  if (!file) return {};
  return bytes;
}

}  // namespace

bool Pixels::IsOpaque() const {
  // Alpha is the top byte, so one comparison is enough: 0xFEFFFFFF is still below kAlpha. No
  // pixels at all count as opaque.
  return std::all_of(data.begin(), data.end(), [](std::uint32_t p) { return p >= kAlpha; });
}

void DivideByAlpha(Pixels& pixels) {
  for (std::uint32_t& pixel : pixels.data) {
    const std::uint32_t alpha = pixel >> 24;
    if (alpha == 255 || alpha == 0) continue;
    const auto divided = [&](int shift) {
      const std::uint32_t value = (pixel >> shift) & 0xFF;
      // Half of alpha is added to round to the nearest: 64 at alpha 128 gives (16320 + 64) / 128 =
      // 128. A colour above its alpha would pass 255 and spill into the next channel, hence the
      // min.
      return std::min<std::uint32_t>(255, (value * 255 + alpha / 2) / alpha) << shift;
    };
    pixel = (alpha << 24) | divided(16) | divided(8) | divided(0);
  }
}

Vec2Int ReadWebpSize(const std::string& path) {
  // The size stands in the header, so the start of the file will do.
  const auto bytes = ReadBytes(path, 4096);
  Vec2Int size;
  if (!WebPGetInfo(bytes.data(), bytes.size(), &size.x, &size.y)) return {};
  return size;
}

Pixels ReadWebp(const std::string& path) {
  const auto bytes = ReadBytes(path, SIZE_MAX);
  Pixels pixels;
  if (!WebPGetInfo(bytes.data(), bytes.size(), &pixels.width, &pixels.height)) return {};
  pixels.data.resize(static_cast<std::size_t>(pixels.width) * pixels.height);
  auto* out = reinterpret_cast<std::uint8_t*>(pixels.data.data());
  if (!WebPDecodeBGRAInto(bytes.data(), bytes.size(), out, pixels.data.size() * 4,
                          pixels.width * 4)) {
    return {};
  }
  return pixels;
}

bool WritePng(Pixels& pixels, const std::string& path) {
  if (pixels.IsEmpty()) return false;
  // Cairo borrows the pixels without a copy, so they must outlive the surface. RGB24 ignores the
  // top byte: the PNG has no transparency.
  cairo_surface_t* surface = cairo_image_surface_create_for_data(
      reinterpret_cast<unsigned char*>(pixels.data.data()), CAIRO_FORMAT_RGB24, pixels.width,
      pixels.height, pixels.width * 4);
  const bool written = cairo_surface_write_to_png(surface, path.c_str()) == CAIRO_STATUS_SUCCESS;
  cairo_surface_destroy(surface);
  return written;
}
