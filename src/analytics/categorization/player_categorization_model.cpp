/*
 * Keeps the player's tags up to date as time passes. At the start it adds the time the game was
 * closed, then a routine looks at the tags once a second, counts on and hands those that have run
 * out to tags_. The tags live in the save's data, which tags_ changes too, so places and
 * references in the list do not survive an expiry.
 */
#include "analytics/categorization/player_categorization_model.h"

#include <algorithm>
#include <climits>

#include "toolkit/clocks.h"
#include "toolkit/saturating_sum.h"

namespace {

// Tags that last for some time, in the order in which they are looked at. A NoBuyer stays one until
// he buys.
constexpr PlayerCategory kStates[][2] = {
    {PlayerCategory::BuyerWeek, PlayerCategory::BuyerMonth},
    {PlayerCategory::DormantBuyerWeek, PlayerCategory::DormantBuyerMonth},
    {PlayerCategory::SpenderWeek, PlayerCategory::SpenderMonth},
    {PlayerCategory::WhaleWeek, PlayerCategory::WhaleMonth},
    {PlayerCategory::Uncategorized, PlayerCategory::Uncategorized}};

bool IsOf(const PlayerCategory (&state)[2], const PlayerTagData& tag) {
  const auto category = static_cast<PlayerCategory>(tag.tagUid);
  return category == state[0] || category == state[1];
}

}  // namespace

PlayerCategorizationModel::PlayerCategorizationModel(
    PlayerCategorizationBehaviourData& data, const ISettings<UserCategorizationSettings>& settings,
    const IDateTimeProvider& clock, ICoroutineRunner& runner)
    : data_(data),
      settings_(settings),
      clock_(clock),
      tags_(data, settings, clock),
      counting_(runner),
      changes_(tags_.OnCategoryChanged.Subscribe([this] { OnCategoryChanged.Raise(); })) {}

// The absence has to be credited before the counting starts, because the first round sets the
// evaluation times to now and the gap would be lost.
void PlayerCategorizationModel::Initialize() {
  tags_.Initialize();
  CreditAbsence();
  counting_.Start(CountSeconds(*this));
}

bool PlayerCategorizationModel::HasActiveTag(int tagUid) const {
  return std::ranges::any_of(data_.currentTags, [&](const PlayerTagData& tag) {
    return tag.tagUid == tagUid && tag.Active();
  });
}

// A tag without settings is neither aged nor ended; it stays in the save as it is.
bool PlayerCategorizationModel::IsKnown(const PlayerTagData& tag) const {
  return settings_->Find(tag.tagUid) != nullptr;
}

// A clock that was set back makes no absence.
void PlayerCategorizationModel::CreditAbsence() {
  for (PlayerTagData& tag : data_.currentTags) {
    const bool lasts = std::ranges::any_of(kStates, [&](auto& state) { return IsOf(state, tag); });
    if (!lasts || !IsKnown(tag)) continue;
    const double absence = (clock_.UtcNow() - tag.lastEvaluationTime).TotalSeconds();
    // Limited before the cast, since a double that does not fit an int makes it undefined. Three
    // days away give 259200, and a negative absence gives 0.
    const int seconds = static_cast<int>(std::clamp<double>(absence, 0, INT_MAX));
    tag.timeOnCurrentCategory = SaturatingSum(tag.timeOnCurrentCategory, seconds);
    // The window of the counter runs on while the game is closed. What falls below 1 here is
    // cleared in the first round.
    if (tag.counterExpirationTimer) {
      tag.counterExpirationTimer = SaturatingSum(*tag.counterExpirationTimer, -seconds);
    }
  }
}

Routine PlayerCategorizationModel::CountSeconds(PlayerCategorizationModel& self) {
  while (true) {
    self.Evaluate();
    co_await Seconds(1);
  }
}

// A tag that ends may take others with it and bring new ones, so each is found by its place anew.
void PlayerCategorizationModel::Evaluate() {
  auto& tags = data_.currentTags;
  for (const auto& state : kStates) {
    // Goes backwards, so a removed tag does not make the loop skip one. The size is checked again
    // because one expiry may remove several.
    for (size_t i = tags.size(); i-- > 0;) {
      if (i < tags.size() && IsOf(state, tags[i]) && IsKnown(tags[i])) Evaluate(tags[i]);
    }
  }
}

void PlayerCategorizationModel::Evaluate(PlayerTagData& tag) {
  auto& window = tag.counterExpirationTimer;
  // A window of 1 still counts in this round and is lowered to 0 below; the next round clears it
  // together with the counter.
  if (window && *window < 1) {
    tag.counter = 0;
    window.reset();
  }
  // A negative limit means that the tag does not run out. The limit itself still belongs to it:
  // with 10 the tag ends at 11.
  const bool hasEnded = tag.expirationTimer >= 0 && tag.timeOnCurrentCategory > tag.expirationTimer;
  // Returns at once, because the tag may be gone from the list and the reference with it.
  if (hasEnded) return tags_.Expire(tag.tagUid);
  if (window) --*window;
  tag.lastEvaluationTime = tag.counterLastEvaluationTime = clock_.UtcNow();
  // A tag that is not active yet gains no time here, though its evaluation times move on.
  if (tag.Active()) tag.timeOnCurrentCategory = SaturatingSum(tag.timeOnCurrentCategory, 1);
}
