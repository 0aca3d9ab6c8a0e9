/*
 * Stands in for the screen in tests: it hears of new flights and drags, records them for the test
 * to read, and drives them on. Create it before the action, since what started earlier is not
 * seen.
 */
#pragma once

#include <vector>

#include "board/flights/board_flights.h"
#include "board/input/item_drag_model.h"
#include "board/testing/test_board.h"

// Does with flights and drags what the screen does: starts them, and ends a merge after its clip.
class FakeBoardScreen {
 public:
  static constexpr float kFlightSeconds = 0.25f;
  static constexpr float kMergeSeconds = 0.5f;

  explicit FakeBoardScreen(TestBoard& board) : clips_(board.purse.routines, "clips") {
    subscriptions_ += board.Get<BoardFlights>().OnInstanceModelCreated.Subscribe(
        [this](const BoardFlight& flight) { Show(flight); });
    subscriptions_ +=
        board.Get<ItemDragModel>().OnDragStart.Subscribe([this](const Drag& drag) { Show(drag); });
  }

  std::vector<BoardFlight> flights;
  std::vector<Drag> drags;

 private:
  void Show(const BoardFlight& flight) {
    flights.push_back(flight);
    // Null for flights without a generation; where there is one, its curves are set before the
    // move starts.
    if (auto* generation = flight.Generation()) {
      generation->SetAnimationSpeedCurves(Curve("0: 0; 0.5: 1"), Curve("0: 0; 0.3: 1"));
    }
    flight.instance->StartMove(kFlightSeconds);
  }
  void Show(const Drag& drag) {
    drags.push_back(drag);
    // The drag is captured by value, so that the delayed call still has it half a second after the
    // merge.
    subscriptions_ += drag->OnItemMerged.Subscribe([this, drag](const EntryRef&) {
      DelayCall(clips_, kMergeSeconds, [drag] { drag->FinishInstance(); });
    });
  }

  CoroutineRunner clips_;
  Subscriptions subscriptions_;
};
