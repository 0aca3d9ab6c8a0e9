#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

#include "base/geometry.h"

// A text whose tags have been taken out.
struct TaggedText {
  enum class Kind { Bold, Italic, Size, Color, NoBreak, Sprite, Link };
  struct Run {
    Kind kind = {};
    std::size_t from = 0;  // bytes of `plain`
    std::size_t to = 0;
    float size = 0;  // Size: letters; Sprite: the letters around it
    Color color = {};
    std::string name;  // of the sprite or link
  };

  std::string plain;      // an inline sprite stands as U+FFFC
  std::vector<Run> runs;  // outer ones first
};

// `size` is that of letters outside all tags. What is no tag of ours stays as it stands.
TaggedText ReadTags(std::string_view text, float size);
