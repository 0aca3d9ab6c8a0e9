/*
 * Pays out products that consist of boxes of the findings event. CanPay first decides whether the
 * purchase can be honoured; Pay then hands the boxes that are still current to the event model and
 * grants the contents of the others directly. The contents come from the purchase note where it
 * has them and they can still be granted, and otherwise from the settings.
 */
#include "events/findings/event_findings_fulfillment.h"

#include <algorithm>

#include "base/log.h"
#include "catalog/event_icon_database.h"
#include "events/findings/findings_event_model.h"
#include "hud/item_earned.h"
#include "shop/products/reward_payouts.h"
#include "shop/purchases/read_note.h"

bool EventFindingsFulfillment::IsBox(const GenericRewardSettings& payout) {
  return payout.genericIAPReward && payout.genericIAPReward->isEventFindingsReward;
}

ProductPicture EventFindingsFulfillment::Picture(const BoughtProduct&) const {
  return {ProductPicture::Kind::Currency, icons_.GetEventIcon(EventType::Findings),
          "Main/findings_title"};
}

auto EventFindingsFulfillment::SeenIn(const BoughtProduct& bought) const -> Rewards {
  Rewards seen = ReadNote<Rewards>(bought.note, FindingsEventModel::kContentsNote);
  return !seen.empty() && rewards_.CanGrant(seen, bought.settings.id) ? seen : Rewards();
}

// What he saw, or else the first box that is sold as this product.
auto EventFindingsFulfillment::ContentsOf(const BoughtProduct& bought) const -> Rewards {
  if (Rewards seen = SeenIn(bought); !seen.empty()) return seen;
  const auto balances = balances_.Value();
  for (const FindingsEventBalanceSettings& balance : balances->entries) {
    for (size_t i = 0; i < balance.packs.size(); ++i) {
      const FindingsEventPackSettings& pack = balance.packs[i];
      // packs and rewards run in parallel, so the index of the pack is also that of its contents.
      if (pack.premiumRewardProductId == bought.settings.id) return balance.rewards[i].rewards;
    }
  }
  return {};
}

bool EventFindingsFulfillment::CanPay(const BoughtProduct& bought) const {
  if (!std::ranges::all_of(bought.settings.payouts, IsBox)) {
    LogError("{} does not pay a box of Lost & Found", bought.settings.id);
    return false;
  }
  // A purchase for the current box is accepted without checking its contents here; only a late one
  // needs contents that can be granted.
  return event_.IsForCurrentBox(bought.settings.id, bought.note) ||
         rewards_.CanGrant(ContentsOf(bought), bought.settings.id);
}

ProductCards EventFindingsFulfillment::Pay(const BoughtProduct& bought) {
  // A product without payouts passes CanPay, as all_of holds for an empty list, and counts as one
  // box.
  size_t boxes = std::max<size_t>(1, bought.settings.payouts.size());
  if (event_.IsForCurrentBox(bought.settings.id, bought.note)) {
    // Only the first box was seen by the buyer, so the next ones are delivered with their own
    // contents. An empty result of SeenIn also means the box's own contents.
    event_.DeliverCurrentReward(SeenIn(bought));
    while (--boxes > 0 && event_.GetPack()) event_.DeliverCurrentReward();
  }
  std::vector<GenericRewardSettings> contents;
  // Only boxes not delivered above are left. Of three bought with one box to go, the first is
  // delivered, the count drops to 2 and the loop stops, so the noted or configured contents are
  // granted twice. If all were delivered, the count is 0.
  for (size_t box = 0; box < boxes; ++box) {
    for (const GenericRewardSettings& reward : ContentsOf(bought)) contents.push_back(reward);
  }
  rewards_.Grant(contents, RewardType::Event, RewardSource::Event);
  // Captures a copy, since the cards are shown after this method has returned. Boxes delivered by
  // the event are not among them: they raise OnDisplayEarnedItem.
  return [contents](IItemEarnedModel& cards) {
    for (const GenericRewardSettings& reward : contents) cards.ShowReward(reward);
  };
}
