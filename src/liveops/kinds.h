#pragma once

#include <memory>
#include <string>
#include <vector>

#include "analytics/analytics_services.h"
#include "base/coroutine_runner.h"
#include "base/date_time.h"
#include "base/enum_names.h"
#include "base/fields.h"
#include "base/json_kinds.h"
#include "base/one_of.h"
#include "values/generic_reward_settings.h"

// Every live event is made of three kinds: an interaction (what it is), a participation (how the
// player earns its points) and a progression (how they pay out). A kind is a folder and a row in
// kinds.cpp: see docs/add-event.md.

class LiveOpsScheduleModel;
class Scope;
struct LiveOpsData;

enum class LiveOpsInteractionType {
  Invalid,
  ZidezadeClash,
  LimitedTimeOrder,
  VerticalDash,
  MergeEvent,
  EnergyMania,
  ChestRush,
  BoardEvent,
  CollectionEvent
};
template <>
struct EnumNames<LiveOpsInteractionType> {
  using enum LiveOpsInteractionType;
  static constexpr EnumName all[] = {{"Invalid", Invalid},
                                     {"ZidezadeClash", ZidezadeClash},
                                     {"LimitedTimeOrder", LimitedTimeOrder},
                                     {"VerticalDash", VerticalDash},
                                     {"MergeEvent", MergeEvent},
                                     {"EnergyMania", EnergyMania},
                                     {"ChestRush", ChestRush},
                                     {"BoardEvent", BoardEvent},
                                     {"CollectionEvent", CollectionEvent}};
};

enum class LiveOpsParticipationType {
  Invalid,
  SoftCurrency,
  LimitedTimeOrder,
  InjectedDrops,
  EventPointsSource,
  InjectedOrderReward,
  NewBoard
};
template <>
struct EnumNames<LiveOpsParticipationType> {
  using enum LiveOpsParticipationType;
  static constexpr EnumName all[] = {{"Invalid", Invalid},
                                     {"SoftCurrency", SoftCurrency},
                                     {"LimitedTimeOrder", LimitedTimeOrder},
                                     {"InjectedDrops", InjectedDrops},
                                     {"EventPointsSource", EventPointsSource},
                                     {"InjectedOrderReward", InjectedOrderReward},
                                     {"NewBoard", NewBoard}};
};

enum class LiveOpsProgressionType {
  Invalid,
  Timer,
  ClashCompetition,
  RoundsProgression,
  LimitedTimeOrder,
  SimpleRewardTrack,
  DiscoveryRewardTrack,
  CardCollection
};
template <>
struct EnumNames<LiveOpsProgressionType> {
  using enum LiveOpsProgressionType;
  static constexpr EnumName all[] = {{"Invalid", Invalid},
                                     {"Timer", Timer},
                                     {"ClashCompetition", ClashCompetition},
                                     {"RoundsProgression", RoundsProgression},
                                     {"LimitedTimeOrder", LimitedTimeOrder},
                                     {"SimpleRewardTrack", SimpleRewardTrack},
                                     {"DiscoveryRewardTrack", DiscoveryRewardTrack},
                                     {"CardCollection", CardCollection}};
};

// Settings. The records of all kinds extend these, and "type" says which one a text holds. A name
// that no kind has becomes the invalid record, and the event is not made.
struct BaseLiveOpsInteractionSettings {
  std::string type = {};

  virtual ~BaseLiveOpsInteractionSettings() = 0;
  bool operator==(const BaseLiveOpsInteractionSettings&) const = default;
  static constexpr auto fields = Fields(Field{"type", &BaseLiveOpsInteractionSettings::type});
};
inline BaseLiveOpsInteractionSettings::~BaseLiveOpsInteractionSettings() = default;
struct InvalidLiveOpsInteractionSettings : BaseLiveOpsInteractionSettings {
  bool operator==(const InvalidLiveOpsInteractionSettings&) const { return true; }
};
const JsonKinds& KindsOf(const BaseLiveOpsInteractionSettings*);

struct BaseLiveOpsParticipationSettings {
  std::string type = {};

