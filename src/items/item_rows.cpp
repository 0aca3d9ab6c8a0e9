/*
 * Tells the board how each special kind of item comes to life and who answers for it. A row has up
 * to two halves: the first looks at a new item's settings and adds a saved record if they call for
 * one, the second builds the part that works on the item. WatchedBy also shows the part to its
 * manager, who can then listen to it. AddItemRules ties taps, drops and bubble making to
 * operations of the managers. The functions stored here hold the scope or its settings by
 * reference, so the scope must outlive them.
 */
#include "items/item_rows.h"

#include <memory>
#include <utility>

#include "base/scope.h"
#include "board/cells/item_kinds.h"
#include "board/item_rules.h"
#include "economy/energy/energy.h"
#include "items/accelerators/source_accelerator_item_manager_model.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/bubbles/bubble_item_manager_model.h"
#include "items/bubbles/bubble_spawner.h"
#include "items/chests/chest_manager_model.h"
#include "items/collectibles/collectible_item_manager_model.h"
#include "items/generators/auto_source_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "items/generators/source_item_manager_model.h"
#include "items/obstacles/obstacle_item_manager_model.h"
#include "items/obstacles/obstacle_item_model.h"
#include "items/surprise_box/surprise_box_manager_model.h"
#include "items/surprise_box/surprise_box_settings.h"
#include "items/tools/backpack_item_manager_model.h"
#include "items/tools/backpack_item_model.h"
#include "items/tools/mirror_item_manager_model.h"
#include "items/tools/mirror_item_model.h"
#include "items/tools/scissor_item_manager_model.h"
#include "items/tools/scissor_item_model.h"

namespace {

using SavedItem = PersistentBoardItemData;

// Makes the part from its item and these services, and shows it to its manager.
template <class Part, class Manager, class... Services>
auto WatchedBy(Scope& map) {
  return [&map](BoardItemModel& item) -> std::unique_ptr<ItemPart> {
    // The services follow the item in the order of the template list, so that list must match the
    // constructor of the part.
    auto part = std::make_unique<Part>(item, map.Get<Services>()...);
    // The manager listens before the part is handed out, so it misses no later event. The part
    // lies on the heap, so the reference stays good when the pointer moves on.
    map.Get<Manager>().Watch(*part);
    return part;
  };
}

ItemKinds::Row ChestRow(Scope& map) {
  return {.makePart = WatchedBy<ChestModel, ChestManagerModel, IDateTimeProvider, ICoroutineRunner,
                                IRandomProvider>(map)};
}

// Manual and automatic generators share one manager, but only the manual one is given energy,
// rigged drops and super charge.
ItemKinds::Row ManualSourceRow(Scope& map) {
  return {.makePart = WatchedBy<ManualSourceItemModel, SourceItemManagerModel, SourceServices,
                                IEnergyModel, RiggedItemGenerator, ISuperChargeModel>(map)};
}

ItemKinds::Row AutoSourceRow(Scope& map) {
  return {.makePart = WatchedBy<AutoSourceItemModel, SourceItemManagerModel, SourceServices>(map)};
}

ItemKinds::Row BubbleRow(Scope& map) {
  return {.makePart = WatchedBy<BubbleItemModel, BubbleItemManagerModel, IDateTimeProvider,
                                ICoroutineRunner, IWalletsProvider>(map)};
}

ItemKinds::Row BackpackRow(Scope& map) {
  // The holder of the settings is kept, not their value, so they are read afresh for each item.
  const auto& settings = map.Get<ISettings<BackpackSettings>>();
  return {[&settings](const BoardItemSettings& item, SavedItem& saved) {
            if (settings->SlotsOf(item)) saved.backpackItemData = BackpackItemData();
          },
          [&settings](BoardItemModel& item) {
            return std::make_unique<BackpackItemModel>(item, *settings.Value());
          }};
}

ItemKinds::Row ScissorRow(Scope& map) {
  const auto& settings = map.Get<ISettings<ScissorSettings>>();
  return {[&settings](const BoardItemSettings& item, SavedItem& saved) {
            // The record starts with the number of cuts from the settings: with 3 it begins as
            // ScissorItemData{3}.
            if (const auto cuts = settings->ChargesOf(item)) {
              saved.scissorItemData = ScissorItemData{*cuts};
            }
          },
          [](BoardItemModel& item) {
            // Needs the record to be there, and takes nothing from the settings: what the part
            // knows comes from the save.
            return std::make_unique<ScissorItemModel>(*item.PersistentData().scissorItemData);
          }};
}

ItemKinds::Row MirrorRow(Scope& map) {
  const auto& settings = map.Get<ISettings<MirrorSettings>>();
  return {[&settings](const BoardItemSettings& item, SavedItem& saved) {
            // OrNew leaves a record that is already there untouched.
            if (settings->Find(item.id)) saved.mirrorItemData.OrNew();
          },
          [&settings](BoardItemModel& item) {
            // An item may have its record while the settings no longer list its id; it then gets
            // default settings instead of reading an empty value.
            return std::make_unique<MirrorItemModel>(
                settings->Find(item.Id()).value_or(MirrorItemSettings()));
          }};
}

ItemKinds::Row AcceleratorRow(Scope& map) {
  using Settings = ISettings<SourceAcceleratorSettings>;
  const auto& settings = map.Get<Settings>();
  return {[&settings](const BoardItemSettings& item, SavedItem& saved) {
            if (settings->BoosterOf(item)) saved.sourceAcceleratorData.OrNew();
          },
          WatchedBy<SourceAcceleratorItemModel, SourceAcceleratorItemManagerModel, Settings,
                    IDateTimeProvider, ICoroutineRunner>(map)};
}

ItemKinds::Row SurpriseBoxRow(Scope& map) {
  const auto& settings = map.Get<ISettings<SurpriseBoxSettings>>();
  // The offer is drawn when the record is added and is stored with the item, so it stays the same
  // from then on. Without a second half in the row, the box gets no part from here.
  return {.addRecord = [&settings, &map](const BoardItemSettings& item, SavedItem& saved) {
    if (auto offer = settings->DrawOffer(item.id, map.Get<IRandomProvider>())) {
      saved.surpriseBoxItemData = std::move(*offer);
    }
  }};
}

ItemKinds::Row ObstacleRow(Scope& map) {
  // The catalog entry itself says whether the item is an obstacle. The record must come before the
  // part, whose constructor reads it without a check.
  return {[](const BoardItemSettings& item, SavedItem& saved) {
            if (item.obstacle) saved.obstacleItemData.OrNew();
          },
          WatchedBy<ObstacleItemModel, ObstacleItemManagerModel>(map)};
}

// An operation of a manager, who is made when it is first needed.
template <class Manager, class Result, class... Entries>
auto Asking(Scope& map, Result (Manager::*operation)(Entries...)) {
  // The manager is fetched at each call, so a rule can be added before its manager exists. Manager
  // and Entries are deduced from the operation, which therefore must not be overloaded.
  return
      [&map, operation](Entries... entries) { return (map.Get<Manager>().*operation)(entries...); };
}

template <class Manager>
ItemRules::Tap AskingAboutItem(Scope& map, bool (Manager::*operation)(BoardItemModel&)) {
  // For managers who want the item and not its cell. The cell must hold an item, as it is not
  // checked here.
  return [ask = Asking(map, operation)](BoardEntryModel& entry) { return ask(*entry.Item()); };
}

}  // namespace

