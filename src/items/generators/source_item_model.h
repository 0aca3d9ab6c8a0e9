#pragma once

#include <optional>

#include "base/coroutine_runner.h"
#include "board/cells/board_data.h"
#include "catalog/source_item_settings.h"
#include "items/generators/source_drop_control.h"
#include "items/watched_part.h"

class IApplicationPauseNotifier;
class IBoardItemSettingsProvider;
class IDateTimeProvider;

// What every generator needs of the map.
class SourceServices {
 public:
  SourceServices(const IDateTimeProvider& clock, ICoroutineRunner& runner,
                 const IApplicationPauseNotifier& pause, IRandomProvider& random,
                 const IFeatureSegmenterModel& segmenter, const IBoardItemSettingsProvider& catalog)
      : clock(clock),
        runner(runner),
        pause(pause),
        random(random),
        segmenter(segmenter),
        catalog(catalog) {}

  const IDateTimeProvider& clock;
  ICoroutineRunner& runner;
  const IApplicationPauseNotifier& pause;
  IRandomProvider& random;
  const IFeatureSegmenterModel& segmenter;
  const IBoardItemSettingsProvider& catalog;
};

// The charges of a generator, which come back in stacks, also while the game is closed. It says
// what it drops; laying that on the board is its manager's job.
class BaseSourceItemModel : public WatchedPart {
 public:
  static constexpr float kAllStacks = -1;

  ~BaseSourceItemModel() override { OnDisposed.Raise(); }

  int CurrentItemCharges() const { return data_.currentItemCharges; }
  int ChargesPerStack() const { return settings_.dropsPerRecharge; }
  int MaxStacks() const { return settings_.rechargesStack; }
  int MaxItemCharges() const { return ChargesPerStack() * MaxStacks(); }
  bool IsFull() const { return CurrentItemCharges() >= MaxItemCharges(); }
  bool HasChargesAvailable() const { return !enableFakeCooldown_ && CurrentItemCharges() > 0; }
  bool IsBlocked() const { return data_.isBlocked; }  // neither recharges nor drops
  bool IsTemporary() const { return settings_.IsTemporarySource(); }
  int HardCurrencyCostTier() const { return settings_.tier; }

  // In seconds.
  float RechargeCooldown() const { return settings_.rechargeCooldown; }
  float RechargeTimer() const { return RechargeCooldown() - data_.crescentRechargeTimer; }  // left
  float TimeToMaxChargesInSeconds() const;
  TimeSpan TimeToMaxCharges() const { return TimeSpan::FromSeconds(TimeToMaxChargesInSeconds()); }
  bool IsRechargeable() const { return RechargeCooldown() > 0; }

  float RechargeAcceleration() const { return rechargeAcceleration_; }
  bool IsAccelerated() const { return rechargeAcceleration_ != 1 && !IsFull(); }
  void SetRechargeAcceleration(float acceleration);

  virtual std::optional<int> CreateItem() = 0;  // what it drops; none: refused, nothing changed

  void RefillCharges(float stacks = kAllStacks);
  void EmptyCharges();
  void OverrideCharges(int charges);
  void OverrideRechargeTimer(float secondsPassed);
  void ResetRechargeTimer();
  void BoostRechargeTimer(float seconds, bool sendEvent);

  // Lessons make it look empty; it drops all the same.
  bool EnableFakeCooldown() const { return enableFakeCooldown_; }
  void SetEnableFakeCooldown(bool isOn);

  void StartAsNew() override;
  void Initialize() override;
  void Enable() override { Resume(); }
  void Disable() override { recharging_.Stop(); }
  void SetBlocked(bool isBlocked) override;

  Event<> OnChargeCountChanged;
  Event<int> OnItemCreated;
  Event<> OnBlockStateChanged;
  Event<> OnTimerStart;
  Event<> OnTimerStop;                       // it is full
  Event<float> OnRechargeTimerValueChanged;  // the share of the recharge that is still to go
  Event<> OnRechargeTimerBoosted;
  Event<> OnRechargeAcceleratorChanged;
  Event<> OnSourceRechargeTriggered;  // stacks have come back
  Event<> OnDisposed;                 // ask it nothing any more

 protected:
  BaseSourceItemModel(BoardItemModel& item, const SourceItemSettings& settings,
                      SourceItemData& data, const SourceServices& services);

  bool WasNeverFilled() const { return data_.currentItemCharges < 0; }
  bool IsInCatalog(int dropId) const;  // logs when it is not
  void UseCharge(int dropId);
  virtual void HandleRecharged() {}

  const SourceItemSettings& settings_;
  SourceItemData& data_;
  SourceDropControlModel dropControl_;

 private:
  static Routine RechargeUntilFull(Ref<BaseSourceItemModel> self);
  void Resume();
  void EvaluateTimeOut();
  void HandleTime(float seconds);
  void Recharge(float stacks);
  void SetCharges(int charges);
  void SetRechargeProgress(float seconds);

  const SourceServices& services_;
  float rechargeAcceleration_ = 1;
  bool enableFakeCooldown_ = false;
  UniqueCoroutine recharging_;
  Subscription pauses_;
};

// The generator of an item, the automatic one first; null when it is none.
BaseSourceItemModel* SourceOf(const BoardItemModel& item);
