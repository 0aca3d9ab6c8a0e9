/*
 * Runs the choice of a look from the camera's flight to the place until the screen closes.
 * ShowOptions starts the model, fills the screen and opens it; each tap then goes to the model,
 * the buttons and the place. The choice ends when the model reports a save or when the player
 * closes the screen, and both ways pass through End. Initialize has to be called first, since
 * without it a save would go unnoticed and the screen would stay open.
 */
#include "map/view/looks/restoration_customization_controller.h"

#include "base/log.h"
#include "camera/camera_drag.h"
#include "economy/shop/shop_state_provider.h"
#include "map/looks/restoration_customization_model.h"
#include "map/view/acts/act_restoration_view.h"
#include "map/view/acts/act_stage_view.h"
#include "map/view/looks/customization_database.h"
#include "map/view/looks/restoration_customization_view.h"
#include "map/view/places/customizable_state.h"
#include "toolkit/view/localization.h"
#include "ui/view/persistent_ui_animation.h"

static constexpr double kCameraMovementTimer = 1;
static constexpr float kPriceEmojiSize = 1.25f;

// The zoom is taken here, once. A later reset returns to this value and not to the zoom just
// before ShowOptions.
RestorationCustomizationController::RestorationCustomizationController(
    const ILazy<Ref<RestorationCustomizationUIView>>& view, RestorationCustomizationModel& model,
    ICameraDrag& camera, const CustomizationDatabase& patterns, IWalletsProvider& wallets,
    const ShopStateProvider& shop, const LocalizationProvider& texts, PersistentUIAnimation& bars)
    : view_(view),
      model_(model),
      camera_(camera),
      patterns_(patterns),
      gems_(wallets.GetHardCurrencyWallet()),
      shop_(shop),
      texts_(texts),
      bars_(bars),
      startZoom_(camera.CurrentZoom()) {}

void RestorationCustomizationController::Initialize() {
  saves_ = model_.OnRestorationSave.Subscribe([this] { HandleSaved(); });
}

void RestorationCustomizationController::ShowOptions(ActRestorationView& place, ActId act,
                                                     int preselect, bool resetZoomAtEnd) {
  place_ = place;
  resetZoomAtEnd_ = resetZoomAtEnd;
  // The model has to start first, because filling and opening the screen ask it what is unlocked
  // and whether this is an edit.
  model_.StartRestorationCustomization(act, preselect);
  const ActCameraView& pivot = place.RestorationCameraPivot();
  camera_.AnimateToPosition({.position = pivot.Position(),
                             .zoom = pivot.CameraZoom(),
                             .enableDragOnEnd = false,
                             .duration = kCameraMovementTimer});
  const ActRestorationCustomizableState* options = place.CustomizationState();
  if (!options) return LogError("Cannot load customization final state for act Id {}.", ToInt(act));

  Fill(*options);
  Open();
  // An edit has a present look to mark at once. In the act nothing is chosen yet, so the options
  // beckon until one is tapped.
  model_.IsEditingRestoration() ? ShowSelection() : Screen().BeckonInTurn();
  OnCustomizationScreenShow.Raise();
}

void RestorationCustomizationController::Leave() {
  // Asking for the screen would create it, so one that was never made is left alone.
  if (view_.IsValueCreated()) Screen().Close();
}

void RestorationCustomizationController::Fill(const ActRestorationCustomizableState& options) {
  std::vector<RestorationCustomizationUIView::Option> simple;
  std::vector<RestorationCustomizationUIView::Option> premium;
  for (const int uid : options.RegisteredSimpleOptions()) {
    simple.push_back({uid, patterns_.GetSimpleCustomizationButtonPattern(uid)});
  }
  for (const int uid : options.RegisteredPremiumOptions()) {
    const bool isBought = model_.IsUnlockedOption(uid);
    // Without premium settings only looks already bought are listed: if 21 is bought and 22 is
    // not, just 21 appears.
    if (!model_.HasPremiumSettings() && !isBought) continue;
    premium.push_back(
        {uid, patterns_.GetPremiumCustomizationButtonPattern(uid), model_.CostsGems(uid)});
  }
  Screen().SetOptions(simple, premium, model_.HasPremiumSettings());
  Screen().ToggleContent(true);
  Screen().SetCloseButtonActive(model_.IsEditingRestoration());
  Screen().UpdateHardCurrencyWallet(std::to_string(gems_.Current()));
}

