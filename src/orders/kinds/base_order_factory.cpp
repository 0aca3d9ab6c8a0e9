/*
 * Builds the saved record of a new order and the settings that go with it, for the factories of
 * several kinds to share. An order that nobody has written gets its settings from its own record,
 * with the price as its single reward. When a saved order comes back, the record is brought up to
 * date first, so that record and settings agree on objectives and price.
 */
#include "orders/kinds/base_order_factory.h"

#include "base/log.h"
#include "catalog/board_item_settings_provider.h"
#include "catalog/characters/character_reactions_database.h"
#include "catalog/characters/characters_database.h"
#include "orders/choice/order_difficulty_calculator.h"
#include "orders/kinds/order_prices.h"
#include "toolkit/clocks.h"

OrderData BaseOrderFactory::NewOrderData(OrderType type, int id, std::vector<int> items,
                                         int price) const {
  OrderData data;
  data.id = id;
  data.orderType = type;
  data.createdAt = clock_.UtcNow();
  data.characterId = characters_.GetSpecialCharacter(CharacterType::Unknown).name;
  // The score has to be taken before the next line moves the items away.
  data.difficultyScore = calculator_.GetOrderDifficulty(items);
  data.itemObjectives = std::move(items);
  data.price = price;
  data.sectionDifficulty = SectionDifficulty::Invalid;
  return data;
}

bool BaseOrderFactory::CanBeDelivered(int orderId, const std::vector<int>& items) const {
  for (const int itemId : items) {
    if (catalog_.GetItemsFromBoardId(0).Contains(itemId)) continue;
    LogWarning("Order {0} asks for item {1}, which is not in the catalog.", orderId, itemId);
    return false;
  }
  // An empty list passes the loop without a warning and is refused here.
  return !items.empty();
}

OrderSettings BaseOrderFactory::SettingsOfPricedOrder(const OrderData& data) const {
  // value() throws when there is no price: NewOrderData sets one, and RestorePricedOrder gives up
  // before this call if it finds none.
  const CurrencyRewardSettings coins = {CurrencyType::Soft, data.price.value(), MapId::Map0};
  return {
      .id = data.id,
      .characterReactionId = reactions_.GetSpecialReaction(CharacterReactionType::Order).reaction,
      .itemObjectives = data.itemObjectives,
      .rewards = {{.currencyReward = coins}}};
}

std::optional<OrderSettings> BaseOrderFactory::RestorePricedOrder(OrderData& saved) const {
  // The full price is put into the caller's record, not only into the settings.
  if (!saved.price) saved.price = prices_.GetFullPrice(saved.itemObjectives);
  if (!saved.price) return {};
  return SettingsOfPricedOrder(saved);
}

OrderSettings BaseOrderFactory::ApplyWrittenSettings(const OrderSettings& settings,
                                                     OrderData& data) {
  data.itemObjectives = settings.itemObjectives;
  data.price = settings.Price();
  return settings;
}
