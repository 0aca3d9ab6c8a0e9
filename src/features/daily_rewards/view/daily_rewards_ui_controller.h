/*
 * Leads the popup through one turn. Initialize listens to the model, whose OnEnable leads to
 * Enable; this fills the view and waits for a free, lit screen before opening it. Closing the view
 * leads to Disable, which waits for the animations and then reports to the model through
 * HandleClose.
 */
#pragma once

#include "features/daily_rewards/view/monthly_rewards_ui_controller.h"
#include "features/daily_rewards/view/weekly_rewards_ui_controller.h"
#include "toolkit/lazy.h"

class DailyRewardsUIView;
class ICloseableUIManager;
class IFadeToBlackSceneTransition;

// Opens the morning when it has its turn. It can be closed once today's present is taken, and its
// turn lasts until everything has been seen.
class DailyRewardsUIController {
 public:
  DailyRewardsUIController(DailyRewardsModel& model, const ILazy<Ref<DailyRewardsUIView>>& view,
                           WeeklyRewardsUIController& week, MonthlyRewardsUIController& month,
                           const IFadeToBlackSceneTransition& fade,
                           const ICloseableUIManager& screens, ICoroutineRunner& runner)
      : model_(model),
        lazyView_(view),
        week_(week),
        month_(month),
        fade_(fade),
        screens_(screens),
        turn_(runner) {}

  void Initialize();
  void Enable();

 private:
  void SyncView();
  void Disable();
  bool IsCovered() const;
  static Routine OpenInLight(DailyRewardsUIController& self);
  static Routine EndTurn(DailyRewardsUIController& self);

  DailyRewardsModel& model_;
  const ILazy<Ref<DailyRewardsUIView>>& lazyView_;
  WeeklyRewardsUIController& week_;
  MonthlyRewardsUIController& month_;
  const IFadeToBlackSceneTransition& fade_;
  const ICloseableUIManager& screens_;
  // Empty until the first Enable; SyncView does nothing until then.
  Ref<DailyRewardsUIView> view_;
  // Shared by OpenInLight and EndTurn, the two ends of a turn.
  UniqueCoroutine turn_;
  Subscriptions subscriptions_;
};
