/*
 * Turns the words for rewards in the tables into JSON. ReadRewards splits a list and hands each
 * part to ReadReward, which tries the fixed phrases first, then takes off the amount, and looks up
 * as an item whatever is not coins, gems or energy.
 */
#include "rewards.h"

#include <stdexcept>

#include "item_table.h"

namespace json = boost::json;

json::object ReadReward(const std::string& text, const std::vector<ItemRow>& items) {
  if (text == "a lost box") return {{"genericIAPReward", {{"isEventFindingsReward", true}}}};
  if (text == "the hardback") {
    return {{"genericIAPReward", {{"eventPremiumPassReward", {{"eventType", 0}}}}}};
  }
  // This is where the amount ends: 2 in "60 gems", whose name begins one further, behind the
  // space, and 0 in "Mirror", which means one. Empty text ends up as npos too, and throws.
  const size_t digits = text.find_first_not_of("0123456789");
  if (digits == std::string::npos) throw std::runtime_error("pays a bare number");
  const int amount = digits == 0 ? 1 : std::stoi(text.substr(0, digits));
  const std::string what = text.substr(digits == 0 ? 0 : digits + 1);
  if (what == "coins") return {{"currencyReward", {{"currencyAmount", amount}}}};
  if (what == "gems") {
    return {{"currencyReward", {{"currencyType", 1}, {"currencyAmount", amount}}}};
  }
  if (what == "energy") return {{"energyReward", {{"amount", amount}}}};
  return {{"itemReward", {{"itemId", ItemNamed(items, what)}, {"amount", amount}}}};
}

json::array ReadRewards(const std::string& text, const std::vector<ItemRow>& items) {
  json::array rewards;
  for (const std::string& reward : Split(text, "; ")) rewards.push_back(ReadReward(reward, items));
  return rewards;
}
