/*
 * Gathers the cells of each row in one string and prints the rows as they are, with the rule under
 * the first.
 */
#pragma once

#include <fmt/format.h>

#include <string>
#include <utility>

#include "base/ordered_map.h"

// Filled column by column, printed as Markdown.
class ResultTable {
 public:
  template <class T>
  void Add(const std::string& row, const T& value) {
    rows_[row] += fmt::format(" {} |", value);
    // The rule widens with the first row alone, so each column needs one cell there.
    if (rows_.begin()->first == row) rule_ += "---|";
  }

  void Print() const {
    for (bool isHead = true; const auto& [name, cells] : rows_) {
      fmt::print("| {} |{}\n", name, cells);
      if (std::exchange(isHead, false)) fmt::print("{}\n", rule_);
    }
  }

 private:
  OrderedMap<std::string, std::string> rows_;
  std::string rule_ = "|---|";
};
