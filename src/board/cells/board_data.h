/*
 * Defines the records in which a board and its items are saved. A board is a grid of cells, a cell
 * holds the record of its item, and that record nests others for its two generators, its lock and
 * each special kind. Most special kinds are only declared here; the backpack is defined, and its
 * stack holds whole item records again. The static New functions give the starting values of a
 * fresh item, which differ from those of an empty record.
 */
#pragma once

#include <optional>
#include <vector>

#include "base/date_time.h"
#include "base/enum_names.h"
#include "base/one_of.h"
#include "persistence/saved.h"

struct BackpackItemData;
struct BubbleItemData;
struct MirrorItemData;
struct ObstacleItemData;
struct ScissorItemData;
struct SourceAcceleratorData;
struct SurpriseBoxItemData;

// Invalid is for an item that is no chest: PersistentBoardItemData::New sets it, and the generator
// changes it to Closed when the catalog gives the item a chest. As Closed is 0, a record made with
// no values reads as a closed chest.
enum class ChestState { Invalid = -1, Closed, Opening, Open };
template <>
struct EnumNames<ChestState> {
  using enum ChestState;
  // A new state needs a row here too, as the names are not derived from the enum.
  static constexpr EnumName all[] = {
      {"Invalid", Invalid}, {"Closed", Closed}, {"Opening", Opening}, {"Open", Open}};
};

// The state of one generator of an item.
struct SourceItemData {
  int currentItemCharges = {};       // -1: it has not been on a board yet
  float crescentRechargeTimer = {};  // seconds gathered towards the next recharge
  DateTime lastEvaluationTime = {};
  bool isBlocked = {};
  int itemsGenerated = {};
  int dropMissCount = {};

  // An empty record has 0 charges, the same as a generator that is used up, so a fresh one has to
  // be made here.
  static SourceItemData New() { return {.currentItemCharges = -1}; }

  bool operator==(const SourceItemData&) const = default;
  static constexpr auto fields =
      Fields(Field{"currentItemCharges", &SourceItemData::currentItemCharges},
             Field{"crescentRechargeTimer", &SourceItemData::crescentRechargeTimer},
             Field{"lastEvaluationTime", &SourceItemData::lastEvaluationTime},
             Field{"isBlocked", &SourceItemData::isBlocked},
             Field{"itemsGenerated", &SourceItemData::itemsGenerated},
             Field{"dropMissCount", &SourceItemData::dropMissCount});
};

struct LockedItemData {
  bool isLocked = {};  // behind a cobweb
  // Has to be lifted before isLocked: BoardItemModel::UnlockItem throws while the item is hidden.
  bool isHidden = {};
  int hiddenItemId = {};  // whose picture is shown while it is hidden
  // Independent of the two flags above; BoardItemModel::UnlockRegion clears it and leaves them as
  // they are.
  int lockedRegion = {};  // 0: none

  static LockedItemData New() { return {.hiddenItemId = -1}; }

  bool operator==(const LockedItemData&) const = default;
  static constexpr auto fields = Fields(Field{"isLocked", &LockedItemData::isLocked},
                                        Field{"isHidden", &LockedItemData::isHidden},
                                        Field{"hiddenItemId", &LockedItemData::hiddenItemId},
                                        Field{"lockedRegion", &LockedItemData::lockedRegion});
};

