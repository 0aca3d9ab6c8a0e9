#pragma once

#include <string>
#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/text/text.h"
#include "ui/view/popup_ui.h"

// The arm with what a tap costs: blue while Elbow grease is off, orange while it is on, grey when
// it cannot be pressed. It stands above the board, and once more in the popup.
class SuperChargeButtonUIView : public View {
 public:
  using View::View;

  void SetupButton(int energyCost, std::string_view icon, bool isOn);
  void SetInteractable(bool isInteractable);
  const Event<>& OnClick() const { return button_->OnClick; }

 private:
  void ShowColors();

  Part<Button> button_{*this, "body"};
  Part<Panel> background_{*this, "body"};
  Part<Image> icon_{*this, "icon"};
  Part<Text> amount_{*this, "amount"};
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  int shownCost_ = 0;  // 0: none yet
  bool isOn_ = false;
};

// Tells of a new level, or lets the player step through those that he has.
class SuperChargePopupUIView : public AnimatedCloseableUI {
 public:
  enum class State { LevelUnlocked, LevelChoice };

  using AnimatedCloseableUI::AnimatedCloseableUI;
  std::string UIId() const override { return "super-charge-ui-view"; }

  State GetState() const { return state_; }
  void ChangeState(State state);
  void SetTitleText(const std::string& text) { title_->SetText(text); }
  void SetNews(const std::string& text) { news_->SetText(text); }
  void SetupMaxLevel(bool isLastLevel, int energyCost);  // the last level there is shines

  SuperChargeButtonUIView& LevelButton() const { return *levelButton_; }
  void SetupDescription(const std::string& text) { description_->SetText(text); }

  void OnCreated() override;

 private:
  Part<Text> title_{*this, "title"};
  Part<Object> defaultBackground_{*this, "defaultBackground"};
  Part<Object> maxLevelBackground_{*this, "maxLevelBackground"};
  Part<Object> maxLevelOrnaments_{*this, "maxLevelOrnaments"};
  Part<Text> maxLevelText_{*this, "maxLevelText"};
  Part<Object> levelUnlocked_{*this, "levelUnlocked"};
  Part<Text> news_{*this, "news"};
  Part<Button> confirmButton_{*this, "confirmButton"};
  Part<Object> levelChoice_{*this, "levelChoice"};
  Part<SuperChargeButtonUIView> levelButton_{*this, "levelButton"};
  Part<Text> description_{*this, "description"};
  State state_ = State::LevelUnlocked;
};
