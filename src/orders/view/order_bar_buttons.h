/*
 * Ties the two buttons of the order bar to the quests and special orders behind them. Its
 * listeners live between Enable and Disable, and it keeps references to what it is given, all of
 * which must outlive it.
 */
#pragma once

#include "quests/view/buttons/open_quests_button_controllers.h"

class OrderManagerView;
class OrderPortraits;
class ShownQuestProgress;
class SpecialOrderManagerModel;
class SpecialOrdersNotifierModel;
struct CurrencyDatabase;

// The two buttons of the order bar: that of the quests, and that of a special order that waits.
class OrderBarButtons {
 public:
  OrderBarButtons(OrderManagerView& view, const IQuestManagerModel& quests,
                  ShownQuestProgress& progress, OpenQuestsModel& openQuests,
                  const CurrencyDatabase& currencies, const SpecialOrderManagerModel& specialOrders,
                  SpecialOrdersNotifierModel& notifier, const OrderPortraits& portraits,
                  ICoroutineRunner& runner);

  void Enable();
  void Disable();
  // No listener here follows the special orders, so the owner has to call this when they change.
  void EvaluateSpecialOrdersButton();

 private:
  // True plays the animation with which the button appears.
  void EvaluateQuestListButton(bool playsShowAnimation);
  void ShowQuestProgress();

  OrderManagerView& view_;
  const IQuestManagerModel& quests_;
  ShownQuestProgress& progress_;
  OpenQuestsModel& openQuests_;
  const CurrencyDatabase& currencies_;
  const SpecialOrderManagerModel& specialOrders_;
  SpecialOrdersNotifierModel& notifier_;
  const OrderPortraits& portraits_;
  BoardOpenQuestsButtonUIController questsButton_;
  bool isRewardAvailable_ = false;  // as the button shows it
  // Comes last so that it is destroyed first, while the members that its listeners use still
  // exist.
  Subscriptions whileOpen_;
};
