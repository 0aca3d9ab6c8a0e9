/*
 * Turns a kind of measure, an item and the order in the making into one number for the scoring
 * rules. Repetitions come from the tallies of the order, surplus and board space from the item's
 * family, absence from the items info, and the drop kinds from the catalog. The highest level of
 * each family is worked out ahead and renewed with the catalog, since it would otherwise take a
 * pass over all items for each measure.
 */
#include "orders/choice/order_item_selector_rule_domain_provider.h"

#include <algorithm>

#include "catalog/board_item_settings_provider.h"
#include "items/families/family_info.h"
#include "options/game_global_settings.h"
#include "orders/choice/order_items_info_manager.h"

OrderItemSelectorRuleDomainProvider::OrderItemSelectorRuleDomainProvider(
    const IBoardItemSettingsProvider& catalog, const IBoardItemFamilyInfoManager& families,
    const OrderItemsInfoManager& info)
    : catalog_(catalog), families_(families), info_(info) {
  // Has to be done here too, not only in the handler, or the levels could be asked for before the
  // first update.
  FindTopLevels();
  subscriptions_ += catalog_.OnUpdate.Subscribe([this] { FindTopLevels(); });
}

float OrderItemSelectorRuleDomainProvider::GetDomain(OrderItemSelectionRuleDomainType type,
                                                     int itemId, const OrderInMaking& order) const {
  using Items = GameGlobalSettings::ItemSettings;
  const int familyId = Items::GetItemFamily(itemId);
  const int level = Items::GetItemLevel(itemId);
  const IDropItemFamilyInfoModel* family = families_.GetFamilyInfoModel(familyId);
  // A lambda, so that the excess is only worked out for the two measures that need it. A family
  // without a model has none.
  const auto usableExcess = [&]() -> float {
    return family ? family->GetItemUsableExcess(itemId) : 0;
  };
  const auto isOfType = [&](BoardItemType itemType) {
    const ItemRecord item = catalog_.Find(itemId);
    return item && item->itemType == itemType;
  };

  using enum OrderItemSelectionRuleDomainType;
  switch (type) {
    case LevelRepetitionCount:
      return order.inUse.OfLevel(level);
    case ItemRepetitionCount:
      return order.inUse.OfItem(itemId);
    case FamilyRepetitionCount:
      return order.inUse.OfFamily(familyId);
    case SourceRepetitionCount:
      return CountOfSameSource(itemId, order.inUse);
    case AbsenceCount:
      return info_.GetItemAbsenceCount(itemId);
    case ItemValueSurplus:
      // Of the family as a whole; the usable excess is the one that depends on the item.
      return family ? family->ItemExcess() : 0;
    case UsableItemValueSurplus:
      return usableExcess();
    case ItemAccountedValue:
      // A usable excess of 6 for an item worth 8 gives 0.75, and from 8 on it is 1. A negative
      // excess counts as 0.
      return std::clamp(usableExcess() / Items::GetItemValue(itemId), 0.f, 1.f);
    case BoardSpaceUseCount:
      return family ? family->TotalBoardSpaceUseCount() : 0;
    case UsableBoardSpaceUseCount:
      return family ? family->GetUsableBoardSpaceUseCount(itemId) : 0;
    case IsSecondaryDrop:
      return isOfType(BoardItemType::SecondaryDrop);
    case IsIntermediateDrop:
      return isOfType(BoardItemType::IntermediateDrop);
    case IsAutoDrop:
      return isOfType(BoardItemType::AutoDrop);
    case IsMaxLevel:
      // The comparison becomes 1 or 0. at() throws std::out_of_range for a family that has no
      // items on the main board, here and for the normalized level.
      return level == topLevels_.at(familyId);
    case ItemLevel:
      return level;
    case NormalizedItemLevel:
      // The cast comes before the division, which would otherwise drop the fraction: level 3 of 12
      // gives 0.25, not 0.
      return static_cast<float>(level) / topLevels_.at(familyId);
    case SameOrderLevelRepetitionCount:
      return order.picked.OfLevel(level);
    case SameOrderItemRepetitionCount:
      return order.picked.OfItem(itemId);
    case SameOrderFamilyRepetitionCount:
      return order.picked.OfFamily(familyId);
    case SameOrderSourceRepetitionCount:
      // Compares the candidate with each pick, and the pick's family is the one asked for its
      // sources.
      return static_cast<float>(std::ranges::count_if(
          order.picked.items, [&](int picked) { return IsSameSource(picked, itemId); }));
  }
  // Reached only by a value that is none of the enumerators, as each case returns.
  throw ArgumentError("type");
}

void OrderItemSelectorRuleDomainProvider::FindTopLevels() {
  // Cleared first, so that a family that left the catalog goes and a top level can also fall.
  topLevels_.clear();
  for (const auto& [id, item] : catalog_.GetItemsFromBoardId(0)) {
    // A new family starts at 0. The key is CategoryId, while GetDomain looks up what GetItemFamily
    // gives, so the two have to agree.
    int& top = topLevels_[item->CategoryId()];
    top = std::max(top, item->level);
  }
}

// Asks the first one's family, which names one other at most.
bool OrderItemSelectorRuleDomainProvider::IsSameSource(int firstId, int secondId) const {
  using Items = GameGlobalSettings::ItemSettings;
  const int secondFamily = Items::GetItemFamily(secondId);
  // Answers before a model is needed, so items of one family match even when it has none.
  if (Items::GetItemFamily(firstId) == secondFamily) return true;
  const IDropItemFamilyInfoModel* first =
      families_.GetFamilyInfoModel(Items::GetItemFamily(firstId));
  // Not symmetric: only the first item's model is asked, so swapping the arguments can change the
  // answer.
  return first && (first->PrimaryDropFamilyId() == secondFamily ||
                   first->SecondaryDropFamilyId() == secondFamily);
}

// Of its own family, and of the other one that the same generators drop.
int OrderItemSelectorRuleDomainProvider::CountOfSameSource(int itemId,
                                                           const ItemTally& tally) const {
  const int familyId = GameGlobalSettings::ItemSettings::GetItemFamily(itemId);
  const IDropItemFamilyInfoModel* family = families_.GetFamilyInfoModel(familyId);
  // Without a model even the pieces of its own family are not counted.
  if (!family) return 0;
  return tally.OfFamily(familyId) + tally.OfFamily(family->PrimaryDropFamilyId()) +
         tally.OfFamily(family->SecondaryDropFamilyId());
}
