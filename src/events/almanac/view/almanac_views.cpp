/*
 * Turns plain values into what the Almanac's widgets show. The views keep no game state: a caller
 * passes flags, numbers, texts and sprite names, and the methods switch the parts on or off to
 * match, so a view can be reused. The icon box depends on the order of calls, since SetIcons and
 * Show both write the scale of the icons, and SetIcons has to come first.
 */
#include "events/almanac/view/almanac_views.h"

#include "events/almanac/view/season_looks.h"
#include "options/game_global_settings.h"

// Fills the slots that the layout already has. With three slots and one sprite, the first is shown
// at scale 1.2 and two are hidden; with five sprites, the last two are dropped.
void ZidezadePassEventIconBoxUIView::SetIcons(const std::vector<std::string>& sprites) {
  size_t index = 0;
  for (const auto& child : itemIcons_->Children()) {
    const bool isUsed = index < sprites.size();
    child->SetActive(isUsed);
    if (isUsed) child->Get<Image>()->SetSprite(sprites[index]);
    ++index;
  }
  const float scale = sprites.size() == 1 ? 1.2f : 1;
  itemIcons_->scale = {scale, scale};
}

void ZidezadePassEventIconBoxUIView::Show(const PageSideLook& look) {
  collectButton_->GetObject().SetActive(look.isReady);
  collectBgObj_->SetActive(look.isReady);
  claimedBgObj_->SetActive(look.isClaimed);
  itemIcons_->opacity =
      look.isClaimed ? GameGlobalSettings::ZidezadePassEvent::CLAIMED_ITEM_OPACITY : 1;
  // Nothing here sets the scale back when the side is no longer ready. Only another SetIcons does
  // that, before the next Show.
  if (look.isReady) itemIcons_->scale = {0.86f, 0.86f};  // above the button
  if (lockObj_) lockObj_->SetActive(look.isLocked);
}

void ZidezadePassEventIconBoxUIView::CallCollectButtonAnimation() {
  if (IsCollectButtonActive()) collectButton_->GetObject().Get<ClipPlayer>()->Play("Attention");
}

void ZidezadePassEventIconBoxUIView::PlayStarShow() {
  glowingStar_->SetActive(true);  // its clip ends with nothing to see
  animation_->Play("StarShow");
}

// Current and Reached share the unlocked look and differ in their mark; Later shows the locked
// look and neither mark.
void ZidezadePassEventPointsEntryUIView::Show(Mark mark, int number, const std::string& points,
                                              float fill) {
  lockedState_->SetActive(mark == Mark::Later);
  unlockedState_->SetActive(mark != Mark::Later);
  completedMarkObj_->SetActive(mark == Mark::Reached);
  progressMarkObj_->SetActive(mark == Mark::Current);
  dividerContainer_->SetActive(number != 1);
  rewardNumberText_->SetText(std::to_string(number));
  // The current page still has the style of the later ones; only a reached page changes it.
  rewardNumberText_->SetStyle(mark == Mark::Reached ? "page-number" : "page-number-later");
  pointsText_->SetText(points);
  bar_->SetFillRatio(fill);
}

void ZidezadePassMissionCardUIView::SetTimer(const std::string& time) {
  if (timerText_) timerText_->SetText(time);
}

void ZidezadePassEventRewardTrackUIView::SetupSkin(const ZidezadePassEventSkinDatabaseEntry& skin) {
  background_->SetSprite(skin.rewardTrackBG);
  vipColumnBackground_->SetSkin(skin.vipColumnBG);
}

void ZidezadePassEventStartUIView::SetupSkin(const ZidezadePassEventSkinDatabaseEntry& skin) {
  background_->SetSkin(skin.introBG);
  portrait_->SetSprite(skin.portrait);
  optionalBGCover_->SetSprite(skin.optionalIntroBGCover);
  // A skin may name no cover. The object is hidden then, so that no blank or earlier image lies
  // over the background.
  optionalBGCover_->GetObject().SetActive(!skin.optionalIntroBGCover.empty());
}

void ZidezadePassEventEndUIView::Show(bool isCompleted, const std::string& title,
                                      const std::string& text) {
  titleGlow_->SetActive(isCompleted);
  // Dimmed and not switched off, unlike the glow of the title.
  contentGlow_->opacity = isCompleted ? 1 : 0.4f;
  portrait_->SetSprite(isCompleted ? "almanac-full" : "almanac-closed");
  portrait_->GetObject().size = {isCompleted ? 600.0f : 500.0f, 600};  // a shut book is narrower
  titleText_->SetStyle(isCompleted ? "cheer-gold" : "cheer");
  contentText_->SetStyle(isCompleted ? "caption-gold" : "caption");
  titleText_->SetText(title);
  contentText_->SetText(text);
}

// Both icons get the sprite whichever is visible, so Show can swap the states without knowing it.
void ZidezadePassEventBadgeUIView::SetBadgeIcon(const std::string& sprite) {
  icon_->SetSprite(sprite);
  previewIcon_->SetSprite(sprite);
}

void ZidezadePassEventBadgeUIView::Show(bool isPreview, bool hasNews) {
  default_->SetActive(!isPreview);
  preview_->SetActive(isPreview);
  SetNotificationActive(hasNews);
}
