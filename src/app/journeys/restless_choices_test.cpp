/*
 * Lets a seeded random player loose on settings, languages, daily rewards, surveys, prompts and
 * the encyclopedia, and checks that the wallet agrees with the records. The fixture writes
 * settings whose surveys and mornings pay known sums, so the expected balance is gemsAtFirst plus
 * GemsOfChoices(). Act() does one random thing and ComeToRest() clears the screens. One test asks
 * every fifty acts whether the game still answers, the other kills it in mid-action and compares
 * wallet and records after the restart.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <iterator>
#include <span>

#include "app/testing/asked_reminders.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/list_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "economy/wallets/wallets.h"
#include "features/daily_rewards/daily_rewards_model.h"
#include "features/prompts/incentive_model.h"
#include "features/surveys/user_feedback_model.h"
#include "items/encyclopedia/encyclopedia_model.h"
#include "persistence/game_session_data.h"
#include "toolkit/languages.h"
#include "toolkit/random.h"

using testing::IsEmpty;

namespace {

constexpr int kGemsOfASurvey = 20;
constexpr int kGemsOfAMorning = 3;

// Somebody restless among all that a player decides, takes or answers by himself: settings,
// languages, mornings, prompts, surveys and a list of all that lies on the board. Everything pays
// in gems.
class RestlessChoices : public testing::Test {
 protected:
  // Settings and the reminder service go in before StartAfter, so that the game finds them when it
  // starts.
  void SetUp() override {
    WriteSettings();
    game.installers.services.push_back(
        [this](Scope& services) { services.AddExisting<ILocalNotificationManager>(reminders); });
    TownMoves(game).StartAfter(5);
    game.wantsGreetings = true;
    list.Read();
    // What he owns beyond what the records explain. With 100 gems and one morning of 3 already
    // taken this is 97, and from then on each paid choice must raise wallet and records alike.
    gemsAtFirst = Gems() - GemsOfChoices();
  }

  void WriteSettings() {
    game.WriteAsset("Settings/application.json", R"({"supportMail": "help@game.test",
        "privacyPage": "https://game.test/privacy", "termsPage": "https://game.test/terms",
        "storePage": "https://store.test/app?id={0}"})");
    std::string surveys;
    for (int id = 1; id <= 600; ++id) {
      // Doubled braces are how fmt writes a literal one. The comma goes before each entry but the
      // first, which keeps the list valid JSON.
      surveys += fmt::format(R"({}{{"id": {}, "hcReward": {}, "url": "https://answers.test",
          "triggerRequirements": {{"triggerCondition": {{"type": "StartApp"}}}}}})",
                             id > 1 ? "," : "", id, kGemsOfASurvey);
    }
    game.WriteAsset("Settings/Remote/user-feedback-settings.json",
                    R"({"feedbackPopups": [)" + surveys + "]}");
    std::string week;
    for (int day = 1; day <= 7; ++day) {
      week += fmt::format(R"({}{{"day": {}, "rewards": [{}]}})", day > 1 ? "," : "", day,
                          Gems(kGemsOfAMorning));
    }
    // The monthly rewards pay energy, not gems. If they paid gems, GemsOfChoices() would have to
    // count them too, or the balance would no longer fit.
    game.WriteAsset("Settings/Remote/daily-rewards-settings.json",
                    R"({"resetSettings": {"resetType": "MidnightReset"},
                        "weeklyRewardSettings": [)" +
                        week + R"(], "monthlyRewardSettings": [
                        {"day": 5, "rewards": [{"energyReward": {"amount": 1}}]},
                        {"day": 9999, "rewards": [{"energyReward": {"amount": 1}}]}]})");
  }
  // With an amount this builds the JSON of a reward; the overload without one reads the wallet.
  static std::string Gems(int amount) {
    return fmt::format(R"({{"currencyReward": {{"currencyType": "Hard", "currencyAmount": {}}}}})",
                       amount);
  }
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }
  // What his records say that he was paid.
  int GemsOfChoices() {
    const UserFeedbackData& surveys = *game.Get<GameSessionData>().userFeedbackData;
    // A survey that has been seen but is still pending has not been paid, so it is taken off
    // again. With 3 viewed, one of them pending, 5 mornings and 2 claimed items the sum is 20 * 2
    // + 3 * 5 + 2 = 57.
    const int left =
        surveys.pendingFeedback && surveys.viewedPopups.Contains(*surveys.pendingFeedback);
    return kGemsOfASurvey * (static_cast<int>(surveys.viewedPopups.size()) - left) +
           kGemsOfAMorning * game.Get<DailyRewardsModel>().TotalDays() +
           game.Get<EncyclopediaModel>().ClaimedItemCount();
  }

  // The limit itself must stay out of the range, because the results are used as indexes into
  // lists of that size.
  int Below(int limit) { return chance.Range(0, limit); }
  bool Tap(const std::string& name) {
    if (!journey.IsShown(name)) return false;
    // The tap goes to a place on the screen and not to the object, so it meets whatever lies in
    // front there, as a finger would.
    journey.Tap(journey.Find(name).WorldCenter());
    return true;
  }

  // Draws among the names that are shown at this moment. A name that is listed twice counts twice:
  // with one other button shown it is taken two times in three. With nothing shown no number is
  // drawn and the answer is false.
  bool TapOneOf(std::span<const char* const> names) {
    std::vector<std::string> shown;
    std::ranges::copy_if(names, std::back_inserter(shown),
                         [this](const char* name) { return journey.IsShown(name); });
    return !shown.empty() && Tap(shown[Below(std::ssize(shown))]);
  }

  void Act() {
    static constexpr const char* kButtons[] = {"SettingsButtonUIView/button",
                                               "musicButton",
                                               "soundButton",
                                               "hapticFeedbackButton",
                                               "boardEffectsButton",
                                               "notificationButton",
                                               "languageButton",
                                               "sendFeedback",
                                               "rateUs",
                                               "DailyRewardsUIView/today",
                                               "DailyRewardsUIView/closeButton",
                                               "MultipleEarnedItemView/overlay",
                                               "UserFeedbackUIView/answerNow",
                                               "UserFeedbackUIView/answerNow",
                                               "UserFeedbackUIView/closeButton",
                                               "UserFeedbackBadgeUIView/body",
                                               "negativeButton",
                                               "positiveButton",
                                               "closeButton",
                                               "EncyclopediaUIView/reward",
                                               "EncyclopediaUIView/reward",
                                               "EncyclopediaUIView/reward"};
    const std::string sign = std::string(kLanguages[Below(std::size(kLanguages))].code) + "/button";
    // While the drawn language's sign is shown, the choice runs from 80 to 99, else from 0 to 97.
    // So 98 and 99, which tap the sign, come up only when there is one to tap, and then one time
    // in ten.
    const int choice = journey.IsShown(sign) ? 80 + Below(20) : Below(98);
    if (choice < 70) {
      TapOneOf(kButtons);
    } else if (choice < 76) {
      const Vec2 place = {static_cast<float>(Below(1080)), static_cast<float>(200 + Below(1720))};
      if (!hud.OpenScreens().empty()) journey.Tap(place);  // the rest of the town costs gems
    } else if (choice < 82) {
      hud.Escape();
    } else if (choice < 90) {
      list.Find(list.Items()[Below(std::ssize(list.Items()))]);
    } else if (choice < 94) {
      if (hud.OpenScreens().empty()) game.Get<EncyclopediaModel>().Open();
    } else if (choice < 96) {
      AskSomething();
    } else if (choice < 98) {
      // Up to 299 minutes go by with the game in the background, so it meets the new time when it
      // is resumed.
      journey.GetShell().SetPaused(true);
      game.clock.Advance(TimeSpan::FromMinutes(Below(300)));
      journey.GetShell().SetPaused(false);
    } else {
      Tap(sign);
    }
    // An action may have left the shell paused; it is resumed before the next frames are run.
    if (journey.GetShell().IsPaused()) journey.GetShell().SetPaused(false);
    journey.Frames(3 + Below(20));
    // A new language reloads the game. The list is read again afterwards, since it was taken from
    // the game before the reload. ASSERT_TRUE leaves only Act(), which is why the tests wrap it in
    // ASSERT_NO_FATAL_FAILURE.
    if (!game.IsPlaying()) {
      ++reloads;
      ASSERT_TRUE(game.WaitUntil([&] { return game.IsPlaying(); }));
      list.Read();
    }
  }
  void AskSomething() {
    switch (Below(3)) {
      case 0:
        return game.Get<ReviewIncentiveModel>().ForceShow();
      case 1:
        return game.Get<NotificationIncentiveModel>().ForceShow();
      default:
        return game.Get<UserFeedbackModel>().ActiveOnStartApp();
    }
  }

  // Answers and closes whatever is open or still comes.
  bool ComeToRest() {
    for (int calm = 0, i = 0; i < 120; ++i) {
      journey.Wait(1);  // a button that has just come is pale for so long
      // Counts the seconds in a row with nothing open. It takes four of them to be at rest,
      // because another window may follow the one just closed; any that comes sets the count back
      // to 0.
      calm = hud.OpenScreens().empty() && !journey.IsShown("MultipleEarnedItemView") ? calm + 1 : 0;
      if (calm > 3) return true;
      if (calm > 0) continue;
      // These collect, refuse or close. Where several are shown, one is drawn at random, so a
      // button covered by another window cannot hold up the loop for good.
      static constexpr const char* kWaysOut[] = {
          "MultipleEarnedItemView/overlay", "rejectButton", "negativeButton",
          "DailyRewardsUIView/today",       "closeButton",  "SettingsUIView/closeButton"};
      if (!TapOneOf(kWaysOut)) hud.Escape();
    }
    return false;
  }

  // Declared before its helpers, since list, journey and hud are built from it.
  TestGame game;
  ListMoves list{game};
  AskedReminders reminders;
  Journey& journey = game.journey;
  HudMoves hud{game};
  // The fixed seed gives the same row of draws in each run, so a failure can be played again.
  RandomProvider chance{6};
  int gemsAtFirst = 0;
  int reloads = 0;
};

}  // namespace

TEST_F(RestlessChoices, LeaveAGameThatAnswersWithinASecond) {
  // The inner loop moves done on, so a limit of 300 means six stretches of fifty acts, each
  // followed by the checks below.
  for (int done = 0; done < Rounds(300, 10'000);) {
    SCOPED_TRACE(done);
    for (int i = 0; i < 50; ++i, ++done) ASSERT_NO_FATAL_FAILURE(Act());
    ASSERT_TRUE(ComeToRest()) << hud.OpenScreens();
    // Compared at rest, once whatever was still open has been answered or closed.
    ASSERT_EQ(Gems(), gemsAtFirst + GemsOfChoices());
    // Coming to rest is not enough: the settings must open within half a second and a prompt
    // within one, or the town only looks free.
    journey.Press("SettingsButtonUIView/button");
    journey.Wait(0.5);
    ASSERT_EQ(hud.OpenScreens(), "settings");
    hud.Escape();
    game.Get<ReviewIncentiveModel>().ForceShow();
    ASSERT_TRUE(game.WaitUntil([&] { return journey.IsShown("ReviewIncentiveUIView"); }, 1));
    ASSERT_TRUE(ComeToRest()) << hud.OpenScreens();
  }
  // Without a single reload the run would have said nothing about changing the language.
  EXPECT_GT(reloads, 0);
  EXPECT_THAT(game.Errors(), IsEmpty());
}

// What was paid is marked, and what is marked was paid, whenever the game dies. What he had two
// frames before is never lost.
TEST_F(RestlessChoices, PayOnceHoweverTheGameDies) {
  for (int kill = 0; kill < Rounds(10, 500); ++kill) {
    SCOPED_TRACE(kill);
    int paid = GemsOfChoices();
    // Runs 1 to 25 acts. Since paid is read anew before each, it holds at the kill what was
    // recorded before the last act. That act ran for at least three frames, so everything up to
    // paid must have reached the disk.
    for (int action = Below(25); action >= 0; --action) {
      paid = GemsOfChoices();
      ASSERT_NO_FATAL_FAILURE(Act());
    }
    game.Kill();
    // After about half of the kills a day goes by, which lets another morning fall due.
    if (Below(2)) game.clock.Advance(TimeSpan::FromDays(1));
    game.Start();
    list.Read();
    // Catches both mistakes: gems without a record and a record without gems.
    ASSERT_EQ(Gems(), gemsAtFirst + GemsOfChoices());
    // The last act may have added something, hence not an equality; less than before would mean
    // that a record was lost.
    ASSERT_GE(GemsOfChoices(), paid);
  }
  // Guards against a run in which hardly anything was paid and the checks above had nothing to
  // find.
  EXPECT_GT(GemsOfChoices(), Rounds(20, 1000));
  EXPECT_THAT(game.Errors(), IsEmpty());
}
