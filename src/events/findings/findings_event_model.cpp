/*
 * Runs an event in which boxes are opened one after another, and keeps the player's place in the
 * record. IndexOf turns that place into an index into the settings, and GetPack and GetReward read
 * through it. A box opened for nothing or for gems comes through OpenCurrentBox, a bought one
 * through the fulfillment; both end in DeliverCurrentReward. That one moves the record on, then
 * grants, reports and raises the events. Once the record has moved, GetPack and GetReward mean the
 * next box, so anything about the opened one must be copied before.
 */
#include "events/findings/findings_event_model.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "analytics/local_analytics.h"
#include "analytics/season_events.h"
#include "base/json.h"
#include "base/log.h"
#include "base/parse.h"
#include "economy/rewards/reward_manager.h"
#include "economy/wallets/wallets.h"
#include "events/event_rewards.h"
#include "events/findings/findings_event_pack_purchase_model.h"
#include "shop/products/reward_payouts.h"

using enum FindingsEventPurchaseType;

static constexpr const char* kEventNote = "event";
static constexpr const char* kBoxNote = "box";

int FindingsEventModel::IndexOf(int boxesAhead) const {
  if (!GetEventData() || GetEventData()->settingsPackIndex < 0) return -1;
  const int count = static_cast<int>(GetBalance()->packs.size());
  const int index = GetEventData()->settingsPackIndex + boxesAhead;
  if (index < count) return index;
  // With three boxes and the last one current, one box ahead is index 3: it wraps to 0 when
  // cycling and is -1 otherwise. The check of count keeps the modulo from dividing by zero.
  return cycling_->useBalanceCycling && count > 0 ? index % count : -1;
}

const EventRewardSettings* FindingsEventModel::GetReward(int boxesAhead) const {
  const int index = IndexOf(boxesAhead);
  return index < 0 ? nullptr : &GetBalance()->rewards[index];
}

const FindingsEventPackSettings* FindingsEventModel::GetPack(int boxesAhead) const {
  const int index = IndexOf(boxesAhead);
  return index < 0 ? nullptr : &GetBalance()->packs[index];
}

FindingsEventPurchaseType FindingsEventModel::GetPurchaseType(
    const FindingsEventPackSettings* pack) {
  if (!pack) return Invalid;
  // Gems go first: a pack with both a price in gems and a product counts as HC.
  if (pack->priceInGems >= 1) return HC;
  return Trim(pack->premiumRewardProductId).empty() ? Free : IAP;
}

IBundlePurchaseModel* FindingsEventModel::GetPurchaseModel(const std::string& productId) const {
  const auto* found = purchases_.Find(productId);
  return found ? found->get() : nullptr;
}

void FindingsEventModel::BindInstance() {
  purchases_ = {};
  for (const FindingsEventPackSettings& pack : GetBalance()->packs) {
    const std::string& id = pack.premiumRewardProductId;
    // Several packs may share a product, and one purchase model serves them all. Packs with a
    // blank product id are not sold in the store and get none.
    if (Trim(id).empty() || purchases_.Contains(id)) continue;
    // The note is made when the model asks for it, not here, so it describes the box that is
    // current at that moment.
    purchases_[id] = std::make_shared<FindingsEventPackPurchaseModel>(
        store_, id, [this] { return NoteOfCurrentBox(); });
    purchases_[id]->Initialize();
  }
}

PurchaseNote FindingsEventModel::NoteOfCurrentBox() const {
  PurchaseNote note;
  if (!GetReward()) return note;
  note[kEventNote] = std::to_string(EventId());
  // cycledPackIndex keeps growing, while settingsPackIndex repeats when cycling. With three boxes,
  // the first one of the second round is number 3 and can't be mistaken for number 0.
  note[kBoxNote] = std::to_string(GetEventData()->cycledPackIndex);
  note[kContentsNote] = ToJson(GetReward()->rewards);
  return note;
}

