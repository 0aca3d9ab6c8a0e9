/*
 * Turns elapsed time into charges. Resume credits the time since lastEvaluationTime and then,
 * unless the generator is full, starts a coroutine that does the same each frame; a pause or
 * Disable stops it, and the next Resume catches up. EvaluateTimeOut measures the time, HandleTime
 * splits it into whole stacks and a rest kept in crescentRechargeTimer, and Recharge adds the
 * stacks up to the maximum. The count and the timer live in data_ and change through SetCharges
 * and SetRechargeProgress, which tell the listeners.
 */
#include "items/generators/source_item_model.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/error.h"
#include "base/log.h"
#include "board/cells/board_item_model.h"
#include "catalog/board_item_settings_provider.h"
#include "items/generators/auto_source_item_model.h"
#include "toolkit/clocks.h"
#include "toolkit/pause_notifier.h"

BaseSourceItemModel* SourceOf(const BoardItemModel& item) {
  if (auto* automatic = item.Part<AutoSourceItemModel>()) return automatic;
  return item.Part<BaseSourceItemModel>();
}

BaseSourceItemModel::BaseSourceItemModel(BoardItemModel& item, const SourceItemSettings& settings,
                                         SourceItemData& data, const SourceServices& services)
    : WatchedPart(item),
      settings_(settings),
      data_(data),
      dropControl_(settings, data.dropMissCount, services.random, services.segmenter,
                   services.catalog),
      services_(services),
      recharging_(services.runner) {}

float BaseSourceItemModel::TimeToMaxChargesInSeconds() const {
  if (ChargesPerStack() <= 0) return 0;
  // A stack that is partly used counts as missing: with 5 charges per stack, 3 stacks and 7
  // charges, 7 / 5 = 1 leaves 2. At a cooldown of 60 with 20 on the timer that is 100 seconds.
  const int missingStacks = MaxStacks() - CurrentItemCharges() / ChargesPerStack();
  return std::max(
      0.f, RechargeCooldown() * static_cast<float>(missingStacks) - data_.crescentRechargeTimer);
}

void BaseSourceItemModel::SetRechargeAcceleration(float acceleration) {
  if (std::exchange(rechargeAcceleration_, acceleration) == acceleration) return;
  OnRechargeAcceleratorChanged.Raise();
}

void BaseSourceItemModel::RefillCharges(float stacks) {
  Recharge(stacks == kAllStacks ? static_cast<float>(MaxStacks()) : stacks);
}

void BaseSourceItemModel::EmptyCharges() {
  // Without the new time, the next evaluation would also credit the time before the emptying.
  data_.lastEvaluationTime = services_.clock.UtcNow();
  SetCharges(0);
}

void BaseSourceItemModel::OverrideCharges(int charges) {
  if (charges < 0) {
    throw InvalidOperationError(fmt::format("Invalid override charge count. Charges: {}", charges));
  }
  SetCharges(charges);
}

void BaseSourceItemModel::OverrideRechargeTimer(float secondsPassed) {
  if (secondsPassed < 0) {
    throw InvalidOperationError(
        fmt::format("Invalid override recharge timer. Value: {}", secondsPassed));
  }
  SetRechargeProgress(secondsPassed);
}

void BaseSourceItemModel::ResetRechargeTimer() {
  SetRechargeProgress(0);
  // The coroutine has ended if the generator was full, so a drop must start it again.
  if (!recharging_.IsRunning() && !IsBlocked()) recharging_.Start(RechargeUntilFull(this));
}

void BaseSourceItemModel::BoostRechargeTimer(float seconds, bool sendEvent) {
  if (seconds <= 0) {
    throw InvalidOperationError(fmt::format("Invalid booster recharge timer. Value: {}", seconds));
  }
  if (sendEvent) OnRechargeTimerBoosted.Raise();
  data_.lastEvaluationTime = services_.clock.UtcNow();
  HandleTime(seconds);
}

void BaseSourceItemModel::SetEnableFakeCooldown(bool isOn) {
  enableFakeCooldown_ = isOn;
  // The count is the same, but HasChargesAvailable depends on the flag, so listeners must ask
  // again.
  OnChargeCountChanged.Raise();
}

void BaseSourceItemModel::StartAsNew() {
  if (settings_.startsEmpty) EmptyCharges();
}

