#pragma once

#include "config/settings.h"
#include "items/accelerators/source_accelerator_settings.h"
#include "items/countdown.h"
#include "items/watched_part.h"

class IDateTimeProvider;

struct SourceAcceleratorData {
  bool isActive = {};
  DateTime effectTimeEnd = {};
  DateTime lastEvaluationTime = {};  // when it was last seen playing

  bool operator==(const SourceAcceleratorData&) const = default;
  static constexpr auto fields =
      Fields(Field{"isActive", &SourceAcceleratorData::isActive},
             Field{"effectTimeEnd", &SourceAcceleratorData::effectTimeEnd},
             Field{"lastEvaluationTime", &SourceAcceleratorData::lastEvaluationTime});
};

// Music: while it plays, the generators around it recharge faster.
class SourceAcceleratorItemModel final : public WatchedPart {
 public:
  SourceAcceleratorItemModel(BoardItemModel& item,
                             const ISettings<SourceAcceleratorSettings>& settings,
                             const IDateTimeProvider& clock, ICoroutineRunner& runner);

  bool IsActive() const { return data_.isActive; }
  float Multiplier() const { return booster_.multiplier; }
  float Duration() const { return booster_.duration; }  // seconds
  TimeSpan EffectTimeLeft() const;
  float ActivatedTimeOffline() const;  // seconds that it has played since it was last seen

  bool CanPlay() const;  // false also for one that the settings no longer know
  void Activate();
  void EvaluateReactivationState();  // plays on, or ends within the call

  bool CanMerge() const override { return !IsActive(); }

  Event<> OnStateChanged;
  Event<> OnEffectTimerValueChanged;
  Event<> OnDestroyed;  // it is used up

 private:
  void End();

  SourceAcceleratorData& data_;
  const ISettings<SourceAcceleratorSettings>& settings_;
  const SourceAcceleratorBoosterSettings booster_;
  const IDateTimeProvider& clock_;
  Countdown countdown_;
};

bool IsActiveAccelerator(const BoardItemModel& item);
