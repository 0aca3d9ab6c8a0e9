/*
 * Keeps the latest value of each provider for each kind of buff and sums them on demand. Providers
 * push values through their events, and OnBuffUpdated then names the kind whose sum is to be read
 * again.
 */
#include "economy/super_charge/buff_manager_model.h"

void BuffManagerModel::SubscribeProvider(const IBuffProvider& provider) {
  Subscriptions& subscriptions = providers_[&provider];
  subscriptions += provider.OnBuffUpdated.Subscribe(
      [this](const BuffInstance& buff) { HandleBuffUpdated(buff); });
  subscriptions += provider.OnBuffExpired.Subscribe(
      [this](const BuffInstance& buff) { HandleBuffExpired(buff); });
}

void BuffManagerModel::UnsubscribeProvider(const IBuffProvider& provider) {
  providers_.erase(&provider);
}

int BuffManagerModel::CalculateBuff(BuffType type) const {
  const auto buffs = activeBuffs_.find(type);
  if (buffs == activeBuffs_.end()) return 0;
  int sum = 0;
  // The cast is made before adding: 1.5 and 1.5 give 2, not 3.
  for (const auto& [provider, value] : buffs->second) sum += static_cast<int>(value);
  return sum;
}

void BuffManagerModel::HandleBuffUpdated(const BuffInstance& buff) {
  activeBuffs_[buff.type][buff.provider] = buff.value;
  OnBuffUpdated.Raise(buff.type);
}

void BuffManagerModel::HandleBuffExpired(const BuffInstance& buff) {
  const auto buffs = activeBuffs_.find(buff.type);
  // A kind that was never given has no entry, so its expiry is not passed on.
  if (buffs == activeBuffs_.end()) return;
  buffs->second.erase(buff.provider);
  OnBuffUpdated.Raise(buff.type);
}
