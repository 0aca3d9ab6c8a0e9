/*
 * Shows one offer at a time in a popup and, when a one-time offer is closed unsold, asks about it.
 * Offers come from the manager's trigger or from a badge, both through TryShow, and leave through
 * Finish, which frees the place and then shows the waiting offer or tells the manager that all is
 * closed. isShowing_ stays true from the popup through the question, so nothing else opens in
 * between. current_ is emptied early when an offer ends, and its closing then asks nothing.
 */
#include "offers/view/bundle_iap_ui_controller.h"

#include <utility>

#include "base/log.h"
#include "catalog/characters/characters_sprite_database.h"
#include "offers/bundle_badge_models.h"
#include "offers/bundle_offer_manager_model.h"
#include "shop/products/iap_state_provider.h"

BundleIAPUIController::BundleIAPUIController(
    BundleOfferManagerModel& offers, const BundleBadges& badges, const IIAPStateProvider& store,
    const ILazy<Ref<IAPBundleOfferUIView>>& view,
    const ILazy<Ref<BundleOneTimeOfferUIView>>& question, const CharactersSpriteDatabase& portraits,
    const SaleCardTools& tools, const ActiveBoardChangeNotifier& boards, const TimeFormatter& times)
    : offers_(offers),
      badges_(badges),
      store_(store),
      lazyView_(view),
      lazyQuestion_(question),
      portraits_(portraits),
      tools_(tools),
      boards_(boards),
      times_(times) {}

void BundleIAPUIController::Initialize() {
  subscriptions_ +=
      offers_.OnOfferTriggered.Subscribe([this](CyclicalBundleOfferModel& offer, bool& isShown) {
        if (!isShowing_) {
          isShown = TryShow(offer);
          return;
        }
        // Only one offer waits, and a later one replaces it. It counts as shown already, because
        // Finish will try to open it.
        next_ = offer;
        isNextDue_ = isShown = true;
      });
  subscriptions_ += offers_.OnBundleOfferStateChanged.Subscribe(
      [this](const CyclicalBundleOfferModel& offer) { HandleOver(offer); });
  subscriptions_ += store_.OnAvailabilityChanged.Subscribe([this] { HandleStoreChanged(); });
  for (const auto& badge : badges_.OfOffers()) {
    // The capture binds the model itself, since the lambda outlives the loop. A tap while
    // something is showing does nothing.
    const auto show = [this, &model = *badge] {
      if (!isShowing_) TryShow(model.Offer());
    };
    subscriptions_ += badge->OnToggleInteraction.Subscribe(show);
    subscriptions_ += badge->OnOpenInteraction.Subscribe(show);
  }
}

bool BundleIAPUIController::TryShow(Ref<CyclicalBundleOfferModel> offer) {
  if (!offer || !offer->IsActive() || !store_.IsAvailable()) {
    LogWarning("Trying to show bundle but offer is inactive.");
    return false;
  }
  try {
    // The view is fetched and wired at the first showing only; a second SetupView would subscribe
    // the buttons twice.
    if (!view_) SetupView();
    Fill(*offer);
    current_ = offer;
    isShowing_ = true;
    view_->Open();
    return true;
  } catch (...) {
    LogException(std::current_exception(),
                 "Failure trying to show bundle. ProductId: " + offer->ProductId() + ",");
  }
  // Open may throw after Fill has started the countdown, so that is dropped too. If isShowing_
  // stayed true, later offers and badge taps would be held back.
  current_ = {};
  countdown_ = {};
  isShowing_ = false;
  return false;
}

void BundleIAPUIController::SetupView() {
  view_ = lazyView_.Value();
  // The order counts: Fill takes index 0 for the old layout and 1 for the new.
  for (const bool isNew : {false, true}) {
    IAPBundleOfferState& layout = view_->Layout(isNew);
    subscriptions_ += layout.OnClick().Subscribe([this] { Buy(); });
    layouts_.push_back(
        {layout, std::make_unique<BundleTiles>(layout.ProductViews(), tools_, boards_)});
  }
  subscriptions_ += view_->OnClose.Subscribe([this] { HandleClosed(); });
}

