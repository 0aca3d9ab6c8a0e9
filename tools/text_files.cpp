/*
 * Loads whole text files and cuts text into lines, words or CSV cells. ReadLines and CsvTable take
 * their text from ReadText, so a file that can't be opened throws there. CsvTable parses
 * everything in its constructor; Rows and Column then only copy from the stored cells.
 */
#include "text_files.h"

#include <algorithm>
#include <fstream>
#include <iterator>
#include <sstream>
#include <stdexcept>

std::string ReadText(const std::filesystem::path& file) {
  std::ifstream in(file, std::ios::binary);
  if (!in) throw std::runtime_error("cannot read " + file.string());
  return {std::istreambuf_iterator<char>(in), {}};
}

std::vector<std::string> ReadLines(const std::filesystem::path& file) {
  std::istringstream text(ReadText(file));
  std::vector<std::string> lines;
  for (std::string line; std::getline(text, line);) {
    // ReadText opens in binary mode, so a Windows line end may leave its \r here. It goes first,
    // so that a line of only \r counts as empty.
    if (!line.empty() && line.back() == '\r') line.pop_back();
    if (!line.empty() && line.front() != '#') lines.push_back(line);
  }
  return lines;
}

std::vector<std::string> SplitWords(std::string_view line) {
  std::istringstream text{std::string(line)};
  return {std::istream_iterator<std::string>(text), {}};
}

CsvTable::CsvTable(const std::filesystem::path& file) {
  bool quoted = false;
  std::vector<std::string> row(1);
  const std::string text = ReadText(file);
  for (size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    if (c == '"') {
      // Two quotes within a quoted field stand for one.
      if (quoted && i + 1 < text.size() && text[i + 1] == '"') {
        row.back() += text[++i];
      } else {
        quoted = !quoted;
      }
    } else if (c == ',' && !quoted) {
      row.emplace_back();
    } else if (c == '\n' && !quoted) {
      rows_.push_back(std::move(row));
      row.assign(1, "");
    } else if (c != '\r') {
      row.back() += c;
    }
  }
  // After a final line break one empty cell is left, which is no row; without that break the last
  // row is still pending.
  if (row.size() > 1 || !row.front().empty()) rows_.push_back(std::move(row));

  for (const auto& cells : rows_) {
    // Shorter rows pass, as Rows and Column fill them up with empty texts. Under the header a,b
    // the row 1,x,y has three cells and throws, while 1,"x,y" has two.
    if (cells.size() <= rows_.front().size()) continue;
    throw std::runtime_error(file.filename().string() + ", row " + cells.front() +
                             ": more cells than columns; a comma needs quotes");
  }
}

std::vector<std::string> CsvTable::Column(std::string_view name) const {
  if (rows_.empty()) return {};
  const auto& header = rows_.front();
  const size_t column = std::ranges::find(header, name) - header.begin();
  std::vector<std::string> values;
  if (column == header.size()) return values;
  for (size_t i = 1; i < rows_.size(); ++i) {
    values.push_back(column < rows_[i].size() ? rows_[i][column] : "");
  }
  return values;
}

std::vector<CsvTable::Row> CsvTable::Rows() const {
  std::vector<Row> rows;
  for (size_t i = 1; i < rows_.size(); ++i) {
    Row& row = rows.emplace_back();
    for (size_t column = 0; column < rows_.front().size(); ++column) {
      // If two columns share a name, the later one wins here, while Column takes the first.
      row[rows_.front()[column]] = column < rows_[i].size() ? rows_[i][column] : "";
    }
  }
  return rows;
}
