/*
 * Turns the controllers' simple requests into switched parts, skins and clips. DashEventScreen
 * looks the skin up first and changes nothing without one; ShowsProgress then decides between the
 * start and the progress pictures. On the order card, SetReady and PlayShow both go through
 * ResetState, so neither starts from a half-played clip.
 */
#include "events/dash/view/dash_event_views.h"

#include "events/dash/dash_event_data.h"
#include "events/view/event_words.h"
#include "toolkit/localized_text.h"

const DashEventSkinDatabaseEntry* DashEventSkinDatabase::Find(int id) const {
  return FindEventSkin(entries, id, "Dash Event");
}

bool DashEventScreen::SetVisuals(const DashEventVisuals& visuals,
                                 const DashEventSkinDatabase& skins,
                                 const ILocalizationProvider& texts) {
  const DashEventSkinDatabaseEntry* skin = skins.Find(visuals.skinId);
  if (!skin) return false;
  titleText_->SetText(FindTranslation(texts, visuals.titleText));
  portrait_->SetSprite(skin->portrait);
  folder_->SetSprite(ShowsProgress() ? skin->folderProgress : skin->folderStart);
  background_->SetSprite(ShowsProgress() ? skin->progressBackground : skin->background);
  if (rewardBox_) rewardBox_->SetSprite(skin->rewardBox);
  return true;
}

void DashEventRewardTrackUIView::ShowEnded(bool isEnded, bool hasCompleted) {
  // While the event runs, hasCompleted comes in as false, so the bar keeps its ordinary skin.
  progressFillbar->GetObject().Get<Panel>()->SetSkin(hasCompleted ? "bar-done" : "bar-back");
  timerContainer_->SetActive(!isEnded);
  participateButton->GetObject().SetActive(!isEnded);
  endedText_->SetActive(isEnded);
}

void DashEventPointsEntryUIView::Show(State state) {
  // One part is on at a time; the state's number is its index in states_.
  for (size_t i = 0; i < std::size(states_); ++i) {
    states_[i]->SetActive(i == static_cast<size_t>(state));
  }
}

void DashEventPointsEntryUIView::SetSide(bool isRight) {
  constexpr float kLeft = 350;
  constexpr float kRight = 730;
  side_->at.x = isRight ? kRight : kLeft;
  stem_->SetMirrored(!isRight);
  fill_->SetMirrored(!isRight);
}

void DashEventPointsEntryUIView::SetBar(bool isShown, float fill) {
  bar_->GetObject().SetActive(isShown);
  bar_->SetFillRatio(fill);
}

void DashEventUniqueOrderView::SetReady(bool isReady) {
  background_->SetSkin(isReady ? "order-ready" : "clover-card");
  glow_->SetActive(isReady);
  completeButton->GetObject().SetActive(isReady);
  timer_->SetActive(!isReady);
  requirementText->GetObject().SetActive(!isReady);
  ResetState();
  if (!isReady) return;
  // The idle clip follows when the start clip is over. The subscription is kept in
  // idleAfterStart_, so that a reset can call it off.
  idleAfterStart_ = animation_->Play("OrderReadyToCompleteStart").OnOver().Subscribe([this] {
    animation_->Play("OrderReadyToCompleteIdle");
  });
}

// Whatever it was playing, it stands in its place.
void DashEventUniqueOrderView::ResetState() {
  // Dropped before the stop, so that an interrupted start clip can't bring on the idle one.
  idleAfterStart_ = {};
  animation_->Stop();
  // A clip stopped part way may leave these anywhere.
  animation_->GetObject().at = {};
  animation_->GetObject().opacity = 1;
  completeButton->GetObject().scale = {1, 1};
}

void DashEventUniqueOrderView::PlayShow() {
  ResetState();
  animation_->Play("OrderShow");
}

void DashEventUniqueOrderView::SetInteractable(bool isInteractable) {
  completeButton->SetInteractable(isInteractable);
  itemButton->SetInteractable(isInteractable);
}
