#pragma once

#include <functional>
#include <string_view>

#include "board_screen/panel/info_panel_button.h"
#include "board_screen/panel/info_panel_content.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/ending.h"
#include "ui/interactable.h"

// The panel below the board, which tells of the selected item and offers what can be done with it.
class BoardItemInfoView : public View, public IInteractable {
 public:
  using View::View;

  void Show(const InfoPanelContent& content);
  void SetRechargeText(std::string_view text);  // empty: there is no third line
  void SetWide(bool isWide);                    // it takes the room of the storage button
  InfoPanelKind Kind() const { return kind_; }

  bool IsInteractable() const override { return card_->isInteractable; }
  void SetInteractable(bool isInteractable) override;
  void SetInfoButtonBackground(bool looksOpen);

  // For those who point at them. The primary one sells, opens, refills, buys or undoes.
  Button& InfoButton() const { return *info_; }
  InfoPanelButton& PrimaryButton() const { return *primary_; }
  InfoPanelButton& SecondaryButton() const { return *secondary_; }

  Ending AnimateStateShow();                              // its words fade in
  void AnimateStateChange(std::function<void()> change);  // they fade out before the change
  void CallSourceRechargeAnimations();

 private:
  static Routine FadeAround(Ref<BoardItemInfoView> self, std::function<void()> change);
  void Arrange();
  void FitTexts(float width);

  Part<Object> empty_{*this, "empty"};
  Part<Text> invitation_{*this, "invitation"};
  Part<Object> card_{*this, "card"};
  Part<Button> info_{*this, "info"};
  Part<Image> icon_{*this, "icon"};
  Part<Image> cover_{*this, "cover"};
  Part<Object> infoSign_{*this, "infoSign"};
  Part<Object> texts_{*this, "texts"};
  Part<Text> title_{*this, "title"};
  Part<Text> description_{*this, "description"};
  Part<Text> time_{*this, "time"};
  Part<InfoPanelButton> primary_{*this, "primary"};
  Part<InfoPanelButton> secondary_{*this, "secondary"};
  InfoPanelKind kind_ = InfoPanelKind::Empty;
  RunHandle change_;
};