// One item, wherever it is kept. It is of a special kind when it has that kind's record.
struct PersistentBoardItemData {
  int id = {};
  // Each item has both records, whether or not it generates anything: BoardItemModel::Is asks the
  // catalog about that, not these.
  SourceItemData manualSource = {};
  SourceItemData autoSource = {};
  LockedItemData lockedItemData = {};
  ChestState currentChestState = {};
  DateTime openRequestTime = {};
  // Any value but 0 keeps the item from counting as a temporary source in BoardItemModel.
  float overrideChestOpenTimer = {};
  OrderedMap<int, int> chestForcedDrops = {};  // the item to drop, by charges left
  DateTime startFreezeTime = {};
  // The presence of such a record is what makes the item one of that kind, so emptying it ends the
  // kind, as BoardItemModel::OpenBubble does.
  MaybeSaved<BubbleItemData> bubbleItemData = {};
  MaybeSaved<BackpackItemData> backpackItemData = {};
  MaybeSaved<ScissorItemData> scissorItemData = {};
  MaybeSaved<SourceAcceleratorData> sourceAcceleratorData = {};
  MaybeSaved<SurpriseBoxItemData> surpriseBoxItemData = {};
  // A default time here, or 0 in the next member, means that it was not stamped yet. The generator
  // fills in whichever is missing when it builds the item, and keeps other values.
  DateTime timeCreated = {};
  long long inGameTimeCreated = {};  // seconds of play
  MaybeSaved<MirrorItemData> mirrorItemData = {};
  MaybeSaved<ObstacleItemData> obstacleItemData = {};

  static PersistentBoardItemData New(int id);  // free, and of no special kind
  void OnDeserialized();

  // Writes both records out as text at each call, so it is costly in a loop; comparing two
  // BoardData runs it for their cached items.
  bool operator==(const PersistentBoardItemData& other) const;
  static constexpr auto fields =
      Fields(Field{"id", &PersistentBoardItemData::id},
             Field{"manualSource", &PersistentBoardItemData::manualSource},
             Field{"autoSource", &PersistentBoardItemData::autoSource},
             Field{"lockedItemData", &PersistentBoardItemData::lockedItemData},
             Field{"currentChestState", &PersistentBoardItemData::currentChestState},
             Field{"openRequestTime", &PersistentBoardItemData::openRequestTime},
             Field{"overrideChestOpenTimer", &PersistentBoardItemData::overrideChestOpenTimer},
             Field{"chestForcedDrops", &PersistentBoardItemData::chestForcedDrops},
             Field{"startFreezeTime", &PersistentBoardItemData::startFreezeTime},
             Field{"bubbleItemData", &PersistentBoardItemData::bubbleItemData},
             Field{"backpackItemData", &PersistentBoardItemData::backpackItemData},
             Field{"scissorItemData", &PersistentBoardItemData::scissorItemData},
             Field{"sourceAcceleratorData", &PersistentBoardItemData::sourceAcceleratorData},
             Field{"surpriseBoxItemData", &PersistentBoardItemData::surpriseBoxItemData},
             Field{"timeCreated", &PersistentBoardItemData::timeCreated},
             Field{"inGameTimeCreated", &PersistentBoardItemData::inGameTimeCreated},
             Field{"mirrorItemData", &PersistentBoardItemData::mirrorItemData},
             Field{"obstacleItemData", &PersistentBoardItemData::obstacleItemData});
};

struct BackpackItemData {
  std::vector<PersistentBoardItemData> items = {};  // a stack, its top first

  bool operator==(const BackpackItemData&) const = default;
  static constexpr auto fields = Fields(Field{"items", &BackpackItemData::items});
};

struct BoardEntryData {
  Vec2Int position = {};                     // x is the row, y the column
  // While an item stands on the cell, its model works on this same record:
  // BoardEntryModel::SetItem moves it in from the model, and ClearItem hands it back.
  OneOf<PersistentBoardItemData> item = {};  // keeps its address when it moves to another cell

  bool operator==(const BoardEntryData&) const = default;
  static constexpr auto fields =
      Fields(Field{"position", &BoardEntryData::position}, Field{"item", &BoardEntryData::item});
};

using SavedGrid = std::vector<std::vector<BoardEntryData>>;  // row by row

struct BoardData {
  // None is not the same as an empty grid, which BoardGrid::Load accepts as 0 by 0.
  std::optional<SavedGrid> entries = {};                    // none before the board's first load
  std::vector<PersistentBoardItemData> cachedEntries = {};  // items that the catalog has lost

  bool operator==(const BoardData&) const = default;
  static constexpr auto fields = Fields(Field{"entries", &BoardData::entries},
                                        Field{"cachedEntries", &BoardData::cachedEntries});
};
