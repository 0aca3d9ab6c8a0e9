/*
 * Carries items from generators to the board. A tap enters through GenerateItem, which looks for
 * charges and room before the generator takes its price, then drops the item, adds what events
 * inject and removes a generator that is used up. Hens are asked when the board changes, when a
 * drag of one ends and when they recharge, and they lay until charges or room run out. A drop can
 * set off reactions that remove items or even the board, so refs are tested again afterwards.
 */
#include "items/generators/source_item_manager_model.h"

#include <utility>

#include "base/log.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/empty_entry_finder.h"
#include "board/changes/board_actions.h"
#include "board/input/item_drag_model.h"
#include "items/chests/chest_model.h"
#include "items/extra_points.h"
#include "items/generators/auto_source_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/generators/source_item_analytics.h"
#include "items/generators/source_item_drop_injector.h"
#include "items/item_dropper.h"
#include "items/item_parts.h"
#include "sound/sound_effects_model.h"
#include "ui/toast_notification_type.h"

SourceItemManagerModel::SourceItemManagerModel(
    BoardGrid& grid, const EmptyEntryFinder& finder, BoardItemGenerator& generator,
    ItemDropper& dropper, BoardActions& actions, const IBoardChangeNotifierModel& changes,
    const ItemDragModel& drag, const SourceItemDropInjector& injector,
    SourceItemAnalyticsModel& analytics, ISoundEffectsModel& sounds,
    ExtraPointCallbackProvider& extraPoints)
    : grid_(grid),
      finder_(finder),
      generator_(generator),
      dropper_(dropper),
      actions_(actions),
      drag_(drag),
      injector_(injector),
      analytics_(analytics),
      sounds_(sounds),
      extraPoints_(extraPoints) {
  subscriptions_ += changes.OnEntriesChanged.Subscribe(
      [this](const EntryChanges&) { GenerateAutoSourceItems(); });
  // A hen is passed over while she is held, so she has to be asked again when she is let go, even
  // if the board is as before.
  subscriptions_ += drag.OnDragFinished.Subscribe([this](const Drag& finished) {
    const BoardEntryModel* start = finished->DragStartEntry();
    if (start && PartOn<AutoSourceItemModel>(*start)) GenerateAutoSourceItems();
  });
}

void SourceItemManagerModel::Watch(BaseSourceItemModel& source) {
  source.Keep(source.OnChargeCountChanged.Subscribe(
      [this, &source] { OnChargeCountChanged.Raise(&source); }));
  source.Keep(source.OnRechargeTimerValueChanged.Subscribe(
      [this, &source](float share) { OnRechargeTimerValueChanged.Raise(&source, share); }));
}

void SourceItemManagerModel::Watch(AutoSourceItemModel& hen) {
  Watch(static_cast<BaseSourceItemModel&>(hen));
  hen.Keep(hen.OnCreateRequest.Subscribe([this] { GenerateAutoSourceItems(); }));
}

void SourceItemManagerModel::LoadBoard() {
  // This comes first, as a source that goes may leave a free cell for a hen.
  EvaluateDepletedSources();
  GenerateAutoSourceItems();
}

static bool AnswersTaps(const ManualSourceItemModel& source) {
  const auto* chest = source.Item().Part<ChestModel>();
  return source.Item().IsFree() && !source.IsBlocked() && (!chest || chest->IsOpen());
}

bool SourceItemManagerModel::GenerateItem(BoardEntryModel& entry) {
  const Ref<ManualSourceItemModel> source = PartOn<ManualSourceItemModel>(entry);
  if (!source || !AnswersTaps(*source)) return false;
  // Charges are looked at before room, so an empty generator on a full board is refused as empty.
  if (source->CurrentItemCharges() < 1) return Refuse(ToastNotificationType::EmptySource);
  // Room must be found before CreateItem, which takes energy and a charge and has no way to give
  // them back.
  const GeneratedEntry way{entry, finder_.GetNextAvailableEntry(entry)};
  if (!way.destination) return Refuse(ToastNotificationType::FullBoard);
  const std::optional<int> itemId = source->CreateItem();
  if (!itemId) return false;

  Drop(*itemId, way);
  if (!source) return true;  // the drop has ended an event, and its board
  const Ref<BoardItemModel> dropped = way.destination->Item();
  // The extras need the type of the source and a place to start from, so they come before a
  // used-up source is destroyed.
  const EntryList extras = DropInjectedItems(way.origin, source->Item().ItemType());
  if (source && !source->HasDurability()) DestroySourceItem(entry, source->DroppedItemOnDestroy());
  if (way.destination) actions_.EntriesGenerated({way.destination.Get()}, extras);
  if (dropped) extraPoints_.ProcessItemGeneration(entry, *dropped);
  return true;
}

