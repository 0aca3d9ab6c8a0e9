#include "orders/view/order_controller.h"

#include <fmt/core.h>

#include <algorithm>
#include <cmath>

#include "board/discovery/item_progression_model.h"
#include "catalog/board_item_database.h"
#include "economy/view/reward_rows/reward_utils.h"
#include "orders/kinds/order_portrait_view_settings.h"
#include "orders/view/order_portraits.h"
#include "toolkit/localized_text.h"

OrderController::OrderController(OrderView& view, const OrderCardServices& services)
    : view_(view), services_(services) {
  subscriptions_ += view.OnItemClicked.Subscribe([this](int id) { services_.itemPage.Open(id); });
  subscriptions_ += view.OnCompleteButtonClicked.Subscribe([this] {
    order_->lastCompletedOrderPosition = view_->GetObject().WorldCenter();
    OnCompleteButtonClick.Raise();
  });
}

void OrderController::Setup(OrderPtr order) {
  order_ = std::move(order);
  view_->GetObject().SetActive(true);
  view_->Restore(order_->Id(), static_cast<int>(order_->ItemObjectives().size()));
  SyncView();
}

void OrderController::SyncView() {
  SyncRewards();
  SyncItems();
  SyncAsker();
  SyncDebugDifficulty();

  using enum OrderView::State;
  const auto state = order_->IsDelivered()          ? Delivered
                     : order_->IsProgressComplete() ? Ready
                                                    : InProgress;
  view_->SetState(state, order_->Type() == OrderType::SpecialOrder);
}

void OrderController::Disable() {
  order_.reset();
  view_->GetObject().SetActive(false);
}

OrderItemView* OrderController::AwaitItem(int itemId) {
  for (OrderItemView* slot : view_->Items()) {
    if (slot->ItemId() != itemId || slot->GetState() == OrderItemView::State::Awaited) continue;
    slot->SetState(OrderItemView::State::Awaited);
    return slot;
  }
  return nullptr;
}

Vec2 OrderController::PositionOf(const GenericRewardSettings& reward) const {
  const std::vector<GenericRewardSettings> shown = ShownRewards();
  const auto place = std::find(shown.begin(), shown.end(), reward) - shown.begin();
  const std::vector<OrderRewardView*> entries = view_->Rewards();
  return place < std::ssize(entries) ? entries[place]->Position()
                                     : view_->GetObject().WorldCenter();
}

std::vector<GenericRewardSettings> OrderController::ShownRewards() const {
  std::vector<GenericRewardSettings> rewards = order_->Extras().bonusRewards;
  rewards.insert(rewards.end(), order_->Rewards().begin(), order_->Rewards().end());
  std::erase_if(rewards,
                [](const auto& reward) { return reward.genericLiveOpsReward.has_value(); });
  return rewards;
}

void OrderController::SyncRewards() {
  const std::vector<GenericRewardSettings> rewards = ShownRewards();
  const std::vector<GenericRewardSettings>& bonus = order_->Extras().bonusRewards;
  view_->SetRewardCount(static_cast<int>(rewards.size()));
  for (size_t i = 0; OrderRewardView * entry : view_->Rewards()) {
    const GenericRewardSettings& reward = rewards[i++];
    const bool isBonus = std::count(bonus.begin(), bonus.end(), reward) > 0;
    services_.rewardRows.SetupReward(reward, *entry, {.isHighlighted = isBonus});
  }
}

void OrderController::SyncItems() {
  using enum OrderItemView::State;
  const std::vector<OrderItemView*> slots = view_->Items();
  auto slot = slots.begin();
  for (const auto& [itemId, entry] : order_->Progress()) {
    for (int piece = 0; piece < entry.objective; ++piece, ++slot) {
      (*slot)->SetItem(itemId, services_.itemPictures.GetById(itemId));
      if ((*slot)->GetState() == Awaited) continue;
      const auto alone = piece < entry.current ? There : Missing;
      (*slot)->SetState(order_->IsProgressComplete() ? Ready : alone);
    }
  }
}

void OrderController::SyncAsker() {
  if (services_.look->isUsingPortraitView) {
    return view_->SetPortraitSprite(services_.portraits.SpriteOf(*order_));
  }
  const auto term = fmt::format("Main/order_action_{0}", order_->GreatestLevelItemObjective());
  view_->SetDescriptionText(LocalizedText(services_.texts, term).Value());
}

void OrderController::SyncDebugDifficulty() {
  if (!services_.showsDebugDifficulty) return view_->SetDebugDifficultyText("");
  const OrderData& order = order_->Data();
  view_->SetDebugDifficultyText(
      fmt::format("{0} · {1}", NameOf(order.Section()), std::nearbyint(order.difficultyScore)));
}
