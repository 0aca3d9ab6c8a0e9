#include "board_screen/panel/info_panel_button.h"

#include "board_screen/panel/info_panel_content.h"

static std::string_view AmountStyle(ButtonColors color) {
  if (color == ButtonColors::BlueSmall) return "action-blue";
  return color == ButtonColors::RedSmall ? "action-red" : "action-green";
}

void InfoPanelButton::Show(const InfoPanelAction& action) {
  SetLoadIconActive(false);
  SetInteractable(true);
  SetButtonColor(action.color);
  OverrideIcon(action.icon);
  SetIconActive(!action.icon.empty());
  SetButtonText(action.label);
  SetTextActive(!action.label.empty());

  price_->SetActive(!action.amount.empty());
  amount_->SetText(action.amount);
  amount_->SetStyle(AmountStyle(action.color));
  currency_->SetSprite(action.currency);
  currency_->GetObject().SetActive(!action.currency.empty());
}
