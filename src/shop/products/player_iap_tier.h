#pragma once

#include <vector>

#include "base/event.h"
#include "base/fields.h"
#include "base/ref.h"

// How long he has played since he last bought something.
struct PlayerIAPTierData {
  static constexpr bool mayBeLost = true;

  bool hasPurchased = {};
  float inGameTimeSinceLastPurchase = {};  // seconds

  bool operator==(const PlayerIAPTierData&) const = default;
  static constexpr auto fields =
      Fields(Field{"hasPurchased", &PlayerIAPTierData::hasPurchased},
             Field{"inGameTimeSinceLastPurchase", &PlayerIAPTierData::inGameTimeSinceLastPurchase});
};

struct PlayerIAPSingleTierSettings {
  int tier = {};
  float minInAppTime = {};  // seconds since the last purchase

  bool operator==(const PlayerIAPSingleTierSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"tier", &PlayerIAPSingleTierSettings::tier},
             Field{"minInAppTime", &PlayerIAPSingleTierSettings::minInAppTime});
};

struct PlayerIAPTiersSettings {
  std::vector<PlayerIAPSingleTierSettings> tiers = {};  // the first one is for everybody else
  bool enable = {};
  bool dropAfterBuy = {};  // else nothing is counted after the first purchase

  bool operator==(const PlayerIAPTiersSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"tiers", &PlayerIAPTiersSettings::tiers},
             Field{"enable", &PlayerIAPTiersSettings::enable},
             Field{"dropAfterBuy", &PlayerIAPTiersSettings::dropAfterBuy});
};

class IPlayerIAPTierModel : public Referable {
 public:
  virtual ~IPlayerIAPTierModel() = default;

  virtual int CurrentTier() const = 0;
  virtual float InGameTimeSinceLastPurchase() const = 0;  // seconds of play
};

// Counts the purchases that were paid out, of any product.
class IIAPPurchaseCountModel : public Referable {
 public:
  virtual ~IIAPPurchaseCountModel() = default;

  virtual int PurchaseCount() const = 0;

  Event<> OnPurchaseCountUpdated;  // also when it is the same
};
