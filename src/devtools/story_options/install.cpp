/*
 * Adds the story's groups of rows to the debug options of a map: quests, orders, cutscenes, daily
 * rewards, purchases and player tags. Each group is built as a DebugOptions and moved into
 * MapOptions, and its functions look up the models when a row is used. Numbers are typed into rows
 * that write to StoryChoices, and the buttons beside them read them from there. StoryChoices
 * belongs to the application's scope, so it has to be added before the rows of a map are built.
 */
#include <algorithm>

#include "analytics/categorization/player_categorization.h"
#include "analytics/categorization/user_categorization_settings.h"
#include "analytics/local_analytics.h"
#include "base/feature.h"
#include "base/json.h"
#include "base/log.h"
#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "devtools/map_options.h"
#include "devtools/story_options/quest_jumps.h"
#include "features/daily_rewards/daily_rewards_model.h"
#include "hud/view/bottom_bar/reward_inventory_controller.h"
#include "offers/bundle_selectors.h"
#include "offers/bundle_trigger_moment_manager_model.h"
#include "orders/choice/order_item_selector.h"
#include "orders/order_manager_model.h"
#include "orders/supply/order_difficulty_section_manager_model.h"
#include "orders/timed/timed_order_manager_model.h"
#include "orders/view/order_manager_controller.h"
#include "quests/quest_manager.h"
#include "shop/bundles/daily_bundle_manager_model.h"
#include "shop/products/hard_currency_packs.h"
#include "shop/purchases/store_listener.h"
#include "shop/treasure/random_treasure_state_manager.h"
#include "shop/treasure/random_treasure_trigger_model.h"
#include "story/acts/act_catalogs.h"
#include "story/acts/act_manager_model.h"
#include "story/animatics/animatic_manager_model.h"
#include "story/cutscenes/timeline_animation_manager_model.h"
#include "story/threads/sms_manager_model.h"

