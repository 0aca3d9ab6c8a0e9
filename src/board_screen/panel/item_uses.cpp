/*
 * Turns an item's settings into one translated sentence about its use. Of shields callers from
 * exceptions and hands over to Describe, which tries collectible, backpack, scissors, mirror and
 * accelerator in that order and stops at the first match. Collectibles branch once more on their
 * type, and dash and live-ops points end in the same event sentence. An empty string means there
 * is nothing to say.
 */
#include "board_screen/panel/item_uses.h"

#include "base/error.h"
#include "base/log.h"
#include "catalog/board_item_settings.h"
#include "items/accelerators/source_accelerator_settings.h"
#include "items/collectibles/event_collectibles.h"
#include "items/collectibles/infinite_energy.h"
#include "items/tools/backpack_item_model.h"
#include "items/tools/mirror_item_model.h"
#include "items/tools/scissor_item_model.h"
#include "items/view/collectible_durations.h"
#include "toolkit/time_formatter.h"

static constexpr char kEventPointsTerm[] = "Main/item_description_collect_dash_event";

// An item that can merge no further has its own text: with mergeable false,
// Main/item_description_infinite_energy becomes Main/item_description_infinite_energy_max.
static std::string TermForLevel(const BoardItemSettings& item, const std::string& term) {
  return item.mergeable ? term : term + "_max";
}

// Faulty settings cost only this sentence, not the whole card.
std::string ItemUses::Of(const BoardItemSettings& item) const {
  try {
    return Describe(item);
  } catch (...) {
    // The error that OfMirror throws for bad settings also ends here, as a log entry and an empty
    // text.
    LogException(std::current_exception(), "saying what an item is good for");
    return {};
  }
}

std::string ItemUses::Describe(const BoardItemSettings& item) const {
  // Collectibles go first, so one that a tool's settings also know is still described as a
  // collectible.
  if (item.collectible || item.liveOpsCollectible) return OfCollectible(item);
  if (const auto slots = backpacks_->SlotsOf(item)) {
    return words_.Say(TermForLevel(item, "Main/item_description_backpack_empty"), *slots);
  }
  if (const auto cuts = scissors_->ChargesOf(item)) {
    return words_.Say("Main/item_description_scissor", *cuts);
  }
  if (const auto mirror = mirrors_->Find(item.id)) return OfMirror(*mirror);
  if (const auto music = accelerators_->BoosterOf(item)) {
    return words_.Say(TermForLevel(item, "Main/item_description_pocket_watch"),
                      words_.Times().Format(music->duration));
  }
  return {};
}

std::string ItemUses::OfCollectible(const BoardItemSettings& item) const {
  // Can be empty when just liveOpsCollectible is set. The currency, energy, experience and time
  // cases read through it and need it filled.
  const std::optional<CollectibleItemSettings>& gives = item.collectible;
  switch (item.GetCollectibleType()) {
    case CollectibleType::SoftCurrency:
      return words_.Say("Main/infobox_collect_coins",
                        gives->reward->currencyReward->currencyAmount);
    case CollectibleType::HardCurrency:
      return words_.Say("Main/infobox_collect_gems", gives->reward->currencyReward->currencyAmount);
    case CollectibleType::Energy:
      return words_.Say("Main/infobox_collect_energy", gives->reward->energyReward->amount);
    case CollectibleType::Experience:
      return words_.Say("Main/infobox_collect_experience", gives->reward->experienceReward->amount);
    case CollectibleType::TimeBooster:
      return words_.Say(TermForLevel(item, "Main/item_description_collect_hourglass"),
                        FormatTimeSkip(words_.Times(), *gives->timeSkip));
    case CollectibleType::DashEvent:
      return OfDashPoints(item);
    case CollectibleType::LiveOps:
      return OfLiveOps(item);
    case CollectibleType::InfiniteEnergy:
      return words_.Say(TermForLevel(item, "Main/item_description_infinite_energy"),
                        FormatTeaTime(words_.Times(), tea_.GetDurationById(item.id)));
    default:
      LogError("Invalid collectible type. Id {}", item.id);
      return {};
  }
}

std::string ItemUses::OfDashPoints(const BoardItemSettings& item) const {
  // Points are asked for while the dash event runs. Outside it the item gets a warning in the log
  // and no sentence.
  if (!events_.IsDashInProgress()) {
    LogWarning("Item being displayed even when event is not available! Item id: {}", item.id);
    return {};
  }
  // Zero counts as a missing entry: a level that yields 0 points is logged as an error and gets no
  // text.
  if (const int points = events_.GetDashPoints(item.level)) {
    return words_.Say(kEventPointsTerm, points);
  }
  LogError("Could not find valid points for {} level for event collectible Id: {}", item.level,
           item.id);
  return {};
}

std::string ItemUses::OfLiveOps(const BoardItemSettings& item) const {
  // Points set directly on the item win over its reward. Without them, collectible and its
  // genericLiveOpsReward must both be present.
  if (const auto& points = item.liveOpsCollectible) {
    return words_.Say(kEventPointsTerm, points->pointsAmount);
  }
  const GenericLiveOpsRewardsSettings& reward = *item.collectible->reward->genericLiveOpsReward;
  if (const auto& points = reward.eventPointsReward) {
    return words_.Say(kEventPointsTerm, points->amount);
  }
  // A level upgrade is worded as event points too. A reward with neither gives an empty text.
  const auto& upgrade = reward.eventLevelUpgradeReward;
  return upgrade ? words_.Say(kEventPointsTerm, upgrade->amount) : "";
}

std::string ItemUses::OfMirror(const MirrorItemSettings& mirror) const {
  const bool common = mirror.canUseOnCommonItems;
  const bool sources = mirror.canUseOnPermanentSources;
  if (!common && !sources) {
    throw InvalidOperationError(
        "Invalid mirror settings. No permissions conceded to be used on items. ");
  }
  // Both permissions give the key ending in "any", common alone "common", sources alone "source".
  // The throw above rules out neither, which would otherwise read as "source".
  const std::string use = common && sources ? "any" : common ? "common" : "source";
  return words_.Say("Main/item_description_mirror_" + use);
}
