#include "items/collectibles/infinite_energy.h"

#include "base/error.h"
#include "base/log.h"
#include "economy/energy/energy.h"
#include "economy/super_charge/super_charge.h"
#include "toolkit/clocks.h"
#include "ui/toast_notification_type.h"

void InfiniteEnergyModel::Initialize() {
  if (Duration() > TimeSpan()) return Begin();
  SetActive(false);
}

TimeSpan InfiniteEnergyModel::Duration() const { return data_.effectStopTime - clock_.UtcNow(); }

void InfiniteEnergyModel::ActivateTimedEffect(int seconds) {
  const bool isRunning = isActive_ && Duration() > TimeSpan();
  const DateTime from = isRunning ? data_.effectStopTime : clock_.UtcNow();
  data_.effectStopTime = from + TimeSpan::FromSeconds(seconds);
  if (!isActive_) return Begin();
  OnDurationTimerUpdated.Raise();
}

void InfiniteEnergyModel::Begin() {
  SetActive(true);
  countdown_.Start({.timeLeft = [this] { return Duration(); },
                    .onTick = [this](TimeSpan) { OnDurationTimerUpdated.Raise(); },
                    .onEnd = [this] { SetActive(false); }});
}

void InfiniteEnergyModel::SetActive(bool isActive) {
  isActive_ = isActive;
  energy_.SetInfiniteEnergyActive(isActive);
  (isActive ? OnEffectActivated : OnEffectExpired).Raise();
}

bool InfiniteEnergyItemManagerModel::TryUseItem(int itemId) {
  if (superCharge_.IsActive()) {
    superCharge_.HandleInfiniteEnergyActivationRequest();
    OnInvalidInputTriggered.Raise(ToastNotificationType::InfiniteEnergyWithSuperCharge);
    return false;
  }
  effect_.ActivateTimedEffect(GetDurationById(itemId));
  return true;
}

int InfiniteEnergyItemManagerModel::GetDurationById(int itemId) const {
  const auto settings = settings_.Value();
  for (const InfiniteEnergyItemSettings& tea : settings->infiniteEnergyItemSettings) {
    if (tea.itemId == itemId) return tea.duration;
  }
  const auto why = fmt::format("Couldn't find id {} in infinite energy item settings.", itemId);
  LogError("Exception caused when using First! Log Info: {}", why);
  throw InvalidOperationError(why);
}