namespace {

// What has been chosen in the rows, all zero or false at first. The rows hold references to these
// fields, so the object must outlive them.
struct StoryChoices {
  int questId = {};
  int actId = {};
  int smsId = {};
  int animaticId = {};
  int timelineId = {};
  int bundleId = {};
  BundleType bundleType = {};
  bool showsOrderDifficulty = {};
};

// Adds what the active orders lack to the reward box, one piece at a time. Each order is counted
// by itself: if one lacks two of an item and another lacks one, three are added.
void GetOrderItems(Scope& map) {
  auto& box = map.Get<RewardInventoryModel>();
  for (const OrderPtr& order : map.Get<IOrderManagerModel>().ActiveOrders()) {
    for (const auto& [item, count] : order->MissingItems()) {
      for (int index = 0; index < count; ++index) box.Add(item, true, RewardSource::Tutorial);
    }
  }
  // The controller is updated while the box still holds the new items, then ForceRemove is called
  // until it says no. Emptying the box first would leave the update nothing of them to show.
  map.Get<RewardInventoryController>().ImmediateUpdate();
  while (box.ForceRemove()) {
  }
}

// Orders 3 and 7 give "Current active orders: [ 3 7 ]." and no orders give "[ ]."
void LogOrders(Scope& map) {
  std::string text = "Current active orders: [";
  for (const OrderPtr& order : map.Get<IOrderManagerModel>().ActiveOrders()) {
    text += " " + std::to_string(order->Id());
  }
  // The list is passed as an argument and not as the format, so its content isn't searched for
  // braces.
  LogInfo("{} ].", text);
}

void AddQuests(Scope& map) {
  DebugOptions rows("Quests");
  auto& chosen = map.Get<StoryChoices>();
  rows.AddButton("GetOrderItems", [&map] { GetOrderItems(map); }).order = 16;
  rows.AddButton("CompleteQuest", [&map] { CompleteActiveQuest(map); }).order = 18;
  AddChoice(rows, "QuestId", chosen.questId).order = 20;
  // Here [&] is sound because map and chosen are references: the function is bound to the objects
  // behind them, which remain when AddQuests returns. A plain local variable caught this way would
  // be gone when the button is pressed. The number is read at the press, not now.
  rows.AddButton("AdvanceToQuest", [&] { AdvanceToQuest(map, chosen.questId); }).order = 21;
  rows.AddButton("CompleteAllQuests", [&map] { CompleteAllQuests(map); }).order = 22;
  rows.AddButton("LogCurrentQuest",
                 [&map] {
                   // There may be no active quest. The line is then logged with nothing behind the
                   // colon.
                   const QuestPtr quest = map.Get<IQuestManagerModel>().ActiveQuest();
                   LogInfo("Current active quest ID: {}", quest ? std::to_string(quest->Id()) : "");
                 })
      .order = 24;
  rows.AddButton("LogCurrentActiveOrders", [&map] { LogOrders(map); }).order = 25;
  rows.AddValue<int>("CompleteQuestCount",
                     [&map] { return map.Get<IQuestManagerModel>().CompletedQuestCount(); })
      .order = 26;
  // Moves the whole group away, so a row has to be added before this.
  MapOptions::Of(map).Show(std::move(rows));
}

void CreateTimedOrder(Scope& map) {
  // The settings are parsed from this text at each press. The compiler can't compare its keys with
  // TimedOrderSettings, so a field renamed there has to be renamed here by hand.
  map.Get<TimedOrderManagerModel>().TryCreateTimedOrder(FromJson<TimedOrderSettings>(R"({
      "characterId": "dara", "characterReactionId": "work", "itemObjectives": [101002, 104005],
      "rewards": [{"currencyReward": {"currencyType": "Soft", "currencyAmount": 34}}],
      "duration": 15, "bonusRewards": [{"energyReward": {"amount": 30}}],
      "isBonusRewardOverwritable": true})"));
}

void AddOrders(Scope& map) {
  using Sections = OrderDifficultySectionManagerModel;
  DebugOptions rows("Orders");
  rows.AddButton("LogActiveOrders", [&map] { map.Get<Sections>().LogActiveOrders(); });
  rows.AddButton("LogItemDifficulties",
                 [&map] { map.Get<OrderItemSelector>().LogItemDifficulties(); });
  rows.AddButton("LogOrderItemScores",
                 [&map] { map.Get<OrderItemSelector>().LogOrderItemScores(); });
  rows.AddButton("FillOrderBuffers", [&map] { map.Get<Sections>().FillOrderBuffers(); });
  rows.AddButton("EmptyOrderBuffers", [&map] { map.Get<Sections>().EmptyOrderBuffers(); });
  rows.AddButton("CreateTimedOrder", [&map] { CreateTimedOrder(map); });
  rows.AddValue<long long>("ConvenientOrderTimerForSelectedItem", [&map] {
    // Nothing may be selected, and a selected entry may hold no item. Both show 0 instead of
    // following a null pointer.
    const BoardEntryModel* entry = map.Get<ItemSelectionModel>().SelectedEntry();
    const BoardItemModel* item = entry ? entry->Item() : nullptr;
    return item ? item->InGameTimeCreated() : 0LL;
  });
  rows.AddValue<long long>("TotalTimePlayed",
                           [&map] { return map.Get<IAnalytics>().TotalTimePlayed(); });
  // The switch shows the flag kept in StoryChoices and doesn't ask the controller. Turning it
  // therefore has to do both: store the flag and tell the orders on the board.
  bool& isShown = map.Get<StoryChoices>().showsOrderDifficulty;
  rows.AddValue<bool>(
      "SetDebugOrderDifficultyEnabled", [&isShown] { return isShown; },
      [&](bool isOn) {
        isShown = isOn;
        map.Get<OrderManagerController>().SetDebugDifficultyActiveForOrders(isOn);
      });
  MapOptions::Of(map).Show(std::move(rows));
}

// The first step of that kind and number; null: there is none. The catalog keeps it.
template <class Step>
const Step* FindStep(const ActCatalogSettings& catalog, int Step::*id, int searched) {
  for (const ActSettings& act : catalog.acts) {
    for (const ActStep& each : act.steps) {
      // As gives null for a step of another kind, so the number is compared just for the kind
      // wanted. The number's field comes as a pointer to member, which lets one search serve
      // animatics and timelines alike.
      const Step* step = each.As<Step>();
      if (step && step->*id == searched) return step;
    }
  }
  return nullptr;
}

void PlayAnimatic(Scope& map, int id) {
  // The step found points into this catalog, so acts is held in a variable until StartAnimatic has
  // been called.
  const auto acts = map.Get<ActCatalogs>().Of(ActType::QuestAct);
  const auto* step = FindStep(*acts, &ActAnimaticSettings::animaticId, id);
  if (!step) throw InvalidOperationError("There is no animatic " + std::to_string(id));
  map.Get<AnimaticManagerModel>().StartAnimatic(*step);
}

// Looks through the quest acts first and then through the tutorials. A number found in both plays
// the one from the quests.
void PlayTimeline(Scope& map, int id) {
  const auto acts = map.Get<ActCatalogs>().Of(ActType::QuestAct);
  // Both catalogs are fetched before the search and stay held until the end, since the step may
  // point into either.
  const auto lessons = map.Get<ActCatalogs>().Of(ActType::TutorialAct);
  const auto* step = FindStep(*acts, &ActTimelineAnimationSettings::timelineId, id);
  if (!step) step = FindStep(*lessons, &ActTimelineAnimationSettings::timelineId, id);
  if (!step) {
    throw InvalidOperationError("No timeline found for TimelineId " + std::to_string(id) + ".");
  }
  map.Get<TimelineAnimationManagerModel>().StartAnimation(*step);
}

void AddCutscenes(Scope& map) {
  DebugOptions rows("Cutscenes");
  auto& chosen = map.Get<StoryChoices>();
  AddChoice(rows, "ActId", chosen.actId).order = 20;
  // Makes a button for one kind of act. The kind is copied into the function, while the number is
  // read from the choices at the press, so the four buttons share one ActId row and one place in
  // the order.
  const auto addAct = [&](const char* name, ActType type) {
    rows.AddButton(name,
                   [&map, &chosen, type] { map.Get<IActManagerModel>().Start(chosen.actId, type); })
        .order = 21;
  };
  addAct("PlayAct", ActType::QuestAct);
  addAct("PlaySpecialOrderAct", ActType::SpecialOrderAct);
  addAct("PlayTutorialAct", ActType::TutorialAct);
  addAct("PlayNewDayAct", ActType::NewDayAct);
  AddChoice(rows, "SMSId", chosen.smsId).order = 22;
  // The dialog's number is likewise taken when the button is pressed, so it can be changed between
  // two presses without building the rows again.
  rows.AddButton("PlaySMS", [&] { map.Get<SMSManagerModel>().StartDialog(chosen.smsId); }).order =
      23;
  AddChoice(rows, "AnimaticId", chosen.animaticId).order = 24;
  rows.AddButton("PlayAnimatic", [&] { PlayAnimatic(map, chosen.animaticId); }).order = 25;
  AddChoice(rows, "TimelineId", chosen.timelineId).order = 26;
  rows.AddButton("PlayTimeline", [&] { PlayTimeline(map, chosen.timelineId); }).order = 27;
  MapOptions::Of(map).Show(std::move(rows));
}

void AddDailyRewards(Scope& map) {
  DebugOptions rows("DailyRewards");
  rows.AddButton("ForceShow", [&map] { map.Get<DailyRewardsModel>().ForceShow(); });
  rows.AddButton("CollectRewards", [&map] { map.Get<DailyRewardsModel>().CollectWeeklyReward(); });
  rows.AddButton("ForceResetTimer", [&map] { map.Get<DailyRewardsModel>().ForceReset(); });
  MapOptions::Of(map).Show(std::move(rows));
}

void BuyFirstPack(Scope& map) {
  const auto packs = map.Get<RemoteHardCurrencyPackCatalogSettings>().Value();
  // An empty catalog has to be caught before front(), which is undefined for an empty vector. With
  // several packs, the first in the catalog's order is bought.
  if (packs->hardCurrencyPacks.empty()) throw InvalidOperationError("There is no pack of gems");
  map.Get<IVantorelStoreListener>().InitiatePurchase(packs->hardCurrencyPacks.front().productId);
}

void ForceShowBundle(Scope& map, BundleType type, int bundleId) {
  // The row lets a type be chosen that no offer uses. It is stopped here with a log entry before a
  // selector is looked up for it. Unlike an unknown animatic, it doesn't throw.
  if (std::ranges::count(kOfferTypes, type) == 0) {
    return LogError("Cannot show bundle from type {0}.", NameOf(type));
  }
  map.Get<BundleSelectors>().Get(type).TryForceRegisterBundle(bundleId);
}

void AddPurchases(Scope& map) {
  DebugOptions rows("IAP");
  rows.AddButton("PurchaseIAP", [&map] { BuyFirstPack(map); });
  rows.AddButton("RefreshRandomTreasureStacks",
                 [&map] { map.Get<RandomTreasureStateManager>().ForceRefreshStacks(); });
  rows.AddButton("ShowRandomTreasure",
                 [&map] { map.Get<RandomTreasureTriggerModel>().ForceShow(); });
  rows.AddButton("RefreshDailyBundles",
                 [&map] { map.Get<DailyBundleManagerModel>().ForceRefresh(); });
  rows.AddButton("ResetBundleTriggerMoments",
                 [&map] { map.Get<BundleTriggerMomentManagerModel>().ForceResetTriggers(); });
  // The three bundle rows belong together: number, type, then the button that uses both. They are
  // given the places 1 to 3, and the rows above keep their default place.
  auto& chosen = map.Get<StoryChoices>();
  AddChoice(rows, "BundleId", chosen.bundleId).order = 1;
  // An enum has no number row like BundleId, so it is read and written through two functions that
  // catch the choices by reference.
  rows.AddValue<BundleType>(
          "BundleType", [&chosen] { return chosen.bundleType; },
          [&chosen](BundleType type) { chosen.bundleType = type; })
      .order = 2;
  rows.AddButton("ForceShowBundle",
                 [&] { ForceShowBundle(map, chosen.bundleType, chosen.bundleId); })
      .order = 3;
  MapOptions::Of(map).Show(std::move(rows));
}

// Puts the names of the player's tags in one line. A tag that the settings don't know appears as
// INVALID_UID, so a known "Payer" and an unknown one give "Payer, INVALID_UID, " with the comma
// left at the end. Without tags the text is empty.
std::string TagNames(Scope& map, bool activeOnly) {
  const auto& categories = map.Get<IPlayerCategorizationModel>();
  // Held until the loop is over, because category points into these settings.
  const auto settings = map.Get<RemoteUserCategorizationSettings>().Value();
  std::string names;
  for (const PlayerTagData& tag : categories.CurrentTags()) {
    if (activeOnly && !categories.HasActiveTag(tag.tagUid)) continue;
    const auto* category = settings->Find(tag.tagUid);
    names += (category ? category->tagName : "INVALID_UID") + ", ";
  }
  return names;
}

void AddTags(Scope& map) {
  DebugOptions rows("User Categorization");
  // Both rows call TagNames each time they are read, so a change of tags shows without rebuilding
  // them. They have no setter.
  rows.AddValue<std::string>("CurrentTags", [&map] { return TagNames(map, false); }).order = 1;
  rows.AddValue<std::string>("ActiveTags", [&map] { return TagNames(map, true); }).order = 2;
  MapOptions::Of(map).Show(std::move(rows));
}

void AddStoryRows(Scope& map) {
  AddQuests(map);
  AddOrders(map);
  AddCutscenes(map);
  AddDailyRewards(map);
  AddPurchases(map);
  AddTags(map);
}

}  // namespace

// Ties the rows into the game. The choices go into the application's scope and not into a map's,
// so what was typed isn't tied to one map. AddStoryRows gets the scope of a map and finds them
// through it.
Feature StoryOptionsDoor() {
  return {.application = [](Scope& application) { application.Add<StoryChoices>(); },
          .mapUiControllers = AddStoryRows};
}
