#pragma once

#include "options/game_global_settings.h"

// What kind an act is can be read from its id.
struct ActManagerUtils {
  using Acts = GameGlobalSettings::Acts;
  // The act of lesson n is this plus n.
  static constexpr int kMainTutorialActId = Acts::MAIN_TUTORIAL_ACT_ID;

  static constexpr int GetSpecialIdPrefix(int actId) { return actId / 1000; }
  static constexpr bool IsMainTutorialAct(int actId) { return actId == kMainTutorialActId; }
  static constexpr bool IsQuestAct(int actId) {
    return GetSpecialIdPrefix(actId) < Acts::SPECIAL_ORDER_ACT_PREFIX ||
           GetSpecialIdPrefix(actId) > Acts::TUTORIAL_ACT_PREFIX;
  }

  static constexpr int GetNewDayActId(int day) { return Acts::NEW_DAY_ACT_PREFIX * 1000 + day; }
  static constexpr int GetDay(int newDayActId) { return newDayActId % 1000; }

  static constexpr int GetSpecialOrderActId(int orderId, bool isOrderCompleted) {
    const int order = orderId - Acts::FIRST_SPECIAL_ORDER_ID;
    return Acts::SPECIAL_ORDER_ACT_PREFIX * 1000 + 2 * order + (isOrderCompleted ? 1 : 0);
  }
};
