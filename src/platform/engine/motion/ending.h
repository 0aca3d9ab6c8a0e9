#pragma once

#include <memory>
#include <vector>

#include "base/event.h"
#include "base/routine.h"

struct EndingState {
  bool isOver = false;
  bool isFinished = false;  // will be announced with the others of this frame
  Event<> OnOver;
};

// Clips, tweens, flights, bursts, fades and popups all return this: is it over, tell me when, wait
// for it (`co_await ending` in a routine). What was started ends, also when it is hidden, missing,
// switched off or destroyed, and never inside the call that started it.
class Ending {
 public:
  Ending();  // of something that never began: over already

  bool IsOver() const { return state_->isOver; }
  const Event<>& OnOver() const { return state_->OnOver; }  // silent when it is over already

  class Awaiter : public Wait {
   public:
    explicit Awaiter(const Ending& ending) : state_(ending.state_) {}
    bool Begin(const FrameClock&) override { return !state_->isOver; }
    bool IsOver(const FrameClock&) override { return state_->isOver; }

   private:
    std::shared_ptr<const EndingState> state_;
  };
  Awaiter operator co_await() const { return Awaiter(*this); }

 private:
  friend class EndingQueue;
  explicit Ending(std::shared_ptr<EndingState> state) : state_(std::move(state)) {}
  std::shared_ptr<EndingState> state_;
};

// Announces all endings in one place: after the motions of a frame.
class EndingQueue {
 public:
  Ending Begin();
  void Finish(const Ending& ending);  // twice is once
  void RaiseAll();

 private:
  std::vector<std::shared_ptr<EndingState>> finished_;
};
