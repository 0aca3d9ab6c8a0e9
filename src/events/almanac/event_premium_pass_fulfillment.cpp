/*
 * Pays out a bought pass by splitting its payouts into the pass itself and the gifts beside it.
 * CanPay checks the product, the month and the gifts; Pay repeats none of this, so it relies on
 * CanPay having agreed. The month comes from the note that EventPremiumPassPurchaseModel wrote at
 * the purchase.
 */
#include "events/almanac/event_premium_pass_fulfillment.h"

#include "base/log.h"
#include "base/parse.h"
#include "catalog/event_icon_database.h"
#include "events/almanac/almanac_model.h"
#include "events/almanac/editions.h"
#include "hud/item_earned.h"
#include "shop/products/reward_payouts.h"

namespace {

// None: it pays no pass.
std::optional<EventType> PassIn(const GenericRewardSettings& payout) {
  const auto& sold = payout.genericIAPReward;
  if (!sold || !sold->eventPremiumPassReward) return {};
  return sold->eventPremiumPassReward->eventType;
}

std::vector<GenericRewardSettings> GiftsOf(const BoughtProduct& bought) {
  std::vector<GenericRewardSettings> gifts = bought.settings.payouts;
  std::erase_if(gifts, EventPremiumPassFulfillment::IsPass);
  return gifts;
}

void LogMissingPass(const ProductSettings& product) {
  for (const GenericRewardSettings& payout : product.payouts) {
    const std::optional<EventType> type = PassIn(payout);
    // An empty type equals neither value, so a payout without a pass moves on to the next one.
    if (type != EventType::Dash && type != EventType::Findings) continue;
    return LogError("This event does not have a premium pass! Event type : {}",
                    type == EventType::Dash ? "Dash" : "Findings");
  }
  LogError("No event premium pass reward configured for product {}", product.id);
}

int MonthOf(const BoughtProduct& bought) {
  const std::string* month = bought.note.Find(EventPremiumPassPurchaseModel::kMonthNote);
  // A missing note, or one that is not a number, becomes month 0.
  return month ? ParseWhole<int>(*month).value_or(0) : 0;
}

}  // namespace

bool EventPremiumPassFulfillment::IsPass(const GenericRewardSettings& payout) {
  return PassIn(payout) == EventType::ZidezadePass;
}

ProductPicture EventPremiumPassFulfillment::Picture(const BoughtProduct& bought) const {
  // The title depends on the gifts: a pass alone gets the hardback title, a pass with gifts the
  // variant's.
  return {ProductPicture::Kind::Currency, icons_.GetEventIcon(EventType::ZidezadePass),
          GiftsOf(bought).empty() ? "Main/season_pass_hardback_title" : "Main/season_pass_variant"};
}

bool EventPremiumPassFulfillment::CanPay(const BoughtProduct& bought) const {
  const std::vector<GenericRewardSettings> gifts = GiftsOf(bought);
  // Equal sizes mean that no pass was taken out. Of 3 payouts with one pass, 2 gifts remain and
  // the check passes; an empty product gives 0 and 0 and is refused.
  if (gifts.size() == bought.settings.payouts.size()) {
    LogMissingPass(bought.settings);
    return false;
  }
  // Without gifts the month alone decides, and the rewards are not asked.
  return almanac_.CanReceivePremium(MonthOf(bought)) &&
         (gifts.empty() || rewards_.CanGrant(gifts, bought.settings.id));
}

ProductCards EventPremiumPassFulfillment::Pay(const BoughtProduct& bought) {
  const std::vector<GenericRewardSettings> gifts = GiftsOf(bought);
  rewards_.Grant(gifts, RewardType::Event, RewardSource::Event);
  almanac_.GrantPremium(MonthOf(bought), bought.settings.id);
  // The gifts are captured by value, since the cards may be shown when this call and its argument
  // are gone.
  return [gifts](IItemEarnedModel& cards) {
    cards.ShowEventItem(EventType::ZidezadePass);
    for (const GenericRewardSettings& gift : gifts) cards.ShowReward(gift);
  };
}
