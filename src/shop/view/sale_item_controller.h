#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "economy/view/cost_button_controllers.h"
#include "shop/sales/item_purchase_data.h"
#include "shop/view/card_item_purchase_view.h"
#include "toolkit/localized_text.h"
#include "values/generic_reward_settings.h"

class BoardItemDatabase;
class CollectAnnouncer;
class ItemProgressionModel;
class RewardUtils;

// What all cards of the shop need; found in the scope of the map's screens.
struct SaleCardTools {
  SaleCardTools(const IAdManager& ads, const IConnectionVerifier& connection,
                const BoardItemDatabase& pictures, ItemProgressionModel& itemPage,
                CollectAnnouncer& announcer, const ILocalizationProvider& texts,
                const RewardUtils& rewards)
      : ads(ads),
        connection(connection),
        pictures(pictures),
        itemPage(itemPage),
        announcer(announcer),
        texts(texts),
        rewards(rewards) {}

  void OpenItemPage(int itemId) const;  // where the shown board knows it
  void FlyFrom(const CardItemPurchaseView& card, int itemId) const;  // what was bought there

  const IAdManager& ads;
  const IConnectionVerifier& connection;
  const BoardItemDatabase& pictures;
  ItemProgressionModel& itemPage;
  CollectAnnouncer& announcer;
  const ILocalizationProvider& texts;
  const RewardUtils& rewards;
};

using AdditionalBadges = OrderedMap<int, BadgeSetup>;

// One card, filled with what is for sale.
class SaleItemController {
 public:
  using Price = std::optional<CurrencyRewardSettings>;  // none: an ad

  SaleItemController(CardItemPurchaseView& view, const SaleCardTools& tools);

  void Enable(const ItemPurchaseData& item, const Price& price,
              const AdditionalBadges& badges = {});
  // For what the treasure has: an amount of gems, or how many pieces.
  void EnableAsTreasure(const ItemPurchaseData& item, const Price& price,
                        std::string_view description) {
    Fill(item, price, description);
  }
  // The old thing goes, and the new one lands.
  void AnimateItemChange(const ItemPurchaseData& item, const Price& price, float delay,
                         const AdditionalBadges& badges);
  void Disable();  // it is not seen

  // What the card shows, and what is bought there: whatever else has changed since it was filled.
  CardItemPurchaseView& View() const { return *view_; }
  const ItemPurchaseData& Item() const { return item_; }
  const CurrencyInfo& ShownPrice() const { return price_; }

  Event<> OnPurchaseRequest;  // neither comes while the old thing goes
  Event<> OnAdPurchaseRequest;

 private:
  static Routine Change(SaleItemController& self, ItemPurchaseData item, Price price, float delay,
                        AdditionalBadges badges);
  void Show(const ItemPurchaseData& item, const Price& price, const AdditionalBadges& badges);
  void Fill(const ItemPurchaseData& item, const Price& price, std::string_view description);
  void Ask(const Event<>& request) {
    if (!isLeaving_) request.Raise();
  }

  Ref<CardItemPurchaseView> view_;
  const SaleCardTools& tools_;
  ItemPurchaseData item_;
  CurrencyInfo price_;
  bool isLeaving_ = false;  // another thing takes its place
  DynamicCostButtonUIController button_;
  LocalizedText itemAmountText_;
  LocalizedText outOfStockText_;
  UniqueCoroutine itemChange_;
  Subscriptions taps_;
};

// The cards of one section. They are made when they are first needed, and used again.
class SaleCards {
 public:
  using OnNewCard = std::function<void(SaleItemController&)>;

  SaleCards(const SaleCardTools& tools, std::string viewTemplate)
      : tools_(tools), viewTemplate_(std::move(viewTemplate)) {}

  void Place(Object& container, OnNewCard onNewCard);
  SaleItemController& Take(size_t index);  // shown
  void HideFrom(size_t count);

  struct Dealt {
    SaleItemController& card;
    ItemPurchaseData item;
  };
  std::vector<Dealt> Deal(const std::vector<ItemPurchaseData>& stock);  // a card for each
  const CardItemPurchaseView* Find(int itemId) const;                   // null: it is not shown

 private:
  const SaleCardTools& tools_;
  const std::string viewTemplate_;
  Ref<Object> container_;
  OnNewCard onNewCard_;
  std::vector<std::unique_ptr<SaleItemController>> cards_;
};
