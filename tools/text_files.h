#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// Reading the plain text tables under assets/. Both throw std::runtime_error naming the file.
std::string ReadText(const std::filesystem::path& file);

// Lines without comments (# at the start) and without empty ones.
std::vector<std::string> ReadLines(const std::filesystem::path& file);

std::vector<std::string> SplitWords(std::string_view line);

// A CSV table with a header line; fields may be quoted.
class CsvTable {
 public:
  explicit CsvTable(const std::filesystem::path& file);

  using Row = std::map<std::string, std::string, std::less<>>;  // by the names of the columns

  std::vector<Row> Rows() const;
  std::vector<std::string> Column(std::string_view name) const;  // empty: no such column

 private:
  std::vector<std::vector<std::string>> rows_;
};
