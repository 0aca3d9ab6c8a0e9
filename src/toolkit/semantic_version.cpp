/*
 * Reads a version from text and writes it back as three numbers with dots.
 */
#include "toolkit/semantic_version.h"

#include <fmt/core.h>

#include "base/error.h"
#include "base/parse.h"

SemanticVersion::SemanticVersion(std::string_view text) {
  if (text.empty()) return;
  std::string_view rest = text;
  for (int* number : {&major, &minor, &patch}) {
    const size_t end = rest.find('.');
    const auto value = ParseInt(rest.substr(0, end));
    // The first two numbers need a dot after them. The third ends at a dot or at the end, so
    // "1.2.3.beta" passes and "1.2.3-beta" does not.
    const bool isCutShort = end == rest.npos && number != &patch;
    if (!value || isCutShort) {
      throw FormatError("Invalid version format. " + std::string(text));
    }
    *number = *value;
    rest.remove_prefix(end == rest.npos ? rest.size() : end + 1);
  }
}

std::string SemanticVersion::ToString() const {
  return fmt::format("{}.{}.{}", major, minor, patch);
}
