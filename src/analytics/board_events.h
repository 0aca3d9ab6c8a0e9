#pragma once

class IAnalyticsManager;

// What is reported of merges, sales and the room on the board.
struct BoardEvents {
  static void MergedItem(IAnalyticsManager& analytics, int id);
  static void SoldItem(IAnalyticsManager& analytics, int id, int coins);
  static void UndoSaleItem(IAnalyticsManager& analytics, int id, int coins);
  static void FreeSlotsBegin(IAnalyticsManager& analytics, int slots);
  static void FreeSlotsEnd(IAnalyticsManager& analytics, int slots, float secondsInGame);
};
