/*
 * Turns a reward or a setback into calls on one row view. SetupOutcome chooses SetupReward or
 * SetupSetback; both apply the style and pass a Row, which bundles view, style and sign, on to the
 * Show helpers. Items go through ShowItem, which hands over to TryShowCounted when collecting the
 * item pays into a counter. Currency, energy and experience end in ShowAmount for the text and
 * ShowIcon for the picture. The methods keep nothing between calls: the result is left in the view
 * alone.
 */
#include "economy/view/reward_rows/reward_utils.h"

#include <fmt/format.h>

#include "base/log.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings_provider.h"
#include "catalog/card_pack_database.h"
#include "catalog/characters/emoji.h"
#include "economy/rewards/existing_rewards.h"
#include "economy/rewards/reward_sprite_id.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"
#include "ui/view/reward_entry_view.h"
#include "values/currency_info.h"
#include "values/reward_kind.h"

// "45" and the picture of energy. Nothing for what goes to no wallet.
static std::string AmountWithPicture(const GenericRewardSettings& reward) {
  // Energy is looked at first, so a reward with both parts gives only its energy.
  if (reward.energyReward) {
    return fmt::format("{} {}", reward.energyReward->amount,
                       EmojiInfo::ToEmojiTag(EmojiType::Energy));
  }
  if (!reward.currencyReward) return {};
  const CurrencyRewardSettings& currency = *reward.currencyReward;
  return fmt::format("{} {}", currency.currencyAmount,
                     CurrencyInfo::GetEmoji(MapId::Map0, currency.currencyType));
}

// Has to run before the Show helpers: the last branch of SetupReward turns the text off, and
// enableText would turn it on again if this came later.
static void PrepareRow(IRewardEntryView& view, const RewardRowStyle& style) {
  view.SetupEmoji(style.useEmoji);
  view.SetHighlighted(style.isHighlighted);
  view.SetRewardTextActive(style.enableText);
}

std::vector<GenericRewardSettings> RewardUtils::Existing(
    std::vector<GenericRewardSettings> rewards) const {
  return ExistingRewards(std::move(rewards), catalog_);
}

std::string RewardUtils::WorthOf(int itemId) const {
  const ItemRecord* found = catalog_.GetItemsFromBoardId(0).Find(itemId);
  if (!found || !(*found)->collectible || !(*found)->collectible->reward) return {};
  const std::string amount = AmountWithPicture(*(*found)->collectible->reward);
  // Without the check, an item that pays experience would yield a lone "+".
  return amount.empty() ? "" : "+" + amount;
}

void RewardUtils::SetupReward(const GenericRewardSettings& reward, IRewardEntryView& view,
                              const RewardRowStyle& style) const {
  const int spriteId = GetRewardSpriteId(reward);
  const Row row = {view, style, "+"};
  PrepareRow(view, style);
  if (reward.itemReward) return ShowItem(row, *reward.itemReward, reward.boardId);
  if (TryShowCounted(row, reward, spriteId)) return;

  // Neither an item nor a counter gets here, so an id other than 0 is looked up among the card
  // packs: eventCardPackId 4 shows the sprite of pack 4.
  view.SetIcon(spriteId ? packs_.GetPackSpriteById(spriteId) : pictures_.GetById(spriteId));
  view.SetRewardTextActive(false);
  view.SetInfoButtonActive(false);
}

void RewardUtils::SetupSetback(const GenericSetbackSettings& setback, IRewardEntryView& view,
                               const RewardRowStyle& style) const {
  // Checked before PrepareRow, so an unsupported setback leaves the row untouched. It also
  // guarantees that currencySetback is set in the last line.
  if (!setback.itemSetback && !setback.currencySetback) return LogError("Unsupported setback.");
  const int spriteId = GetSetbackSpriteId(setback);
  const Row row = {view, style, "-"};
  PrepareRow(view, style);
  if (setback.itemSetback) return ShowItem(row, *setback.itemSetback, setback.boardId);
  ShowCurrency(row, *setback.currencySetback, spriteId);
}

void RewardUtils::SetupOutcome(const OutcomeSettings& outcome, IRewardEntryView& view,
                               const RewardRowStyle& style) const {
  // A reward wins if the outcome has a setback as well.
  if (outcome.reward) return SetupReward(*outcome.reward, view, style);
  if (outcome.setback) return SetupSetback(*outcome.setback, view, style);
  LogError("Unsupported outcome type");
}

