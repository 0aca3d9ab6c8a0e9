#pragma once

#include <vector>

#include "config/settings.h"
#include "orders/order_model.h"
#include "orders/view/order_view.h"

class BoardItemDatabase;
class ExtraPointCallbackProvider;
class ILocalizationProvider;
class ItemProgressionModel;
class OrderChestRewardInfoModel;
class OrderPortraits;
class RewardUtils;
class TimeFormatter;
struct CardPackDatabase;
struct OrderChestRewardDatabase;
struct OrderPortraitViewSettings;

// What all cards work with.
struct OrderCardServices {
  OrderCardServices(const BoardItemDatabase& itemPictures, const OrderPortraits& portraits,
                    const RewardUtils& rewardRows, const ILocalizationProvider& texts,
                    const ISettings<OrderPortraitViewSettings>& look,
                    ItemProgressionModel& itemPage, OrderChestRewardInfoModel& chestInfo,
                    const ExtraPointCallbackProvider& extraPoints,
                    const OrderChestRewardDatabase& chests, const CardPackDatabase& packs,
                    const TimeFormatter& times)
      : itemPictures(itemPictures),
        portraits(portraits),
        rewardRows(rewardRows),
        texts(texts),
        look(look),
        itemPage(itemPage),
        chestInfo(chestInfo),
        extraPoints(extraPoints),
        chests(chests),
        packs(packs),
        times(times) {}

  const BoardItemDatabase& itemPictures;
  const OrderPortraits& portraits;
  const RewardUtils& rewardRows;
  const ILocalizationProvider& texts;
  const ISettings<OrderPortraitViewSettings>& look;
  ItemProgressionModel& itemPage;
  OrderChestRewardInfoModel& chestInfo;
  const ExtraPointCallbackProvider& extraPoints;
  const OrderChestRewardDatabase& chests;
  const CardPackDatabase& packs;
  const TimeFormatter& times;
  bool showsDebugDifficulty = false;
};

// One card. It stays with its order for as long as that is shown, and is then used for another.
class OrderController {
 public:
  OrderController(OrderView& view, const OrderCardServices& services);

  const OrderPtr& Order() const { return order_; }  // null while the card is not in use
  OrderView& View() const { return *view_; }

  void Setup(OrderPtr order);
  void SyncView();
  void Disable();

  // The first slot of that item to which none is flying yet turns pale; null when there is none.
  OrderItemView* AwaitItem(int itemId);
  Vec2 PositionOf(const GenericRewardSettings& reward) const;
  bool HasChests() const { return !order_->Extras().chestRewards.empty(); }
  Ending OpenChests();  // they turn into what was in them

  Event<> OnCompleteButtonClick;

 private:
  // Chests first, then what events add, then what the order itself pays.
  struct ShownReward {
    GenericRewardSettings reward;  // of a chest: what it will turn out to hold
    bool isBonus = false;
    std::optional<int> chestTier = {};  // of one that is closed
  };
  std::vector<ShownReward> ShownRewards() const;
  void AskForChest(int place);
  void SyncRewards();
  void SyncPacks();
  void SyncItems();
  void SyncAsker();
  void SyncTimer();
  void SyncDebugDifficulty();

  Ref<OrderView> view_;
  const OrderCardServices& services_;
  OrderPtr order_;
  bool areChestsOpen_ = false;
  Subscription ticks_;  // of an order with a clock
  Subscriptions subscriptions_;
};
