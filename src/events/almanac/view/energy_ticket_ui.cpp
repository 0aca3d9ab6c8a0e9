/*
 * Puts an offer for the premium edition into the energy popup whenever that opens. SyncView
 * decides whether the slot is shown, creates the ticket on first need and puts one gift on its
 * tile. A click closes the popup before the event model is told.
 */
#include "events/almanac/view/energy_ticket_ui.h"

#include "economy/energy/energy.h"
#include "events/almanac/editions.h"
#include "hud/view/item_product_controller.h"
#include "hud/view/popups/energy_recovery_ui_controller.h"
#include "hud/view/popups/energy_recovery_ui_view.h"
#include "platform/engine/scene/templates.h"

void EnergyTicketUIController::Initialize() {
  subscriptions_ += popup_.OnOpen.Subscribe([this](auto&) { SyncView(); });
}

void EnergyTicketUIController::SyncView() {
  Object& slot = popupView_.Value()->TicketSlot();
  const bool isShown =
      energy_.UseZidezadePassIncentive() && almanac_.IsEventInProgress() && almanac_.SellsPremium();
  slot.SetActive(isShown);
  if (!isShown) return;
  // Created once and reused on later openings, so the click handler is attached only once.
  if (!view_) {
    view_ = slot.GetScope().Get<Templates>().Create<EnergyTicketUIView>(
        "Almanac/EnergyTicketUIView", slot);
    subscriptions_ += view_->ticketButton->OnClick.Subscribe([this] {
      popup_.Close();
      almanac_.EnergyRecoveryGoldenTicketButtonInteract();
    });
  }
  std::vector<GenericRewardSettings> gifts = ZidezadePassEditions::Gifts(editions_.standard);
  // The variant is asked only when the standard edition has no gifts. With none in either, the
  // tile is disabled but the slot and its button stay.
  if (gifts.empty()) gifts = ZidezadePassEditions::Gifts(editions_.variant);
  ItemProductController tile(*view_->reward, pictures_, boards_);
  if (gifts.empty()) return tile.Disable();
  tile.SetupReward(gifts[0]);
  view_->reward->SetInfoButtonActive(false);
}
