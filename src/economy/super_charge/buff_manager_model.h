#pragma once

#include <map>

#include "base/event.h"

class IBuffProvider;

enum class BuffType { SuperChargeDrop = 1, SuperChargeEnergy };

struct BuffInstance {
  const IBuffProvider* provider = {};
  BuffType type = {};
  float value = {};
};

// Changes a rule of the game for a while, and says when that begins and ends.
class IBuffProvider {
 public:
  virtual ~IBuffProvider() = default;
  Event<BuffInstance> OnBuffUpdated;  // replaces what it gave of that kind
  Event<BuffInstance> OnBuffExpired;
};

// Adds up the buffs of each kind, each without its fraction.
class BuffManagerModel {
 public:
  int SuperChargeDropBuff() const { return CalculateBuff(BuffType::SuperChargeDrop); }
  int SuperChargeEnergyBuff() const { return CalculateBuff(BuffType::SuperChargeEnergy); }

  void SubscribeProvider(const IBuffProvider& provider);
  void UnsubscribeProvider(const IBuffProvider& provider);  // what it has given stays

  Event<BuffType> OnBuffUpdated;

 private:
  int CalculateBuff(BuffType type) const;
  void HandleBuffUpdated(const BuffInstance& buff);
  void HandleBuffExpired(const BuffInstance& buff);

  std::map<BuffType, std::map<const IBuffProvider*, float>> activeBuffs_;
  std::map<const IBuffProvider*, Subscriptions> providers_;
};
