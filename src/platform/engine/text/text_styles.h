/*
 * Keeps text styles in a map by name, whose transparent comparison finds a string_view without
 * building a string.
 */
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/text/text_setter.h"

// The named looks of assets/Styles/texts.xml.
class TextStyles {
 public:
  explicit TextStyles(const std::vector<std::string>& assetFolders);

  const TextStyle* Find(std::string_view name) const;

 private:
  std::map<std::string, TextStyle, std::less<>> styles_;
};