bool FindingsEventModel::IsForCurrentBox(const std::string& productId,
                                         const PurchaseNote& note) const {
  if (!IsInstanceActive() || !GetPack()) return false;
  // A note without contents can't tell which box was meant, so the product has to decide. With
  // contents, the event and the number of the box must both match, and the product is not
  // compared.
  if (!note.Contains(kContentsNote)) return GetPack()->premiumRewardProductId == productId;
  const PurchaseNote current = NoteOfCurrentBox();
  return std::ranges::all_of(std::array{kEventNote, kBoxNote}, [&](const char* name) {
    const std::string* noted = note.Find(name);
    // Find can't give null for the current note: GetPack and GetReward use the same index, so a
    // box that has a pack has its note filled in.
    return noted && *noted == *current.Find(name);
  });
}

bool FindingsEventModel::CanOpenCurrentBox() const {
  if (!IsEventInProgress() || !GetPack()) return false;
  const auto canGrant = [this](const GenericRewardSettings& reward) {
    return CanGrant(reward, Services().items);
  };
  // A free box opens even if some of its rewards can't be granted; a paid one needs all of them to
  // be grantable.
  return GetPurchaseType(GetPack()) == Free || std::ranges::all_of(GetReward()->rewards, canGrant);
}

bool FindingsEventModel::OpenCurrentBox() {
  const FindingsEventPurchaseType type = GetPurchaseType(GetPack());
  // A box for money is refused here; it is delivered when its purchase is paid out. Without a
  // current box the type is Invalid, which is refused too.
  if (!CanOpenCurrentBox() || (type != Free && type != HC)) return false;
  // Spending comes after all the other checks, so a refusal costs no gems.
  if (type == HC && !wallets_.GetHardCurrencyWallet().Spend(GetPack()->priceInGems)) return false;
  DeliverCurrentReward();
  return true;
}

// The next box comes before the contents of this one: whatever fails, none is given twice.
void FindingsEventModel::DeliverCurrentReward(const std::vector<GenericRewardSettings>& seen) {
  if (!IsInstanceActive() || !GetPack()) return;
  // Copies, because MoveOn changes the record, and the reports below still need the box as it was
  // opened.
  EventRewardSettings reward = *GetReward();
  if (!seen.empty()) reward.rewards = seen;
  const FindingsEventPackSettings pack = *GetPack();
  const FindingsEventData before = *GetEventData();
  const bool isCompleted = MoveOn();
  for (const GenericRewardSettings& each : reward.rewards) {
    // Each reward is tried on its own, so one that fails doesn't keep the player from the rest.
    try {
      Services().rewards.GrantReward(each, false, RewardType::Event, RewardSource::Event);
    } catch (...) {
      LogException(std::current_exception(), "granting what was found");
    }
  }
  ReportBox(pack, reward, before);
  if (isCompleted) ReportCompleted();
  OnRecordChanged.Raise();
  OnDisplayEarnedItem.Raise({EventId(), before.cycledPackIndex, pack.priceInGems, reward.rewards});
}

bool FindingsEventModel::MoveOn() {
  FindingsEventData& data = *EventRecord();
  // Must come before settingsPackIndex changes, or the type would be that of the next box.
  if (GetPurchaseType(GetPack()) != Free) ++data.premiumCycledPackIndex;
  ++data.cycledPackIndex;
  const int count = static_cast<int>(GetBalance()->packs.size());
  // When cycling, the event is never completed by opening boxes. Otherwise it is completed with
  // the opening that brings the count up to the number of packs.
  const bool isCompleted = !cycling_->useBalanceCycling && data.cycledPackIndex >= count;
  if (isCompleted) data.hasCompleted = true;
  // Becomes -1 after the last box without cycling, and from then on IndexOf finds no box.
  data.settingsPackIndex = IndexOf(1);
  return isCompleted;
}

