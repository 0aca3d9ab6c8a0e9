/*
 * Fills the shop's cards and keeps a reusable row of them for each section. SaleCards creates
 * cards on demand and deals the stock out to them, while SaleItemController puts one item, its
 * price and its button on a card. Taps go through the controller, which holds purchase requests
 * back while one item makes way for another. Place has to be called before the first Take, as new
 * cards need the container and the callback.
 */
#include "shop/view/sale_item_controller.h"

#include "board/discovery/item_progression_model.h"
#include "board/flights/flight_space.h"
#include "catalog/board_item_database.h"
#include "economy/collect_announcer.h"
#include "economy/view/reward_rows/reward_utils.h"
#include "toolkit/view/view_registration.h"

void SaleCardTools::OpenItemPage(int itemId) const {
  if (itemPage.HasPage(itemId)) itemPage.Open(itemId);
}

void SaleCardTools::FlyFrom(const CardItemPurchaseView& card, int itemId) const {
  announcer.Collect(FlightToGround(ScreenToFlight(card.ItemPosition())), itemId, false,
                    RewardType::Other);
}

SaleItemController::SaleItemController(CardItemPurchaseView& view, const SaleCardTools& tools)
    : view_(view),
      tools_(tools),
      button_(tools.ads, tools.connection, view.PurchaseButton()),
      itemAmountText_(tools.texts, "Main/shop_sale_remaining"),
      outOfStockText_(tools.texts, "Main/shop_sale_out_of_stock"),
      itemChange_(view) {
  // The handlers read item_ when the tap comes, so one subscription serves however often the card
  // is refilled.
  taps_ += view.OnInfoClick.Subscribe([this] { tools_.OpenItemPage(item_.id); });
  taps_ += view.OnPurchaseRequest.Subscribe([this] { Ask(OnPurchaseRequest); });
  taps_ += view.OnAdPurchaseRequest.Subscribe([this] { Ask(OnAdPurchaseRequest); });
}

void SaleItemController::Enable(const ItemPurchaseData& item, const Price& price,
                                const AdditionalBadges& badges) {
  // A change still under way would otherwise put its own item over this one when its animation
  // ends.
  itemChange_.Stop();
  Show(item, price, badges);
}

void SaleItemController::Show(const ItemPurchaseData& item, const Price& price,
                              const AdditionalBadges& badges) {
  // An amount of 3 is formatted into the text about what remains; 0 gives the text for being out
  // of stock.
  Fill(item, price,
       item.amount > 0 ? itemAmountText_.Format(item.amount) : outOfStockText_.Value());
  view_->SetAdditionalBadges(badges);
}

void SaleItemController::AnimateItemChange(const ItemPurchaseData& item, const Price& price,
                                           float delay, const AdditionalBadges& badges) {
  // Set before the delay, so that purchase requests are already ignored while the old item waits
  // to go. Fill clears it.
  isLeaving_ = true;
  itemChange_.Start(Change(*this, item, price, delay, badges));
}

Routine SaleItemController::Change(SaleItemController& self, ItemPurchaseData item, Price price,
                                   float delay, AdditionalBadges badges) {
  // Item, price and badges are parameters by value, because the caller's references need not last
  // through these waits.
  if (delay > 0) co_await Seconds(delay);
  co_await self.view_->PlayHideAnimation();
  // The contents change between the two animations, while the card is hidden. From here on
  // purchase requests pass again, even before the show animation ends.
  self.Show(item, price, badges);
  co_await self.view_->PlayShowAnimation();
}

void SaleItemController::Disable() {
  itemChange_.Stop();
  button_.Disable();
  view_->SetActive(false);
}

void SaleItemController::Fill(const ItemPurchaseData& item, const Price& price,
                              std::string_view description) {
  isLeaving_ = false;
  item_ = item;
  // No price means an ad, and the default settings then fill price_.
  const CurrencyRewardSettings amount = price.value_or(CurrencyRewardSettings());
  price_ = {amount.currencyAmount, amount.currencyType, amount.mapId};
  view_->itemId = std::to_string(item.id);
  view_->SetItemVisual(tools_.pictures.GetLargeById(item.id));
  view_->SetWorthText(item.amount > 0 ? tools_.rewards.WorthOf(item.id) : "");
  view_->SetDescriptionText(description);
  view_->SetInStock(item.amount > 0);
  // Cards are reused, so the tag of the previous item is cleared. Show sets the additional badges
  // only after this.
  view_->SetupPromoTag({});
  view_->ResetAnimation();
  if (item.amount < 1) return button_.Disable();
  // The item itself decides between ad and currency, not the absence of a price.
  button_.Enable(item.TakesAd() ? DynamicCostType::Ad : DynamicCostType::Currency, price_);
}

void SaleCards::Place(Object& container, OnNewCard onNewCard) {
  container_ = container;
  onNewCard_ = std::move(onNewCard);
}

SaleItemController& SaleCards::Take(size_t index) {
  // Fills up to the wanted index: with two cards, Take(4) makes those at 2, 3 and 4. The
  // controllers are held by pointer, so references to them stay good when the vector grows.
  while (cards_.size() <= index) {
    auto& view = ResourceInstantiate<CardItemPurchaseView>(viewTemplate_, *container_);
    onNewCard_(*cards_.emplace_back(std::make_unique<SaleItemController>(view, tools_)));
  }
  SaleItemController& card = *cards_[index];
  card.View().SetActive(true);
  return card;
}

void SaleCards::HideFrom(size_t count) {
  // Spare cards are disabled but kept for a later, larger stock.
  for (size_t i = count; i < cards_.size(); ++i) cards_[i]->Disable();
}

std::vector<SaleCards::Dealt> SaleCards::Deal(const std::vector<ItemPurchaseData>& stock) {
  std::vector<Dealt> dealt;
  // The size before the push is the index of the next card, so the first item gets card 0.
  for (const ItemPurchaseData& item : stock) dealt.push_back({Take(dealt.size()), item});
  HideFrom(stock.size());
  return dealt;
}

const CardItemPurchaseView* SaleCards::Find(int itemId) const {
  for (const auto& card : cards_) {
    // A hidden card still holds its last item, so the id alone would find things no longer on
    // show.
    if (card->View().GetObject().IsActive() && card->Item().id == itemId) return &card->View();
  }
  return nullptr;
}
