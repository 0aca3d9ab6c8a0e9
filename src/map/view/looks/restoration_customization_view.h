/*
 * Declares a list of look buttons and the screen around it, both bound by name to parts of a
 * scene. The owner hands in options and texts and listens to the three events; the screen itself
 * keeps no record of which option is selected. The uid links the two sides, from Option through
 * Setup to OnOptionClicked.
 */
#pragma once

#include <string>
#include <vector>

#include "platform/engine/motion/clip_player.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/cost_buttons.h"

// One look in the chooser.
class RestorationCustomizationButtonUIElement : public View {
 public:
  using View::View;

  void Setup(int uid, std::string_view pattern, bool wearsGem);
  void Beckon(double delay);
  void StopBeckoning();
  int RestorationOptionId() const { return uid_; }
  void SetSelected(bool isSelected) { selected_->SetActive(isSelected); }
  Button& GetButton() const { return *button_; }

 private:
  Part<Button> button_{*this, "button"};
  Part<Image> pattern_{*this, "pattern"};
  // Sits on the same part as pattern_, so the clip that beckons is the one on the look's picture.
  Part<ClipPlayer> motion_{*this, "pattern"};
  Part<Object> selected_{*this, "selected"};
  Part<Object> gem_{*this, "gem"};
  // Stays 0 until Setup is called.
  int uid_ = 0;
};

// The chooser of looks. It leaves the map in sight.
class RestorationCustomizationUIView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  struct Option {
    int uid = 0;
    std::string pattern;
    bool wearsGem = false;
  };

  std::string UIId() const override { return "restoration-customization"; }

  // None of them is selected, and there is nothing to confirm yet.
  void SetOptions(const std::vector<Option>& simple, const std::vector<Option>& premium,
                  bool hasPremiumOffset);
  void BeckonInTurn();         // until one is selected
  bool SelectOption(int uid);  // false: no button shows it
  RestorationCustomizationButtonUIElement* FindOption(int uid) const;

  void ShowConfirmButton(std::string_view text);
  void ShowPurchaseButton(std::string_view text, bool isFree);
  void HideActionButtons();
  void UpdateHardCurrencyWallet(std::string_view text) { gems_->SetText(text); }
  // Changes opacity and input only; the content object is not switched off.
  void ToggleContent(bool isShown);
  Object& CenterScreen() const { return *centerScreen_; }

  Event<int> OnOptionClicked;
  Event<> OnConfirmButtonClicked;
  Event<> OnPurchaseButtonClicked;

  void OnCreated() override;

 private:
  using Buttons = std::vector<Ref<RestorationCustomizationButtonUIElement>>;
  void Fill(Buttons& buttons, const std::vector<Option>& options);

  Part<Object> content_{*this, "content"};
  Part<Object> buttonsContainer_{*this, "options"};
  Part<Object> premiumOffset_{*this, "premiumOffset"};
  Part<ColoredButtonUI> confirm_{*this, "confirm"};
  Part<CurrencyButtonUI> purchase_{*this, "purchase"};
  Part<Text> gems_{*this, "gems"};
  Part<Object> centerScreen_{*this, "centerScreen"};
  // Both lists only grow: Fill reuses their buttons and switches off those it has no option for.
  Buttons simpleButtons_;
  Buttons premiumButtons_;
};
