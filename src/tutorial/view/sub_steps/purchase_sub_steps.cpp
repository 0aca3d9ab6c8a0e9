/*
 * Teaches purchases: on the item panel for a bubble, a chest and a generator, and on their own
 * screens for a storage slot and an energy refill. The panel steps find their entry, take the
 * holds that must last through the purchase, and pass entry and price to BuyOnItemPanel. There and
 * in the storage step the price is lent, the flight awaited and the button unlocked, in that
 * order. The energy step lends nothing: it overrides the cost with 0 and takes that back once the
 * refill is done.
 */
#include "tutorial/view/sub_steps/purchase_sub_steps.h"

#include <fmt/core.h>

#include "board/cells/board_item_model.h"
#include "board/flights/flight_space.h"
#include "board/input/item_selection_model.h"
#include "board_screen/board_view.h"
#include "board_screen/panel/board_item_info_view.h"
#include "board_screen/panel/info_panel_button.h"
#include "economy/collect_announcer.h"
#include "economy/energy/energy.h"
#include "hud/view/popups/energy_recovery_ui_view.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/chests/chest_model.h"
#include "items/chests/chest_speed_up_model.h"
#include "items/generators/source_refresh_model.h"
#include "items/storage/storage_inventory_model.h"
#include "items/view/storage_inventory_ui_view.h"
#include "tutorial/view/sub_steps/item_overrides.h"
#include "values/generic_reward_settings.h"

static constexpr double kPopupOpeningSeconds = 0.35;  // its buttons stand still afterwards

// The amount is credited at once; the flight that starts at the button's centre is announced
// afterwards.
void PurchaseSubStep::Lend(const AbsoluteCurrency& price, const Object& button) const {
  price.Earn(CurrencyEarnSource::Tutorial);
  purchase_.announcer.Collect(FlightToGround(ScreenToFlight(button.WorldCenter())),
                              kHardCurrencyItemId, true, RewardType::Tutorial);
}

// The price comes by value, so the coroutine keeps its own copy across the waits. The entry is a
// reference and has to last as long.
Routine PurchaseSubStep::BuyOnItemPanel(BoardEntryModel& entry, AbsoluteCurrency price) {
  constexpr float kLowestItemAboveLine = 1100;
  constexpr float kGap = 0.05f;
  // Comes first because the panel and its button are those of the selected entry.
  tools_.selection.SelectEntry(entry);
  const BoardItemInfoView& panel = purchase_.boardView.ItemInfoView();
  InfoPanelButton& button = panel.PrimaryButton();
  const char* kind = common_.type == TutorialSubStepType::BuyOpenChest ? "skip" : "recharge";
  Require(button.IsEnabled(),
          fmt::format("Unable to find hard currency {} button on info panel.", kind));

  Holds held;
  DimAllBut(panel.GetObject(), held);
  if (common_.enableHighlight) held += tools_.overlay.MoveInFrontOfOverlay(entry);
  // Below the item only where that leaves the panel and the hand in sight.
  const Vec2 item = PixelOf(entry);
  // An item at y 900 lies below 1100 and serves as both points; for one at 1300 the second point
  // is the panel's centre.
  held += ShowDialogBeside(
      item, item.y < kLowestItemAboveLine ? item : panel.GetObject().WorldCenter(), kGap);
  // A recharge that costs 0 has no flight to wait for, so a plain pause takes its place. Other
  // purchases at 0 still go through Lend.
  if (price.Value() == 0 && common_.type == TutorialSubStepType::BuySourceRecharge) {
    co_await Seconds(common_.helperWaitTime);
  } else {
    Lend(price, button.GetObject());
    co_await WaitForCollectibles();
  }
  // Unlocked after the flight, or the player could press before the lent price has arrived.
  held += tools_.ui.Unlock(button.GetObject());
  held += tools_.pointer.ShowTap(button.GetObject());
  const Subscription bought = AchieveAt(button.OnClick);
  co_await WaitForPlayer([&] { return button.IsEnabled(); });
}

Routine TutorialBuyBubbleSubStep::Execute() {
  co_await WaitForPopups();
  RequireOpenBoard();
  BoardEntryModel* entry = tools_.locator.GetBubbleItem();
  Require(entry, "Unable to find bubble.");

  // A named local, so it lasts until the purchase awaited below has ended.
  const UIHold kept = KeepBubble(*entry->Item());
  co_await BuyOnItemPanel(*entry, entry->Item()->Part<BubbleItemModel>()->Cost());
}