void AddItemKinds(Scope& map) {
  ItemKinds& kinds = map.Get<ItemKinds>();
  kinds.Add(ItemKind::Chest, ChestRow(map));
  kinds.Add(ItemKind::ManualSource, ManualSourceRow(map));
  kinds.Add(ItemKind::AutoSource, AutoSourceRow(map));
  kinds.Add(ItemKind::Bubble, BubbleRow(map));
  kinds.Add(ItemKind::Backpack, BackpackRow(map));
  kinds.Add(ItemKind::Scissor, ScissorRow(map));
  kinds.Add(ItemKind::Mirror, MirrorRow(map));
  kinds.Add(ItemKind::Accelerator, AcceleratorRow(map));
  kinds.Add(ItemKind::SurpriseBox, SurpriseBoxRow(map));
  kinds.Add(ItemKind::Obstacle, ObstacleRow(map));
}

void AddItemRules(Scope& map) {
  ItemRules& rules = map.Get<ItemRules>();
  // A manager is looked up by the class named in the pointer: an interface named here must have
  // been registered with As, while the surprise box is asked by its concrete type.
  rules.Add(TapAnswer::SurpriseBox, Asking(map, &SurpriseBoxManagerModel::TryOpen));
  rules.Add(TapAnswer::Chest, AskingAboutItem(map, &IChestManagerModel::TryOpen));
  rules.Add(TapAnswer::Obstacle, AskingAboutItem(map, &IObstacleItemManagerModel::TryDamage));
  rules.Add(TapAnswer::Source, Asking(map, &ISourceItemManagerModel::GenerateItem));
  rules.Add(TapAnswer::Backpack, Asking(map, &IBackpackItemManagerModel::RetrieveItem));
  rules.Add(TapAnswer::Collectible, Asking(map, &ICollectibleItemManagerModel::Collect));

  rules.Add(DropAnswer::Backpack, Asking(map, &IBackpackItemManagerModel::AddToBackpack));
  rules.Add(DropAnswer::Scissor, Asking(map, &IScissorItemManagerModel::CutItem));
  rules.Add(DropAnswer::Mirror, Asking(map, &IMirrorItemManagerModel::TryEvolveItem));

  // Bubbles are no answer to a tap or a drop, so their maker has a place of its own.
  rules.SetBubbleMaker(Asking(map, &BubbleSpawner::TryCreateBubble));
}
