/*
 * In a frame whose seconds played have reached a time drawn by lot, starts a purchase of gems with
 * an answer of the store that is drawn as well, then draws the next time. FaultsIn later goes
 * through the sales of the test store and reports those that are neither waiting for delivery nor
 * marked as paid in the books.
 */
#include "app/testing/books/gem_buyer.h"

#include <algorithm>

#include "app/testing/books/books.h"
#include "app/testing/buying_moves.h"
#include "app/testing/player/simulated_player.h"
#include "app/testing/story_moves.h"

GemBuyer::GemBuyer(SimulatedPlayer& player, uint64_t seed)
    : player_(player), lot_(seed), next_(lot_.Range(300, 1500)) {
  frames_ = player.OnFrame.Subscribe([this] {
    if (player_.SecondsPlayed() >= next_) Buy();
  });
}

void GemBuyer::Buy() {
  constexpr StoreAnswer kAnswers[] = {StoreAnswer::Buy(),
                                      StoreAnswer::Buy(),
                                      {StoreAnswer::Kind::BuyLater},
                                      {StoreAnswer::Kind::Nothing},
                                      StoreAnswer::Refuse(PurchaseFailureReason::UserCancelled)};
  BuyingMoves moves{player_.game};
  // Returning here leaves next_ as it was, so each later frame tries again until nothing is in the
  // way.
  if (player_.SubStep() || StoryMoves(player_.game).IsBusy() || !moves.Till().Initialized()) return;
  moves.Buy("hardcurrency.pocketful", kAnswers[lot_.Range(0, std::ssize(kAnswers))]);
  ++purchases_;
  next_ = player_.SecondsPlayed() + lot_.Range(300, 6000);
}

std::vector<std::string> GemBuyer::FaultsIn(const Books& books) const {
  std::vector<std::string> faults;
  const TestStore& store = player_.game.Get<TestStore>();
  const std::vector<StoreDelivery> open = store.OpenDeliveries();
  for (const StoreDelivery& sale : store.Sales()) {
    // The count turns into true as soon as one open delivery bears the transaction's id.
    const bool isOpen = std::ranges::count(open, sale.transactionId, &StoreDelivery::transactionId);
    if (isOpen || books.IsPaid("transaction " + sale.transactionId)) continue;
    faults.push_back("transaction " + sale.transactionId + " was sold and never paid out");
  }
  return faults;
}