  virtual ~BaseLiveOpsParticipationSettings() = 0;
  bool operator==(const BaseLiveOpsParticipationSettings&) const = default;
  static constexpr auto fields = Fields(Field{"type", &BaseLiveOpsParticipationSettings::type});
};
inline BaseLiveOpsParticipationSettings::~BaseLiveOpsParticipationSettings() = default;
struct InvalidLiveOpsParticipationSettings : BaseLiveOpsParticipationSettings {
  bool operator==(const InvalidLiveOpsParticipationSettings&) const { return true; }
};
const JsonKinds& KindsOf(const BaseLiveOpsParticipationSettings*);

struct BaseLiveOpsProgressionSettings {
  std::string type = {};

  virtual ~BaseLiveOpsProgressionSettings() = 0;
  bool operator==(const BaseLiveOpsProgressionSettings&) const = default;
  static constexpr auto fields = Fields(Field{"type", &BaseLiveOpsProgressionSettings::type});
};
inline BaseLiveOpsProgressionSettings::~BaseLiveOpsProgressionSettings() = default;
struct InvalidLiveOpsProgressionSettings : BaseLiveOpsProgressionSettings {
  bool operator==(const InvalidLiveOpsProgressionSettings&) const { return true; }
};
const JsonKinds& KindsOf(const BaseLiveOpsProgressionSettings*);

using LiveOpsInteractionSettings = OneOf<BaseLiveOpsInteractionSettings>;
using LiveOpsParticipationSettings = OneOf<BaseLiveOpsParticipationSettings>;
using LiveOpsProgressionSettings = OneOf<BaseLiveOpsProgressionSettings>;

// Refuses settings whose "subType" nobody knows.
[[noreturn]] const JsonKind& RefuseStepType(std::string_view name);

// Saved records. Each lies in its slot of the event's record; the ids are filled in before its kind
// gets it.
struct ILiveOpsParticipationData {
  int liveOpsUid = {};

  virtual ~ILiveOpsParticipationData() = 0;
  bool operator==(const ILiveOpsParticipationData&) const = default;
  static constexpr auto fields =
      Fields(Field{"liveOpsUid", &ILiveOpsParticipationData::liveOpsUid});
};
inline ILiveOpsParticipationData::~ILiveOpsParticipationData() = default;
const JsonKinds& KindsOf(const ILiveOpsParticipationData*);

struct ILiveOpsProgressionData {
  int liveOpsUid = {};
  int liveOpsTemplateId = {};
  bool isComplete = {};

  virtual ~ILiveOpsProgressionData() = 0;
  bool operator==(const ILiveOpsProgressionData&) const = default;
  static constexpr auto fields =
      Fields(Field{"liveOpsUid", &ILiveOpsProgressionData::liveOpsUid},
             Field{"liveOpsTemplateId", &ILiveOpsProgressionData::liveOpsTemplateId},
             Field{"isComplete", &ILiveOpsProgressionData::isComplete});
};
inline ILiveOpsProgressionData::~ILiveOpsProgressionData() = default;
const JsonKinds& KindsOf(const ILiveOpsProgressionData*);

using LiveOpsParticipationSlot = OneOf<ILiveOpsParticipationData>;
using LiveOpsProgressionSlot = OneOf<ILiveOpsProgressionData>;

// Models. Constructors are given what they ask for by type: their own settings and record first,
// then all that live_op.h offers, then the services of the map.
//
// An event calls Setup once, when it is made or restored; Start when it runs, also after a restart;
// Stop when it ends. When the map is left they are only destroyed: that must end nothing.

// How the player earns the points.
class BaseLiveOpsParticipationModel : public Referable {
 public:
  virtual ~BaseLiveOpsParticipationModel() = default;

  virtual void Setup() {}
  virtual void Start() = 0;
  virtual void Stop() = 0;   // may be called twice
  virtual void CleanUp() {}  // the progression is complete, or the time is up

  virtual AnalyticsParameters GetLiveOpsEngagedAnalyticsParams() const { return {}; }
  virtual AnalyticsParameters GetLiveOpsEndedAnalyticsParams() const { return {}; }

  Event<> OnEventEngaged;  // the player has done something for the event
};

