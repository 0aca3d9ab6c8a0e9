/*
 * Shows the treasures on sale as cards in the shop, and turns the shop's button golden while one
 * waits. SetView ties the cards to the purchases; each Enable then fills them from the trigger
 * model and listens to it until Disable. The button follows the same model by itself, whether the
 * section is shown or not.
 */
#include "shop/view/treasure_section.h"

#include "base/scope.h"
#include "board/flights/flight_space.h"
#include "shop/treasure/random_treasure_reward_purchase.h"
#include "shop/treasure/random_treasure_trigger_model.h"
#include "shop/view/open_shop_button.h"
#include "sound/sound_effects_model.h"
#include "toolkit/view/localization.h"

void RandomTreasureRewardController::SetView(RandomTreasureRewardView& view) {
  view_ = view;
  cards_.Place(view.EntriesContainer(), [this](SaleItemController& card) {
    // Worked out at the purchase and not here, since the card may have scrolled after it was
    // placed.
    const auto place = [&card] {
      return FlightToGround(ScreenToFlight(card.View().ItemPosition()));
    };
    cardEvents_ += card.OnPurchaseRequest.Subscribe(
        [this, &card, place] { (void)purchase_.PurchaseByCurrency(card.Item().id, place()); });
    cardEvents_ += card.OnAdPurchaseRequest.Subscribe(
        [this, &card, place] { purchase_.PurchaseByAds(card.Item().id, place()); });
  });
}

void RandomTreasureRewardController::Enable() {
  if (!trigger_.IsEnabled()) return Disable();
  // Enable may come again without a Disable between; without this, each event would then be
  // handled twice.
  subscriptions_.Drop();
  subscriptions_ += trigger_.OnTreasureRewarded.Subscribe([this] { Disable(); });
  subscriptions_ += trigger_.OnRewardTimerUpdated.Subscribe([this] { ShowTimer(); });

  constexpr float kEmojiSize = 0.8f;
  const auto& treasures = trigger_.Treasures();
  for (size_t i = 0; i < treasures.size(); ++i) {
    const TreasureReward& treasure = treasures[i];
    const CurrencyInfo gems = {treasure.data.amount, CurrencyType::Hard, MapId::Map0};
    cards_.Take(i).EnableAsTreasure(
        treasure.data, treasure.price,
        treasure.type == TreasureRewardType::HC
            ? gems.ToEmojiString(view_->Service<LocalizationProvider>().CurrentLanguage(),
                                 kEmojiSize)
            : description_.Format(treasure.data.amount));
  }
  // Cards are reused: when three treasures are followed by two, the third card would still show
  // its old offer.
  cards_.HideFrom(treasures.size());
  view_->SetOrActive(treasures.size() == 2);
  ShowTimer();
  view_->SetActive(true);
}

void RandomTreasureRewardController::Disable() {
  subscriptions_.Drop();
  view_->SetActive(false);
}

// It stays to the end of the visit, however long that is.
void RandomTreasureRewardController::ShowTimer() {
  // With no time left, or less than none, one second is shown.
  timer_.Show(view_->RefreshTimer(), std::max(trigger_.RewardTimer(), TimeSpan::FromSeconds(1)));
}

void ShopButtonGoldenStateController::Initialize() {
  const auto showNormal = [this] { button_->SetButtonState(false); };
  subscriptions_ += trigger_.OnTreasureGenerated.Subscribe([this] {
    button_->SetButtonState(true);
    sounds_.PlayTreasureChanceBell();
  });
  subscriptions_ += trigger_.OnInteractionTimeExpired.Subscribe(showNormal);
  subscriptions_ += trigger_.OnTreasureRewarded.Subscribe(showNormal);
  // Gives the button a state to start from, as the events tell only of changes.
  showNormal();
}
