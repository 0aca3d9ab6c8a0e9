#pragma once

#include <optional>
#include <vector>

#include "base/ordered_map.h"
#include "board/cells/board_entry_model.h"
#include "config/settings.h"
#include "economy/rewards/reward_queues.h"
#include "ui/hud_button_model.h"

class BoardContextDataProvider;
class IBoardItemSettingsProvider;
class ISoundEffectsModel;
class RewardPlacer;
enum class ToastNotificationType;
struct RewardInventoryData;
struct RewardInventorySettings;

struct WaitingReward {
  int id = {};  // of an item; under `CardPacks` of a pack
  RewardSource source = {};

  bool operator==(const WaitingReward&) const = default;
};

// The reward box of the board that is shown: rewarded items wait here until a tap lays them on a
// free cell, by the order of their sources, then the oldest first.
class RewardInventoryModel : public BaseHUDButtonModel, public IRewardQueues {
 public:
  RewardInventoryModel(const ISettings<RewardInventorySettings>& settings,
                       BoardContextDataProvider& boards, const IBoardItemSettingsProvider& catalog,
                       ISoundEffectsModel& sounds);

  // Whoever pays rewards needs the box, and the board needs some of those: so it comes later.
  void SetPlacer(RewardPlacer& placer) { placer_ = &placer; }
  void UpdateData(int boardId);  // the box of that board from now on; at first that of board 0

  int Count() const;  // with packs, if an album can open them now
  bool HasItems() const { return Count() > 0; }
  std::optional<WaitingReward> TryPeek() const;
  std::vector<int> Items() const;      // without packs
  std::vector<int> CardPacks() const;  // these always wait on the main board
  bool ContainsItem(int itemId) const;
  bool IsKeptForLater(int itemId) const;  // the game had lost it when he won or took it

  // `instantAdd`: the button shows it at once, without waiting for a flight.
  void Add(int id, bool instantAdd, RewardSource source);
  [[nodiscard]] bool QueueItem(int boardId, int itemId, bool instantAdd,
                               RewardSource source) override;
  void QueueCardPack(int packId) override;
  int CountOnBoard(int boardId) const override;

  // The tap. False: refused, it still waits.
  bool Remove() { return IsInteractable() && ForceRemove(); }
  bool ForceRemove();
  // Lessons choose the cell. It holds until it is changed or another board is shown.
  std::optional<Vec2Int> NextSpawnPositionOverride() const { return spawnOverride_; }
  void SetNextSpawnPositionOverride(std::optional<Vec2Int> cell) { spawnOverride_ = cell; }

  // These say what they have deleted: how many, or which, under each source.
  OrderedMap<RewardSource, int> DeleteItem(int itemId);
  OrderedMap<RewardSource, std::vector<int>> DeleteCategoryItem(int categoryId);
  bool DeleteSource(RewardSource source);
  void TellPacksChanged();  // by an album that opens them from now on, or no longer

  void SetTransform(FlightAnchor button) { button_ = std::move(button); }
  Vec2 WorldPosition() const { return PlaceOf(button_); }

  Event<int, bool> OnItemAdded;   // its id, and whether it shows at once
  Event<EntryRef> OnItemRemoved;  // it lies on this cell now
  Event<int> OnPackCollected;     // for albums: without one packs stay where they are
  Event<> OnItemDeleted;          // or opened
  Event<> OnInventoryChanged;     // after each of these, and for the boxes of other boards
  Event<ToastNotificationType> OnInvalidInputTriggered;

 private:
  static constexpr int kMainBoard = 0;

  RewardInventoryData* FindData(int boardId) const;  // null: nothing has ever waited there
  std::vector<int>* FindQueue(RewardSource source) const;
  void Append(int boardId, int id, RewardSource source);
  void KeepForLater(int boardId, int itemId);
  void TakeOut(const WaitingReward& next);
  void CollectPack(const WaitingReward& pack);
  bool Place(const WaitingReward& item);
  void TellDeletion();

  const ISettings<RewardInventorySettings>& settings_;
  BoardContextDataProvider& boards_;
  const IBoardItemSettingsProvider& catalog_;
  ISoundEffectsModel& sounds_;
  RewardPlacer* placer_ = nullptr;  // of the same map
  int boardId_ = 0;
  std::optional<Vec2Int> spawnOverride_;
  FlightAnchor button_;
};
