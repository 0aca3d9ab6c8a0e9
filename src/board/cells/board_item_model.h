#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/ref.h"
#include "board/cells/board_data.h"
#include "board/cells/item_kinds.h"

class IBoardItemSettingsProvider;
enum class BoardItemType;

using ItemUniqueId = uint64_t;  // of one item model; not saved, never 0

// One item: its catalog record, its saved record and the parts that make it special. Made by the
// BoardItemGenerator, owned by its cell.
class BoardItemModel : public Referable {
 public:
  BoardItemModel(ItemUniqueId uniqueId, std::shared_ptr<const BoardItemSettings> settings,
                 PersistentBoardItemData data, const IBoardItemSettingsProvider& catalog,
                 const ItemKinds& kinds);
  ~BoardItemModel();

  ItemUniqueId UniqueId() const { return uniqueId_; }
  int Id() const { return data_->id; }
  int CategoryId() const;
  int Level() const;
  BoardItemType ItemType() const;
  const std::string& NameTag() const;
  bool HasCustomDescription() const;
  const BoardItemSettings& Settings() const { return *settings_; }
  PersistentBoardItemData& PersistentData() { return *data_; }  // stays where it is
  const PersistentBoardItemData& PersistentData() const { return *data_; }
  DateTime TimeCreated() const { return data_->timeCreated; }
  long long InGameTimeCreated() const { return data_->inGameTimeCreated; }

  bool Is(ItemKind kind) const;
  bool IsMergeable() const;
  bool IsMaxLevel() const { return !IsMergeable(); }
  bool IsCollectible() const;
  bool IsManualSource() const { return Is(ItemKind::ManualSource); }
  bool IsAutoSource() const { return Is(ItemKind::AutoSource); }
  bool IsTemporarySource() const;        // a chest that needs no opening
  bool IsPotentialManualSource() const;  // becomes a generator at a higher level
  bool IsChest() const { return Is(ItemKind::Chest); }
  bool IsBubble() const { return Is(ItemKind::Bubble); }
  bool IsBackpack() const { return Is(ItemKind::Backpack); }
  bool IsScissor() const { return Is(ItemKind::Scissor); }
  bool IsMirror() const { return Is(ItemKind::Mirror); }
  bool IsAccelerator() const { return Is(ItemKind::Accelerator); }
  bool IsSurpriseBox() const { return Is(ItemKind::SurpriseBox); }
  bool IsObstacle() const { return Is(ItemKind::Obstacle); }

  // The model of one of its kinds; null when it is not of that kind.
  template <class T>
  T* Part() const {
    for (const KindPart& each : parts_) {
      if (T* part = dynamic_cast<T*>(each.part.get())) return part;
    }
    return nullptr;
  }

  bool IsHidden() const { return data_->lockedItemData.isHidden; }
  bool IsLocked() const { return IsHidden() || data_->lockedItemData.isLocked; }
  int HiddenItemId() const { return data_->lockedItemData.hiddenItemId; }
  int LockedRegion() const { return data_->lockedItemData.lockedRegion; }
  bool IsRegionLocked() const { return LockedRegion() > 0; }
  bool IsFree() const { return !IsLocked() && !IsBubble(); }  // the player's to give away

  void DiscoverItem();
  void UnlockItem();  // throws while it is hidden
  void UnlockRegion();
  void OpenBubble();  // destroys the bubble's part

  // For all its parts.
  void StartAsNew();
  void Enable();
  void Disable();
  bool CanMerge() const;
  void TakeOver(const BoardItemModel& origin, const BoardItemModel& destination);
  std::optional<ToastNotificationType> RefuseDrop(const BoardItemModel& dragged) const;

 private:
  friend class BoardEntryModel;
  struct KindPart {
    ItemKind kind;
    std::unique_ptr<ItemPart> part;
  };

  void Initialize();
  void Unblock();
  void TellParts(void (ItemPart::*tell)());

  const ItemUniqueId uniqueId_;
  const std::shared_ptr<const BoardItemSettings> settings_;
  const IBoardItemSettingsProvider& catalog_;
  OneOf<PersistentBoardItemData> ownData_;  // off the board; on it, the saved cell owns the record
  PersistentBoardItemData* const data_;
  std::vector<KindPart> parts_;
};
