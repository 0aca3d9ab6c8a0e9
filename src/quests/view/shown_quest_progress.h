#pragma once

#include "base/event.h"

class IQuestManagerModel;
class PersistentUIController;
class WalletUIController;

// How far the active quest looks: coins count once the purse has counted them, not while they fly.
class ShownQuestProgress {
 public:
  ShownQuestProgress(const IQuestManagerModel& quests, const PersistentUIController& topBar);

  int Current() const;
  bool IsRewardAvailable() const;

  Event<> OnChange;

 private:
  const IQuestManagerModel& quests_;
  const WalletUIController& purse_;
  Subscriptions subscriptions_;
};
