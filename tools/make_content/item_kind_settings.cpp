// The settings of refills, bags, scissors, mirrors, music and tea.
#include <algorithm>
#include <set>

#include "item_table.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

using Items = std::vector<ItemRow>;

// The list is taken by value, so the caller's stays whole. What remains keeps the order of the
// table.
Items Having(Items items, const std::string& note) {
  std::erase_if(items, [&](const ItemRow& item) { return !item.Has(note); });
  return items;
}

// The first item speaks for the whole list, so the items handed in should share one family. An
// empty list gives 0.
int FamilyOf(const Items& items) { return items.empty() ? 0 : items.front().family; }

// Tools of several levels may name the same family; the set keeps it once and sorts the numbers.
// Tools without the note add nothing.
std::set<int> SparedFamilies(const Items& tools) {
  std::set<int> families;
  for (const ItemRow& tool : Having(tools, "not on")) {
    for (const std::string& family : Split(tool.Text("not on"), "|")) {
      families.insert(tool.ToWhole(family));
    }
  }
  return families;
}

json::value Refills(const Items& items, json::object settings) {
  // Up to this price an ad will do; never for those that lay by themselves.
  const json::value threshold = settings.at("minThresholdForAd");
  // The threshold is handed down to the single prices below, so it is taken out of the general
  // settings before they are written.
  settings.erase("minThresholdForAd");
  json::array prices;
  for (const ItemRow& item : Having(items, "refill")) {
    const json::object gems = {{"currencyType", 1}, {"currencyAmount", item.Whole("refill")}};
    prices.push_back({{"sourceId", item.id},
                      {"minThresholdForAd", item.kind == "AutoSource" ? 0 : threshold},
                      {"refreshCostAmount", gems}});
  }
  settings["sourceRechargeSettings"] = prices;
  return settings;
}

json::value Bags(const Items& bags) {
  json::array slots;
  for (const ItemRow& bag : bags) {
    slots.push_back({{"level", bag.level}, {"slots", bag.Whole("backpack slots")}});
  }
  const json::object general = {{"itemFamily", FamilyOf(bags)}};
  return {{"generalSettings", general}, {"slotSettings", slots}};
}

json::value Scissors(const Items& items) {
  const Items scissors = Having(items, "scissor cuts");
  json::array charges, spared;
  for (const ItemRow& item : scissors) {
    charges.push_back({{"level", item.level}, {"charges", item.Whole("scissor cuts")}});
  }
  for (const int family : SparedFamilies(scissors)) {
    // Counted over all items, not just the scissors: a family with 8 rows in the table gives 8,
    // the number of its levels as long as each level has one row.
    const auto levels = std::ranges::count(items, family, &ItemRow::family);
    spared.push_back({{"categoryId", family}, {"uncuttableUntilLevel", levels}});
  }
  return {{"itemFamily", FamilyOf(scissors)},
          {"chargesSettings", charges},
          {"restrictedFamilies", spared}};
}

json::value Mirrors(const Items& mirrors) {
  json::array properties;
  for (const ItemRow& mirror : mirrors) {
    const std::string& target = mirror.Text("mirror works on");
    // The words must match exactly. With any other target the mirror is still listed, but both
    // permissions are false.
    properties.push_back({{"id", mirror.id},
                          {"canUseOnCommonItems", target == "items"},
                          {"canUseOnPermanentSources", target == "generators"}});
  }
  const std::set<int> spared = SparedFamilies(mirrors);
  return {{"itemProperties", properties},
          {"forbiddenFamilies", json::array(spared.begin(), spared.end())}};
}

json::value Music(const Items& instruments) {
  json::array boosters;
  for (const ItemRow& item : instruments) {
    boosters.push_back({{"level", item.level},
                        {"multiplier", item.ToNumber(item.Text("accelerator").substr(1))},
                        {"duration", item.Whole("lasts")}});
  }
  const json::object general = {
      {"itemFamily", FamilyOf(instruments)},
      {"destroyAfterUse", !Having(instruments, "gone after use").empty()}};
  return {{"generalSettings", general}, {"boosterSettings", boosters}};
}

json::value Tea(const Items& teas) {
  json::array durations;
  for (const ItemRow& tea : teas) {
    durations.push_back({{"itemId", tea.id}, {"duration", tea.Whole("infinite energy")}});
  }
  return json::object{{"infiniteEnergyItemSettings", durations}};
}

}  // namespace

// Bags, Mirrors, Music and Tea read their notes without asking, and a missing one throws, so they
// get lists that are already sifted. Refills and Scissors take the full table and sift it
// themselves; Scissors also needs it to count the levels of other families.
void MakeItemKindSettings(const Workshop& workshop) {
  const Items items = ReadItemTable(workshop);
  workshop.WriteSettings("source-refresh-settings",
                         Refills(items, workshop.HandWritten("refills.json").as_object()));
  workshop.WriteSettings("backpack-settings", Bags(Having(items, "backpack slots")));
  workshop.WriteSettings("scissor-settings", Scissors(items));
  workshop.WriteSettings("mirror-item-settings", Mirrors(Having(items, "mirror works on")));
  workshop.WriteSettings("source-accelerator-settings", Music(Having(items, "accelerator")));
  workshop.WriteSettings("infinite-energy-settings", Tea(Having(items, "infinite energy")));
}
