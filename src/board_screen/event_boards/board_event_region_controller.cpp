/*
 * Shows the closed regions of an event's board with a cover on each cell and a lock in the middle,
 * and plays their opening. SyncView redraws from the model; an unlock goes through RememberCells,
 * StartOpening, Open and Finish, with openings_ holding the cells from the first step to the last.
 * Open waits for the key's flight, plays the effects and waits for the family feedback, and Finish
 * then reports to the model. While a region is opening, none is shown as next.
 */
#include "board_screen/event_boards/board_event_region_controller.h"

#include "board/active_board.h"
#include "board/event_boards/board_event_region_model.h"
#include "board/event_boards/board_scrolling_manager_model.h"
#include "board/event_boards/locked_region_manager_model.h"
#include "board/flights/screen_flights.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "board_screen/event_boards/family_progression_rewarded_track_controller.h"
#include "options/game_settings_model.h"
#include "platform/engine/motion/clip_player.h"
#include "toolkit/view/view_registration.h"

BoardEventRegionController::BoardEventRegionController(
    BoardEventRegionModel& regions, LockedRegionManagerModel& gates, BoardEventItemMoveModel& keys,
    const LiveOpsBoardScrollingManagerModel& scrolling, const BoardCells& cells,
    const BoardView& board, BoardEventWidgets& widgets,
    const FamilyProgressionRewardedTrackController& family,
    const ActiveBoardChangeNotifier& activeBoard, const IGameSettingsModel& settings,
    ICoroutineRunner& runner)
    : regions_(regions),
      gates_(gates),
      keys_(keys),
      scrolling_(scrolling),
      cells_(cells),
      board_(board),
      family_(family),
      activeBoard_(activeBoard),
      settings_(settings),
      runner_(runner) {
  // The flight of a key asks here for its target and gets null for a region without a lock. The
  // callback captures this, so it must not be called after the controller is gone.
  widgets.regionLock = [this](int region) -> Object* {
    const auto lock = locks_.find(region);
    return lock == locks_.end() || !lock->second ? nullptr : &lock->second->GetObject();
  };
}

void BoardEventRegionController::Enable() {
  if (!activeBoard_.IsAlt()) return;
  subscriptions_ += regions_.OnRegionsUpdated.Subscribe([this] { SyncView(); });
  subscriptions_ += scrolling_.OnBoardScroll.Subscribe([this](auto&, auto&) { SyncView(); });
  subscriptions_ += gates_.OnRegionUnlockStarted.Subscribe([this](int id) { RememberCells(id); });
  subscriptions_ +=
      regions_.OnRegionUnlockTriggered.Subscribe([this](int id) { StartOpening(id); });
  subscriptions_ += keys_.OnRegionKeyAnimationFinished.Subscribe([this](int) {
    // The id is ignored: keys in flight together are reported once, with the last one's region, so
    // each opening under way is marked.
    for (auto& [region, opening] : openings_) opening.hasKeyArrived = true;
  });
  SyncView();
}

void BoardEventRegionController::Disable() {
  subscriptions_.Drop();
  while (!openings_.empty()) Finish(openings_.begin()->first);
  // After the openings, because Finish can call SyncView, and PlaceLock may then create locks
  // again.
  for (const auto& [region, lock] : locks_) {
    if (lock) lock->GetObject().Destroy();
  }
  locks_.clear();
}

void BoardEventRegionController::SyncView() {
  for (const auto& [region, lock] : locks_) {
    // A region that is opening may have left the model already, but its lock still has to play.
    const bool isGone = !regions_.Regions().contains(region) && !openings_.contains(region);
    if (lock && isGone) lock->GetObject().SetActive(false);  // its rows have left the board
  }
  for (const auto& [region, entries] : regions_.Regions()) {
    for (BoardEntryModel* entry : entries) {
      if (BoardEntryController* cell = cells_.GetControllerByModel(entry)) {
        ShowCover(cell->View(), region);
      }
    }
    PlaceLock(region);
  }
}

// Its turn comes when the one before it has been seen to open.
bool BoardEventRegionController::IsNext(int region) const {
  // If region 2 is current while region 1 is still opening, region 2 stays blocked until Finish
  // has removed region 1.
  return openings_.empty() && regions_.CurrentRegionId() == region;
}

