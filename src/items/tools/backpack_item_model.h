#pragma once

#include <optional>
#include <vector>

#include "board/cells/board_data.h"
#include "board/cells/item_part.h"
#include "values/most.h"

struct BoardItemSettings;

struct BackpackGeneralSettings {
  int itemFamily = {};

  bool operator==(const BackpackGeneralSettings&) const = default;
  static constexpr auto fields = Fields(Field{"itemFamily", &BackpackGeneralSettings::itemFamily});
};

struct BackpackSlotSettings {
  int level = {};
  int slots = {};

  bool operator==(const BackpackSlotSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"level", &BackpackSlotSettings::level},
             Field{"slots", &BackpackSlotSettings::slots, AtLeast(0), kMostPieces});
};

struct BackpackSettings {
  BackpackGeneralSettings general = {};
  std::vector<BackpackSlotSettings> slots = {};

  std::optional<int> SlotsOf(const BoardItemSettings& item) const;  // none: it is no bag

  bool operator==(const BackpackSettings&) const = default;
  static constexpr auto fields = Fields(Field{"generalSettings", &BackpackSettings::general},
                                        Field{"slotSettings", &BackpackSettings::slots});
};

// A bag holds copies of one item and gives them back, last in, first out. One that the settings no
// longer know only gives back.
class BackpackItemModel final : public ItemPart {
 public:
  BackpackItemModel(BoardItemModel& item, const BackpackSettings& settings);

  int OccupiedEntries() const { return static_cast<int>(items_.size()); }
  int EntriesLimit() const { return slots_.value_or(OccupiedEntries()); }
  bool IsFull() const { return OccupiedEntries() == EntriesLimit(); }
  bool HasItem() const { return !items_.empty(); }
  int ItemIdInside() const { return items_.at(0).id; }
  const std::vector<PersistentBoardItemData>& GetItemDatas() const { return items_; }  // top first

  bool CanAddItem(const PersistentBoardItemData& item) const;
  void AddItem(PersistentBoardItemData item);  // nothing when it cannot
  std::optional<PersistentBoardItemData> RetrieveItem();

  bool CanMerge() const override { return !HasItem(); }
  std::optional<ToastNotificationType> RefuseDrop(const BoardItemModel& dragged) const override;

 private:
  const BoardItemModel& item_;
  std::vector<PersistentBoardItemData>& items_;  // of the save
  const std::optional<int> slots_;
};

// What a saved item holds; empty when it is no bag.
const std::vector<PersistentBoardItemData>& ContentsOf(const PersistentBoardItemData& item);
// A bag that holds something is shown, and wanted, as that.
int ShownIdOf(const PersistentBoardItemData& item);
