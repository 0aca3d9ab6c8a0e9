#pragma once

#include <boost/json.hpp>
#include <string>
#include <vector>

struct ItemRow;

// "60 gems", "2 Scissors", "Mirror". What there is not throws.
boost::json::object ReadReward(const std::string& text, const std::vector<ItemRow>& items);
boost::json::array ReadRewards(const std::string& text, const std::vector<ItemRow>& items);  // "; "
