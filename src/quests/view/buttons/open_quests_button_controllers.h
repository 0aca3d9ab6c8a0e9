/*
 * Two controllers for one kind of button, split by who decides. The one on the map reads quests
 * and progress itself, and follows them once Initialize() has run. The one above the board knows
 * nothing of quests: it passes orders on to its view and reports clicks.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "quests/view/buttons/open_quests_button.h"

class IQuestManagerModel;
class ShownQuestProgress;

// The button on the map.
class OpenQuestsButtonUIController : public BaseHUDButtonController {
 public:
  OpenQuestsButtonUIController(OpenQuestsModel& model, const IQuestManagerModel& quests,
                               const ShownQuestProgress& progress, OpenQuestsButton& view)
      : BaseHUDButtonController(model, view),
        model_(model),
        quests_(quests),
        progress_(progress),
        view_(view) {}

  void Initialize() override;

 private:
  void SyncView();
  void OnClickHandler() override;

  // The base constructor receives the same model; this reference is kept for SetCurrentLocation().
  OpenQuestsModel& model_;
  const IQuestManagerModel& quests_;
  const ShownQuestProgress& progress_;
  Ref<OpenQuestsButton> view_;
  Subscriptions subscriptions_;
};

// The button above the board. The strip of orders decides what it shows, and opens the quests.
class BoardOpenQuestsButtonUIController {
 public:
  BoardOpenQuestsButtonUIController(OpenQuestsButtonOrders& view, ICoroutineRunner& runner);

  void SetProgressBarActive(bool isActive) { view_->SetProgressBarActive(isActive); }
  void SetNotificationActive(bool isActive) { view_->SetNotificationActive(isActive); }
  void SetProgressBarText(int current, int goal) { view_->SetProgressBarText(current, goal); }
  void SetFillBarIcon(std::string_view sprite) { view_->SetFillBarIcon(sprite); }

  void PlayDefaultShowAnimation();
  // Runs the show clip and then the idle clip. PlayDefaultShowAnimation() cancels the pair.
  void PlayCompleteShowAnimation() { animation_.Start(ShowThenIdle(view_)); }
  void PlayCompleteIdleAnimation() { view_->PlayCompleteIdleAnimation(); }

  // Raised with the view's Location(), so a listener need not know the view.
  Event<OpenQuestsButtonLocation> OnClick;

 private:
  // Static, with a Ref of its own: after the wait it touches neither the controller nor a view
  // that is gone.
  static Routine ShowThenIdle(Ref<OpenQuestsButtonOrders> view);

  Ref<OpenQuestsButtonOrders> view_;
  UniqueCoroutine animation_;
  Subscription clicks_;
};
