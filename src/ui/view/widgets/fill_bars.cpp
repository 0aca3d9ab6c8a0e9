/*
 * Turns an amount into a ratio from 0 to 1 and shows it by resizing the fill part or by cutting
 * its image.
 */
#include "ui/view/widgets/fill_bars.h"

#include <fmt/core.h>

#include <algorithm>

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/templates.h"

void FillBar::Read(const Attributes& attributes) {
  isVertical_ = attributes.Flag("vertical");
  usesImageFill_ = attributes.Flag("imageFill");
}

void FillBar::SetFillRatio(float ratio) {
  // 12 of 10 stays at 1, and so does 5 of 0, which is infinite.
  ratio_ = ratio > 0 ? std::min(ratio, 1.0f) : 0;  // 0 of 0 is empty too
  if (auto* image = fill_->Get<Image>(); image && usesImageFill_) return image->SetFill(ratio_);
  // Reckoned from the full size each time, so calls do not add up: 200 by 34 at 0.3 gives 60 by
  // 34.
  fill_->size = fullSize_ * (isVertical_ ? Vec2{1, ratio_} : Vec2{ratio_, 1});
}

void FillBar::SetFillSprite(std::string_view sprite) {
  if (auto* image = fill_->Get<Image>()) image->SetSprite(sprite);
}

void ContinuousFillBarUI::UpdateSlider(float current, float goal) { SetFillRatio(current / goal); }

void TextContinuousFillBarUI::UpdateSlider(float current, float goal) {
  ContinuousFillBarUI::UpdateSlider(current, goal);
  SetText(fmt::format("{}/{}", current, goal));
}
