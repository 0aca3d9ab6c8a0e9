#pragma once

#include <span>

#include "board/cells/board_entry_model.h"
#include "liveops/kinds/new_board/new_board_settings.h"

class BoardActions;
class BoardEntryIndexer;
class BoardGrid;
class BoardItemGenerator;
class CollectAnnouncer;
class LockedRegionManagerModel;
class RewardInventoryModel;

// How far the rows of an event's board have moved.
struct BoardScrollingData {
  int timesScrolled = {};
  int itemsScrolled = {};  // cells that have come in
  int rowsScrolled = {};

  bool operator==(const BoardScrollingData&) const = default;
  static constexpr auto fields = Fields(Field{"timesScrolled", &BoardScrollingData::timesScrolled},
                                        Field{"itemsScrolled", &BoardScrollingData::itemsScrolled},
                                        Field{"rowsScrolled", &BoardScrollingData::rowsScrolled});
};

// Whether it is time for the next move.
class LiveOpsNewBoardScrollingEvaluator {
 public:
  LiveOpsNewBoardScrollingEvaluator(const BoardGrid& grid, const BoardEntryIndexer& indexer,
                                    const LockedRegionManagerModel& regions,
                                    const RewardInventoryModel& rewardBox)
      : grid_(grid), indexer_(indexer), regions_(regions), rewardBox_(rewardBox) {}

  bool CanTrigger(const LiveOpsNewBoardScrollingTriggerSettings& trigger, int boardId) const;

 private:
  const BoardGrid& grid_;
  const BoardEntryIndexer& indexer_;
  const LockedRegionManagerModel& regions_;
  const RewardInventoryModel& rewardBox_;
};

// Moves the items of the loaded board by whole rows. Those that leave it wait in its reward box.
class BoardRows {
 public:
  BoardRows(BoardGrid& grid, BoardItemGenerator& generator, BoardActions& actions,
            RewardInventoryModel& rewardBox, CollectAnnouncer& announcer)
      : grid_(grid),
        generator_(generator),
        actions_(actions),
        rewardBox_(rewardBox),
        announcer_(announcer) {}

  int Rows() const;
  int Columns() const;
  // `tape`: what comes in, a cell each. Where it ends, the cells stay empty.
  void Move(int rows, BoardScrollDirection direction, std::span<const FirstItemSettings> tape);

 private:
  std::unique_ptr<BoardItemModel> Make(const FirstItemSettings& settings);

  BoardGrid& grid_;
  BoardItemGenerator& generator_;
  BoardActions& actions_;
  RewardInventoryModel& rewardBox_;
  CollectAnnouncer& announcer_;
};

// Takes an event's board through all its rows, move by move.
class LiveOpsBoardScrollingHelperModel : public ILiveOpsBoardScrollingHelperModel {
 public:
  LiveOpsBoardScrollingHelperModel(int boardId, BoardScrollingData& data,
                                   const LiveOpsNewBoardScrollingSettings& settings,
                                   const LiveOpsNewBoardScrollingEvaluator& evaluator,
                                   BoardRows& rows)
      : boardId_(boardId), data_(data), settings_(settings), evaluator_(evaluator), rows_(rows) {}

  int RowsScrolled() const override { return data_.rowsScrolled; }
  int DisplayMultiplier() const override { return settings_.displayMultiplier; }

  void TryScrolling(bool isForced);  // forced: without waiting for the trigger of the next move

 private:
  const int boardId_;
  BoardScrollingData& data_;
  const LiveOpsNewBoardScrollingSettings& settings_;
  const LiveOpsNewBoardScrollingEvaluator& evaluator_;
  BoardRows& rows_;
  bool isScrolling_ = false;
};
