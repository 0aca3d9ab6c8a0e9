/*
 * Turns the selected item into panel content and keeps it current. Selection, energy and board
 * events lead to Show, which has the item described, hands the result to the view, sets up the ad
 * buttons and then follows the clock of a source, chest or bubble. A click runs the action stored
 * in the content that was shown last.
 */
#include "board_screen/panel/board_item_info_controller.h"

#include <algorithm>
#include <cmath>

#include "board/board_change_notifier.h"
#include "board/cells/board_item_model.h"
#include "board/discovery/item_progression_model.h"
#include "board_screen/board_view.h"
#include "board_screen/panel/board_item_info_view.h"
#include "board_screen/panel/info_panel_kinds.h"
#include "board_screen/panel/info_panel_words.h"
#include "economy/energy/energy.h"
#include "hud/board_item_info_model.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/chests/chest_model.h"
#include "items/generators/source_item_manager_model.h"
#include "items/generators/source_item_model.h"
#include "toolkit/time_formatter.h"
#include "ui/hud_button_model.h"
#include "ui/toast_notification_type.h"

namespace {

// By value: the deed fills the panel anew.
void ActOn(std::optional<InfoPanelAction> action) {
  if (action) action->act();
}

// The ad controller takes part only when the action needs an ad; an ordinary action, or none,
// switches it off.
void WaitForAd(AdButtonUIController& button, const std::optional<InfoPanelAction>& action) {
  if (action && action->needsAd) return button.Enable();
  button.Disable();
}

int SecondsLeft(TimeSpan time) {
  // Rounds up, so 0.2 seconds still read as 1, and a time already past gives 0 instead of a
  // negative number.
  return std::max(0, static_cast<int>(std::ceil(time.TotalSeconds())));
}

int SecondsToRecharge(const BaseSourceItemModel& source) {
  return static_cast<int>(std::ceil(source.RechargeTimer()));
}

}  // namespace

BoardItemInfoController::BoardItemInfoController(
    const IBoardItemInfoModel& model, const IEnergyModel& energy, const BoardView& board,
    const InfoPanelKinds& kinds, const InfoPanelWords& words, ItemProgressionModel& itemPage,
    const ISourceItemManagerModel& sources, const IBoardChangeNotifierModel& changes,
    const OpenStorageInventoryModel& storageButton, const IAdManager& ads,
    const IConnectionVerifier& connection)
    : model_(model),
      energy_(energy),
      view_(board.ItemInfoView()),
      kinds_(kinds),
      words_(words),
      itemPage_(itemPage),
      sources_(sources),
      changes_(changes),
      storageButton_(storageButton),
      primaryAd_(ads, connection, view_.PrimaryButton()),
      secondaryAd_(ads, connection, view_.SecondaryButton()) {
  primaryAd_.OverrideColor(ButtonColors::BlueSmall);
  secondaryAd_.OverrideColor(ButtonColors::BlueSmall);
}

void BoardItemInfoController::InitializeBoard() { view_.SetInteractable(true); }

void BoardItemInfoController::Enable() {
  const auto fitWidth = [this] { view_.SetWide(!storageButton_.IsActive()); };
  subscriptions_ += storageButton_.OnActiveStateChanged.Subscribe(fitWidth);
  subscriptions_ += model_.OnSelectedItemChanged.Subscribe([this] { EvaluateSelectedItem(); });
  subscriptions_ += energy_.OnEnergyValueChanged.Subscribe([this](int) {
    // Energy matters here only to a source that is tapped by hand; for other items the panel stays
    // as it is.
    if (item_ && item_->IsManualSource()) EvaluateSelectedItem();
  });
  subscriptions_ += changes_.OnBoardUpdated.Subscribe([this] {
    if (item_ && SourceOf(*item_)) EvaluateSelectedItem();  // it needs room
  });
  subscriptions_ += sources_.OnInvalidInputTriggered.Subscribe([this](ToastNotificationType why) {
    if (why == ToastNotificationType::EmptySource) view_.CallSourceRechargeAnimations();
  });
  ListenToButtons();
  // Both run once by hand, so that width and content are right before the first event arrives.
  fitWidth();
  EvaluateSelectedItem();
}

