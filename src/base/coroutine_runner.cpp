/*
 * Runs routines for an owner and ends them on demand. CoroutineRunner hands a routine to the
 * scheduler, takes its first step at once and keeps a handle to stop it by; ManualCoroutineRunner
 * steps a single one on a clock of its own. UniqueCoroutine wraps its routine in Watch and numbers
 * its runs, so that a run that was replaced cannot change the slot. Stopping or stepping a routine
 * may call back into these objects, hence the care about what is read afterwards.
 */
#include "base/coroutine_runner.h"

#include <algorithm>

#include "base/error.h"
#include "base/log.h"

CoroutineRunner::CoroutineRunner(RoutineScheduler& scheduler, std::string name)
    : scheduler_(scheduler), name_(std::move(name)) {}

CoroutineRunner::~CoroutineRunner() {
  while (!runs_.empty()) StopAllCoroutines();  // what they give back may start others
}

RunHandle CoroutineRunner::StartCoroutine(Routine routine) {
  // Ended runs are cleared out only here, which keeps the list from growing with every start.
  std::erase_if(runs_, [](const RunHandle& run) { return !run.IsRunning(); });
  const std::shared_ptr<RoutineRun> run = scheduler_.Add(std::move(routine));
  // Listed before its first step, so that a StopAllCoroutines called within that step reaches it
  // too.
  runs_.emplace_back(run);
  run->Continue();  // may end this runner
  return RunHandle(run);
}

void CoroutineRunner::StopAllCoroutines() {
  // The list is emptied first: a routine being stopped may start another, which would change the
  // list under the loop.
  for (const RunHandle& run : std::exchange(runs_, {})) run.Stop();
}

RunHandle ManualCoroutineRunner::StartCoroutine(Routine routine) {
  run_ = std::make_shared<RoutineRun>(std::move(routine), clock_);
  return RunHandle(run_);
}

void ManualCoroutineRunner::StopCoroutine(const RunHandle& run) {
  run.Stop();
  run_ = nullptr;
}

bool ManualCoroutineRunner::MoveNext() {
  if (!run_ || !run_->IsRunning()) return false;
  clock_.Advance(0);
  // A second owner keeps the run alive if its own step calls StopCoroutine, which lets go of run_.
  const auto run = run_;
  run->Continue();
  return run->IsRunning();
}

void ManualCoroutineRunner::MoveToEnd() {
  // Goes on until the routine ends or is stopped, so one that loops for ever needs something to
  // stop it.
  while (MoveNext()) {
    // Copied before the function is asked, as that may drop or replace run_.
    const auto run = run_;
    if (MoveToEndBreakFunc && MoveToEndBreakFunc() && run) run->AbandonInnermost();
  }
}

void UniqueCoroutine::Setup(ICoroutineRunner& runner) {
  Stop();
  runner_ = runner;
  runnerName_ = runner.Name();
}

void UniqueCoroutine::Start(Routine routine) {
  if (!runner_) {
    throw InvalidOperationError("Runner instance is not set. Used to be: " + runnerName_);
  }
  const Ref<UniqueCoroutine> self = this;
  // What the old run gives back may end this slot or its runner, or start the slot anew.
  Stop();
  if (self && IsRunning()) Stop();
  if (!self || !runner_) return;
  // Each Stop raises the number. Say it is 5 here: if the first step starts the slot again, it
  // becomes 6, and this call then stops its own run and leaves the fields to the newer one.
  const unsigned id = activeRoutineId_;
  // Makes IsRunning true during the first step, when run_ is not set yet.
  isStarting_ = true;
  RunHandle run;
  try {
    run = runner_->StartCoroutine(Watch(self, std::move(routine), id));
  } catch (...) {
    LogException(std::current_exception(), "a routine did not start");
  }
  // The first step may have stopped or restarted this slot, or destroyed it.
  if (!self || activeRoutineId_ != id) return run.Stop();
  isStarting_ = false;
  run_ = run;
}

void UniqueCoroutine::Stop() {
  ++activeRoutineId_;
  isStarting_ = false;
  // run_ is emptied before the old run is stopped, so a call back into this slot finds it free.
  // Nothing of the slot is touched afterwards, as stopping may destroy it.
  std::exchange(run_, {}).Stop();
}

void UniqueCoroutine::Dispose() {
  Stop();
  runner_ = {};
}

Routine UniqueCoroutine::Watch(Ref<UniqueCoroutine> slot, Routine routine, unsigned id) {
  co_await std::move(routine);
  if (!slot || slot->activeRoutineId_ != id) co_return;
  slot->isStarting_ = false;
  // Cleared before the event, so that a listener sees the slot idle and may start it again. The
  // event comes last because a listener may also destroy the slot.
  slot->run_ = {};
  slot->OnCoroutineFullyExecuted.Raise();
}

namespace {

Routine CallAfter(Routine wait, std::function<void()> action) {
  co_await std::move(wait);
  action();
}

Routine Pause(double seconds) { co_await Seconds(seconds); }

Routine CallAfterFrames(int frameCount, std::function<void()> action) {
  // With a count of 0 or less the action runs at once, inside the call that starts the routine.
  for (int i = 0; i < frameCount; ++i) co_await NextFrame();
  action();
}

// Ends as soon as the frame time has reached the end, be it at once.
class FrameTime : public Wait {
 public:
  explicit FrameTime(double seconds) : seconds_(seconds) {}
  bool Begin(const FrameClock& clock) override {
    end_ = clock.Time() + seconds_;
    // At time 10, a wait of 0.5 ends at 10.5 and has to be waited for; a wait of 0 ends at 10, so
    // there is nothing to wait for.
    return clock.Time() < end_;
  }
  bool IsOver(const FrameClock& clock) override { return clock.Time() >= end_; }

 private:
  double seconds_;
  double end_ = 0;
};

}  // namespace

void DelayCall(ICoroutineRunner& runner, double seconds, std::function<void()> action) {
  DelayCall(runner, Pause(seconds), std::move(action));
}

void DelayCall(ICoroutineRunner& runner, Routine wait, std::function<void()> action) {
  runner.StartCoroutine(CallAfter(std::move(wait), std::move(action)));
}

void DelayCallByFrames(ICoroutineRunner& runner, int frameCount, std::function<void()> action) {
  runner.StartCoroutine(CallAfterFrames(frameCount, std::move(action)));
}

Routine Yielder::Wait(float seconds) { co_await FrameTime(seconds); }

Routine Yielder::WaitFrames(int frames) {
  for (int i = 0; i < frames; ++i) co_await NextFrame();
}
