#include <gmock/gmock.h>

#include <filesystem>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "platform/engine/sound/sound_output.h"

namespace {

// Notes the names of the sounds that begin.
class NotingOutput : public SoundOutput {
 public:
  explicit NotingOutput(std::vector<std::string>& heard) : heard_(heard) {}

  std::unique_ptr<SoundVoice> Play(const SoundClip& clip, float, float, bool) override {
    heard_.push_back(std::filesystem::path(clip.path).stem());
    return nullptr;
  }
  void SetPaused(bool) override {}
  std::vector<float> Render(double) override { return {}; }

 private:
  std::vector<std::string>& heard_;
};

TEST(SoundJourney, WhatIsDroppedOnTheBoardAnswersOnce) {
  constexpr int kNothing = 0, kBolt = 101000, kHammer = 101003, kBag = 201000, kScissors = 202000;
  const struct {
    int dropped;
    int on;
    const char* sound;
  } cases[] = {
      {kHammer, kNothing, "put-down"}, {kHammer, kHammer, "board-merge"},
      {kHammer, kBag, "wood-puff"},    {kScissors, kHammer, "cut"},
      {kScissors, kBolt, "refused"},
  };
  std::vector<std::string> heard;
  TestGame game;
  BoardScreenMoves board(game);
  board.StartOnAnEmptyBoard();
  game.Engine().sound.SetOutput(std::make_unique<NotingOutput>(heard));

  for (int row = 1; const auto& [dropped, on, sound] : cases) {
    board.Put({row, 1}, dropped);
    if (on != kNothing) board.Put({row, 4}, on);
    board.Rest();
    heard.clear();
    board.Drag({row, 1}, {row, 4});
    board.Rest();
    EXPECT_THAT(heard, testing::Contains(sound).Times(1));
    ++row;
  }
}

}  // namespace