// What is collected shows what one of it pays, however many there are.
void RewardUtils::ShowItem(const Row& row, const ItemRewardSettings& item,
                           std::optional<int> boardId) const {
  row.view.itemId = item.id;
  const std::string amount = std::to_string(item.amount);
  // A reward that names no board is looked up on board 0, not on the board being shown.
  const ItemRecord* found = catalog_.GetItemsFromBoardId(boardId.value_or(0)).Find(item.id);
  if (!found) {
    ShowIcon(row, item.id);  // that of a missing item
    row.view.SetInfoButtonActive(false);
    return row.view.SetRewardText(row.sign + amount);
  }
  const BoardItemSettings& record = **found;
  const auto& collectible = record.collectible;
  // Such an item never shows what it pays. It gets sign and amount even in the named style, and no
  // info button.
  const bool isForTheDash = collectible && collectible->dashEventCollectible.value_or(false);
  const bool pays = collectible && collectible->reward && !isForTheDash;
  // Passing item.id keeps the item's own picture next to the payout, unless an emoji replaces it.
  // Two of item 902001, each paying 9 energy, first get "+9" here, and the simplified style then
  // overwrites that with "+9" and the energy tag. For experience the second text is empty, so the
  // first one stays.
  if (pays && TryShowCounted(row, *collectible->reward, item.id)) {
    const std::string paid = AmountWithPicture(*collectible->reward);  // a plug is no energy yet
    if (row.style.simplifiedText && !paid.empty()) row.view.SetRewardText(row.sign + paid);
    return;
  }

  ShowIcon(row, item.id);
  // The record may come from another board than the shown one, so finding it above does not prove
  // that a page exists.
  const bool hasPage = catalog_.Items().Contains(item.id);  // pages are those of the shown board
  row.view.SetInfoButtonActive(hasPage && !isForTheDash);
  if (row.style.simplifiedText || isForTheDash) return row.view.SetRewardText(row.sign + amount);
  // The named form leaves out the sign, and the number too when it is 1: "Bucket" for one,
  // "3Bucket" for three.
  row.view.SetRewardText((item.amount > 1 ? amount : "") + texts_.GetTranslation(record.nameTag));
}

// False: it goes to none of the counters.
bool RewardUtils::TryShowCounted(const Row& row, const GenericRewardSettings& reward,
                                 int spriteId) const {
  switch (KindOf(reward)) {
    case RewardKind::Currency:
      // Returns without touching the info button, unlike energy and experience below;
      // RewardsController::Show clears the buttons beforehand for this reason.
      ShowCurrency(row, *reward.currencyReward, spriteId);
      return true;
    case RewardKind::Energy:
      ShowAmount(row, reward.energyReward->amount, "Main/reward_description_energy");
      ShowIcon(row, spriteId, EmojiInfo::ToEmojiTag(EmojiType::Energy, row.style.emojiSize));
      break;
    case RewardKind::Experience:
      ShowAmount(row, reward.experienceReward->amount, "Main/reward_description_xp");
      ShowIcon(row, spriteId);
      break;
    case RewardKind::Item:
    case RewardKind::LiveOps:
    case RewardKind::IAP:
    case RewardKind::Nothing:
      return false;
  }
  row.view.SetInfoButtonActive(false);
  return true;
}

void RewardUtils::ShowCurrency(const Row& row, const CurrencyRewardSettings& currency,
                               int spriteId) const {
  // Every type but Hard takes the soft term and emoji type; the emoji name still follows the
  // actual type.
  const bool isHard = currency.currencyType == CurrencyType::Hard;
  ShowAmount(row, currency.currencyAmount,
             isHard ? "Main/reward_description_hard" : "Main/reward_description_soft");
  ShowIcon(row, spriteId,
           EmojiInfo::ToEmojiTag(isHard ? EmojiType::Hard : EmojiType::Soft, row.style.emojiSize,
                                 CurrencyInfo::GetEmojiName(MapId::Map0, currency.currencyType)));
}

// Only the simplified form carries the sign, "-7" for instance. The named form hands just the
// amount to the translated term.
void RewardUtils::ShowAmount(const Row& row, int amount, const char* term) const {
  row.view.SetRewardText(row.style.simplifiedText ? row.sign + std::to_string(amount)
                                                  : LocalizedText(texts_, term).Format(amount));
}

// An empty tag means that there is no emoji for this row, so experience and plain items keep their
// sprite even with useEmoji on. The itemId is written in both cases.
void RewardUtils::ShowIcon(const Row& row, int spriteId, const std::string& emojiTag) const {
  row.view.itemId = spriteId;
  if (row.style.useEmoji && !emojiTag.empty()) return row.view.SetEmojiIcon(emojiTag);
  row.view.SetIcon(pictures_.GetById(spriteId));
}
