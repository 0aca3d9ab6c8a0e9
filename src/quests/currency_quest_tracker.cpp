/*
 * Turns wallet changes into progress and completion events, and announces a goal already met when
 * tracking starts.
 */
#include "quests/currency_quest_tracker.h"

#include "economy/wallets/wallets.h"

int CurrencyQuestTracker::Current() const { return wallet_.Current(); }

void CurrencyQuestTracker::StartTracking() {
  tracking_ += wallet_.OnChange.Subscribe([this](int) { EvaluateProgress(); });
  EvaluateProgress();
}

void CurrencyQuestTracker::EvaluateProgress() {
  OnQuestProgress.Raise();
  if (IsComplete()) OnQuestCompleted.Raise();
}
