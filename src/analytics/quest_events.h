/*
 * Offers static functions that each take the analytics manager to report through, so a caller
 * needs no QuestEvents object and nothing is kept here between two reports.
 */
#pragma once

// Declared by name only, which is enough because the manager is taken by reference; a file that
// creates or calls a manager itself has to include its full definition.
class IAnalyticsManager;

// What is reported of quests, and of the looks that the player chooses for their places.
struct QuestEvents {
  static void QuestCompleted(IAnalyticsManager& analytics, int questUid, int questId, int total);
  static void QuestProgression(IAnalyticsManager& analytics, int questId);
  static void TotalQuestsCompleted(IAnalyticsManager& analytics, int count);

  static void DailyQuestsReceived(IAnalyticsManager& analytics, int cycle);
  static void DailyQuestCompleted(IAnalyticsManager& analytics, int completedQuests, int id,
                                  int cycle);
  static void AllDailyQuestsCompleted(IAnalyticsManager& analytics, int cycle);

  static void RedoCustomizationOpen(IAnalyticsManager& analytics, int actId);
  static void RedoCustomizationSelectionChange(IAnalyticsManager& analytics, int option, int actId,
                                               bool isPremium);
  static void PremiumCustomizationBuy(IAnalyticsManager& analytics, int option, int actId);
  static void CustomizationOptionChosen(IAnalyticsManager& analytics, int option, int actId,
                                        int timesChanged);
};
