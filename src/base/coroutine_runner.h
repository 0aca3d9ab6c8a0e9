#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/event.h"
#include "base/ref.h"
#include "base/routine.h"

// Runs routines that end with it.
class ICoroutineRunner : public Referable {
 public:
  virtual ~ICoroutineRunner() = default;
  virtual RunHandle StartCoroutine(Routine routine) = 0;  // takes the first step
  virtual void StopCoroutine(const RunHandle& run) = 0;
  virtual void StopAllCoroutines() = 0;
  virtual std::string Name() const = 0;  // for messages
};

class CoroutineRunner : public ICoroutineRunner {
 public:
  CoroutineRunner(RoutineScheduler& scheduler, std::string name);
  ~CoroutineRunner() override;

  RunHandle StartCoroutine(Routine routine) override;
  void StopCoroutine(const RunHandle& run) override { run.Stop(); }
  void StopAllCoroutines() override;
  std::string Name() const override { return name_; }

 private:
  RoutineScheduler& scheduler_;
  std::string name_;
  std::vector<RunHandle> runs_;
};

// Holds one routine and steps it only by hand, whatever it waits for.
class ManualCoroutineRunner : public ICoroutineRunner {
 public:
  RunHandle StartCoroutine(Routine routine) override;  // takes no step
  void StopCoroutine(const RunHandle& run) override;
  void StopAllCoroutines() override {}
  std::string Name() const override { return "ManualCoroutineRunner"; }

  bool IsRunning() const { return run_ != nullptr; }
  bool MoveNext();  // false when nothing is held or it has ended
  void MoveToEnd();
  // True: a routine that the held one has called is left where it stands; its caller goes on.
  std::function<bool()> MoveToEndBreakFunc;

 private:
  FrameClock clock_;
  std::shared_ptr<RoutineRun> run_;
};

// One purpose, at most one run: starting it again replaces the run under way.
class UniqueCoroutine : public Referable {
 public:
  UniqueCoroutine() = default;
  explicit UniqueCoroutine(ICoroutineRunner& runner) { Setup(runner); }
  ~UniqueCoroutine() { Stop(); }

  void Setup(ICoroutineRunner& runner);  // stops the present run
  void Start(Routine routine);
  void Stop();
  void Dispose();  // Stop, and forget the runner

  bool IsRunning() const { return isStarting_ || run_.IsRunning(); }
  bool IsRunnerSet() const { return static_cast<bool>(runner_); }

  Event<> OnCoroutineFullyExecuted;  // ran to its end; not when stopped or failed

 private:
  static Routine Watch(Ref<UniqueCoroutine> slot, Routine routine, unsigned id);

  Ref<ICoroutineRunner> runner_;
  std::string runnerName_;
  RunHandle run_;
  unsigned activeRoutineId_ = 0;
  bool isStarting_ = false;
};

void DelayCall(ICoroutineRunner& runner, double seconds, std::function<void()> action);
void DelayCall(ICoroutineRunner& runner, Routine wait, std::function<void()> action);
void DelayCallByFrames(ICoroutineRunner& runner, int frameCount, std::function<void()> action);

// Waits that may be over in the step in which they begin.
struct Yielder {
  static Routine Wait(float seconds);
  static Routine WaitFrames(int frames);
};
