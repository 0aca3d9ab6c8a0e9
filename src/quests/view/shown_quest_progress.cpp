#include "quests/view/shown_quest_progress.h"

#include "hud/view/persistent_ui_controller.h"
#include "quests/quest_manager.h"

ShownQuestProgress::ShownQuestProgress(const IQuestManagerModel& quests,
                                       const PersistentUIController& topBar)
    : quests_(quests), purse_(topBar.SoftCurrencyUIController()) {
  const auto tell = [this](const auto&...) { OnChange.Raise(); };
  subscriptions_ += purse_.OnShown.Subscribe(tell);
  subscriptions_ += quests.OnQuestProgress.Subscribe(tell);
  subscriptions_ += quests.OnAnyRewardAvailableUpdated.Subscribe(tell);
}

int ShownQuestProgress::Current() const {
  const CurrencyQuestTracker* cost = quests_.CurrentQuestTracker();
  if (!cost) return 0;
  const bool isInGems = cost->GetCurrencyType() == CurrencyType::Hard;
  return cost->Current() - (isInGems ? 0 : purse_.Underway());
}

bool ShownQuestProgress::IsRewardAvailable() const {
  return quests_.IsCurrentQuestRewardAvailable() &&
         Current() >= quests_.CurrentQuestTracker()->Goal();
}