void BundleIAPUIController::Fill(const CyclicalBundleOfferModel& offer) {
  // Caught in TryShow, which logs it and returns false, so the popup is not opened for this offer.
  if (!offer.Product()) throw InvalidOperationError("the store does not have it");
  IAPBundleOfferState& layout = view_->ChangeLayout(offer.UseNewLayout());
  const std::string name = ValidateAndGetTranslation(tools_.texts, offer.Localization());
  layout.SetPackName(name.empty()
                         ? ValidateAndGetTranslation(tools_.texts, "Generic/generic_offer_special")
                         : name);
  layout.SetPrice(offer.Product()->PriceText());
  layout.SetOldPrice(offer.FakeProduct() ? offer.FakeProduct()->PriceText() : "");
  layout.SetAsOneTimeOffer(offer.IsOneTimeOffer());
  if (const auto* look = offer.Look()) {
    layout.SetIllustration(look->popupIllustration);
    layout.SetBackground(look->popupBackground);
  }
  layouts_[offer.UseNewLayout() ? 1 : 0].tiles->Show(offer.Payouts());
  // Outlives this call, but refers to a layout owned by the view and not to a local.
  const auto showTime = [this, &layout](TimeSpan left) {
    layout.Timer().SetText(times_.FormatLeft(left));
  };
  showTime(offer.FinishTimer());
  // Replaces the countdown of the offer before, which would otherwise write its own time as well.
  countdown_ = offer.OnTimerUpdated.Subscribe(showTime);
}

void BundleIAPUIController::Buy() {
  // Empty once the offer has ended, so a tap while the popup is closing buys nothing.
  if (current_) current_->InitiatePurchase();
}

void BundleIAPUIController::HandleClosed() {
  countdown_ = {};
  if (!isShowing_) return;
  // Asks only where TryShow could open the offer again: still active and the store available.
  // Otherwise a yes could not be honoured.
  const bool isQuestionable =
      current_ && current_->IsActive() && current_->IsOneTimeOffer() && store_.IsAvailable();
  if (!isQuestionable) return Finish();
  if (!question_) SetupQuestion();
  // The question has to be answered; CloseQuestion lifts this before it closes.
  question_->SetCanClose(false);
  question_->Open();
}

void BundleIAPUIController::SetupQuestion() {
  question_ = lazyQuestion_.Value();
  question_->SetPortraitSprite(
      portraits_.GetSpecialUsagePortrait(SpecialCharacterReactionUsage::OneTimeOffer));
  subscriptions_ += question_->OnPositiveButtonClick.Subscribe([this] { HandleAnswer(true); });
  subscriptions_ += question_->OnNegativeButtonClick.Subscribe([this] { HandleAnswer(false); });
}

void BundleIAPUIController::HandleAnswer(bool wantsToSee) {
  // A copy, because current_ is emptied below, and by a TryShow that fails, while the offer is
  // still needed.
  const Ref<CyclicalBundleOfferModel> offer = current_;
  CloseQuestion();
  if (wantsToSee && TryShow(offer)) return;
  current_ = {};
  // Only a no clears the offer; a yes that cannot reopen it leaves it with the manager. current_
  // is empty by now, so a state change raised from here is ignored by HandleOver and Finish runs
  // once.
  if (!wantsToSee && offer) offers_.ClearOfferModel(*offer);
  Finish();
}

void BundleIAPUIController::CloseQuestion() {
  question_->SetCanClose(true);
  question_->Close();
}

// Its time is over, it is bought, or its event has ended.
void BundleIAPUIController::HandleOver(const CyclicalBundleOfferModel& offer) {
  if (offer.IsActive() || !isShowing_ || current_.Get() != &offer) return;
  // Emptied before the popup closes, so that HandleClosed skips the question and goes straight to
  // Finish.
  current_ = {};
  if (question_ && question_->IsOpen()) {
    // Nothing here listens to the closing of the question, so Finish is called directly; the popup
    // gets there through OnClose.
    CloseQuestion();
    Finish();
  } else {
    view_->Close();
  }
}

void BundleIAPUIController::HandleStoreChanged() {
  // With the store gone HandleClosed asks nothing. A question already open stays, and a yes to it
  // is refused by TryShow.
  if (!store_.IsAvailable() && view_ && view_->IsOpen()) view_->Close();
}

void BundleIAPUIController::Finish() {
  current_ = {};
  isShowing_ = false;
  // Both fields are emptied before TryShow runs, so an offer that fails to open is not tried
  // again. HandleClose waits until nothing follows.
  if (std::exchange(isNextDue_, false) && TryShow(std::exchange(next_, {}))) return;
  offers_.HandleClose();
}
