/*
 * Describes a special order as an ordinary order plus what it lends, and the list of them.
 */
#pragma once

#include <vector>

#include "orders/order_settings.h"

struct SpecialOrderSettings : OrderSettings {
  int sourceId = {};        // the generator that the player is lent
  int productsFamily = {};  // what it makes

  void OnDeserialized() const;

  bool operator==(const SpecialOrderSettings&) const = default;
  // Starts from the base fields, so those are handled along with the two added here.
  static constexpr auto fields =
      Fields(OrderSettings::fields, Field{"sourceId", &SpecialOrderSettings::sourceId},
             Field{"productsFamily", &SpecialOrderSettings::productsFamily});
};

struct SpecialOrderCollectionSettings {
  std::vector<SpecialOrderSettings> orders = {};  // as the player meets them

  // Null for an unknown id, else a pointer into `orders`.
  const SpecialOrderSettings* FindOrder(int orderId) const;
  void OnDeserialized() const;

  bool operator==(const SpecialOrderCollectionSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"specialOrders", &SpecialOrderCollectionSettings::orders});
};
