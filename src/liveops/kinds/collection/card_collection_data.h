#pragma once

#include "base/ordered_map.h"
#include "liveops/kinds.h"

// An album in the save.
struct CardCollectionData {
  OrderedMap<int, int> acquiredCards = {};  // by card: how many copies; also those with none
  std::vector<int> completedPages = {};
  std::vector<int> notificationPendingPages = {};  // with a new card that he has not looked at
  std::vector<int> notificationPendingCards = {};
  bool albumCompleted = {};
  int pityCounter = {};
  OrderedMap<int, int> rarityPityCounter = {};  // by rarity: repeats since its last new card

  bool operator==(const CardCollectionData&) const = default;
  using Self = CardCollectionData;
  static constexpr auto fields = Fields(
      Field{"acquiredCards", &Self::acquiredCards}, Field{"completedPages", &Self::completedPages},
      Field{"notificationPendingPages", &Self::notificationPendingPages},
      Field{"notificationPendingCards", &Self::notificationPendingCards},
      Field{"albumCompleted", &Self::albumCompleted}, Field{"pityCounter", &Self::pityCounter},
      Field{"rarityPityCounter", &Self::rarityPityCounter});
};

struct LiveOpsCardCollectionProgressionData : ILiveOpsProgressionData {
  CardCollectionData collectionData = {};

  bool operator==(const LiveOpsCardCollectionProgressionData&) const = default;
  static constexpr auto fields =
      Fields(ILiveOpsProgressionData::fields,
             Field{"collectionData", &LiveOpsCardCollectionProgressionData::collectionData});
};
