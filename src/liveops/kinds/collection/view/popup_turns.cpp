/*
 * Opens waiting screens one after another within a single turn of the popup queue. Add stores an
 * opener and, if there is no turn yet, starts asking for one. When the turn comes, ShowNext opens
 * the front screen, and its closing calls ShowNext again until the list is empty.
 */
#include "liveops/kinds/collection/view/popup_turns.h"

PopupTurns::PopupTurns(PriorityTriggerType type, IPriorityTriggerManager& queue,
                       ICoroutineRunner& runner)
    : queue_(queue),
      trigger_(type),
      asking_(runner),
      turns_(trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) {
        turn_ = std::move(turn);
        ShowNext();
      })) {}

void PopupTurns::Add(std::function<CloseableUI&()> open) {
  waiting_.push_back(std::move(open));
  if (!turn_) asking_.Start(AskForTurn(*this));
}

// The queue forgets whoever asks while another album has a turn of this sort.
Routine PopupTurns::AskForTurn(PopupTurns& self) {
  constexpr double kPause = 0.2;
  while (!self.turn_ && self.IsWaiting()) {
    self.queue_.RegisterTrigger(self.trigger_);
    co_await Seconds(kPause);
  }
}

void PopupTurns::ShowNext() {
  closing_ = {};
  while (!waiting_.empty()) {
    const auto open = std::move(waiting_.front());
    waiting_.pop_front();
    CloseableUI& screen = open();
    // A screen that did not open will raise no OnClose, and waiting for it would keep the turn.
    if (!screen.IsOpen()) continue;
    closing_ = screen.OnClose.Subscribe([this, &screen] {
      if (!screen.GetObject().IsDestroyed()) ShowNext();  // else the game is being left
    });
    return;
  }
  turn_ = {};
}
