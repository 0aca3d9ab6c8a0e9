/*
 * Fills one row of a thread with its portrait, name, emoji and text, then fits the bubble and the
 * row to that text.
 */
#include "story/threads/view/sms_bubble_view.h"

#include <algorithm>

#include "platform/engine/scene/templates.h"
#include "story/threads/sms_manager_model.h"

namespace {

constexpr Vec2 kSmallestSMSBubble = {240, 124};
constexpr Vec2 kSMSBubblePadding = {76, 70};
constexpr float kWidestSMSText = 620;

}  // namespace

void SMSBubbleView::Read(const Attributes& attributes) {
  shadowPortraitTint_ = attributes.GetColor("shadowPortraitTint", {0, 0, 0, 1});
}

void SMSBubbleView::Setup(const SMSMessageConfig& line, std::string_view portrait,
                          const std::string& skin) {
  SetupSprite(portrait);
  // Set in both cases because rows are used again: a shadow's tint would otherwise stay on the
  // next portrait.
  portrait_->SetTint(line.isShadowPortrait ? shadowPortraitTint_ : kWhite);
  background_->SetSkin(skin);
  if (tail_) tail_->SetSkin(skin + "-tail");
  plate_->Setup(line.characterName, line.character.color);
  emoji_->Show(line.emoji);
  speech_->SetText(line.text);
  FitToText();
}

void SMSBubbleView::PlayEmojiAnimations() {
  // Called for each revealed row, also for pictures, whose template may have no emoji.
  if (emoji_) emoji_->PlayAnimations();
}

void SMSBubbleView::FitToText() {
  Vec2& textSize = speech_->GetObject().size;
  // The text gets its full width before it is measured. A result of 300 by 40 makes a bubble of
  // 376 by 124: 300 + 76 exceeds 240, but 40 + 70 stays below 124.
  textSize.x = kWidestSMSText;
  const Vec2 text = speech_->PreferredSize();
  Vec2& bubble = background_->GetObject().size;
  bubble = {std::max(kSmallestSMSBubble.x, text.x + kSMSBubblePadding.x),
            std::max(kSmallestSMSBubble.y, text.y + kSMSBubblePadding.y)};
  GetObject().size.y = bubble.y;
}
