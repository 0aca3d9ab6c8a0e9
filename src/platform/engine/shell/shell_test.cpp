/*
 * Checks the shell's pausing, closing, pacing and input by feeding it window events and letting
 * frames pass. With Step the seconds are made up and cost no waiting, while Run uses the real
 * clock. Each test makes its own shell: without a display, with a hidden picture, or with an SDL
 * window of the dummy driver.
 */
#include "platform/engine/shell/shell.h"

#include <SDL.h>
#include <gmock/gmock.h>

#include <chrono>
#include <cstdlib>
#include <thread>

#include "platform/engine/shell/sdl_window.h"

using testing::ElementsAre;

namespace {

WindowEvent Told(WindowEvent::Kind kind) { return {kind}; }

ShellSettings InAnUnseenWindow() {
  // Set before the shell makes its window, because SDL reads it when its video starts.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  ShellSettings settings;
  settings.assetFolders = {"build/assets"};
  settings.device.cacheFolder = "build/cache";
  settings.display = ShellSettings::Display::Window;
  settings.size = {270, 480};
  return settings;
}

}  // namespace

TEST(Shell, InTheBackgroundGameTimeStandsButMainThreadCallbacksRun) {
  Shell shell({});
  Engine& engine = shell.GetEngine();
  std::vector<bool> pauses;
  const Subscription subscription =
      shell.OnPause.Subscribe([&](bool isPaused) { pauses.push_back(isPaused); });
  shell.Step(1);
  shell.Handle(Told(WindowEvent::Kind::Minimised));
  EXPECT_TRUE(shell.IsPaused());

  // As a save does it: a worker needs the main thread before it can finish.
  bool isSaved = false;
  // The worker waits in Get until the main thread runs the task, which happens in the frames
  // below. The loop would not end if a paused shell skipped them.
  const Task<> save =
      engine.workers.Run([&] { engine.mainThread.ScheduleTask([&] { isSaved = true; }).Get(); });
  while (!save.IsDone()) {
    shell.Step(0.01);
    std::this_thread::yield();
  }
  EXPECT_TRUE(isSaved);
  EXPECT_DOUBLE_EQ(engine.clock.Time(), 1);
  EXPECT_GT(engine.clock.RealTime(), 1);

  shell.Handle(Told(WindowEvent::Kind::Restored));
  shell.Step(1);
  EXPECT_DOUBLE_EQ(engine.clock.Time(), 2);
  EXPECT_THAT(pauses, ElementsAre(true, false));
}

TEST(Shell, AsksBeforeItClosesAndWaitsForThoseWhoWrite) {
  Shell shell({});
  bool refuses = true;
  int quits = 0;
  CloseRequest::Hold saving;
  const Subscription asked = shell.OnCloseAsked.Subscribe([&](CloseRequest& request) {
    if (refuses) return request.Refuse();
    saving = request.HoldBack("the save");
  });
  const Subscription quitting = shell.OnQuitting.Subscribe([&] { ++quits; });

  shell.Handle(Told(WindowEvent::Kind::CloseAsked));
  shell.Step();
  EXPECT_FALSE(shell.IsClosing());
  EXPECT_FALSE(shell.IsPaused());

  refuses = false;
  shell.Handle(Told(WindowEvent::Kind::CloseAsked));
  // The window comes back while the game closes, which must not end the pause.
  shell.Handle(Told(WindowEvent::Kind::Restored));
  // One second in all, far below the 10 that a close waits at most, so it is the hold that keeps
  // the game open.
  for (int i = 0; i < 60; ++i) shell.Step();
  EXPECT_TRUE(shell.IsPaused());
  EXPECT_FALSE(shell.IsClosed());
  saving.reset();
  shell.Step();
  EXPECT_TRUE(shell.IsClosed());
  EXPECT_EQ(quits, 1);
}

TEST(Shell, ClosesInTheEndWhoeverHoldsItBack) {
  Shell shell({});
  CloseRequest::Hold forgotten;
  const Subscription asked = shell.OnCloseAsked.Subscribe(
      [&](CloseRequest& request) { forgotten = request.HoldBack("a forgotten hold"); });
  shell.Close();
  // 9 seconds are below the limit of 10, and the 2 that follow make 11. The hold is kept all the
  // while.
  shell.Step(9);
  EXPECT_FALSE(shell.IsClosed());
  shell.Step(2);
  EXPECT_TRUE(shell.IsClosed());
}

