/*
 * Builds a reward track and one entry from markup, calls their setters and checks what a player
 * would see. The steps build on each other: each works on the state that the ones before it left
 * behind.
 */
#include "liveops/view/reward_track_view.h"

#include <gmock/gmock.h>

#include "ui/testing/test_screens.h"

TEST(LiveOpsRewardTrack, ShowsWhatItIsTold) {
  TestScreens screens;
  auto& templates = screens.Get<Templates>();
  // The types are registered under the tag names that the markup below uses, so this comes before
  // the first Make.
  templates.Register<LiveOpsRewardTrackUIView>("LiveOpsRewardTrackUIView");
  templates.Register<LiveOpsPointsEntryUIView>("LiveOpsPointsEntryUIView");
  templates.Register<LiveOpsDefaultPointEntryUIState>("LiveOpsDefaultPointEntryUIState");
  templates.Register<LiveOpsClaimedPointEntryUIState>("LiveOpsClaimedPointEntryUIState");

  auto& track = screens.Make<LiveOpsRewardTrackUIView>(R"(
    <LiveOpsRewardTrackUIView completed="bar-fill">
      <Object id="pointsContainer"/>
      <Object id="rewardIcons"><Image id="first"/><Image id="second"/></Object>
      <Image id="eventItemIcon"/> <Image id="portrait"/> <Image id="folder"/>
      <Image id="background"/> <Image id="rewardBox"/>
      <TextContinuousFillBarUI id="progressFillbar" skin="bar-back">
        <Object id="fill" size="200 30"/><Text id="progressText"/>
      </TextContinuousFillBarUI>
      <ColoredButton id="participateButton"/>
      <Object id="timerContainer"><Text id="timerText"/></Object>
      <Object id="eventEndedTextContainer" active="no"/>
      <Text id="speechBubbleText"/> <Text id="titleText"/>
    </LiveOpsRewardTrackUIView>)");
  const Journey& journey = screens.journey;
  track.SetProgressRatio(12, 15);
  EXPECT_EQ(journey.Label("progressText"), "12/15");
  // One icon of two: the first stays and the second is hidden.
  track.SetRewardsActiveByRewardCount(1);
  EXPECT_TRUE(journey.IsShown("first"));
  EXPECT_FALSE(journey.IsShown("second"));
  // Index 1 is the second icon, which is hidden at this point; its sprite is set all the same.
  track.SetRewardIcon("gem", 1);
  track.SetRewardIcon("gem", 2);  // there is none
  EXPECT_EQ(track.FindPart("second").Get<Image>()->Sprite(), "gem");

  // The panel that carries the bar's skin, fetched once and looked at after each change of state.
  const auto* bar = journey.Find("progressFillbar").Get<Panel>();
  // Ended with quests left open: the button and the timer give way to the text, but the bar keeps
  // "bar-back" from its own skin attribute.
  track.SetEventEndedState(false);
  EXPECT_FALSE(journey.IsShown("timerContainer"));
  EXPECT_FALSE(journey.IsShown("participateButton"));
  EXPECT_TRUE(journey.IsShown("eventEndedTextContainer"));
  EXPECT_EQ(bar->Skin(), "bar-back");
  // Only with all quests completed does the skin from the track's "completed" attribute appear.
  track.SetEventEndedState(true);
  EXPECT_EQ(bar->Skin(), "bar-fill");
  track.SetEventInProgressState();
  EXPECT_TRUE(journey.IsShown("timerContainer"));

  auto& entry = screens.Make<LiveOpsPointsEntryUIView>(R"(
    <LiveOpsPointsEntryUIView>
      <FillBar id="bar"><Object id="fill"/></FillBar>
      <LiveOpsDefaultPointEntryUIState id="later"/>
      <LiveOpsClaimedPointEntryUIState id="claimed"/>
      <Object id="rewardIcons"/>
    </LiveOpsPointsEntryUIView>)");
  // The entry holds two looks as children. Changing to one by its type must hide the other.
  entry.StateMachine().ChangeState<LiveOpsClaimedPointEntryUIState>();
  EXPECT_TRUE(journey.IsShown("claimed"));
  EXPECT_FALSE(journey.IsShown("later"));
  // Stands last so that it covers errors from building both views as well as from the calls on
  // them.
  EXPECT_THAT(screens.errors, testing::IsEmpty());
}
