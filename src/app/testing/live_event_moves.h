/*
 * Prepares live events for a test by writing settings assets into the game, and finds the
 * interaction of one that runs. Template, schedule, balance and visuals are separate files, tied
 * together by the ids in their names and contents. The writers change assets and no running event,
 * while InteractionOf() asks the live model and so needs a game in which the event has begun.
 */
#pragma once

#include <fmt/core.h>

#include "app/testing/test_game.h"
#include "catalog/testing/test_catalog.h"
#include "liveops/live_ops_manager_model.h"
#include "platform/storage/resources.h"

// An event as it is shipped, but from another quest on: 0 opens it to everybody, 99 keeps it away.
inline void OpenFrom(TestGame& game, int templateId, int quest) {
  const std::string name =
      fmt::format("Settings/Remote/live-ops-template-settings-{}.json", templateId);
  // It starts from the file in the assets folder and replaces one number, so all its other
  // settings stay as they are. A missing file throws here, at value().
  std::string json = Resources({"assets"}).Read(name).value();
  constexpr std::string_view kValue = "\"value\": ";
  // The first "value" after featureUnlockSettings is the one to change; an earlier one in the file
  // is passed over. Both texts must be there, with one space after the colon, since the search is
  // by plain text.
  const size_t value = json.find(kValue, json.find("featureUnlockSettings")) + kValue.size();
  // Only the digits go: with 12 in the file and quest 99, two characters are replaced and the
  // comma behind them stays.
  json.replace(value, json.find_first_not_of("0123456789", value) - value, std::to_string(quest));
  game.WriteAsset(name, json);
}
inline void OpenToEverybody(TestGame& game, int templateId) { OpenFrom(game, templateId, 0); }

// It never comes.
inline void SilenceEvent(TestGame& game, int templateId) {
  game.WriteAsset(
      fmt::format("Settings/Remote/live-ops-schedule-catalog-settings-{}.json", templateId),
      R"({"entries": []})");
}

// It comes each day at this hour, and stays for so many.
inline void BringDaily(TestGame& game, int templateId, int hour, int hours) {
  // Pause and duration add up to one day, which keeps the hour the same: for 2 hours, 79200 + 7200
  // = 86400 seconds. The balance id is the template id with a 1 behind it, so 2100 asks for 21001,
  // the entry that AddRegionEvent() writes.
  game.WriteAsset(
      fmt::format("Settings/Remote/live-ops-schedule-catalog-settings-{}.json", templateId),
      fmt::format(R"({{"recurrenceSettings": {{"startDate": "2025-06-01T{:02}:00:00Z",
          "eventsToGenerate": 60, "eventSpacingDuration": {}, "defaultRules":
          {{"previewDuration": 0, "eventDuration": {}}},
          "recurrentBalanceIds": [{{"balanceId": {}1}}]}}}})",
                  hour, (24 - hours) * 3600, hours * 3600, templateId));
}

// An event with a board of three rows, of which the last two open with new toys. It has a ladder
// and trades; the toys are the attic's. It needs a schedule, and may have `more` settings.
constexpr int kRegionEvent = 2100, kRegionBoard = 21;
// `more` lands between two settings of the participation, behind the board items, so it must begin
// with a comma and end without one.
inline void AddRegionEvent(TestGame& game, const std::string& more = "") {
  // The names and texts below spell out 2100 and 21, so they have to change together with the two
  // constants.
  const auto write = [&](const std::string& family, const std::string& json) {
    game.WriteAsset(fmt::format("Settings/Remote/live-ops-{}-settings-2100.json", family), json);
  };
  write("template", R"({"templateId": 2100, "minimumVersion": "1.0.0",
      "generalSettings": {"visualsId": 21, "autoParticipate": true,
        "title": "Main/liveops_title_2000",
        "featureUnlockSettings": {"unlockType": "CompletedQuests", "value": 0}},
      "instructionsSettings": {"instructions": [{"imageId": "attic-1",
                                                 "term": "Main/liveops_how_2000_1"}]},
      "interactionSettings": {"type": "BoardEvent", "description": "Main/attic_board_text"},
      "participationType": "NewBoard", "progressionType": "DiscoveryRewardTrack"})");
  std::string cells;
  // Three cells to a region: 0 to 2 are region 0, 3 to 5 region 1, 6 to 8 region 2. The milestones
  // below unlock regions 1 and 2.
  for (int cell = 0; cell < 9; ++cell) {
    cells += fmt::format(R"({}{{"id": 310000, "hasItem": true, "lockedRegion": {}}})",
                         cell == 0 ? "" : ",", cell / 3);
  }
  write("balance-catalog", R"({"entries": [{"balanceId": 21001, "participationSettings":
      {"type": "NewBoard", "firstBoardSettings": {"items": [)" +
                               cells + R"(]}, "boardItemsSettings": )" +
                               ToJson(TestCatalog::Attic()) + more + R"(,
       "alternativeSourceSettings": {"levels": [{"level": 1, "itemId": 310000, "amount": 1}]},
       "itemTradeSettings": {"tradeableItemId": 310002, "generatedItemId": 310000,
                             "chargesGenerated": 2}},
      "progressionSettings": {"type": "DiscoveryRewardTrack", "trackedFamilyId": 310,
        "milestones": [{"milestoneValue": 2, "regionUnlocked": 1},
                       {"milestoneValue": 3, "regionUnlocked": 2}]}}]})");
  // The template names these visuals as 21, and their 3 by 3 slots must match the nine cells
  // above.
  game.WriteAsset("Databases/LiveOpsVisualsDatabase/21.json", R"({"type": "BoardEvent",
      "visualType": "VariationB",
      "structureEntry": {"slotCountWidth": 3, "slotCountHeight": 3, "scale": 1,
                         "slotHorizontalPadding": 40, "slotVerticalPadding": 42,
                         "slotSize": 142, "isAlternativeBoard": true},
      "spriteEntry": {"headerBG": "attic-plank", "boardFrame": "Pictures/board-frame",
                      "regionKeyIcon": "Item-312000"}})");
}

// The running event with an interaction of this kind.
template <class Interaction>
Interaction& InteractionOf(TestGame& game) {
  // The first match wins if several events have such an interaction. The reference points into the
  // running event, so it should not be kept beyond it.
  for (LiveOpsModel* event : game.Get<LiveOpsManagerModel>().RunningLiveOps()) {
    if (auto* found = dynamic_cast<Interaction*>(&event->Interaction())) return *found;
  }
  throw Error("this event does not run");
}
