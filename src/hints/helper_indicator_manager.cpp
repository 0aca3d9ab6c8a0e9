/*
 * Decides at a regular check, and when the gate may have opened, whether an idle player gets a
 * hint. UpdateHelpersState asks the models in their order and marks the decision in isDecided_;
 * DisableAll takes it back. Both raise OnHelperIndicatorStateUpdated after the state has changed,
 * so a listener can read the new one.
 */
#include "hints/helper_indicator_manager.h"

#include <utility>

#include "base/log.h"
#include "board/active_board.h"
#include "board/board.h"
#include "board/input/input_model.h"
#include "hints/hint_gate.h"
#include "hints/mergeable_helper_model.h"
#include "orders/order_manager_model.h"

HelperIndicatorManager::HelperIndicatorManager(
    const ISettings<HelperIndicatorSettings>& settings,
    const ISettings<HelperPrioritySettings>& priorities, const HintGate& gate,
    const InputModel& input, const IBoardModel& board, const IBoardChangeNotifierModel& changes,
    const ActiveBoardChangeNotifier& activeBoard, const IOrderManagerModel& orders,
    MergeableHelperModel& merges, ICoroutineRunner& runner)
    : settings_(settings),
      priorities_(priorities),
      gate_(gate),
      input_(input),
      board_(board),
      activeBoard_(activeBoard),
      merges_(merges),
      check_(runner) {
  for (const Event<>* event : {&input.OnInteraction, &orders.OnScrollValueChanged}) {
    subscriptions_ += event->Subscribe([this] { HandlePlayerInteraction(); });
  }
  // These drop the hint whatever its kind, also the hand that shows a merge, which the two events
  // above leave in place.
  for (const Event<>* event :
       {&changes.OnBoardUpdated, &board.OnClosed, &activeBoard.OnChange, &gate.OnInterrupted}) {
    subscriptions_ += event->Subscribe([this] { DisableAll(); });
  }
  // Looks at once instead of waiting for the next check; the idle delay still holds.
  subscriptions_ += gate.OnMayHaveOpened.Subscribe([this] { UpdateHelpersState(); });
}

void HelperIndicatorManager::Initialize() {
  isActive_ = true;
  check_.Start(CheckRegularly());
}

bool HelperIndicatorManager::SourceTapIndicatorActive() const {
  return shown_ == HelperIndicatorType::PermanentSourceTap ||
         shown_ == HelperIndicatorType::TemporarySourceTap;
}

bool HelperIndicatorManager::AnyHandHelperActive() const {
  return shown_ && !SourceTapIndicatorActive() && !BounceMergeIndicatorActive();
}

Routine HelperIndicatorManager::CheckRegularly() {
  while (true) {
    co_await Seconds(0.5);
    // The gate raises no event for a cover, so it is looked for here. IsDue then fails on the
    // closed gate, and no new hint follows in the same pass.
    if (shown_ && gate_.IsCovered()) DisableAll();
    UpdateHelpersState();
  }
}

bool HelperIndicatorManager::IsDue() const {
  const float delay = delayOverride_ != 0 ? delayOverride_ : settings_->delayToStartHelpers;
  return isActive_ && !isDecided_ && input_.TimeSinceLastInteraction() >= delay && gate_.IsOpen();
}

void HelperIndicatorManager::UpdateHelpersState() {
  if (!IsDue()) return;
  delayOverride_ = 0;
  if (board_.IsOpen()) {
    if (activeBoard_.IsAlt()) return;
    // The result is not looked at: on the board, finding nothing is a decision too. On the map it
    // is not, and the next check asks again.
    ShowFirstOf(priorities_->helpersPriority);
  } else {
    static const std::vector kOnTheMap = {HelperIndicatorType::QuestCompleted,
                                          HelperIndicatorType::OpenBoard};
    if (gate_.IsAnyScreenOpen() || !ShowFirstOf(kOnTheMap)) return;
  }
  isDecided_ = true;
  // Comes before the event, so that listeners find the choice between hand and bounce already
  // made.
  if (IsMergeShown()) StartMergeHint();
  OnHelperIndicatorStateUpdated.Raise();
}

bool HelperIndicatorManager::ShowFirstOf(const std::vector<HelperIndicatorType>& types) {
  for (const HelperIndicatorType type : types) {
    const auto model = models_.find(type);
    if (model == models_.end()) {
      // A listed kind without a model is passed over, and the rest of the list still gets its
      // turn.
      LogError("Did not find any Model related to {} Helper Indicator.", static_cast<int>(type));
    } else if (const std::optional<Hint> hint = model->second->Evaluate()) {
      shown_ = type;
      hint_ = *hint;
      return true;
    }
  }
  return false;
}

void HelperIndicatorManager::StartMergeHint() {
  // Read once, so the way of showing stays the same for the whole hint. Only the bouncing kind
  // cycles.
  isMergeByHand_ = merges_.ActiveHand();
  merges_.SetMergeCycling(!isMergeByHand_);
  merges_.StartHelperAnimationRoutine();
}

// The hand that shows a merge stays: the player is about to follow it.
void HelperIndicatorManager::HandlePlayerInteraction() {
  if (!HandMergeIndicatorActive()) DisableAll();
}

void HelperIndicatorManager::DisableAll() {
  // Ends here if no decision stands, so repeated calls raise no further event.
  if (!std::exchange(isDecided_, false)) return;
  shown_.reset();
  hint_ = {};
  OnHelperIndicatorStateUpdated.Raise();
}
