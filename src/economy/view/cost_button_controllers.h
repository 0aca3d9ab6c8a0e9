#pragma once

#include <optional>
#include <string>

#include "ui/view/widgets/cost_buttons.h"
#include "values/currency_info.h"

class IAdManager;
class IConnectionVerifier;
enum class DynamicCostType;

// These show a cost on its button. Whoever owns one listens to the button, checks and pays.

// While it is enabled, the button can be pressed exactly when an ad can be shown.
class AdButtonUIController {
 public:
  AdButtonUIController(const IAdManager& ads, const IConnectionVerifier& connection)
      : ads_(ads), connection_(connection) {}
  AdButtonUIController(const IAdManager& ads, const IConnectionVerifier& connection,
                       AdButtonUI& view)
      : ads_(ads), connection_(connection), view_(view) {}

  void OverrideButton(AdButtonUI& view) { view_ = view; }
  void OverrideColor(ButtonColors color) { color_ = color; }                  // before Enable
  void OverrideWatchText(std::string text) { watchText_ = std::move(text); }  // before Enable

  void Enable();
  void Disable() { subscriptions_.Drop(); }  // the button keeps its look
  void SetActive(bool isActive) { view_->GetObject().SetActive(isActive); }
  AdButtonUI& GetView() const { return *view_; }

 private:
  void SyncView();

  const IAdManager& ads_;
  const IConnectionVerifier& connection_;
  Ref<AdButtonUI> view_;
  ButtonColors color_ = ButtonColors::Blue;
  std::optional<std::string> watchText_;
  Subscriptions subscriptions_;
};

// Green with its price; blue where there is nothing to pay.
class CurrencyButtonUIController {
 public:
  explicit CurrencyButtonUIController(CurrencyButtonUI& view) : view_(view) {}

  void Enable(const CurrencyInfo& price);
  void Disable() { view_->GetObject().SetActive(false); }

 private:
  Ref<CurrencyButtonUI> view_;
};

class DynamicCostButtonUIController {
 public:
  DynamicCostButtonUIController(const IAdManager& ads, const IConnectionVerifier& connection,
                                DynamicCostButtonUI& view)
      : adButton_(ads, connection, view.AdButton()), currencyButton_(view.CurrencyButton()) {}

  // Nothing changes for both at once, or for none: their owners have layouts of their own.
  void Enable(DynamicCostType type, const CurrencyInfo& price = {});
  void Disable();
  AdButtonUIController& AdButton() { return adButton_; }

 private:
  AdButtonUIController adButton_;
  CurrencyButtonUIController currencyButton_;
};
