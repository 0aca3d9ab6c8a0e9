#pragma once

#include <string>

#include "platform/engine/drawing/image.h"
#include "ui/hud_button_model.h"
#include "ui/view/widgets/base_hud_button.h"
#include "ui/view/widgets/fill_bars.h"

// The quests' button on the map. While the quest can be paid it wears a mark, hops, and takes its
// other skin: completeSkin="button-green"
class OpenQuestsButton : public BaseHUDButton {
 public:
  using BaseHUDButton::BaseHUDButton;

  virtual OpenQuestsButtonLocation Location() const { return OpenQuestsButtonLocation::World; }
  void SetNotificationActive(bool isActive) override;

  Ending PlayDefaultShowAnimation() { return show_->Play("DefaultShow"); }
  Ending PlayCompleteShowAnimation() { return show_->Play("CompleteShow"); }
  void PlayCompleteIdleAnimation() { show_->Play("CompleteIdle"); }

  void Read(const Attributes& attributes) override;

 private:
  Part<Panel> background_{*this, "body"};
  Part<ClipPlayer> show_{*this, "show"};
  const std::string defaultSkin_ = background_->Skin();
  std::string completeSkin_;
  bool isNotifying_ = false;
};

// The same above the board, 132 x 132, with a small bar of the coins:
// "Quests/OpenQuestsButtonOrders"
class OpenQuestsButtonOrders : public OpenQuestsButton {
 public:
  using OpenQuestsButton::OpenQuestsButton;

  OpenQuestsButtonLocation Location() const override { return OpenQuestsButtonLocation::Board; }
  void SetProgressBarActive(bool isActive) { fillBar_->GetObject().SetActive(isActive); }
  void SetProgressBarText(int current, int goal);
  void SetFillBarIcon(std::string_view sprite) { fillBarIcon_->SetSprite(sprite); }

 private:
  Part<TextContinuousFillBarUI> fillBar_{*this, "fillBar"};
  Part<Image> fillBarIcon_{*fillBar_, "fillBarIcon"};
};
