/*
 * Opens and closes the shop window as the shop's state says, and runs the controllers of its
 * sections. The first opening builds the sections from their rows. Each opening hides the map
 * button, enables the sections, resets the scroll and opens the window; closing the window undoes
 * this through Disable.
 */
#include "shop/view/shop_controller.h"

#include <algorithm>

#include "base/log.h"
#include "economy/shop/shop_state_provider.h"
#include "hud/open_shop_model.h"
#include "shop/shop.h"
#include "shop/view/shop_view.h"
#include "sound/sound_effects_model.h"

ShopController::ShopController(IShopModel& shop, const ShopStateProvider& state,
                               OpenShopModel& button, const ILazy<Ref<ShopView>>& view,
                               const ShopSectionRows& rows, ISoundEffectsModel& sounds,
                               NonStackableUIController& others)
    : shop_(shop), button_(button), view_(view), rows_(rows), sounds_(sounds) {
  others.AddNonStackableUI(*this);
  subscriptions_ += state.OnOpened.Subscribe(
      [this](std::optional<ShopSection> section) { HandleOpened(section); });
  subscriptions_ += state.OnClosed.Subscribe([this] { Close(); });
  // A section enabled while the shop is open appears at once; otherwise the next opening shows it.
  subscriptions_ += shop.OnShopSectionEnabled.Subscribe([this](ShopSection) {
    if (shop_.IsOpen()) ShowSections();
  });
}

void ShopController::Close() {
  if (view_.IsValueCreated() && view_.Value()) view_.Value()->Close();
}

void ShopController::SetupView() {
  ShopView& view = *view_.Value();
  // The shelves are made in the order the shop lists its sections.
  for (const ShopSection section : shop_.ShopSections()) {
    if (const ShopSectionRow* row = rows_.Find(section)) {
      sections_.push_back({section, row->make(view.Shelves())});
    } else {
      LogError("Nobody shows the section {} of the shop", NameOf(section));
    }
  }
  subscriptions_ += view.OnClose.Subscribe([this] { Disable(); });
}

void ShopController::HandleOpened(std::optional<ShopSection> section) {
  // Comes first, since sections_ is empty until the first Enable has set up the view.
  Enable();
  // The section is optional, and an empty one equals no entry, so the shop opens at the top. The
  // same happens for a section whose place is hidden.
  const auto found = std::ranges::find(sections_, section, &Section::section);
  const bool isShown = found != sections_.end() && found->parts.place->IsActive();
  isShown ? view_.Value()->ScrollTo(found->parts.view->ScrollTarget())
          : view_.Value()->ResetScroll();
}

void ShopController::Enable() {
  if (!view_.IsValueCreated()) SetupView();
  // An open shop is not set up again, but HandleOpened still scrolls to the section asked for.
  if (view_.Value()->IsOpen()) return;
  button_.SetActive(false);
  ShowSections();
  view_.Value()->ResetScroll();  // not when it closes: the fading window would jump
  view_.Value()->Open();
  sounds_.PlayOpenShop();
  OnOpen.Raise(*this);
}

// One that fails must not keep the shop shut.
void ShopController::ShowSections() {
  for (const Section& section : sections_) {
    IShopSectionController& controller = *section.parts.controller;
    try {
      shop_.IsSectionEnabled(section.section) ? controller.Enable() : controller.Disable();
    } catch (...) {
      LogException(std::current_exception(),
                   fmt::format("the section {} of the shop", NameOf(section.section)));
      // Hides the shelf of the failed section, and the loop goes on to the others.
      section.parts.place->SetActive(false);
    }
  }
}

void ShopController::Disable() {
  for (const Section& section : sections_) section.parts.controller->Disable();
  button_.SetActive(true);
  sounds_.PlayPopupClose();
  // When the player closes the window the model may still be open, so it is closed here. The check
  // keeps one that is already closed from being closed again.
  if (shop_.IsOpen()) shop_.Close();
}
