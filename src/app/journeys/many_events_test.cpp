#include <gmock/gmock.h>

#include "app/testing/greetings.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "events/almanac/almanac_model.h"
#include "ui/view/persistent_ui_view.h"

// Back after eighteen days, on a Saturday with clovers: some events are over, others have begun.
TEST(ManyEvents, CrowdNeitherTheStartNorTheMap) {
  TestGame game;
  TownMoves(game).StartAfter(20);
  game.Get<ZidezadePassEventModel>().Start();
  game.Close();
  game.clock.Advance(TimeSpan::FromDays(18));
  game.wantsGreetings = true;
  game.Start();
  const Object& badges = game.Get<PersistentUIView>().LeftBadgesContainer();
  const Object& below = game.Get<PersistentUIView>().LowerLeftBadgesContainer();
  game.journey.Wait(1);
  game.Shot("many-events-start");
  EXPECT_LT(badges.WorldRect().Bottom(), below.WorldRect().Top());

  int screens = 0;
  const LogListener listener(
      [&](const LogEntry& entry) { screens += entry.text.starts_with("Sending event screen_"); });
  game.wantsGreetings = false;
  TakeGreetings(game);
  game.journey.Wait(1);
  game.Shot("many-events-map");
  EXPECT_LE(screens, 4);  // after the first one: what was missed, the morning and the clovers
}
