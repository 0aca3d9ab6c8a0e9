/*
 * Shows one card for each currency pack that the shop can sell. Synchronize runs on Enable and
 * whenever availability changes: it walks the products, fills a card for each and hides the cards
 * left over. Cards are made on demand and kept for reuse, so what a tap buys depends on the card's
 * current itemId.
 */
#include "shop/view/currency_section.h"

#include <algorithm>

#include "base/log.h"
#include "base/scope.h"
#include "economy/rewards/currency_sprite_database.h"
#include "shop/products/hard_currency_packs.h"
#include "shop/shop.h"
#include "toolkit/view/localization.h"
#include "values/reward_kind.h"

void ShopHardCurrencyController::Enable() {
  availability_ = shop_.OnAvailabilityChanged.Subscribe([this] { Synchronize(); });
  Synchronize();
}

void ShopHardCurrencyController::Disable() {
  // Listening ends before the view is hidden, otherwise a later change of availability would run
  // Synchronize and could show the section again.
  availability_ = {};
  view_->SetActive(false);
}

void ShopHardCurrencyController::Synchronize() {
  size_t shown = 0;
  for (const HardCurrencyIAPModel* product : category_.Products()) {
    // The index moves on only after success, so a failed pack leaves no gap. With three packs of
    // which the second fails, cards 0 and 1 show the first and the third.
    if (TryFill(Card(shown), *product)) ++shown;
  }
  for (size_t i = shown; i < cards_.size(); ++i) cards_[i]->SetActive(false);
  view_->SetLoadingActive(!shop_.IsAvailable());
  view_->SetActive(shown > 0);  // none: the store has not opened yet
}

// The settings may bring a pack that has no picture yet, or that could not be paid. The others are
// sold all the same.
bool ShopHardCurrencyController::TryFill(CardItemPurchaseView& card,
                                         const HardCurrencyIAPModel& product) const {
  try {
    Fill(card, product);
    return true;
  } catch (...) {
    LogException(std::current_exception(), "the card of " + product.Id());
    return false;
  }
}

CardItemPurchaseView& ShopHardCurrencyController::Card(size_t index) {
  while (cards_.size() <= index) {
    auto& card = ResourceInstantiate<CardItemPurchaseView>("Shop/CardItemPurchaseView",
                                                           view_->EntriesContainer());
    card.SetInfoButtonActive(false);
    // The id is read at the tap, not when the card is made, because a card may be filled with
    // another pack later.
    cardEvents_ +=
        card.OnPurchaseRequest.Subscribe([this, &card] { shop_.InitiatePurchase(card.itemId); });
    cards_.emplace_back(card);
  }
  return *cards_[index];
}

void ShopHardCurrencyController::Fill(CardItemPurchaseView& card,
                                      const HardCurrencyIAPModel& product) const {
  for (const GenericRewardSettings& payout : product.Payouts()) {
    if (KindOf(payout) != RewardKind::Currency) {
      throw InvalidOperationError("a pack pays nothing but currency");
    }
  }
  const auto packs = packs_.Value();
  const auto pack = std::ranges::find(packs->hardCurrencyPacks, product.Id(),
                                      &HardCurrencyPackSettings::productId);
  card.itemId = product.Id();
  card.SetItemVisual(pictures_.GetById(product.Id()));
  card.SetDescriptionText(
      product.RewardText(card.Service<LocalizationProvider>().CurrentLanguage()));
  card.SetPriceText(product.PriceText());
  // A pack that the settings do not list is still sold, only without a tag.
  card.SetupPromoTag(pack == packs->hardCurrencyPacks.end() ? std::nullopt : pack->promoTagId);
  card.SetActive(true);
}
