/*
 * Holds the tunable rules for bundle offers: at which moments they may come, which types are asked
 * first, what a bundle requires, how it looks and what an order bundle costs. The raffle,
 * progression, live ops, user categorization and order catalogs share the same general and visual
 * settings and add their own lists or price rules. Each struct ties its members to text keys in
 * its fields table, where limits on numbers stand too, and is compared member by member. The
 * RemoteFacade aliases at the end give each outermost struct a key of its own; the nested ones
 * travel inside them.
 */
#pragma once

#include <optional>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"
#include "config/remote_facade.h"
#include "offers/bundle_info.h"
#include "shop/bundles/daily_bundle_settings.h"
#include "values/most.h"

// When an offer may come.
enum class BundleTriggerMoment {
  // QuestComplete is the zero value, so settings that name no moment stand for it. A new moment
  // goes behind the others to keep that so.
  QuestComplete,
  CloseNoResourcesPopup,
  CloseBoard,
  CloseQuestList,
  CloseEnergyPopup
};
// The table is written by hand, so a moment added to the enum needs its own row here. The pairs
// tie text and value together, not their position.
template <>
struct EnumNames<BundleTriggerMoment> {
  using enum BundleTriggerMoment;
  static constexpr EnumName all[] = {{"QuestComplete", QuestComplete},
                                     {"CloseNoResourcesPopup", CloseNoResourcesPopup},
                                     {"CloseBoard", CloseBoard},
                                     {"CloseQuestList", CloseQuestList},
                                     {"CloseEnergyPopup", CloseEnergyPopup}};
};

// The pause belongs to the moment and not to a bundle type. It begins when the moment has brought
// an offer, and its start is kept in BundleTriggerMomentData.
struct BundleTriggerMomentSettings {
  BundleTriggerMoment triggerMoment = {};
  int cooldown = {};  // seconds

  bool operator==(const BundleTriggerMomentSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"triggerMoment", &BundleTriggerMomentSettings::triggerMoment},
             Field{"cooldown", &BundleTriggerMomentSettings::cooldown, AtLeast(0)});
};

struct BundleTriggerMomentCatalogSettings {
  std::vector<BundleTriggerMomentSettings> triggerMoments = {};  // of two alike the first counts

  bool operator==(const BundleTriggerMomentCatalogSettings&) const = default;
  // The key differs from the member's name. The member can be renamed freely, but a changed string
  // no longer matches the stored settings.
  static constexpr auto fields =
      Fields(Field{"triggerMomentSettings", &BundleTriggerMomentCatalogSettings::triggerMoments});
};

struct BundleTypePrioritySettings {
  // The order of the list carries the meaning, and the comparison respects it: the same types in
  // another order are different settings.
  std::vector<BundleType> sortingPriority = {};  // who is asked first

  bool operator==(const BundleTypePrioritySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleTypePrioritySettings", &BundleTypePrioritySettings::sortingPriority});
};

// Each kind reads the one number beside it in its own way. The two Specific kinds want it exactly:
// with 5 quests done, SpecificQuestAmount 5 holds and 4 fails. QuestUid and QuestAmount want at
// least that much, so with 5 quests done QuestAmount 6 fails.
enum class BundleRequirementType {
  SpecificQuestUid,
  SpecificQuestAmount,
  QuestUid,
  QuestAmount,
  // This one looks downwards: it holds at the given energy and fails if the player has one more,
  // so it picks those who run short.
  EnergyThreshold,
  // Seconds since the last purchase; at 3600 seconds, 3600 holds and 3601 does not.
  LastPurchase,
  // Measured against the total time played, not against the calendar.
  ElapsedTime,
  // Seconds since a bundle of the same type was last chosen under such a requirement. It also
  // holds if none was chosen yet, or if the saved time lies ahead of the clock.
  RepeatedElapsedTime,
  // The number is a PlayerCategory cast to int, so renumbering that enum would change what
  // existing settings ask for.
  UserCategorization
};
template <>
struct EnumNames<BundleRequirementType> {
  using enum BundleRequirementType;
  static constexpr EnumName all[] = {{"SpecificQuestUid", SpecificQuestUid},
                                     {"SpecificQuestAmount", SpecificQuestAmount},
                                     {"QuestUid", QuestUid},
                                     {"QuestAmount", QuestAmount},
                                     {"EnergyThreshold", EnergyThreshold},
                                     {"LastPurchase", LastPurchase},
                                     {"ElapsedTime", ElapsedTime},
                                     {"RepeatedElapsedTime", RepeatedElapsedTime},
                                     {"UserCategorization", UserCategorization}};
};

struct BundleRequirementSettings {
  BundleRequirementType requirement = {};
  // Its unit hangs on the requirement: a quest, a count, energy, seconds or a category. That is
  // why no common limit stands in the fields table.
  int value = {};

