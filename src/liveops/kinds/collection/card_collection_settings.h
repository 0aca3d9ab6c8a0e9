#pragma once

#include <algorithm>
#include <optional>

#include "liveops/kinds.h"
#include "toolkit/nearly_equal.h"
#include "values/most.h"

// An album: its pictures, pages, envelopes, and when a repeat becomes a missing picture. Rarities,
// cards, pages and packs are numbers that the settings choose.

struct CollectionCardSettings {
  int id = {};
  int rarity = {};  // as many stars
  int page = {};
  float dropRate = {};  // its weight among the cards of its rarity
  std::string name = {};

  bool operator==(const CollectionCardSettings& other) const {
    return id == other.id && rarity == other.rarity && page == other.page &&
           NearlyEqual(dropRate, other.dropRate) && name == other.name;
  }
  using Self = CollectionCardSettings;
  static constexpr auto fields =
      Fields(Field{"id", &Self::id}, Field{"rarity", &Self::rarity}, Field{"page", &Self::page},
             Field{"dropRate", &Self::dropRate, AtLeast(0)}, Field{"name", &Self::name});
};

// Pages come in the order of their first cards here, not in that of their own list.
struct CollectionCardCatalogSettings {
  std::vector<CollectionCardSettings> cards = {};

  bool operator==(const CollectionCardCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"cards", &CollectionCardCatalogSettings::cards, Required()});
};

struct CollectionPageSettings {
  int pageId = {};
  std::string pageName = {};
  std::vector<GenericRewardSettings> rewards = {};  // once, when all its cards are there

  bool operator==(const CollectionPageSettings&) const = default;
  using Self = CollectionPageSettings;
  static constexpr auto fields =
      Fields(Field{"pageId", &Self::pageId}, Field{"pageName", &Self::pageName},
             Field{"rewards", &Self::rewards});
};

struct CollectionPageCatalogSettings {
  std::vector<CollectionPageSettings> pages = {};

  bool operator==(const CollectionPageCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"pages", &CollectionPageCatalogSettings::pages, Required()});
};

struct CardDropChance {
  int rarity = {};
  float dropRate = {};

  bool operator==(const CardDropChance& other) const {
    return rarity == other.rarity && NearlyEqual(dropRate, other.dropRate);
  }
  static constexpr auto fields = Fields(Field{"rarity", &CardDropChance::rarity},
                                        Field{"dropRate", &CardDropChance::dropRate, AtLeast(0)});
};

// One kind of envelope.
struct CardPackSettings {
  int packId = {};
  int dropCount = {};
  std::vector<int> guaranteedDrops = {};             // rarities: one card of each
  std::vector<CardDropChance> randomizedDrops = {};  // for the others

  bool operator==(const CardPackSettings&) const = default;
  using Self = CardPackSettings;
  static constexpr auto fields = Fields(
      Field{"packId", &Self::packId}, Field{"dropCount", &Self::dropCount, AtLeast(0), kMostPieces},
      Field{"guaranteedDrops", &Self::guaranteedDrops, Required()},
      Field{"randomizedDrops", &Self::randomizedDrops, Required()});
};

struct CollectionPackCatalogSettings {
  std::vector<CardPackSettings> packs = {};

  bool operator==(const CollectionPackCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"packs", &CollectionPackCatalogSettings::packs, Required()});
};

// Luck has an end: so many repeats of one rarity since its last new card, and the next one is new.
struct CollectionPityEntrySettings {
  int rarity = {};
  int repetitionCountThreshold = {};

  bool operator==(const CollectionPityEntrySettings&) const = default;
  using Self = CollectionPityEntrySettings;
  static constexpr auto fields =
      Fields(Field{"rarity", &Self::rarity},
             Field{"repetitionCountThreshold", &Self::repetitionCountThreshold});
};

struct CollectionPitySettings {
  bool isEnabled = {};
  std::vector<CollectionPityEntrySettings> entries = {};  // in any order

  void OnDeserialized();  // refuses two entries for one rarity

  const CollectionPityEntrySettings* EntryFor(int rarity) const;  // null: none

  bool operator==(const CollectionPitySettings& other) const {
    return isEnabled == other.isEnabled && std::ranges::is_permutation(entries, other.entries);
  }
  static constexpr auto fields = Fields(Field{"isEnabled", &CollectionPitySettings::isEnabled},
                                        Field{"entries", &CollectionPitySettings::entries});
};

struct LiveOpsCardCollectionProgressionSettings : BaseLiveOpsProgressionSettings {
  CollectionCardCatalogSettings cardCatalogSettings = {};
  CollectionPackCatalogSettings packCatalogSettings = {};
  std::vector<GenericRewardSettings> albumRewards = {};
  CollectionPageCatalogSettings pageCatalogSettings = {};
  std::optional<CollectionPitySettings> pitySettings = {};

  void OnDeserialized();  // refuses a card twice, and a card whose page is missing

  bool operator==(const LiveOpsCardCollectionProgressionSettings&) const = default;
  using Self = LiveOpsCardCollectionProgressionSettings;
  static constexpr auto fields =
      Fields(BaseLiveOpsProgressionSettings::fields,
             Field{"cardCatalogSettings", &Self::cardCatalogSettings, Required()},
             Field{"packCatalogSettings", &Self::packCatalogSettings, Required()},
             Field{"albumRewards", &Self::albumRewards},
             Field{"pageCatalogSettings", &Self::pageCatalogSettings, Required()},
             Field{"pitySettings", &Self::pitySettings});
};

struct LiveOpsCollectionEventInteractionSettings : BaseLiveOpsInteractionSettings {
  std::string description = {};

  bool operator==(const LiveOpsCollectionEventInteractionSettings&) const = default;
  static constexpr auto fields =
      Fields(BaseLiveOpsInteractionSettings::fields,
             Field{"description", &LiveOpsCollectionEventInteractionSettings::description});
};
