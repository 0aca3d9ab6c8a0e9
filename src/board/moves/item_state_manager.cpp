/*
 * Counts drops in saved data and, once the ration is spent, stores an end time and looks at it
 * each second until the count can go back to zero.
 */
#include "board/moves/item_state_manager.h"

#include "toolkit/clocks.h"
#include "toolkit/saved_moments.h"

void BaseItemStateManager::Initialize() {
  // Picks up a wait that the save left unfinished.
  if (ReachedMaxStacks()) refill_.Start(Refill());
}

void BaseItemStateManager::ItemCreated() {
  ++data_.stacks;
  if (!ReachedMaxStacks()) return;
  data_.nextStacksRefresh = clock_.UtcNow() + TimeSpan::FromSeconds(ItemRecharge());
  refill_.Start(Refill());
}

bool BaseItemStateManager::IsOnCooldown() const { return NextStacksRefresh() > clock_.UtcNow(); }

Routine BaseItemStateManager::Refill() {
  while (IsOnCooldown()) {
    data_.nextStacksRefresh =
        TrustedEnd(NextStacksRefresh(), clock_.UtcNow(), TimeSpan::FromSeconds(ItemRecharge()));
    co_await Seconds(1);
  }
  data_.stacks = 0;
}
