#pragma once

#include <optional>
#include <string>

#include "base/json.h"
#include "base/scope.h"
#include "platform/storage/resources.h"

// None when there is no such file. Throws a FormatError that names a broken one.
template <class Record>
std::optional<Record> LoadRecord(const Resources& resources, const std::string& path) {
  const std::optional<std::string> text = resources.Read(path);
  if (!text) return {};
  try {
    return FromJson<Record>(*text);
  } catch (const FormatError& error) {
    throw FormatError(path + ": " + error.what());
  }
}

// A table of shared content, such as all pictures of the currencies: "Databases/NAME.json", by the
// `kName` of its record. It is read on first use.
template <class Table>
class ResourcesDatabase {
 public:
  explicit ResourcesDatabase(const Resources& resources) : resources_(resources) {}

  static std::string ResourcesPath() { return std::string("Databases/") + Table::kName + ".json"; }

  // Null while there is no such file.
  const Table* Instance() {
    if (!table_) table_ = LoadRecord<Table>(resources_, ResourcesPath());
    return table_ ? &*table_ : nullptr;
  }

 private:
  const Resources& resources_;
  std::optional<Table> table_;
};

// The table itself, for those who cannot do without it. Throws at its first use when it is missing.
template <class Table>
Table LoadDatabase(const Resources& resources) {
  const std::string path = ResourcesDatabase<Table>::ResourcesPath();
  std::optional<Table> table = LoadRecord<Table>(resources, path);
  if (!table) throw InvalidOperationError(path + " is missing");
  return std::move(*table);
}

template <class Table>
void AddDatabase(Scope& scope) {
  scope.AddMadeBy<Table>([](Scope& own) {
    return std::make_unique<Table>(LoadDatabase<Table>(own.Get<Resources>()));
  });
}
