#pragma once

// What kind an act is can be read from its id.
struct ActManagerUtils {
  static constexpr int kMainTutorialActId = 999000;  // the act of lesson n is this plus n

  static constexpr int GetSpecialIdPrefix(int actId) { return actId / 1000; }
  static constexpr bool IsMainTutorialAct(int actId) { return actId == kMainTutorialActId; }
  static constexpr bool IsQuestAct(int actId) {
    return GetSpecialIdPrefix(actId) < 997 || GetSpecialIdPrefix(actId) > 999;
  }

  static constexpr int GetNewDayActId(int day) { return 998000 + day; }
  static constexpr int GetDay(int newDayActId) { return newDayActId % 1000; }

  static constexpr int GetSpecialOrderActId(int orderId, bool isOrderCompleted) {
    return 995400 + 2 * orderId + (isOrderCompleted ? 1 : 0);
  }
};
