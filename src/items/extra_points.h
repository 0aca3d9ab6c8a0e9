#pragma once

#include <functional>
#include <optional>
#include <utility>
#include <vector>

#include "base/event.h"
#include "base/geometry.h"
#include "base/ordered_map.h"
#include "ui/card_additional_badge.h"

class BoardEntryModel;
class BoardItemModel;
class IOrderModel;
struct ItemPurchaseData;

// How an event hears of one kind of action, and what it offers for it. Any member may be empty.

struct SaleInterpret {
  std::function<int()> getId;  // the key of its badges
  std::function<BadgeSetup(const ItemPurchaseData&)> cardItemBadgeSetup;
  std::function<void(const ItemPurchaseData&, Vec3 badgePosition)> onPurchaseItem;
};

struct BubbleInterpret {
  std::function<BadgeSetup(const BoardItemModel&)> cardItemBadgeSetup;  // for the panel
  std::function<BadgeSetup(const BoardItemModel&)> itemBadgeSetup;
  std::function<void(BoardEntryModel&, BoardItemModel&)> onBubblePop;
};

struct ItemGenerationInterpret {
  std::function<void(BoardEntryModel& source, BoardItemModel& generated)> onItemGenerated;
};

struct OrderInterpret {
  std::function<BadgeSetup(const IOrderModel&)> cardItemBadgeSetup;
  std::function<void(const IOrderModel&)> onCompleteOrder;
};

// Where the player's everyday actions meet the events that give points for them.
class ExtraPointCallbackProvider {
 public:
  using Badges = OrderedMap<int, BadgeSetup>;  // of two with one key, the first

  // By the id of the event; its first one stays.
  void SubscribeSale(int id, SaleInterpret interpret);
  void SubscribeBubblePop(int id, BubbleInterpret interpret);
  void SubscribeItemGeneration(int id, ItemGenerationInterpret interpret);
  void SubscribeOrderCompletion(int id, OrderInterpret interpret);
  void Unsubscribe(int id);

  // Empty when no event listens.
  Badges GetExtraPointBadgesDataSale(const ItemPurchaseData& purchase) const;
  Badges GetExtraPointBadgesDataBubbleItem(const BoardItemModel& item) const;
  Badges GetExtraPointBadgesDataBubbleInfo(const BoardItemModel& item) const;
  Badges GetExtraPointBadgesDataOrderInfo(const IOrderModel& order) const;

  std::vector<std::pair<int, SaleInterpret>> GetAllSaleModifier() const;  // by their badges' keys
  static void ProcessSale(const SaleInterpret& interpret, const ItemPurchaseData& purchase,
                          Vec3 badgePosition);
  void ProcessBubblePop(BoardEntryModel& entry, BoardItemModel& item) const;  // the newest first
  // The newest first.
  void ProcessItemGeneration(BoardEntryModel& source, BoardItemModel& item) const;
  void ProcessOrderCompletion(const IOrderModel& order) const;

  Event<> OnExtraPointSaleChanged;
  Event<> OnExtraPointBubblePopChanged;
  Event<> OnExtraPointItemGenerationChanged;
  Event<> OnExtraPointOrdersChanged;

 private:
  OrderedMap<int, SaleInterpret> sales_;
  OrderedMap<int, BubbleInterpret> bubbles_;
  OrderedMap<int, ItemGenerationInterpret> generations_;
  OrderedMap<int, OrderInterpret> orders_;
};
