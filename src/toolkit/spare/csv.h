#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

#include "base/enum_names.h"
#include "base/error.h"
#include "base/log.h"
#include "base/scope.h"
#include "base/task.h"

class Http;
class Resources;

// A table of cells separated by commas. There are no quotes: a comma always separates.
class CSV {
 public:
  using Row = std::vector<std::string>;  // rows may differ in length

  explicit CSV(std::vector<Row> rows) : rows_(std::move(rows)) {}
  static CSV Read(std::string_view unparsedCSV);
  static CSV ReadFromResources(const Resources& resources, std::string_view resourcesPath);
  // None when it cannot be fetched, which is logged.
  static Task<std::optional<CSV>> ReadWebRequest(const Http& http, std::string path);

  int RowCount() const { return static_cast<int>(rows_.size()); }
  const std::vector<Row>& Rows() const { return rows_; }
  const std::string* Cell(int row, int column) const;  // null outside the table
  std::string ToString() const;                        // each cell with a comma behind it

  // None outside the table. Throws FormatError, or ArgumentError for the name of an enum, when the
  // cell holds something else.
  template <class T>
  std::optional<T> GetValue(int row, int column) const;

 private:
  std::vector<Row> rows_;
};

// A member of a record and the column it is read from, counted from 0:
//   struct Price {
//     std::string id;
//     int coins = {};
//     static constexpr auto columns = std::tuple(CSVEntry{0, &Price::id},
//                                                CSVEntry{3, &Price::coins});
//   };
template <class Record, class Value>
struct CSVEntry {
  int columnIndex;
  Value Record::*member;
};
template <class Record, class Value>
CSVEntry(int, Value Record::*) -> CSVEntry<Record, Value>;

// One record for each row below the two header rows.
struct CSVParser {
  template <class T>
  static std::vector<T> Parse(const CSV& csv);
  template <class T>
  static std::vector<T> Parse(std::string_view rawCSV) {
    return Parse<T>(CSV::Read(rawCSV));
  }
  template <class T>
  static std::vector<T> ParseFromResources(const Resources& resources, std::string_view path) {
    return Parse<T>(CSV::ReadFromResources(resources, path));
  }
};

long long ReadCSVInteger(const std::string& cell, long long lowest, long long highest);
double ReadCSVNumber(const std::string& cell);
bool ReadCSVFlag(const std::string& cell);  // "True" or "False", in any case

template <class T>
std::optional<T> CSV::GetValue(int row, int column) const {
  const std::string* cell = Cell(row, column);
  if (!cell) return {};
  if constexpr (NamedEnum<T>) {
    for (const EnumName& each : EnumNames<T>::all) {
      if (each.name == *cell) return static_cast<T>(each.value);
    }
    throw ArgumentError("Requested value '" + *cell + "' was not found.");
  } else if constexpr (std::same_as<T, bool>) {
    return ReadCSVFlag(*cell);
  } else if constexpr (std::integral<T>) {
    using Limits = std::numeric_limits<T>;
    constexpr auto highest = std::numeric_limits<long long>::max();
    return static_cast<T>(ReadCSVInteger(*cell, static_cast<long long>(Limits::min()),
                                         std::cmp_greater(Limits::max(), highest)
                                             ? highest
                                             : static_cast<long long>(Limits::max())));
  } else if constexpr (std::floating_point<T>) {
    return static_cast<T>(ReadCSVNumber(*cell));
  } else {
    return T(*cell);
  }
}

template <class T>
std::vector<T> CSVParser::Parse(const CSV& csv) {
  constexpr int kHeaderRows = 2;
  if (csv.RowCount() < kHeaderRows) throw FormatError("the table has no two header rows");
  std::vector<T> records;
  for (int row = kHeaderRows; row < csv.RowCount(); ++row) {
    T& record = records.emplace_back();
    const auto read = [&]<class Value>(const CSVEntry<T, Value>& entry) {
      try {
        record.*entry.member = csv.GetValue<Value>(row, entry.columnIndex).value_or(Value{});
      } catch (const FormatError&) {
        LogError("Failed to parse {} to {}", *csv.Cell(row, entry.columnIndex), NameOf<Value>());
      }
    };
    std::apply([&](const auto&... entries) { (read(entries), ...); }, T::columns);
  }
  return records;
}
