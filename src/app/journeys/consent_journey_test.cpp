/*
 * Checks the two screens that ask for consent in a running game: the privacy page, which holds up
 * the start until it is agreed to, and the tracking explanation, which can be opened from the
 * debug panel. The page addresses are written before the first start, because they decide whether
 * the page comes.
 */
#include <gmock/gmock.h>

#include "ads/app_tracking_transparency_model.h"
#include "app/testing/test_game.h"
#include "app/view/privacy_consent_ui.h"
#include "devtools/debug_panel.h"

namespace {

// Presses the first option of that name in any category. An unknown name fails the test, so a
// renamed row can't go unnoticed.
void PressOption(TestGame& game, std::string_view name) {
  for (const auto& category : game.Get<DebugPanelModel>().Categories()) {
    for (const DebugOption* option : category.options) {
      if (option->name == name) return option->press();
    }
  }
  FAIL() << name;
}

class ConsentJourney : public testing::Test {
 protected:
  TestGame game;
};

TEST_F(ConsentJourney, ABuildWithBothPagesAsksUntilSomebodyAgrees) {
  game.WriteAsset("Settings/application.json", R"({"privacyPage": "https://game.test/privacy",
      "termsPage": "http://game.test/terms"})");
  const auto isAsked = [this] { return game.journey.IsShown("PrivacyConsentUI"); };
  for (int start = 0; start < 2; ++start) {
    game.journey.Start();
    ASSERT_TRUE(game.WaitUntil(isAsked));
    game.journey.Wait(15);  // he reads
    EXPECT_TRUE(isAsked());
    // Killed without an answer, so the second start has to ask again; that page stays open for the
    // press below.
    if (start == 0) game.Kill();
  }
  game.Shot("privacy-consent");
  // A second request while the page is already open. One press on agree must finish this one too.
  const Task<> second = PrivacyConsentUI::Show(game.root->GetScope());
  game.journey.Press("agree");
  EXPECT_TRUE(second.IsDone());
  EXPECT_TRUE(game.WaitUntil([this] { return game.IsPlaying(); }));
  game.Kill();
  game.Start();
  EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST_F(ConsentJourney, TheFormOfTheAdNetworkOpensFromTheDebugPanel) {
  game.Start();
  game.journey.Wait(2.5);
  PressOption(game, "ShowCMPForm");
  game.journey.Wait(0.6);
  game.Shot("consent-form");
  EXPECT_THAT(game.journey.Label("AppTrackingTransparencyUIView/description"),
              testing::StartsWith("Duskward: "));
  game.journey.Press("AppTrackingTransparencyUIView/button");
  game.journey.Wait(0.6);
  EXPECT_FALSE(game.journey.IsShown("AppTrackingTransparencyUIView"));
}

TEST_F(ConsentJourney, TheExplanationComesOnlyWhereTheSettingsSaySo) {
  game.Start();
  game.Get<AppTrackingTransparencyModel>().AskForPermission();
  EXPECT_FALSE(game.journey.IsShown("AppTrackingTransparencyUIView"));
}

}  // namespace
