/*
 * Reads WebP and SVG files into pixel pictures, reworks such pictures in memory and writes them as
 * lossless WebP. Cairo works with colours multiplied by their alpha while PixelPicture holds
 * straight ones, so RenderSvg and Compose convert at the border with Straight and Multiplied.
 * Cairo surfaces and the WebP encoder borrow the pixel vector itself, which must outlive them and
 * keep its size.
 */
#include "picture.h"

#include <cairo.h>
#include <librsvg/rsvg.h>
#include <webp/decode.h>
#include <webp/encode.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <memory>
#include <stdexcept>

#include "../text_files.h"

namespace {

uint32_t Alpha(uint32_t pixel) { return pixel >> 24; }

[[noreturn]] void Fail(const std::filesystem::path& file, const char* why) {
  throw std::runtime_error(file.string() + ": " + why);
}

// Cairo paints with colours multiplied by their alpha.
uint32_t Straight(uint32_t pixel) {
  const uint32_t alpha = Alpha(pixel);
  if (alpha == 0) return 0;
  auto channel = [&](int shift) {
    // Half of alpha is added to round to the nearest: 64 at alpha 128 gives (16320 + 64) / 128 =
    // 128. A channel above its alpha would give more than 255 and spill into its neighbour, hence
    // the limit.
    const uint32_t value = ((pixel >> shift & 255) * 255 + alpha / 2) / alpha;
    return std::min(value, 255u) << shift;
  };
  return alpha << 24 | channel(16) | channel(8) | channel(0);
}

// The way into Cairo, also rounded: 128 at alpha 128 becomes (16384 + 127) / 255 = 64, from which
// Straight makes 128 again. At alpha 0 the colour is lost.
uint32_t Multiplied(uint32_t pixel) {
  const uint32_t alpha = Alpha(pixel);
  auto channel = [&](int shift) { return ((pixel >> shift & 255) * alpha + 127) / 255 << shift; };
  return alpha << 24 | channel(16) | channel(8) | channel(0);
}

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Cairo = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

Surface SurfaceOver(PixelPicture& picture) {
  return {cairo_image_surface_create_for_data(reinterpret_cast<uint8_t*>(picture.pixels.data()),
                                              CAIRO_FORMAT_ARGB32, picture.width, picture.height,
                                              picture.width * 4),
          cairo_surface_destroy};
}

}  // namespace

PixelPicture LoadWebp(const std::filesystem::path& file) {
  const std::string data = ReadText(file);
  const auto* bytes = reinterpret_cast<const uint8_t*>(data.data());
  int width = 0, height = 0;
  if (!WebPGetInfo(bytes, data.size(), &width, &height)) Fail(file, "is no WebP picture");
  PixelPicture picture(width, height);
  auto* pixels = reinterpret_cast<uint8_t*>(picture.pixels.data());
  // BGRA bytes read as 0xAARRGGBB on a little-endian machine.
  if (!WebPDecodeBGRAInto(bytes, data.size(), pixels, picture.pixels.size() * 4, width * 4)) {
    Fail(file, "is damaged");
  }
  return picture;
}

PixelPicture RenderSvg(const std::filesystem::path& file) {
  std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> svg(
      rsvg_handle_new_from_file(file.c_str(), nullptr), g_object_unref);
  if (!svg) Fail(file, "is no SVG picture");
  double width = 0, height = 0;
  if (!rsvg_handle_get_intrinsic_size_in_pixels(svg.get(), &width, &height)) {
    Fail(file, "has no width and height in pixels");
  }
  // Rounded up so that a fraction keeps its pixel: 10.2 becomes 11. The drawing itself still gets
  // 10.2 and isn't stretched.
  PixelPicture picture(std::lround(std::ceil(width)), std::lround(std::ceil(height)));
  const Surface surface = SurfaceOver(picture);
  const Cairo cairo(cairo_create(surface.get()), cairo_destroy);
  const RsvgRectangle whole = {0, 0, width, height};
  if (!rsvg_handle_render_document(svg.get(), cairo.get(), &whole, nullptr)) {
    Fail(file, "cannot be drawn");
  }
  // Cairo may hold drawing back until the flush, so the pixels are read only after it.
  cairo_surface_flush(surface.get());
  std::ranges::transform(picture.pixels, picture.pixels.begin(), Straight);
  return picture;
}

