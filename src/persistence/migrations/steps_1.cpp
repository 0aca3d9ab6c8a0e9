/*
 * Holds the steps from 1.4.0 to 1.28.0, each of which finds its part of the save with the old_save
 * helpers and edits it in place. Steps 1.15.0 and 1.17.0 also read settings through the sources:
 * the one draws rewards for surprise boxes, the other copies catalog entries into live events.
 * Order matters between steps: 1.17.0 looks up templates by the templateId that 1.13.0 writes.
 */
#include "base/date_time.h"
#include "base/log.h"
#include "persistence/migrations/steps.h"
#include "platform/services/secrets.h"
#include "toolkit/remote_settings_utils.h"
#include "toolkit/weighted_random.h"

using namespace old_save;

namespace {

constexpr int kFinishedEvent = 3;
constexpr int kStandardPass = 1;
constexpr int kSurpriseBox = 804000;
constexpr int kFirstTemplate = 1300;
constexpr int kReadyToStart = 1;

constexpr const char* kActiveLiveOps = "liveOpsManagerData.activeLiveOps";
constexpr const char* kPasses = "eventHistoryData.zidezadePassEvents";

// A single reward of old becomes the last of the list.
void MoveIntoList(JsonValue& step, const char* single, const char* list) {
  // The single reward stays where it was, as only a copy goes into the list: reward 1 with rewards
  // [2,3] gives [2,3,1]. The copy is made before the brackets below, which may add a member to the
  // step and so invalidate the pointer.
  const JsonValue* reward = step.Find(single);
  if (!reward || reward->IsNull()) return;
  JsonValue moved = *reward;
  JsonValue& rewards = step[list];
  if (!rewards.AsList()) rewards = JsonValue::List();
  rewards.AsList()->push_back(std::move(moved));
}

// What today's table offers for old boxes; null: it knows none.
JsonValue DrawPresent(const MigrationSources& sources) {
  const auto text = RemoteSettingsUtils(sources.assets).LoadRemoteSettings("surprise-box-settings");
  auto table = text ? FromJson<JsonValue>(*text) : JsonValue();
  const JsonValue* offered = nullptr;
  ForEachIn(table.Find("itemProperties"), [&](const JsonValue& item) {
    // The first match wins. The pointer leads into table, so the rewards are copied into the
    // result before table goes away.
    if (!offered && NumberIn(item, "itemId") == kSurpriseBox) offered = &item;
  });
  if (!offered) return {};

  const JsonValue* groups = offered->Find("possibleRewards");
  // A table that does not know the box gives null, but one that knows it without a list of rewards
  // is malformed and throws.
  if (!groups || !groups->AsList()) throw FormatError("a surprise box without rewards");
  const auto chance = [](const JsonValue& group) {
    const JsonValue* weight = group.Find("chance");
    // A group without a chance weighs 0.
    return weight ? weight->As<float>() : 0;
  };
  // The digits are read as a hexadecimal number, which becomes the seed, so each call has its own
  // draw.
  RandomProvider random(std::stoull(sources.entropy.Digits(8), nullptr, 16));
  const JsonValue* rewards = WeightedRandom(*groups->AsList(), chance, random).Find("rewards");
  if (!rewards) {
    throw FormatError(fmt::format("Can't find group reward for surprise box {}", kSurpriseBox));
  }
  return JsonValue::Object{{"rewards", *rewards}};
}

void FillSurpriseBox(JsonValue& item, const MigrationSources& sources) {
  if (NumberIn(item, "id") != kSurpriseBox) return;
  if (JsonValue present = DrawPresent(sources); !present.IsNull()) {
    item["surpriseBoxItemData"] = std::move(present);
    return;
  }
  LogError(
      "Surprise Box Item Settings not found for target item {}! Item will have no functionality.",
      kSurpriseBox);
  // Data from before must not stay on a box the table does not know, so the member goes
  // altogether.
  item.AsObject()->Remove("surpriseBoxItemData");
}

// The catalogs with which events were made before they kept their own settings.
class FrozenCatalog {
 public:
  // Only the pointer to id is kept, so it has to outlive the catalog; the callers pass literals.
  // For kind "schedule" the settings are named live-ops-schedule-catalog-settings-1_17_0. When
  // they are not found, the catalog stays null and every Find returns null.
  FrozenCatalog(const Resources& assets, const std::string& kind, std::string type, const char* id)
      : type_(std::move(type) + kJsonTypeModule), id_(id) {
    const auto text = RemoteSettingsUtils(assets).LoadRemoteSettings(
        "live-ops-" + kind + "-catalog-settings-1_17_0", {"MigrationSettings/", true, true});
    if (text) catalog_ = FromJson<JsonValue>(*text);
  }

  // With its type, as saves have it; null: there is none.
  JsonValue Find(int id) const {
    const JsonValue* entries = catalog_.Find("entries");
    if (!entries || !entries->AsList()) return {};
    for (const JsonValue& entry : *entries->AsList()) {
      if (NumberIn(entry, id_) != id) continue;
      // The type goes in ahead of the entry's own members, which are copied after it.
      JsonValue named = JsonValue::Object{{"$type", type_}};
      for (const auto& [name, value] : *entry.AsObject()) named[name] = value;
      return named;
    }
    return {};
  }

 private:
  const std::string type_;
  const char* id_;
  JsonValue catalog_;
};

}  // namespace

void Migrate_1_4_0(JsonValue& save, const MigrationSources&) {
  // Only the event with key 202425 is marked as finished, and only if the save has it.
  if (JsonValue* event = Session(save, std::string(kPasses) + ".202425")) {
    (*event)["eventStatus"] = kFinishedEvent;
  }
}

