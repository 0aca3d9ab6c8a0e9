/*
 * Makes an order's id by hashing the decimal digits of its objective ids, joined in the given
 * sequence, so the same ids in another sequence make another text.
 */
#include "options/game_global_settings.h"

#include <cstdint>
#include <string>

int GameGlobalSettings::Orders::GenerateOrderHash(std::span<const int> objectives) {
  std::string text;
  for (const int id : objectives) text += std::to_string(id);

  uint32_t halves[] = {5381, 5381};  // of the letters at even and at odd places
  for (size_t i = 0; i < text.size(); ++i) {
    uint32_t& half = halves[i % 2];
    // The product is taken before the ^: for the text "1" the first half becomes 177573 ^ 49 =
    // 177556.
    half = half * 33 ^ static_cast<uint32_t>(text[i]);
  }
  return static_cast<int>(halves[0] + halves[1] * 1566083941u);
}