void FindingsEventModel::ReportBox(const FindingsEventPackSettings& pack,
                                   const EventRewardSettings& reward,
                                   const FindingsEventData& before) const {
  const FindingsEventPurchaseType type = GetPurchaseType(&pack);
  const auto amounts = CreateRewardDictionary(reward.rewards);
  if (type == Free) {
    Services().counters.OnFindingsTotalMilestoneUnlocked();
    SeasonEvents::ScavengerHuntFreeMilestone(Services().analytics, EventId(),
                                             before.cycledPackIndex, amounts);
    return;
  }
  const auto freeAmounts = [this](int boxesAhead) {  // of the box that is current by now
    // A missing box has the type Invalid, not Free, so GetReward is not dereferenced when it is
    // null.
    return GetPurchaseType(GetPack(boxesAhead)) == Free
               ? CreateRewardDictionary(GetReward(boxesAhead)->rewards)
               : SeasonEvents::RewardAmounts();
  };
  // The indexes come from the record before the move, so the first paid box is reported as 0.
  SeasonEvents::PremiumMilestone milestone = {.index = before.premiumCycledPackIndex,
                                              .trackIndex = before.cycledPackIndex,
                                              .purchaseType = std::string(NameOf(type)),
                                              .cost = static_cast<double>(pack.priceInGems),
                                              .premiumReward = amounts,
                                              .nextFreeReward = freeAmounts(0),
                                              .freeRewardAfterNext = freeAmounts(1)};
  const IBundlePurchaseModel* purchase = GetPurchaseModel(pack.premiumRewardProductId);
  // The price in gems stands unless the box was sold for money and the store knows its product;
  // then the store's price and currency replace it.
  if (type == IAP && purchase && purchase->Product()) {
    milestone.cost = purchase->Product()->LocalizedPrice();
    milestone.currencyCode = purchase->Product()->CurrencyCode();
  }
  Services().counters.OnFindingsPremiumMilestoneUnlocked();
  SeasonEvents::ScavengerHuntPremiumMilestone(Services().analytics, EventId(), milestone);
}

void FindingsEventModel::ReportCompleted() const {
  const auto& packs = GetBalance()->packs;
  const auto paid = std::ranges::count_if(
      packs, [](const FindingsEventPackSettings& pack) { return GetPurchaseType(&pack) != Free; });
  SeasonEvents::ScavengerHuntCompleted(
      Services().analytics, EventId(), static_cast<int>(packs.size()),
      static_cast<float>(std::abs(TimeSpans().timeToStart.TotalSeconds())),
      static_cast<float>(TimeSpans().timeToEnd.TotalSeconds()), static_cast<int>(paid));
}

void FindingsEventModel::Start() {
  BaseEventModel::Start();
  SeasonEvents::ScavengerHuntStarted(Services().analytics, EventId());
}

void FindingsEventModel::SetAsPending() {
  BaseEventModel::SetAsPending();
  // Nothing waits for the player to join: the event starts as soon as it is pending.
  Start();
}

void FindingsEventModel::HandleEnded() {
  const auto& rewards = GetBalance()->rewards;
  const int next = GetEventData()->settingsPackIndex;
  // settingsPackIndex is the next box, so the one before it was opened last: at 2, that is index
  // 1. The index is checked against the settings, which may be shorter than the record expects.
  const bool isOneOpen = next > 0 && next <= std::ssize(rewards);
  const EventRewardSettings& last = isOneOpen ? rewards[next - 1] : rewards.back();
  const int opened = GetEventData()->cycledPackIndex;
  SeasonEvents::ScavengerHuntEnded(
      Services().analytics, EventId(), opened,
      opened == 0 ? SeasonEvents::RewardAmounts() : CreateRewardDictionary(last.rewards),
      static_cast<int>(GetBalance()->packs.size()));
}

bool FindingsEventModel::InterceptsEnergyRecovery() const {
  return IsEventInProgress() && GetBalance()->generalSettings.interceptEnergyRecoveryScreen;
}

void FindingsEventModel::DisplayScreen(float delay) {
  if (!IsEventInProgress()) return;
  OnDisplayScreen.Raise(delay);
  // The exchange sets the flag and returns its old value, so the first interaction is reported
  // once per record. Listeners of OnDisplayScreen run before it and still see the old value.
  if (std::exchange(EventRecord()->hasOpenedEvent, true)) return;
  SeasonEvents::ScavengerHuntFirstInteraction(
      Services().analytics, EventId(),
      static_cast<float>(std::abs(TimeSpans().timeToStart.TotalSeconds())));
  OnRecordChanged.Raise();
}
