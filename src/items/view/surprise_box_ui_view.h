/*
 * Declares the surprise box popup and the single option within it. The popup collects its options
 * in OnCreated and has none before that. Clicks leave as events, and the marks change only when
 * ShowChoice is called, so the owner decides what counts as chosen.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "ui/view/popup_ui.h"
#include "ui/view/widgets/colored_button_ui.h"

// One of the things in a present.
class SurpriseBoxOptionUIView : public View {
 public:
  using View::View;

  void Setup(std::string_view sprite, std::string_view amount);
  void SetSelected(bool isSelected);
  // Hands out the button's own event, to which the popup subscribes with the option's index.
  const Event<>& OnClick() const { return button_->OnClick; }

 private:
  Part<Button> button_{*this, "body"};
  Part<Object> selected_{*this, "selected"};
  Part<Image> icon_{*this, "icon"};
  Part<Text> amount_{*this, "amount"};
};

// What a present holds. The button to take it comes with the first choice.
class SurpriseBoxUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;
  std::string UIId() const override { return "surprise-box-ui-view"; }

  int MaxOptionsSize() const { return static_cast<int>(options_.size()); }
  // Throws std::out_of_range for an index outside 0 to MaxOptionsSize() - 1.
  SurpriseBoxOptionUIView& GetOption(int index) const { return *options_.at(index); }
  void SetHeaderText(std::string_view text) { title_->SetText(text); }
  void SetSurpriseBoxIcon(std::string_view sprite) { box_->SetSprite(sprite); }
  // Without a choice the hint is visible; with one, the place of the confirm button is visible
  // instead.
  void ShowChoice(std::optional<int> chosen);

  // Carries the option's index, the same that GetOption and ShowChoice take.
  Event<int> OnOptionClick;
  Event<> OnConfirm;

  void OnCreated() override;

 private:
  Part<Text> title_{*this, "title"};
  Part<Image> box_{*this, "box"};
  Part<Object> hint_{*this, "hint"};
  Part<Object> confirmPlace_{*this, "confirmPlace"};
  Part<ColoredButtonUI> confirm_{*this, "confirm"};
  // Filled in OnCreated; the order in which the options are found there gives them their indexes.
  std::vector<Ref<SurpriseBoxOptionUIView>> options_;
};
