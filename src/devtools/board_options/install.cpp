/*
 * Offers the board cheats as rows of the map's debug options, in the groups Items, Board and
 * CameraShake. What a developer types is kept in small records of the application scope, and the
 * buttons read it from there at the moment of the press. Filling cheats empty the board and then
 * put items on it one by one; the cheats for generators go through ForEachSource.
 */
#include "base/feature.h"
#include "base/log.h"
#include "board/cells/board_grid.h"
#include "board/changes/board_actions.h"
#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "camera/camera_drag.h"
#include "camera/camera_manager.h"
#include "camera/camera_shake.h"
#include "catalog/board_item_settings_provider.h"
#include "devtools/board_options/board_cheats.h"
#include "devtools/map_options.h"
#include "hints/mergeable_helper_model.h"
#include "items/collectibles/time_booster_model.h"
#include "items/encyclopedia/encyclopedia_model.h"
#include "items/families/family_info.h"
#include "items/generators/auto_source_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/generators/source_item_manager_model.h"
#include "items/removal/item_remover.h"
#include "toolkit/resources_database.h"

namespace {

// The numbers typed into the Items rows. As the record belongs to the application, they stay when
// another map is loaded.
struct BoardChoices {
  int itemId = {};
  int itemCategory = {};
  int packId = {};
  static constexpr auto fields = Fields(Field{"ItemId", &BoardChoices::itemId},
                                        Field{"ItemCategory", &BoardChoices::itemCategory},
                                        Field{"PackId", &BoardChoices::packId});
};

void GetItem(Scope& map, int itemId, RewardSource source = RewardSource::Tutorial) {
  map.Get<RewardInventoryModel>().Add(itemId, true, source);
}

// Logs an unknown id itself, so callers just stop.
bool IsKnown(Scope& map, int itemId) {
  const bool isKnown = map.Get<IBoardItemSettingsProvider>().Items().Contains(itemId);
  if (!isKnown) LogError("Invalid item id. Id {}", itemId);
  return isKnown;
}

void FillBoardWithItem(Scope& map, int itemId) {
  // Checked before the board is cleared: a mistyped id costs nothing.
  if (!IsKnown(map, itemId)) return;
  ClearBoard(map);
  const auto& grid = map.Get<BoardGrid>();
  // One item for each cell: a grid of 9 rows and 7 columns takes 63.
  for (int cell = grid.Rows() * grid.Columns(); cell > 0; --cell) PutOntoBoard(map, itemId);
}

void GetCategory(Scope& map, int category) {
  const ItemCatalog& items = map.Get<IBoardItemSettingsProvider>().Items();
  // Ids of a category run on from its number times 1000. Category 12 gives 12000, 12001 and so on
  // up to the first id that the catalog lacks; without 12000 it gives nothing.
  for (int id = category * 1000; items.Contains(id); ++id) GetItem(map, id);
}

void GetAllItems(Scope& map) {
  std::vector<int> ids;
  for (const auto& [id, item] : map.Get<IBoardItemSettingsProvider>().Items()) ids.push_back(id);
  ClearBoard(map);
  for (const int id : ids) PutOntoBoard(map, id);
}

// Null when no cell is selected and also when the selected cell is empty.
BoardItemModel* SelectedItem(Scope& map) {
  const BoardEntryModel* entry = map.Get<ItemSelectionModel>().SelectedEntry();
  return entry ? entry->Item() : nullptr;
}

void AddItems(Scope& map) {
  DebugOptions rows("Items");
  // A reference to the record itself, not to a copy: the buttons outlive this function and must
  // see later input.
  auto& chosen = map.Get<BoardChoices>();
  rows.AddFields(chosen);
  // The orders place each field just before the button that uses it: ItemCategory at 4 before
  // GetAllItemsFromCategory at 5, PackId at 9 before GetPack at 10.
  rows["ItemCategory"].order = 4;
  rows["PackId"].order = 9;
  const auto add = [&](const char* name, int order, std::function<void()> press) {
    rows.AddButton(name, std::move(press)).order = order;
  };
  add("GetItem", 1, [&] {
    if (IsKnown(map, chosen.itemId)) GetItem(map, chosen.itemId);
  });
  // Needs no IsKnown, since GetBubbleItem looks the id up among the bubbles and logs a miss.
  add("GetBubbleItem", 2, [&] { GetBubbleItem(map, chosen.itemId); });
  add("FillBoardWithItem", 3, [&] { FillBoardWithItem(map, chosen.itemId); });
  add("GetAllItemsFromCategory", 5, [&] { GetCategory(map, chosen.itemCategory); });
  add("DuplicateSelectedItem", 6, [&map] {
    // Without a selected item the press does nothing. The copy goes to the reward box, not
    // straight onto the board.
    if (const BoardItemModel* item = SelectedItem(map)) GetItem(map, item->Id());
  });
  add("GetAllItems", 7, [&map] { GetAllItems(map); });
  add("GetAllSources", 8, [&map] { GetAllSources(map); });
  // The source differs from that of the other items: a pack enters the box as CardPacks, not as
  // Tutorial.
  add("GetPack", 10, [&] { GetItem(map, chosen.packId, RewardSource::CardPacks); });
  MapOptions::Of(map).Show(std::move(rows));
}

// An item that is both kinds of generator is told twice.
void ForEachSource(Scope& map, const std::function<void(BaseSourceItemModel&)>& act) {
  for (BoardEntryModel& entry : map.Get<BoardGrid>()) {
    const Ref<BoardItemModel> item = entry.Item();
    if (!item) continue;
    if (auto* source = item->Part<ManualSourceItemModel>()) act(*source);
    // Asked again because the first act may have removed the item, and its other part must not be
    // touched then.
    if (!item) continue;
    if (auto* source = item->Part<AutoSourceItemModel>()) act(*source);
  }
}

void ClearNonSources(Scope& map) {
  EntryList emptied;
  for (BoardEntryModel& entry : map.Get<BoardGrid>()) {
    const BoardItemModel* item = entry.Item();
    // Empty cells are skipped too, so the report names just the cells that this call emptied.
    if (!item || item->IsManualSource() || item->IsAutoSource()) continue;
    map.Get<IItemRemoverManager>().RemoveItemFromEntry(entry);
    emptied.push_back(&entry);
  }
  // One report after the loop, as in ClearBoard, instead of one for each cell.
  map.Get<BoardActions>().BoardEntriesRemoved(emptied);
}

struct BoardTimes {
  int timeAmount = {};
  static constexpr auto fields = Fields(Field{"TimeAmount", &BoardTimes::timeAmount});
};

void AddBoard(Scope& map) {
  constexpr float kHour = 3600;
  DebugOptions rows("Board");
  auto& times = map.Get<BoardTimes>();
  rows.AddFields(times);
  // Directly before BoostTimer at 19, which reads it.
  rows["TimeAmount"].order = 18;
  const auto add = [&](const char* name, int order, std::function<void()> press) {
    rows.AddButton(name, std::move(press)).order = order;
  };
  // Three buttons share the order 3; equal orders keep the sequence in which they were added.
  add("SetAllSourcesOnCooldown", 3, [&map] {
    ForEachSource(map, [](BaseSourceItemModel& source) {
      source.EmptyCharges();
      source.ResetRechargeTimer();
    });
    // Once, after the loop, when all sources are already empty and their timers reset.
    map.Get<ISourceItemManagerModel>().EvaluateDepletedSources();
  });
  add("SetAllSourcesWithOneCharge", 3, [&map] {
    ForEachSource(map, [](BaseSourceItemModel& source) { source.OverrideCharges(1); });
  });
  add("ResetSourcesCooldown", 3,
      [&map] { ForEachSource(map, [](BaseSourceItemModel& source) { source.RefillCharges(); }); });
  add("AutoMerge", 4, [&map] { AutoMerge(map); });
  add("ClearBoard", 5, [&map] { ClearBoard(map); });
  add("ClearNonSources", 6, [&map] { ClearNonSources(map); });
  add("ToggleMergeHelper", 17, [&map] {
    auto& helper = map.Get<MergeableHelperModel>();
    helper.SetFeatureEnabled(!helper.IsFeatureEnabled());
  });
  // The amount is in seconds, like kHour: 3600 does the same as the next button.
  add("BoostTimer", 19,
      [&] { map.Get<ITimeBoosterModel>().BoostTime(static_cast<float>(times.timeAmount)); });
  add("BoostOneHourTimer", 20, [&map] { map.Get<ITimeBoosterModel>().BoostTime(kHour); });
  add("LogAllFamilyInfoModels", 21,
      [&map] { map.Get<IBoardItemFamilyInfoManager>().LogAllItems(); });
  add("OpenEncyclopedia", 22, [&map] { map.Get<EncyclopediaModel>().Open(); });
  MapOptions::Of(map).Show(std::move(rows));
}

struct ShakeChoice {
  std::string name = {};
  static constexpr auto fields = Fields(Field{"CustomShakeName", &ShakeChoice::name});
};

void Shake(Scope& map, const std::string& name) {
  // Read at each press. The record must stay alive until FireOnce, because the shake found by name
  // is a pointer into it.
  const auto shakes = LoadRecord<CameraShakeEffectDatabase>(
      map.Get<Resources>(), "Databases/CameraShakeEffectDatabase.json");
  const CustomShake* shake = shakes ? shakes->GetByName(name) : nullptr;
  // A database that could not be loaded ends here as well, with the same message as an unknown
  // name.
  if (!shake) throw InvalidOperationError("Database don't have CustomShake: " + name);
  map.Get<ICameraManager>().WorldCamera().Shake().FireOnce(*shake);
}

void AddShakes(Scope& map) {
  DebugOptions rows("CameraShake");
  auto& choice = map.Get<ShakeChoice>();
  rows.AddFields(choice);
  rows.AddButton("FireOnce", [&] { Shake(map, choice.name); }).order = 1;
  MapOptions::Of(map).Show(std::move(rows));
}

void AddBoardRows(Scope& map) {
  AddItems(map);
  AddBoard(map);
  AddShakes(map);
}

}  // namespace

// The records are registered with the application, before a map's rows ask for them. AddBoardRows
// then runs for a map and fetches them through its scope.
Feature BoardOptionsDoor() {
  return {.application =
              [](Scope& application) {
                application.Add<BoardChoices>();
                application.Add<BoardTimes>();
                application.Add<ShakeChoice>();
              },
          .mapUiControllers = AddBoardRows};
}