  bool operator==(const BundleRequirementSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"requirement", &BundleRequirementSettings::requirement},
             Field{"value", &BundleRequirementSettings::value});
};
using BundleRequirements = std::vector<BundleRequirementSettings>;  // all must hold

struct CyclicalBundleGeneralSettings {
  // AtLeast(1) rules out 0, so an offer without a time can only be asked for by leaving this out.
  // 86400 makes it last a day.
  std::optional<int> bundleDuration = {};  // seconds; absent: offered once, without a time
  // Its own requirements are not asked. BundleSelectorData::viewedFirstOffer notes for each type
  // that it has been chosen.
  std::optional<int> firstBundleId = {};   // comes before all others, once
  std::vector<BundleTriggerMoment> triggerMoments = {};
  // Counted for each type: with 1, a raffle bundle that still waits to be shown already keeps out
  // the next raffle bundle.
  int maxBundleAmount = {};    // at one time, with those that wait to be shown
  bool showOnInitialize = {};  // the newest is shown again at each start

  bool operator==(const CyclicalBundleGeneralSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleDuration", &CyclicalBundleGeneralSettings::bundleDuration, AtLeast(1)},
             Field{"firstBundleId", &CyclicalBundleGeneralSettings::firstBundleId},
             Field{"triggerMoments", &CyclicalBundleGeneralSettings::triggerMoments},
             Field{"maxBundleAmount", &CyclicalBundleGeneralSettings::maxBundleAmount, AtLeast(0),
                   kMostPieces},
             Field{"showOnInitialize", &CyclicalBundleGeneralSettings::showOnInitialize});
};

struct CyclicalBundleVisualSettings {
  // An id that belongs to a look of another bundle type is passed over, and a fallback look comes
  // instead.
  std::optional<int> visualId = {};  // absent: one of those that fit everything
  // Chooses the list of looks that is searched. The old list does not stand in for the new one: if
  // the new one is empty, there is no look at all.
  bool useNewLayout = {};
  std::optional<PromoTagId> promoTagId = {};

  bool operator==(const CyclicalBundleVisualSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"visualId", &CyclicalBundleVisualSettings::visualId},
             Field{"useNewLayout", &CyclicalBundleVisualSettings::useNewLayout},
             Field{"promoTagId", &CyclicalBundleVisualSettings::promoTagId});
};

// Tied to the bundles of the same catalog by bundleId alone, so an id changed there has to be
// changed here too.
struct CyclicalBundleOfferVisualSettings {
  int bundleId = {};
  CyclicalBundleVisualSettings visualSettings = {};

  bool operator==(const CyclicalBundleOfferVisualSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleId", &CyclicalBundleOfferVisualSettings::bundleId},
             Field{"visualSettings", &CyclicalBundleOfferVisualSettings::visualSettings});
};
using BundleVisuals = std::vector<CyclicalBundleOfferVisualSettings>;

// A pool is drawn first, then one of its bundles.
struct RaffleBundlePoolSettings {
  int poolId = {};
  // Zero is the only limit, so the chances of the pools need not add up to 1 or 100.
  float poolChance = {};
  // These speak for the bundles of the pool, which have no requirements of their own.
  BundleRequirements requirements = {};

  bool operator==(const RaffleBundlePoolSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"poolId", &RaffleBundlePoolSettings::poolId},
             Field{"poolChance", &RaffleBundlePoolSettings::poolChance, AtLeast(0)},
             Field{"requirements", &RaffleBundlePoolSettings::requirements});
};

struct RaffleBundleSettings {
  int bundleId = {};
  float bundleChance = {};
  // Pools do not list their bundles; this number is the only link. A bundle that should lie in two
  // pools needs two entries.
  int poolId = {};

  bool operator==(const RaffleBundleSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleId", &RaffleBundleSettings::bundleId},
             Field{"bundleChance", &RaffleBundleSettings::bundleChance, AtLeast(0)},
             Field{"poolId", &RaffleBundleSettings::poolId});
};

struct RaffleBundleGeneralSettings {
  CyclicalBundleGeneralSettings generalSettings = {};
  BundleVisuals visualsSettings = {};
  std::vector<RaffleBundlePoolSettings> bundlePools = {};
  std::vector<RaffleBundleSettings> raffleBundles = {};

