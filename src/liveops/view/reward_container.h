/*
 * Declares the balloon that lists rewards, the blocker that catches the tap which ends it, and the
 * controller that shows and hides both together. The controller reaches the two views through lazy
 * values and does not touch them in its constructor.
 */
#pragma once

#include <vector>

#include "liveops/view/reward_element.h"
#include "liveops/view/state.h"
#include "toolkit/lazy.h"

// The tip of the balloon is its place.
class LiveOpsRewardContainerUIView : public View {
 public:
  using View::View;

  Object& RewardsContainer() const { return *rewardsContainer_; }

  // Asks for updates, since the balloon is kept on the screen in LateUpdate.
  void OnCreated() override { SetUpdating(true); }
  void LateUpdate() override;

 private:
  Part<Object> rewardsContainer_{*this, "rewardsContainer"};
};

// Takes the next tap, wherever it is.
class LiveOpsRaycastBlocker : public View {
 public:
  using View::View;

  const Event<>& OnClick() const { return button_->OnClick; }

 private:
  Part<Button> button_{*this, "button"};
};

class LiveOpsRewardContainerUIController : public ILiveOpsRewardContainer {
 public:
  LiveOpsRewardContainerUIController(const ILazy<Ref<LiveOpsRewardContainerUIView>>& view,
                                     const ILazy<Ref<LiveOpsRaycastBlocker>>& blocker,
                                     const LiveOpsRewardPictures& pictures)
      : view_(view), blocker_(blocker), pictures_(pictures) {}

  void Enable(const std::vector<GenericRewardSettings>& rewards, Object& pivot) override;
  void Disable() override;
  void Setup(Object& pivot) override;
  const std::vector<GenericRewardSettings>& CurrentRewards() const override { return rewards_; }

 private:
  void SyncView();

  const ILazy<Ref<LiveOpsRewardContainerUIView>>& view_;
  const ILazy<Ref<LiveOpsRaycastBlocker>>& blocker_;
  const LiveOpsRewardPictures& pictures_;
  // A copy of what Enable was given. Disable leaves it, so CurrentRewards still answers after the
  // balloon is gone.
  std::vector<GenericRewardSettings> rewards_;
  // As many as the longest list shown so far; SyncView hides those that the present list does not
  // need.
  std::vector<Ref<RewardElementUIView>> elements_;
  // While it is shown.
  Subscription taps_;
  // Set and cancelled together with taps_, which alone is asked whether the balloon is shown.
  Subscription backKey_;
};
