/*
 * Gives an order without a proper character one from the configured fallback list, preferring
 * those that no open order shows. The choice is written into the order itself.
 */
#include "orders/kinds/order_fallback_portrait_generator.h"

#include <algorithm>

#include "catalog/characters/characters_database.h"
#include "orders/kinds/order_portrait_view_settings.h"
#include "orders/open_orders.h"
#include "orders/order_errors.h"
#include "toolkit/random_items.h"

void OrderFallbackPortraitGenerator::PortraitConsume(OrderModel& order) {
  const std::string& character = order.CharacterId();
  // An empty character is replaced in either case, the unknown one only while the portrait view is
  // in use.
  if (character.empty() || (settings_->isUsingPortraitView && IsUnknown(character))) {
    order.ReplacePortraitWithFallback(ChoosePortrait(order.Id()));
  }
}

bool OrderFallbackPortraitGenerator::IsUnknown(const std::string& character) const {
  const CharacterId& unknown = characters_.GetSpecialCharacter(CharacterType::Unknown);
  // The unknown character may be stored by its name or by its number as text.
  return character == unknown.name || character == std::to_string(unknown.id);
}

bool OrderFallbackPortraitGenerator::IsOnBar(const std::string& character) const {
  return std::any_of(orders_.list.begin(), orders_.list.end(),
                     [&](const auto& order) { return order->CharacterId() == character; });
}

std::string OrderFallbackPortraitGenerator::ChoosePortrait(int orderId) {
  const auto settings = settings_.Value();
  const std::vector<std::string>& neighbours = settings->fallbackCharacterPortraits;
  if (neighbours.empty()) {
    LogOrderFault("Trying to set a fallback for order ID {0} but no fallback portraits were found?",
                  orderId);
    // The order still gets a name, though not one from the list.
    return characters_.GetSpecialCharacter(CharacterType::Unknown).name;
  }
  std::vector<std::string> absent = DistinctBy(neighbours);
  std::erase_if(absent, [this](const std::string& neighbour) { return IsOnBar(neighbour); });
  // If the list is a, b, a and only b is on the bar, the choice is from a alone; with both on the
  // bar it is from the full list, repeats included.
  return Random(absent.empty() ? neighbours : absent, random_);
}