void SaveWebp(const PixelPicture& picture, const std::filesystem::path& file) {
  WebPConfig config;
  WebPConfigInit(&config);
  WebPConfigLosslessPreset(&config, 3);
  config.exact = 1;  // keeps the colours that SpreadEdgeColors gave
  config.thread_level = 1;

  WebPMemoryWriter writer;
  WebPMemoryWriterInit(&writer);
  WebPPicture webp;
  WebPPictureInit(&webp);
  webp.use_argb = 1;
  webp.width = picture.width;
  webp.height = picture.height;
  webp.argb = const_cast<uint32_t*>(picture.pixels.data());  // only read
  webp.argb_stride = picture.width;
  webp.writer = WebPMemoryWrite;
  webp.custom_ptr = &writer;
  const bool encoded = WebPEncode(&config, &webp);
  std::ofstream out(file, std::ios::binary);
  out.write(reinterpret_cast<const char*>(writer.mem), static_cast<std::streamsize>(writer.size));
  WebPMemoryWriterClear(&writer);
  // Flushing here brings a full disk to light while it can still be reported.
  if (!encoded || !out.flush()) Fail(file, "cannot be written");
}

PixelPicture Shrink(const PixelPicture& original, int width, int height) {
  PixelPicture picture = original;  // rescaling leaves its colours multiplied by their alpha
  WebPPicture webp;
  WebPPictureInit(&webp);
  webp.use_argb = 1;
  webp.width = picture.width;
  webp.height = picture.height;
  webp.argb = const_cast<uint32_t*>(picture.pixels.data());
  webp.argb_stride = picture.width;
  // Puts a newly allocated buffer into webp.argb; the borrowed pixels stay with their vector, and
  // WebPPictureFree releases only the new buffer.
  if (!WebPPictureRescale(&webp, width, height)) throw std::runtime_error("out of memory");
  PixelPicture result(width, height);
  for (int y = 0; y < height; ++y) {
    std::copy_n(webp.argb + static_cast<size_t>(y) * webp.argb_stride, width, &result.At(0, y));
  }
  WebPPictureFree(&webp);
  return result;
}

// Takes the layers by value because their pixels are multiplied in place.
PixelPicture Compose(int width, int height, std::vector<Layer> layers) {
  PixelPicture picture(width, height);
  const Surface surface = SurfaceOver(picture);
  for (Layer& layer : layers) {
    std::ranges::transform(layer.picture.pixels, layer.picture.pixels.begin(), Multiplied);
    const Surface source = SurfaceOver(layer.picture);
    // A fresh context for each layer, or the shifts and turns of the former ones would add up.
    const Cairo cairo(cairo_create(surface.get()), cairo_destroy);
    cairo_translate(cairo.get(), layer.x, layer.y);
    cairo_rotate(cairo.get(), layer.degrees * M_PI / 180);
    cairo_scale(cairo.get(), layer.scale, layer.scale);
    // The steps act on the layer from last to first: one of 100 by 50 is moved by -50 and -25 so
    // that its middle lies at 0, then scaled, turned and carried to x and y.
    cairo_set_source_surface(cairo.get(), source.get(), -layer.picture.width / 2.0,
                             -layer.picture.height / 2.0);
    cairo_paint(cairo.get());
  }
  cairo_surface_flush(surface.get());
  std::ranges::transform(picture.pixels, picture.pixels.begin(), Straight);
  return picture;
}

Area VisibleArea(const PixelPicture& picture) {
  int left = picture.width, top = picture.height, right = 0, bottom = 0;
  for (int y = 0; y < picture.height; ++y) {
    for (int x = 0; x < picture.width; ++x) {
      // Alpha 1 still counts as invisible. Right and bottom lie one past the last visible pixel:
      // columns 3 to 5 give left 3, right 6 and width 3.
      if (Alpha(picture.At(x, y)) < 2) continue;
      left = std::min(left, x);
      right = std::max(right, x + 1);
      top = std::min(top, y);
      bottom = std::max(bottom, y + 1);
    }
  }
  // With nothing visible right is still 0; the answer is then one pixel, not an empty area.
  if (right <= left) return {0, 0, 1, 1};
  return {left, top, right - left, bottom - top};
}

void SpreadEdgeColors(PixelPicture& picture) {
  const PixelPicture before = picture;
  for (int y = 0; y < picture.height; ++y) {
    for (int x = 0; x < picture.width; ++x) {
      if (Alpha(before.At(x, y)) > 0) continue;
      // The most opaque neighbour wins, the first one in a tie: of 0x80FF0000 and 0xFF00FF00 the
      // second, stored as 0x0000FF00. Alpha stays 0, so colour reaches just one pixel outwards.
      uint32_t best = 0;
      for (int ny = std::max(y - 1, 0); ny <= std::min(y + 1, picture.height - 1); ++ny) {
        for (int nx = std::max(x - 1, 0); nx <= std::min(x + 1, picture.width - 1); ++nx) {
          if (Alpha(before.At(nx, ny)) > Alpha(best)) best = before.At(nx, ny);
        }
      }
      picture.At(x, y) = best & 0xFFFFFF;
    }
  }
}
