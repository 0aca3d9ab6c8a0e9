/*
 * Keeps the quest button and the special order button in step with their models while the bar is
 * open. Enable subscribes and draws the quest button at once; Disable ends the subscriptions. A
 * new quest or a change in whether a reward is ready goes through EvaluateQuestListButton, which
 * picks the look and the animation, while a mere change of numbers only renews text and icon. The
 * special button is drawn when EvaluateSpecialOrdersButton is called.
 */
#include "orders/view/order_bar_buttons.h"

#include "orders/special/special_order_manager_model.h"
#include "orders/special/special_orders_notifier_model.h"
#include "orders/view/order_manager_view.h"
#include "orders/view/order_portraits.h"
#include "quests/quest_manager.h"
#include "quests/view/shown_quest_progress.h"
#include "ui/view/currency_database.h"

OrderBarButtons::OrderBarButtons(OrderManagerView& view, const IQuestManagerModel& quests,
                                 ShownQuestProgress& progress, OpenQuestsModel& openQuests,
                                 const CurrencyDatabase& currencies,
                                 const SpecialOrderManagerModel& specialOrders,
                                 SpecialOrdersNotifierModel& notifier,
                                 const OrderPortraits& portraits, ICoroutineRunner& runner)
    : view_(view),
      quests_(quests),
      progress_(progress),
      openQuests_(openQuests),
      currencies_(currencies),
      specialOrders_(specialOrders),
      notifier_(notifier),
      portraits_(portraits),
      questsButton_(view.QuestsButton(), runner) {}

void OrderBarButtons::Enable() {
  // A second Enable without a Disable between must not leave each listener there twice.
  whileOpen_.Drop();
  whileOpen_ += quests_.OnActiveQuestUpdated.Subscribe([this] { EvaluateQuestListButton(false); });
  whileOpen_ += progress_.OnChange.Subscribe([this] {
    // Compared with what the button shows now, so the animation plays when the reward appears or
    // goes, and not with every step of progress.
    if (progress_.IsRewardAvailable() != isRewardAvailable_) return EvaluateQuestListButton(true);
    ShowQuestProgress();
  });
  // Progress made while a reward is ready plays the complete animation again, if the reward is
  // still there.
  whileOpen_ += quests_.OnQuestProgress.Subscribe([this](int) {
    if (isRewardAvailable_) EvaluateQuestListButton(true);
  });
  whileOpen_ += questsButton_.OnClick.Subscribe([this](OpenQuestsButtonLocation location) {
    openQuests_.SetCurrentLocation(location);
    openQuests_.Open();
  });
  whileOpen_ += view_.SpecialButton().OnClick.Subscribe([this] {
    // The id is looked up at the click. If no special order is pending by then, the click does
    // nothing.
    if (const auto id = specialOrders_.PendingSpecialOrderId()) notifier_.NotifyButtonClick(*id);
  });
  EvaluateQuestListButton(true);
}

void OrderBarButtons::Disable() {
  whileOpen_.Drop();
  view_.SpecialButton().Hide();
}

void OrderBarButtons::EvaluateSpecialOrdersButton() {
  // The portrait is taken from the active order, so the case without a pending one has to leave
  // first.
  if (!specialOrders_.HasPendingSpecialOrder()) return view_.SpecialButton().Hide();
  view_.SpecialButton().Show(portraits_.SpriteOf(*specialOrders_.GetActiveSpecialOrder()));
}

void OrderBarButtons::EvaluateQuestListButton(bool playsShowAnimation) {
  // Stored before drawing, because the listeners in Enable compare with it.
  isRewardAvailable_ = progress_.IsRewardAvailable();
  const CurrencyQuestTracker* cost = quests_.CurrentQuestTracker();
  // Bar and notification exclude each other: a ready reward hides the bar, even if the quest has a
  // cost.
  questsButton_.SetProgressBarActive(cost && !isRewardAvailable_);
  questsButton_.SetNotificationActive(isRewardAvailable_);
  ShowQuestProgress();

  // Without a reward and without the show animation nothing is played, whereas a ready reward goes
  // to its idle animation.
  if (!isRewardAvailable_) {
    if (playsShowAnimation) questsButton_.PlayDefaultShowAnimation();
  } else if (playsShowAnimation) {
    questsButton_.PlayCompleteShowAnimation();
  } else {
    questsButton_.PlayCompleteIdleAnimation();
  }
}

void OrderBarButtons::ShowQuestProgress() {
  const CurrencyQuestTracker* cost = quests_.CurrentQuestTracker();
  // Without a tracker the goal is given as 0, and the icon stays as it was.
  questsButton_.SetProgressBarText(progress_.Current(), cost ? cost->Goal() : 0);
  if (!cost) return;
  questsButton_.SetFillBarIcon(currencies_.Get(MapId::Map0, cost->GetCurrencyType()).emojiIcon);
}
