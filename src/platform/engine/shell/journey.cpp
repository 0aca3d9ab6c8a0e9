/*
 * Runs a whole game inside a test by stepping its Shell one frame at a time and feeding its input
 * as a finger would. Start builds the shell and then the game in it, and End takes them down the
 * other way round; what needs the engine throws while no game runs. The moves look up objects by
 * name among the active ones and let frames pass, so that the game has answered when they return.
 */
#include "platform/engine/shell/journey.h"

#include <cmath>
#include <filesystem>

#include "base/error.h"
#include "platform/engine/drawing/painter.h"
#include "platform/engine/text/text.h"

namespace {

constexpr double kFrame = 1.0 / 60;

// Searches in depth: all below one child comes before the next child. An inactive object hides
// everything below it, even children that are active themselves.
Object* FindShownBelow(const Object& parent, std::string_view name) {
  for (const auto& child : parent.Children()) {
    if (!child->IsActive()) continue;
    if (child->name == name) return child.get();
    if (Object* found = FindShownBelow(*child, name)) return found;
  }
  return nullptr;
}

}  // namespace

Journey::Journey(ShellSettings settings, MakeGame makeGame)
    : settings_(std::move(settings)), makeGame_(std::move(makeGame)) {}

Journey::~Journey() { End(); }

void Journey::Start() {
  if (shell_) throw InvalidOperationError("the game is running already");
  shell_ = std::make_unique<Shell>(settings_);
  // Set before the game is built, so that it also holds for work the game hands out while it is
  // being built.
  GetEngine().mainThread.doesWorkersJobs = true;
  game_ = makeGame_(shell_->GetEngine());
  Frames();
}

void Journey::End() {
  // The game was built into the engine and may use it to the last, as when it saves in its
  // destructor, so it must go first.
  game_.reset();
  shell_.reset();
}

bool Journey::Close() {
  // Closing may take several frames. A game that refuses stops closing without being closed; it
  // then runs on and the answer is false.
  GetShell().Close();
  while (shell_->IsClosing() && !shell_->IsClosed()) Frames();
  if (!shell_->IsClosed()) return false;
  End();
  return true;
}

void Journey::Kill() {
  namespace fs = std::filesystem;
  const fs::path folder = GetEngine().device.DataFolder();
  const fs::path asItWas = folder.string() + ".killed";
  constexpr auto kAsItIs = fs::copy_options::recursive | fs::copy_options::copy_symlinks;
  // Copied before any further frame, since both the frames and the end of the game may write to
  // the folder.
  if (!folder.empty()) fs::copy(folder, asItWas, kAsItIs);
  // Objects cannot be cut off like a process: they end in order, and what they write is undone.
  for (int i = 0; i < 1000 && !GetEngine().background.IsIdle(); ++i) Frames();
  // The game and its engine must be gone before the folder is swapped, or their last writes would
  // land in the restored one.
  End();
  if (folder.empty()) return;
  fs::remove_all(folder);
  fs::rename(asItWas, folder);
}

Shell& Journey::GetShell() const {
  if (!shell_) throw InvalidOperationError("the game is not running");
  return *shell_;
}

void Journey::Frame(double seconds) { GetShell().Step(seconds); }

void Journey::Frames(int count) {
  for (int i = 0; i < count; ++i) Frame(kFrame);
}

// Rounded up, so at least the time asked for passes: 0.02 seconds are 1.2 frames and become 2.
void Journey::Wait(double seconds) { Frames(static_cast<int>(std::ceil(seconds / kFrame))); }

bool Journey::WaitUntil(const std::function<bool()>& condition, double longestSeconds) {
  const double end = GetEngine().clock.RealTime() + longestSeconds;
  // Asked before the first frame, so a condition that holds already costs no time.
  while (!condition()) {
    if (GetEngine().clock.RealTime() > end) return false;
    Frames();
  }
  return true;
}

void Journey::WaitForWorkers() { GetEngine().workers.WaitUntilIdle(); }

Object* Journey::FindShown(std::string_view name) const {
  Object* found = &GetEngine().stage.Root();
  // For "shop/buy" the first round takes letters 0 to 4 and finds "shop", the second starts at 5
  // and looks for "buy" below it. Then start is 9, past the length of 8, and the loop ends. Each
  // part may lie at any depth below the one before.
  for (size_t start = 0; found && start <= name.size();) {
    const size_t end = std::min(name.find('/', start), name.size());
    found = FindShownBelow(*found, name.substr(start, end - start));
    start = end + 1;
  }
  return found;
}

Object& Journey::Find(std::string_view name) const {
  if (Object* found = FindShown(name)) return *found;
  throw Error("the screen shows no " + std::string(name));
}

std::string Journey::Label(std::string_view name) const {
  const Text* text = Find(name).InChildren<Text>(false);
  if (!text) throw Error(std::string(name) + " has no text");
  return text->GetText();
}

void Journey::Press(std::string_view name) {
  const Object& control = Find(name);
  const Vec2 at = control.WorldCenter();
  const Object* hit = GetEngine().input.ObjectAt(at);
  if (!hit) throw Error(std::string(name) + " cannot be touched");
  // A touch may land on a part of the control or on something the control is part of; anything
  // else lies over it.
  if (!hit->IsBelow(control) && !control.IsBelow(*hit)) {
    throw Error(std::string(name) + " is covered by " + hit->name);
  }
  while (GetEngine().input.IsEcho(at)) Frames();  // it is pale
  Tap(at);
}

void Journey::Tap(Vec2 at) {
  Input& input = GetEngine().input;
  input.Press(0, at);
  // The frame between lets the game see the finger down before it is lifted.
  Frames();
  input.Release(0, at);
  Frames();
}

void Journey::Drag(Vec2 from, Vec2 to, double seconds) {
  Input& input = GetEngine().input;
  // A quarter of a second gives 15 steps. At least two are made, so that even a drag of no length
  // in time moves through a point between.
  const int steps = std::max(2, static_cast<int>(seconds / kFrame));
  input.Press(0, from);
  for (int i = 1; i <= steps; ++i) {
    Frames();
    input.Move(0, Lerp(from, to, static_cast<float>(i) / static_cast<float>(steps)));
  }
  // The last move has reached the end already; one more frame passes before the finger lifts.
  Frames();
  input.Release(0, to);
  Frames();
}

void Journey::Screenshot(const std::string& file) {
  Stage& stage = GetEngine().stage;
  if (!stage.painter) throw InvalidOperationError("a game without a display has no picture");
  bool isSaved = false;
  // The picture is taken when the stage reports that it has drawn, hence the frame below. The
  // subscription ends with this function, as it must, for it refers to isSaved.
  const Subscription drawn =
      stage.OnDrawn.Subscribe([&] { isSaved = stage.painter->SaveScreenshot(file); });
  Frames();
  if (!isSaved) throw Error("no picture in " + file);
}
