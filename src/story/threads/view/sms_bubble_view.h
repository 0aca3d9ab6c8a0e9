/*
 * Declares one row of a thread, which serves for lines and for pictures. A line goes through
 * Setup, which fills the parts and fits the size; a picture needs SetupSprite alone, so its
 * template can leave the optional parts out.
 */
#pragma once

#include "catalog/characters/view/sms_emoji_ui_view.h"
#include "platform/engine/text/text.h"
#include "story/view/name_plate.h"

struct SMSMessageConfig;

// One row of a thread: a person and what he says, or only a picture in the portrait's place.
class SMSBubbleView : public View {
 public:
  using View::View;

  void Setup(const SMSMessageConfig& line, std::string_view portrait, const std::string& skin);
  void SetupSprite(std::string_view sprite) { portrait_->SetSprite(sprite); }

  void PlayMoveInAnimations() { animation_->Play("MoveIn"); }
  void PlayMoveAwayAnimations() { animation_->Play("MoveAway"); }
  void PlayEmojiAnimations();

  void Read(const Attributes& attributes) override;

 private:
  void FitToText();

  Part<ClipPlayer> animation_{*this, "row"};
  Part<Image> portrait_{*this, "portrait"};
  // Setup checks only the tail, so a template for lines must have the bubble, the speech, the
  // plate and the emoji.
  OptionalPart<Panel> background_{*this, "bubble"};
  OptionalPart<Panel> tail_{*this, "tail"};
  OptionalPart<Text> speech_{*this, "speech"};
  OptionalPart<NamePlate> plate_{*this, "namePlate"};
  OptionalPart<SMSEmojiUIView> emoji_{*this, "emoji"};
  Color shadowPortraitTint_ = kWhite;
};
