/*
 * Turns a reward into the icon, amount text, info button and claimed mark of one tile. SetupReward
 * checks the reward, narrows it to one part through PartForTile, fills the view from that part and
 * ends in Enable, which shows the tile and relays its info clicks to OnInfoClick. Disable hides
 * the tile and ends the relay.
 */
#include "hud/view/item_product_controller.h"

#include "base/log.h"
#include "base/scope.h"
#include "board/active_board.h"
#include "catalog/board_item_database.h"
#include "catalog/card_pack_database.h"
#include "economy/rewards/reward_quantity.h"
#include "economy/rewards/reward_sprite_id.h"
#include "toolkit/view/localization.h"
#include "values/generic_reward_settings.h"
#include "values/reward_kind.h"

namespace {

// Copies just the field that matches the reward's kind. If KindOf says Item while currencyReward
// is set too, the result holds itemReward alone, so icon, text and info button can't disagree.
GenericRewardSettings PartForTile(const GenericRewardSettings& reward) {
  switch (KindOf(reward)) {
    case RewardKind::Currency:
      return {.currencyReward = reward.currencyReward};
    case RewardKind::Item:
      return {.itemReward = reward.itemReward};
    case RewardKind::Energy:
      return {.energyReward = reward.energyReward};
    case RewardKind::Experience:
      return {.experienceReward = reward.experienceReward};
    case RewardKind::LiveOps:
      return {.genericLiveOpsReward = reward.genericLiveOpsReward};
    case RewardKind::IAP:
    case RewardKind::Nothing:
      return {};  // has no tile
  }
}

}  // namespace

void ItemProductController::SetupReward(const GenericRewardSettings& reward, bool isClaimed) {
  if (!reward.CanSetupItemProduct() && !IsCardPack(reward)) {
    return LogError("Trying to setup invalid item product.");
  }
  const GenericRewardSettings shown = PartForTile(reward);
  // Written for items alone; another kind leaves the earlier id in the view, but its info button
  // is off.
  if (shown.itemReward) view_->itemId = shown.itemReward->id;
  view_->SetIcon(GetRewardIcon(shown, pictures_, view_->Service<CardPackDatabase>()));
  view_->SetRewardText(AmountOf(shown));
  view_->SetInfoButtonActive(shown.itemReward && !boards_.IsAlt());
  view_->SetClaimedStatus(isClaimed);
  Enable();
}

void ItemProductController::Enable() {
  view_->SetActive(true);
  // The one slot is overwritten, so a tile set up again doesn't relay a click twice.
  infoClicks_ = view_->OnInfoClick.Subscribe([this](int itemId) { OnInfoClick.Raise(itemId); });
}

void ItemProductController::Disable() {
  view_->SetActive(false);
  infoClicks_ = {};
}

std::string ItemProductController::AmountOf(const GenericRewardSettings& reward) const {
  constexpr float kEmojiSize = 0.8f;
  // Must come before the general case: a live-ops reward shows a fixed count instead of a quantity
  // of its own.
  if (reward.genericLiveOpsReward) return "x1";
  if (reward.itemReward || reward.experienceReward) return reward.GetXQuantityString();
  return GetQuantityString(reward, view_->Service<LocalizationProvider>().CurrentLanguage(),
                           kEmojiSize);
}
