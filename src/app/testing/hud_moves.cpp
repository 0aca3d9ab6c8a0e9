/*
 * Presses the back key, reads the counters and the open screens, and taps celebrations away, for
 * tests that deal with the bars.
 */
#include "app/testing/hud_moves.h"

#include "app/testing/test_game.h"
#include "toolkit/closeable.h"
#include "ui/closeable_ui_manager.h"

void HudMoves::Escape() {
  game_.Engine().input.Key(InputKey::Back);
  game_.journey.Frames();
}

std::string HudMoves::Counter(const std::string& name) const {
  return game_.journey.Label("TopBarView/" + name + "/text");
}

std::string HudMoves::OpenScreens() const {
  std::string ids;
  for (const ICloseable* screen : game_.Get<ICloseableUIManager>().Closeables()) {
    ids += (ids.empty() ? "" : " ") + screen->UIId();
  }
  return ids;
}

int HudMoves::TakeLevels() {
  Journey& journey = game_.journey;
  int count = 0;
  // The three frames run once, before the first look; the half second after each press gives the
  // next celebration time to show.
  for (journey.Frames(3); journey.IsShown("takeRewards"); ++count) {
    journey.Press("takeRewards");
    journey.Wait(0.5);
  }
  return count;
}