void BaseSourceItemModel::Initialize() {
  // A default time means never evaluated; left so, the first Resume would credit all the time
  // since then.
  if (data_.lastEvaluationTime == DateTime()) data_.lastEvaluationTime = services_.clock.UtcNow();
  pauses_ = services_.pause.OnPause.Subscribe([this](bool isPaused) {
    if (isPaused) return recharging_.Stop();
    Resume();
  });
  Enable();
}

void BaseSourceItemModel::SetBlocked(bool isBlocked) {
  if (std::exchange(data_.isBlocked, isBlocked) != isBlocked) OnBlockStateChanged.Raise();
}

bool BaseSourceItemModel::IsInCatalog(int dropId) const {
  if (services_.catalog.Items().Contains(dropId)) return true;
  LogError("Generator {} cannot drop {}: it is not in the catalog.", Item().Id(), dropId);
  return false;
}

// Every drop starts the running recharge anew.
void BaseSourceItemModel::UseCharge(int dropId) {
  // The charge goes before the timer is reset, because the coroutine started there ends at once if
  // it finds the generator full.
  SetCharges(CurrentItemCharges() - 1);
  ++data_.itemsGenerated;
  OnItemCreated.Raise(dropId);
  ResetRechargeTimer();
}

// A full generator's clock stands: at its next drop it is credited all the time that it waited.
Routine BaseSourceItemModel::RechargeUntilFull(Ref<BaseSourceItemModel> self) {
  self->OnTimerStart.Raise();
  while (!self->IsFull()) {
    self->EvaluateTimeOut();
    co_await NextFrame();
  }
  self->OnTimerStop.Raise();
}

void BaseSourceItemModel::Resume() {
  if (IsBlocked()) return;
  const Ref<BaseSourceItemModel> self = this;
  EvaluateTimeOut();
  // Handlers run by EvaluateTimeOut may destroy this model, so self is tested before a member is
  // touched.
  if (self && !IsFull()) recharging_.Start(RechargeUntilFull(self));
}

// The time is booked first: a hen lays within this call, and must not be credited it again.
void BaseSourceItemModel::EvaluateTimeOut() {
  if (!IsRechargeable()) return;
  const DateTime now = services_.clock.UtcNow();
  // A clock set back gives a negative span, which HandleTime drops; counting then goes on from the
  // earlier time.
  const TimeSpan passed = now - std::exchange(data_.lastEvaluationTime, now);
  HandleTime(rechargeAcceleration_ * static_cast<float>(passed.TotalSeconds()));
}

void BaseSourceItemModel::HandleTime(float seconds) {
  if (seconds <= 0 || !IsRechargeable()) return;
  float stacks = std::floor(seconds / RechargeCooldown());
  const float progress = std::fmod(seconds, RechargeCooldown()) + data_.crescentRechargeTimer;
  SetRechargeProgress(std::min(progress, RechargeCooldown()));
  // With a cooldown of 10 and 7 on the timer, 25 seconds give 2 whole stacks, and the other 5
  // bring the timer to 12: a third stack is done and the timer starts from 0.
  if (progress >= RechargeCooldown()) {
    SetRechargeProgress(0);
    ++stacks;
  }
  // Charges above the maximum, which OverrideCharges allows, are left alone; Recharge would cut
  // them down to it.
  if (stacks >= 1 && CurrentItemCharges() <= MaxItemCharges()) Recharge(stacks);
}

void BaseSourceItemModel::Recharge(float stacks) {
  // Clamped as a float, so that a very long absence cannot overflow the cast to int. The upper
  // bound is held at 0 or more because clamp needs its bounds in order.
  const float gained = std::clamp(static_cast<float>(ChargesPerStack()) * stacks, 0.f,
                                  static_cast<float>(std::max(MaxItemCharges(), 0)));
  SetCharges(
      std::min(std::max(CurrentItemCharges(), 0) + static_cast<int>(gained), MaxItemCharges()));
  OnSourceRechargeTriggered.Raise();
  HandleRecharged();
}

void BaseSourceItemModel::SetCharges(int charges) {
  data_.currentItemCharges = charges;
  OnChargeCountChanged.Raise();
}

void BaseSourceItemModel::SetRechargeProgress(float seconds) {
  data_.crescentRechargeTimer = seconds;
  // With 15 of 60 seconds passed this raises 0.75; without a cooldown it raises 1 and divides by
  // nothing.
  OnRechargeTimerValueChanged.Raise(IsRechargeable() ? RechargeTimer() / RechargeCooldown() : 1);
}
