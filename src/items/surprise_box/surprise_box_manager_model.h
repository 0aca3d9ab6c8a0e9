#pragma once

#include <optional>
#include <vector>

#include "board/input/confirmations.h"
#include "ui/toast_notification_type.h"
#include "values/generic_reward_settings.h"

class BoardActions;
class IBoardItemSettingsProvider;
class IRewardManagerModel;

// A present shows what it holds and gives one of these things. Until then it stays on the board.
class SurpriseBoxManagerModel {
 public:
  SurpriseBoxManagerModel(BoardActions& actions, IRewardManagerModel& rewards,
                          const IBoardItemSettingsProvider& catalog)
      : actions_(actions), rewards_(rewards), catalog_(catalog) {}

  bool TryOpen(BoardEntryModel& entry);  // false: it is no present, or has nothing left to give
  void ClearSelectionOfActualSurpriseBox();

  const BoardItemModel* SurpriseBoxItem() const;       // null: none is open, or it is gone
  std::vector<GenericRewardSettings> Rewards() const;  // without what the catalog has lost
  std::optional<int> ChosenReward() const { return chosen_; }
  void Choose(int reward) { chosen_ = reward; }

  bool CanUseSurpriseBox() const;
  [[nodiscard]] bool UseSurpriseBox();  // false: refused, nothing changed

  Event<ToastNotificationType> OnInvalidInputTriggered;
  Event<EntryRef> OnSurpriseBoxOpened;
  Event<GenericRewardSettings> OnRewardCollected;

 private:
  BoardActions& actions_;
  IRewardManagerModel& rewards_;
  const IBoardItemSettingsProvider& catalog_;
  AskedItem box_;
  std::vector<GenericRewardSettings> offer_;
  std::optional<int> chosen_;
};
