/*
 * Drives the looks of the top bar's pills: taps, shine and enabled state for all of them, with
 * extras for energy and level. A pill without a button or a plus button skips the steps for it.
 */
#include "hud/view/top_bar_element_view.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

void TopBarElementView::OnCreated() {
  if (button_) Listen(button_->OnClick.Subscribe([this] { OnClick.Raise(); }));
}

void TopBarElementView::SetInteractable(bool isInteractable) {
  if (button_) button_->SetInteractable(isInteractable);
  if (!plusButton_) return;
  plusButton_->UpdateBackground(isInteractable);
  plusButton_->GetObject().Children().front()->opacity = isInteractable ? 1 : 0.45f;
}

void TopBarElementView::PlayShineAnimation() {
  shine_->GetObject().SetActive(true);
  shine_->Play("FillbarContinuousShine");
}

void TopBarElementView::StopShineAnimation() { shine_->GetObject().SetActive(false); }

void EnergyView::SetMaximum(int maximum) { maximum_->SetText(fmt::format("/{}", maximum)); }

void EnergyView::SetExtraBarsActive(bool isActive) {
  pill_->SetSkin(isActive ? "pill-plenty" : "pill");
}

void EnergyView::SetInfiniteEnergyActive(bool isActive) {
  amount_->SetActive(!isActive);
  Icon().GetObject().SetActive(!isActive);
  tea_->SetActive(isActive);
  timer_->SetStyle(isActive ? "countdown-big" : "countdown");
}

// The least that is seen is a dot.
void LevelView::SetExperienceRatio(float ratio) {
  for (const Bar* bar : {&bar_, &lowBar_}) {
    bar->fill->SetActive(ratio > 0);
    // Runs from the fill's own height to its full width: a height of 10 and a width of 110 give 60
    // at a ratio of 0.5. Ratios above 1 stay at the full width.
    bar->fill->size.x = Lerp(bar->fill->size.y, bar->fullWidth, std::clamp(ratio, 0.0f, 1.0f));
  }
}

void LevelView::SetNarrow(bool isNarrow) {
  // The exchange stores the new state and yields the old one, so a clip plays only on a change.
  if (std::exchange(isNarrow_, isNarrow) != isNarrow) shape_->Play(isNarrow ? "Narrow" : "Wide");
}
