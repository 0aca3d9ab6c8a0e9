#include "app/testing/books/books.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"

// What there is more in `now`, without the zeros.
static Goods Surplus(Goods now, const Goods& before) {
  for (const auto& [good, amount] : before) now[good] -= amount;
  std::erase_if(now, [](const auto& entry) { return entry.second == 0; });
  return now;
}

Books::Books(SimulatedPlayer& player) : player_(player) {
  subscriptions_ += player.OnStarted.Subscribe([this] { Open(); });
  subscriptions_ += player.OnFrame.Subscribe([this] { CheckFrame(); });
  subscriptions_ += player.OnLeaving.Subscribe([this] { pageBefore_.reset(); });
}

void Books::Open() {
  const Belongings found = Belongings::Of(player_.game);
  const bool isFirst = !keeper_;
  if (!isFirst) GoBackToWhatWasSaved(found);

  // What he begins with, or what time has done. Gems come in neither way later on, but from the
  // end of an event.
  Goods change = Surplus(found.Count(), page_.account.Balance());
  if (!isFirst && !found.IsPaidOffSince(page_.has)) change.erase(kGems);
  for (const auto& [good, amount] : change) account_.Book(good, amount);
  page_ = {found, account_, paidFor_.size()};
  pageBefore_ = page_;

  keeper_.emplace(player_.game, account_);
  payments_ = keeper_->OnPaidFor.Subscribe([this](const std::string& what) { NotePaidFor(what); });
}

void Books::GoBackToWhatWasSaved(const Belongings& found) {
  const std::vector<std::string> differences = found.DifferencesFrom(page_.has);
  if (!differences.empty() && pageBefore_ && found.DifferencesFrom(pageBefore_->has).empty()) {
    page_ = *pageBefore_;
    ++lastFramesLost_;
  } else if (!differences.empty()) {
    Fault(fmt::format("after a restart {}", fmt::join(differences, "; ")));
  }
  account_ = page_.account;
  paidFor_.resize(page_.paidFor);
}

void Books::CheckFrame() {
  Belongings now = Belongings::Of(player_.game);
  keeper_->EndFrame(page_.has, now);
  for (const auto& [good, amount] : Surplus(now.Count(), account_.Balance())) {
    if (good == kGems && now.mayHoldLentGems) continue;
    Fault(fmt::format("{:+} {} that no deed explains", amount, NameOfGood(good)));
    account_.Book(good, amount);  // told once
  }
  pageBefore_ = std::exchange(page_, {std::move(now), account_, paidFor_.size()});
  ++framesChecked_;
}

void Books::NotePaidFor(const std::string& what) {
  if (std::ranges::count(paidFor_, what) > 0) Fault(what + " is paid twice");
  paidFor_.push_back(what);
}

void Books::Fault(const std::string& what) {
  faults_.push_back(fmt::format("day {}, step {}: {}", player_.Days() + 1, player_.Steps(), what));
}
