/*
 * Cuts text into lines and lines into cells with one splitter, whether the text is given, comes
 * from the resources or is downloaded. The strict readers at the end turn a cell into a number or
 * flag and throw FormatError, which the record parser in the header catches cell by cell.
 */
#include "toolkit/spare/csv.h"

#include <algorithm>
#include <cctype>

#include "base/parse.h"
#include "platform/storage/resources.h"
#include "toolkit/spare/http.h"

namespace {

std::vector<std::string_view> SplitCSV(std::string_view text, char separator) {
  std::vector<std::string_view> parts;
  // With <= a separator at the very end still yields a last, empty part: "a," gives "a" and "".
  for (size_t start = 0; start <= text.size();) {
    const size_t end = std::min(text.find(separator, start), text.size());
    parts.push_back(text.substr(start, end - start));
    start = end + 1;
  }
  return parts;
}

}  // namespace

CSV CSV::Read(std::string_view unparsedCSV) {
  std::vector<Row> rows;
  for (const std::string_view line : SplitCSV(unparsedCSV, '\n')) {
    // Trimming also removes the \r of Windows line ends. Blank lines are dropped, so row numbers
    // can be lower than line numbers.
    const std::string_view trimmed = Trim(line);
    if (trimmed.empty()) continue;
    const auto cells = SplitCSV(trimmed, ',');
    // Copies the views into strings, since the table may outlive the text.
    rows.emplace_back(cells.begin(), cells.end());
  }
  return CSV(std::move(rows));
}

CSV CSV::ReadFromResources(const Resources& resources, std::string_view resourcesPath) {
  const std::optional<std::string> text = resources.Read(resourcesPath);
  if (!text) throw ArgumentError("there is no table " + std::string(resourcesPath));
  return Read(*text);
}

Task<std::optional<CSV>> CSV::ReadWebRequest(const Http& http, std::string path) {
  const HttpResponse response = co_await http.Get(path);
  if (response.IsSuccess()) co_return Read(response.body);
  LogError("The table {} cannot be fetched: {}", path, response.error);
  co_return std::nullopt;
}

const std::string* CSV::Cell(int row, int column) const {
  if (row < 0 || row >= RowCount()) return nullptr;
  const Row& cells = rows_[static_cast<size_t>(row)];
  if (column < 0 || column >= std::ssize(cells)) return nullptr;
  return &cells[static_cast<size_t>(column)];
}

std::string CSV::ToString() const {
  std::string text;
  for (const Row& row : rows_) {
    for (const std::string& cell : row) text += cell + ",";
  }
  return text;
}

long long ReadCSVInteger(const std::string& cell, long long lowest, long long highest) {
  const std::optional<int64_t> value = ParseLong(cell);
  // The bounds are inclusive. For an int, 9999999999 parses but exceeds 2147483647 and so throws
  // like a word would.
  if (!value || *value < lowest || *value > highest) throw FormatError("no such number: " + cell);
  return *value;
}

double ReadCSVNumber(const std::string& cell) {
  const std::optional<double> value = ParseDouble(cell);
  if (!value) throw FormatError("not a number: " + cell);
  return *value;
}

bool ReadCSVFlag(const std::string& cell) {
  std::string word(Trim(cell));
  // The parameter is unsigned char because tolower is undefined for negative values other than
  // EOF.
  std::ranges::transform(word, word.begin(), [](unsigned char c) { return std::tolower(c); });
  if (word != "true" && word != "false") throw FormatError("neither True nor False: " + cell);
  return word == "true";
}
