/*
 * Walks through the settings screen as a player does: the switches, the languages, the linked
 * account and the buttons that depend on the application's settings. Helpers of the fixture start
 * the game, get past the story and open the screen; the tests then compare what the view shows
 * with what the models say. Most things are looked at again after a restart or a reload, because a
 * setting has to last. The fixture checks in its destructor that no errors were reported.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "ads/notification_permission_request.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/hud_moves.h"
#include "app/testing/story_moves.h"
#include "app/testing/test_game.h"
#include "base/json.h"
#include "base/ordered_map.h"
#include "options/game_settings_model.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/text/text.h"
#include "platform/storage/resources.h"
#include "toolkit/languages.h"
#include "toolkit/time_formatter.h"
#include "ui/view/widgets/checkbox.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class SettingsJourney : public testing::Test {
 protected:
  // Runs after each test while the game still exists, as members are destroyed after this body. A
  // test that provokes errors sets forgivesErrors.
  ~SettingsJourney() override {
    if (!forgivesErrors) EXPECT_THAT(game.Errors(), IsEmpty());
  }

  void Start() {
    game.Start();
    Arrive();
  }
  void Arrive() {
    StoryMoves(game).SkipActs();
    journey.Wait(2.5);
  }
  void Open() {
    journey.Wait(0.5);  // a popup may just have closed
    journey.Press("SettingsButtonUIView/button");
    journey.Wait(0.6);
  }
  // Begins in the town and ends there, in the reloaded game. The settings are closed by then and
  // have to be opened again by whoever wants to read them.
  void Choose(std::string_view code) {
    Open();
    journey.Press("languageButton");
    journey.Wait(1.5);  // some signs hang where the door was tapped
    journey.Press(std::string(code) + "/button");
    ASSERT_TRUE(game.WaitForReload());
    Arrive();
  }
  // Terms that nobody has put into words.
  std::vector<std::string> ShownTerms() {
    std::vector<std::string> terms;
    for (const Text* text : game.Engine().stage.Root().Collect<Text>()) {
      const std::string& words = text->GetText();
      // A text without a translation shows its key, so visible words that begin like a key are
      // missing ones. Hidden objects are left out.
      const bool isTerm = words.starts_with("Main/") || words.starts_with("Generic/");
      if (isTerm && text->GetObject().IsActiveInHierarchy()) terms.push_back(words);
    }
    return terms;
  }
  // Reads the checkbox in the view, so that it can be compared with the model's own answer.
  bool IsLit(const std::string& window) {
    return journey.Find(window).Get<Checkbox>()->IsSelected();
  }

  bool forgivesErrors = false;
  TestGame game;
  Journey& journey = game.journey;
  HudMoves hud{game};
  BoardScreenMoves board{game};
};

// In the same order as state() in the first test, which matches the two by index.
constexpr const char* kSwitches[] = {"musicButton", "soundButton", "hapticFeedbackButton",
                                     "boardEffectsButton", "notificationButton"};

}  // namespace

TEST_F(SettingsJourney, EachSwitchActsAtOnceAndHoldsAfterARestart) {
  Start();
  // Asked for before the states are compared, since all five, notifications included, are expected
  // to be on.
  game.Get<INotificationPermissionRequestModel>().AskForPermission();
  game.Shot("settings-gear");
  Open();
  game.Shot("settings-open");
  const auto& settings = game.Get<IGameSettingsModel>();
  const auto state = [&] {
    return std::vector{settings.IsMusicActive(), settings.IsSoundActive(),
                       settings.IsHapticsActive(), settings.IsBoardEffectEnabled(),
                       settings.IsNotificationActive()};
  };
  std::vector<bool> expected(5, true);
  EXPECT_EQ(state(), expected);
  // One more switch goes dark in each round: after the second, expected is off, off, on, on, on.
  // Comparing all five each time also shows a switch that moves another one.
  for (size_t i = 0; i < 5; ++i) {
    journey.Press(kSwitches[i]);
    expected[i] = false;
    EXPECT_EQ(state(), expected) << kSwitches[i];
    EXPECT_FALSE(IsLit(kSwitches[i]));
  }
  game.Shot("settings-dark");
  // With music on and the rest off, the restart has to keep both kinds of state and cannot pass by
  // falling back to a default.
  journey.Press("musicButton");  // and on again
  game.Close();

  Start();
  Open();
  for (const char* each : kSwitches) EXPECT_EQ(IsLit(each), each == std::string("musicButton"));
}

TEST_F(SettingsJourney, TheGameSpeaksPortugueseFromTheNextScreenOn) {
  Start();
  Open();
  journey.Press("languageButton");
  journey.Wait(0.6);
  game.Shot("settings-languages");
  int reloads = 0;
  // The subscription is kept in a variable for as long as reloads are to be counted.
  const Subscription listening = game.Session().OnReload.Subscribe([&] { ++reloads; });
  // The place is taken once, so the second tap needs no sign to be found after the first has begun
  // the change.
  const Vec2 sign = journey.Find("pt-BR/button").WorldCenter();
  journey.Tap(sign);
  journey.Tap(sign);  // a second tap starts no second reload
  ASSERT_TRUE(game.WaitForReload());
  Arrive();
  // Asked after Arrive(), so that a second reload which came late would be counted as well.
  EXPECT_EQ(reloads, 1);
  Open();
  game.Shot("settings-portuguese");
  EXPECT_EQ(journey.Label("languageName"), "Português");
  EXPECT_EQ(journey.Label("musicButton/name"), "Música");
  game.Close();
  Start();
  Open();
  EXPECT_EQ(journey.Label("musicButton/name"), "Música");
}

TEST_F(SettingsJourney, TheGearMakesRoomForTheBoard) {
  Start();
  // The width beside the gear. It must grow when the board hides the gear, and come back to
  // exactly this value afterwards.
  const float narrow = journey.Find("TopBarView/level").size.x;
  board.Open();
  journey.Wait(0.5);
  game.Shot("settings-no-gear");
  EXPECT_FALSE(journey.IsShown("SettingsButtonUIView"));
  EXPECT_GT(journey.Find("TopBarView/level").size.x, narrow);
  hud.Escape();
  journey.Wait(1);
  EXPECT_EQ(journey.Find("TopBarView/level").size.x, narrow);

  Open();
  EXPECT_EQ(hud.OpenScreens(), "settings");
  journey.Press("languageButton");
  journey.Wait(0.6);
  // The names come in the order of opening, and each Escape closes the last: first the languages,
  // then the settings.
  EXPECT_EQ(hud.OpenScreens(), "settings language_selection");
  hud.Escape();
  hud.Escape();
  EXPECT_EQ(hud.OpenScreens(), "");
}

TEST_F(SettingsJourney, ShowsOnlyButtonsThatLeadSomewhere) {
  Start();
  Open();
  for (const char* button : {"sendFeedback", "rateUs", "privacyPolicy", "termsAndConditions"}) {
    EXPECT_FALSE(journey.IsShown(button));
  }
  game.Close();
  // Written while the game is closed, so the next start finds it. Before that no address was set
  // and the four buttons had to stay hidden.
  game.WriteAsset("Settings/application.json", R"({"supportMail": "help@game.test",
      "privacyPage": "https://game.test/privacy", "termsPage": "https://game.test/terms",
      "storePage": "https://store.test/app?id={0}"})");
  Start();
  Open();
  game.Shot("settings-all-buttons");
  for (const char* button : {"sendFeedback", "rateUs", "privacyPolicy", "termsAndConditions"}) {
    EXPECT_TRUE(journey.IsShown(button));
  }
}

TEST_F(SettingsJourney, AnAccountIsLinkedAndLetGo) {
  Start();
  Open();
  const auto isLinked = [&] {
    return journey.Find("socialLogin/account").Get<Checkbox>()->IsSelected();
  };
  // The sign-in goes on after the start, so the checkbox is given up to ten seconds.
  EXPECT_TRUE(game.WaitUntil(isLinked, 10));  // the start has signed him in
  EXPECT_FALSE(journey.IsShown("accountOff"));
  journey.Press("socialLogin/account");
  EXPECT_TRUE(game.WaitUntil([&] { return !isLinked(); }, 10));
  EXPECT_TRUE(journey.IsShown("accountOff"));
  journey.Press("userId/copyButton");
  journey.Wait(0.3);
  game.Shot("settings-unlinked");
  game.Close();

  Start();  // and stays so
  Open();
  // Time enough for a sign-in at the start to show itself; an account that was let go must not
  // come back unasked.
  journey.Wait(5);
  EXPECT_FALSE(isLinked());
  journey.Press("socialLogin/account");
  EXPECT_TRUE(game.WaitUntil(isLinked, 10));
}

// On a full disk the game goes on, and the signpost with it.
TEST_F(SettingsJourney, ALanguageCanBeChosenAgainAfterASaveThatFailed) {
  Start();
  Open();
  journey.Press("languageButton");
  journey.Wait(1.5);
  // The disk is full for just the first choice. After MakeRoom() a second language must work from
  // the same screen, which shows that the failed choice has not left the signs blocked.
  game.fullDisk.Fill();
  journey.Press("pt-BR/button");
  journey.Wait(1);
  game.fullDisk.MakeRoom();
  if (journey.IsShown("AlertPopup")) journey.Press("confirmButton");
  journey.Wait(1);
  journey.Press("fr-FR/button");
  ASSERT_TRUE(game.WaitForReload());
  EXPECT_EQ(game.Get<IGameSettingsModel>().ActiveLanguage(), "fr-FR");
  EXPECT_FALSE(game.Errors().empty());
  // Errors are expected here, as the line above demands, so the destructor must not object to
  // them.
  forgivesErrors = true;
}

// In English where the language has no texts yet.
std::string ShippedText(const LanguageInfo& language, const std::string& term) {
  const Resources assets({"assets"});
  // The first options.json that exists decides: the language's own, else the English one. With
  // neither file the answer is empty.
  for (const std::string_view folder : {language.texts, std::string_view("en")}) {
    const auto file = assets.Read(fmt::format("Texts/{}/options.json", folder));
    if (file) return FromJson<OrderedMap<std::string, std::string>>(*file).At(term);
  }
  return "";
}

TEST_F(SettingsJourney, AllLanguagesCanBeChosen) {
  // Korean gets its words in two ways, the sound from a text file and the music from the remote
  // settings, so the loop below tests both sources.
  game.WriteAsset("Texts/ko/options.json", R"({"Main/settings_sound": "소리"})");
  game.WriteAsset("Settings/Remote/localization-settings.json", R"({"termsSettings": [
      {"term": "Main/settings_music", "localizationSettings": [
          {"language": "ko", "content": "음악"}]}]})");
  Start();
  for (const LanguageInfo& language : kLanguages) {
    // Each language is chosen from within the one before, so the way to the signs must work in all
    // of them.
    Choose(language.code);
    Open();
    game.Shot("settings-in-" + std::string(language.code));
    EXPECT_THAT(ShownTerms(), IsEmpty()) << language.name;
    EXPECT_EQ(journey.Label("languageName"), language.displayName);
    EXPECT_EQ(journey.Label("musicButton/name"),
              language.code == "ko" ? "음악" : ShippedText(language, "Main/settings_music"));
    if (language.code == "ko") EXPECT_EQ(journey.Label("soundButton/name"), "소리");
    // Choose() starts by pressing the gear, so the screen is closed for the next round.
    hud.Escape();
  }
}

TEST_F(SettingsJourney, TheWordsOfTimesCanBeMendedLikeOtherTexts) {
  game.WriteAsset("Settings/Remote/localization-settings.json", R"({"termsSettings": [
      {"term": "Generic/time_format_minute", "localizationSettings": [
          {"language": "en-US", "content": " minutes"}]}]})");
  Start();
  // The content brings its own leading blank, so 29 and \" minutes\" join to \"29 minutes\".
  EXPECT_THAT(game.Get<TimeFormatter>().Format(TimeSpan::FromMinutes(29)), HasSubstr("29 minutes"));
}
