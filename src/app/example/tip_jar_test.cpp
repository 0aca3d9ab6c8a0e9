/*
 * Plays the jar inside a whole test game and holds the guide to the example's sources. TipJarGame
 * adds installers before Start(), which register the view, lend the jar its record and settings,
 * and start the controller. The record belongs to the fixture, so it outlives each map.
 */
#include <gmock/gmock.h>

#include "app/example/tip_jar_controller.h"
#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "base/files.h"
#include "config/testing/fixed_settings.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

// The jar is no part of the game: this plays its door, its text and its lines in shared files.
class TipJarGame : public TestGame {
 public:
  TipJarGame() {
    WriteAsset("Texts/en/tip_jar.json", R"({"Main/tip_jar_tips": "Tips: {0}"})");
    installers.application.push_back(
        [](Scope& app) { app.Get<Templates>().Register<TipJarView>("TipJarView"); });
    installers.map.uiControllers.push_back([this](Scope& map) {
      map.Add<TipJar>().WithExisting(data_).WithExisting<ISettings<TipJarSettings>>(settings_);
      RegisterComponentInResources<TipJarView>(map, "Demo/TipJar",
                                               map.Get<PersistentUIView>().LeftBadgesContainer());
      map.Add<TipJarController>();
      map.Get<TipJarController>().Initialize();
    });
  }
  // The map refers to data_ and settings_, which die before the base class does, so the game has
  // to close here.
  ~TipJarGame() { Close(); }

 private:
  TipJarData data_;
  FixedSettings<TipJarSettings> settings_{
      {.price = 20, .present = {.currencyReward = {{CurrencyType::Soft, 30}}}}};
};

}  // namespace

TEST(TipJar, SaysThanksForTheFirstTipOfADay) {
  TipJarGame game;
  game.Start();
  game.journey.Wait(3);  // until it has become light
  for (int tap = 0; tap < 2; ++tap) game.journey.Press("tip");
  game.Film("tip", 8, 12);
  // Two tips at 20 take 40 gems and leave 10; the present of 30 coins comes once.
  EXPECT_EQ(HudMoves(game).Counter("gems"), "10");
  EXPECT_EQ(HudMoves(game).Counter("coins"), "30");
  game.Close();  // or Kill()
  game.clock.Advance(TimeSpan::FromDays(1));
  game.Start();
  // The count survives the restart, while the day that passed brings the present back.
  EXPECT_EQ(game.journey.Label("tips"), "Tips: 2");
  EXPECT_TRUE(game.journey.IsShown("present"));
}

TEST(FeatureGuide, ShowsTheExampleAsItIs) {
  const std::string guide = ReadFile("docs/feature.md").value();
  const auto from = [](const std::string& file, const char* start) {
    const std::string text = ReadFile(file).value();
    return text.substr(text.find(start));
  };
  // Compares from the first match to the file's end, so a change to the example needs the same one
  // in the guide.
  EXPECT_THAT(guide, testing::HasSubstr(from("src/app/example/tip_jar.h", "#include")));
  EXPECT_THAT(guide, testing::HasSubstr(from("src/app/example/tip_jar_controller.h", "class")));
  EXPECT_THAT(guide, testing::HasSubstr(from("assets/Demo/TipJar.xml", "<")));
}
