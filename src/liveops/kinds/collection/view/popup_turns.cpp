#include "liveops/kinds/collection/view/popup_turns.h"

PopupTurns::PopupTurns(PriorityTriggerType type, IPriorityTriggerManager& queue)
    : queue_(queue),
      trigger_(type),
      turns_(trigger_.OnTriggered.Subscribe([this](PriorityTurn turn) {
        turn_ = std::move(turn);
        ShowNext();
      })) {}

void PopupTurns::Add(std::function<CloseableUI&()> open) {
  waiting_.push_back(std::move(open));
  queue_.RegisterTrigger(trigger_);
}

void PopupTurns::ShowNext() {
  closing_ = {};
  while (!waiting_.empty()) {
    const auto open = std::move(waiting_.front());
    waiting_.pop_front();
    CloseableUI& screen = open();
    if (!screen.IsOpen()) continue;
    closing_ = screen.OnClose.Subscribe([this, &screen] {
      if (!screen.GetObject().IsDestroyed()) ShowNext();  // else the game is being left
    });
    return;
  }
  turn_ = {};
}
