#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

// All words by which code and content may ask for something, also those that are put together while
// the game runs: "Main/item_{}", "Main/day_" + number, skin + "-ready".
class Mentions {
 public:
  void AddCode(std::string_view code);
  void AddValue(std::string_view value);  // also of a list: "0: sunset; 4: sunrise"

  bool Has(std::string_view name) const;

 private:
  using Pieces = std::vector<std::string>;  // what stands between the gaps

  void AddPattern(std::string_view text);
  bool Fits(std::string_view name, const Pieces& pieces) const;

  std::set<std::string, std::less<>> words_;
  std::set<Pieces> patterns_;
};
