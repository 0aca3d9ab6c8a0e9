// The catalogue of quests, their days and their titles.
#include <stdexcept>

#include "item_table.h"
#include "workshop.h"

namespace json = boost::json;

namespace {

// These numbers go into the settings as currencyType. ReadReward writes the same 1 for gems, but
// leaves the type out for coins.
constexpr int kCoins = 0;
constexpr int kGems = 1;

json::object QuestCurrency(int type, int amount) {
  return {{"currencyType", type}, {"currencyAmount", amount}};
}

// "xp 12", "gems 5" or "103002 x1"
json::object QuestReward(const std::string& text) {
  // The first word decides the kind, the second is the amount. For an item the sign before the
  // number is cut off, so "103002 x1" gives item 103002 once. Other words, such as "coins 5", fail
  // in stoi, which throws.
  const std::vector<std::string> words = SplitWords(text);
  if (words.size() != 2) throw std::invalid_argument(text);
  if (words[0] == "xp") return {{"experienceReward", {{"amount", std::stoi(words[1])}}}};
  if (words[0] == "gems") return {{"currencyReward", QuestCurrency(kGems, std::stoi(words[1]))}};
  return {
      {"itemReward", {{"itemId", std::stoi(words[0])}, {"amount", std::stoi(words[1].substr(1))}}}};
}

// The star of the day's track: a generator, or a part of one.
bool IsSpecialReward(const json::object& reward, const std::vector<ItemRow>& items) {
  // Experience and gems have no itemReward and are never special; nor is an item that the table
  // does not have.
  const json::value* item = reward.if_contains("itemReward");
  if (!item) return false;
  for (const ItemRow& row : items) {
    if (row.id == item->at("itemId")) return row.kind == "Source" || row.kind == "AutoSource";
  }
  return false;
}

json::object QuestOf(const CsvTable::Row& row, const std::vector<ItemRow>& items) {
  json::array rewards;
  bool hasSpecialReward = false;
  for (const std::string& text : Split(row.at("rewards"), "; ")) {
    const json::object reward = QuestReward(text);
    // One special reward is enough for the whole quest.
    hasSpecialReward = hasSpecialReward || IsSpecialReward(reward, items);
    rewards.push_back(reward);
  }
  return {{"id", std::stoi(row.at("id"))},
          {"uid", std::stoi(row.at("order"))},
          {"characterId", row.at("character")},
          {"reactionId", row.at("reaction")},
          {"cost", json::array({QuestCurrency(kCoins, std::stoi(row.at("cost")))})},
          {"rewards", rewards},
          {"hasSpecialReward", hasSpecialReward}};
}

// Only the last day is compared, so the quests of a day must stand together in the table. Quests
// 1, 2 and 3 on day 1 and 4 on day 2 give the days 1 to 3 and 4 to 4. A day that came back later
// would get a second entry.
void AddToDay(json::array& days, const CsvTable::Row& row) {
  const int day = std::stoi(row.at("day"));
  const int id = std::stoi(row.at("id"));
  if (days.empty() || days.back().at("day") != day) {
    days.push_back({{"id", day}, {"day", day}, {"beginQuest", id}});
  }
  // Each row overwrites the end, so the last quest of the day remains.
  days.back().as_object()["endQuest"] = id;
}

}  // namespace

void MakeQuests(const Workshop& workshop) {
  const std::vector<ItemRow> items = ReadItemTable(workshop);
  json::array quests;
  json::array days;
  json::object titles;
  for (const CsvTable::Row& row : workshop.Table("quests.csv").Rows()) {
    // What stoi and QuestReward throw are logic errors that show at most the bad text; here they
    // get the order of the quest.
    try {
      quests.push_back(QuestOf(row, items));
      AddToDay(days, row);
    } catch (const std::logic_error& error) {
      throw std::runtime_error("quests.csv: quest " + row.at("order") + ": " + error.what());
    }
    titles["Dynamic/quest_description_" + row.at("id")] = row.at("title");
  }
  workshop.WriteSettings("quest-settings", json::object{{"quests", quests}});
  workshop.WriteSettings("quest-day-settings", json::object{{"days", days}});
  workshop.WriteTexts("en", "quest_titles", titles);
}
