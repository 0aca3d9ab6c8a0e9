/*
 * Fills the marks and the bar of the month, reusing marks once they are made.
 */
#include "features/daily_rewards/view/monthly_days_ui_view.h"

#include "base/scope.h"
#include "platform/engine/scene/templates.h"

void BaseMonthlyDayElementState::SetupItemIcon(std::string_view upper, std::string_view lower) {
  upperIcon_->SetSprite(upper);
  lowerIcon_->SetSprite(lower);
}

void MonthlyDayElementLockedState::SetSecret(bool isSecret) {
  lowerIcon_->SetActive(!isSecret);
  secret_->SetActive(isSecret);
}

const std::vector<Ref<MonthlyDayElementUIView>>& MonthlyDaysUIView::Marks(int count) {
  while (std::ssize(marks_) < count) {
    marks_.emplace_back(Service<Templates>().Create<MonthlyDayElementUIView>(
        "DailyRewards/MonthlyDayElementUIView", *marksContainer_));
  }
  // Surplus marks are hidden and kept: with 5 made and 3 wanted, the last two are switched off.
  for (int i = 0; i < std::ssize(marks_); ++i) marks_[i]->GetObject().SetActive(i < count);
  return marks_;
}

void MonthlyDaysUIView::SetProgress(int days, int lastDay) {
  fillBar_->SetText(std::to_string(days));
  // 7 of 28 days give 0.25. lastDay must not be 0.
  const float ratio = static_cast<float>(days) / static_cast<float>(lastDay);
  glide_->StopTween();
  // An unseen bar, or one that falls back for a new month, jumps to its value.
  if (!GetObject().IsActiveInHierarchy() || ratio < fillBar_->CurrentValue()) {
    return fillBar_->UpdateSlider(ratio);
  }
  glide_->TargetValue = ratio;
  glide_->PlayTween();
}
