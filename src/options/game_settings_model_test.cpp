#include "options/game_settings_model.h"

#include <gmock/gmock.h>

#include "base/json_value.h"
#include "base/testing/temporary_folder.h"
#include "options/addresses.h"
#include "persistence/testing/save_machine.h"
#include "platform/engine/engine.h"
#include "toolkit/testing/quiet_application.h"
#include "toolkit/time_formatter.h"
#include "toolkit/view/localization.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Keeps the last URL instead of opening it, and a fixed version, so the feedback mail can be
// compared.
struct TestApplication : QuietApplication {
  std::string openedUrl;
  std::string Version() const override { return "1.30.0"; }
  void OpenURL(const std::string& url) override { openedUrl = url; }
};

struct TestDisplay : IDisplay {
  DisplaySettings settings;
  void Apply(const DisplaySettings& applied) override { settings = applied; }
};

// Writes one small text file per language. The minute unit carries the language code, so a
// formatted time tells which file it was read from.
struct TestTexts : TemporaryFolder {
  TestTexts() {
    for (const std::string language : {"en", "pt", "ja"}) {
      Write("Texts/" + language + "/main.json",
            R"({"Generic/time_format_minute": "m-)" + language + "\"}");
    }
  }
};

// The members are built from top to bottom and lean on earlier ones: the machine on its folder,
// the engine on the assets, the texts on the engine.
class GameSettingsModelTest : public testing::Test {
 protected:
  GameSettingsModelTest() { machine.Start(); }

  std::unique_ptr<GameSettingsModel> Open(const std::string& deviceLanguage = "English") {
    return std::make_unique<GameSettingsModel>(machine.persistence, texts, timeFormatter,
                                               application, display, addresses, deviceLanguage);
  }
  std::string FirstFont() const { return texts.FallbackFonts().front(); }
  std::string Stored() const { return machine.preferences.GetString("Settings"); }

  TestTexts assets;
  TemporaryFolder folder;
  SaveMachine machine{folder.Path()};
  Engine engine{{assets.Path()}};
  LocalizationProvider texts{engine.resources, engine.stage};
  TimeFormatter timeFormatter{{}};
  TestApplication application;
  TestDisplay display;
  const Addresses addresses = {.supportMail = "help@game.test"};
};

}  // namespace

TEST_F(GameSettingsModelTest, ChoosingAnotherLanguageSavesAnnouncesAndReloads) {
  const auto settings = Open("Japanese");
  EXPECT_EQ(settings->ActiveLanguage(), "ja");
  EXPECT_EQ(FirstFont(), kJapaneseFont);
  // The device's language is used at once but not stored by opening alone.
  EXPECT_EQ(Stored(), "");

  std::vector<std::string> happened;
  const Subscription saved = machine.persistence.OnFlush.Subscribe([&](bool) {
    // Only the first flush is noted, because the test flushes once more below.
    if (happened.empty()) happened.push_back("saved");
  });
  const Subscription changed = settings->OnLanguageChange.Subscribe([&] {
    // Formats a time inside the listener, which shows that the unit names are already the new ones
    // when the event comes.
    happened.push_back("announced " + timeFormatter.FormatSingleUnit(TimeSpan::FromMinutes(5)));
  });
  settings->SetReload([&] { happened.push_back("reloaded"); });
  settings->ChangeLanguage("pt-BR");
  machine.Wait(machine.persistence.Flush(false));  // comes after the other one
  machine.mainThread.Drain();
  // The order matters: a reload must come last, after the language is stored and announced.
  // "5m-pt" is five minutes with the unit from the pt file, which also serves pt-BR.
  EXPECT_THAT(happened, ElementsAre("saved", HasSubstr("5m-pt"), "reloaded"));
  // For Portuguese the Japanese font has gone to the end of the list, so another one is first.
  EXPECT_EQ(FirstFont(), "Jua");
  // The stored choice wins over the device's language.
  EXPECT_EQ(Open("Japanese")->ActiveLanguage(), "pt-BR");
}

TEST_F(GameSettingsModelTest, TheFirstLanguageIsTheDevicesIfTheGameSpeaksIt) {
  const struct {
    const char* device;
    const char* language;
  } cases[] = {{"English (United Kingdom)", "en-US"},
               {"Portuguese", "pt-BR"},
               {"Klingon", "en-US"},
               {"German", "de-DE"}};  // it reads English until it has texts
  // Nothing is stored between these rounds, so each model chooses by its device alone.
  for (const auto& [device, language] : cases) EXPECT_EQ(Open(device)->ActiveLanguage(), language);
  // A stored code that the game has no texts for: the active language falls back, while the stored
  // one stays as it is.
  machine.preferences.SetString("Settings", R"({"ActiveLanguage":"tlh"})");
  const auto settings = Open();
  EXPECT_EQ(settings->ActiveLanguage(), "en-US");
  settings->ToggleSound(true);
  EXPECT_THAT(Stored(), HasSubstr("tlh"));  // it may speak it again
  // Names are matched by the part before the dash, so pt-PT finds the entry of pt-BR.
  EXPECT_EQ(Languages::GetLanguageName("pt-PT"), "Portuguese");
  EXPECT_EQ(Languages::GetLanguageName("tlh"), "");
}

TEST_F(GameSettingsModelTest, OptionsAreStoredWholeAndAnnouncedEachTime) {
  const auto settings = Open();
  EXPECT_EQ(display.settings, (DisplaySettings{true, 120, 1}));
  std::vector<bool> heard;
  const Subscription changed =
      settings->OnSoundChange.Subscribe([&](bool isActive) { heard.push_back(isActive); });
  settings->SaveConnectedPlatform(AuthPlatform::PlayGames);
  // Linking an account changes the data only in memory; the toggle below writes it along with the
  // rest.
  EXPECT_EQ(Stored(), "");
  settings->ToggleSound(true);
  settings->ToggleSound(false);
  // Sound is on from the start, yet switching it on is announced too.
  EXPECT_THAT(heard, ElementsAre(true, false));
  EXPECT_EQ(Stored(),
            R"({"IsNotificationActive":true,"IsSoundActive":false,"IsMusicActive":true,)"
            R"("IsBoardEffectsEnabled":true,"ActiveLanguage":"en-US","PlatformAutoLogin":true,)"
            R"("ConnectedPlatforms":[4],"IsHapticsEnabled":true})");

  const auto reopened = Open();
  EXPECT_FALSE(reopened->IsSoundActive());
  EXPECT_TRUE(reopened->ConnectedPlatforms().Contains(AuthPlatform::PlayGames));
  // A stored object without the other fields: they read as false, not as the defaults of a new
  // player.
  machine.preferences.SetString("Settings", R"({"IsSoundActive":true})");
  EXPECT_FALSE(Open()->IsHapticsActive());
}

TEST_F(GameSettingsModelTest, FeedbackTellsWhatTheSupportNeeds) {
  const auto settings = Open();
  settings->SetUserId([] { return "user7"; });
  settings->SendFeedback();
  // The mail's subject and body are percent-encoded: %0A is a line break, %20 a space, %3A a
  // colon, %5B and %5D the square brackets.
  EXPECT_THAT(application.openedUrl,
              testing::AllOf(testing::StartsWith("mailto:help@game.test?"),
                             HasSubstr("%5BDuskward%5D%20Feedback"),
                             HasSubstr("body=%0A%0AVersion%3A%201.30.0%0ADevice%3A%20"),
                             HasSubstr("%0ALanguage%3A%20en-US%0AGameId%3A%20user7%0A")));
}
