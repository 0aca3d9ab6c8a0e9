/*
 * Shows a balloon of rewards at a pivot and hides it on the next tap or press of the back key.
 * Enable stores the rewards, subscribes, fills the elements and only then shows blocker and
 * balloon; Disable takes this back. An active taps_ is the one sign that the balloon is shown, and
 * Enable, Disable and Setup all go by it.
 */
#include "liveops/view/reward_container.h"

#include "platform/engine/input/input.h"
#include "platform/engine/scene/templates.h"
#include "ui/view/balloon.h"

void LiveOpsRewardContainerUIView::LateUpdate() {
  KeepBalloonOnScreen(GetObject(), *rewardsContainer_);
}

// While it is shown, others wait: the first tap stands for what it was meant for.
void LiveOpsRewardContainerUIController::Enable(const std::vector<GenericRewardSettings>& rewards,
                                                Object& pivot) {
  if (taps_.IsActive()) return;
  rewards_ = rewards;
  taps_ = blocker_.Value()->OnClick().Subscribe([this] { Disable(); });
  backKey_ = blocker_.Value()->Service<Input>().OnBack.Subscribe([this] { Disable(); });
  SyncView();
  blocker_.Value()->GetObject().SetActive(true);
  view_.Value()->GetObject().SetActive(true);
  // Has to come after taps_ is set, because Setup does nothing while that is inactive.
  Setup(pivot);
}

void LiveOpsRewardContainerUIController::Disable() {
  if (!taps_.IsActive()) return;
  // This runs inside the callback of one of the two subscriptions when a tap or the back key
  // brought it here.
  taps_.Cancel();
  backKey_.Cancel();
  blocker_.Value()->GetObject().SetActive(false);
  view_.Value()->GetObject().SetActive(false);
}

void LiveOpsRewardContainerUIController::Setup(Object& pivot) {
  if (taps_.IsActive()) view_.Value()->GetObject().SetWorldCenter(pivot.WorldCenter());
}

void LiveOpsRewardContainerUIController::SyncView() {
  Object& container = view_.Value()->RewardsContainer();
  // Elements are added but never removed. After three rewards, a call with one keeps all three
  // elements, fills the first and hides the other two.
  while (elements_.size() < rewards_.size()) {
    elements_.push_back(container.GetScope().Get<Templates>().Create<RewardElementUIView>(
        "LiveOps/RewardElementUIView", container));
  }
  for (size_t i = 0; i < elements_.size(); ++i) {
    const bool isShown = i < rewards_.size();
    elements_[i]->GetObject().SetActive(isShown);
    if (!isShown) continue;
    elements_[i]->Setup(pictures_.SpriteOf(rewards_[i]), rewards_[i].GetQuantityString());
  }
}