  bool operator==(const RaffleBundleGeneralSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"generalSettings", &RaffleBundleGeneralSettings::generalSettings},
             Field{"raffleBundlesVisualSettings", &RaffleBundleGeneralSettings::visualsSettings},
             Field{"bundlePools", &RaffleBundleGeneralSettings::bundlePools},
             Field{"raffleBundles", &RaffleBundleGeneralSettings::raffleBundles});
};

// Unlike a raffle bundle, this one carries its requirements itself and has neither a pool nor a
// chance.
struct ProgressionBundleSettings {
  int bundleId = {};
  BundleRequirements requirements = {};

  bool operator==(const ProgressionBundleSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleId", &ProgressionBundleSettings::bundleId},
             Field{"requirements", &ProgressionBundleSettings::requirements});
};

struct ProgressionBundleCatalogSettings {
  CyclicalBundleGeneralSettings generalSettings = {};
  BundleVisuals visualsSettings = {};
  std::vector<ProgressionBundleSettings> progressionBundles = {};

  bool operator==(const ProgressionBundleCatalogSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"generalSettings", &ProgressionBundleCatalogSettings::generalSettings},
      Field{"progressionBundlesVisualSettings", &ProgressionBundleCatalogSettings::visualsSettings},
      Field{"progressionBundles", &ProgressionBundleCatalogSettings::progressionBundles});
};

// An entry here is only one half: a live event also has to subscribe the id through
// ILiveOpsOfferableModel, and the offer goes again when the event unsubscribes it.
struct LiveOpsBundleSettings {
  int bundleId = {};
  BundleRequirements requirements = {};

  bool operator==(const LiveOpsBundleSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleId", &LiveOpsBundleSettings::bundleId},
             Field{"requirements", &LiveOpsBundleSettings::requirements});
};

struct LiveOpsBundleCatalogSettings {
  CyclicalBundleGeneralSettings generalSettings = {};
  BundleVisuals visualsSettings = {};
  std::vector<LiveOpsBundleSettings> liveOpsBundles = {};

  bool operator==(const LiveOpsBundleCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"generalSettings", &LiveOpsBundleCatalogSettings::generalSettings},
             Field{"liveOpsBundlesVisualSettings", &LiveOpsBundleCatalogSettings::visualsSettings},
             Field{"liveOpsBundles", &LiveOpsBundleCatalogSettings::liveOpsBundles});
};

struct UserCategorizationBundleChanceSettings {
  int id = {};
  float chance = {};

  bool operator==(const UserCategorizationBundleChanceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"id", &UserCategorizationBundleChanceSettings::id},
             Field{"chance", &UserCategorizationBundleChanceSettings::chance, AtLeast(0)});
};

// The chances lie inside the offer they belong to, so no pool id has to join them. In the stored
// settings their list is called bundleSettings.
struct UserCategorizationBundleOfferSettings {
  int uid = {};
  BundleRequirements requirements = {};
  std::vector<UserCategorizationBundleChanceSettings> chanceSettings = {};

  bool operator==(const UserCategorizationBundleOfferSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"uid", &UserCategorizationBundleOfferSettings::uid},
             Field{"requirements", &UserCategorizationBundleOfferSettings::requirements},
             Field{"bundleSettings", &UserCategorizationBundleOfferSettings::chanceSettings});
};

struct UserCategorizationBundleCatalogSettings {
  CyclicalBundleGeneralSettings generalSettings = {};
  BundleVisuals visualsSettings = {};
  std::vector<UserCategorizationBundleOfferSettings> userCategorizationOffers = {};

  bool operator==(const UserCategorizationBundleCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"generalSettings", &UserCategorizationBundleCatalogSettings::generalSettings},
             Field{"userCategorizationBundlesVisualSettings",
                   &UserCategorizationBundleCatalogSettings::visualsSettings},
             Field{"userCategorizationOffers",
                   &UserCategorizationBundleCatalogSettings::userCategorizationOffers});
};

// What open orders still miss, for one price.
struct OrderBundleConfigSettings {
  // With 3 kinds, 0.1 per gem and a discount of 0.2, wanted items worth 25 gems and one filler
  // worth 7 make 32 gems, and 32 * 0.1 * 0.8 is 2.56.
  int itemsPerBundle = {};          // kinds
  float pricePerGem = {};           // in the store
  float totalBundleDiscount = {};   // 0.2: a fifth less
  // Wanted items without a price do not help to reach it: with 2, an order for one priced and one
  // unpriced item gets no bundle.
  int minOrderItemsPerBundle = {};  // the others are thrown in

