/*
 * Checks on a real board that a family track hears discoveries only while its own board is shown,
 * and without a board how a track of points turns its state into a level.
 */
#include <gmock/gmock.h>

#include "board/testing/test_board.h"
#include "board/tracks/rewarded_track_model.h"
#include "board/tracks/simple_rewarded_track_model.h"

Feature TracksDoor();

TEST(RewardedTracks, OneRunsOnlyWhileItsBoardIsShown) {
  TestBoard board;
  TracksDoor().mapModels(board.map);
  board.AddEventBoard(5, {3, 3});
  board.Start();
  auto& tracks = board.Get<RewardedTrackManagerModel>();
  const auto track = tracks.RequestTrack(5, {.trackedFamilyId = 101});
  // The refused second request leaves the first track in place, and the rest of the test relies on
  // that.
  EXPECT_THROW(tracks.RequestTrack(5, {}), ArgumentError);
  std::vector<int> found;
  const Subscription progress =
      track->ProgressionModel().OnFamilyProgress.Subscribe([&](int id) { found.push_back(id); });
  const auto findOn = [&](int boardId, int itemId) {
    board.Get<IBoardChangeModel>().TryChangeBoard(boardId);
    board.Put({0, 0}, itemId);
  };

  // Finds alternate between the boards: 101000 and 101002 fall on board 0, where the track is
  // paused, and 101004 comes after its removal. That leaves 101001 and 101003.
  findOn(0, 101000);
  EXPECT_EQ(tracks.CurrentTrack(), nullptr);
  findOn(5, 101001);
  EXPECT_EQ(tracks.CurrentTrack(), track.get());
  findOn(0, 101002);
  findOn(5, 101003);
  tracks.RemoveTrack(5);
  findOn(5, 101004);
  EXPECT_THAT(found, testing::ElementsAre(101001, 101003));
}

TEST(RewardedTracks, OneOfPointsShowsItsNextStepOrItsLast) {
  SimpleRewardedTrackManagerModel tracks;
  const auto track = tracks.RequestTrack(0);
  track->HandleTrackUpdated({.nextLockedRewardIndex = 1, .finalRewardIndex = 4});
  EXPECT_EQ(track->Level(), 2);
  // With no rewards left the level comes from the final index, 4 + 1 = 5. The -1 would have given
  // 0.
  track->HandleTrackUpdated(
      {.hasRemainingRewards = false, .nextLockedRewardIndex = -1, .finalRewardIndex = 4});
  EXPECT_TRUE(track->HasCompleted());
  EXPECT_EQ(track->Level(), 5);
  EXPECT_FALSE(track->NextRewardSettings());
}
