#pragma once

#include <compare>
#include <string>
#include <string_view>

#include "base/json_text.h"

// A version of the game, of a save or of a template: 1.30.0.
struct SemanticVersion {
  int major = 0;
  int minor = 0;
  int patch = 0;

  static const SemanticVersion ZeroVersion;

  constexpr SemanticVersion() = default;
  constexpr SemanticVersion(int major, int minor, int patch)
      : major(major), minor(minor), patch(patch) {}

  // Empty text is version 0.0.0, pieces after the third are ignored. Throws FormatError.
  explicit SemanticVersion(std::string_view text);

  std::string ToString() const;

  auto operator<=>(const SemanticVersion&) const = default;
};

inline constexpr SemanticVersion SemanticVersion::ZeroVersion = {};

template <>
struct JsonText<SemanticVersion> {
  static std::string Write(const SemanticVersion& value) { return value.ToString(); }
  static SemanticVersion Read(std::string_view text) { return SemanticVersion(text); }
};
