#pragma once

#include <optional>
#include <vector>

#include "orders/order_data.h"
#include "orders/order_settings.h"

class CharacterReactionsDatabase;
class CharactersDatabase;
class IBoardItemSettingsProvider;
class IDateTimeProvider;
class OrderDifficultyCalculator;
class OrderPrices;

// An order before it has a model.
struct OrderDraft {
  OrderData data;
  OrderSettings settings;
};

// What the makers of all kinds of orders have in common.
class BaseOrderFactory {
 public:
  BaseOrderFactory(const OrderDifficultyCalculator& calculator, const OrderPrices& prices,
                   const IBoardItemSettingsProvider& catalog, const IDateTimeProvider& clock,
                   const CharactersDatabase& characters,
                   const CharacterReactionsDatabase& reactions)
      : calculator_(calculator),
        prices_(prices),
        catalog_(catalog),
        clock_(clock),
        characters_(characters),
        reactions_(reactions) {}

  // Made just now, asked for by nobody in particular, and of no section.
  OrderData NewOrderData(OrderType type, int id, std::vector<int> items, int price) const;
  // Not when it asks for nothing, or for an item that the game does not have, which is logged.
  bool CanBeDelivered(int orderId, const std::vector<int>& items) const;
  // Of an order that nobody has written: it pays its price in coins.
  OrderSettings SettingsOfPricedOrder(const OrderData& data) const;
  std::optional<OrderSettings> RestorePricedOrder(OrderData& saved) const;
  // What is written now counts, not what was written when the order was saved.
  static OrderSettings ApplyWrittenSettings(const OrderSettings& settings, OrderData& data);

 private:
  const OrderDifficultyCalculator& calculator_;
  const OrderPrices& prices_;
  const IBoardItemSettingsProvider& catalog_;
  const IDateTimeProvider& clock_;
  const CharactersDatabase& characters_;
  const CharacterReactionsDatabase& reactions_;
};
