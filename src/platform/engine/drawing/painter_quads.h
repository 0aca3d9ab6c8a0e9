#pragma once

#include <array>
#include <bit>
#include <cstdint>
#include <cstring>

// Four pixels side by side: the processor computes them at once.
using Quad = std::uint32_t __attribute__((vector_size(16)));
using QuadOfFloats = float __attribute__((vector_size(16)));
inline constexpr int kQuadPixels = 4;

inline Quad LoadQuad(const std::uint32_t* pixels, int count = kQuadPixels) {
  Quad quad = {};
  std::memcpy(&quad, pixels, count * sizeof *pixels);
  return quad;
}

inline void StoreQuad(Quad quad, std::uint32_t* pixels, int count = kQuadPixels) {
  std::memcpy(pixels, &quad, count * sizeof *pixels);
}

inline bool IsAllZero(Quad quad) {
  const auto halves = std::bit_cast<std::array<std::uint64_t, 2>>(quad);
  return (halves[0] | halves[1]) == 0;
}

inline bool IsAllClear(Quad quad) { return IsAllZero(quad >> 24); }
inline bool IsAllOpaque(Quad quad) { return IsAllClear(~quad); }

// The channels of a quad, each in 16 bits: room to be multiplied by a weight from 0 to 256.
struct QuadChannels {
  using Pairs = std::uint16_t __attribute__((vector_size(16)));

  static QuadChannels Of(Quad quad) { return {Pairs(quad) & 0xFF, Pairs(quad) >> 8}; }
  Quad Pixels() const { return Quad(blueRed | greenAlpha << 8); }

  Pairs blueRed;
  Pairs greenAlpha;
};

// From `a` at a weight of 0 to `b` at 256; each pixel has a weight of its own.
inline QuadChannels MixChannels(QuadChannels a, QuadChannels b, Quad weights) {
  using Pairs = QuadChannels::Pairs;
  const auto weight = Pairs(weights | weights << 16);
  const auto mix = [weight](Pairs from, Pairs to) {
    return (from * (256 - weight) + to * weight + 128) >> 8;
  };
  return {mix(a.blueRed, b.blueRed), mix(a.greenAlpha, b.greenAlpha)};
}
