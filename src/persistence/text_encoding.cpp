#include "persistence/text_encoding.h"

#include <unicode/unistr.h>

#include <string_view>

namespace {
using namespace std::string_view_literals;

// Only these: the Base64 text of a save may well begin like one of the rarer marks.
constexpr struct {
  std::string_view mark;
  const char* encoding;
} kMarks[] = {{"\xEF\xBB\xBF"sv, "UTF-8"},
              {"\xFF\xFE\0\0"sv, "UTF-32LE"},
              {"\0\0\xFE\xFF"sv, "UTF-32BE"},
              {"\xFF\xFE"sv, "UTF-16LE"},
              {"\xFE\xFF"sv, "UTF-16BE"}};
}  // namespace

std::string DecodeFileText(std::string bytes) {
  for (const auto& [mark, encoding] : kMarks) {
    if (!bytes.starts_with(mark)) continue;
    std::string text;
    icu::UnicodeString(bytes.data() + mark.size(), static_cast<int32_t>(bytes.size() - mark.size()),
                       encoding)
        .toUTF8String(text);
    return text;
  }
  return bytes;
}
