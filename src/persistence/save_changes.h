#pragma once

#include <string>
#include <string_view>

#include "base/ordered_map.h"

struct GameSaveFile;

// What a save has that the one in the file has not. Beside the save lies a small file with it, so
// that an action of the player costs what it changes, however long he has been playing.
struct SaveChanges {
  OrderedMap<std::string, std::string> parts = {};  // "model/playerData/karma": its JSON

  static SaveChanges Between(const GameSaveFile& before, const GameSaveFile& now);

  // The vector with which a file was enciphered. No other one has it, and a plain text has none.
  static std::string MarkOf(std::string_view enciphered);

  size_t Size() const;                                // of the JSON
  std::string ToText(const std::string& mark) const;  // of the file that they belong to
  // `json` as it is with the changes in `text`; unchanged when they belong to another file.
  static std::string Apply(std::string_view text, std::string_view mark, std::string json);
};
