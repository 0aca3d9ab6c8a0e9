/*
 * Builds opaque colours from bytes, names a set of colours as compile-time constants and blends
 * two by screening. Channels are floats from 0 to 1.
 */
#pragma once

#include "base/geometry.h"

// Maps 0 to 0 and 255 to 1 without clamping, so each argument must lie from 0 to 255.
constexpr Color FromBytes(int r, int g, int b) {
  return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255, 1};
}

namespace ColorPresets {

inline constexpr Color Red = FromBytes(255, 0, 0);
inline constexpr Color Green = FromBytes(0, 255, 0);
inline constexpr Color Blue = FromBytes(0, 0, 255);
inline constexpr Color White = FromBytes(255, 255, 255);
inline constexpr Color Black = FromBytes(0, 0, 0);
// Green and blue are 235 and 4 of 255, so this is not the sum of Red and Green.
inline constexpr Color Yellow = {1, 0.92156863f, 0.015686275f, 1};
inline constexpr Color Cyan = FromBytes(0, 255, 255);
inline constexpr Color Magenta = FromBytes(255, 0, 255);
// Half lies between 127 and 128 of 255, so FromBytes cannot give it.
inline constexpr Color Gray = {0.5f, 0.5f, 0.5f, 1};
inline constexpr Color Grey = Gray;
inline constexpr Color Clear = {0, 0, 0, 0};
inline constexpr Color Tan = FromBytes(210, 180, 140);
inline constexpr Color Lime = FromBytes(191, 255, 0);
inline constexpr Color Salmon = FromBytes(250, 128, 114);
inline constexpr Color Periwinkle = FromBytes(204, 204, 255);
inline constexpr Color Guacamole = FromBytes(121, 123, 58);
inline constexpr Color Gold = FromBytes(255, 215, 0);
inline constexpr Color ForestGreen = FromBytes(34, 139, 34);
inline constexpr Color Indigo = FromBytes(75, 0, 130);
inline constexpr Color DeepPink = FromBytes(255, 20, 147);
inline constexpr Color AquaMarine = FromBytes(127, 255, 212);
inline constexpr Color Orange = FromBytes(255, 165, 0);
inline constexpr Color Maroon = FromBytes(128, 0, 0);
inline constexpr Color SaddleBrown = FromBytes(139, 69, 19);
inline constexpr Color MintGreen = FromBytes(152, 255, 152);
inline constexpr Color DarkGray = FromBytes(90, 90, 90);

}  // namespace ColorPresets

// Two lights on one place: never darker than either.
constexpr float Screen(float a, float b) { return 1 - (1 - a) * (1 - b); }
// Alpha is screened like the other channels: 0.5 and 0.5 give 1 - 0.25 = 0.75, and one opaque
// colour makes the result opaque.
constexpr Color Screen(const Color& a, const Color& b) {
  return {Screen(a.r, b.r), Screen(a.g, b.g), Screen(a.b, b.b), Screen(a.a, b.a)};
}
