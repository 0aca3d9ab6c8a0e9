/*
 * Puts what callers hand over into the reward track's screen and its entries. Both classes share
 * two helpers for their icons, which show, hide or change the children that the container already
 * has and never make new ones.
 */
#include "liveops/view/reward_track_view.h"

#include "platform/engine/scene/templates.h"

static void ShowIcons(const Object& icons, int count) {
  // With two children and a count of 1, the first is shown (0 < 1) and the second hidden (1 < 1
  // fails). A count above the number of children shows them all.
  for (int i = 0; const auto& icon : icons.Children()) icon->SetActive(i++ < count);
}

static void SetIcon(const Object& icons, std::string_view sprite, int index) {
  // The index counts from 0 and the child there must carry an Image.
  if (index < std::ssize(icons.Children()))
    icons.Children()[index]->Get<Image>()->SetSprite(sprite);
}

void LiveOpsRewardTrackUIView::Read(const Attributes& attributes) {
  OverlayedCloseableUI::Read(attributes);
  completedBackground_ = attributes.Text("completed");
}

void LiveOpsRewardTrackUIView::SetRewardsActiveByRewardCount(int count) {
  ShowIcons(*rewardIcons_, count);
}

void LiveOpsRewardTrackUIView::SetRewardIcon(std::string_view sprite, int index) {
  SetIcon(*rewardIcons_, sprite, index);
}

void LiveOpsRewardTrackUIView::SetProgressRatio(int current, int goal) {
  progressFillbar_->UpdateSlider(static_cast<float>(current), static_cast<float>(goal));
}

void LiveOpsRewardTrackUIView::SetEventEndedState(bool hasCompletedAllQuests) {
  ShowEnded(true);
  // With quests left open the bar keeps the skin it has.
  if (hasCompletedAllQuests)
    progressFillbar_->GetObject().Get<Panel>()->SetSkin(completedBackground_);
}

void LiveOpsRewardTrackUIView::ShowEnded(bool isOver) {
  timerContainer_->SetActive(!isOver);
  participateButton_->GetObject().SetActive(!isOver);
  eventEndedTextContainer_->SetActive(isOver);
}

void LiveOpsPointsEntryUIView::SetRewardsActiveByRewardCount(int count) {
  ShowIcons(*rewardIcons_, count);
}

void LiveOpsPointsEntryUIView::SetRewardIcon(std::string_view sprite, int index) {
  SetIcon(*rewardIcons_, sprite, index);
}
