/*
 * Keeps a chest's cell in step with its model: SyncView sets picture, glow and dial from the
 * state, while timer ticks move just the dial. When the chest opens and effects are in use, a flag
 * keeps the closed look until the clip has played far enough, and a second sync then shows it
 * open.
 */
#include "board_screen/kinds/chest_item_controller.h"

#include "catalog/board_item_database.h"
#include "items/chests/chest_model.h"

void ChestItemController::Enable() {
  const ChestModel& chest = *PartOfItem<ChestModel>();
  subscriptions_ += chest.OnOpeningTimerStart.Subscribe([this] { SyncView(); });
  subscriptions_ += chest.OnOpenTimerValueChange.Subscribe([this](TimeSpan) { ShowTimer(); });
  subscriptions_ += chest.OnChestOpened.Subscribe([this] { HandleChestOpened(); });
  SyncView();
}

void ChestItemController::SyncView() {
  const auto* chest = PartOfItem<ChestModel>();
  if (!chest) return;
  const bool looksOpen = chest->IsOpen() && !isWaitingForOpeningAnimation_;
  view_.SetItemVisual(services_.pictures.GetById(
      item_->Id(), looksOpen ? BoardItemSpriteType::OpenChest : BoardItemSpriteType::Simple));
  view_.ShowEffect(CellEffect::ChestReadyGlow, looksOpen && services_.UseEffects());
  view_.ShowEffect(CellEffect::ChestTimer, chest->IsOpening());
  ShowTimer();

  // While the opening clip is awaited neither branch runs, as they would hide or reset the effect
  // that is playing.
  if (looksOpen) {
    view_.ShowEffect(CellEffect::ChestReady, false);
  } else if (!isWaitingForOpeningAnimation_) {
    view_.Effect(CellEffect::ChestReady).Play("ResetChestGlowAndClockAnimation");
  }
}

void ChestItemController::ShowTimer() {
  const auto* chest = PartOfItem<ChestModel>();
  if (!chest || !view_.IsEffectShown(CellEffect::ChestTimer)) return;
  // With 15 of 60 seconds left the share is 0.25, and the dial is filled to 0.75.
  const double shareLeft = chest->OpenTimeLeft().TotalSeconds() / chest->OpenTimer().TotalSeconds();
  view_.Effect(CellEffect::ChestTimer).SetFill(static_cast<float>(1 - shareLeft));
}

// It rattles, and springs open at its clip's marker; or when another clip takes over.
void ChestItemController::HandleChestOpened() {
  // Set before SyncView, which would otherwise show the open picture ahead of the clip.
  isWaitingForOpeningAnimation_ = services_.UseEffects();
  SyncView();
  if (!isWaitingForOpeningAnimation_) return;
  view_.Effect(CellEffect::ChestReady).Play("ChestGlowAndClockAnimation");
  const Ending clip = view_.Play(BoardEntryView::kChestReady);
  opening_ += clip.OnOver().Subscribe([this] { EndOpeningAnimation(); });
  opening_ += view_.OnMarker().Subscribe([this](const std::string&) { EndOpeningAnimation(); });
}

void ChestItemController::EndOpeningAnimation() {
  // Both subscriptions go at once, so whichever of the marker and the clip's end comes second does
  // not end the opening again.
  opening_.Drop();
  isWaitingForOpeningAnimation_ = false;
  SyncView();
}
