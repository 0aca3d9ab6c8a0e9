#include "values/generic_reward_settings.h"

#include "base/error.h"
#include "toolkit/number_formatter.h"
#include "values/reward_kind.h"

GenericRewardSettings GenericRewardSettings::CreateItemRewardSettings(int id, int amount) {
  return {.itemReward = ItemRewardSettings{id, amount}};
}

bool GenericRewardSettings::CanSetupItemProduct() const {
  // One presentable part is enough, but a store-only part rules the card out, even beside an item.
  return (currencyReward || energyReward || itemReward || experienceReward) && !genericIAPReward;
}

// Where a reward has several parts, an item is the last to give it its name.
int GenericRewardSettings::GetRewardId() const {
  if (energyReward) return kEnergyItemId;
  if (currencyReward) {
    // Every type other than Soft gets the gem item, Ad and LiveOps included.
    const bool isSoft = currencyReward->currencyType == CurrencyType::Soft;
    return isSoft ? kSoftCurrencyItemId : kHardCurrencyItemId;
  }
  if (experienceReward) return kExperienceItemId;
  return itemReward ? itemReward->id : 0;
}

int GenericRewardSettings::GetRewardQuantityOrDefault() const {
  // Energy is asked for first, as in GetRewardId, so that number and icon agree. KindOf alone
  // would prefer currency or an item. Each case may then dereference its part, because the kind
  // proves that it is there.
  switch (energyReward ? RewardKind::Energy : KindOf(*this)) {
    case RewardKind::Energy:
      return energyReward->amount;
    case RewardKind::Currency:
      return currencyReward->currencyAmount;
    case RewardKind::Item:
      return itemReward->amount;
    case RewardKind::Experience:
      return experienceReward->amount;
    case RewardKind::LiveOps: {
      const auto& points = genericLiveOpsReward->eventPointsReward;
      // Of the event parts only points have a count here; a card pack or a level upgrade gives 0.
      return points ? points->amount : 0;
    }
    case RewardKind::IAP:
    case RewardKind::Nothing:
      return 0;
  }
}

std::string GenericRewardSettings::GetXQuantityString() const {
  return "x" + std::to_string(GetRewardQuantityOrDefault());
}

// An envelope has no number below it.
std::string GenericRewardSettings::GetQuantityString() const {
  const int quantity = GetRewardQuantityOrDefault();
  return quantity == 0 ? "" : std::to_string(quantity);
}

std::string GenericRewardSettings::ToFormattedString(int value, std::string_view languageCode) {
  return ToLocalizedThousandString(value, languageCode);
}

std::pair<GenericRewardType, std::string> GenericRewardSettings::GetRewardInfo() const {
  // Currency comes before energy here, the reverse of GetRewardId.
  if (currencyReward) {
    const bool isSoft = currencyReward->currencyType == CurrencyType::Soft;
    return {isSoft ? GenericRewardType::SC : GenericRewardType::HC,
            std::to_string(currencyReward->currencyAmount)};
  }
  if (energyReward) return {GenericRewardType::Energy, std::to_string(energyReward->amount)};
  if (experienceReward) {
    return {GenericRewardType::Experience, std::to_string(experienceReward->amount)};
  }
  if (itemReward) {
    // Id and amount share one string: 2 pieces of item 5003 become "5003#2".
    return {GenericRewardType::Item,
            std::to_string(itemReward->id) + "#" + std::to_string(itemReward->amount)};
  }
  // Reached by an empty reward and by one with only event or store parts, for which
  // GenericRewardType has no value.
  throw InvalidOperationError("Couldn't get reward info from invalid reward type.");
}
