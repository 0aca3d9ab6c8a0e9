// The catalogs of the main board, of Kite Day and of the Attic, and the items' English texts.
#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "item_table.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

// Items of this family go to the Attic without needing the note "event board only", and stay on
// the main board as well.
constexpr int kCoinFamily = 901;

// In the order of their numbers.
constexpr const char* kItemKinds[] = {
    "Source",      "AutoSource",    "IntermediateSource", "SpecialSource",      "ChestSource",
    "PrimaryDrop", "SecondaryDrop", "AutoDrop",           "IntermediateDrop",   "SpecialDrop",
    "UtilityItem", "Collectable",   "EventCollectable",   "LiveOpsCollectable", "Obstacle"};

// The number is the place in kItemKinds: "Source" gives 0, "Obstacle" 14. Moving a kind, or
// putting a new one in between, renumbers those after it in the written catalogs.
int KindNumber(const ItemRow& item) {
  const auto* kind = std::ranges::find(kItemKinds, item.kind);
  if (kind == std::end(kItemKinds)) {
    throw std::runtime_error("items.csv, " + item.name + ": no kind is called " + item.kind);
  }
  return static_cast<int>(kind - kItemKinds);
}

// The record's name and the key of the English text both come from here, so that one finds the
// other. The order lines build the same key by hand: a change of the pattern has to be made there
// too.
std::string Term(const ItemRow& item, const std::string& what) {
  return "Main/item_" + std::to_string(item.id) + "_" + what;
}

// 101000:0.50|102000:0.50
json::array Drops(const ItemRow& item, const std::string& list) {
  json::array drops;
  for (const std::string& drop : Split(list, "|")) {
    // For "101000:0.50" the number ends at the colon, which gives 101000, and the rate is read
    // from behind it. The colon is needed: without one, npos + 1 wraps to 0 and the id itself is
    // read as the rate.
    drops.push_back({{"dropId", item.ToWhole(drop)},
                     {"dropRate", item.ToNumber(drop.substr(drop.find(':') + 1))}});
  }
  return drops;
}

// The 4 of "10x4".
int Times(const ItemRow& item, const std::string& product) {
  // Without an x, npos + 1 is 0 and the whole text is read, so "10" gives 10.
  return item.ToWhole(product.substr(product.find('x') + 1));
}

// The first two families in the list. Orders take any further one for as common as the second.
void AddDropFamilies(const ItemRow& item, json::object& source) {
  // The family is the id without its last three digits: 101000 belongs to 101. From drops of the
  // families 101, 101, 102 and 103, the first sets the primary to 101, the second changes nothing,
  // the third sets the secondary to 102, and 103 finds both places taken.
  for (const std::string& drop : Split(item.Text("drops"), "|")) {
    const int family = item.ToWhole(drop) / 1000;
    source.emplace("primaryDropCategoryId", family);  // what is there stays
    if (source["primaryDropCategoryId"] != family)
      source.emplace("secondaryDropCategoryId", family);
  }
}

// One note fills two fields: charges of "10x4" mean 10 drops per recharge and a stack of 4, as
// ToWhole stops at the x and Times starts behind it.
json::object Generator(const ItemRow& item) {
  json::object source = {{"droppableItems", Drops(item, item.Text("drops"))},
                         {"dropsPerRecharge", item.Whole("charges")},
                         {"rechargesStack", Times(item, item.Text("charges"))},
                         {"rechargeTimer", item.Whole("recharge")},
                         {"spendsEnergy", item.Whole("energy") > 0}};
  if (item.Has("worn out after")) source["destroyAfterTaps"] = item.Whole("worn out after");
  AddDropFamilies(item, source);
  return source;
}

// Luggage is a generator that never recharges and is gone after its last tap.
void AddLuggage(const ItemRow& item, json::object& record) {
  // The number of taps is at once the size of the single charge and the count after which the item
  // is destroyed, so the two cannot drift apart. No rechargeTimer is written.
  record["manualSource"] = {{"droppableItems", Drops(item, item.Text("drops"))},
                            {"dropsPerRecharge", item.Whole("taps")},
                            {"rechargesStack", 1},
                            {"spendsEnergy", item.Whole("energy") > 0},
                            {"tier", item.Whole("tier")},
                            {"destroyAfterTaps", item.Whole("taps")}};
  json::array forced;
  // Text throws for a missing note, hence the question first; an empty list splits into no pieces
  // and leaves forcedDrops empty. A drop of "101000x3" gives item 101000 with an amount of 3.
  for (const std::string& drop : Split(item.Has("always") ? item.Text("always") : "", "|")) {
    forced.push_back({{"itemId", item.ToWhole(drop)}, {"amount", Times(item, drop)}});
  }
  record["chest"] = {{"unlockingTimer", item.Whole("opens in")}, {"forcedDrops", forced}};
}

json::object Wrapped(const char* name, json::value value) { return {{name, std::move(value)}}; }

