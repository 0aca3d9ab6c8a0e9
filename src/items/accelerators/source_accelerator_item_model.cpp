/*
 * Runs one instrument from its activation to its end. Activate writes the end time into the saved
 * data, EvaluateReactivationState starts the countdown from that data, also after a load, and End
 * either reports the item as used up or makes it silent. The saved state is changed before the
 * events are raised, so handlers read the new one.
 */
#include "items/accelerators/source_accelerator_item_model.h"

#include <algorithm>

#include "board/cells/board_item_model.h"
#include "toolkit/clocks.h"
#include "toolkit/saved_moments.h"

// For a saved instrument that the settings no longer know.
static constexpr SourceAcceleratorBoosterSettings kMuteBooster = {.multiplier = 1};

// False also for an item that is no accelerator at all.
bool IsActiveAccelerator(const BoardItemModel& item) {
  const auto* accelerator = item.Part<SourceAcceleratorItemModel>();
  return accelerator && accelerator->IsActive();
}

SourceAcceleratorItemModel::SourceAcceleratorItemModel(
    BoardItemModel& item, const ISettings<SourceAcceleratorSettings>& settings,
    const IDateTimeProvider& clock, ICoroutineRunner& runner)
    : WatchedPart(item),
      data_(*item.PersistentData().sourceAcceleratorData),
      settings_(settings),
      booster_(settings->BoosterOf(item.Settings()).value_or(kMuteBooster)),
      clock_(clock),
      countdown_(runner) {}

TimeSpan SourceAcceleratorItemModel::EffectTimeLeft() const {
  return data_.effectTimeEnd - clock_.UtcNow();
}

// Counts from the last tick to now, but not beyond the end. Last seen at minute 0 with its end at
// minute 10, it gives 600 seconds at minute 15 and 240 at minute 4. A clock that was set back
// gives 0, not a negative time.
float SourceAcceleratorItemModel::ActivatedTimeOffline() const {
  if (!IsActive()) return 0;
  const DateTime playedUntil = std::min(clock_.UtcNow(), data_.effectTimeEnd);
  return std::max(0.f, static_cast<float>((playedUntil - data_.lastEvaluationTime).TotalSeconds()));
}

bool SourceAcceleratorItemModel::CanPlay() const {
  return !IsActive() && Item().IsFree() && Duration() > 0;
}

void SourceAcceleratorItemModel::Activate() {
  if (!CanPlay()) return;
  const DateTime now = clock_.UtcNow();
  data_ = {true, now + TimeSpan::FromSeconds(Duration()), now};
  // A handler may remove the item, and this object with it, so the reference is checked before the
  // countdown starts.
  const Ref<SourceAcceleratorItemModel> self = this;
  OnStateChanged.Raise();
  if (self) EvaluateReactivationState();
}

void SourceAcceleratorItemModel::EvaluateReactivationState() {
  if (!IsActive()) return;
  const auto timeLeft = [this] {
    // An instrument that the settings no longer know has duration 0. Its saved end then stays as
    // it is, and the music still runs out.
    if (Duration() > 0) {
      data_.effectTimeEnd =
          TrustedEnd(data_.effectTimeEnd, clock_.UtcNow(), TimeSpan::FromSeconds(Duration()));
    }
    return EffectTimeLeft();
  };
  const auto tick = [this](TimeSpan) {
    // Moving this on at each tick keeps time that was played in the game from being credited as
    // time away.
    data_.lastEvaluationTime = clock_.UtcNow();
    OnEffectTimerValueChanged.Raise();
  };
  countdown_.Start({.timeLeft = timeLeft, .onTick = tick, .onEnd = [this] { End(); }});
}

void SourceAcceleratorItemModel::End() {
  // Nothing of this object is touched after the event, because its handler clears the cell.
  if (settings_->general.destroyAfterUse) return OnDestroyed.Raise();
  data_.isActive = false;
  const Ref<SourceAcceleratorItemModel> self = this;
  OnEffectTimerValueChanged.Raise();  // a last time: whoever shows what is left sees it silent
  if (self) OnStateChanged.Raise();
}