void BoardItemInfoController::Disable() {
  subscriptions_.Drop();
  // Also ends the clock, which is held apart from the subscriptions dropped above.
  Show(nullptr);
}

void BoardItemInfoController::ListenToButtons() {
  subscriptions_ += view_.PrimaryButton().OnClick.Subscribe([this] { ActOn(content_.primary); });
  subscriptions_ +=
      view_.SecondaryButton().OnClick.Subscribe([this] { ActOn(content_.secondary); });
  subscriptions_ += view_.InfoButton().OnClick.Subscribe([this] {
    if (item_) itemPage_.Open(item_->Id());
  });
}

void BoardItemInfoController::EvaluateSelectedItem() {
  // Read before Show replaces content_. The fade-in plays only on the step from empty to
  // something, not on a refresh or a change from one item to another.
  const bool wasEmpty = content_.kind == InfoPanelKind::Empty;
  Show(model_.SelectedItem());
  if (wasEmpty && content_.kind != InfoPanelKind::Empty) view_.AnimateStateShow();
}

void BoardItemInfoController::Show(BoardItemModel* item) {
  item_ = item;
  // The old clock goes first, so that at most one timer is followed at a time.
  clock_ = {};
  content_ = item ? kinds_.Describe(*item) : NothingSelected();
  view_.Show(content_);
  WaitForAd(primaryAd_, content_.primary);
  WaitForAd(secondaryAd_, content_.secondary);
  // These come after view_.Show, which clears the line they write. The kind decides, not the
  // item's type: a source that is still locked is shown as a cobweb and gets no timer.
  if (content_.kind == InfoPanelKind::Source) FollowRecharge(*SourceOf(*item));
  if (content_.kind == InfoPanelKind::Bubble) FollowBubble(*item->Part<BubbleItemModel>());
  if (content_.kind == InfoPanelKind::Chest) FollowChest(*item->Part<ChestModel>());
}

InfoPanelContent BoardItemInfoController::NothingSelected() const {
  // The kind keeps its default, which is Empty, so the view shows this text as its invitation.
  return {.description =
              words_.Say(model_.IsDarkCellSelected() ? "Main/infobox_dark" : "Main/infobox_empty")};
}

// It ticks in every frame; time and price are written anew only when the second changes.
void BoardItemInfoController::FollowRecharge(const BaseSourceItemModel& source) {
  const int seconds = SecondsToRecharge(source);
  // A full or blocked source gets no text, but its timer is followed all the same.
  if (source.IsRechargeable() && !source.IsFull() && !source.IsBlocked()) {
    view_.SetRechargeText(words_.Say("Main/item_source_recharging") + " " +
                          words_.Times().Format(seconds));
  }
  // The number on show is captured by value. With 12 captured, 11.3 still rounds up to 12 and
  // nothing happens; at 11.0 it becomes 11, and Show starts over with a new subscription that
  // holds 11.
  clock_ = source.OnRechargeTimerValueChanged.Subscribe([this, &source, seconds](float) {
    if (SecondsToRecharge(source) != seconds) Show(item_.Get());
  });
}

// Unlike a source, a chest rebuilds the whole panel on each timer event, without comparing
// seconds. The text is written only while it is opening.
void BoardItemInfoController::FollowChest(const ChestModel& chest) {
  if (chest.IsOpening()) {
    view_.SetRechargeText(words_.Say("Main/infobox_opens") + " " +
                          words_.Times().Format(SecondsLeft(chest.OpenTimeLeft())));
  }
  // The longer one waits, the less it costs.
  clock_ = chest.OnOpenTimerValueChange.Subscribe([this](TimeSpan) { Show(item_.Get()); });
}

void BoardItemInfoController::FollowBubble(const BubbleItemModel& bubble) {
  // One that is selected outlasts its time.
  const auto show = [this](TimeSpan left) {
    view_.SetRechargeText(left > TimeSpan() ? words_.Say("Main/infobox_bubble_pops") + " " +
                                                  words_.Times().Format(SecondsLeft(left))
                                            : words_.Say("Main/infobox_bubble_waits"));
  };
  // The first text is written directly; after that the timer event passes the time left to the
  // same function, which changes this one line and leaves the content and its buttons alone.
  show(bubble.TimeLeft());
  clock_ = bubble.OnBubbleTimerValueChanged.Subscribe(show);
}
