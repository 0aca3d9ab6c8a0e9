/*
 * Turns the hint now shown into a hand on the screen. When the hint manager reports a change,
 * ShowHint drags from the hinted entry to the storage slot, presses on the object that TargetOf
 * finds, or hides the hand. Selecting the hinted chest or touching something refused in a lesson
 * does not move the hand itself: it shortens the manager's delay, and the hand follows when the
 * manager reports again.
 */
#include "hints/view/helper_hand_controller.h"

#include "base/log.h"
#include "board/board.h"
#include "board/input/item_selection_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/panel/board_item_info_view.h"
#include "board_screen/super_charge/super_charge_views.h"
#include "hints/helper_indicator_manager.h"
#include "hints/hint_gate.h"
#include "hints/view/indicator_hand_controller.h"
#include "hud/view/bottom_bar_view.h"
#include "platform/engine/input/input.h"
#include "quests/view/buttons/open_quests_button.h"

namespace {
constexpr float kShortDelay = 0.3f;

// Takes null as well, so the results of a search for a child can be passed straight in. A missing
// or disabled button ends as null, for which ShowHint hides the hand.
Object* IfShown(const Component* button) {
  return button && button->IsEnabled() ? &button->GetObject() : nullptr;
}
}  // namespace

HelperHandController::HelperHandController(HelperIndicatorManager& hints,
                                           IndicatorHandController& hand, const IBoardModel& board,
                                           const ItemSelectionModel& selection,
                                           BoardView& boardView, BottomBarView& bottomBar,
                                           const Input& input, const HintGate& gate)
    : hints_(hints),
      hand_(hand),
      board_(board),
      selection_(selection),
      boardView_(boardView),
      bottomBar_(bottomBar) {
  subscriptions_ += hints.OnHelperIndicatorStateUpdated.Subscribe([this] { ShowHint(); });
  subscriptions_ +=
      selection.OnEntrySelected.Subscribe([this](const EntryRef& entry) { HandleSelected(entry); });
  // The gate is no member but captured by reference, so it must live as long as this subscription.
  subscriptions_ += input.OnRefused.Subscribe([this, &gate] {
    // The hand that shows a merge is still there: it is answer enough.
    if (!gate.IsOpenInLesson() || hints_.HandMergeIndicatorActive()) return;
    hints_.OverrideDelayToStartHelpers(kShortDelay);
  });
}

void HelperHandController::ShowHint() {
  const std::optional<HelperIndicatorType> type = hints_.Shown();
  if (type == HelperIndicatorType::InventoryStorage) {
    // The entry's position is in units while the slot's centre is on the screen, so the slot is
    // converted to let both ends share one measure.
    hand_.StartAnimation(hints_.ShownEntry()->WorldPosition(),
                         ScreenToFlight(bottomBar_->StorageSlot().WorldCenter()), this);
  } else if (Object* target = type ? TargetOf(*type) : nullptr) {
    hand_.StartPressAnimation(*target, this);
  } else {
    // Has an effect only while this controller owns the hand; one that another owner has started
    // since stays.
    hand_.Hide(this);
  }
}

Object* HelperHandController::TargetOf(HelperIndicatorType type) const {
  using enum HelperIndicatorType;
  switch (type) {
    case Collectibles:
    case EmergencyCollection:
      return HintedCell();
    case LockedChest:
      // The chest takes two presses: first its cell, then, once it is selected, the main button of
      // the info panel.
      if (selection_.SelectedEntry() != hints_.ShownEntry()) return HintedCell();
      return IfShown(&boardView_->ItemInfoView().PrimaryButton());
    case OpenBoard:
      return IfShown(&bottomBar_->BoardButton());
    case QuestCompleted:
      return QuestsButton();
    case RewardItem:
      return IfShown(&bottomBar_->RewardInventory());
    case SuperCharge:
      return SuperChargeButton();
    // Other hints have no object to press, so the hand is hidden for them.
    default:
      return nullptr;
  }
}

Object* HelperHandController::HintedCell() const {
  // Fit only for hints that mean an entry, since the shown entry is dereferenced.
  return IfShown(&boardView_->GetEntryByPosition(hints_.ShownEntry()->Position()));
}

Object* HelperHandController::QuestsButton() const {
  // The quests button is looked for among the orders while the board is open, and in the bottom
  // bar otherwise.
  const Object& slot = board_.IsOpen() ? boardView_->OrdersContainer() : bottomBar_->QuestsSlot();
  return IfShown(slot.InChildren<OpenQuestsButton>());
}

Object* HelperHandController::SuperChargeButton() const {
  const auto* button = boardView_->SpecialButtonsContainer().InChildren<SuperChargeButtonUIView>();
  // A missing button is logged and then treated like a hidden one: IfShown passes the null on and
  // no hand appears.
  if (!button) LogError("Could not find SuperChargeButtonUIView to place an indicator on!");
  return IfShown(button);
}

// He has followed the hint to the luggage: the next one, for its button, comes at once.
void HelperHandController::HandleSelected(const EntryRef& entry) {
  if (hints_.Shown() == HelperIndicatorType::LockedChest && entry.Get() == hints_.ShownEntry()) {
    hints_.OverrideDelayToStartHelpers(kShortDelay);
  }
}
