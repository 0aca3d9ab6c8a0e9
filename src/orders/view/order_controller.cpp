/*
 * Fills one order card from its order and passes the card's clicks on. Setup binds an order; after
 * that SyncView redraws the whole card from the model, so callers need not say what has changed.
 * ShownRewards fixes the sequence of the reward entries, and OpenChests and AskForChest rely on
 * chests coming first in it. After Disable there is no order, and SyncView must wait for the next
 * Setup.
 */
#include "orders/view/order_controller.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>

#include "board/discovery/item_progression_model.h"
#include "catalog/board_item_database.h"
#include "catalog/card_pack_database.h"
#include "economy/view/reward_rows/reward_utils.h"
#include "items/extra_points.h"
#include "orders/kinds/order_portrait_view_settings.h"
#include "orders/order_chest_reward_info_model.h"
#include "orders/timed/timed_order_model.h"
#include "orders/view/order_chest_reward_database.h"
#include "orders/view/order_portraits.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"

OrderController::OrderController(OrderView& view, const OrderCardServices& services)
    : view_(view), services_(services) {
  subscriptions_ += view.OnItemClicked.Subscribe([this](int id) { services_.itemPage.Open(id); });
  subscriptions_ += view.OnRewardInfoClicked.Subscribe([this](int place) { AskForChest(place); });
  subscriptions_ += view.OnCompleteButtonClicked.Subscribe([this] {
    // Noted before the event is raised, since its handler may complete the order.
    order_->lastCompletedOrderPosition = view_->GetObject().WorldCenter();
    OnCompleteButtonClick.Raise();
  });
  subscriptions_ += services.extraPoints.OnExtraPointOrdersChanged.Subscribe([this] {
    // A card that is not in use has no order to draw from.
    if (order_) SyncView();
  });
}

void OrderController::Setup(OrderPtr order) {
  order_ = std::move(order);
  // Cards are reused, so what OpenChests set for an earlier order must be cleared before SyncView
  // draws this one's chests.
  areChestsOpen_ = false;
  view_->GetObject().SetActive(true);
  view_->Restore(order_->Id(), static_cast<int>(order_->ItemObjectives().size()));
  const auto* timed = dynamic_cast<const TimedOrderModel*>(order_.get());
  // The assignment also drops the subscription to an earlier order's clock, even when the new
  // order has none.
  ticks_ = timed ? timed->OnTimerUpdated.Subscribe([this] { SyncTimer(); }) : Subscription();
  SyncView();
}

void OrderController::SyncView() {
  SyncTimer();
  SyncRewards();
  SyncPacks();
  SyncItems();
  SyncAsker();
  view_->SetAdditionalBadges(services_.extraPoints.GetExtraPointBadgesDataOrderInfo(*order_));
  SyncDebugDifficulty();

  using enum OrderView::State;
  // Delivered is tested first, so an order that is both delivered and complete counts as
  // Delivered.
  const auto state = order_->IsDelivered()          ? Delivered
                     : order_->IsProgressComplete() ? Ready
                                                    : InProgress;
  view_->SetState(state, order_->Type() == OrderType::SpecialOrder);
}

void OrderController::Disable() {
  ticks_ = {};
  // A null order is also what marks the card as free for the next one.
  order_.reset();
  view_->GetObject().SetActive(false);
}

OrderItemView* OrderController::AwaitItem(int itemId) {
  for (OrderItemView* slot : view_->Items()) {
    // Passing over awaited slots gives each flying piece its own slot. With two slots for item 7,
    // the first call takes the first, the second call the other, and a third finds none and gets
    // null.
    if (slot->ItemId() != itemId || slot->GetState() == OrderItemView::State::Awaited) continue;
    slot->SetState(OrderItemView::State::Awaited);
    return slot;
  }
  return nullptr;
}

Vec2 OrderController::PositionOf(const GenericRewardSettings& reward) const {
  const std::vector<ShownReward> shown = ShownRewards();
  // A reward that is not shown gives a place equal to the number of rewards, past the last entry,
  // and so falls back to the middle of the card. Of equal rewards the first is taken.
  const auto place = std::ranges::find(shown, reward, &ShownReward::reward) - shown.begin();
  const std::vector<OrderRewardView*> entries = view_->Rewards();
  return place < std::ssize(entries) ? entries[place]->Position()
                                     : view_->GetObject().WorldCenter();
}

Ending OrderController::OpenChests() {
  // The contents are drawn before the animations start. These all start together, and the caller
  // gets the ending of the last one only.
  areChestsOpen_ = true;
  SyncView();
  Ending last;
  const size_t chests = order_->Extras().chestRewards.size();
  for (size_t place = 0; place < chests; ++place) last = view_->Rewards()[place]->PlayUnpacked();
  return last;
}

