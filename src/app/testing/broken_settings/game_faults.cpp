/*
 * Compares a game played with other settings to a usual one and puts each striking difference into
 * words. One entry point collects what spoils the game, the other what the player gets too
 * cheaply. Both run a few judges in turn, which share nothing but the report they append to. The
 * bounds are loose, as two games never go quite alike, and many come from the usual game with a
 * fixed minimum or allowance.
 */
#include "app/testing/broken_settings/game_faults.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <cstdlib>

namespace {

// How much more than usual a player may have at the end, for he plays on in another way.
constexpr SeenPurse kLeeway = {.coins = 2500, .gems = 60, .energy = 120, .level = 1, .quests = 1};
constexpr int kMostGemsSpent = 150;
// One deed may bring so much, or twice the usual.
constexpr SeenPurse kUsualGift = {.coins = 1500, .gems = 30, .energy = 110};
constexpr int kDearestOrder = 5000;
constexpr size_t kLongestOrder = 8;  // items; more do not fit into the bar
constexpr float kPatience = 10;      // seconds without anything to do

using Report = std::vector<std::string>;

// Looks for too little only; JudgeWealth looks for too much.
void JudgePurse(const PlayedGame& game, const PlayedGame& usual, Report& report) {
  const auto judge = [&](const char* name, int SeenPurse::*good, int least) {
    if (game.purse.*good >= least) return;
    report.push_back(
        fmt::format("he has {} {} instead of {}", game.purse.*good, name, usual.purse.*good));
  };
  // Coins and energy may be spent to the last, so just a debt is a fault.
  judge("coins", &SeenPurse::coins, 0);
  // With 200 gems usually left, 50 are enough; with 100, none are needed.
  judge("gems", &SeenPurse::gems, std::max(0, usual.purse.gems - kMostGemsSpent));
  judge("energy", &SeenPurse::energy, 0);
  judge("levels", &SeenPurse::level, usual.purse.level - kLeeway.level);
  // Measured by the quests at the start of the usual game, not its end: he need not complete any,
  // but may not lose some.
  judge("quests", &SeenPurse::quests, usual.start.quests);
}

void JudgeWealth(const PlayedGame& game, const PlayedGame& usual, Report& report) {
  const auto judge = [&](const char* name, int SeenPurse::*good) {
    const int has = game.purse.*good, mostly = usual.purse.*good;
    // If he usually ends with 4000 coins, 6500 still pass and 6501 do not.
    if (has <= mostly + kLeeway.*good) return;
    report.push_back(fmt::format("he has {} {} instead of {}", has, name, mostly));
  };
  judge("coins", &SeenPurse::coins);
  judge("gems", &SeenPurse::gems);
  judge("energy", &SeenPurse::energy);
  judge("levels", &SeenPurse::level);
  judge("quests", &SeenPurse::quests);
}

void JudgeOrders(const PlayedGame& game, const PlayedGame& usual, Report& report) {
  // One order fewer than usual is fine, but there must be one: 5 ask for 4, and 2, 1 or 0 ask for
  // 1. Taking the maximum first also keeps the unsigned difference from wrapping.
  const size_t least = std::max<size_t>(2, usual.orders.size()) - 1;
  if (game.orders.size() < least) {
    report.push_back(
        fmt::format("{} orders instead of {}", game.orders.size(), usual.orders.size()));
  }
  // Cards can be counted only while the bar is there. More cards than orders are no fault.
  if (game.hasBar && game.cards < std::ssize(game.orders)) {
    report.push_back(fmt::format("{} cards for {} orders", game.cards, game.orders.size()));
  }
  for (const SeenOrder& order : game.orders) {
    const bool asksForSomething = !order.items.empty() && order.items.size() <= kLongestOrder;
    if (!asksForSomething) report.push_back(fmt::format("an order asks for {}", order.items));
    // The first reward has to be more than nothing, the others may be 0: {50, 0} is paid, {0, 50}
    // is not. The test for empty must come first, as min and max need an element.
    const bool isPaid = !order.pay.empty() && order.pay.front() > 0 &&
                        std::ranges::min(order.pay) >= 0 &&
                        std::ranges::max(order.pay) <= kDearestOrder;
    if (!isPaid) report.push_back(fmt::format("an order pays {}", order.pay));
  }
}

void JudgeDeeds(const PlayedGame& game, const PlayedGame& usual, Report& report) {
  for (const auto& [name, deed] : game.deeds) {
    const SeenDeed* known = usual.deeds.Find(name);
    const auto judge = [&](const char* good, int SeenPurse::*gift) {
      // A deed that usually brings 1000 coins at most may bring 2000. One that brings 400, or is
      // unknown to the usual game, may bring 1500.
      const int most = std::max(kUsualGift.*gift, known ? known->most.*gift * 2 : 0);
      if (deed.most.*gift > most) {
        report.push_back(fmt::format("\"{}\" brings {} {}", name, deed.most.*gift, good));
      }
    };
    judge("coins", &SeenPurse::coins);
    judge("gems", &SeenPurse::gems);
    judge("energy", &SeenPurse::energy);
  }
  const SeenDeed* taps = game.deeds.Find("tap a generator");
  const SeenDeed* freeTaps = game.deeds.Find("tap what is free");
  // energySpent is the most that one tap has cost, so 0 means that none took energy. Free taps
  // count only if he never tapped a generator that is not free, and then it takes more than 20 of
  // them.
  const bool isFree =
      taps ? taps->times > 3 && taps->energySpent == 0 : freeTaps && freeTaps->times > 20;
  if (isFree) report.push_back("generators are free");
}

void JudgeShop(const PlayedGame& game, const PlayedGame& usual, Report& report) {
  for (const std::string& price : game.prices) {
    // Skips a sprite tag or a dollar sign: "$4.99" is read from the 4. Without any of these
    // characters npos + 1 is 0, and the whole text is read. Text that is no number gives 0 and is
    // odd, too.
    const size_t number = price.find_last_of("> $") + 1;
    const bool isOdd = price != "Free" && std::atof(price.c_str() + number) <= 0;
    if (isOdd) report.push_back("the shop asks for " + price);
  }
  const auto free = std::ranges::count(game.prices, "Free");
  const auto usuallyFree = std::ranges::count(usual.prices, "Free");
  // More free things alone may be additions. Only if priced ones are missing as well has a price
  // gone: 10 priced and 1 free becoming 9 and 2 is reported, 10 and 2 is not.
  const bool hasFewerPrices =
      std::ssize(game.prices) - free < std::ssize(usual.prices) - usuallyFree;
  if (free > usuallyFree && hasFewerPrices) report.push_back("what had a price is free");
}

void JudgePlay(const PlayedGame& game, const PlayedGame& usual, Report& report) {
  // Whom quests cost less has seen more of the story, and its last evening takes a while.
  const bool hasSeenMore = game.purse.quests > usual.purse.quests;
  // A usual pause of 4 s allows 10 s, one of 12 s allows 17 s.
  if (!hasSeenMore && game.longestPause > std::max(kPatience, usual.longestPause + kPatience / 2)) {
    report.push_back(fmt::format("he finds nothing to do for {:.0f} s", game.longestPause));
  }
  // Less than two fifths, in whole numbers: of 1000 usual steps 400 pass and 399 do not.
  if (game.steps * 5 < usual.steps * 2) {
    report.push_back(fmt::format("he does {} things instead of {}", game.steps, usual.steps));
  }
}

}  // namespace

std::vector<std::string> FaultsOf(const PlayedGame& game, const PlayedGame& usual) {
  // A game that ended early has incomplete numbers, so its end is the only fault told.
  if (!game.end.empty()) return {game.end};
  Report report;
  for (const auto judge : {JudgePurse, JudgeOrders, JudgePlay}) judge(game, usual, report);
  return report;
}

std::vector<std::string> GiftsOf(const PlayedGame& game, const PlayedGame& usual) {
  Report report;
  for (const auto judge : {JudgeWealth, JudgeDeeds, JudgeShop}) judge(game, usual, report);
  return report;
}
