#pragma once

#include "base/event.h"
#include "base/ref.h"

enum class ShopSection;

// What the bars ask of a map's shop. Where there is none, they offer no way to it.
class IShopEntrance : public Referable {
 public:
  virtual ~IShopEntrance() = default;

  virtual bool IsOpen() const = 0;
  virtual bool IsSectionEnabled(ShopSection section) const = 0;
  virtual void Open(ShopSection section) = 0;
  virtual void RaiseNotEnoughCurrencyOfferRejected() = 0;

  Event<ShopSection> OnShopSectionEnabled;
};
