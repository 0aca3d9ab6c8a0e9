#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "base/frame_clock.h"

// Routines are coroutines that live in frames:
//
//   Routine ShowHint(HintView& view) {
//     const Hold hold = input.Block();      // given back whatever ends the routine
//     co_await Seconds(8);
//     view.Show();
//     co_await Until([&] { return view.WasTouched(); });
//   }
//
// The first step runs inside the call that starts one. It may stop or restart itself: it then runs
// to its next wait. A lambda that is a coroutine captures nothing; parameters go in by value, or by
// reference to what outlives the run. A routine that ends its own owner touches `this` no more.
// Main thread only.

class Routine;
class RoutineRun;

enum class RoutinePhase { Frame, FixedStep, EndOfFrame };

// What a routine waits for. It is asked once in each of its phases.
class Wait {
 public:
  virtual ~Wait() = default;
  virtual RoutinePhase Phase() const { return RoutinePhase::Frame; }
  virtual bool Begin(const FrameClock& clock) { return true; }  // false: nothing to wait for
  virtual bool IsOver(const FrameClock& clock) = 0;

  bool await_ready() const { return false; }
  bool await_suspend(std::coroutine_handle<struct RoutinePromise> waiting);
  void await_resume() const {}
};

class NextFrame : public Wait {
 public:
  bool Begin(const FrameClock& clock) override {
    frame_ = clock.Frame();
    return true;
  }
  bool IsOver(const FrameClock& clock) override { return clock.Frame() > frame_; }

 private:
  long frame_ = 0;
};

// Game time: stands while the game is paused. Lasts to the next frame at least.
class Seconds : public Wait {
 public:
  explicit Seconds(double seconds) : seconds_(seconds) {}
  bool Begin(const FrameClock& clock) override {
    frame_ = clock.Frame();
    end_ = clock.Time() + seconds_;
    return true;
  }
  bool IsOver(const FrameClock& clock) override {
    return clock.Frame() > frame_ && clock.Time() >= end_;
  }

 private:
  double seconds_;
  double end_ = 0;
  long frame_ = 0;
};

class RealSeconds : public Wait {
 public:
  explicit RealSeconds(double seconds) : seconds_(seconds) {}
  bool Begin(const FrameClock& clock) override {
    frame_ = clock.Frame();
    end_ = clock.RealTime() + seconds_;
    return true;
  }
  bool IsOver(const FrameClock& clock) override {
    return clock.Frame() > frame_ && clock.RealTime() >= end_;
  }

 private:
  double seconds_;
  double end_ = 0;
  long frame_ = 0;
};

// After everything was drawn.
class EndOfFrame : public Wait {
 public:
  RoutinePhase Phase() const override { return RoutinePhase::EndOfFrame; }
  bool IsOver(const FrameClock&) override { return true; }
};

class FixedStep : public Wait {
 public:
  RoutinePhase Phase() const override { return RoutinePhase::FixedStep; }
  bool IsOver(const FrameClock&) override { return true; }
};

// Does not wait at all when the condition holds already.
class Until : public Wait {
 public:
  explicit Until(std::function<bool()> condition) : condition_(std::move(condition)) {}
  bool Begin(const FrameClock&) override { return !condition_(); }
  bool IsOver(const FrameClock&) override { return condition_(); }

 private:
  std::function<bool()> condition_;
};

// Ends in the first frame whose number exceeds the present one by more than `frameCount`.
class WaitFrames : public Wait {
 public:
  explicit WaitFrames(int frameCount) : frameCount_(frameCount) {}
  bool Begin(const FrameClock& clock) override {
    targetFrame_ = clock.Frame() + frameCount_;
    return true;
  }
  bool IsOver(const FrameClock& clock) override { return clock.Frame() > targetFrame_; }

 private:
  int frameCount_;
  long targetFrame_ = 0;
};

struct RoutinePromise {
  struct Ended {
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<RoutinePromise> ended) const noexcept;
    void await_resume() const noexcept {}
  };

  Routine get_return_object();
  std::suspend_always initial_suspend() const noexcept { return {}; }
  Ended final_suspend() const noexcept { return {}; }
  void return_void() const {}
  void unhandled_exception();

  RoutineRun* run = nullptr;
  Routine* holder = nullptr;                         // where the outer routine keeps this one
  std::coroutine_handle<RoutinePromise> outer = {};  // goes on when this one has ended
  std::exception_ptr error;
};

class [[nodiscard]] Routine {
 public:
  using promise_type = RoutinePromise;

  Routine() = default;
  Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, nullptr)) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(frame_, other.frame_);
    return *this;
  }
  ~Routine() {
    if (frame_) frame_.destroy();
  }

  // Awaiting a routine inside another runs it to its end there.
  struct Nested;
  Nested operator co_await() &&;

 private:
  friend RoutinePromise;
  friend class RoutineRun;
  explicit Routine(std::coroutine_handle<RoutinePromise> frame) : frame_(frame) {}

  std::coroutine_handle<RoutinePromise> frame_;
};

struct Routine::Nested {
  Routine routine;
  bool await_ready() const { return !routine.frame_; }
  void await_suspend(std::coroutine_handle<RoutinePromise> outer);
  void await_resume() const;
};

// One started routine with all that it has called.
class RoutineRun : public std::enable_shared_from_this<RoutineRun> {
 public:
  RoutineRun(Routine routine, const FrameClock& clock);
  ~RoutineRun();

  bool IsRunning() const { return innermost_ && !isStopped_; }
  bool IsDue(RoutinePhase phase);
  void Continue();  // to the next wait
  void Stop();
  void AbandonInnermost();  // its caller goes on as if it had ended; the outermost stays

 private:
  friend Wait;
  friend RoutinePromise::Ended;
  friend Routine::Nested;
  void DestroyAll();
  void DestroyInnermost();

  Routine routine_;
  const FrameClock& clock_;
  std::coroutine_handle<RoutinePromise> innermost_;
  Wait* wait_ = nullptr;
  bool isOnStack_ = false;
  bool isStopped_ = false;
};

// A started routine, for those who want to stop it or know whether it still runs.
class RunHandle {
 public:
  RunHandle() = default;
  explicit RunHandle(std::shared_ptr<RoutineRun> run) : run_(std::move(run)) {}
  bool IsRunning() const { return run_ && run_->IsRunning(); }
  void Stop() const {
    if (run_) run_->Stop();
  }

 private:
  std::shared_ptr<RoutineRun> run_;
};

// Steps all routines of a game.
class RoutineScheduler {
 public:
  explicit RoutineScheduler(const FrameClock& clock) : clock_(clock) {}
  ~RoutineScheduler();

  std::shared_ptr<RoutineRun> Add(Routine routine);  // takes no step yet
  void Step(RoutinePhase phase);
  const FrameClock& Clock() const { return clock_; }

 private:
  const FrameClock& clock_;
  std::vector<std::shared_ptr<RoutineRun>> runs_;
  int stepsUnderWay_ = 0;
};