void BoardEventRegionController::ShowCover(BoardEntryView& cell, int region) const {
  const bool isNext = IsNext(region);
  CellEffectView& cover = cell.Effect(CellEffect::RegionCover);
  // A fade played on this cell earlier may have left the covers transparent.
  cover.FindPart("covers").opacity = 1;
  cover.FindPart("locked").SetActive(isNext);
  cover.FindPart("blocked").SetActive(!isNext);
}

void BoardEventRegionController::PlaceLock(int region) {
  Ref<BoardEventRegionLockView>& lock = locks_[region];
  if (!lock) {
    lock = ResourceInstantiate<BoardEventRegionLockView>("Board/BoardEventRegionLockView",
                                                         board_.CellsContainer());
  }
  const EntryList& entries = regions_.Regions().at(region);
  Vec2 middle;
  int count = 0;
  for (const BoardEntryModel* entry : entries) {
    const BoardEntryController* cell = cells_.GetControllerByModel(entry);
    if (!cell) continue;
    middle = middle + cell->View().ScreenPosition();
    ++count;
  }
  // The average of the cell positions: x values of 100, 200 and 300 sum to 600, and a third of
  // that is 200. With no cell found there is nothing to divide by, so the lock keeps its place and
  // is hidden below.
  if (count > 0) lock->GetObject().SetWorldCenter(middle * (1.0f / static_cast<float>(count)));
  lock->GetObject().SetActive(count > 0 && IsNext(region));
}

// While its cells are still closed: nobody knows them afterwards.
void BoardEventRegionController::RememberCells(int region) {
  // Must exist before the key lands, since the handler in Enable marks only what is in openings_.
  // An opening already there is kept.
  Opening& opening = openings_.try_emplace(region, runner_).first->second;
  for (const BoardEntryModel* entry : regions_.Regions().at(region)) {
    const BoardEntryController* cell = cells_.GetControllerByModel(entry);
    if (cell) opening.cells.emplace_back(cell->View());
  }
}

void BoardEventRegionController::StartOpening(int region) {
  const auto opening = openings_.find(region);
  // Nothing was remembered, so there is nothing to play, and the model is told at once rather than
  // left waiting.
  if (opening == openings_.end()) return regions_.HandleRegionAnimationFinished(region);
  for (const auto& cell : opening->second.cells) cell->ShowEffect(CellEffect::RegionCover, true);
  opening->second.show.Start(Open(region));
}

Routine BoardEventRegionController::Open(int region) {
  while (!openings_.at(region).hasKeyArrived) co_await NextFrame();
  // Everything is started first and awaited afterwards, so the fades and the lock run side by side
  // and the wait is as long as the longest.
  std::vector<Ending> endings;
  for (const auto& cell : openings_.at(region).cells) {
    if (settings_.IsBoardEffectEnabled()) {
      endings.push_back(cell->Effect(CellEffect::RegionCover).Play("RegionCoverFade"));
    } else {
      cell->ShowEffect(CellEffect::RegionCover, false);
    }
  }
  if (const auto& lock = locks_[region]) {
    endings.push_back(lock->GetObject().Get<ClipPlayer>()->Play("Unlock"));
  }
  for (const Ending& ending : endings) co_await ending;
  while (family_.IsFeedbackRunning()) co_await NextFrame();
  Finish(region);
}

void BoardEventRegionController::Finish(int region) {
  // Taken out of the map before the model is told, so that whatever runs in reply already sees
  // this region as done.
  const auto opening = openings_.extract(region);
  for (const auto& cell : opening.mapped().cells) {
    if (cell) cell->ShowEffect(CellEffect::RegionCover, false);
  }
  if (const auto lock = locks_.extract(region); !lock.empty() && lock.mapped()) {
    lock.mapped()->GetObject().Destroy();
  }
  regions_.HandleRegionAnimationFinished(region);
  // Skipped if the report above has begun a new opening of the same region; otherwise the next
  // region can get its turn on screen.
  if (activeBoard_.IsAlt() && !openings_.contains(region)) SyncView();
}
