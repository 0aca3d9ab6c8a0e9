/*
 * Gives the energy popup's controller typed access to the parts it fills and listens to: an offer
 * paid with currency and an offer paid with an ad, each with its own amount and button, and a slot
 * for a ticket.
 */
#pragma once

#include "ui/view/popup_ui.h"
#include "ui/view/widgets/cost_buttons.h"

// One offer of the energy popup: so much energy for this button.
class EnergyOptionView : public View {
 public:
  using View::View;

  void SetActive(bool isActive) { GetObject().SetActive(isActive); }
  void SetAmount(int energy) { amount_->SetText(std::to_string(energy)); }

 private:
  Part<Text> amount_{*this, "amount"};
};

class EnergyRecoveryUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  std::string UIId() const override { return "energy-recovery"; }
  bool CloseEverythingOnTop() const override { return false; }

  EnergyOptionView& CurrencyOption() const { return *currencyOption_; }
  EnergyOptionView& AdOption() const { return *adOption_; }
  CurrencyButtonUI& CurrencyButton() const { return *currencyButton_; }
  AdButtonUI& AdButton() const { return *adButton_; }
  Object& TicketSlot() const { return *ticketSlot_; }  // hidden until an event fills it

 private:
  Part<EnergyOptionView> currencyOption_{*this, "currencyOption"};
  Part<EnergyOptionView> adOption_{*this, "adOption"};
  // Looked up inside currencyOption_, as adButton_ is inside adOption_. Members are built in the
  // order of their declaration, so an option has to stay above its button.
  Part<CurrencyButtonUI> currencyButton_{*currencyOption_, "buyEnergy"};
  Part<Object> ticketSlot_{*this, "ticketSlot"};
  Part<AdButtonUI> adButton_{*adOption_, "watchForEnergy"};
};
