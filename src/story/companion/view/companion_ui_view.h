#pragma once

#include <optional>

#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "story/companion/companion_settings.h"
#include "story/view/name_plate.h"
#include "story/view/typewriter_controller.h"

// One of the four people behind the bubble:
//   <CompanionSprite side="left" activeScale="1.1" inactiveScale="1" inactiveColor="#FFFFFF"/>
class CompanionSprite : public View {
 public:
  using View::View;

  void Show(std::string_view portrait);  // he rises, unless he is there already
  void SetHighlightActive(bool isActive);
  void PlayBounceAnimation() { bounce_->Play("CompanionBounce"); }
  void PlayExitAnimation();
  void Hide();

  void Read(const Attributes& attributes) override;

 private:
  Part<Image> portrait_{*this, "portrait"};
  Part<ClipPlayer> animation_{*this, "portrait"};
  Part<ClipPlayer> bounce_{*this, "bounce"};  // he may bounce while he rises
  bool isLeft_ = false;
  float activeScale_ = 1;
  float inactiveScale_ = 1;
  Color inactiveColor_ = kWhite;
  bool isVisible_ = false;
};

// The speech bubble at the foot of the screen. A tap anywhere is a tap on it.
class CompanionUIView : public BaseDialogView {
 public:
  using BaseDialogView::BaseDialogView;

  void StartDialog(bool isSkippable);  // opens empty
  Ending Dismiss();                    // takes no more taps from now on
  void Hide() { GetObject().SetActive(false); }

  CompanionSprite& SpriteAt(CompanionAnchor anchor) const;
  void SetTitle(CompanionAnchor anchor, std::string_view name, Color color);
  void SetFlag(std::optional<CompanionAnchor> anchor);  // the tail; absent: none

  void SetText(std::string_view speech) override;
  void SetDialogueEndIndicatorActive(bool isActive) override { more_->SetActive(isActive); }

  const Event<>& OnClick() const { return next_->OnClick; }
  const Event<>& OnSkipClick() const { return skip_->OnClick; }

 private:
  Part<Object> panel_{*this, "panel"};
  Part<ClipPlayer> animation_{*this, "panel"};
  Part<CompanionSprite> sprites_[4] = {
      {*this, "left"}, {*this, "middleLeft"}, {*this, "middleRight"}, {*this, "right"}};
  Part<NamePlate> title_{*this, "namePlate"};
  Part<Object> leftFlag_{*this, "leftFlag"};
  Part<Object> rightFlag_{*this, "rightFlag"};
  Part<Object> more_{*this, "more"};
  Part<Button> next_{*this, "nextLine"};
  Part<Button> skip_{*this, "skip"};
};
