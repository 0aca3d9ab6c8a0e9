/*
 * Decides when an event's board moves on by some rows, and carries that move out. The helper picks
 * the next step from the settings by the number of moves made so far, asks the evaluator whether
 * its trigger is met, records the progress and then has BoardRows shift the items. What falls off
 * the edge goes to the reward box, whose change asks for another move, so the helper turns away
 * calls that come in during a move.
 */
#include "liveops/kinds/new_board/board_scrolling.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "board/cells/board_grid.h"
#include "board/cells/board_item_generator.h"
#include "board/changes/board_actions.h"
#include "board/changes/board_entry_indexer.h"
#include "board/event_boards/locked_region_manager_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/collect_announcer.h"

bool LiveOpsNewBoardScrollingEvaluator::CanTrigger(
    const LiveOpsNewBoardScrollingTriggerSettings& trigger, int boardId) const {
  switch (trigger.type) {
    case BoardScrollTriggerType::RegionUnlocked:
      return !regions_.IsRegionLocked(trigger.amount);
    case BoardScrollTriggerType::LastRowsWithObstacle: {
      // Items still waiting in the box hold the rows back, whatever the obstacles.
      if (rewardBox_.CountOnBoard(boardId) > 0) return false;
      // With 9 rows and an amount of 2 this is row 7: obstacles may remain in rows 7 and 8 only.
      // With no obstacles left the answer is true as well.
      const int firstRow = grid_.Rows() - trigger.amount;
      return std::ranges::all_of(indexer_.ObstacleEntries(), [&](const BoardEntryModel* entry) {
        return entry->Position().x >= firstRow;
      });
    }
  }
  throw ArgumentError("there is no such trigger for the rows of a board");
}

int BoardRows::Rows() const { return grid_.Rows(); }
int BoardRows::Columns() const { return grid_.Columns(); }

// The items themselves move, with all that has happened to them.
void BoardRows::Move(int rows, BoardScrollDirection direction,
                     std::span<const FirstItemSettings> tape) {
  // The direction is that of the scroll, not of the items: for Down they go to lower row numbers.
  const bool isUpwards = direction == BoardScrollDirection::Down;
  const int columns = grid_.Columns();

  // They are made before anything moves: a thing that he has never seen may open a region.
  std::vector<std::unique_ptr<BoardItemModel>> incoming;
  for (int i = 0; i < std::ssize(tape) && i < rows * columns; ++i) {
    incoming.push_back(Make(tape[i]));
  }

  // The whole board is emptied before anything is set down, so no item lands on a cell whose own
  // item has yet to move.
  std::vector<std::pair<Vec2Int, std::unique_ptr<BoardItemModel>>> lifted;
  EntryList cells;
  for (BoardEntryModel& entry : grid_) {
    cells.push_back(&entry);
    if (!entry.HasItem()) continue;
    const Vec2Int place = entry.Position();
    // Moving up by 2, an item in row 5 goes to row 3, and one in row 1 to row -1, which is off the
    // board.
    lifted.emplace_back(Vec2Int{place.x + (isUpwards ? -rows : rows), place.y}, entry.ClearItem());
  }

  std::vector<std::pair<Vec2, std::unique_ptr<BoardItemModel>>> leaving;
  for (auto& [place, item] : lifted) {
    if (BoardEntryModel* entry = grid_.Find(place)) {
      entry->SetItem(std::move(item));
    } else {
      // The flight starts from the last row the item could be seen in, in its own column.
      const int edge = isUpwards ? 0 : grid_.Rows() - 1;
      leaving.emplace_back(grid_.At({edge, place.y}).WorldPosition(), std::move(item));
    }
  }

  // Its rows come in one after the other: the first one is next to those that stay.
  for (int i = 0; i < std::ssize(incoming); ++i) {
    const int depth = i / columns;
    // With 9 rows, 7 columns and a move of 2, cell 8 of the tape has depth 1 and column 1. It
    // enters row 8 when moving up, row 0 when moving down.
    const int row = isUpwards ? grid_.Rows() - rows + depth : rows - 1 - depth;
    if (incoming[i]) grid_.At({row, i % columns}).SetItem(std::move(incoming[i]));
  }
  actions_.BoardScrolling(cells);
  for (const auto& [origin, item] : leaving) {
    // Only the id goes into the box; the item's own state ends with it here.
    rewardBox_.Add(item->Id(), false, RewardSource::Event);
    announcer_.CollectReward(FlightToGround(origin), item->Id());
  }
}

std::unique_ptr<BoardItemModel> BoardRows::Make(const FirstItemSettings& settings) {
  // An id of 0 is a cell left empty on purpose, so it is not logged.
  if (settings.id == 0) return nullptr;
  if (!generator_.CanGenerateItem(settings.id)) {
    LogError("The rows of the board name the unknown item {}.", settings.id);
    return nullptr;
  }
  return generator_.GenerateItem(settings.id, {settings.isLocked, settings.isHidden,
                                               settings.hiddenItemId, settings.lockedRegion});
}

void LiveOpsBoardScrollingHelperModel::TryScrolling(bool isForced) {
  if (isScrolling_) return;
  // The ids of the steps count from 0, as timesScrolled does. When no step has the next number,
  // the board has come to its end.
  const auto next = std::ranges::find(settings_.scrollingConfiguration, data_.timesScrolled,
                                      &LiveOpsNewBoardScrollingConfigurationSettings::id);
  if (next == settings_.scrollingConfiguration.end()) return;
  if (!isForced && !evaluator_.CanTrigger(next->trigger, boardId_)) return;

  // What leaves the board changes the reward box, and that asks for the next move.
  struct Move {
    explicit Move(LiveOpsBoardScrollingHelperModel& owner) : owner(owner) {
      owner.isScrolling_ = true;
    }
    ~Move() {
      // The owner may be gone by now, hence the Ref. The flag falls only when TryScrolling
      // returns, so listeners of OnBoardScroll cannot start a move either.
      if (owner) owner->isScrolling_ = false;
    }
    Ref<LiveOpsBoardScrollingHelperModel> owner;
  } move(*this);
  const auto& items = settings_.scrollingItemSettings.items;
  const int rows = std::min(next->scrollingRowAmount, rows_.Rows());  // then nothing old is left
  const int first = std::min<int>(data_.itemsScrolled, std::ssize(items));
  // With 63 items, 56 of them in already, and a move of 2 rows of 7, first is 56 and count is 7.
  // The second row then stays empty.
  const int count = std::min<int>(rows * rows_.Columns(), std::ssize(items) - first);
  // Progress is written before the rows move, so whoever hears of the move finds the new numbers.
  data_.timesScrolled += 1;
  data_.itemsScrolled = first + count;
  data_.rowsScrolled += rows;
  const BoardScroll scroll = {rows, settings_.scrollingDelay, settings_.scrollingDuration,
                              next->scrollDirection};
  rows_.Move(scroll.rows, scroll.direction, std::span(items).subspan(first, count));
  if (move.owner) OnBoardScroll.Raise(scroll);
}
