#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

// The letters that the game's fonts have, in the order in which a language asks for the fonts.
class Letters {
 public:
  Letters(const std::filesystem::path& fonts, std::string_view languageCode);

  // What is wrong with a text: "" when all its letters are there, and no word needs two fonts.
  std::string Complaint(const std::string& text) const;

 private:
  std::string FontWith(char32_t letter) const;

  std::vector<std::string> families_;
  std::map<std::string, std::set<char32_t>> letters_;  // by family
};