void RestorationCustomizationController::Open() {
  RestorationCustomizationUIView& screen = Screen();
  // Drops the subscriptions of an earlier opening, so that a tap is not handled twice.
  whileOpen_.Cancel();
  whileOpen_ += screen.OnOptionClicked.Subscribe([this](int uid) { HandleOptionClicked(uid); });
  whileOpen_ += screen.OnConfirmButtonClicked.Subscribe([this] { model_.SaveRestorationOption(); });
  whileOpen_ += screen.OnPurchaseButtonClicked.Subscribe([this] { Purchase(); });
  whileOpen_ += screen.OnClose.Subscribe([this] { HandleClosed(); });
  whileOpen_ += gems_.OnChange.Subscribe(
      [this](int gems) { Screen().UpdateHardCurrencyWallet(std::to_string(gems)); });
  // Who lacks gems is offered the way to the shop, where he sees what he has, and finds his choice
  // again afterwards.
  whileOpen_ += shop_.OnOpened.Subscribe([this](auto) {
    Screen().ToggleContent(false);
    bars_->AnimateShow();
    // Kept for as long as the shop is open, and released when it closes.
    barsInput_ = bars_->FreeInput();
  });
  whileOpen_ += shop_.OnClosed.Subscribe([this] {
    Screen().ToggleContent(true);
    bars_->AnimateHide();
    barsInput_ = {};
  });
  screen.Open();
  screen.SetCanClose(model_.IsEditingRestoration());
}

void RestorationCustomizationController::HandleOptionClicked(int uid) {
  // A tap during a save is ignored, so that the look on the place stays the one being saved.
  if (model_.IsSaving()) return;
  place_->StartPreview();
  // The model comes before ShowSelection, which reads the uid back from it.
  model_.SetRestorationOption(uid);
  ShowSelection();
  place_->SelectCustomizationOption(uid);
}

void RestorationCustomizationController::ShowSelection() {
  const int uid = model_.SelectedRestorationOption();
  // False means that no button has this uid; the action button then stays as it was.
  if (!Screen().SelectOption(uid)) {
    return LogError(
        "Exception caused when using First! Log Info: Selected restoration option Id not found {}.",
        uid);
  }
  if (!model_.NeedsPurchase()) {
    const std::string& term = place_->CustomizationState()->ConfirmTerm();
    return Screen().ShowConfirmButton(texts_.GetTranslation(term));
  }
  // A free look still goes through the purchase button, but with a translated text in place of its
  // price.
  const bool isFree = model_.IsFreeOption();
  Screen().ShowPurchaseButton(isFree ? texts_.GetTranslation("Main/sale_free_item")
                                     : model_.SelectedOptionPrice().ToEmojiString(
                                           texts_.CurrentLanguage(), kPriceEmojiSize),
                              isFree);
}

void RestorationCustomizationController::Purchase() {
  model_.PurchasePremiumRestoration();
  // A purchase that starts no save leaves the screen usable, so the player can go on choosing.
  // Once saving, the screen is locked until HandleSaved.
  if (!model_.IsSaving()) return;
  Screen().HideActionButtons();
  Screen().SetCloseButtonActive(false);
  Screen().SetCanClose(false);
}

void RestorationCustomizationController::HandleSaved() {
  // End comes before Close because it cancels the OnClose subscription. Otherwise closing would
  // run HandleClosed, and End a second time.
  End();
  // Closing may still be barred, by Purchase or because the choice was made in the act.
  Screen().SetCanClose(true);
  Screen().Close();
  OnCustomizationConfirmed.Raise(model_.RestorationOptionToSave());
}

void RestorationCustomizationController::HandleClosed() {
  if (!place_) return;  // it went with its map
  // Replaces a look that was only tapped with the one the model holds for saving. This has to
  // precede End, whose EndPreview applies the place's selected look again.
  place_->SelectCustomizationOption(model_.RestorationOptionToSave());
  End();
}

void RestorationCustomizationController::End() {
  whileOpen_.Cancel();
  // The shop's closing is no longer heard after the cancel above, so the hold is released here
  // too.
  barsInput_ = {};
  place_->EndPreview();
  if (resetZoomAtEnd_) {
    // Flies to the camera of the act's stage, not to where the player was before. Unlike the
    // flight in ShowOptions, it leaves enableDragOnEnd at its default.
    camera_.AnimateToPosition({.position = place_->EndCameraPivot().Position(),
                               .zoom = startZoom_,
                               .duration = kCameraMovementTimer});
  }
  OnCustomizationScreenHide.Raise();
}

Object& RestorationCustomizationController::CenterScreen() const { return Screen().CenterScreen(); }

void RestorationCustomizationController::DisableContent() { Screen().ToggleContent(false); }
