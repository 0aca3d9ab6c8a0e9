/*
 * Finds the one id that stands for a reward or a setback, and from it the name of a picture. The
 * two icon functions share GetRewardSpriteId and differ only in the size they ask of the item
 * database. Amounts play no part: 1 energy and 100 energy have the same id.
 */
#include "economy/rewards/reward_sprite_id.h"

#include "base/log.h"
#include "catalog/board_item_database.h"
#include "catalog/card_pack_database.h"
#include "values/reward_kind.h"

static int CurrencySpriteId(CurrencyType type) {
  if (type == CurrencyType::Soft) return kSoftCurrencyItemId;
  if (type == CurrencyType::Hard) return kHardCurrencyItemId;
  LogError("Reward item id not defined for type {}", NameOf(type));
  return 0;
}

// This can differ from what is paid: for a reward of coins and an item the item's id is returned,
// while KindOf alone would say currency.
int GetRewardSpriteId(const GenericRewardSettings& reward) {
  // An item shows itself, whatever comes with it.
  switch (reward.itemReward ? RewardKind::Item : KindOf(reward)) {
    case RewardKind::Item:
      return reward.itemReward->id;
    case RewardKind::Currency:
      return CurrencySpriteId(reward.currencyReward->currencyType);
    case RewardKind::Energy:
      return kEnergyItemId;
    case RewardKind::Experience:
      return kExperienceItemId;
    case RewardKind::LiveOps:
      // An id of 0 means no pack, so it leaves the switch and ends in the log like an empty
      // reward.
      if (const int pack = reward.genericLiveOpsReward->eventCardPackId) return pack;
      break;
    case RewardKind::IAP:
    case RewardKind::Nothing:
      break;
  }
  LogError("Could not find sprite for this specified reward!");
  return 0;
}

// As with rewards, the item goes before the currency if both are set.
int GetSetbackSpriteId(const GenericSetbackSettings& setback) {
  if (setback.itemSetback) return setback.itemSetback->id;
  if (setback.currencySetback) return CurrencySpriteId(setback.currencySetback->currencyType);
  LogError("Could not find sprite for this specified setback!");
  return 0;
}

std::string GetRewardIcon(const GenericRewardSettings& reward, const BoardItemDatabase& items,
                          const CardPackDatabase& packs) {
  const int id = GetRewardSpriteId(reward);
  return reward.genericLiveOpsReward ? packs.GetPackSpriteById(id) : items.GetById(id);
}

std::string GetLargeRewardIcon(const GenericRewardSettings& reward, const BoardItemDatabase& items,
                               const CardPackDatabase& packs) {
  const int id = GetRewardSpriteId(reward);
  return reward.genericLiveOpsReward ? packs.GetPackSpriteById(id) : items.GetLargeById(id);
}
