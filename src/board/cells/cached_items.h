#pragma once

class BoardItemGenerator;
class BoardItemInfoManager;
class RewardInventoryModel;
struct BoardData;
struct PersistentBoardItemData;

// Items that left the board because the catalog had lost them come back through the reward box,
// once it knows them again. Those of events do not.
class CachedItems {
 public:
  CachedItems(const BoardItemGenerator& generator, const BoardItemInfoManager& info,
              RewardInventoryModel& rewardBox)
      : generator_(generator), info_(info), rewardBox_(rewardBox) {}

  void HandOver(BoardData& board);

 private:
  void GiveBack(const PersistentBoardItemData& item);

  const BoardItemGenerator& generator_;
  const BoardItemInfoManager& info_;
  RewardInventoryModel& rewardBox_;
};
