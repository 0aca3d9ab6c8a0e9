/*
 * Gives the owner of a reward track direct handles on one stop: the reward, its check, two circles
 * and a bar to either side. The setters write straight to the parts and keep no state of the stop,
 * so the owner has to set each aspect again when the progress changes. Only the tint for a checked
 * reward is stored, and it comes from the template.
 */
#pragma once

#include "ui/view/reward_entry_view.h"
#include "ui/view/widgets/fill_bars.h"

// One stop of a track of rewards, with half the way to each neighbour.
class ProgressTrackElement : public View {
 public:
  using View::View;

  RewardEntryView& Reward() const { return *reward_; }
  Vec2 Position() const { return reward_->Position(); }
  void SetIcon(std::string_view sprite) { reward_->SetIcon(sprite); }
  void SetCheckStatus(bool isChecked);

  void SetLeftBarActive(bool isActive) { leftBar_->GetObject().SetActive(isActive); }
  void SetRightBarActive(bool isActive) { rightBar_->GetObject().SetActive(isActive); }
  void SetLeftBarRatio(float ratio) { leftBar_->SetFillRatio(ratio); }
  void SetRightBarRatio(float ratio) { rightBar_->SetFillRatio(ratio); }

  void SetCircleAsCompleted() { complete_->SetActive(true); }
  void SetCircleAsInProgress() { complete_->SetActive(false); }
  // Leaves the complete circle as it was, while the deselecting call sets both circles.
  void EnableSelectedCircle() { current_->SetActive(true); }
  void EnableDeselectedCircle(bool isComplete);

  void Read(const Attributes& attributes) override;

 private:
  Part<FillBar> leftBar_{*this, "leftBar"};
  Part<FillBar> rightBar_{*this, "rightBar"};
  Part<Object> current_{*this, "circleCurrentStage"};
  Part<Object> complete_{*this, "circleStageComplete"};
  Part<RewardEntryView> reward_{*this, "reward"};
  Part<Object> check_{*this, "check"};
  Color completedColor_ = kWhite;
};
