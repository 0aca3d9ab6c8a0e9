/*
 * Prepares the full screen feedback and plays its start and end. ShowRewardTiles hands out hidden
 * tiles, which the caller fills through Setup; ShowWait gives the pause between one tile and the
 * next. Tiles are kept for the next feedback and not created anew.
 */
#include "hud/view/feedback/fullscreen_feedback_view.h"

#include <string>

#include "base/scope.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/templates.h"

void FullscreenFeedbackRewardView::Setup(std::string_view sprite, int amount, bool hasPage) {
  itemIcon_->SetSprite(sprite);
  // A single piece has no number: 1 gives an empty text, 5 gives +5.
  amount_->SetText(amount > 1 ? "+" + std::to_string(amount) : "");
  itemInfo_->GetObject().SetActive(hasPage);
}

void FullscreenFeedbackRewardView::Hide() {
  // Stopped first, since a running clip could write the scale again.
  animation_->Stop();
  animation_->GetObject().scale = {};
}

double FullscreenFeedbackRewardView::ShowWait() const {
  constexpr double kShareBeforeNext = 0.4;
  // A show clip of 0.5 seconds gives 0.2, so the next tile can start while this one is still
  // growing.
  return animation_->Length(kShowAnimation) * kShareBeforeNext;
}

std::vector<Ref<FullscreenFeedbackRewardView>> FullscreenFeedbackView::ShowRewardTiles(int count) {
  // Only ever adds: if there are 5 tiles and 3 are wanted, none is created, and the loop below
  // switches the last two off.
  while (std::ssize(rewardViews_) < count) {
    rewardViews_.emplace_back(Service<Templates>().Create<FullscreenFeedbackRewardView>(
        "Hud/FeedbackReward", *rewardContainer_));
  }
  for (int i = 0; i < std::ssize(rewardViews_); ++i) {
    rewardViews_[i]->GetObject().SetActive(i < count);
    rewardViews_[i]->Hide();
  }
  buttonText_->SetTerm(count > 0 ? "Main/level_up_button" : "Generic/generic_ok");
  return {rewardViews_.begin(), rewardViews_.begin() + count};
}

void FullscreenFeedbackView::PlayStartAnimations() {
  Service<Input>().MarkNew();
  // Stopped before the opacity is set, so that a clip from the last showing cannot bring the
  // button back.
  buttonFace_->Stop();
  buttonFace_->GetObject().opacity = 0;
  animation_->Play("Start");
}

Ending FullscreenFeedbackView::PlayHideAnimation() {
  Service<Input>().MarkNew();
  return animation_->Play("LevelUpFeedbackHideAnimation");
}
