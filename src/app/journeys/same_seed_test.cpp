/*
 * Plays two simulated sittings an hour apart and compares the saves: the seed alone may decide the
 * bytes, not the machine's time zone.
 */
#include <gtest/gtest.h>

#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"

namespace {

std::string SaveAfterTwoSittings(uint64_t seed, const char* timeZone) {
  const TestTimeZone machine(timeZone);
  TestGame game(seed);
  SimulatedPlayer player(game);
  player.PlaySitting();
  game.clock.Advance(TimeSpan::FromHours(1));
  player.PlaySitting();
  return game.SaveOnDisk();
}

TEST(SameSeed, GivesTheSameSaveByteForByte) {
  const std::string save = SaveAfterTwoSittings(1, "Europe/Berlin");
  // Compared with == inside EXPECT_TRUE, so a failure does not print two whole saves.
  EXPECT_TRUE(SaveAfterTwoSittings(1, "America/Sao_Paulo") == save);
  EXPECT_FALSE(SaveAfterTwoSittings(2, "Europe/Berlin") == save);
}

}  // namespace
