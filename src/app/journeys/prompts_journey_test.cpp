/*
 * Tests the windows that ask the player for something: a review, feedback, reminders or a survey.
 * A test writes the settings that trigger a window, starts the game, waits with Comes until the
 * window is there, and answers it. Then it often restarts or kills the game to see whether the
 * answer was kept and the question stays away. Settings are put in place before the start that
 * should use them, except where a test withdraws a survey from the running game.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "app/testing/asked_reminders.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "config/remote_config_provider.h"
#include "economy/wallets/wallets.h"
#include "features/prompts/incentive_model.h"
#include "features/surveys/user_feedback_model.h"
#include "options/game_settings_model.h"
#include "ui/priority_trigger_manager.h"

using testing::IsEmpty;

namespace {

constexpr const char* kAddresses = R"({"supportMail": "help@game.test",
    "storePage": "https://store.test/app?id={0}"})";
constexpr const char* kAtTheStart =
    R"({"triggerRequirements": {"triggerCondition": {"type": "StartApp"}}})";
// The first entry has no trigger type and its link is no web page. The tests expect 20 gems and
// not 50, so the second is the one that has to come.
constexpr const char* kSurveys = R"({"feedbackPopups": [
    {"id": 3, "hcReward": 50, "url": "file:///etc/passwd", "triggerRequirements": {}},
    {"id": 7, "hcReward": 20, "url": "http://answers.test/7",
     "triggerRequirements": {"triggerCondition": {"type": "StartApp"}}}]})";

class PromptsJourney : public testing::Test {
 protected:
  // Set in the constructor because it has to be in place before a test starts the game.
  PromptsJourney() { game.wantsGreetings = true; }

  void Start() {
    game.Start();
    StoryMoves(game).SkipActs();
  }
  // Closes the game in the regular way, unlike Kill, and waits long enough for an unwanted window
  // to show itself.
  void Restart() {
    game.Close();
    Start();
    journey.Wait(3);
  }
  // Gives up after 10 seconds and returns false, so callers wrap it in ASSERT_TRUE before they
  // touch the window.
  bool Comes(const std::string& view) {
    return game.WaitUntil([&] { return journey.IsShown(view); }, 10);
  }
  // A change of language reloads the game, so the story acts have to be skipped once more before
  // the test can go on.
  void SpeakPortuguese() {
    game.Get<IGameSettingsModel>().ChangeLanguage("pt-BR");
    ASSERT_TRUE(game.WaitForReload());
    StoryMoves(game).SkipActs();
  }
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }

  TestGame game;
  // Refers into `game`, which therefore has to be declared before it.
  Journey& journey = game.journey;
  HudMoves hud{game};
};

}  // namespace

TEST_F(PromptsJourney, WhoDeclinesTheReviewMeetsQuinceAndNeitherAsksAgain) {
  game.WriteAsset("Settings/application.json", kAddresses);
  Start();
  journey.Wait(3);  // until it has become light
  game.Get<ReviewIncentiveModel>().ForceShow();
  ASSERT_TRUE(Comes("ReviewIncentiveUIView"));
  journey.Wait(0.3);
  // Neither Escape nor a tap this early may close the window, so a stray touch is not taken for an
  // answer. The press a second later counts.
  hud.Escape();
  journey.Tap(journey.Find("ReviewIncentiveUIView/negativeButton").WorldCenter());
  journey.Wait(1);
  EXPECT_TRUE(journey.IsShown("ReviewIncentiveUIView"));  // deaf at first
  journey.Press("ReviewIncentiveUIView/negativeButton");
  ASSERT_TRUE(Comes("FeedbackIncentiveUIView"));
  EXPECT_FALSE(journey.IsShown("ReviewIncentiveUIView"));
  journey.Wait(0.8);
  game.Shot("prompt-feedback");
  journey.Press("FeedbackIncentiveUIView/negativeButton");
  journey.Wait(0.5);
  EXPECT_EQ(hud.OpenScreens(), "");
  // From here on the settings would ask at the start of the app, so a quiet restart shows that the
  // refusal was remembered.
  game.WriteAsset("Settings/Remote/review-popup-settings.json", kAtTheStart);
  Restart();
  EXPECT_EQ(hud.OpenScreens(), "");
  EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST_F(PromptsJourney, WhoGivesStarsIsLeftAlone) {
  game.WriteAsset("Settings/application.json", kAddresses);
  Start();
  game.Close();
  // Written between Close and Start, so the first start passes without the question and the second
  // one brings it.
  game.WriteAsset("Settings/Remote/review-popup-settings.json", kAtTheStart);
  Start();
  SpeakPortuguese();
  ASSERT_TRUE(Comes("ReviewIncentiveUIView"));
  journey.Wait(1.5);
  game.Shot("prompt-review-pt");
  journey.Press("ReviewIncentiveUIView/positiveButton");
  journey.Wait(1);
  EXPECT_EQ(hud.OpenScreens(), "");
  // No save is asked for between the answer and the kill; the game must have stored the answer by
  // itself.
  game.Kill();
  Start();
  journey.Wait(3);
  EXPECT_EQ(hud.OpenScreens(), "");
}

TEST_F(PromptsJourney, WithoutAStorePageNobodyAsksForStars) {
  // The trigger is set but the store page is not, and without a page to open the window must stay
  // away.
  game.WriteAsset("Settings/Remote/review-popup-settings.json", kAtTheStart);
  Start();
  journey.Wait(3);
  EXPECT_EQ(hud.OpenScreens(), "");
}

TEST_F(PromptsJourney, WhoRunsOutOfEnergyIsAskedWhetherHeWantsACall) {
  game.WriteAsset("Settings/Remote/notification-popup-settings.json",
                  R"({"triggerRequirements": {
                      "triggerCondition": {"type": "CloseBoard", "amount": 1000}}})");
  Start();
  BoardScreenMoves board(game);
  board.Open();
  journey.Wait(0.5);
  // Opening the board is not enough; the trigger is its closing, which Escape brings about next.
  EXPECT_FALSE(journey.IsShown("NotificationUIView"));
  hud.Escape();
  ASSERT_TRUE(Comes("NotificationUIView"));
  game.Film("prompt-reminders", 8, 9);
  journey.Wait(0.3);
  journey.Press("NotificationUIView/positiveButton");
  journey.Wait(0.5);
  // The board is closed a second time to meet the same trigger again, now after a yes.
  board.Open();
  hud.Escape();
  journey.Wait(2);
  EXPECT_EQ(hud.OpenScreens(), "");
}

TEST_F(PromptsJourney, AQuestionWaitsUntilNoOtherWindowIsOpen) {
  Start();
  journey.Wait(3);
  journey.Press("SettingsButtonUIView/button");
  journey.Wait(0.6);
  journey.Press("languageButton");
  // Two windows lie open, so the request has to wait. Closing the upper one is not enough; the
  // question comes after the second Escape.
  game.Get<NotificationIncentiveModel>().ForceShow();
  journey.Wait(2);
  EXPECT_EQ(hud.OpenScreens(), "settings language_selection");
  hud.Escape();
  journey.Wait(1);
  EXPECT_EQ(hud.OpenScreens(), "settings");
  hud.Escape();
  ASSERT_TRUE(Comes("NotificationUIView"));
  journey.Wait(1.5);
  journey.Press("NotificationUIView/negativeButton");
  EXPECT_EQ(hud.OpenScreens(), "");
}

TEST_F(PromptsJourney, ASurveyThatWasLeftKeepsItsBadgeAndPaysOnce) {
  game.WriteAsset("Settings/Remote/user-feedback-settings.json", kSurveys);
  Start();
  const int gems = Gems();
  ASSERT_TRUE(Comes("UserFeedbackUIView"));
  journey.Wait(3);  // until it has become light
  game.Shot("survey");
  // Closing is not answering: the survey stays pending behind its badge but does not open by
  // itself at the next start.
  journey.Press("UserFeedbackUIView/closeButton");
  journey.Wait(0.6);
  game.Shot("survey-badge");
  Restart();
  EXPECT_EQ(hud.OpenScreens(), "");
  SpeakPortuguese();
  journey.Wait(3);
  journey.Press("UserFeedbackBadgeUIView/body");
  journey.Wait(0.8);
  game.Shot("survey-pt");
  const Vec2 answer = journey.Find("UserFeedbackUIView/answerNow").WorldCenter();
  // Both taps go to a place noted beforehand, since the window may be gone by the second. The 20
  // gems must come once.
  journey.Tap(answer);
  journey.Tap(answer);
  journey.Wait(1);
  EXPECT_EQ(Gems(), gems + 20);
  EXPECT_FALSE(journey.IsShown("UserFeedbackBadgeUIView"));
  // The payment and the end of the badge have to survive together; if one were lost, the survey
  // would pay again or be gone unpaid.
  game.Kill();
  Start();
  journey.Wait(3);
  EXPECT_EQ(Gems(), gems + 20);
  EXPECT_EQ(hud.OpenScreens(), "");
  EXPECT_FALSE(journey.IsShown("UserFeedbackBadgeUIView"));
}

TEST_F(PromptsJourney, ASurveyThatIsWithdrawnWhileItAsksStillPays) {
  game.WriteAsset("Settings/Remote/user-feedback-settings.json", kSurveys);
  Start();
  const int gems = Gems();
  ASSERT_TRUE(Comes("UserFeedbackUIView"));
  journey.Wait(3);  // until it has become light
  game.folder.Write("data/Backend/config.json",
                    R"({"userFeedBackSettings":{"feedbackPopups":[]}})");
  game.Get<IRemoteConfigProvider>().LoadRemoteConfig();
  // Waits until the model has dropped the survey while its window is still open, so that the
  // answer below falls into that gap.
  ASSERT_TRUE(game.WaitUntil([&] { return !game.Get<UserFeedbackModel>().HasPendingFeedback(); }));
  journey.Press("UserFeedbackUIView/answerNow");
  journey.Wait(1);
  // What the window offered is still paid, although the settings no longer list the survey.
  EXPECT_EQ(Gems(), gems + 20);
  EXPECT_EQ(hud.OpenScreens(), "");
}

TEST_F(PromptsJourney, ASurveyThatIsWithdrawnBeforeItsMomentDoesNotCome) {
  game.WriteAsset("Settings/Remote/user-feedback-settings.json", R"({"feedbackPopups": [
      {"id": 7, "hcReward": 20, "url": "http://answers.test/7", "triggerRequirements": {
       "triggerCondition": {"type": "CloseBoard", "amount": 1000}}}]})");
  Start();
  // While this hold lives, the forced survey stays in the queue, which leaves time to withdraw it.
  // Assigning an empty hold lets the queue go on.
  UIHold hold = game.Get<IPriorityTriggerManager>().HoldBack();
  game.Get<UserFeedbackModel>().ForceShow();  // and waits for its turn
  game.folder.Write("data/Backend/config.json",
                    R"({"userFeedBackSettings":{"feedbackPopups":[]}})");
  game.Get<IRemoteConfigProvider>().LoadRemoteConfig();
  journey.Wait(3);
  hold = {};
  journey.Wait(2);
  EXPECT_EQ(hud.OpenScreens(), "");
  // Closing the board was the trigger of the withdrawn survey, so this shows that it is gone for
  // good and not just from the queue.
  BoardScreenMoves(game).Open();
  hud.Escape();
  journey.Wait(2);
  EXPECT_EQ(hud.OpenScreens(), "");
}

TEST_F(PromptsJourney, ASwitchHoldsEvenWhenTheGameIsKilledRightAfterIt) {
  Start();
  journey.Wait(3);
  journey.Press("SettingsButtonUIView/button");
  journey.Wait(0.6);
  journey.Press("musicButton");
  journey.Wait(0.3);
  // Killed 0.3 seconds after the press and without a save from the test, so the switch must have
  // been written at once.
  game.Kill();
  Start();
  EXPECT_FALSE(game.Get<IGameSettingsModel>().IsMusicActive());
}
