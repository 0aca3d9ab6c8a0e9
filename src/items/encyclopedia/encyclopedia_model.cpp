/*
 * Keeps the item list of the active board and pays for finds on it. A change of board, or the end
 * of the active list, makes HandleChange copy the provider's list and tell the listeners. An
 * entry's state is worked out on demand from the claimed ids and the discovery tracker, so it is
 * not stored. Claim marks the item first, then works out which larger rewards are due, pays, and
 * raises the events last.
 */
#include "items/encyclopedia/encyclopedia_model.h"

#include <algorithm>

#include "base/log.h"
#include "board/active_board.h"
#include "board/discovery/item_discovery_tracker.h"
#include "economy/rewards/reward_manager.h"
#include "items/encyclopedia/encyclopedia_settings_provider.h"

EncyclopediaModel::EncyclopediaModel(EncyclopediaSettingsProvider& settings,
                                     IRewardManagerModel& rewards,
                                     const IItemDiscoveryTracker& discovery,
                                     const ActiveBoardChangeNotifier& activeBoard)
    : provider_(settings), rewards_(rewards), discovery_(discovery) {
  subscriptions_ += activeBoard.OnChange.Subscribe([this] { HandleChange(); });
  subscriptions_ += provider_.OnActiveEnded.Subscribe([this] { HandleChange(); });
}

void EncyclopediaModel::HandleChange() {
  settings_ = provider_.Active();
  for (EncyclopediaSectionSettings& section : settings_.sections) {
    // Only the model's own copy is trimmed. A section can end up without entries and still stays
    // in the list.
    std::erase_if(section.entries, [](const EncyclopediaEntrySettings& entry) {
      if (!entry.rewards.empty()) return false;
      LogError("Item {} of the encyclopedia has no reward and is left out.", entry.itemId);
      return true;
    });
  }
  OnUpdate.Raise();
}

int EncyclopediaModel::TotalItemCount() const {
  size_t count = 0;
  for (const auto& section : settings_.sections) count += section.entries.size();
  return static_cast<int>(count);
}

int EncyclopediaModel::ClaimedItemCount() const {
  return data_ ? static_cast<int>(data_->claimedItems.size()) : 0;
}

EncyclopediaEntryState EncyclopediaModel::StateOf(int itemId) const {
  // Claimed is looked up first, because a claimed item is normally still unlocked and would
  // otherwise pay again.
  if (data_ && data_->claimedItems.Contains(itemId)) return EncyclopediaEntryState::Claimed;
  return discovery_.HasItemBeenUnlocked(itemId) ? EncyclopediaEntryState::Discovered
                                                : EncyclopediaEntryState::Undiscovered;
}

bool EncyclopediaModel::HasClaimableRewards() const {
  return std::ranges::any_of(settings_.sections, [this](const auto& section) {
    return std::ranges::any_of(section.entries, [this](const auto& entry) {
      return StateOf(entry.itemId) == EncyclopediaEntryState::Discovered;
    });
  });
}

bool EncyclopediaModel::HasClaimedAllItems(const EncyclopediaSectionSettings& section) const {
  // A section without entries counts as complete, so it does not hold up the final reward.
  return std::ranges::all_of(section.entries, [this](const auto& entry) {
    return StateOf(entry.itemId) == EncyclopediaEntryState::Claimed;
  });
}

const EncyclopediaEntrySettings* EncyclopediaModel::Find(int section, int itemId) const {
  // The index comes from the caller and may belong to a list that has since been replaced, so it
  // is checked against this one.
  if (section < 0 || section >= std::ssize(settings_.sections)) return nullptr;
  const auto& entries = settings_.sections[section].entries;
  const auto found = std::ranges::find(entries, itemId, &EncyclopediaEntrySettings::itemId);
  return found == entries.end() ? nullptr : &*found;
}

bool EncyclopediaModel::CanClaim(int section, int itemId) const {
  return data_ && Find(section, itemId) && StateOf(itemId) == EncyclopediaEntryState::Discovered;
}

bool EncyclopediaModel::Claim(int sectionIndex, int itemId) {
  if (!CanClaim(sectionIndex, itemId)) {
    // Only a repeated claim is logged; an item that is undiscovered, unlisted or without loaded
    // data is refused silently.
    if (StateOf(itemId) == EncyclopediaEntryState::Claimed) {
      LogError("Encyclopedia item {} already claimed.", itemId);
    }
    return false;
  }
  // These are copies, because a handler that changes the board replaces settings_ while rewards
  // are still being paid and told. CanClaim has shown that Find is not null.
  const Rewards rewards = Find(sectionIndex, itemId)->rewards;
  const EncyclopediaSectionSettings section = settings_.sections[sectionIndex];
  // Marked before the checks below, so that the last item counts. With two of three entries
  // claimed, the third makes the section complete here.
  data_->claimedItems.Add(itemId);
  const bool isSectionDone = section.rewards && HasClaimedAllItems(section);
  const std::optional<Rewards> final = settings_.rewards;
  const bool isListDone =
      final && std::ranges::all_of(settings_.sections,
                                   [this](const auto& each) { return HasClaimedAllItems(each); });

  // Everything is granted before the first event, so listeners find all rewards of this claim
  // already paid.
  Grant(rewards);
  if (isSectionDone) Grant(*section.rewards);
  if (isListDone) Grant(*final);
  OnRewardClaimed.Raise(itemId, rewards);
  if (isSectionDone) OnAllSectionRewardsClaimed.Raise(sectionIndex, *section.rewards);
  if (isListDone) OnFinalRewardsClaimed.Raise(*final);
  return true;
}

void EncyclopediaModel::Grant(const Rewards& rewards) {
  rewards_.GrantRewards(rewards, false, RewardType::Encyclopedia, RewardSource::Encyclopedia);
}
