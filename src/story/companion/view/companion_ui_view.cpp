/*
 * Draws the speech bubble and the portraits behind it. Each sprite remembers whether it is
 * visible, so that its entrance and exit are played once per appearance. The bubble is reset by
 * StartDialog, filled line by line, and sent off by Dismiss. After that its object is still
 * active, until Hide is called or the next StartDialog resets it.
 */
#include "story/companion/view/companion_ui_view.h"

#include <fmt/core.h>

#include <algorithm>

#include "base/error.h"
#include "platform/engine/scene/templates.h"

namespace {

constexpr float kLowestSpeechBubble = 210;  // holds two rows
constexpr float kSpeechBubblePadding = 96;

}  // namespace

void CompanionSprite::Read(const Attributes& attributes) {
  // Only the exact word "left" makes a left sprite; any other value gives a right one, which is
  // mirrored and uses the right-hand clips.
  isLeft_ = attributes.Text("side") == "left";
  activeScale_ = attributes.Number("activeScale", 1);
  inactiveScale_ = attributes.Number("inactiveScale", 1);
  inactiveColor_ = attributes.GetColor("inactiveColor");
  portrait_->SetMirrored(!isLeft_);
}

void CompanionSprite::Show(std::string_view portrait) {
  GetObject().SetActive(true);
  portrait_->SetSprite(portrait);
  // The portrait is changed on each call, but the entrance plays only if he was not visible.
  if (std::exchange(isVisible_, true)) return;
  animation_->Play(isLeft_ ? "CompanionSpriteLeftEnter" : "CompanionSpriteRightEnter");
}

void CompanionSprite::SetHighlightActive(bool isActive) {
  Object& object = GetObject();
  const float scale = isActive ? activeScale_ : inactiveScale_;
  object.scale = {scale, scale};
  portrait_->SetTint(isActive ? kWhite : inactiveColor_);
  // The speaker becomes the last of his siblings. The index starts at zero, so with five children
  // he moves to 4.
  if (isActive) object.SetSiblingIndex(static_cast<int>(object.Parent()->Children().size()) - 1);
}

void CompanionSprite::PlayExitAnimation() {
  // Those who never came in play no exit. Clearing the flag lets the next Show play the entrance
  // again.
  if (!std::exchange(isVisible_, false)) return;
  animation_->Play(isLeft_ ? "CompanionSpriteLeftExit" : "CompanionSpriteRightExit");
}

void CompanionSprite::Hide() {
  // Cleared together with the object, or the next Show would take him for visible and skip the
  // entrance.
  isVisible_ = false;
  GetObject().SetActive(false);
}

void CompanionUIView::StartDialog(bool isSkippable) {
  // Clears what the last conversation left behind; the title stays off until a speaker is set.
  for (const auto& sprite : sprites_) sprite->Hide();
  title_->GetObject().SetActive(false);
  SetFlag(std::nullopt);
  SetText("");
  // Dismiss turned the button off, so it has to be turned on again for each conversation.
  next_->SetInteractable(true);
  skip_->GetObject().SetActive(isSkippable);
  GetObject().SetActive(true);
  animation_->Play("SpeechEnter");
}

Ending CompanionUIView::Dismiss() {
  next_->SetInteractable(false);
  skip_->GetObject().SetActive(false);
  for (const auto& sprite : sprites_) sprite->PlayExitAnimation();
  // The caller waits for the panel's clip only; the portraits' exits run beside it and are not
  // waited for.
  return animation_->Play("SpeechExit");
}

CompanionSprite& CompanionUIView::SpriteAt(CompanionAnchor anchor) const {
  // Invalid lies below Left and is refused here, before it could become index -1.
  if (anchor < CompanionAnchor::Left || anchor > CompanionAnchor::Right) {
    throw InvalidOperationError(
        fmt::format("Invalid anchor for companion. Anchor: {}", static_cast<int>(anchor)));
  }
  // Counts from Left, so Left is 0 and MiddleRight is 2. The order of the enum must match that of
  // sprites_.
  return *sprites_[static_cast<int>(anchor) - static_cast<int>(CompanionAnchor::Left)];
}

void CompanionUIView::SetTitle(CompanionAnchor anchor, std::string_view name, Color color) {
  title_->Setup(name, color);
  // Only the horizontal place follows the sprite; the height stays as laid out.
  title_->GetObject().at.x = SpriteAt(anchor).GetObject().at.x;
  title_->GetObject().SetActive(true);
}

void CompanionUIView::SetFlag(std::optional<CompanionAnchor> anchor) {
  // Without an anchor both conditions are false and both tails vanish; otherwise exactly one is
  // active.
  leftFlag_->SetActive(anchor && IsLeft(*anchor));
  rightFlag_->SetActive(anchor && !IsLeft(*anchor));
}

void CompanionUIView::SetText(std::string_view speech) {
  BaseDialogView::SetText(speech);
  // The panel grows with the text but never below the minimum: a text 100 high gives 196 and so
  // 210, one of 150 gives 246.
  panel_->size.y =
      std::max(kLowestSpeechBubble, speechText_->PreferredSize().y + kSpeechBubblePadding);
}
