/*
 * Joins an item's catalog settings, its saved record and the parts that act for its kinds. Plain
 * questions are answered from the settings or the record, while merging, drops and the steps of
 * its life are put to the parts. The parts are made in the constructor, and BoardEntryModel calls
 * Initialize and Disable as the item comes to a cell and leaves it.
 */
#include "board/cells/board_item_model.h"

#include <algorithm>
#include <utility>

#include "base/error.h"
#include "base/log.h"
#include "catalog/board_item_settings_provider.h"

// data_ points at the record that ownData_ holds, so ownData_ must be set first. The record keeps
// its address when a cell takes it over, and data_ stays good.
BoardItemModel::BoardItemModel(ItemUniqueId uniqueId, ItemRecord settings,
                               PersistentBoardItemData data,
                               const IBoardItemSettingsProvider& catalog, const ItemKinds& kinds)
    : uniqueId_(uniqueId),
      settings_(std::move(settings)),
      catalog_(catalog),
      ownData_(std::move(data)),
      data_(ownData_.Get()) {
  for (const auto& [kind, row] : kinds.Rows()) {
    // Is reads the settings and the record, so both have to be in place before this loop.
    if (!row.makePart || !Is(kind)) continue;
    std::unique_ptr<ItemPart> part = row.makePart(*this);
    if (!part) continue;
    // A locked item has its parts blocked from the start; DiscoverItem and UnlockItem lead to
    // Unblock, which frees them.
    part->SetBlocked(IsLocked());
    parts_.push_back({kind, std::move(part)});
  }
}

BoardItemModel::~BoardItemModel() { EmptyRefs(); }  // before its parts end

int BoardItemModel::CategoryId() const { return settings_->CategoryId(); }

int BoardItemModel::Level() const { return settings_->level; }

BoardItemType BoardItemModel::ItemType() const { return settings_->itemType; }

const std::string& BoardItemModel::NameTag() const { return settings_->nameTag; }

bool BoardItemModel::HasCustomDescription() const { return settings_->hasCustomDescription; }

// The chest and the two sources come from the catalog. The other kinds come from the record, so an
// item can lose one while it lives, as it does in OpenBubble.
bool BoardItemModel::Is(ItemKind kind) const {
  switch (kind) {
    case ItemKind::Chest:
      return settings_->chest.has_value();
    case ItemKind::ManualSource:
      return settings_->manualSource.has_value();
    case ItemKind::AutoSource:
      return settings_->autoSource.has_value();
    case ItemKind::Bubble:
      return data_->bubbleItemData.IsThere();
    case ItemKind::Backpack:
      return data_->backpackItemData.IsThere();
    case ItemKind::Scissor:
      return data_->scissorItemData.IsThere();
    case ItemKind::Mirror:
      return data_->mirrorItemData.IsThere();
    case ItemKind::Accelerator:
      return data_->sourceAcceleratorData.IsThere();
    case ItemKind::SurpriseBox:
      return data_->surpriseBoxItemData.IsThere();
    case ItemKind::Obstacle:
      return data_->obstacleItemData.IsThere();
  }
  return false;
}

bool BoardItemModel::IsMergeable() const { return settings_->mergeable.has_value(); }

bool BoardItemModel::IsCollectible() const {
  return settings_->collectible || settings_->liveOpsCollectible;
}

// With an unlockingTimer of 0 and no override, a chest that is also a source counts as temporary;
// with an override of 30 it does not.
bool BoardItemModel::IsTemporarySource() const {
  return (IsManualSource() || IsAutoSource()) && IsChest() &&
         settings_->chest->unlockingTimer <= 0 && data_->overrideChestOpenTimer == 0;
}

bool BoardItemModel::IsPotentialManualSource() const {
  return !IsManualSource() && catalog_.ManualSourcesCategories().contains(CategoryId());
}

void BoardItemModel::DiscoverItem() {
  data_->lockedItemData.isHidden = false;
  // An item can be hidden and locked at once; its parts then stay blocked until UnlockItem.
  if (!IsLocked()) Unblock();
}

// Throws before it changes anything, so a hidden item has to go through DiscoverItem first.
void BoardItemModel::UnlockItem() {
  if (IsHidden()) {
    throw InvalidOperationError(fmt::format("A hidden item cannot be unlocked. Id: {}", Id()));
  }
  data_->lockedItemData.isLocked = false;
  Unblock();
}

// A wrong call is only logged here, and the parts are not told: this lock does not unblock them.
void BoardItemModel::UnlockRegion() {
  if (!IsRegionLocked()) {
    LogError("Cannot unlock this entry's region. It's not Region Locked");
    return;
  }
  data_->lockedItemData.lockedRegion = 0;
  LogInfo("Region unlocked for this entry");
}

void BoardItemModel::OpenBubble() {
  // Destroys the part, so a bubble's part that calls this must not touch its own members
  // afterwards.
  std::erase_if(parts_, [](const KindPart& each) { return each.kind == ItemKind::Bubble; });
  data_->bubbleItemData = MaybeSaved<BubbleItemData>();
}

void BoardItemModel::StartAsNew() { TellParts(&ItemPart::StartAsNew); }

void BoardItemModel::Enable() { TellParts(&ItemPart::Enable); }

void BoardItemModel::Disable() { TellParts(&ItemPart::Disable); }

// One part that says no is enough. An item without parts answers true, even if the catalog does
// not let it merge: IsMergeable tells that.
bool BoardItemModel::CanMerge() const {
  return std::ranges::all_of(parts_, [](const KindPart& each) { return each.part->CanMerge(); });
}

void BoardItemModel::TakeOver(const BoardItemModel& origin, const BoardItemModel& destination) {
  for (const KindPart& each : parts_) each.part->TakeOver(origin, destination);
}

std::optional<ToastNotificationType> BoardItemModel::RefuseDrop(
    const BoardItemModel& dragged) const {
  // Parts stand in the order of the kinds' rows, so the earliest row that refuses decides which
  // notification is returned.
  for (const KindPart& each : parts_) {
    if (const auto refusal = each.part->RefuseDrop(dragged)) return refusal;
  }
  return {};
}

void BoardItemModel::Initialize() { TellParts(&ItemPart::Initialize); }

void BoardItemModel::Unblock() {
  // All parts are freed before any is enabled, so none starts while another is still blocked.
  for (const KindPart& each : parts_) each.part->SetBlocked(false);
  Enable();
}

// A part may end its own item: a bubble whose time is over, for one.
void BoardItemModel::TellParts(void (ItemPart::*tell)()) {
  // Becomes empty when the item is destroyed, and is checked before parts_ is read again. The loop
  // counts by index and asks for the size each time, because a call may also remove a part, which
  // would spoil an iterator.
  const Ref<BoardItemModel> self = this;
  for (size_t i = 0; self && i < parts_.size(); ++i) (*parts_[i].part.*tell)();
}
