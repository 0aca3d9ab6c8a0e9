/*
 * Keeps text styles by name; the entry type is only declared, which is enough for the reference
 * that Read takes.
 */
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/engine/text_setter.h"

struct StyleEntry;

// The named looks of assets/Styles/texts.xml.
class TextStyles {
 public:
  explicit TextStyles(const std::vector<std::string>& assetFolders);

  const TextStyle* Find(std::string_view name) const;

 private:
  void Read(const StyleEntry& entry);

  std::map<std::string, TextStyle, std::less<>> styles_;
};
