/*
 * Measures what the full board costs beside a bare SDL program that shows the same kind of
 * picture. Two benchmarks draw frames in a hidden shell, one draws into a real window, and one
 * times a whole start up to the first picture. For the last, the program runs itself again with a
 * special argument, which main handles before the benchmark library starts. Each benchmark hands
 * Compare the engine's work, the bare work and a limit.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <memory>
#include <vector>

#include "base/error.h"
#include "board_screen/testing/bare_board.h"
#include "board_screen/testing/full_board.h"
#include "platform/engine/drawing/painter_sdl.h"
#include "platform/engine/drawing/painter_texture.h"
#include "platform/engine/drawing/painter_view.h"
#include "platform/engine/drawing/testing/bare_sdl.h"
#include "platform/engine/shell/sdl_window.h"
#include "platform/engine/shell/shell.h"
#include "platform/engine/text/text_pango.h"

// How fast the full board is drawn, beside a plain SDL program.

namespace {

// Relative paths, as are the cache and the bare board's folder, so the program has to be started
// from the folder that holds them.
const std::vector<std::string> kAssetFolders = {"assets", "build/assets"};
constexpr Vec2Int kFullSize = {1080, 1920};

ShellSettings SettingsOf(ShellSettings::Display display) {
  ShellSettings settings;
  settings.assetFolders = kAssetFolders;
  settings.device.cacheFolder = "build/cache";
  settings.display = display;
  settings.size = kFullSize;
  return settings;
}

// Items in the air, as under a finger: no frame is like the one before.
class MovingItems {
 public:
  MovingItems(Engine& engine, int count) : engine_(engine), board_(engine) {
    for (int index = 0; index < count; ++index) items_.push_back(&board_.AddFlyingItem());
    // Twenty frames pass before the caller measures, so work done only in the first frames stays
    // out of the result.
    for (int i = 0; i < 20; ++i) Step();
  }

  void Step() {
    ++frame_;
    for (int index = 0; index < std::ssize(items_); ++index) {
      // Six items to a row. Item 7 starts from x 270 and y 830, and each frame moves it one pixel
      // right until it jumps back after a hundred. Thirty items fill five rows, down to y 1520.
      items_[index]->at = {static_cast<float>(120 + index % 6 * 150 + frame_ % 100),
                           static_cast<float>(600 + index / 6 * 230)};
    }
    engine_.Frame();
  }

 private:
  Engine& engine_;
  FullBoard board_;
  // Points at objects that the board made; nothing is owned here.
  std::vector<Object*> items_;
  int frame_ = 0;
};

void DrawnWithoutGraphicsCard(benchmark::State& state, int itemsInTheAir, double limit) {
  Shell shell(SettingsOf(ShellSettings::Display::Hidden));
  // Declared after the shell whose engine it refers to, so it is destroyed first.
  MovingItems board(shell.GetEngine(), itemsInTheAir);
  const Painter& painter = *shell.GetEngine().stage.painter;
  Compare(
      state, limit, [&] { board.Step(); }, [&] { DrawInBareSdl(painter); });
}
BENCHMARK_CAPTURE(DrawnWithoutGraphicsCard, OneItem, 1, 0.05)
    ->UseManualTime()
    ->Iterations(300)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawnWithoutGraphicsCard, ThirtyItems, 30, 0.25)
    ->UseManualTime()
    ->Iterations(300)
    ->Unit(benchmark::kMillisecond);

// What the main thread does for a frame while a graphics card paints it. `empty_share` is the price
// of showing any frame at all, which nobody can save.
void EngineAndDriver(benchmark::State& state) {
  // Declared outside the try block because the painter keeps a plain pointer to the window.
  // Window, painter, texts, engine and board are made in this order and destroyed in reverse, so
  // each outlives what uses it.
  std::unique_ptr<SdlWindow> window;
  try {
    window = CreateSdlWindow({.size = kFullSize});
  } catch (const Error&) {
    // Without a display the benchmark is reported as skipped with an error, and the others still
    // run.
    return state.SkipWithError("needs a display: xvfb-run");
  }
  const auto painter =
      CreatePainter({.window = window.get(), .anyCard = true, .assetFolders = kAssetFolders});
  const auto texts = CreateTextSetter({.assetFolders = kAssetFolders});
  Engine engine(kAssetFolders);
  engine.stage.painter = painter.get();
  engine.stage.texts = texts.get();
  MovingItems board(engine, 1);
  const auto bare = [&] { DrawInBareSdl(*painter); };
  Compare(
      state, 0.6, [&] { board.Step(); }, bare);

  // A second round after the comparison, timed by the CPU time of this thread, so waiting is not
  // counted. If empty frames took 1 ms and bare ones 4 ms, the share would be 0.25.
  double emptySeconds = 0;
  double bareSeconds = 0;
  for (int frame = 0; frame < state.iterations(); ++frame) {
    emptySeconds += SecondsOf([&] { ShowEmptyFrame(*painter); }, CLOCK_THREAD_CPUTIME_ID);
    bareSeconds += SecondsOf(bare, CLOCK_THREAD_CPUTIME_ID);
  }
  state.counters["empty_share"] = emptySeconds / bareSeconds;
}
BENCHMARK(EngineAndDriver)->UseManualTime()->Iterations(300)->Unit(benchmark::kMillisecond);

// Starts this program again, which shows its first picture, tells its memory and ends.
double MegabytesOf(const char* what) {
  // The link leads to the running executable itself, so the child is the same build. This path
  // exists on Linux only.
  const std::string program = std::filesystem::read_symlink("/proc/self/exe");
  std::FILE* output = popen((program + " " + what).c_str(), "r");
  double megabytes = 0;
  // Reading blocks until the child has printed its number. If there is none, the whole run aborts
  // rather than report a memory of zero.
  if (!output || std::fscanf(output, "%lf", &megabytes) != 1) std::abort();
  // Waits for the child to end, so its complete life falls within the measured time.
  pclose(output);
  return megabytes;
}

void TellMemoryAndEnd() {
  std::ifstream status("/proc/self/status");
  for (std::string word; status >> word;) {
    double kilobytes = 0;
    // The file gives the resident memory in kilobytes: 51200 is printed as 50.
    if (word == "VmRSS:" && status >> kilobytes) std::printf("%f\n", kilobytes / 1024);
  }
  // Needed because _exit does not flush the stream, and output to a pipe is buffered; the parent
  // would read nothing.
  std::fflush(stdout);
  // Leaves without running destructors, so the time to take down the board is not counted as part
  // of the start.
  _exit(0);
}

constexpr const char* kFirstPicture = "--first-picture";
constexpr const char* kBareFirstPicture = "--bare-first-picture";
constexpr const char* kBareFolder = "build/bare-board";

void SavePicturesForBareSdl() {
  Shell shell(SettingsOf(ShellSettings::Display::Hidden));
  const FullBoard board(shell.GetEngine());
  // One frame must be drawn before the painter has strokes to save.
  shell.Step();
  const Painter& painter = *shell.GetEngine().stage.painter;
  SaveBareBoard(LifeOf(painter)->renderer, StrokesOf(painter), kBareFolder);
}

void FromStartToFirstPicture(benchmark::State& state) {
  // Must come before the comparison, since the bare child shows what is saved here. Its shell is
  // gone again before any timing starts.
  SavePicturesForBareSdl();
  double megabytes = 0;
  double bareMegabytes = 0;
  // Wall time is used because the work happens in child processes, which the CPU time of this
  // thread would miss. The two memory figures are those of the last run.
  Compare(
      state, 0.9, [&] { megabytes = MegabytesOf(kFirstPicture); },
      [&] { bareMegabytes = MegabytesOf(kBareFirstPicture); }, CLOCK_MONOTONIC);
  state.counters["MB"] = megabytes;
  state.counters["MB_share"] = megabytes / bareMegabytes;
  state.counters["MB_limit"] = 1;
}
BENCHMARK(FromStartToFirstPicture)->UseManualTime()->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int count, char** arguments) {
  const std::string_view first = count > 1 ? arguments[1] : "";
  // Both special arguments are handled before the benchmark library reads the command line.
  // Neither branch falls through, because TellMemoryAndEnd ends the process.
  if (first == kFirstPicture) {
    Shell shell(SettingsOf(ShellSettings::Display::Hidden));
    const FullBoard board(shell.GetEngine());
    shell.Step();
    TellMemoryAndEnd();
  }
  if (first == kBareFirstPicture) {
    ShowSavedBareBoard(kBareFolder);
    TellMemoryAndEnd();
  }
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
