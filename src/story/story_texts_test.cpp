/*
 * Drives the story's models without any view, with catalogs given as JSON and analytics that are
 * recorded. The tests step through threads, picture stories, animated scenes and dialog lines, and
 * check what the models hand out, what they report, and when they refuse to go on.
 */
#include <fmt/core.h>
#include <gmock/gmock.h>

#include "analytics/testing/recorded_events.h"
#include "base/json.h"
#include "config/testing/fixed_settings.h"
#include "story/acts/act_step_settings.h"
#include "story/animatics/animatic_manager_model.h"
#include "story/companion/companion_model.h"
#include "story/cutscenes/timeline_animation_manager_model.h"
#include "story/dialogs/dialog_manager_model.h"
#include "story/threads/sms_manager_model.h"
#include "toolkit/localization_provider.h"
#include "toolkit/resources_database.h"

using testing::ElementsAre;

TEST(SMSManagerModel, HandsOutLinesAndPicturesThenTellsTheEndAgainAndAgain) {
  const Resources assets({"assets"});
  const CharactersDatabase characters(LoadDatabase<CharactersDatabase::Table>(assets));
  const CharacterReactionsDatabase reactions(
      LoadDatabase<CharacterReactionsDatabase::Table>(assets));
  // The first line names its character and has a picture after it; the second gives the character
  // by number. Two lines therefore make three bubbles.
  const FixedSettings catalog(FromJson<SMSCatalogSettings>(R"({"sms": [{"chatId": 3, "messages": [
      {"term": "hello", "character": "static", "imageAfter": "dusk"},
      {"term": "who", "character": "4", "emoji": "Happy"}]}]})"));
  const DummyLocalizationProvider texts;
  RecordedEvents analytics;
  SMSManagerModel thread(catalog, characters, reactions, texts, analytics);

  std::vector<std::string> shown;
  Subscriptions listening;
  listening += thread.OnDialogEnd.Subscribe([&] { shown.push_back("end"); });
  listening += thread.OnDialogUpdated.Subscribe([&](const SMSBubbleConfig& bubble) {
    const auto* line = std::get_if<SMSMessageConfig>(&bubble);
    shown.push_back(line ? fmt::format("{} {}", line->character.name, NameOf(line->emoji))
                         : std::get<SMSImageConfig>(bubble).imagePath);
  });

  // An unknown thread is refused and leaves no event behind: the recorded list has a single start,
  // for thread 3.
  EXPECT_FALSE(thread.StartDialog(4));
  ASSERT_TRUE(thread.StartDialog(3));
  // Three calls show the line, the picture and the second line. The fourth and the fifth each tell
  // the end, which is why "end" stands twice in the result. The skip that follows adds an event to
  // the analytics but no further end.
  for (int i = 0; i < 5; ++i) thread.ShowNext();
  thread.TriggerDialogSkip();
  EXPECT_THAT(shown, ElementsAre("static NoEmoji", "dusk", "dara Happy", "end", "end"));
  EXPECT_THAT(analytics.events,
              ElementsAre(R"(sms_start {"sms_id":3,"current_level":0,"total_in_app_time":0})",
                          R"(sms_skip {"sms_id":3,"current_level":0,"total_in_app_time":0})"));
}

TEST(AnimaticManagerModel, HandsOutOnePageAtATimeAndReportsTheOpening) {
  const FixedSettings dialogs(FromJson<DialogCatalogSettings>(R"({"dialogs": [{"dialogId": 1,
      "animatics": [{"terms": [{"textStyle": "Yellow", "text": "a"}]},
                    {"terms": [{"textStyle": "White", "text": "b"}]}]}]})"));
  const DummyLocalizationProvider texts;
  RecordedEvents analytics;
  AnimaticManagerModel animatics(dialogs, texts, analytics);
  // Without a picture story there is no page to hand out.
  EXPECT_FALSE(animatics.StartNextDialog());

  animatics.StartAnimatic(
      FromJson<ActAnimaticSettings>(R"({"animaticId": 900000, "dialogId": 1})"));
  // Two pages, so two calls succeed and the third is refused. The refusal does not clear the
  // terms: those of the second page are still there.
  EXPECT_TRUE(animatics.StartNextDialog());
  EXPECT_TRUE(animatics.StartNextDialog());
  EXPECT_FALSE(animatics.StartNextDialog());
  EXPECT_THAT(animatics.CurrentDialogTerms(),
              ElementsAre(testing::Pair(AnimaticTextStyle::White, "b")));

  animatics.EndAnimatic();
  // A day transition reports no start of its own, but EndAnimatic reports an end after it as well,
  // hence one start and two ends.
  animatics.StartDayTransition(2);
  animatics.EndAnimatic();
  EXPECT_THAT(analytics.events,
              ElementsAre("intro_cutscene_start", "intro_cutscene_end", "intro_cutscene_end"));
}