// Empty for what is not collected.
json::object Reward(const ItemRow& item) {
  // These are functions and not values because Whole throws when the note is missing: a note is
  // read after Has has found it.
  const auto amount = [&](const char* note) { return Wrapped("amount", item.Whole(note)); };
  const auto currency = [&](int type, const char* note) {
    return Wrapped("currencyReward",
                   {{"currencyType", type}, {"currencyAmount", item.Whole(note)}});
  };
  // The first note that matches wins, so an item with both coins and gems pays coins. A
  // collectable without any of these notes also comes out empty, and AddCollectible then tries its
  // other cases.
  if (item.kind != "Collectable") return {};
  if (item.Has("coins")) return currency(0, "coins");
  if (item.Has("gems")) return currency(1, "gems");
  if (item.Has("energy")) return Wrapped("energyReward", amount("energy"));
  if (item.Has("xp")) return Wrapped("experienceReward", amount("xp"));
  if (item.Has("event progress")) {
    return Wrapped("genericLiveOpsReward",
                   Wrapped("eventProgressionReward", amount("event progress")));
  }
  if (item.Has("ladder level")) {
    return Wrapped("genericLiveOpsReward",
                   Wrapped("eventLevelUpgradeReward", amount("ladder level")));
  }
  return {};
}

// At most one case is written. A reward goes before a time skip or infinite energy, and these two
// go by their notes, whatever the kind of the item.
void AddCollectible(const ItemRow& item, json::object& record) {
  if (const json::object reward = Reward(item); !reward.empty()) {
    record["collectible"] = Wrapped("reward", reward);
  } else if (item.Has("time skip")) {
    record["collectible"] = Wrapped("timeSkip", item.Whole("time skip"));
  } else if (item.Has("infinite energy")) {
    record["collectible"] = Wrapped("infiniteEnergy", true);
  } else if (item.kind == "EventCollectable") {
    record["collectible"] = Wrapped("dashEventCollectible", true);
  } else if (item.kind == "LiveOpsCollectable") {
    record["liveOpsCollectible"] = Wrapped("pointsAmount", item.Whole("event points"));
  }
}

// "101000:1 / 102000:0.5|102001:0.5" makes two stages, the second with two drops. The note
// "stages" must give the same count, so that a forgotten stage stops the run instead of shortening
// the obstacle.
json::object Obstacle(const ItemRow& item) {
  json::array stages;
  for (const std::string& stage : Split(item.Text("stage drops"), " / ")) {
    stages.push_back(Wrapped("droppableItems", Drops(item, stage)));
  }
  if (std::ssize(stages) != item.Whole("stages")) {
    throw std::runtime_error("items.csv, " + item.name + ": every stage needs its drops");
  }
  return Wrapped("stages", stages);
}

json::object Record(const ItemRow& item) {
  json::object record = {{"id", item.id},
                         {"itemType", KindNumber(item)},
                         {"name", Term(item, "name")},
                         {"level", item.level},
                         {"hasCustomDescription", item.Has("say")}};
  // The column may also hold something other than a number; such text is passed over, where
  // ToWhole would throw.
  if (!item.droppedBy.empty() && std::isdigit(item.droppedBy.front())) {
    record["mainSourceCategoryId"] = item.ToWhole(item.droppedBy);
  }
  // The highest level has no next item and gets no "mergeable" at all. For the others the list of
  // extra drops is there even when it is empty.
  if (item.next != 0) {
    const std::string extras = item.Has("merge drops") ? item.Text("merge drops") : "";
    record["mergeable"] = {{"nextItemId", item.next}, {"droppableItems", Drops(item, extras)}};
  }
  if (item.Has("charges")) {
    record[item.Has("automatic") ? "autoSource" : "manualSource"] = Generator(item);
  }
  // This comes after the generator and replaces its "manualSource" if an item has both notes.
  if (item.Has("opens in")) AddLuggage(item, record);
  if (item.Has("stages")) {
    record["obstacle"] = Obstacle(item);
    record["displayAloneInProgression"] = true;  // obstacles do not merge into each other
  }
  AddCollectible(item, record);
  return record;
}

bool IsInAttic(const ItemRow& item) {
  return item.Has("event board only") || item.family == kCoinFamily;
}

bool IsKite(const ItemRow& item) { return item.kind == "LiveOpsCollectable"; }

}  // namespace

// Both the Attic's catalog and its balance settings take their items from here, which keeps the
// two alike.
json::array AtticItems(const Workshop& workshop) {
  json::array items;
  for (const ItemRow& item : ReadItemTable(workshop)) {
    if (IsInAttic(item)) items.push_back(Record(item));
  }
  return items;
}

// Serves the catalog of Kite Day and its balance settings, as AtticItems does for the Attic.
json::array KiteDayItems(const Workshop& workshop) {
  json::array items;
  for (const ItemRow& item : ReadItemTable(workshop)) {
    if (IsKite(item)) items.push_back(Record(item));
  }
  return items;
}

void MakeItemCatalogs(const Workshop& workshop) {
  json::array mainBoard;
  json::object texts;
  for (const ItemRow& item : ReadItemTable(workshop)) {
    if (!IsKite(item) && !item.Has("event board only")) mainBoard.push_back(Record(item));

    // Texts are gathered for all items, also for those kept off the main board, because the
    // records of Kite Day and the Attic point to the same keys. A description is added under the
    // same condition that sets hasCustomDescription.
    texts[Term(item, "name")] = item.name;
    if (item.Has("say")) texts[Term(item, "description")] = item.Text("say");
  }
  workshop.WriteSettings("board-item-settings", Wrapped("items", mainBoard));
  workshop.Write("Settings/Catalogs/kite-day.json",
                 json::serialize(Wrapped("items", KiteDayItems(workshop))));
  workshop.Write("Settings/Catalogs/attic.json",
                 json::serialize(Wrapped("items", AtticItems(workshop))));
  workshop.WriteTexts("en", "catalog", texts);
}
