/*
 * Turns the row tables into two things: the lists of kinds by which settings and saved records are
 * read, and the functions that make an event's models. Both use the same rows, so a kind that can
 * be read can also be looked up here. Names without a row are read as an invalid record; that
 * record finds no row later, and the maker then logs and returns null or false.
 */
#include "liveops/kind_rows.h"

#include <algorithm>

#include "base/error.h"
#include "base/parse.h"

namespace {

// A number is no typing mistake: settings switch an event off by it.
template <class Base, class Invalid>
const JsonKind& InvalidKind(std::string_view name) {
  static constexpr JsonKind kind = JsonKind::Of<Base, Invalid>("Invalid", 0);
  // "Invalid" and a text such as "12" pass silently, while a misspelt name is logged. Either way
  // the caller gets the same invalid kind.
  if (name != "Invalid" && !ParseInt(name)) {
    LogLiveOpsFault("Invalid step type. Type: {}", name);
  }
  return kind;
}

template <class Base, class Invalid, class Row>
JsonKinds SettingsOf(std::span<const Row> rows, std::vector<JsonKind>& kinds) {
  for (const Row& row : rows) kinds.push_back(row.settings);
  kinds.push_back(JsonKind::Of<Base, Invalid>("Invalid", 0));
  return {kinds, "type", InvalidKind<Base, Invalid>};
}

template <class Row, class Settings>
const Row* RowFor(std::span<const Row> rows, const Settings& settings) {
  // Rows are matched by asking each one's `get` for the settings, not by comparing type names; the
  // first non-null answer wins.
  const auto row = std::ranges::find_if(
      rows, [&](const Row& each) { return each.settings.get(&settings) != nullptr; });
  if (row != rows.end()) return &*row;
  LogLiveOpsFault("There is no live-op of type \"{}\".", settings ? settings->type : "");
  return nullptr;
}

}  // namespace

const JsonKind& RefuseStepType(std::string_view name) {
  throw InvalidOperationError("Invalid step type. Type: " + std::string(name));
}

const JsonKinds& KindsOf(const BaseLiveOpsInteractionSettings*) {
  // Static and built before `table`, so it is filled once and destroyed after it. The pointer
  // parameter is unnamed: it only selects the overload.
  static std::vector<JsonKind> kinds;
  static const JsonKinds table =
      SettingsOf<BaseLiveOpsInteractionSettings, InvalidLiveOpsInteractionSettings>(
          LiveOpsInteractionKinds(), kinds);
  return table;
}

const JsonKinds& KindsOf(const BaseLiveOpsParticipationSettings*) {
  static std::vector<JsonKind> kinds;
  static const JsonKinds table =
      SettingsOf<BaseLiveOpsParticipationSettings, InvalidLiveOpsParticipationSettings>(
          LiveOpsParticipationKinds(), kinds);
  return table;
}

const JsonKinds& KindsOf(const BaseLiveOpsProgressionSettings*) {
  static std::vector<JsonKind> kinds;
  static const JsonKinds table =
      SettingsOf<BaseLiveOpsProgressionSettings, InvalidLiveOpsProgressionSettings>(
          LiveOpsProgressionKinds(), kinds);
  return table;
}

const JsonKinds& KindsOf(const ILiveOpsParticipationData*) {
  static const std::vector<JsonKind> records = [] {
    std::vector<JsonKind> all;
    for (const auto& kind : LiveOpsParticipationKinds()) {
      // Kinds that keep nothing have no record to list.
      if (kind.record) all.push_back(*kind.record);
    }
    return all;
  }();
  static const JsonKinds table = {records};
  return table;
}

const JsonKinds& KindsOf(const ILiveOpsProgressionData*) {
  static const std::vector<JsonKind> records = [] {
    std::vector<JsonKind> all;
    for (const auto& kind : LiveOpsProgressionKinds()) all.push_back(kind.record);
    return all;
  }();
  static const JsonKinds table = {records};
  return table;
}

std::shared_ptr<BaseLiveOpsParticipationModel> TryMakeLiveOpsParticipation(
    const LiveOpsParticipationSettings& settings, LiveOpsData& data, Scope& event) {
  const auto* row = RowFor(LiveOpsParticipationKinds(), settings);
  // The slot is passed apart from `data`, which supplies the ids for a new record.
  return row ? row->make(*settings, data.participationData, data, event) : nullptr;
}

std::shared_ptr<BaseLiveOpsProgressionModel> TryMakeLiveOpsProgression(
    const LiveOpsProgressionSettings& settings, LiveOpsProgressionSlot& slot,
    const LiveOpsData& data, Scope& event) {
  const auto* row = RowFor(LiveOpsProgressionKinds(), settings);
  return row ? row->make(*settings, slot, data, event) : nullptr;
}

bool TryMakeLiveOpsInteraction(const LiveOpsInteractionSettings& settings,
                               LiveOpsKindModels& models, Scope& event) {
  const auto* row = RowFor(LiveOpsInteractionKinds(), settings);
  // The row's own badges are handed back to `make`, which is a plain function pointer and can
  // capture nothing.
  return row && row->make(*settings, models, row->badges, event);
}

std::shared_ptr<BaseLiveOpsProgressionModel> LiveOpsProgressionMaker::TryMake(
    const LiveOpsProgressionSettings& settings, LiveOpsProgressionSlot& slot) const {
  // Uses the same event data and scope, so a nested progression's new record gets the ids of the
  // event around it.
  return TryMakeLiveOpsProgression(settings, slot, data_, event_);
}
