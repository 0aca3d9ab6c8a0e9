/*
 * Paints a button in a named colour and keeps that look in step with whether it can be pressed.
 * Read only stores what the template says, and OnCreated, which needs it, then sets the label and
 * paints. Later calls choose between the stored colour and grey, and ShowColor fetches the skin
 * and text style for either from the shared database.
 */
#include "ui/view/widgets/colored_button_ui.h"

#include <algorithm>

#include "base/error.h"
#include "base/scope.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/localization_provider.h"
#include "toolkit/resources_database.h"

namespace {

// The whole name has to match, capitals included, so a misspelt colour in a template throws while
// it is read.
ButtonColors ButtonColorNamed(std::string_view name) {
  for (const EnumName& color : EnumNames<ButtonColors>::all) {
    if (color.name == name) return static_cast<ButtonColors>(color.value);
  }
  throw FormatError("there is no button colour " + std::string(name));
}

}  // namespace

const ButtonColorDatabaseEntry& ButtonColorDatabase::GetButtonColor(ButtonColors color) const {
  const auto entry = std::ranges::find(buttonColors, color, &ButtonColorDatabaseEntry::key);
  if (entry != buttonColors.end()) return *entry;
  throw InvalidOperationError("there is no button colour " + std::string(NameOf(color)));
}

void ColoredButtonUI::Read(const Attributes& attributes) {
  const std::string_view color = attributes.Text("color", "Green");
  currentColor_ = ButtonColorNamed(color);
  // BlueSmall goes grey as GraySmall, while Blue and GreenLarge go grey as Gray.
  useSmallButtons = color.ends_with("Small");
  label_ = attributes.Text("label");
}

void ColoredButtonUI::OnCreated() {
  Listen(button_->OnClick.Subscribe([this] { OnClick.Raise(); }));
  if (!label_.empty()) SetPriceText(Service<ILocalizationProvider>().GetTranslation(label_));
  // Nothing has painted the button yet. This takes the same way as later changes, so the first
  // look fits the state too.
  SetInteractable(IsInteractable());
}

void ColoredButtonUI::OnEnabled() { Service<Input>().MarkNew(GetObject()); }

void ColoredButtonUI::SetInteractable(bool isInteractable) {
  const bool isOn = isInteractable && !isLocked_;
  button_->SetInteractable(isOn);
  HandleInteractableStateChanged(isOn);
  if (!updateColorOnInteractableStateChanged) return;
  isOn ? RestoreButtonColor() : SetNotInteractableColor();
}

void ColoredButtonUI::SetLocked(bool isLocked) {
  isLocked_ = isLocked;
  // Unlocking switches the button on, even if it was told to be off before or during the lock.
  SetInteractable(!isLocked);
}

void ColoredButtonUI::SetButtonColor(ButtonColors color) {
  currentColor_ = color;
  // Paints at once, even on a button that is off. It is then grey again only after the next call
  // that paints grey.
  ShowColor(color);
}

void ColoredButtonUI::SetNotInteractableColor() {
  ShowColor(useSmallButtons ? ButtonColors::GraySmall : ButtonColors::Gray);
}

void ColoredButtonUI::RestoreButtonColor() {
  // None is not looked up and leaves the present look in place.
  if (currentColor_ != ButtonColors::None) ShowColor(currentColor_);
}

void ColoredButtonUI::SetPriceText(std::string_view text) {
  // The same text again must not mark the button as new.
  if (!text_ || text_->GetText() == text) return;
  text_->SetText(text);
  if (IsEnabled()) Service<Input>().MarkNew(GetObject());  // it may cost more now
}

void ColoredButtonUI::ShowColor(ButtonColors color) {
  const ButtonColorDatabaseEntry& look = Service<ButtonColorDatabase>().GetButtonColor(color);
  background_->SetSkin(look.skin);
  if (text_) text_->SetStyle(look.textStyle);
}

void ButtonBackgroundState::Read(const Attributes& attributes) {
  unlocked_ = attributes.Text("skin");
  locked_ = attributes.Text("lockedSkin");
}

void ButtonBackgroundState::UpdateBackground(bool isInteractable) {
  if (auto* panel = GetObject().Get<Panel>()) panel->SetSkin(isInteractable ? unlocked_ : locked_);
}
