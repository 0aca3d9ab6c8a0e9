#pragma once

#include <vector>

#include "items/encyclopedia/encyclopedia_data.h"
#include "items/encyclopedia/encyclopedia_settings.h"

class ActiveBoardChangeNotifier;
class EncyclopediaSettingsProvider;
class IItemDiscoveryTracker;
class IRewardManagerModel;

enum class EncyclopediaEntryState {
  Undiscovered,
  Discovered,  // its reward waits
  Claimed,
};

// The list of the active board. Each item pays once when it has been found; the last one of a
// section pays for the section too, and the last of all for the whole list.
class EncyclopediaModel {
 public:
  using Rewards = std::vector<GenericRewardSettings>;

  EncyclopediaModel(EncyclopediaSettingsProvider& settings, IRewardManagerModel& rewards,
                    const IItemDiscoveryTracker& discovery,
                    const ActiveBoardChangeNotifier& activeBoard);

  void UpdateData(EncyclopediaData& data) { data_ = &data; }
  void Open() { OnOpened.Raise(); }

  bool IsEnabled() const { return settings_.isEnabled && !settings_.sections.empty(); }
  const EncyclopediaSettings& Settings() const { return settings_; }  // empty until a board changes
  int TotalItemCount() const;
  int ClaimedItemCount() const;  // also those that are no longer listed
  bool HasClaimableRewards() const;

  EncyclopediaEntryState StateOf(int itemId) const;
  bool HasClaimedAllItems(const EncyclopediaSectionSettings& section) const;

  bool CanClaim(int section, int itemId) const;
  bool Claim(int section, int itemId);

  Event<> OnOpened;
  Event<> OnUpdate;                                // another list
  Event<int, Rewards> OnRewardClaimed;             // the item, and what it has paid
  Event<int, Rewards> OnAllSectionRewardsClaimed;  // the section
  Event<Rewards> OnFinalRewardsClaimed;

 private:
  void HandleChange();
  const EncyclopediaEntrySettings* Find(int section, int itemId) const;
  void Grant(const Rewards& rewards);

  EncyclopediaSettingsProvider& provider_;
  IRewardManagerModel& rewards_;
  const IItemDiscoveryTracker& discovery_;
  EncyclopediaSettings settings_;
  EncyclopediaData* data_ = nullptr;  // of the loaded board
  Subscriptions subscriptions_;
};
