/*
 * Keeps the top bar's four counters and the no-connection banner in step with the session.
 * Initialize pushes the present state into them and then subscribes to wallets, level, model and
 * connection for later changes. Calls meant for the whole bar loop over Counters(), while the
 * settings slot is handled beside it. Between a level change and the end of its feedback the
 * counters are told to hold back what they show.
 */
#include "hud/view/persistent_ui_controller.h"

#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "hud/persistent_ui_model.h"
#include "hud/view/top_bar_view.h"
#include "options/game_global_settings.h"
#include "toolkit/connection_verifier.h"
#include "ui/view/persistent_ui_view.h"

// Builds the parts without subscribing or filling anything here; that is left to Initialize. The
// model, wallets, level and connection are kept by reference and must outlive this object.
PersistentUIController::PersistentUIController(const IPersistentUIModel& model,
                                               PersistentUIView& ui, TopBarView& topBar,
                                               const CollectibleArrivals& arrivals,
                                               IWalletsProvider& wallets,
                                               const IEnergyModel& energy, const ILevelModel& level,
                                               const IConnectionVerifier& connection)
    : model_(model),
      wallets_(wallets),
      levels_(level),
      connection_(connection),
      banner_(ui.DisconnectContainer()),
      topBar_(topBar),
      coins_(topBar.SoftCurrency(), arrivals,
             GameGlobalSettings::ItemCategories::SOFT_CURRENCY_CATEGORIES),
      gems_(topBar.HardCurrency(), arrivals),
      level_(topBar.Level(), arrivals, level),
      energy_(topBar.Energy(), arrivals, energy) {}

// Call it once: each call adds another set of subscriptions. The handlers capture this, so the
// object has to stay where it is.
void PersistentUIController::Initialize() {
  // Shared by the first fill and the event, so both wallets are handed over again whichever of
  // them changed.
  const auto showWallets = [this] {
    coins_.ChangeActiveWallet(wallets_.GetActiveSoftCurrencyWallet());
    gems_.ChangeActiveWallet(wallets_.GetHardCurrencyWallet());
  };
  showWallets();
  level_.Initialize();
  energy_.Initialize();
  // The event below tells of changes, so a session that starts offline needs the banner set here.
  banner_->SetActive(!connection_.HasConnection());

  subscriptions_ += wallets_.OnActiveWalletsChanged.Subscribe(showWallets);
  // What a new level pays flies once the player has read it.
  subscriptions_ += levels_.OnLevelChange.Subscribe([this](int, const auto&) {
    // Pairs with WaitForFlight below; a counter added to the bar must be in Counters() to take
    // part in both steps.
    for (BaseTopBarElementController* counter : Counters()) counter->WaitOn();
  });
  subscriptions_ += levels_.OnFeedbackEnded.Subscribe([this] {
    for (BaseTopBarElementController* counter : Counters()) counter->WaitForFlight();
  });
  subscriptions_ += model_.OnButtonsInteractableChanged.Subscribe(
      [this](bool isInteractable) { SetTopBarButtonsInteractable(isInteractable); });
  subscriptions_ += connection_.OnConnectionStatusChanged.Subscribe(
      [this](bool hasConnection) { banner_->SetActive(!hasConnection); });
}

void PersistentUIController::ImmediateUpdate() {
  for (BaseTopBarElementController* counter : Counters()) counter->ImmediateUpdate();
}

void PersistentUIController::SetTopBarElementsActive(bool isActive) {
  for (BaseTopBarElementController* counter : Counters()) counter->SetViewActive(isActive);
  // The settings slot has no counter controller, so the loop doesn't reach it.
  topBar_->SettingsSlot().SetActive(isActive);
  topBar_->SetTopBarBackgroundActive(isActive);
}

void PersistentUIController::SetTopBarButtonsInteractable(bool isInteractable) {
  for (BaseTopBarElementController* counter : Counters()) {
    counter->SetViewInteractable(isInteractable);
  }
  topBar_->SettingsSlot().isInteractable = isInteractable;
}

// Points into this object's own members. The bulk calls reach the counters in this order, and the
// array size must match the list.
std::array<BaseTopBarElementController*, 4> PersistentUIController::Counters() {
  return {&coins_, &gems_, &energy_, &level_};
}
