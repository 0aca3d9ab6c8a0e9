/*
 * Closes the other registered screens that still live whenever one of them reports that it has
 * opened.
 */
#include "ui/non_stackable_ui.h"

void NonStackableUIController::AddNonStackableUI(INonStackableUI& ui) {
  std::erase_if(uis_, [](const Ref<INonStackableUI>& known) { return !known; });
  uis_.emplace_back(ui);
  subscriptions_ += ui.OnOpen.Subscribe([this](INonStackableUI& opened) { CloseAllBut(opened); });
}

void NonStackableUIController::CloseAllBut(const INonStackableUI& opened) {
  // Loops over a copy, because a Close may lead to another screen being added.
  for (const Ref<INonStackableUI>& ui : std::vector(uis_)) {
    if (ui && ui.Get() != &opened) ui->Close();
  }
}