bool SourceItemManagerModel::HasRoom(const BoardItemModel& source) const {
  const BoardEntryModel* entry = grid_.FindItem(source.UniqueId());
  // For a hen the flag narrows the search to the cells beside her; a tapped generator may use one
  // farther away.
  return entry && finder_.GetNextAvailableEntry(*entry, source.IsAutoSource());
}

void SourceItemManagerModel::EvaluateDepletedSources() {
  for (const Ref<ManualSourceItemModel>& source : PartsOn<ManualSourceItemModel>(grid_)) {
    // Destroying one source can set off changes elsewhere, so each ref is tested when its turn
    // comes.
    const bool isUsedUp = source && source->IsTemporary() && !source->IsRechargeable() &&
                          source->CurrentItemCharges() < 1;
    if (!isUsedUp) continue;
    LogWarning("Unintended case. Depleted source with no recharge cooldown still present in board");
    DestroySourceItem(*grid_.FindItem(source->Item().UniqueId()), source->DroppedItemOnDestroy());
  }
}

bool SourceItemManagerModel::Refuse(ToastNotificationType why) {
  OnInvalidInputTriggered.Raise(why);
  return false;
}

void SourceItemManagerModel::Drop(int itemId, const GeneratedEntry& way) {
  dropper_.Drop(itemId, way.origin, way.destination);
  if (way.destination) OnEntryGenerated.Raise(way);
  analytics_.HandleItemGenerated(itemId);
  sounds_.PlaySourceItemClick();
}

EntryList SourceItemManagerModel::DropInjectedItems(const EntryRef& origin,
                                                    BoardItemType sourceType) {
  EntryList filled;
  for (const int itemId : injector_.GetInjectedItems(sourceType)) {
    if (!origin) return {};
    // The search is repeated for each item, because the one before may have taken the cell.
    // Without a free cell the item goes to the reward inventory and is not listed as filled.
    const EntryRef free = finder_.GetNextAvailableEntry(*origin);
    if (!dropper_.DropOrKeep(itemId, origin, free, RewardSource::InjectedDrop)) continue;
    filled.push_back(free.Get());
    OnEntryGenerated.Raise({origin, free});
  }
  return filled;
}

void SourceItemManagerModel::DestroySourceItem(BoardEntryModel& entry,
                                               std::optional<int> replacement) {
  entry.ClearItem();
  if (replacement && generator_.CanGenerateItem(*replacement)) {
    entry.SetItem(generator_.GenerateItem(*replacement));
  }
  actions_.EntryDestroyed(entry);
}

// An egg changes the board, which asks the hens again: they answer when this round is over.
void SourceItemManagerModel::GenerateAutoSourceItems() {
  // A call from within the loop only sets this flag and returns, and the loop then makes another
  // round. Otherwise each egg could start a new loop inside the old one. The end comes with a
  // round during which nobody asked again.
  areHensDue_ = true;
  if (std::exchange(areHensLaying_, true)) return;
  while (std::exchange(areHensDue_, false)) {
    for (const Ref<AutoSourceItemModel>& hen : PartsOn<AutoSourceItemModel>(grid_)) {
      if (hen && hen->CurrentItemCharges() > 0) AutoGenerateItems(hen);
    }
  }
  areHensLaying_ = false;
}

void SourceItemManagerModel::AutoGenerateItems(const Ref<AutoSourceItemModel>& hen) {
  const EntryRef nest = grid_.FindItem(hen->Item().UniqueId());
  // A hen with charges may still be passed over here; they stay with her until she is asked again.
  if (!nest || !hen->Item().IsFree() || hen->IsBlocked() || drag_.IsDraggingEntry(*nest)) return;
  EntryList laid;
  // An egg can change the board, so hen and room are checked afresh for each one. With four
  // charges and two free cells beside her, she lays two and keeps two.
  while (hen && hen->CurrentItemCharges() > 0) {
    const EntryRef free = finder_.GetNextAvailableEntry(*nest, true);
    const std::optional<int> itemId = free ? hen->CreateItem() : std::nullopt;
    if (!itemId) break;
    Drop(*itemId, {nest, free, true});
    laid.push_back(free.Get());
  }
  // The eggs of one hen go into a single report, and a hen that laid none makes no report.
  if (nest && !laid.empty()) actions_.EntriesGenerated(laid);
}
