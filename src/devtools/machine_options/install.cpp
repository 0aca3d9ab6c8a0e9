/*
 * Builds five groups of debug rows for the device and the display: language, haptics, frame rates,
 * a benchmark and system settings. AddMachineRows calls one function for each group, and each
 * fills its own DebugOptions and gives it to MapOptions. The callbacks keep references to the map
 * scope or the shell and do their work when a row is read or pressed. There may be no window, so
 * the functions that need one check for it first.
 */
#include <SDL.h>

#include <algorithm>

#include "base/feature.h"
#include "devtools/map_options.h"
#include "devtools/vitals/game_vitals_manager_model.h"
#include "map/view/map_view.h"
#include "options/game_settings_model.h"
#include "platform/engine/motion/bursts.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/shell/sdl_window.h"
#include "platform/engine/shell/shell.h"
#include "toolkit/haptics.h"
#include "toolkit/view/fps_counter.h"
#include "ui/view/persistent_ui_view.h"

namespace {

constexpr int kOverEverything = 1000;

struct WindowChoices {
  int width = {};
  int height = {};

  static constexpr auto fields =
      Fields(Field{"Width", &WindowChoices::width}, Field{"Height", &WindowChoices::height});
};

void AddLanguages(Scope& map) {
  DebugOptions rows("Language");
  // Makes the callback for one language. It keeps the bare pointer, which stays valid because the
  // codes passed below are string literals.
  const auto speak = [&map](const char* code) {
    return [&map, code] { map.Get<IGameSettingsModel>().ChangeLanguage(code); };
  };
  rows.AddButton("English", speak("en-US"));
  rows.AddButton("Portuguese", speak("pt-BR"));
  MapOptions::Of(map).Show(std::move(rows));
}

void AddHaptics(Scope& map) {
  using enum FeedbackType;
  DebugOptions rows("Haptics");
  // The type is captured by value, since the loop variable is gone when a button is pressed.
  for (const FeedbackType type : {Light, Medium, Heavy, Default, Pop, Peek, Nope}) {
    rows.AddButton("Vibrate_" + std::string(NameOf(type)),
                   [&map, type] { map.Get<IHapticsManagerModel>().Vibrate(type); });
  }
  MapOptions::Of(map).Show(std::move(rows));
}

void ShowFps(Scope& map) {
  auto& scenes = map.Get<Scenes>();
  // One counter is enough: if the scene tree already holds one, another press adds nothing.
  if (!map.Get<Stage>().Root().Collect<FPSCounter>().empty()) return;
  Object& counter = scenes.AddObject("FPSCounter");
  counter.at = {70, 200};
  counter.SetLayer(kOverEverything);
  counter.Add<FPSCounter>();
}

void AddVitals(Scope& map) {
  DebugOptions rows("Game Vitals");
  rows.AddButton("ShowFPS", [&map] { ShowFps(map); });
  // The two frame rates have a getter but no setter, so they can only be read.
  rows.AddValue<int>("BoardOpenFPS",
                     [&map] { return map.Get<GameVitalsManagerModel>().AverageBoardOpenFps(); });
  rows.AddValue<int>("BoardClosedFPS",
                     [&map] { return map.Get<GameVitalsManagerModel>().AverageBoardClosedFps(); });
  MapOptions::Of(map).Show(std::move(rows));
}

void ToggleUi(Scope& map) {
  auto& bars = map.Get<PersistentUIView>();
  // This is the wanted state, the opposite of what the bars have now. The map's own UI gets the
  // same value, so both agree after a press even if they differed before.
  const bool isShown = !bars.IsEnabled();
  bars.GetObject().SetActive(isShown);
  map.Get<MapView>().SetWorldUIActive(isShown);
}

void StopBursts(Scope& map) {
  // Only the bursts found at this moment are switched off. They are not destroyed, and bursts that
  // are added later still run.
  for (Bursts* bursts : map.Get<Stage>().Root().Collect<Bursts>()) {
    bursts->GetObject().SetActive(false);
  }
}

Vec2Int WindowSize(Scope& map) {
  const SdlWindow* window = map.Get<Shell>().Window();
  // Without a window the size is a default Vec2Int, so the width and height rows can still be
  // read.
  return window ? window->Size() : Vec2Int();
}

void SetResolution(Scope& map) {
  constexpr int kLargest = 8192;  // a slip of the finger must not ask for all memory
  const auto& wanted = map.Get<WindowChoices>();
  const SdlWindow* window = map.Get<Shell>().Window();
  // The choices start at 0, so a press does nothing until both sides have been entered. A wish for
  // 10000 by 600 becomes 8192 by 600 below.
  if (!window || wanted.width < 1 || wanted.height < 1) return;
  SDL_SetWindowSize(window->Native(), std::min(wanted.width, kLargest),
                    std::min(wanted.height, kLargest));
}

void AddBenchmark(Scope& map) {
  DebugOptions rows("Benchmark");
  rows.AddButton("ToggleUI", [&map] { ToggleUi(map); });
  rows.AddButton("DisableParticles", [&map] { StopBursts(map); });
  rows.AddValue<int>("CurrentWidth", [&map] { return WindowSize(map).x; });
  rows.AddValue<int>("CurrentHeight", [&map] { return WindowSize(map).y; });
  rows.AddFields(map.Get<WindowChoices>());
  rows.AddButton("SetResolution", [&map] { SetResolution(map); });
  MapOptions::Of(map).Show(std::move(rows));
}

// -1 is the display's own pace.
void SetTargetFps(Shell& shell, int rate) {
  constexpr int kNoLimit = 1000;
  // -1 sets 1000, 60 sets 60, and values such as 0, 5 or 10 match neither test and leave the rate
  // as it was.
  if (rate == -1) shell.SetFrameRate(kNoLimit);
  if (rate > 10) shell.SetFrameRate(rate);
}

SDL_Renderer* RendererOf(const Shell& shell) {
  // The result is also null when the window has no renderer, so both callers test it.
  return shell.Window() ? SDL_GetRenderer(shell.Window()->Native()) : nullptr;
}

int GetVSync(const Shell& shell) {
  SDL_RendererInfo info = {};
  SDL_Renderer* renderer = RendererOf(shell);
  // SDL answers 0 on success. A missing renderer or a failed query reads as vertical sync being
  // off.
  if (!renderer || SDL_GetRendererInfo(renderer, &info) != 0) return 0;
  return info.flags & SDL_RENDERER_PRESENTVSYNC ? 1 : 0;
}

void SetVSync(const Shell& shell, int count) {
  // The count is reduced to on or off: 2 gives 1, and 0 or -1 gives 0. The row reads its value
  // from the renderer's flags, not from what was entered.
  if (SDL_Renderer* renderer = RendererOf(shell)) SDL_RenderSetVSync(renderer, count > 0 ? 1 : 0);
}

void AddSystem(Scope& map) {
  DebugOptions rows("System");
  auto& shell = map.Get<Shell>();
  rows.AddValue<int>(
      "TargetFps", [&shell] { return shell.FrameRate(); },
      [&shell](int rate) { SetTargetFps(shell, rate); });
  rows.AddValue<int>(
      "VSync", [&shell] { return GetVSync(shell); },
      [&shell](int count) { SetVSync(shell, count); });
  MapOptions::Of(map).Show(std::move(rows));
}

void AddMachineRows(Scope& map) {
  AddLanguages(map);
  AddHaptics(map);
  AddVitals(map);
  AddBenchmark(map);
  AddSystem(map);
}

}  // namespace

// The entered window size lives in the application scope, so it is still there when another map is
// loaded.
Feature MachineOptionsDoor() {
  return {.application = [](Scope& application) { application.Add<WindowChoices>(); },
          .mapUiControllers = AddMachineRows};
}
