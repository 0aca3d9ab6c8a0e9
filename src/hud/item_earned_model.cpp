/*
 * Turns things the player has received into cards and queues them. The methods for each kind hand
 * Show a way to find the picture; Show runs it, stores the card and raises OnShow, and the screen
 * takes the cards in the same order through TryGetNextItem. Gifts come in by subscription and go
 * through ShowReward to the same methods.
 */
#include "hud/item_earned_model.h"

#include "base/log.h"
#include "catalog/board_item_database.h"
#include "catalog/event_icon_database.h"
#include "economy/gifts/remote_reward_model.h"
#include "economy/rewards/currency_sprite_database.h"

template <class FindSprite>
void ItemEarnedModel::Show(EarnableItemType type, FindSprite findSprite, CollectibleType counter) {
  // The picture is looked up inside the try, so a lookup that throws costs only the card: the
  // caller goes on, and OnShow stays silent.
  try {
    EarnableItem item = {type, findSprite(), counter};
    if (item.sprite.empty()) return LogError("A bought thing has no picture for its card");
    queue_.push_back(std::move(item));
  } catch (...) {
    return LogException(std::current_exception(), "the card of a bought thing");
  }
  // Raised after the push, so that a listener who asks for the next item at once finds one.
  OnShow.Raise();
}

void ItemEarnedModel::ShowCurrencyItem(const CurrencyInfo& amount, const std::string& productId) {
  const auto findSprite = [&] {
    // A product id decides the picture; the amount's type still decides the counter.
    return productId.empty() ? currencies_.GetByCurrencyInfo(amount)
                             : currencies_.GetById(productId);
  };
  const bool isGems = amount.type == CurrencyType::Hard;
  Show(EarnableItemType::Currency, findSprite,
       isGems ? CollectibleType::HardCurrency : CollectibleType::SoftCurrency);
}

void ItemEarnedModel::ShowEnergyItem(const EnergyRewardSettings& energy) {
  const auto findSprite = [&] { return energy_.GetByEnergyReward(energy); };
  Show(EarnableItemType::Energy, findSprite, CollectibleType::Energy);
}

void ItemEarnedModel::ShowBoardItem(int itemId) {
  Show(EarnableItemType::BoardItem, [&] { return items_.GetLargeById(itemId); });
}

void ItemEarnedModel::ShowEventItem(EventType event) {
  Show(EarnableItemType::Event, [&] { return events_.GetEventIcon(event); });
}

void ItemEarnedModel::ShowBundle(const std::string& sprite) {
  Show(EarnableItemType::PortraitBundle, [&] { return sprite; });
}

void ItemEarnedModel::ShowGifts(const RemoteRewardModel& gifts) {
  gifts_ = gifts.OnGiftGranted.Subscribe(
      [this](const GenericRewardSettings& gift) { ShowReward(gift); });
}

std::optional<EarnableItem> ItemEarnedModel::TryGetNextItem() {
  // An empty result tells the screen that no card is waiting.
  if (queue_.empty()) return {};
  EarnableItem next = std::move(queue_.front());
  queue_.pop_front();
  return next;
}
