/*
 * Shows one face and later plays its clip. Show must come first, since it picks the clip that
 * PlayAnimations uses.
 */
#include "catalog/characters/view/sms_emoji_ui_view.h"

#include "base/scope.h"

void SMSEmojiUIView::Show(SMSEmojiId emoji) {
  GetObject().SetActive(emoji != SMSEmojiId::NoEmoji);
  // NoEmoji is not looked up, so the table needs no entry for it. The former sprite and clip stay
  // as they were.
  if (emoji == SMSEmojiId::NoEmoji) return;
  const SMSEmojiEntry& entry = Service<SMSEmojiDatabase>().GetByKey(emoji);
  face_->SetSprite(entry.sprite);
  clip_ = entry.clip;
}

void SMSEmojiUIView::PlayAnimations() {
  if (IsEnabled()) animation_->Play(clip_);
}
