/*
 * Works out the progress the player can see, which lags behind the model while currency is in
 * flight. It listens to both purses and to the quest model and passes any change on as one event
 * without a value, so listeners ask again.
 */
#include "quests/view/shown_quest_progress.h"

#include "hud/view/persistent_ui_controller.h"
#include "quests/quest_manager.h"

ShownQuestProgress::ShownQuestProgress(const IQuestManagerModel& quests,
                                       PersistentUIController& topBar)
    : quests_(quests),
      coins_(topBar.SoftCurrencyUIController()),
      gems_(topBar.HardCurrencyUIController()) {
  const auto tell = [this] { OnChange.Raise(); };
  subscriptions_ += coins_.OnShown.Subscribe(tell);
  subscriptions_ += gems_.OnShown.Subscribe(tell);
  subscriptions_ += quests.OnAnyRewardAvailableUpdated.Subscribe(tell);
}

int ShownQuestProgress::Current() const {
  const CurrencyQuestTracker* cost = quests_.CurrentQuestTracker();
  if (!cost) return 0;
  const bool isInGems = cost->GetCurrencyType() == CurrencyType::Hard;
  // With 80 coins in the tracker and 30 still flying, the result is 50.
  return cost->Current() - (isInGems ? gems_ : coins_).Underway();
}

bool ShownQuestProgress::IsRewardAvailable() const {
  // The model is asked first; the tracker is read only once a reward is available.
  return quests_.IsCurrentQuestRewardAvailable() &&
         Current() >= quests_.CurrentQuestTracker()->Goal();
}
