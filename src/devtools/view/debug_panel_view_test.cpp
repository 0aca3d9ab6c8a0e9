/*
 * Tests the panel through a hidden shell: events go in by Handle, Step runs a frame, and the
 * results are read from the panel model, the registered options and a button that counts the taps
 * reaching the game. The tests register their options and open the panel with F1. TapUntil then
 * finds the controls by trying one height after another, so no test needs to know the layout of
 * the lines.
 */
#include "devtools/view/debug_panel_view.h"

#include <gtest/gtest.h>

#include <functional>

#include "base/feature.h"
#include "devtools/debug_panel.h"
#include "options/developer_global_settings.h"
#include "platform/engine/input/button.h"
#include "platform/engine/shell/sdl_window.h"
#include "platform/engine/shell/shell.h"

Feature DevtoolsDoor();

namespace {

using Kind = WindowEvent::Kind;

constexpr Vec2Int kWindow{360, 640};

// A game whose whole screen is one button.
class DebugPanelViewTest : public testing::Test {
 protected:
  DebugPanelViewTest() {
    engine.scope.Add<PlayerPrefs>().As<IPlayerPrefs>();
    // Comes before the devtools are installed, so that they start with a player already known as a
    // developer.
    DeveloperGlobalSettings(engine.scope.Get<IPlayerPrefs>()).SetWasRegisteredAsADeveloper(true);
    DevtoolsDoor().application(engine.scope);
    // Only constructs the view, which connects itself to the shell.
    engine.scope.Get<DebugPanelView>();

    Object& screen = engine.stage.Root().AddChild("screen");
    screen.anchorMax = {1, 1};
    taps = screen.Add<Button>().OnClick.Subscribe([this] { ++gameTaps; });
    shell.Step();
  }

  // A frame after each event lets the panel see press and release apart.
  void Finger(Kind kind, Vec2 at, int finger = 0) {
    shell.Handle({.kind = kind, .finger = finger, .at = at});
    shell.Step();
  }
  void Tap(Vec2 at) {
    Finger(Kind::PointerDown, at);
    Finger(Kind::PointerUp, at);
  }
  void Press(Key key) {
    shell.Handle({.kind = Kind::KeyDown, .key = key});
    shell.Step();
    shell.Handle({.kind = Kind::KeyUp, .key = key});
    shell.Step();
  }
  // Wherever the control stands: tries the panel from its lower end to its first line.
  bool TapUntil(const std::function<bool()>& isDone) {
    // Tries 635, 610 and so on up to 210, which stays clear of the title bar at the panel's top,
    // 160. The x of 252 is in the right half, where values have their controls. Stopping at the
    // first success keeps a control from being used twice.
    for (float y = kWindow.y - 5; y > kWindow.y * 0.3f; y -= 25) {
      Tap({kWindow.x * 0.7f, y});
      if (isDone()) return true;
    }
    return false;
  }

  Shell shell{{.assetFolders = {"assets", "build/assets"},
               .display = ShellSettings::Display::Hidden,
               .size = kWindow}};
  Engine& engine = shell.GetEngine();
  Subscription taps;
  int gameTaps = 0;
};

}  // namespace

TEST_F(DebugPanelViewTest, OpensForDevelopersOnlyAndThenKeepsAllFingers) {
  auto& panel = engine.scope.Get<DebugPanelModel>();
  int presses = 0;
  DebugOptions options("Gameplay");
  options.AddButton("Press me", [&] { ++presses; });
  auto hold = engine.scope.Get<IDebugOptionRegistry>().Add(std::move(options));

  Tap({200, 400});
  EXPECT_EQ(gameTaps, 1);
  // With the trigger off, F1 must do nothing.
  panel.SetTriggerEnabled(false);
  Press(Key::F1);
  EXPECT_FALSE(panel.IsOpen());
  panel.SetTriggerEnabled(true);

  // The finger that lies on the game meanwhile is lifted there.
  Finger(Kind::PointerDown, {200, 400});
  Press(Key::F1);
  EXPECT_TRUE(panel.IsOpen());
  Finger(Kind::PointerUp, {200, 400});
  // The tap began before the panel opened, so the game still counts it.
  EXPECT_EQ(gameTaps, 2);

  EXPECT_TRUE(TapUntil([&] { return presses > 0; }));
  EXPECT_EQ(presses, 1);
  // A height of 50 is above the panel's top at 160, yet the game gets no tap while the panel is
  // open.
  Tap({200, 50});  // beside the panel
  EXPECT_EQ(gameTaps, 2);

  Press(Key::F1);
  Tap({200, 400});
  EXPECT_EQ(gameTaps, 3);
  // Fingers 0 and 1 go to the game; finger 2, the third one down, opens the panel.
  for (int finger = 0; finger < 3; ++finger) Finger(Kind::PointerDown, {100, 100}, finger);
  EXPECT_TRUE(panel.IsOpen());
}

