#pragma once

#include <memory>

#include "liveops/badges.h"
#include "liveops/kind_rows.h"

class IAnalyticsManager;
struct LiveOpsOffers;

// One event from its preview to its end. Its status only ever moves on.
class LiveOpsModel : public Referable {
 public:
  // All that belongs to it lives in its scope, and so does this.
  LiveOpsModel(LiveOpsData& data, const LiveOpsGeneralSettings& settings,
               LiveOpsScheduleModel& schedule, LiveOpsPointsWalletModel& points,
               LiveOpsInstructionsModel& instructions, const LiveOpsDateNotifierModel& dates,
               LiveOpsKindModels& kinds, LiveOpsOffers& offers, IAnalyticsManager& analytics)
      : data_(data),
        settings_(settings),
        schedule_(schedule),
        points_(points),
        instructions_(instructions),
        dates_(dates),
        kinds_(kinds),
        offers_(offers),
        analytics_(analytics) {}

  int Uid() const { return data_.liveOpsId; }
  int TemplateId() const { return data_.templateId; }
  LiveOpsInstanceStatus Status() const { return data_.liveOpsStatus; }
  int CurrentPoints() const { return points_.Current(); }
  bool AutoParticipate() const { return settings_.autoParticipate; }

  const LiveOpsData& Data() const { return data_; }
  const LiveOpsGeneralSettings& GeneralSettings() const { return settings_; }
  LiveOpsScheduleModel& Schedule() const { return schedule_; }
  LiveOpsPointsWalletModel& Points() const { return points_; }
  LiveOpsInstructionsModel& Instructions() const { return instructions_; }
  const LiveOpsDateNotifierModel& DateNotifier() const { return dates_; }  // ticks every second
  BaseLiveOpsInteractionModel& Interaction() const { return *kinds_.interaction; }
  BaseLiveOpsProgressionModel& Progression() const { return *kinds_.progression; }
  BaseLiveOpsBadgeModel* MapBadge() const { return kinds_.mapBadge.get(); }  // null: it has none
  BaseLiveOpsBadgeModel* BoardBadge() const { return kinds_.boardBadge.get(); }

  void Initialize();      // by the manager, when it is made or restored
  void LateInitialize();  // once the map listens: catches up with what has happened meanwhile

  void Participate();  // the player joins; nothing when he has, or when it is too early or too late
  void Terminate();    // he has seen the end: the event leaves the game
  // Ends it without him: whatever it has put into the game is taken back.
  void CloseDown();
  void Abandon() { StopModels(); }  // it could not start: nothing of it stays behind

  Event<LiveOpsInstanceStatus> OnStatusChanged;
  Event<LiveOpsModel&> OnLiveOpsTerminated;
  Event<> OnBadgeClicked;

 private:
  void SetStatus(LiveOpsInstanceStatus status);
  void ShowStatusOnBadges();
  void HandleScheduleChanged(LiveOpsScheduleStatus status);
  void GetReadyToStart();
  void HandleEndDateReached();
  void HandleEngaged();
  void HandleCompleted();
  void SetAsEnded();
  void StartModels();
  void StopModels();
  TimeSpan TimeAfterStart() const;
  AnalyticsParameters EndedParameters() const;

  LiveOpsData& data_;  // in the save
  const LiveOpsGeneralSettings& settings_;
  LiveOpsScheduleModel& schedule_;
  LiveOpsPointsWalletModel& points_;
  LiveOpsInstructionsModel& instructions_;
  const LiveOpsDateNotifierModel& dates_;
  LiveOpsKindModels& kinds_;
  LiveOpsOffers& offers_;
  IAnalyticsManager& analytics_;
  Subscriptions subscriptions_;
};
