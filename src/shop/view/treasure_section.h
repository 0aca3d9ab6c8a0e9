/*
 * The shop section that sells treasures, and the controller that gilds the shop's button for them.
 * Both listen to RandomTreasureTriggerModel and know nothing of each other: the section is filled
 * when the shop enables it, while the button changes as the model's events arrive.
 */
#pragma once

#include "hud/open_shop_model.h"
#include "shop/view/daily_sale_section.h"

class ISoundEffectsModel;
class OpenShopButton;
class RandomTreasureRewardPurchase;
class RandomTreasureTriggerModel;

class RandomTreasureRewardView : public TimedSaleView {
 public:
  using TimedSaleView::TimedSaleView;

  void SetOrActive(bool isActive) { or_->SetActive(isActive); }  // between two

 private:
  Part<Object> or_{*this, "or"};
};

// From under the counter: one of a few things, for a short time.
class RandomTreasureRewardController : public IShopSectionController {
 public:
  RandomTreasureRewardController(RandomTreasureTriggerModel& trigger,
                                 RandomTreasureRewardPurchase& purchase, const SaleCardTools& tools,
                                 const TimeFormatter& times)
      : trigger_(trigger),
        purchase_(purchase),
        tools_(tools),
        description_(tools.texts, "Main/reward_description_item"),
        cards_(tools, "Shop/TreasureCard"),
        timer_(tools.texts, times, "Main/shop_offer_time_limit_2") {}

  // Comes before the first Enable or Disable, as both use the view. A second call would subscribe
  // to the card events again.
  void SetView(RandomTreasureRewardView& view);
  void Enable() override;
  void Disable() override;

 private:
  void ShowTimer();

  RandomTreasureTriggerModel& trigger_;
  RandomTreasureRewardPurchase& purchase_;
  const SaleCardTools& tools_;
  const LocalizedText description_;
  SaleCards cards_;
  RefreshTimer timer_;
  Ref<RandomTreasureRewardView> view_;
  // Kept from SetView on. Disable must not drop them, or the cards would not answer at the next
  // visit.
  Subscriptions cardEvents_;
  // Held only from Enable to Disable.
  Subscriptions subscriptions_;
};

// The shop's button is golden while a treasure waits.
class ShopButtonGoldenStateController {
 public:
  ShopButtonGoldenStateController(const RandomTreasureTriggerModel& trigger, OpenShopButton& button,
                                  ISoundEffectsModel& sounds)
      : trigger_(trigger), button_(button), sounds_(sounds) {}

  void Initialize();

 private:
  const RandomTreasureTriggerModel& trigger_;
  Ref<OpenShopButton> button_;
  ISoundEffectsModel& sounds_;
  Subscriptions subscriptions_;
};
