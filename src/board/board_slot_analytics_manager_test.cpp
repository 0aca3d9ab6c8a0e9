/*
 * Checks on a whole test board that the time reported at a pause runs from the last resume and not
 * from Initialize.
 */
#include "board/board_slot_analytics_manager.h"

#include <gmock/gmock.h>

#include "board/testing/board_item_ids.h"
#include "board/testing/test_board.h"
#include "toolkit/pause_notifier.h"

namespace {
struct PausesByHand : IApplicationPauseNotifier {
  void ForcePause(bool isPaused) override { OnPause.Raise(isPaused); }
};
}  // namespace

TEST(FreeSlots, AreReportedWithTheTimeSinceThePlayerCameBack) {
  PausesByHand pauses;
  TestBoard board;
  board.map.AddExisting<IApplicationPauseNotifier>(pauses);
  board.Start();
  board.Get<BoardSlotAnalyticsManager>().Initialize();
  // Passes before the resume, so it must stay out of the report: 2.5 is expected there, not 5.5.
  board.Wait(3);

  pauses.ForcePause(false);
  // Fills one cell, hence 63 free slots at first and 62 later.
  board.Put({0, 0}, BoardItemIds::kBolt, kHidden);
  board.Wait(2.5);
  pauses.ForcePause(true);
  EXPECT_THAT(
      board.purse.analytics.events,
      testing::ElementsAre(
          R"(free_slots_begin {"free_slots":63})",
          testing::StartsWith(R"(free_slots_end {"free_slots":62,"total_in_app_time":2.5)")));
}
