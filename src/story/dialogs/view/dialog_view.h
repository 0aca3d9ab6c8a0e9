/*
 * Gathers the parts of the dialog box and lets the controller fill, show, animate and hide it,
 * while the typewriter tells it through an override when the line has ended.
 */
#pragma once

#include "platform/engine/input/button.h"
#include "platform/engine/motion/clip_player.h"
#include "story/view/name_plate.h"
#include "story/view/typewriter_controller.h"

// The dialog box of the lessons. Once its line is complete, taps go through it.
class DialogView : public BaseDialogView {
 public:
  using BaseDialogView::BaseDialogView;

  // The side of the box on which the portrait and the name plate stand.
  enum class PortraitSide { Left, Right };

  void Setup(std::string_view name, std::string_view portrait, Color color);
  void Enable(PortraitSide side);
  void PopUp() { animation_->Play(); }
  void Disable() { GetObject().SetActive(false); }
  Object& DialogContainer() const { return *container_; }

  void SetDialogueEndIndicatorActive(bool isActive) override;
  const Event<>& OnClick() const { return button_->OnClick; }

 private:
  Part<Object> container_{*this, "dialogContainer"};
  // Sits on the same object as container_, so the pop-up clip plays on the very object that the
  // controller places.
  Part<ClipPlayer> animation_{*this, "dialogContainer"};
  Part<Image> portrait_{*this, "portrait"};
  Part<NamePlate> plate_{*this, "namePlate"};
  Part<Button> button_{*this, "dialogButton"};
};
