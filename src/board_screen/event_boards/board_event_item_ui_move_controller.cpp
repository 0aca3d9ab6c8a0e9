/*
 * Turns two events of the move model into flights over the screen: traded items go to the trade
 * widget, and region keys go from the family track to the lock of their region. Key flights are
 * counted while they last, and the model hears back when the count returns to zero.
 */
#include "board_screen/event_boards/board_event_item_ui_move_controller.h"

#include "board/flights/flight_space.h"
#include "board_screen/event_boards/board_event_widgets.h"
#include "board_screen/event_boards/family_progression_rewarded_track_view.h"
#include "board_screen/flights/item_move_controller.h"
#include "catalog/board_item_database.h"

static constexpr float kRegionKeySize = 0.69f * 116;

void BoardEventItemUIMoveController::Initialize() {
  subscriptions_ += model_.OnTradeConsumedInstanceModelCreated.Subscribe(
      [this](const TradeFlight& flight) { FlyToTrade(flight); });
  subscriptions_ +=
      model_.OnRegionUnlocked.Subscribe([this](const RegionKeyFlight& flight) { FlyKey(flight); });
}

void BoardEventItemUIMoveController::FlyToTrade(const TradeFlight& flight) {
  flights_.Fly(flight.instance, {.sprite = pictures_.GetById(flight.itemId),
                                 .origin = FlightToScreen(flight.origin->WorldPosition()),
                                 .target = widgets_.tradeRect,
                                 .canvas = CanvasId::FullscreenUIOverlays});
}

// Keys that fly together are told as one, by the last of them.
void BoardEventItemUIMoveController::FlyKey(const RegionKeyFlight& flight) {
  // Without both of them Fly is still called, with a zero origin and a null target.
  const bool hasWay = widgets_.familyTrack && widgets_.regionLock;
  // Counted before Fly, so that an arrival reported from within the call cannot bring the count
  // below zero.
  ++keysInTheAir_;
  flights_.Fly(flight.instance,
               {.sprite = visuals_.GetRegionKeyIcon(),
                .origin = hasWay ? widgets_.familyTrack->GetObject().WorldCenter() : Vec2{},
                .target = hasWay ? widgets_.regionLock(flight.regionId) : nullptr,
                .canvas = CanvasId::FullscreenUIOverlays,
                .size = kRegionKeySize,
                .onArrived = [this, regionId = flight.regionId] {
                  // With three keys in the air the count goes 2, 1, 0, and the model is told at 0.
                  // The region id is a copy, because flight is a reference and may be gone by
                  // then.
                  if (--keysInTheAir_ == 0) model_.HandleRegionKeyAnimationComplete(regionId);
                }});
}
