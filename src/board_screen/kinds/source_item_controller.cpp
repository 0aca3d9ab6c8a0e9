/*
 * Shows the state of an item that drops others: a glow, an energy badge and a recharge dial.
 * Changes in the source, its manual part or its chest lead to SyncView, which works everything out
 * afresh, while recharge ticks move just the dial. A triggered recharge syncs as well, then hands
 * the dial's fill to the badge.
 */
#include "board_screen/kinds/source_item_controller.h"

#include "economy/super_charge/super_charge_database.h"
#include "items/chests/chest_model.h"
#include "items/generators/manual_source_item_model.h"

// An item that counts as an auto source gets a null manual_, even if it has a manual part; the
// rest of the class takes null to mean automatic.
SourceItemController::SourceItemController(BoardEntryVisualController& cell, BoardItemModel& item)
    : ItemKindController(cell, item),
      source_(SourceOf(item)),
      manual_(item.IsAutoSource() ? nullptr : item.Part<ManualSourceItemModel>()) {}

void SourceItemController::Enable() {
  const auto sync = [this] { SyncView(); };
  subscriptions_ += source_->OnChargeCountChanged.Subscribe(sync);
  subscriptions_ += source_->OnBlockStateChanged.Subscribe(sync);
  subscriptions_ += source_->OnRechargeAcceleratorChanged.Subscribe(sync);
  subscriptions_ +=
      source_->OnRechargeTimerValueChanged.Subscribe([this](float left) { ShowTimer(left); });
  subscriptions_ += source_->OnItemCreated.Subscribe([this](int) {
    view_.Play(manual_ ? BoardEntryView::kSourceDropAnimation : BoardEntryView::kBounceAnimation);
  });
  // The cell may still call SyncView after this, and its check of source_ then stops it.
  subscriptions_ += source_->OnDisposed.Subscribe([this] {
    source_ = {};
    subscriptions_.Drop();
  });
  if (manual_) {
    subscriptions_ += manual_->OnStateUpdated().Subscribe(sync);
    subscriptions_ +=
        source_->OnSourceRechargeTriggered.Subscribe([this] { HandleRechargeTriggered(); });
  }
  // Opening changes isShut without any event of the source, so it needs a sync of its own.
  if (const auto* chest = PartOfItem<ChestModel>()) {
    subscriptions_ += chest->OnChestOpened.Subscribe(sync);
  }
  SyncView();
}

void SourceItemController::SyncView() {
  if (!source_) return;
  const auto* chest = PartOfItem<ChestModel>();
  const bool isShut = chest && !chest->IsOpen();        // then its lock says all
  const bool isHeld = manual_ && source_->IsBlocked();  // by a lesson, however full it is
  const bool canDrop = source_->HasChargesAvailable() && !isHeld;
  const bool glows = canDrop && !isShut && services_.UseEffects();
  const bool isStandard = !manual_ || manual_->SpendsEnergy();

  // The dial stands for a source that cannot drop, be it empty or held. A shut chest shows neither
  // dial nor glow.
  view_.ShowEffect(CellEffect::GenerationTimer, !canDrop && !isShut);
  if (view_.IsEffectShown(CellEffect::GenerationTimer)) {
    view_.Effect(CellEffect::GenerationTimer).SetIcon(isHeld ? "dial-pause" : "dial-hands");
  }
  // At most one of the two glows is on. A manual source that spends no energy gets the special
  // one; an automatic source gets the standard one, but no energy badge.
  view_.ShowEffect(CellEffect::SourceGlow, glows && isStandard);
  view_.ShowEffect(CellEffect::SpecialGlow, glows && !isStandard);
  view_.ShowEffect(CellEffect::SourceEnergy, glows && isStandard && manual_);
  view_.SetSourceAccelerated(source_->IsAccelerated() && source_->IsRechargeable());

  const bool isFilling =
      source_->IsRechargeable() && !source_->IsBlocked() && !source_->EnableFakeCooldown();
  // With 30 of 120 left the share is 0.25 and the dial is filled to 0.75. When nothing is filling,
  // a share of 1 leaves it empty.
  ShowTimer(isFilling ? source_->RechargeTimer() / source_->RechargeCooldown() : 1);
  ShowEnergyIcon();
}

void SourceItemController::ShowTimer(float shareLeft) {
  if (!view_.IsEffectShown(CellEffect::GenerationTimer)) return;
  view_.Effect(CellEffect::GenerationTimer).SetFill(1 - shareLeft);
}

// It shows what the next drop will cost.
void SourceItemController::ShowEnergyIcon() {
  // SyncView shows this effect for manual sources alone, so manual_ is not null past this check.
  if (!view_.IsEffectShown(CellEffect::SourceEnergy)) return;
  const SuperChargeDatabase& levels = services_.superCharge;
  const SuperChargeDatabaseEntry& level = manual_->IsSuperChargeItemForbidden()
                                              ? levels.defaultEntry
                                              : levels.GetByLevelId(manual_->SuperChargeLevelId());
  view_.Effect(CellEffect::SourceEnergy)
      .SetIcon(level.sourceEffectIcon.empty() ? "energy@small" : level.sourceEffectIcon);
}

// The badge takes over the dial as it last stood. That of one which has filled up by itself is back
// at 0 by now, and was full.
void SourceItemController::HandleRechargeTriggered() {
  // Decides first whether the badge is on show. If it hides the dial, ShowTimer leaves the dial's
  // fill alone, so the last value can still be read below.
  SyncView();
  if (!services_.UseEffects()) return;
  if (view_.IsEffectShown(CellEffect::SourceEnergy)) {
    CellEffectView& timer = view_.Effect(CellEffect::GenerationTimer);
    CellEffectView& badge = view_.Effect(CellEffect::SourceEnergy);
    // A dial at 0.6 hands over 0.6, and one at 0 hands over 1. The dial is then zeroed, so that a
    // later recharge does not take over the same fill again.
    badge.SetFill(timer.Fill() > 0 ? timer.Fill() : 1);
    timer.SetFill(0);
    badge.PlayThenLoop("RechargeTrigger");
  }
  view_.Play(BoardEntryView::kSourceRecharge);
}
