/*
 * Shows a source before and after its refill and hands its two buttons to the controller, which
 * decides what they offer and do.
 */
#pragma once

#include <string>
#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/cost_buttons.h"

// A generator empty and full, and the ways from the one to the other.
class SourceRefreshPromptView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "source-refresh"; }

  // The same sprite goes to both pictures, so a caller has no separate empty one to supply.
  void SetSource(std::string_view sprite) {
    emptySourceIcon_->SetSprite(sprite);
    fullSourceIcon_->SetSprite(sprite);
  }
  void SetDescription(std::string_view text) { description_->SetText(text); }
  // The button itself is handed out, so that the controller can enable it, disable it and listen
  // to its clicks.
  AdButtonUI& AdButton() const { return *adButton_; }
  CurrencyButtonUI& CurrencyButton() const { return *currencyButton_; }

 private:
  Part<Image> emptySourceIcon_{*this, "emptySource"};
  Part<Image> fullSourceIcon_{*this, "fullSource"};
  Part<Text> description_{*this, "description"};
  Part<AdButtonUI> adButton_{*this, "adButton"};
  Part<CurrencyButtonUI> currencyButton_{*this, "currencyButton"};
};