TEST(TimelineAnimationManagerModel, StandsStillWhileAnyReasonIsLeft) {
  // Bubble 1 keeps the default and pauses the scene when it opens; bubble 2 says that it does not.
  const FixedSettings bubbles(FromJson<CompanionCatalogSettings>(
      R"({"settings": [{"id": 1}, {"id": 2, "dialogPausesAnimation": false}]})"));
  RecordedEvents analytics;
  CompanionModel companion(bubbles, analytics);
  TimelineAnimationManagerModel scene(companion, analytics);
  scene.Initialize();
  scene.StartAnimation(FromJson<ActTimelineAnimationSettings>(R"({"dialogIds": [1, 2]})"));

  ASSERT_TRUE(scene.StartNextDialog());
  UIHold quitPopup = scene.Pause();
  // Assigning an empty hold gives up the popup's reason to pause; the one from bubble 1 remains.
  quitPopup = {};
  EXPECT_TRUE(scene.IsPaused());  // the bubble is still open
  companion.CloseDialog();
  // With the bubble already closed there is no end left to wait for, so the call must not pause,
  // or the scene would stand still for good.
  scene.PauseUntilDialogEnd();  // its marker comes too late
  EXPECT_FALSE(scene.IsPaused());

  ASSERT_TRUE(scene.StartNextDialog());
  EXPECT_FALSE(scene.IsPaused());
  // Bubble 2 is open and did not pause the scene by itself, but a marker in the scene can still
  // make it wait.
  scene.PauseUntilDialogEnd();
  EXPECT_TRUE(scene.IsPaused());
  // The list holds two bubbles, so there is no third to start.
  EXPECT_FALSE(scene.StartNextDialog());
  // Ending the scene also closes the open bubble and drops the reason to pause that came with it.
  scene.EndAnimation();
  EXPECT_FALSE(companion.IsPlaying());
  EXPECT_FALSE(scene.IsPaused());
}

TEST(DialogManagerModel, PlacesTheBoxOnTheScreenAndClearOfWhatIsPointedAt) {
  DialogManagerModel dialogs;
  // The box is 400 high on a screen of 2000, so its middle has to stay between 200 and 1800 to be
  // wholly visible. Heights count downward from the top, while the line's own position counts
  // upward.
  const auto height = [&] { return dialogs.PlaceOfBox({1000, 400}, {1080, 2000}).y; };
  const DialogMessageSettings line = {.normalizedVerticalPosition = 0.25f};

  dialogs.ShowDialog(line);
  // A quarter up from the bottom: 2000 * (1 - 0.25) = 1500.
  EXPECT_EQ(height(), 1500);
  dialogs.ShowDialog({.normalizedVerticalPosition = 1});
  // Position 1 would put the middle at 0, so it is moved down by half a box.
  EXPECT_EQ(height(), 200);

  dialogs.ShowDialog(line, DialogAnchors{{0, 1000}, {0, 800}, 0.05f});
  // The gap is 0.05 * 2000 = 100, so the middle lies at 1000 + 100 + 200 = 1300.
  EXPECT_EQ(height(), 1300);
  dialogs.ShowDialog(line, DialogAnchors{{0, 1600}, {0, 800}, 0.05f});  // no room below
  // Below, the box would end at 1600 + 100 + 400 = 2100, past the edge. It goes above instead: 800
  // - 100 - 200 = 500.
  EXPECT_EQ(height(), 500);
  dialogs.ShowDialog(line, DialogAnchors{{0, 1000}, {0, 300}, 0.05f, true});
  // The upper side is forced though there is room below. 300 - 100 - 200 gives 0, which is again
  // limited to 200.
  EXPECT_EQ(height(), 200);

  dialogs.ShowDialog(line, Vec2{10, 20});
  dialogs.ShowDialog(line);  // a placement holds until the box is hidden
  // An exact position is taken as it is: 20 is not raised to 200, although the box then reaches
  // over the top edge.
  EXPECT_EQ(height(), 20);
  dialogs.HideDialog();
  dialogs.ShowDialog(line);
  EXPECT_EQ(height(), 1500);
}
