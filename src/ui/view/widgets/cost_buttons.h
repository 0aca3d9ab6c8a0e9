#pragma once

#include <string>

#include "base/coroutine_runner.h"
#include "ui/view/widgets/colored_button_ui.h"

// These only show a cost and tell the tap. Their controllers stand in economy/view/; whoever owns
// one checks and pays.

// <AdButton/>: watch an ad. Its "icon" turns while there is none.
class AdButtonUI : public ColoredButtonUI {
 public:
  using ColoredButtonUI::ColoredButtonUI;

  void SetLoadIconActive(bool isLoading);
  void OverrideIcon(std::string_view sprite);  // until the next SetLoadIconActive
  void SetIconActive(bool isActive);
  void SetTextActive(bool isActive);
  void SetButtonText(std::string_view text) { SetPriceText(text); }

  void Read(const Attributes& attributes) override;
  void Update() override;

 private:
  OptionalPart<Image> icon_{*this, "icon"};
  std::string defaultIcon_;
  std::string loadIcon_;
};

// <CurrencyButton/>: a price, or the word for none.
class CurrencyButtonUI : public ColoredButtonUI {
 public:
  using ColoredButtonUI::ColoredButtonUI;

  void SetPrice(std::string_view text, bool isFree);
  void EnterCooldown(float seconds);  // grey and deaf for so long; not while it is hidden

 private:
  static Routine CoolDown(Ref<CurrencyButtonUI> self, float seconds);

  UniqueCoroutine cooldown_;
};

// <DynamicCostButton/>: one of the two, in the same place.
class DynamicCostButtonUI : public View, public IInteractable {
 public:
  using View::View;

  AdButtonUI& AdButton() const { return *adButton_; }
  CurrencyButtonUI& CurrencyButton() const { return *currencyButton_; }
  const Event<>& OnAdButtonClick() const { return adButton_->OnClick; }
  const Event<>& OnCurrencyButtonClick() const { return currencyButton_->OnClick; }

  bool IsInteractable() const override;
  void SetInteractable(bool isInteractable) override;
  bool IsLocked() const { return adButton_->IsLocked() && currencyButton_->IsLocked(); }
  void SetLocked(bool isLocked);

  void EnableAdButton() { ShowAdButton(true); }
  void EnableCurrencyButton() { ShowAdButton(false); }

 private:
  void ShowAdButton(bool showsAd);

  Part<AdButtonUI> adButton_{*this, "adButton"};
  Part<CurrencyButtonUI> currencyButton_{*this, "currencyButton"};
};