TEST(Shell, CountsALateFrameAsAShortOne) {
  Shell shell({});
  Engine& engine = shell.GetEngine();
  CoroutineRunner runner(engine.routines, "test");
  // The shell comes as a parameter, not a capture: the lambda is a temporary, and its captures
  // would be gone when the coroutine resumes.
  runner.StartCoroutine([](Shell& ran) -> Routine {
    co_await WaitFrames(5);
    std::this_thread::sleep_for(std::chrono::milliseconds(360));
    co_await NextFrame();
    ran.Close();
  }(shell));
  shell.Run();
  EXPECT_GE(engine.clock.RealTime(), 0.36 + 5.0 / 60);  // and it keeps its pace
  // Of the 0.36 seconds slept the game gets at most 0.33, so it falls behind by 0.03 or more.
  EXPECT_LE(engine.clock.Time(), engine.clock.RealTime() - 0.03);
}

TEST(Shell, HearsOnePressOfEachBackKeyAndNoneBesideTheScreen) {
  ShellSettings settings;
  settings.assetFolders = {"build/assets"};
  settings.device.cacheFolder = "build/cache";
  settings.display = ShellSettings::Display::Hidden;
  settings.size = {1000, 960};  // 230 pixels free on both sides
  Shell shell(settings);
  Input& input = shell.GetEngine().input;
  int backs = 0;
  int others = 0;
  const Subscription back = input.OnBack.Subscribe([&] { ++backs; });
  const Subscription other = input.OnKey.Subscribe([&](InputKey) { ++others; });

  WindowEvent event = Told(WindowEvent::Kind::KeyDown);
  // One press and two repeats: Escape counts once, Backspace three times.
  for (const bool isHeld : {false, true, true}) {
    event.repeated = isHeld;
    for (const Key key : {Key::Escape, Key::Backspace}) {
      event.key = key;
      shell.Handle(event);
    }
  }
  WindowEvent press = Told(WindowEvent::Kind::PointerDown);
  press.at = {229, 500};
  shell.Handle(press);
  shell.Step();
  EXPECT_EQ(backs, 1);
  EXPECT_EQ(others, 3);
  EXPECT_TRUE(input.Fingers().empty());
  press.at = {230, 500};
  shell.Handle(press);
  shell.Step();
  EXPECT_EQ(input.Fingers().size(), 1u);
}

// This display cannot take a window away.
TEST(Shell, WhoLeavesWhereNoWindowCanGoClosesTheGame) {
  using Kind = WindowEvent::Kind;
  // Half a second is within the limit of 1, and 0.6 more goes past it. Being minimised or out of
  // focus counts as gone, while a resize does not, so that round ends in a close.
  for (const Kind told : {Kind::Minimised, Kind::FocusLost, Kind::Resized}) {
    Shell shell(InAnUnseenWindow());
    shell.Step();
    shell.Minimise();
    shell.Step(0.5);
    EXPECT_FALSE(shell.IsClosing());
    shell.Handle(Told(told));
    shell.Step(0.6);
    EXPECT_EQ(shell.IsClosing(), told == Kind::Resized);
  }
}

TEST(Shell, HandsOnWhatHappensToItsWindow) {
  Shell shell(InAnUnseenWindow());
  shell.Step();

  SDL_Event press = {};
  press.type = SDL_MOUSEBUTTONDOWN;
  press.button.button = SDL_BUTTON_LEFT;
  // The middle of the 270 by 480 window, which becomes 540, 960 on the screen, four times as much.
  press.button.x = 135;
  press.button.y = 240;
  SDL_PushEvent(&press);
  shell.Step();
  EXPECT_TRUE(shell.GetEngine().input.Pointer());
  EXPECT_EQ(shell.GetEngine().input.PointerPlace(), (Vec2{540, 960}));

  SDL_Event quit = {};
  quit.type = SDL_QUIT;
  SDL_PushEvent(&quit);
  // Returns when the game is closed, so the quit event has to get through PollEvents and Handle to
  // Close.
  shell.Run();
  EXPECT_TRUE(shell.IsClosed());
}
