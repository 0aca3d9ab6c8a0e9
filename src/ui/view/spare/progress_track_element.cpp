/*
 * Switches the marks of one stop on and off and tints its reward, white while unchecked and in the
 * template's colour once checked.
 */
#include "ui/view/spare/progress_track_element.h"

#include "platform/engine/scene/templates.h"

void ProgressTrackElement::Read(const Attributes& attributes) {
  completedColor_ = attributes.GetColor("completedColor");
}

void ProgressTrackElement::SetCheckStatus(bool isChecked) {
  reward_->Icon().SetTint(isChecked ? completedColor_ : kWhite);
  check_->SetActive(isChecked);
}

void ProgressTrackElement::EnableDeselectedCircle(bool isComplete) {
  current_->SetActive(false);
  complete_->SetActive(isComplete);
}
