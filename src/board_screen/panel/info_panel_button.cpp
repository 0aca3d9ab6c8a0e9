/*
 * Fills a panel button from an action, hides the parts that are empty, and tells the input service
 * when the button offers something else than before.
 */
#include "board_screen/panel/info_panel_button.h"

#include <fmt/core.h>

#include <utility>

#include "base/scope.h"
#include "board_screen/panel/info_panel_content.h"
#include "platform/engine/input/input.h"

static std::string_view AmountStyle(ButtonColors color) {
  if (color == ButtonColors::BlueSmall) return "action-blue";
  return color == ButtonColors::RedSmall ? "action-red" : "action-green";
}

void InfoPanelButton::Show(const InfoPanelAction& action, std::string_view item) {
  SetLoadIconActive(false);
  SetInteractable(true);
  SetButtonColor(action.color);
  GetButton().SetCosts(action.costs);
  OverrideIcon(action.icon);
  SetIconActive(!action.icon.empty());
  text_->SetText(action.label);
  SetTextActive(!action.label.empty());

  price_->SetActive(!action.amount.empty());
  amount_->SetText(action.amount);
  amount_->SetStyle(AmountStyle(action.color));
  currency_->SetSprite(action.currency);
  currency_->GetObject().SetActive(!action.currency.empty());

  // Four strings make up the offer. A price that falls from 12 to 11 marks the button as new,
  // while a refresh with the same four does not; color, currency and the action's function are not
  // compared.
  std::string offer = fmt::format("{}\n{}\n{}\n{}", item, action.icon, action.label, action.amount);
  if (offer == offer_) return;
  offer_ = std::move(offer);
  Service<Input>().MarkNew(GetObject());
}
