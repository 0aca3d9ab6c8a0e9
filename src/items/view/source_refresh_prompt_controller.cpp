/*
 * Turns a prompt for a source item into an open popup, and its two buttons into refills. Offer
 * picks the text and the buttons by what the refill model allows for the item, and View wires the
 * popup on first use. item_ and price_ are the shared state: Offer sets the first, ShowPrice the
 * second, and the tap handlers read them. While the popup is open, a falling price is shown as it
 * drops.
 */
#include "items/view/source_refresh_prompt_controller.h"

#include "board/cells/board_item_model.h"
#include "catalog/board_item_database.h"
#include "items/generators/source_item_model.h"
#include "items/generators/source_refresh_model.h"
#include "items/generators/source_refresh_prompt_model.h"
#include "items/view/source_refresh_prompt_view.h"
#include "toolkit/localization_provider.h"

SourceRefreshPromptController::SourceRefreshPromptController(
    const ISourceRefreshPromptModel& prompts, ISourceRefreshModel& refills,
    const ILazy<Ref<SourceRefreshPromptView>>& view, const BoardItemDatabase& pictures,
    const ILocalizationProvider& texts, const IAdManager& ads,
    const IConnectionVerifier& connection)
    : refills_(refills),
      view_(view),
      pictures_(pictures),
      texts_(texts),
      adButton_(ads, connection) {
  subscriptions_ += prompts.OnSourceRefreshPrompt.Subscribe([this](auto& item) { Offer(*item); });
}

SourceRefreshPromptView& SourceRefreshPromptController::View() {
  // Asked before Value(), which creates the view; afterwards the answer would be that it exists,
  // and nothing would be wired.
  const bool isNew = !view_.IsValueCreated();
  SourceRefreshPromptView& view = *view_.Value();
  if (isNew) {
    adButton_.OverrideButton(view.AdButton());
    subscriptions_ += view.AdButton().OnClick.Subscribe([this] { HandleSourceAdRecharge(); });
    subscriptions_ +=
        view.CurrencyButton().OnClick.Subscribe([this] { HandleSourceCurrencyRecharge(); });
    subscriptions_ += refills_.OnRechargeCostPerTimeUpdated.Subscribe([this] {
      // Redraws only for a drop: with 20 on the button, a new price of 15 is shown, while 20 or 25
      // leaves it alone.
      const bool isCheaper =
          item_ && refills_.GetCurrencyRefreshPrice(*item_).Value() < price_.value;
      if (isCheaper && view_.Value()->IsOpen()) ShowPrice();
    });
    // Offer starts the price routine and this ends it, however the popup was closed.
    subscriptions_ += view.OnClose.Subscribe([this] {
      adButton_.Disable();
      refills_.StopDynamicPricePerTimeRoutine();
    });
  }
  return view;
}

void SourceRefreshPromptController::Offer(BoardItemModel& item) {
  const bool takesAd = refills_.IsAdRechargeEnabled(item);
  const bool takesGems = refills_.IsCurrencyRechargeEnabled(item);
  // With neither way allowed there is nothing to offer, so the popup is not even asked for.
  if (!takesAd && !takesGems) return;

  // Set before ShowPrice runs, which reads the price of this item.
  item_ = item;
  SourceRefreshPromptView& view = View();
  view.SetSource(pictures_.GetLargeById(item.Id()));
  view.SetDescription(texts_.GetTranslation(takesAd && takesGems && DoGemsBringMore(item)
                                                ? "Main/refresh_source_body_ad"
                                                : "Main/refresh_source_body_gems"));
  adButton_.SetActive(takesAd);
  if (takesAd) adButton_.Enable();
  takesGems ? ShowPrice() : CurrencyButtonUIController(view.CurrencyButton()).Disable();
  if (takesGems) refills_.StartDynamicPricePerTimeRoutine(item);
  view.Open();
}

// An ad fills some of it, gems fill it right up.
bool SourceRefreshPromptController::DoGemsBringMore(const BoardItemModel& item) const {
  // The item has to be a source. With room for 10 charges, an ad giving 4 and hard currency giving
  // 10, the result is true; an ad that gives 10 as well makes it false.
  const BaseSourceItemModel& source = *SourceOf(item);
  const float all = static_cast<float>(source.MaxItemCharges());
  return refills_.GetCurrencyRefreshPrice(item).Type() == CurrencyType::Hard &&
         refills_.GetAdRechargeCount(source) < all &&
         refills_.GetCurrencyRechargeCount(source) >= all;
}

void SourceRefreshPromptController::ShowPrice() {
  // Kept because a later tap pays with this very price, the one on the button.
  price_ = refills_.GetCurrencyRefreshPrice(*item_).Info();
  CurrencyButtonUIController(View().CurrencyButton()).Enable(price_);
}

// Who is short of gems is told so over this popup, and comes back to it.
void SourceRefreshPromptController::HandleSourceCurrencyRecharge() {
  // The popup stays open only when the payment fails while currency is still accepted for the
  // item. A paid refill, a missing item or a withdrawn offer closes it.
  const bool isShort = item_ && !refills_.RechargeByCurrency(*item_, price_) &&
                       refills_.IsCurrencyRechargeEnabled(*item_);
  if (!isShort) View().Close();
}

void SourceRefreshPromptController::HandleSourceAdRecharge() {
  // Checked again at the tap, since the ad offer may have lapsed while the popup stood open. The
  // popup closes in either case.
  if (item_ && refills_.IsAdRechargeEnabled(*item_)) refills_.RechargeByAd(*item_);
  View().Close();
}
