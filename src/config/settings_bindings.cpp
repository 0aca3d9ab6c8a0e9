/*
 * Checks each binding of a record against the settings table and answers questions about its rows.
 * Bind finds the row, compares the names of the records and keeps a factory at the row's index,
 * where RemoteSettings fetches it. Rows must be bound before RemoteSettings is constructed,
 * because its constructor calls their factories.
 */
#include "config/settings_bindings.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/error.h"
#include "config/settings_table.h"

namespace {

void RefuseOtherRecord(std::string_view key, std::string_view wanted, std::string_view record) {
  if (wanted == record) return;
  throw InvalidOperationError(
      fmt::format("the table of settings has {} for {}, and not {}", wanted, key, record));
}

}  // namespace

// Every place has a factory from the start, so Of never returns null for a valid row.
SettingsBindings::SettingsBindings()
    : rows_(std::size(kSettings), &Create<JsonValue>),
      families_(std::size(kSettingsFamilies), &Create<JsonValue>) {}

void SettingsBindings::Bind(SettingsKey key, std::string_view record, Factory factory) {
  const int row = PlaceInTable(key);
  // Checked before the factory is stored, so a refused binding leaves the earlier one in place.
  RefuseOtherRecord(key, kSettings[row].record, record);
  rows_[row] = factory;
}

void SettingsBindings::Bind(SettingsFamily family, std::string_view record, Factory factory) {
  const SettingsFamilyRow& row = RowOf(family);
  RefuseOtherRecord(row.key, row.record, record);
  families_[static_cast<int>(family)] = factory;
}

std::span<const SettingsRow> SettingsRows() { return kSettings; }
std::span<const SettingsFamilyRow> SettingsFamilyRows() { return kSettingsFamilies; }

int PlaceInTable(std::string_view key) {
  const SettingsRow* row = std::ranges::find(kSettings, key, &SettingsRow::key);
  // Without a match find returns the end, which is no index, so it must not get past this line.
  if (row != std::end(kSettings)) return static_cast<int>(row - kSettings);
  throw InvalidOperationError(fmt::format("the table of settings has no row \"{}\"", key));
}

int RowsHolding(std::string_view record) {
  return static_cast<int>(std::ranges::count(kSettings, record, &SettingsRow::record));
}

std::string_view AssetOf(SettingsKey key) { return kSettings[PlaceInTable(key)].asset; }
