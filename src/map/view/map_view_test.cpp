/*
 * Plays the town's quests on an engine and checks that what stands on the map, moves on it or is
 * handed out agrees with them. Tests compare snapshots from Pieces, look for sprites with Shows,
 * or read positions and angles after some frames. Animated changes run as coroutines on runner, so
 * they move on only when frames are stepped.
 */
#include <gmock/gmock.h>

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "map/testing/test_town.h"
#include "map/view/acts/act_director_view.h"
#include "map/view/places/big_wheel.h"
#include "map/view/places/customizable_state.h"
#include "map/view/places/restoration_container_view.h"
#include "map/view/places/restoration_look.h"
#include "map/view/places/van.h"
#include "platform/engine/motion/clip_player.h"

namespace {

class MapViewTest : public testing::Test {
 protected:
  void Frames(int count) {
    for (int i = 0; i < count; ++i) engine.Frame();
  }
  Object& World() { return town.map->World(); }

  // For each piece of the map: how large and solid it stands there.
  std::vector<float> Pieces() {
    std::vector<float> pieces;
    for (const RestorationLook* piece : World().Collect<RestorationLook>()) {
      const Object& object = piece->GetObject();
      // A hidden piece counts as 0, and a half-grown one shows up as a fraction: scale 0.5 at full
      // opacity gives 0.5.
      pieces.push_back(object.IsActive() ? object.scale.x * object.opacity : 0);
    }
    return pieces;
  }
  std::vector<float> PiecesAfter(int quest) {
    // Builds anew first, so the result does not depend on what the test played before.
    town.Build();
    town.RestoreUpTo(quest);
    return Pieces();
  }
  bool Shows(std::string_view sprite) {
    return std::ranges::any_of(World().Collect<Image>(false),
                               [sprite](const Image* image) { return image->Sprite() == sprite; });
  }

  Engine engine{{"assets", "build/assets"}};
  TestTown town{engine};
  CoroutineRunner runner{engine.routines, "act"};
};

}  // namespace

TEST_F(MapViewTest, EachQuestChangesItsPlaceWithinASecondToWhatALoadShows) {
  // Index 0 holds the town before the first quest, so that played[quest] is the state after that
  // quest.
  std::vector<std::vector<float>> played = {Pieces()};
  for (int quest = 1; quest <= 30; ++quest) {
    const RunHandle change = runner.StartCoroutine(town.Quest(quest).AnimateStateChange());
    // The change must still run after 12 frames and be over after 12 + 48 = 60.
    Frames(12);
    EXPECT_TRUE(change.IsRunning()) << "quest " << quest;
    Frames(48);
    EXPECT_FALSE(change.IsRunning()) << "quest " << quest;
    EXPECT_NE(Pieces(), played.back()) << "quest " << quest;
    played.push_back(Pieces());
  }
  for (const int quest : {0, 4, 11, 29, 30}) EXPECT_EQ(PiecesAfter(quest), played[quest]) << quest;
}

TEST_F(MapViewTest, AChangeThatIsCutShortLeavesNoPieceHalfGrown) {
  const std::vector<float> restored = PiecesAfter(6);
  // Three ways to end the act early: jump to the final state, stop it, or take the camera away.
  // The swap is not undone, so it stands last.
  const std::function<void(const RunHandle&)> cuts[] = {
      [this](const RunHandle&) { town.Quest(6).ActivateFinalState(); },
      [this](const RunHandle& act) {
        act.Stop();
        Frames(60);
      },
      [this](const RunHandle& act) {
        town.cameras.SwapToUICamera();
        Frames(2);
        EXPECT_FALSE(act.IsRunning());
      }};
  for (const auto& cut : cuts) {
    PiecesAfter(5);
    const RunHandle act = runner.StartCoroutine(town.Quest(6).AnimateStateChange());
    Frames(13);
    // Makes sure that frame 13 is in the middle of the change; else the check below would prove
    // little.
    ASSERT_NE(Pieces(), restored);
    cut(act);
    EXPECT_EQ(Pieces(), restored);
  }
}

TEST_F(MapViewTest, APlaceNeverGoesBackAndKeepsItsChosenLook) {
  town.Quest(7).ActivateStartState();
  EXPECT_TRUE(Shows("house"));
  EXPECT_EQ(town.Quest(7).SelectedCustomizationOption(), std::nullopt);
  town.Quest(7).ActivateFinalState();
  EXPECT_EQ(town.Quest(7).SelectedCustomizationOption(), 1001);
  EXPECT_TRUE(Shows("sunflowers"));

  town.Quest(7).SelectCustomizationOption(9901);
  // The quests are now called out of order: the start of 7 and the end of 6 must undo neither 8
  // nor the chosen 9901.
  town.Quest(8).ActivateFinalState();
  town.Quest(7).ActivateStartState();
  town.Quest(6).ActivateFinalState();
  EXPECT_TRUE(Shows("flamingos") && Shows("table"));
  EXPECT_FALSE(Shows("sunflowers") || Shows("house"));

  town.Quest(7).HideRestoration();
  EXPECT_FALSE(Shows("flamingos"));
  town.Quest(7).ShowRestoration();
  ActRestorationCustomizableState& bed = *town.Quest(7).CustomizationState();
  EXPECT_THAT(bed.RegisteredSimpleOptions(), testing::ElementsAre(1001, 1002, 1003));
  EXPECT_THAT(bed.RegisteredPremiumOptions(), testing::ElementsAre(9901, 9902));
  // From 9901 the first call goes to 9902 and the second finds nothing more, so one step back is
  // 9901 again, the flamingos.
  bed.ActivateNextOption();
  bed.ActivateNextOption();  // after the last there is none
  bed.ActivatePreviousOption();
  EXPECT_TRUE(Shows("flamingos"));
}