void OrderController::AskForChest(int place) {
  const auto& chests = order_->Extras().chestRewards;
  // Places count all reward entries. With two chests, 0 and 1 ask for information, and 2, a plain
  // reward, is ignored.
  if (place < std::ssize(chests)) {
    services_.chestInfo.RequestInfo(chests[place], view_->Rewards()[place]->Position());
  }
}

std::vector<OrderController::ShownReward> OrderController::ShownRewards() const {
  const OrderExtras& extras = order_->Extras();
  std::vector<ShownReward> shown;
  for (const auto& chest : extras.chestRewards) {
    // The content is filled in even for a closed chest, so that PositionOf can find the entry by
    // it. The tier alone makes SyncRewards draw a chest.
    shown.push_back({.reward = chest.chosenReward});
    if (!areChestsOpen_) shown.back().chestTier = chest.tier;
  }
  const auto add = [&](const std::vector<GenericRewardSettings>& rewards, bool isBonus) {
    for (const GenericRewardSettings& reward : rewards) {
      // Live ops rewards get no entry; those with a card pack are drawn by SyncPacks.
      if (!reward.genericLiveOpsReward) shown.push_back({reward, isBonus});
    }
  };
  add(extras.bonusRewards, true);
  add(order_->Rewards(), false);
  return shown;
}

void OrderController::SyncRewards() {
  const std::vector<ShownReward> shown = ShownRewards();
  view_->SetRewardCount(static_cast<int>(shown.size()));
  for (size_t i = 0; OrderRewardView * entry : view_->Rewards()) {
    const ShownReward& each = shown[i++];
    entry->SetChest(each.chestTier.has_value());
    if (each.chestTier) {
      entry->SetIcon(services_.chests.SpriteOf(*each.chestTier));
      entry->SetRewardText("");
      entry->SetHighlighted(false);
    } else {
      services_.rewardRows.SetupReward(each.reward, *entry, {.isHighlighted = each.isBonus});
    }
  }
}

void OrderController::SyncPacks() {
  std::vector<std::string> sprites;
  const OrderExtras& extras = order_->Extras();
  // The collection event's rewards count here, although ShownRewards leaves them out. A pack id of
  // 0 means no pack.
  for (const auto* rewards :
       {&extras.bonusRewards, &order_->Rewards(), &extras.collectionEventRewards}) {
    for (const GenericRewardSettings& reward : *rewards) {
      const int pack =
          reward.genericLiveOpsReward ? reward.genericLiveOpsReward->eventCardPackId : 0;
      if (pack != 0) sprites.push_back(services_.packs.GetPackSpriteById(pack));
    }
  }
  view_->SetPacks(sprites);
}

void OrderController::SyncItems() {
  using enum OrderItemView::State;
  const std::vector<OrderItemView*> slots = view_->Items();
  auto slot = slots.begin();
  for (const auto& [itemId, entry] : order_->Progress()) {
    // Each wanted piece takes one slot, so there must be at least as many slots as pieces. With an
    // objective of 3 and 2 at hand, the slots become There, There and Missing; once the whole
    // order is complete, all are Ready.
    for (int piece = 0; piece < entry.objective; ++piece, ++slot) {
      (*slot)->SetItem(itemId, services_.itemPictures.GetById(itemId));
      // A slot with an item in the air keeps its pale look until the landing sets it to Ready.
      if ((*slot)->GetState() == Awaited) continue;
      const auto alone = piece < entry.current ? There : Missing;
      (*slot)->SetState(order_->IsProgressComplete() ? Ready : alone);
    }
  }
}

void OrderController::SyncAsker() {
  // A timed order gets a portrait whatever the setting says.
  if (services_.look->isUsingPortraitView || order_->Type() == OrderType::TimedOrder) {
    return view_->SetPortraitSprite(services_.portraits.SpriteOf(*order_));
  }
  const auto term = fmt::format("Main/order_action_{0}", order_->GreatestLevelItemObjective());
  view_->SetDescriptionText(LocalizedText(services_.texts, term).Value());
}

void OrderController::SyncTimer() {
  const auto* timed = dynamic_cast<const TimedOrderModel*>(order_.get());
  view_->SetTimerText(timed ? services_.times.Format(timed->TimeToEnd()) : "");
}

void OrderController::SyncDebugDifficulty() {
  if (!services_.showsDebugDifficulty) return view_->SetDebugDifficultyText("");
  const OrderData& order = order_->Data();
  // In the default rounding mode halves go to the even neighbour, so 1.5 and 2.5 both show as 2.
  view_->SetDebugDifficultyText(
      fmt::format("{0} · {1}", NameOf(order.Section()), std::nearbyint(order.difficultyScore)));
}
