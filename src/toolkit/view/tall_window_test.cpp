/*
 * Opens windows of several shapes and checks how much of the game they show, where a bar in the
 * safe area ends up and which taps arrive. WindowOf sets up a shell with a page and a bar, counts
 * taps on both, and steps the shell by hand.
 */
#include <SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>

#include "platform/engine/input/button.h"
#include "platform/engine/shell/sdl_window.h"
#include "platform/engine/shell/shell.h"
#include "toolkit/view/safe_area.h"

namespace {

// A page that covers the screen, and a bar at its upper edge.
struct WindowOf {
  explicit WindowOf(Vec2Int size, ShellSettings::Display display = ShellSettings::Display::Hidden)
      : shell({.assetFolders = {"assets", "build/assets"}, .display = display, .size = size}) {
    Object& root = shell.GetEngine().stage.Root();
    Object& page = root.AddChild("page");
    page.anchorMax = {1, 1};
    listening += page.Add<Button>().OnClick.Subscribe([this] { ++pageTaps; });
    bar = root.AddChild("bar");
    bar->at = {540, 60};
    bar->size = {1080, 80};
    listening += bar->Add<Button>().OnClick.Subscribe([this] { ++barTaps; });
    bar->Add<KeepInsideSafeArea>().settings = SafeAreaSettings::MoveDownwards;
    // Gives the bar a few frames to be moved before its place is read.
    for (int i = 0; i < 3; ++i) shell.Step();
  }
  void Tap(Vec2 pixel) {
    // Press and release each get a step of their own, so that they are handled in separate frames.
    for (const auto kind : {WindowEvent::Kind::PointerDown, WindowEvent::Kind::PointerUp}) {
      shell.Handle({.kind = kind, .at = pixel});
      shell.Step();
    }
  }

  // The shell is declared first and so destroyed last, after the subscriptions to its buttons.
  Shell shell;
  Ref<Object> bar;
  int pageTaps = 0;
  int barTaps = 0;
  Subscriptions listening;
};

}  // namespace

TEST(TallWindow, ShowsMoreOfTheGameAndTakesTouchesThere) {
  struct Case {
    Vec2Int size;
    float beyond;
    float barTop;
  };
  // At 540 wide, a pixel is 2 units. A height of 1080 shows 2160, which is 240 more than 1920, so
  // 120 at each end, and the bar's top moves from 20 to -100. A height of 1300 would give 340 at
  // each end but stops at 240.
  const Case cases[] = {{{540, 960}, 0, 20},
                        {{540, 1080}, 120, -100},
                        {{540, 1200}, 240, -220},
                        {{540, 1300}, 240, -220},  // the rest is backdrop
                        {{960, 960}, 0, 20}};
  for (const Case& each : cases) {
    WindowOf window(each.size);
    const Rect seen = window.shell.GetEngine().stage.Seen();
    EXPECT_EQ(seen, Rect(0, -each.beyond, 1080, 1920 + 2 * each.beyond)) << each.size.y;
    EXPECT_EQ(window.bar->WorldRect().Top(), each.barTop) << each.size.y;
  }

  // 2400 units fill 1200 of the 1300 pixels, which leaves 50 of backdrop at each end. The bar
  // covers pixels 60 to 100, so 55 and 1240 hit the page, while 40 and 1260 hit the backdrop.
  WindowOf tall({540, 1300});
  tall.Tap({270, 80});
  EXPECT_EQ(tall.barTaps, 1);
  tall.Tap({270, 55});
  tall.Tap({270, 1240});
  EXPECT_EQ(tall.pageTaps, 2) << "what covers the screen is touched beyond it";
  tall.Tap({270, 1260});
  tall.Tap({270, 40});
  EXPECT_EQ(tall.pageTaps, 2) << "the backdrop";
}

TEST(TallWindow, WhatStandsAtItsEdgeFollowsWhenItIsPulled) {
  // Must be set before the shell opens its window, so that no real display is needed.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  WindowOf window({270, 480}, ShellSettings::Display::Window);
  SDL_Window* pulled = nullptr;
  // The shell does not hand out its window here, so it is looked up by trying SDL's ids.
  for (Uint32 id = 1; !pulled && id < 100; ++id) pulled = SDL_GetWindowFromID(id);
  ASSERT_TRUE(pulled);
  EXPECT_EQ(window.bar->WorldRect().Top(), 20);
  // At 270 wide, a pixel is 4 units: 600 pixels show 2400, so 240 more at each end. The last
  // height is the first one again and must bring the bar back to 20.
  for (const auto& [height, top] : {std::pair{600, -220}, {540, -100}, {480, 20}}) {
    SDL_SetWindowSize(pulled, 270, height);
    for (int i = 0; i < 3; ++i) window.shell.Step();
    EXPECT_EQ(window.bar->WorldRect().Top(), top) << height;
  }
}
