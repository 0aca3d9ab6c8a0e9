/*
 * Fills in the button and the popup of Elbow grease from values that the caller passes. The button
 * keeps whether it is on and which cost it showed last, and works out its colors from that and
 * from whether it can be pressed. The popup switches between its two contents and between the
 * plain and the last-level look.
 */
#include "board_screen/super_charge/super_charge_views.h"

#include <fmt/core.h>

#include <utility>

#include "options/game_global_settings.h"

namespace {

std::string MultiplierText(int energyCost) {
  return fmt::format(GameGlobalSettings::SuperCharge::ENERGY_COST_FORMAT, energyCost);
}

struct GreaseButtonColors {
  const char* skin;
  const char* style;
  float iconOpacity;
};
constexpr GreaseButtonColors kGreaseOff = {"button-blue", "times-blue", 1};
constexpr GreaseButtonColors kGreaseOn = {"button-orange", "times", 1};
constexpr GreaseButtonColors kGreaseLocked = {"button-grey", "times-grey", 0.5f};

}  // namespace

void SuperChargeButtonUIView::SetupButton(int energyCost, std::string_view icon, bool isOn) {
  isOn_ = isOn;
  icon_->SetSprite(icon);
  amount_->SetText(MultiplierText(energyCost));
  ShowColors();
  // The old cost is read and replaced in one step. The first setup finds 0 and plays nothing;
  // going from 1 to 2 plays a clip, and setting 2 again does not.
  const int before = std::exchange(shownCost_, energyCost);
  if (before != 0 && before != energyCost) animation_->Play(isOn ? "Flex" : "Relax");
}

void SuperChargeButtonUIView::SetInteractable(bool isInteractable) {
  button_->SetInteractable(isInteractable);
  ShowColors();
}

// Locked outranks on and off. Both setters end up here, since either one can change the result,
// and isOn_ has to be stored before the call.
void SuperChargeButtonUIView::ShowColors() {
  const GreaseButtonColors& usable = isOn_ ? kGreaseOn : kGreaseOff;
  const GreaseButtonColors& colors = button_->IsInteractable() ? usable : kGreaseLocked;
  background_->SetSkin(colors.skin);
  amount_->SetStyle(colors.style);
  icon_->GetObject().opacity = colors.iconOpacity;
}

void SuperChargePopupUIView::OnCreated() {
  AnimatedCloseableUI::OnCreated();
  Listen(confirmButton_->OnClick.Subscribe([this] { Close(); }));
}

void SuperChargePopupUIView::ChangeState(State state) {
  state_ = state;
  levelUnlocked_->SetActive(state == State::LevelUnlocked);
  levelChoice_->SetActive(state == State::LevelChoice);
}

// Each part is set either way, so a popup that is used again can go back from the last level to a
// plain one.
void SuperChargePopupUIView::SetupMaxLevel(bool isLastLevel, int energyCost) {
  defaultBackground_->SetActive(!isLastLevel);
  maxLevelBackground_->SetActive(isLastLevel);
  maxLevelOrnaments_->SetActive(isLastLevel);
  if (isLastLevel) maxLevelText_->SetText(MultiplierText(energyCost));
}
