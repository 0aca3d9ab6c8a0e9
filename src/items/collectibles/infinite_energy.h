#pragma once

#include <vector>

#include "base/date_time.h"
#include "base/event.h"
#include "base/fields.h"
#include "config/settings.h"
#include "items/countdown.h"
#include "ui/ui_hold.h"
#include "values/most.h"

class IDateTimeProvider;
class IEnergyModel;
class ISuperChargeModel;
enum class ToastNotificationType;

struct InfiniteEnergyData {
  DateTime effectStopTime = {};
  DateTime lastEvaluationTime = {};  // what the clock showed when this was last looked at

  bool operator==(const InfiniteEnergyData&) const = default;
  static constexpr auto fields =
      Fields(Field{"effectStopTime", &InfiniteEnergyData::effectStopTime},
             Field{"lastEvaluationTime", &InfiniteEnergyData::lastEvaluationTime});
};

struct InfiniteEnergyItemSettings {
  int itemId = {};
  int duration = {};  // seconds

  bool operator==(const InfiniteEnergyItemSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"itemId", &InfiniteEnergyItemSettings::itemId},
      Field{"duration", &InfiniteEnergyItemSettings::duration, AtLeast(1), kMostOfACurrency});
};

struct InfiniteEnergySettings {
  std::vector<InfiniteEnergyItemSettings> infiniteEnergyItemSettings = {};

  bool operator==(const InfiniteEnergySettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"infiniteEnergyItemSettings", &InfiniteEnergySettings::infiniteEnergyItemSettings});
};

// Tea: while it lasts, taps cost no energy. It runs on while the game is closed.
class IInfiniteEnergyModel : public Referable {
 public:
  virtual ~IInfiniteEnergyModel() = default;

  virtual bool IsActive() const = 0;
  virtual TimeSpan Duration() const = 0;              // what is left; negative once it is over
  virtual void ActivateTimedEffect(int seconds) = 0;  // on top of what is left
  [[nodiscard]] virtual UIHold KeepWarm() = 0;        // its time stands still meanwhile

  Event<> OnEffectActivated;
  Event<> OnEffectExpired;  // also when a map starts without it
  Event<> OnDurationTimerUpdated;
};

class InfiniteEnergyModel final : public IInfiniteEnergyModel {
 public:
  InfiniteEnergyModel(InfiniteEnergyData& data, IEnergyModel& energy,
                      const IDateTimeProvider& clock, ICoroutineRunner& runner)
      : data_(data), energy_(energy), clock_(clock), countdown_(runner) {}
  void Initialize();

  bool IsActive() const override { return isActive_; }
  TimeSpan Duration() const override;
  void ActivateTimedEffect(int seconds) override;
  UIHold KeepWarm() override;

 private:
  void FollowClock();
  void Begin();
  void SetActive(bool isActive);

  InfiniteEnergyData& data_;
  IEnergyModel& energy_;
  const IDateTimeProvider& clock_;
  bool isActive_ = false;
  int keepers_ = 0;  // for whom its time stands still
  Countdown countdown_;
};

// Turns a cup of tea into its time.
class IInfiniteEnergyItemManagerModel {
 public:
  virtual ~IInfiniteEnergyItemManagerModel() = default;

  // False: it has switched Elbow grease off instead.
  [[nodiscard]] virtual bool TryUseItem(int itemId) = 0;
  virtual int GetDurationById(int itemId) const = 0;  // seconds; throws for what is no tea

  Event<> OnItemUsed;
  Event<ToastNotificationType> OnInvalidInputTriggered;
};

class InfiniteEnergyItemManagerModel final : public IInfiniteEnergyItemManagerModel {
 public:
  InfiniteEnergyItemManagerModel(IInfiniteEnergyModel& effect,
                                 const ISettings<InfiniteEnergySettings>& settings,
                                 ISuperChargeModel& superCharge)
      : effect_(effect), settings_(settings), superCharge_(superCharge) {}

  [[nodiscard]] bool TryUseItem(int itemId) override;
  int GetDurationById(int itemId) const override;

 private:
  IInfiniteEnergyModel& effect_;
  const ISettings<InfiniteEnergySettings>& settings_;
  ISuperChargeModel& superCharge_;
};