  bool operator==(const OrderBundleConfigSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"itemsPerBundle", &OrderBundleConfigSettings::itemsPerBundle, AtLeast(0), kMostPieces},
      Field{"pricePerGem", &OrderBundleConfigSettings::pricePerGem, AtLeast(0)},
      Field{"totalBundleDiscount", &OrderBundleConfigSettings::totalBundleDiscount, AtLeast(0),
            AtMost(1)},
      Field{"minOrderItemsPerBundle", &OrderBundleConfigSettings::minOrderItemsPerBundle,
            AtLeast(0), kMostPieces});
};

// There is no list of bundles as in the other catalogs: the contents come from what orders want,
// and the bundle id comes from the price tiers.
struct OrderBundleCatalogSettings {
  CyclicalBundleGeneralSettings generalSettings = {};
  BundleVisuals visualsSettings = {};
  OrderBundleConfigSettings orderBundleConfigSettings = {};

  bool operator==(const OrderBundleCatalogSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"generalSettings", &OrderBundleCatalogSettings::generalSettings},
      Field{"orderBundlesVisualSettings", &OrderBundleCatalogSettings::visualsSettings},
      Field{"orderBundleConfigSettings", &OrderBundleCatalogSettings::orderBundleConfigSettings});
};

struct OfferItemPriceSettings {
  int itemId = {};
  int price = {};  // gems for one

  bool operator==(const OfferItemPriceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"itemId", &OfferItemPriceSettings::itemId},
             Field{"hcPrice", &OfferItemPriceSettings::price, AtLeast(0), kMostOfACurrency});
};

struct OrderBundleItemRewardSettings {
  std::vector<OfferItemPriceSettings> bundleItemPriceSettings = {};

  bool operator==(const OrderBundleItemRewardSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"bundleItemPriceSettings", &OrderBundleItemRewardSettings::bundleItemPriceSettings});
};

// Fillers have a price list apart from the wanted items. Their price counts towards the sum as
// well, so they are thrown in but not left out of the reckoning.
struct OrderBundleBackfillRewardSettings {
  std::vector<OfferItemPriceSettings> backfillRewardPriceSettings = {};

  bool operator==(const OrderBundleBackfillRewardSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"backfillRewardPriceSettings",
                   &OrderBundleBackfillRewardSettings::backfillRewardPriceSettings});
};

struct OfferTierPriceSettings {
  int bundleId = {};
  float price = {};

  bool operator==(const OfferTierPriceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bundleId", &OfferTierPriceSettings::bundleId},
             Field{"usdPrice", &OfferTierPriceSettings::price, AtLeast(0)});
};

struct OrderBundleTierPriceCatalogSettings {
  // The order decides: for 2.56, the tiers 0.99, 1.99, 4.99 give 1.99, while 4.99, 1.99, 0.99 give
  // 0.99. If all are dearer, as 4.99 and 9.99 are, the 4.99 is taken, and an empty list gives no
  // offer.
  std::vector<OfferTierPriceSettings> tierPriceSettings = {};  // the last that fits counts

  bool operator==(const OrderBundleTierPriceCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"tierPriceSettings", &OrderBundleTierPriceCatalogSettings::tierPriceSettings});
};

using RemoteRaffleBundleGeneralSettings =
    RemoteFacade<RaffleBundleGeneralSettings, "raffleBundleSettings">;
using RemoteProgressionBundleCatalogSettings =
    RemoteFacade<ProgressionBundleCatalogSettings, "progressionBundleSettings">;
using RemoteUserCategorizationBundleCatalogSettings =
    RemoteFacade<UserCategorizationBundleCatalogSettings, "userCategorizationBundleSettings">;
using RemoteLiveOpsBundleCatalogSettings =
    RemoteFacade<LiveOpsBundleCatalogSettings, "liveOpsBundleSettings">;
using RemoteOrderBundleCatalogSettings =
    RemoteFacade<OrderBundleCatalogSettings, "orderBundleSettings">;
using RemoteOrderBundleItemRewardSettings =
    RemoteFacade<OrderBundleItemRewardSettings, "orderBundleItemRewardSettings">;
using RemoteOrderBundleBackfillRewardSettings =
    RemoteFacade<OrderBundleBackfillRewardSettings, "orderBundleBackfillRewardSettings">;
using RemoteOrderBundleTierPriceCatalogSettings =
    RemoteFacade<OrderBundleTierPriceCatalogSettings, "orderBundleTierPriceSettings">;
using RemoteBundleTriggerMomentCatalogSettings =
    RemoteFacade<BundleTriggerMomentCatalogSettings, "bundleTriggerMomentSettings">;
using RemoteBundleTypePrioritySettings =
    RemoteFacade<BundleTypePrioritySettings, "bundleTypePrioritySettings">;
