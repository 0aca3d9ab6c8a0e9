#include "base/routine.h"

#include "base/log.h"

bool Wait::await_suspend(std::coroutine_handle<RoutinePromise> waiting) {
  RoutineRun& run = *waiting.promise().run;
  if (!Begin(run.clock_)) return false;
  run.wait_ = this;
  return true;
}

Routine RoutinePromise::get_return_object() {
  return Routine(std::coroutine_handle<RoutinePromise>::from_promise(*this));
}

void RoutinePromise::unhandled_exception() {
  error = std::current_exception();
  // The callers of a stopped routine don't go on: nobody else would hear of it.
  if (!run->IsRunning()) LogException(error, "a stopped routine failed");
}

void RoutinePromise::Ended::await_suspend(
    std::coroutine_handle<RoutinePromise> ended) const noexcept {
  ended.promise().run->innermost_ = ended.promise().outer;
}

Routine::Nested Routine::operator co_await() && { return {std::move(*this)}; }

void Routine::Nested::await_suspend(std::coroutine_handle<RoutinePromise> outer) {
  RoutinePromise& inner = routine.frame_.promise();
  inner.run = outer.promise().run;
  inner.outer = outer;
  inner.holder = &routine;
  inner.run->innermost_ = routine.frame_;
}

void Routine::Nested::await_resume() const {
  if (routine.frame_ && routine.frame_.promise().error) {
    std::rethrow_exception(routine.frame_.promise().error);
  }
}

RoutineRun::RoutineRun(Routine routine, const FrameClock& clock)
    : routine_(std::move(routine)), clock_(clock), innermost_(routine_.frame_) {
  if (!innermost_) return;
  innermost_.promise().run = this;
  innermost_.promise().holder = &routine_;
}

RoutineRun::~RoutineRun() { Stop(); }

bool RoutineRun::IsDue(RoutinePhase phase) {
  if (!IsRunning() || isOnStack_ || !wait_ || wait_->Phase() != phase) return false;
  bool isDue = false;
  isOnStack_ = true;  // a condition that ends its own routine still runs to its end
  try {
    isDue = wait_->IsOver(clock_);
  } catch (...) {
    LogException(std::current_exception(), "a routine's condition failed");
    isStopped_ = true;
  }
  isOnStack_ = false;
  if (isStopped_) DestroyAll();
  return isDue && !isStopped_;
}

void RoutineRun::Continue() {
  const auto self = shared_from_this();
  wait_ = nullptr;
  isOnStack_ = true;
  // Calls and returns between routines come back to this loop, so nesting needs no stack.
  while (innermost_ && !wait_ && !isStopped_) innermost_.resume();
  isOnStack_ = false;
  if (isStopped_) return DestroyAll();
  if (innermost_ || !routine_.frame_) return;
  const std::exception_ptr error = routine_.frame_.promise().error;
  routine_ = Routine();
  if (error) LogException(error, "a routine failed");
}

void RoutineRun::Stop() {
  if (isStopped_) return;
  isStopped_ = true;
  if (isOnStack_) return;  // goes on to its next wait
  DestroyAll();
}

void RoutineRun::AbandonInnermost() {
  if (isOnStack_ || !innermost_ || !innermost_.promise().outer) return;
  wait_ = nullptr;
  DestroyInnermost();
}

void RoutineRun::DestroyAll() {
  const auto self = weak_from_this().lock();
  while (innermost_) DestroyInnermost();
  const Routine ended = std::move(routine_);  // one that ran to its end still holds its parameters
}

// Inner frames go first, like the scopes of ordinary calls, however deep they are nested.
void RoutineRun::DestroyInnermost() {
  const auto ended = innermost_;
  innermost_ = ended.promise().outer;
  ended.promise().holder->frame_ = nullptr;
  ended.destroy();
}

RoutineScheduler::~RoutineScheduler() {
  // What a routine gives back may start others.
  for (size_t i = 0; i < runs_.size(); ++i) std::shared_ptr(runs_[i])->Stop();
}

std::shared_ptr<RoutineRun> RoutineScheduler::Add(Routine routine) {
  runs_.push_back(std::make_shared<RoutineRun>(std::move(routine), clock_));
  return runs_.back();
}

void RoutineScheduler::Step(RoutinePhase phase) {
  ++stepsUnderWay_;
  const size_t count = runs_.size();
  for (size_t i = 0; i < count; ++i) {
    RoutineRun* run = runs_[i].get();
    if (run->IsDue(phase)) run->Continue();
  }
  if (--stepsUnderWay_ > 0) return;
  // What an ended run still holds may start others while it dies: it dies after the removal.
  std::vector<std::shared_ptr<RoutineRun>> ended;
  std::erase_if(runs_, [&](const std::shared_ptr<RoutineRun>& run) {
    if (run->IsRunning()) return false;
    ended.push_back(run);
    return true;
  });
}