using LiveOpsRewards = std::vector<GenericRewardSettings>;

// What the points pay out.
class BaseLiveOpsProgressionModel : public Referable {
 public:
  explicit BaseLiveOpsProgressionModel(ILiveOpsProgressionData& data) : data_(data) {}
  virtual ~BaseLiveOpsProgressionModel() = default;

  bool IsCompleted() const { return data_.isComplete; }

  void Setup();
  virtual void Start() = 0;
  virtual void Stop() = 0;  // may be called twice
  virtual void GrantPendingRewards() {}
  virtual void ForceComplete() {}  // the time is up: complete it, and end it in the end

  virtual AnalyticsParameters GetLiveOpsEndedAnalyticsParams() const { return {}; }

  Event<> OnProgressionSetup;
  Event<> OnProgressionUpdated;    // there is something new to save
  Event<> OnProgressionCompleted;  // once; nothing more can be earned
  Event<> OnProgressionEnded;      // the event is over
  Event<LiveOpsRewards> OnRewardsCollected;

 protected:
  virtual void OnSetup() {}
  void Complete();

 private:
  ILiveOpsProgressionData& data_;
};

template <class... Partner>
struct LiveOpsPartners {};

// A kind that is too much for one class names those that do a part of it, and includes their
// headers. Their constructors get what the kind's own gets, and that one gets them:
//   using Parts = LiveOpsParts<EventBoardLadder, EventBoardTrade>;
template <class... Part>
struct LiveOpsParts {};

// What the event is, and what of it can be seen. One that goes only with certain others says so, in
// the order in which they are checked; its constructor then gets them by these types:
//   using Partners = LiveOpsPartners<LiveOpsSimpleRewardTrackProgressionModel>;
class BaseLiveOpsInteractionModel : public Referable {
 public:
  BaseLiveOpsInteractionModel(const LiveOpsScheduleModel& schedule,
                              BaseLiveOpsProgressionModel& progression, ICoroutineRunner& runner);
  virtual ~BaseLiveOpsInteractionModel() = default;

  TimeSpan TimeToStart() const;
  virtual TimeSpan TimeToEnd() const;  // may be below zero
  bool IsProgressionCompleted() const { return progression_.IsCompleted(); }
  void GrantPendingRewards() { progression_.GrantPendingRewards(); }
  const Event<LiveOpsRewards>& OnRewardsCollected() const {
    return progression_.OnRewardsCollected;
  }

  // Which badges it has is said by its row.
  virtual bool ShowInteractionScreen() const { return true; }
  virtual bool ShowEndScreen() const { return true; }
  virtual bool ShowInstructions() const { return true; }
  // It has ended under the player's hands: its end screen comes at once, not with the badge.
  virtual bool AnnouncesEnd() const { return false; }

  void Setup() { OnSetup(); }
  void Start();
  void Stop();  // may be called twice

  Event<> OnTimerUpdated;  // every half second while it runs

 protected:
  virtual void OnSetup() {}
  virtual void OnStart() {}
  virtual void OnStop() {}

 private:
  static Routine TellTime(BaseLiveOpsInteractionModel& self);

  const LiveOpsScheduleModel& schedule_;
  BaseLiveOpsProgressionModel& progression_;
  UniqueCoroutine timer_;
};

// Makes a progression within another one, as the rounds of a contest are. Constructors ask for it
// by its type.
class LiveOpsProgressionMaker {
 public:
  LiveOpsProgressionMaker(Scope& event, const LiveOpsData& data) : event_(event), data_(data) {}

  // The record stays in `slot`; another kind's record there is replaced by a new one. Null, and
  // logged, when there is no such kind.
  std::shared_ptr<BaseLiveOpsProgressionModel> TryMake(const LiveOpsProgressionSettings& settings,
                                                       LiveOpsProgressionSlot& slot) const;
  template <class T>
  std::shared_ptr<T> TryMake(const LiveOpsProgressionSettings& settings,
                             LiveOpsProgressionSlot& slot) const {
    return std::dynamic_pointer_cast<T>(TryMake(settings, slot));
  }

 private:
  Scope& event_;
  const LiveOpsData& data_;
};
