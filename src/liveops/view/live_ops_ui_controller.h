#pragma once

#include <vector>

#include "base/coroutine_runner.h"
#include "liveops/live_ops_model.h"
#include "liveops/view/kind_rows.h"
#include "liveops/view/live_ops_ui_view.h"
#include "toolkit/lazy.h"
#include "toolkit/view/manual_state_machine.h"
#include "ui/priority_trigger.h"

class ISoundEffectsModel;
class LiveOpsEndUIController;
class LiveOpsInstructionsUIController;
class LiveOpsPreviewUIController;
class LiveOpsPriorityTriggerManager;

// Shows one event: its badges, and its window in the state that fits its status. The window opens
// when its turn in the popup queue has come, and whenever a badge is tapped.
class LiveOpsUIController : public Referable {
 public:
  LiveOpsUIController(LiveOpsModel& event, const ILazy<Ref<LiveOpsUIView>>& window,
                      LiveOpsPreviewUIController& preview, const LiveOpsScreen& kind,
                      LiveOpsEndUIController& end, const LiveOpsBadgeControllers& badges,
                      LiveOpsInstructionsUIController& instructions,
                      ILiveOpsRewardContainer& rewards, LiveOpsPriorityTriggerManager& queue,
                      const LiveOpsVisualsDatabase& looks, const ILocalizationProvider& texts,
                      ISoundEffectsModel& sounds, ICoroutineRunner& runner);

  void Initialize();
  void Leave();  // the event is over: nothing of it is seen or waited for any more

  const LiveOpsBadgeControllers& Badges() const { return badges_; }

 private:
  bool CanShowWindow() const;
  void StartShowing();
  void HandleStatusChanged();
  void EndIfOver();

  void Open();
  void Build();
  void ShowState();
  BaseLiveOpsStateUIController& StateFor(LiveOpsInstanceStatus status) const;
  bool FinishChange();
  bool CloseIfAsked();
  void ShowCloseRule();
  void HandleClosed();
  Routine EndTurn();

  LiveOpsModel& event_;
  const ILazy<Ref<LiveOpsUIView>>& window_;
  LiveOpsPreviewUIController& preview_;
  const LiveOpsScreen& kind_;
  LiveOpsEndUIController& end_;
  const LiveOpsBadgeControllers& badges_;
  LiveOpsInstructionsUIController& instructions_;
  ILiveOpsRewardContainer& rewards_;
  LiveOpsPriorityTriggerManager& queue_;
  const LiveOpsVisualsDatabase& looks_;
  const ILocalizationProvider& texts_;
  ISoundEffectsModel& sounds_;

  ManualStateMachine<BaseLiveOpsUIState> views_;
  BaseLiveOpsStateUIController* state_ = nullptr;  // null until the window is first needed
  bool isShowing_ = false;                         // it has had something to show
  bool isOver_ = false;
  PriorityTrigger trigger_{PriorityTriggerType::LiveOps};
  PriorityTurn turn_;
  UniqueCoroutine endOfTurn_;
  Subscriptions stateEvents_;
  Subscriptions subscriptions_;
};