Routine TutorialBuyOpenChestSubStep::Execute() {
  co_await WaitForPopups();
  RequireOpenBoard();
  BoardEntryModel* entry = tools_.locator.GetChestItem();
  Require(entry && entry->Item()->Part<ChestModel>()->IsOpening(), "Unable to find chest.");

  const UIHold kept = KeepOpening(*entry->Item(), settings_.overrideOpenTimer);
  // Set before the price is asked for below, so that the sum lent can follow the override.
  speedUp_.speedupCostOverride = settings_.speedupCostOverride;
  // Takes the override back when the step ends, or it would stay on the model for later chests.
  const UIHold overridden([this] { speedUp_.speedupCostOverride.reset(); });
  co_await BuyOnItemPanel(*entry, speedUp_.GetSpeedUpPrice(*entry->Item()));
}

Routine TutorialBuySourceRechargeSubStep::Execute() {
  co_await WaitForPopups();
  RequireOpenBoard();
  BoardEntryModel* entry = FindGenerator();
  Require(entry, "Unable to find depleted source.");

  const UIHold kept = KeepEmpty(*entry->Item());
  const UIHold overridden = OverrideRechargeCost(refills_, settings_.overrideRechargeCost);
  co_await BuyOnItemPanel(*entry, refills_.GetCurrencyRefreshPrice(*entry->Item()));
}

// The empty one that he was asked to select may have recharged while he read.
BoardEntryModel* TutorialBuySourceRechargeSubStep::FindGenerator() const {
  // An empty generator goes first. Failing that, the selected entry will do if its item is
  // refillable; otherwise null makes Execute's Require fail.
  if (BoardEntryModel* empty = tools_.locator.GetDepletedSource()) return empty;
  BoardEntryModel* selected = tools_.selection.SelectedEntry();
  const bool fits =
      selected && selected->HasItem() && TutorialBoardLocator::IsRefillable(*selected->Item());
  return fits ? selected : nullptr;
}

Routine TutorialBuyStorageSpaceSubStep::Execute() {
  const std::optional<int> slot = storage_.FirstSlotOnSale();
  Require(slot && IsOpen(screen_));

  Object& target = screen_.Value()->Entry(*slot).GetObject();
  Holds held;
  DimAllBut(target, held);
  // Locks the whole screen; later the slot alone is unlocked within it.
  held += tools_.ui.Lock(screen_.Value()->GetObject());  // or he could scroll it away
  co_await NextFrame();                                  // the slots find their places
  screen_.Value()->Show(*slot);
  co_await Seconds(kPopupOpeningSeconds);
  co_await Say([&] { held += ShowDialogBeside(target); });
  Lend(storage_.NextEntryPrice(), target);
  co_await WaitForCollectibles();

  held += tools_.ui.Unlock(target);
  held += tools_.pointer.ShowTap(target);
  // Listens to the purchase and not to the click, so a press that buys nothing does not end the
  // step.
  const Subscription bought = AchieveAt(storage_.OnEntryPurchased);
  co_await WaitForPlayer([this] { return IsOpen(screen_); });
}

// Skipping neither lends nor buys.
void TutorialBuyStorageSpaceSubStep::FastForward() { CloseIfOpen(screen_); }

Routine TutorialBuyEnergyRefillSubStep::Execute() {
  Require(IsOpen(screen_));
  const EnergyRecoveryUIView& screen = *screen_.Value();
  Object& button = screen.CurrencyButton().GetObject();
  {
    // The block ends the override, the dimming and the subscription before the flight is awaited.
    energy_.SetRechargeCostOverride(0);
    Holds held;
    held += UIHold([this] { energy_.SetRechargeCostOverride({}); });
    DimAllBut(screen.CurrencyOption().GetObject(), held);
    const Subscription refilled =
        energy_.OnEnergyRestored.Subscribe([this](EnergyRestoreSource source) {
          // Energy restored in another way meanwhile does not count as the purchase.
          if (source == EnergyRestoreSource::ActiveCurrency) Achieve();
        });
    co_await Seconds(kPopupOpeningSeconds);
    if (common_.enableOverlay) held += ShowDialogBeside(button);
    held += tools_.pointer.ShowTap(button, common_.helperWaitTime);
    co_await WaitForPlayer([this] { return IsOpen(screen_); });
    energy_.ResetCurrencyCost();
  }
  // The free price has ended with the block, so the screen stays locked until it closes; a second
  // press could cost the player something.
  const UIHold once = tools_.ui.Lock(screen.GetObject());
  co_await WaitForCollectibles();
  CloseIfOpen(screen_);
}

void TutorialBuyEnergyRefillSubStep::FastForward() {
  energy_.ResetCurrencyCost();
  CloseIfOpen(screen_);
}
