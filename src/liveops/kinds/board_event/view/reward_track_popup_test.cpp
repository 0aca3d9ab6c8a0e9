/*
 * Checks which sprites the popup and its entries wear after their visuals are set. The views are
 * built from small inline layouts and called directly, without the presenter's adapter and without
 * rows.
 */
#include "liveops/kinds/board_event/view/reward_track_popup.h"

#include <gtest/gtest.h>

#include "ui/testing/test_screens.h"

TEST(RewardTrackPopup, WearsWhatItsEventNamesAndItsOwnOtherwise) {
  TestScreens screens;
  auto& templates = screens.Get<Templates>();
  templates.Register<RewardTrackPopupUIView>("RewardTrackPopupUIView");
  templates.Register<RewardTrackEntryUIView>("RewardTrackEntryUIView");
  auto& popup = screens.Make<RewardTrackPopupUIView>(R"(
    <RewardTrackPopupUIView>
      <Text id="titleText"/> <Text id="descriptionText"/>
      <Image id="trackBackground" sprite="shelves"/>
      <Object id="pointsContainer"/> <Object id="entriesContainer"/>
    </RewardTrackPopupUIView>)");
  const Image& ground = *popup.FindPart("trackBackground").Get<Image>();
  popup.SetDescription("Eight photos make a film.");
  EXPECT_EQ(screens.journey.Label("descriptionText"), "Eight photos make a film.");
  // Only the track background is named here; the other visuals keep their defaults.
  popup.SetVisuals({.trackBackground = "sky"});
  EXPECT_EQ(ground.Sprite(), "sky");
  // Empty visuals must bring back the layout's own "shelves", not leave "sky" from the call
  // before.
  popup.SetVisuals({});
  EXPECT_EQ(ground.Sprite(), "shelves");

  auto& entry = screens.Make<RewardTrackEntryUIView>(R"(
    <RewardTrackEntryUIView>
      <Image id="claimedBackground"/> <Image id="unclaimedBackground"/>
      <Object id="icons"/> <Object id="claimed"/>
    </RewardTrackEntryUIView>)");
  // Each background gets its own sprite whether or not it is showing; only Show chooses between
  // them.
  entry.SetRewardsBackground("taken", "waiting");
  EXPECT_EQ(entry.FindPart("claimedBackground").Get<Image>()->Sprite(), "taken");
  EXPECT_EQ(entry.FindPart("unclaimedBackground").Get<Image>()->Sprite(), "waiting");
}
