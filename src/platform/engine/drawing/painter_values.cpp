/*
 * Parses the numbers, colours and word lists of styles and tags. Text that does not fit as a whole
 * gives an empty optional, so the caller decides what an error means.
 */
#include "platform/engine/drawing/painter_values.h"

#include <array>
#include <charconv>
#include <cstdint>
#include <utility>

#include "base/parse.h"

namespace {

constexpr std::array<std::pair<std::string_view, std::uint32_t>, 8> kColorNames{{
    {"black", 0x000000FF},
    {"blue", 0x0000FFFF},
    {"green", 0x008000FF},
    {"orange", 0xFFA500FF},
    {"purple", 0x800080FF},
    {"red", 0xFF0000FF},
    {"white", 0xFFFFFFFF},
    {"yellow", 0xFFFF00FF},
}};

Color FromHex(std::uint32_t rgba) {
  // Red sits in the top byte and alpha in the lowest; a byte of 0x80 becomes 128 / 255, about 0.5.
  const auto part = [rgba](int shift) { return static_cast<float>((rgba >> shift) & 0xFF) / 255; };
  return {part(24), part(16), part(8), part(0)};
}

}  // namespace

std::optional<float> ReadNumber(std::string_view text) {
  const auto value = ParseWhole<float>(text);
  // NaN fails both comparisons and is refused as well.
  const bool isSensible = value && *value > -1e6f && *value < 1e6f;  // not infinite, for one
  return isSensible ? value : std::nullopt;
}

std::optional<Color> ReadColor(std::string_view text) {
  if (!text.starts_with('#')) {
    for (const auto& [name, rgba] : kColorNames) {
      if (text == name) return FromHex(rgba);
    }
    return {};
  }
  text.remove_prefix(1);
  if (text.size() != 6 && text.size() != 8) return {};
  std::uint32_t value = 0;
  const char* end = text.data() + text.size();
  const auto result = std::from_chars(text.data(), end, value, 16);
  // Parsing stops at the first character that is no hex digit, so the end has to be checked too.
  if (result.ec != std::errc() || result.ptr != end) return {};
  // Six digits get a full alpha: FF8000 becomes 0xFF8000FF.
  return FromHex(text.size() == 6 ? (value << 8 | 0xFF) : value);
}

std::vector<std::string_view> SplitWords(std::string_view text) {
  std::vector<std::string_view> words;
  while (true) {
    const std::size_t start = text.find_first_not_of(" \n\t");
    if (start == text.npos) return words;
    const std::size_t end = text.find_first_of(" \n\t", start);
    // Without a further blank `end` is npos, and substr cuts the huge length down to the rest. The
    // words view the caller's text.
    words.push_back(text.substr(start, end - start));
    if (end == text.npos) return words;
    text.remove_prefix(end);
  }
}
