/*
 * Draws a family's row from a list of steps, one entry to a step, and plays the two animations of
 * a newly found item. Show sets the resting state at once, while the two routines move an entry
 * towards its new state and end with their animation. The caller redraws the row afterwards to
 * settle it.
 */
#include "board_screen/event_boards/family_progression_rewarded_track_view.h"

#include "platform/engine/motion/clip_player.h"
#include "platform/engine/motion/motions.h"
#include "platform/engine/scene/templates.h"

static constexpr double kTrackBarSeconds = 0.4;

void LiveOpsBoardEventProgressEntryView::Show(const FamilyTrackStep& step) {
  unlockedIcon_->SetSprite(step.sprite);
  unlockedIcon_->GetObject().SetActive(!step.isLocked);
  lockedIcon_->SetSprite(step.sprite);
  lockedIcon_->GetObject().SetActive(step.isLocked);
  // The last step of a row comes without a bar, having no item after it.
  progressBarBackground_->GetObject().SetActive(step.hasBar);
  progressBar_->SetFill(step.isBarFull ? 1 : 0);
  key_->SetActive(step.hasKey);
}

void LiveOpsBoardEventProgressEntryView::SetVisuals(std::string_view barSprite,
                                                    std::string_view barBackground,
                                                    Color lockedColor) {
  progressBar_->SetSprite(barSprite);
  progressBarBackground_->SetSprite(barBackground);
  lockedIcon_->SetTint(lockedColor);
}

Routine LiveOpsBoardEventProgressEntryView::TriggerAndWaitFillBarAnimation() {
  const Ref<Image> bar = progressBar_;
  // The getter gives zero, so the fill runs from 0 to 1 whatever the bar showed before. Just x is
  // used; y stays 0.
  const TweenValue fill = {[] { return Vec2{}; }, [bar](Vec2 value) { bar->SetFill(value.x); },
                           bar->GetObject()};
  co_await Service<Motions>().Change(fill, {1, 0}, kTrackBarSeconds);
}

Routine LiveOpsBoardEventProgressEntryView::TriggerAndWaitMilestoneAchievedAnimation() {
  co_await GetObject().Get<ClipPlayer>()->Play();
}

void FamilyProgressionRewardedTrackView::Show(std::span<const FamilyTrackStep> steps) {
  // Entries are added but not removed: after a row of six, a row of four hides entries 4 and 5 and
  // keeps them for later.
  while (entries_.size() < steps.size()) {
    entries_.push_back(Service<Templates>().Create<LiveOpsBoardEventProgressEntryView>(
        "Board/LiveOpsBoardEventProgressEntryView", *container_));
  }
  for (size_t index = 0; index < entries_.size(); ++index) {
    entries_[index]->GetObject().SetActive(index < steps.size());
    if (index < steps.size()) entries_[index]->Show(steps[index]);
  }
  GetObject().SetActive(true);
}
