/*
 * Connects the music on the board with the generators in the cells around it. While the game runs,
 * every change of entries leads to a new calculation of all recharge speeds; on loading, the time
 * that music played unseen is credited first. Events of a single accelerator are passed on with
 * the cell it stands in at that moment.
 */
#include "items/accelerators/source_accelerator_item_manager_model.h"

#include <functional>
#include <utility>

#include "board/changes/board_actions.h"
#include "board/input/item_drag_model.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/generators/auto_source_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/item_parts.h"

SourceAcceleratorItemManagerModel::SourceAcceleratorItemManagerModel(
    BoardGrid& grid, BoardActions& actions, const IBoardChangeNotifierModel& changes,
    ItemDragModel& drag)
    : grid_(grid), actions_(actions), drag_(drag) {
  subscriptions_ += changes.OnEntriesChanged.Subscribe(
      [this](const EntryChanges& changed) { HandleChanges(changed); });
}

// One that has been sold plays on unheard, and has no cell.
void SourceAcceleratorItemManagerModel::Watch(SourceAcceleratorItemModel& accelerator) {
  // The cell is looked up by the item's id at each event, since the item may have moved after the
  // subscription. The accelerator keeps the subscriptions itself.
  const auto atItsCell = [&](const Event<>& event, std::function<void(BoardEntryModel&)> act) {
    accelerator.Keep(event.Subscribe([this, id = accelerator.Item().UniqueId(), act] {
      if (BoardEntryModel* entry = grid_.FindItem(id)) act(*entry);
    }));
  };
  atItsCell(accelerator.OnStateChanged,
            [this](BoardEntryModel& entry) { actions_.AcceleratorStateChanged(entry); });
  atItsCell(accelerator.OnEffectTimerValueChanged,
            [this](BoardEntryModel& entry) { OnEffectTimerValueChanged.Raise(entry); });
  atItsCell(accelerator.OnDestroyed, [this](BoardEntryModel& entry) { Destroy(entry); });
}

// The credit must come first: evaluating an accelerator starts its countdown, which moves the last
// seen time on or ends the music, and the time away could then no longer be told.
void SourceAcceleratorItemManagerModel::LoadBoard() {
  CreditTimeAway();
  UpdateAccelerations();
  for (const auto& accelerator : PartsOn<SourceAcceleratorItemModel>(grid_)) {
    if (accelerator) accelerator->EvaluateReactivationState();
  }
}

// Looks at the three by three block with the entry in its middle, the entry's own cell included.
// For 4,3 these are rows 3 to 5 and columns 2 to 4; places without an entry are skipped.
std::vector<const SourceAcceleratorItemModel*> SourceAcceleratorItemManagerModel::PlayingAround(
    const BoardEntryModel& entry) const {
  std::vector<const SourceAcceleratorItemModel*> playing;
  const auto [row, column] = entry.Position();
  for (int down = -1; down <= 1; ++down) {
    for (int right = -1; right <= 1; ++right) {
      const BoardEntryModel* neighbour = grid_.Find({row + down, column + right});
      const auto* music = neighbour ? PartOn<SourceAcceleratorItemModel>(*neighbour) : nullptr;
      if (music && music->IsActive()) playing.push_back(music);
    }
  }
  return playing;
}

// On top of the time that the generators have credited themselves. All is counted before anything
// is credited: a hen lays at once, and the music then forgets how long it was unheard.
void SourceAcceleratorItemManagerModel::CreditTimeAway() {
  std::vector<std::pair<Ref<BaseSourceItemModel>, float>> credits;
  for (const BoardEntryModel& entry : grid_) {
    float seconds = 0;
    for (const SourceAcceleratorItemModel* music : PlayingAround(entry)) {
      // Music with multiplier 2 that played unseen for 600 seconds is worth 1200 seconds of
      // recharging. A second instrument adds its own product.
      seconds += music->Multiplier() * music->ActivatedTimeOffline();
    }
    // An entry may lack either part. The empty reference is stored all the same and passed over
    // when the credits are paid out.
    credits.emplace_back(PartOn<ManualSourceItemModel>(entry), seconds);
    credits.emplace_back(PartOn<AutoSourceItemModel>(entry), seconds);
  }
  for (const auto& [source, seconds] : credits) {
    if (source && seconds > 0) source->BoostRechargeTimer(seconds, false);
  }
}

// Several instruments add up.
void SourceAcceleratorItemManagerModel::UpdateAccelerations() {
  for (const BoardEntryModel& entry : grid_) {
    auto* tapped = PartOn<ManualSourceItemModel>(entry);
    auto* hen = PartOn<AutoSourceItemModel>(entry);
    if (!tapped && !hen) continue;
    const auto playing = PlayingAround(entry);
    // Silence means the normal speed of 1. With music the sum starts at 0, so the multipliers
    // replace that 1: 2 and 3 make 5, not 6.
    float acceleration = playing.empty() ? 1 : 0;
    for (const SourceAcceleratorItemModel* music : playing) acceleration += music->Multiplier();
    // A chest is left out, so music does not change its speed.
    if (tapped && !entry.Item()->IsChest()) tapped->SetRechargeAcceleration(acceleration);
    if (hen) hen->SetRechargeAcceleration(acceleration);
  }
}

void SourceAcceleratorItemManagerModel::HandleChanges(const EntryChanges& changes) {
  // Any change may have moved a generator or an instrument, so all speeds are worked out anew from
  // the board and no old value stays behind.
  UpdateAccelerations();
  for (const auto& [entry, changeType] : changes) {
    // Music that ran out while it was sold had no cell, so its end went unheard. Back on the board
    // it is evaluated again, and either plays on or ends now.
    if (!entry || changeType != EntryChangeType::UndoSale) continue;
    if (auto* music = PartOn<SourceAcceleratorItemModel>(*entry))
      music->EvaluateReactivationState();
  }
}

// A drag of this entry is finished while the item is still there, and the board actions hear of
// the end when the cell is already empty.
void SourceAcceleratorItemManagerModel::Destroy(BoardEntryModel& entry) {
  if (drag_.IsDraggingEntry(entry)) drag_.FinishDragInstance();
  entry.ClearItem();
  actions_.AcceleratorDestroyed(entry);
}
