#pragma once

#include <string>

#include "config/settings.h"

class CharactersDatabase;
class IRandomProvider;
class OrderModel;
struct OpenOrders;
struct OrderPortraitViewSettings;

// Gives an order that nobody in particular asks for the face of a neighbour; if it can, of one who
// is not on the bar yet. The face is saved with the order.
class OrderFallbackPortraitGenerator {
 public:
  OrderFallbackPortraitGenerator(const ISettings<OrderPortraitViewSettings>& settings,
                                 const OpenOrders& orders, const CharactersDatabase& characters,
                                 IRandomProvider& random)
      : settings_(settings), orders_(orders), characters_(characters), random_(random) {}

  void PortraitConsume(OrderModel& order);

 private:
  bool IsUnknown(const std::string& character) const;
  bool IsOnBar(const std::string& character) const;
  std::string ChoosePortrait(int orderId);

  const ISettings<OrderPortraitViewSettings>& settings_;
  const OpenOrders& orders_;
  const CharactersDatabase& characters_;
  IRandomProvider& random_;
};
