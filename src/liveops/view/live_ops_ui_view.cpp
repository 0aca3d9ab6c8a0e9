/*
 * Dresses the event window from an entry of the visuals database. SetLook puts in the pictures and
 * the character, and SyncLook then decides by the event's progress which of them are visible.
 */
#include "liveops/view/live_ops_ui_view.h"

#include "liveops/visuals.h"
#include "platform/engine/scene/templates.h"

void LiveOpsUIView::SetLook(const LiveOpsVisualsDatabaseEntry& look) {
  background_->SetSprite(look.backgroundSprite);
  foreground_->SetSprite(look.foregroundSprite);
  characterGradient_->SetSprite(look.customCharacterGradient);
  if (header_) header_->SetSprite(look.headerSprite);
  if (character_ && !look.useCharacterEffect) {
    character_->SetSprite(look.specialCharacterPortrait);
  }
  if (look.useCharacterEffect && !look.characterEffectPrefab.empty()) {
    Service<Templates>().Create(look.characterEffectPrefab, *characterEffectPivot_);
  }
}

void LiveOpsUIView::SyncLook(const LiveOpsVisualsDatabaseEntry& look, bool isInProgress) {
  // A part needs something to show, and during play also its keep flag. A foreground with a sprite
  // but no keep flag is seen in the preview and hidden once the event is in progress.
  const auto show = [isInProgress](Object& object, bool isThere, bool isKept) {
    object.SetActive(isThere && (isKept || !isInProgress));
  };
  show(foreground_->GetObject(), !look.foregroundSprite.empty(), look.keepForegroundInProgress);
  show(*characterEffectPivot_, look.useCharacterEffect, look.keepCharacterEffectInProgress);
  show(characterGradient_->GetObject(), look.useCustomCharacterGradient,
       look.keepCustomCharacterGradientInProgress);
}
