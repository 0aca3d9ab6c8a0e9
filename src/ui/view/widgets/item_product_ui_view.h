#pragma once

#include "ui/view/reward_entry_view.h"

// One reward as a tile: a row that can also be marked as claimed.
class ItemProductUIView : public RewardEntryView {
 public:
  using RewardEntryView::RewardEntryView;

  void SetClaimedStatus(bool isClaimed) {
    if (checkMark_) checkMark_->SetActive(isClaimed);
    if (visual_) visual_->opacity = isClaimed ? 0.5f : 1;
  }

 private:
  OptionalPart<Object> checkMark_{*this, "claimedCheckMark"};
  OptionalPart<Object> visual_{*this, "visual"};
};
