#pragma once

#include "base/event.h"

class IQuestManagerModel;
class PersistentUIController;
class WalletUIController;

// How far the active quest looks: coins and gems count once the purse has counted them, not while
// they fly.
class ShownQuestProgress {
 public:
  ShownQuestProgress(const IQuestManagerModel& quests, PersistentUIController& topBar);

  int Current() const;
  bool IsRewardAvailable() const;

  Event<> OnChange;

 private:
  const IQuestManagerModel& quests_;
  const WalletUIController& coins_;
  const WalletUIController& gems_;
  Subscriptions subscriptions_;
};