TEST_F(MapViewTest, AnyLookOfAPlaceCanBeShownWithoutGoingBackToIt) {
  const std::vector<float> now = PiecesAfter(8);
  RestorationContainerView& place = *town.Quest(7).RestorationContainer();
  place.ToggleStartState(7);
  EXPECT_TRUE(Shows("house"));
  place.ToggleState(8);
  EXPECT_EQ(Pieces(), now);
  EXPECT_THROW(place.ActivateFinalState(99), InvalidOperationError);
  EXPECT_THROW(place.ToggleStartState(99), InvalidOperationError);
  place.ToggleStartState(7);
  place.ActivateFinalState(8);
  EXPECT_EQ(Pieces(), now);
}

TEST_F(MapViewTest, OnlyWhatTheCameraSeesMoves) {
  town.RestoreUpTo(30);
  const auto playingAt = [this](float height) {
    town.LookAt(height);
    Frames(2);
    int count = 0;
    for (const ClipPlayer* player : World().Collect<ClipPlayer>()) {
      if (!player->IsPlaying()) continue;
      ++count;
      const SleepsUnseen* area = player->GetObject().InParents<SleepsUnseen>();
      // The rectangle is a screen of 1080 by 1920 with a margin of 9 on each side: 1080 + 18 =
      // 1098 and 1920 + 18 = 1938.
      EXPECT_TRUE(area && area->GetObject().WorldRect().Overlaps({-9, -9, 1098, 1938}));
    }
    return count;
  };
  const int atTheCamp = playingAt(1920);
  EXPECT_GT(atTheCamp, 10);
  EXPECT_GT(playingAt(960), 10);
  town.cameras.SwapToUICamera();
  EXPECT_EQ(playingAt(1920), 0);
  town.cameras.SwapToWorldCamera();
  EXPECT_EQ(playingAt(1920), atTheCamp);
}

TEST_F(MapViewTest, TheVanWaitsForGreenAndCrossesTheRiverOnlyOnPlanks) {
  const Object& van = World().InChildren<Van>()->GetObject();
  const Object& green = *World().Find("redOff");
  const auto highestOfAMinute = [&] {
    // y shrinks towards the top, so the highest place is the smallest y.
    float highest = van.at.y;
    for (int i = 0; i < 700; ++i) {
      const float before = van.at.y;
      engine.Frame(0.1);
      const bool passesTheLight = before >= 1750 && van.at.y < 1750;
      if (passesTheLight) EXPECT_TRUE(green.IsActive());
      highest = std::min(highest, van.at.y);
    }
    return highest;
  };
  town.RestoreUpTo(15);
  // Quest 15 keeps the van at 1800, quest 16 lets it get to 1690, past the light at 1750, and
  // quest 17 to 900.
  EXPECT_EQ(highestOfAMinute(), 1800);
  town.RestoreUpTo(16);
  Frames(4 * 60);
  EXPECT_EQ(van.at.y, 1800);  // the act shows it at the new light
  EXPECT_FALSE(green.IsActive());
  EXPECT_EQ(highestOfAMinute(), 1690);
  town.RestoreUpTo(17);
  EXPECT_EQ(highestOfAMinute(), 900);
}

TEST_F(MapViewTest, AgnesTurnsFromTheLastQuestOnAndHerCabinsHangStraight) {
  const Object& rim = World().InChildren<BigWheel>()->GetObject();
  town.LookAt(0);
  town.RestoreUpTo(29);
  Frames(60);
  EXPECT_EQ(rim.angle, 0);
  town.RestoreUpTo(30);
  Frames(300);
  EXPECT_NEAR(rim.angle, 90, 1);
  // The cabin's angle is relative to the rim, so it must be the exact opposite: 90 and -90 add up
  // to 0.
  EXPECT_EQ(rim.angle + rim.Find("cabin")->angle, 0);
}

TEST_F(MapViewTest, AStageHandsOutItsSpotsInOrderAndAFreedOneNext) {
  ActStageView& stage = *town.map->FindQuestAct(1)->ActStage();
  const std::vector<ActStageSpotView*> spots = stage.StageSpotViews();
  EXPECT_EQ(stage.TryGetAvailableSpot(1), nullptr);
  stage.ClearStage();
  EXPECT_EQ(stage.TryGetAvailableSpot(1), &spots[0]->GetObject());
  // Character 1 has a spot already, so it gets no second one.
  EXPECT_EQ(stage.TryGetAvailableSpot(1), nullptr);
  EXPECT_EQ(stage.TryGetAvailableSpot(2), &spots[1]->GetObject());
  EXPECT_TRUE(stage.ClearSpot(1));
  EXPECT_FALSE(stage.ClearSpot(1));
  EXPECT_EQ(stage.TryGetAvailableSpot(4), &spots[0]->GetObject());

  ActDirectorView& people = town.map->ActDirector();
  // 2 lands on spot 0, though 4 was given it just above, and 4 stays hidden because 99 ends the
  // placing.
  people.PlaceCharactersInWorld(&stage, {2, 99, 4});  // stops at whom it does not know
  const Object& fenn = people.CharacterViews().at(2)->GetObject();
  EXPECT_TRUE(fenn.IsActive());
  EXPECT_NEAR(GroundPlace(fenn).z, GroundPlace(spots[0]->GetObject()).z, 0.001);
  EXPECT_FALSE(people.CharacterViews().at(4)->GetObject().IsActive());
}