TEST_F(DebugPanelViewTest, ATypedValueReachesTheGameWhenTheFieldIsLeft) {
  std::string name = "Ann";
  int changes = 0;
  DebugOptions options("Player");
  options.AddValue<std::string>(
      "Name", [&] { return name; }, [&](std::string to) { ++changes, name = std::move(to); });
  const auto hold = engine.scope.Get<IDebugOptionRegistry>().Add(std::move(options));
  Press(Key::F1);

  // Runs after every tap, also when no field was hit; the typed letters then go nowhere.
  const auto type = [&] {
    shell.Handle({.kind = Kind::Text, .text = "a"});
    shell.Handle({.kind = Kind::Text, .text = "b"});
    shell.Step();
    // The letters are in the field by now, but the game must not hear of them before Enter leaves
    // it.
    EXPECT_EQ(changes, 0);
    Press(Key::Enter);
    return changes > 0;
  };
  EXPECT_TRUE(TapUntil(type));
  EXPECT_EQ(changes, 1);
  // The tap lands to the right of the short name, so the letters are appended at its end.
  EXPECT_EQ(name, "Annab");
}

TEST_F(DebugPanelViewTest, WhoTapsANumberTypesAnotherOne) {
  int gems = 0;
  DebugOptions options("Player");
  options.AddValue<int>(
      "Gems", [&] { return gems; }, [&](int to) { gems = to; });
  const auto hold = engine.scope.Get<IDebugOptionRegistry>().Add(std::move(options));
  Press(Key::F1);
  EXPECT_TRUE(TapUntil([&] {
    shell.Handle({.kind = Kind::Text, .text = "40"});
    shell.Step();
    Press(Key::Enter);
    return gems != 0;
  }));
  // Tapping a number selects all of it, so 40 replaces the 0 instead of being added to its digits.
  EXPECT_EQ(gems, 40);
}

TEST_F(DebugPanelViewTest, TheSearchTakesNoNoticeOfBlanks) {
  std::string pressed;
  std::vector<IDebugOptionRegistry::Hold> holds;
  // Four categories are one more than the panel shows without a search field. Their buttons share
  // one label, so only the category's name can tell them apart.
  for (const char* category : {"Board", "LiveOps", "Quests", "Saves"}) {
    DebugOptions options(category);
    options.AddButton("Start", [&pressed, category] { pressed += category; });
    holds.push_back(engine.scope.Get<IDebugOptionRegistry>().Add(std::move(options)));
  }
  Press(Key::F1);
  // At 200, which is 40 below the panel's top, the tap hits the search field under the title bar.
  Tap({kWindow.x * 0.5f, kWindow.y * 0.25f + 40});
  shell.Handle({.kind = Kind::Text, .text = "live ops"});
  shell.Step();
  EXPECT_TRUE(TapUntil([&] { return !pressed.empty(); }));
  EXPECT_EQ(pressed, "LiveOps");
}

TEST_F(DebugPanelViewTest, AButtonMayTakeTheWholePanelAway) {
  auto& registry = engine.scope.Get<IDebugOptionRegistry>();
  IDebugOptionRegistry::Hold hold;
  int presses = 0;
  DebugOptions options("Game");
  options.AddButton("Reload", [&] {
    // Removes the very option whose act is running. The view runs a copy of the act, so the lines
    // after this one still work.
    hold.reset();
    ++presses;
  });
  options.AddValue<int>("Energy", [&] { return presses; });
  hold = registry.Add(std::move(options));
  Press(Key::F1);
  EXPECT_TRUE(TapUntil([&] { return presses > 0; }));
  // One more frame has to be built without the option, and must not press again.
  shell.Step();
  EXPECT_EQ(presses, 1);
}