void Migrate_1_5_0(JsonValue& save, const MigrationSources&) {
  for (const char* events : {kPasses, "eventHistoryData.dashEvents"}) {
    ForEachEntry(Session(save, events), [](const std::string&, JsonValue& event) {
      ForEachIn(event.Find("pendingEventRewardsData.rewards"), [](JsonValue& step) {
        MoveIntoList(step, "reward", "rewards");
        MoveIntoList(step, "premiumReward", "premiumRewards");
      });
    });
  }
}

void Migrate_1_8_0(JsonValue& save, const MigrationSources&) {
  // Orders are gathered from all sections first and added to the pool afterwards. They are copied,
  // because their slots are removed from the section right after.
  JsonValue::List orders;
  ForEachEntry(FirstMap(save, "orderDifficultySectionManagerData.difficultySections"),
               [&](const std::string&, JsonValue& section) {
                 ForEachIn(section.Find("activeOrderSlots"), [&](JsonValue& order) {
                   if (!order.IsNull()) orders.push_back(order);
                 });
                 if (section.AsObject()) section.AsObject()->Remove("activeOrderSlots");
               });
  // Without this a save that had no orders would get an empty pool. It also makes the lookup below
  // sure to succeed, since any order found came from that map.
  if (orders.empty()) return;
  JsonValue& pool = (*save.Find(kFirstMap))["orderManagerData"]["activeOrders"]["orderPool"];
  if (!pool.AsList()) pool = JsonValue::List();
  for (JsonValue& order : orders) pool.AsList()->push_back(std::move(order));
}

void Migrate_1_12_1(JsonValue& save, const MigrationSources&) {
  JsonValue* last = FirstMap(save, "dailyRewardsData.lastCollectedTime");
  if (!last || last->IsNull()) return;
  const auto time = last->As<DateTime>();
  // The instant stays the same but is written with the local offset, which can change the date.
  // The default time is left as it is, since a conversion would make it look like a real one.
  if (time != DateTime()) *last = JsonValue::Of(time.ToLocalTime());
}

void Migrate_1_13_0(JsonValue& save, const MigrationSources&) {
  if (JsonValue* unlocks = FirstMap(save, "featureUnlockData"); unlocks && unlocks->AsObject()) {
    unlocks->AsObject()->Remove("liveOpsEvents");
  }
  // Every active event gets template 1300, whatever it had before.
  ForEachEntry(Session(save, kActiveLiveOps),
               [](const std::string&, JsonValue& event) { event["templateId"] = kFirstTemplate; });
}

void Migrate_1_15_0(JsonValue& save, const MigrationSources& sources) {
  const auto fill = [&sources](JsonValue& item) { FillSurpriseBox(item, sources); };
  // ForEachItemOnBoard does not enter backpacks, so their items are filled here, one level deep.
  // Each box found makes its own draw.
  const auto fillAll = [&fill](JsonValue& item) {
    fill(item);
    ForEachIn(item.Find("backpackItemData.items"), fill);
  };
  ForEachItemOnBoard(FirstMap(save, "boardData"), fillAll);
  ForEachIn(FirstMap(save, "storageInventoryData.items"), fillAll);
}

void Migrate_1_16_2(JsonValue& save, const MigrationSources&) {
  ForEachEntry(Session(save, kActiveLiveOps), [](const std::string&, JsonValue& event) {
    // A missing status reads as 0 and leaves the event unchanged; 1 and above count as having
    // taken part.
    if (NumberIn(event, "liveOpsStatus") >= kReadyToStart) event["hasParticipated"] = true;
  });
}

void Migrate_1_17_0(JsonValue& save, const MigrationSources& sources) {
  const JsonValue* active = Session(save, kActiveLiveOps);
  // With no events the catalogs need not be loaded. Otherwise each is loaded once, and all events
  // search the same three.
  if (!active || !active->AsObject() || active->AsObject()->size() == 0) return;
  const Resources& assets = sources.assets;
  const FrozenCatalog schedules(assets, "schedule", "LiveOpsScheduleSettings", "uid");
  const FrozenCatalog balances(assets, "balance", "LiveOpsBalanceSettings", "balanceId");
  const FrozenCatalog templates(assets, "template", "LiveOpsTemplateSettings", "templateId");
  ForEachEntry(Session(save, kActiveLiveOps), [&](const std::string&, JsonValue& event) {
    JsonValue schedule = schedules.Find(NumberIn(event, "liveOpsId"));
    JsonValue balance = balances.Find(NumberIn(event, "balanceId"));
    JsonValue look = templates.Find(NumberIn(event, "templateId"));
    // All three or none: if one entry is missing, the event keeps the settings it had, if any,
    // instead of a partial set.
    if (schedule.IsNull() || balance.IsNull() || look.IsNull()) return;
    event["settingsData"] = JsonValue::Object{{"scheduleSettings", std::move(schedule)},
                                              {"balanceSettings", std::move(balance)},
                                              {"templateSettings", std::move(look)}};
  });
}

void Migrate_1_18_0(JsonValue& save, const MigrationSources&) {
  ForEachEntry(Session(save, kPasses), [](const std::string&, JsonValue& event) {
    JsonValue* track = event.Find("pendingEventRewardsData");
    // A flag that is missing or false adds no pass type.
    if (track && IsSet(*track, "hasPremiumRewards")) (*track)["premiumPassType"] = kStandardPass;
  });
}

void Migrate_1_28_0(JsonValue& save, const MigrationSources&) {
  if (JsonValue* session = save.Find(kSession); session && session->AsObject()) {
    session->AsObject()->Remove("playerCategorizationBehaviourData");
  }
}
