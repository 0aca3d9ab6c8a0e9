#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <vector>

#include "platform/engine/text/text_setter.h"

struct TextSettings {
  // Folders with Fonts/ and Styles/texts.xml, asked in this order.
  std::vector<std::string> assetFolders;
  std::string cacheFolder;        // fonts are listed there; empty: the user's cache folder
  std::size_t memory = 8u << 20;  // texts that nobody keeps are forgotten beyond it
};

// A set text is as wide as its longest line, also where it was wrapped; its lines are aligned with
// each other. Glyphs are what a reader counts: spaces and inline sprites are glyphs too, line
// breaks are not. Main thread only.
std::unique_ptr<TextSetter> CreateTextSetter(const TextSettings& settings);
