/*
 * Plays a tiny game with a Journey to show that closing keeps progress and killing loses it, and
 * that presses, names and screenshots behave. The fixture writes the game's screen to a temporary
 * folder, which also holds its data, so one run of the game finds what the run before has left
 * there. WoodGame counts taps and hands the count to the preferences when it is paused.
 */
#include "platform/engine/shell/journey.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "base/error.h"
#include "base/testing/temporary_folder.h"
#include "platform/engine/input/button.h"
#include "platform/engine/text/text.h"

namespace {

// Tap the button for wood. It is kept whenever the game goes to the background.
class WoodGame {
 public:
  explicit WoodGame(Engine& engine)
      : engine_(engine),
        screen_(engine.templates.Create("Wood", engine.scenes.Active())),
        wood_(engine.device.GetPreferences().GetInt("wood")) {
    // Puts the loaded count on the screen at once; the 0 in the template would otherwise stay
    // until the first tap.
    Show();
    subscriptions_ += screen_.Find("chop")->Get<Button>()->OnClick.Subscribe([this] {
      ++wood_;
      Show();
    });
    subscriptions_ += engine.scope.Get<Shell>().OnPause.Subscribe([this](bool isPaused) {
      if (isPaused) engine_.device.GetPreferences().SetInt("wood", wood_);
    });
  }
  // Writes even when the journey kills the game, which is what puts Kill to the test: it has to
  // undo this.
  ~WoodGame() { engine_.device.GetPreferences().Save(); }

 private:
  void Show() { screen_.Find("amount")->Get<Text>()->SetText(std::to_string(wood_)); }

  Engine& engine_;
  Object& screen_;
  int wood_;
  // Declared last and so destroyed first: the handlers hold this and must not outlive the other
  // members.
  Subscriptions subscriptions_;
};

class JourneyTest : public testing::Test {
 protected:
  JourneyTest() {
    // "lid" lies at the same place as "hidden", is larger and comes later, so it takes the touches
    // meant for the other.
    folder.Write("Wood.xml", R"(
      <Object size="1080 1920" pivot="0 0">
        <Text id="amount" at="540 300">0</Text>
        <Button id="chop" at="540 900" size="300 110"/>
        <Button id="hidden" at="100 100" size="50 50"/>
        <Button id="lid" at="100 100" size="90 90"/>
      </Object>)");
    // A relative target would be looked up from the folder of the link, so it is made absolute.
    // The path counts from the working folder, in which the tests must therefore be started.
    std::filesystem::create_directory_symlink(std::filesystem::absolute("build/assets/Fonts"),
                                              folder.Path("Fonts"));
    settings.assetFolders = {folder.Path(), "assets"};
    settings.device.dataFolder = folder.Path("data");
    settings.device.cacheFolder = folder.Path("cache");
    // Screenshots need a painter, so there is a display, only not a visible one.
    settings.display = ShellSettings::Display::Hidden;
  }

  const TemporaryFolder folder;
  ShellSettings settings;
};

}  // namespace

TEST_F(JourneyTest, GoesThroughCloseAndKill) {
  Journey journey(settings, [](Engine& engine) { return std::make_shared<WoodGame>(engine); });
  journey.Start();
  for (int i = 0; i < 3; ++i) journey.Press("chop");
  EXPECT_EQ(journey.Label("amount"), "3");
  EXPECT_TRUE(journey.Close());

  journey.Start();
  EXPECT_EQ(journey.Label("amount"), "3");
  // The fourth tap is in no file when the game is killed, and neither is the 100 set below. So the
  // next start must show 3 again, from the close before.
  journey.Press("chop");
  journey.GetEngine().device.GetPreferences().SetInt("wood", 100);  // reaches no disk
  journey.Kill();

  journey.Start();
  EXPECT_EQ(journey.Label("amount"), "3");

  // It is there and active but covered, while "nowhere" does not exist; both throw.
  EXPECT_THROW(journey.Press("hidden"), Error);
  EXPECT_THROW(journey.Press("nowhere"), Error);
  // Both objects are shown, but "amount" is a sibling of "chop" and not below it.
  EXPECT_FALSE(journey.IsShown("chop/amount"));

  journey.Screenshot(folder.Path("picture.png"));
  EXPECT_GT(std::filesystem::file_size(folder.Path("picture.png")), 1000u);

  // Without the number the picture has to differ from the first one.
  journey.Find("amount").SetActive(false);
  journey.Screenshot(folder.Path("empty.png"));  // nothing of the frame before is left
  EXPECT_TRUE(folder.Read("empty.png") != folder.Read("picture.png"));
}
