/*
 * Switches the parts of an encyclopedia entry on and off for its state, and moves the progress bar
 * and scroll position of the popup.
 */
#include "board_screen/encyclopedia/encyclopedia_views.h"

#include <fmt/core.h>

#include "platform/engine/input/scroll_area.h"

void EncyclopediaItemEntryUIView::Show(bool isClosed, bool hasReward, bool isOpen) {
  // Stopped first, since a clip still playing could go on changing the parts set below.
  animation_->Stop();
  closed_->SetActive(isClosed);
  reward_->GetObject().SetActive(hasReward);
  // During the claim animation both flags are set, so the reward can be seen but not clicked
  // again.
  reward_->SetInteractable(hasReward && !isOpen);
  open_->SetActive(isOpen);
}

void EncyclopediaItemEntryUIView::ActivateRewardState(std::string_view rewardSprite) {
  Show(false, true, false);
  reward_->GetObject().scale = Vec2{1, 1};
  rewardImage_->SetSprite(rewardSprite);
}

void EncyclopediaItemEntryUIView::ActivateClaimedState(std::string_view itemSprite) {
  Show(false, false, true);
  item_->SetSprite(itemSprite);
}

void EncyclopediaItemEntryUIView::ActivateRewardAnimationState() {
  Show(false, true, true);
  animation_->Play("HasCollected");
}

void EncyclopediaUIView::SetProgress(int current, int goal) {
  fillBar_->SetText(fmt::format("{}/{}", current, goal));
  // The casts keep the fraction: 3 of 12 gives 0.25, where whole numbers would give 0.
  glide_->TargetValue = static_cast<float>(current) / static_cast<float>(goal);
  glide_->PlayTween();
}

void EncyclopediaUIView::ScrollToTop() { scroll_->SetNormalizedPosition({0, 1}); }
