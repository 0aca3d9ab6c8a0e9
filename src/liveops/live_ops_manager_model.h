#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "config/settings.h"
#include "liveops/calendar/date_notifier_model.h"
#include "liveops/live_ops_manager_data.h"
#include "liveops/live_ops_model_factory.h"
#include "toolkit/semantic_version.h"

class IFeatureUnlockModel;

// Brings all events of the map by the calendar, and takes them away. Whatever goes wrong with one
// of them costs that one only.
class LiveOpsManagerModel : public Referable {
 public:
  LiveOpsManagerModel(LiveOpsDateNotifierModel& dates, const LiveOpsModelFactory& factory,
                      LiveOpsManagerData& data, LiveOpsSettingsProvider& settings,
                      IFeatureUnlockModel& unlocks, const SemanticVersion& version,
                      const ISettings<LiveOpsForceEndSettings>& forceEnd, ICoroutineRunner& runner);

  // The templates that this version of the game can run, locked ones too.
  const std::vector<int>& LiveOpsTemplateIds() const { return templateIds_; }

  void Initialize();      // restores the saved events
  void LateInitialize();  // starts them, and whatever has begun meanwhile

  LiveOpsModel* Find(int uid) const;                  // null: it isn't there
  std::vector<LiveOpsModel*> RunningLiveOps() const;  // in any status

  // For developers.
  void ForceDateReached(int uid, LiveOpsSchedulingDateType type);
  LiveOpsScheduleStatus GetLiveOpsScheduleStatus(int uid) const;
  LiveOpsInstanceStatus GetLiveOpsInstanceStatus(int uid) const;
  int GetLiveOpsCurrentPoints(int uid) const;
  void ForceEarnLiveOpsPoints(int uid, int points);

  Event<LiveOpsModel&> OnLiveOpsInstantiated;  // it is there, and has its status
  // It leaves the game. Its objects live on to the end of the frame.
  Event<LiveOpsModel&> OnLiveOpsEnded;
  Event<> OnRecordsChanged;  // an event, its status, points or payments

 private:
  struct Running {
    std::shared_ptr<LiveOpsModel> model;
    Subscriptions subscriptions;
  };
  // Events end inside their own calls, and need their record for as long as they live.
  struct Over {
    Saved<LiveOpsData> record;
    std::shared_ptr<LiveOpsModel> model;
  };

  bool TryAdd(LiveOpsData& data);
  void FinishStart(LiveOpsModel& model);
  void Attempt(int uid, const std::function<void()>& step);
  void Abandon(int uid);
  void HandleTerminated(int uid);
  Saved<LiveOpsData> MoveToHistory(int uid);
  void DisposeLater(Over over);
  static Routine Dispose(LiveOpsManagerModel& self);

  void HandleDateReached(const LiveOpsScheduleSettings& date, LiveOpsSchedulingDateType type);
  bool TryCreate(const LiveOpsScheduleSettings& date);
  void UpdateScheduleEvents();
  void HandleUnlocked(int templateId);
  void ForceEnd();

  LiveOpsDateNotifierModel& dates_;
  const LiveOpsModelFactory& factory_;
  LiveOpsManagerData& data_;
  LiveOpsSettingsProvider& settings_;
  IFeatureUnlockModel& unlocks_;
  const SemanticVersion version_;
  const ISettings<LiveOpsForceEndSettings>& forceEnd_;

  OrderedMap<int, Running> running_;  // by uid
  std::vector<Over> over_;            // until the end of the frame
  UniqueCoroutine disposal_;
  std::vector<int> templateIds_;
  std::map<int, Subscription> locked_;  // templates that wait for a quest
  Subscriptions subscriptions_;
};
