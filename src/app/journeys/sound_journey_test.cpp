/*
 * Plays moves on the board and in its popups and checks, by clip name, which sounds begin. The
 * engine's sound output is replaced by one that writes each clip's name into a vector, so no voice
 * is made. HeardDuring empties that vector, runs one move and hands back what began until the
 * board was at rest again. The table test at the end builds its own game, because it has to change
 * an asset before the start.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "app/testing/board_screen_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "base/files.h"
#include "items/generators/source_item_model.h"
#include "platform/engine/sound/sound_output.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

// Notes the names of the sounds that begin.
class NotingOutput : public SoundOutput {
 public:
  explicit NotingOutput(std::vector<std::string>& heard) : heard_(heard) {}

  // Keeps the bare name: a clip at "a/cut.ogg" is noted as "cut". The caller gets a null voice.
  std::unique_ptr<SoundVoice> Play(const SoundClip& clip, float, float, bool) override {
    heard_.push_back(std::filesystem::path(clip.path).stem());
    return nullptr;
  }
  void SetPaused(bool) override {}
  std::vector<float> Render(double) override { return {}; }

 private:
  std::vector<std::string>& heard_;
};

class SoundJourney : public testing::Test {
 protected:
  static constexpr int kBolt = 101000, kHammer = 101003, kToolbox = 100002, kBag = 201000;
  static constexpr int kScissors = 202000, kMirror = 203000, kHourglass = 204001, kTea = 604000;

  // The output is exchanged after the board has been opened, so the start of the game leaves
  // nothing in the vector.
  void SetUp() override {
    board.StartOnAnEmptyBoard();
    game.Engine().sound.SetOutput(std::make_unique<NotingOutput>(heard));
  }

  // The first Rest lets sounds of the preparation come before the clear, the second gathers those
  // that begin late. The result refers to the member, so the next call empties it.
  const std::vector<std::string>& HeardDuring(const std::function<void()>& move) {
    board.Rest();
    heard.clear();
    move();
    board.Rest();
    return heard;
  }
  void Press(const std::string& button) {
    game.journey.Wait(0.5);  // its panel or popup has to open first
    game.journey.Press(button);
  }

  // Declared before the game, and so destroyed after it: the output in the engine writes into this
  // vector.
  std::vector<std::string> heard;
  TestGame game;
  BoardScreenMoves board{game};
};

TEST_F(SoundJourney, WhatIsDroppedOnTheBoardAnswersOnce) {
  constexpr int kNothing = 0;
  const struct {
    int dropped;
    int on;
    const char* sound;
  } cases[] = {
      {kHammer, kNothing, "put-down"}, {kHammer, kHammer, "board-merge"},
      {kHammer, kBag, "wood-puff"},    {kScissors, kHammer, "cut"},
      {kScissors, kBolt, "refused"},
  };
  // Nothing clears the board between cases, so each has a row of its own, from 1 to 5.
  for (int row = 1; const auto& [dropped, on, sound] : cases) {
    board.Put({row, 1}, dropped);
    if (on != kNothing) board.Put({row, 4}, on);
    // Other sounds may be heard as well; the named one must begin exactly once.
    EXPECT_THAT(HeardDuring([&] { board.Drag({row, 1}, {row, 4}); }), Contains(sound).Times(1));
    ++row;
  }
}

TEST_F(SoundJourney, OnlyTheTapThatSelectsSaysSo) {
  for (int row = 1; const int item : {kHammer, kToolbox, kTea}) {
    SCOPED_TRACE(item);
    const Vec2Int cell = {row, 1};
    const auto tap = [&] { board.Tap(cell); };
    board.Put(cell, item);
    // The first tap may make no sound but this one; the second may make others.
    EXPECT_THAT(HeardDuring(tap), ElementsAre("select"));
    EXPECT_THAT(HeardDuring(tap), Not(Contains("select")));
    row += 3;
  }
}

TEST_F(SoundJourney, MirrorBubblesHourglassTeaAndStorageAnswerOnce) {
  const auto mirror = [&] {
    board.Put({0, 0}, kMirror);
    board.Put({0, 1}, kHammer);
    board.Drag({0, 0}, {0, 1});
    Press("mirrorQuestion/positiveButton");
  };
  const auto buyBubble = [&] {
    board.PutBubble({1, 0}, kHammer, 7);
    board.Tap({1, 0});
    Press("itemInfo/primary");
  };
  const auto missBubble = [&] {
    board.PutBubble({2, 0}, kHammer, 7);
    // Puts the clock forward instead of playing a minute; the wait then runs the frames in which
    // the bubble can go.
    game.clock.Advance(TimeSpan::FromSeconds(61));
    game.journey.Wait(2);
  };
  const auto hourglass = [&] {
    SourceOf(board.Put({3, 1}, kToolbox))->EmptyCharges();
    board.Put({3, 0}, kHourglass);
    board.Use({3, 0});
    Press("hourglassQuestion/positiveButton");
  };
  const auto tea = [&] {
    board.Put({4, 0}, kTea);
    board.Use({4, 0});
  };
  // The target lies outside the cells, so the drag is done in its parts.
  const auto store = [&] {
    board.Put({5, 0}, kHammer);
    board.Lift({5, 0});
    board.MoveTo(game.journey.Find("storage/body").WorldCenter());
    board.Release();
  };
  const auto fetch = [&] {
    Press("storage/body");
    Press("backRoom/slot0/stored");
  };
  // The order matters: fetch takes out what store has put in.
  const std::pair<std::function<void()>, const char*> cases[] = {
      {mirror, "lights-on"},     {buyBubble, "bubble-pop"},     {missBubble, "bubble-pop"},
      {hourglass, "time-boost"}, {tea, "maximum-energy-boost"}, {tea, "maximum-energy-boost"},
      {store, "wood-puff"},      {fetch, "board-drop"},
  };
  for (const auto& [move, sound] : cases) EXPECT_THAT(HeardDuring(move), Contains(sound).Times(1));
}

TEST(SoundTable, SaysWhatAllButtonsSoundLike) {
  const std::string file = "Databases/MapAudioDatabases/Map0.json";
  const std::string_view click = R"("button": "button")";
  std::string table = ReadFile("assets/" + file).value();
  // If the entry is not found in exactly this spelling, replace throws instead of leaving the
  // table as it was.
  table.replace(table.find(click), click.size(), R"("button": "next")");
  TestGame game;
  game.WriteAsset(file, table);
  game.Start();
  StoryMoves(game).SkipActs();
  game.journey.Wait(2.5);
  std::vector<std::string> heard;
  game.Engine().sound.SetOutput(std::make_unique<NotingOutput>(heard));
  game.journey.Press("SettingsButtonUIView/button");
  EXPECT_THAT(heard, Contains("next"));
  EXPECT_THAT(heard, Not(Contains("button")));
}

}  // namespace
