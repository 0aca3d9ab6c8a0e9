/*
 * Adds costs to the coloured button: an ad button whose icon can spin, a currency button with a
 * price and a cooldown, and a pair that shows one of them but switches and locks both. The spinner
 * lives in Update, which SetLoadIconActive turns on and off. The cooldown is a coroutine on a
 * shared runner, so it goes on while the button is hidden.
 */
#include "ui/view/widgets/cost_buttons.h"

#include <cmath>

#include "base/scope.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"

void AdButtonUI::Read(const Attributes& attributes) {
  ColoredButtonUI::Read(attributes);
  defaultIcon_ = attributes.Text("defaultIcon", "ad");
  loadIcon_ = attributes.Text("loadIcon", "spinner");
}

void AdButtonUI::SetLoadIconActive(bool isLoading) {
  if (!icon_) return;
  icon_->SetSprite(isLoading ? loadIcon_ : defaultIcon_);
  // Otherwise the default picture would stay tilted at the angle where the spinner stopped.
  if (!isLoading) icon_->GetObject().angle = 0;
  SetUpdating(isLoading);
}

void AdButtonUI::Update() {
  constexpr float kDegreesPerFrame = 5;
  float& angle = icon_->GetObject().angle;
  // It turns by frames and not by time: 72 frames make a full round, and 355 + 5 wraps to 0.
  angle = std::fmod(angle + kDegreesPerFrame, 360.0f);
}

void AdButtonUI::OverrideIcon(std::string_view sprite) {
  if (icon_) icon_->SetSprite(sprite);
}

void AdButtonUI::SetIconActive(bool isActive) {
  if (icon_) icon_->GetObject().SetActive(isActive);
}

void AdButtonUI::SetTextActive(bool isActive) {
  if (text_) text_->GetObject().SetActive(isActive);
}

void CurrencyButtonUI::SetPrice(std::string_view text, bool isFree) {
  GetButton().SetCosts(!isFree);
  // During a cooldown this shows only until the coroutine paints grey again, but it is the colour
  // that comes back at the end.
  SetButtonColor(isFree ? ButtonColors::Blue : ButtonColors::Green);
  SetPriceText(text);
}

// It runs beside the button: one that is hidden meanwhile must come back switched on.
void CurrencyButtonUI::EnterCooldown(float seconds) {
  if (!IsEnabled()) return;
  SetInteractable(false);
  cooldown_.Setup(Service<ICoroutineRunner>());
  cooldown_.Start(CoolDown(this, seconds));
}

Routine CurrencyButtonUI::CoolDown(Ref<CurrencyButtonUI> self, float seconds) {
  const FrameClock& clock = self->GetStage().Clock();
  const double end = clock.Time() + seconds;
  // The button may be destroyed during a wait, so self is asked again before each use of it.
  while (self && clock.Time() < end) {
    self->SetNotInteractableColor();  // a new price brings its colour
    co_await NextFrame();
  }
  if (!self) co_return;
  self->RestoreButtonColor();
  // A button that was locked meanwhile stays off, and this call turns it grey again after the
  // restore above.
  self->SetInteractable(true);
}

bool DynamicCostButtonUI::IsInteractable() const {
  // Both have to be on, although only one of them is shown.
  return currencyButton_->IsInteractable() && adButton_->IsInteractable();
}

void DynamicCostButtonUI::SetInteractable(bool isInteractable) {
  currencyButton_->SetInteractable(isInteractable);
  adButton_->SetInteractable(isInteractable);
}

void DynamicCostButtonUI::SetLocked(bool isLocked) {
  currencyButton_->SetLocked(isLocked);
  adButton_->SetLocked(isLocked);
}

void DynamicCostButtonUI::ShowAdButton(bool showsAd) {
  adButton_->GetObject().SetActive(showsAd);
  currencyButton_->GetObject().SetActive(!showsAd);
}
