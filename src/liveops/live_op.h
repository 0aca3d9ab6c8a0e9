#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/date_time.h"
#include "base/enum_names.h"
#include "economy/wallets/currency_data.h"
#include "economy/wallets/wallets.h"
#include "liveops/kinds.h"
#include "liveops/settings/saved_settings.h"
#include "values/feature_unlock_settings.h"

// What an event gives its kinds. Their constructors find each of these by its type:
//   const LiveOpsData&              ids, dates, flags: the event's record
//   const LiveOpsGeneralSettings&   title, look
//   LiveOpsScheduleModel&           its calendar
//   LiveOpsPointsWalletModel&       its points
//   LiveOpsInstructionsModel&       its how-to-play pages
//   LiveOpsProgressionMaker&        kinds.h
//   const LiveOpsBalanceSettings&   settings/live_ops_settings.h

class IAnalyticsManager;
class IDateTimeProvider;

// Only ever moves on.
enum class LiveOpsInstanceStatus {
  Invalid = -1,
  Preview,
  ReadyToStart,  // the player has not joined yet
  InProgress,
  Ended  // and still shown
};
template <>
struct EnumNames<LiveOpsInstanceStatus> {
  using enum LiveOpsInstanceStatus;
  static constexpr EnumName all[] = {{"Invalid", Invalid},
                                     {"Preview", Preview},
                                     {"ReadyToStart", ReadyToStart},
                                     {"InProgress", InProgress},
                                     {"Ended", Ended}};
};

struct LiveOpsDates {
  DateTime previewDate = {};  // never: it has no preview
  DateTime startDate = {};
  DateTime endDate = {};

  bool HasPreview() const { return previewDate != DateTime(); }

  bool operator==(const LiveOpsDates&) const = default;
  static constexpr auto fields = Fields(Field{"previewDate", &LiveOpsDates::previewDate},
                                        Field{"startDate", &LiveOpsDates::startDate},
                                        Field{"endDate", &LiveOpsDates::endDate});
};

struct LiveOpsGeneralSettings {
  int visualsId = {};  // its look; for an event with a board, that board's number too
  std::optional<FeatureUnlockSettings> featureUnlockSettings = {};
  std::string title = {};  // a term
  std::string description = {};
  bool autoParticipate = {};  // joined without being asked

  bool operator==(const LiveOpsGeneralSettings&) const = default;
  using Self = LiveOpsGeneralSettings;
  static constexpr auto fields = Fields(
      Field{"visualsId", &Self::visualsId},
      Field{"featureUnlockSettings", &Self::featureUnlockSettings}, Field{"title", &Self::title},
      Field{"description", &Self::description}, Field{"autoParticipate", &Self::autoParticipate});
};

using LiveOpsWalletData = CurrencyData<int>;

// One event in the save.
struct LiveOpsData {
  int liveOpsId = {};  // its uid for life, that of its entry in the calendar
  int templateId = {};
  int balanceId = {};
  LiveOpsInstanceStatus liveOpsStatus = {};
  LiveOpsDates dates = {};
  bool hasParticipated = {};
  bool hasEngaged = {};
  bool hasCompleted = {};
  LiveOpsWalletData pointsWalletData = {};
  LiveOpsParticipationSlot participationData = {};
  LiveOpsProgressionSlot progressionData = {};
  std::string interactionType = {};
  DateTime startTime = {};  // when the player first met it after its start
  LiveOpsSettingsData settingsData = {};

  static constexpr bool mayBeLost = true;  // the others go on
  void OnDeserialized() { settingsData.FinishReading(); }

  bool operator==(const LiveOpsData&) const = default;
  static constexpr auto fields = Fields(
      Field{"liveOpsId", &LiveOpsData::liveOpsId}, Field{"templateId", &LiveOpsData::templateId},
      Field{"balanceId", &LiveOpsData::balanceId},
      Field{"liveOpsStatus", &LiveOpsData::liveOpsStatus}, Field{"dates", &LiveOpsData::dates},
      Field{"hasParticipated", &LiveOpsData::hasParticipated},
      Field{"hasEngaged", &LiveOpsData::hasEngaged},
      Field{"hasCompleted", &LiveOpsData::hasCompleted},
      Field{"pointsWalletData", &LiveOpsData::pointsWalletData},
      Field{"participationData", &LiveOpsData::participationData},
      Field{"progressionData", &LiveOpsData::progressionData},
      Field{"interactionType", &LiveOpsData::interactionType},
      Field{"startTime", &LiveOpsData::startTime},
      Field{"settingsData", &LiveOpsData::settingsData});
};

enum class LiveOpsScheduleStatus { Pending, Preview, Running, Ended };
template <>
struct EnumNames<LiveOpsScheduleStatus> {
  using enum LiveOpsScheduleStatus;
  static constexpr EnumName all[] = {
      {"Pending", Pending}, {"Preview", Preview}, {"Running", Running}, {"Ended", Ended}};
};

enum class LiveOpsSchedulingDateType { Preview, Start, End };

// Where an event stands against its dates. Begins anew after each restart.
class LiveOpsScheduleModel : public Referable {
 public:
  LiveOpsScheduleModel(const LiveOpsDates& dates, const IDateTimeProvider& clock)
      : dates_(dates), clock_(clock) {}

  LiveOpsScheduleStatus Status() const { return status_; }
  DateTime PreviewDate() const { return dates_.previewDate; }
  DateTime StartDate() const { return dates_.startDate; }
  DateTime EndDate() const { return dates_.endDate; }
  bool HasPreview() const { return dates_.HasPreview(); }

  DateTime CurrentTime() const;
  TimeSpan TimeToStart() const { return StartDate() - CurrentTime(); }  // below zero once it has
  TimeSpan TimeToEnd() const { return EndDate() - CurrentTime(); }
  TimeSpan GetTimeSince(DateTime date) const { return CurrentTime() - date; }

  void EvaluateStatus();
  void NotifyDateReached(LiveOpsSchedulingDateType type);

  Event<LiveOpsScheduleStatus> OnStatusChanged;

 private:
  void MoveOnTo(LiveOpsScheduleStatus status);

  const LiveOpsDates dates_;
  const IDateTimeProvider& clock_;
  LiveOpsScheduleStatus status_ = {};
};

// Points out of settings are fractions: cut off, and never beyond what an int holds.
int ToLiveOpsPoints(float points);

// The points of one event.
class LiveOpsPointsWalletModel : public Referable {
 public:
  explicit LiveOpsPointsWalletModel(LiveOpsWalletData& data) : data_(data) {}

  int Current() const { return data_.current; }
  int TotalEarned() const { return data_.totalEarned; }

  // Less than 1 changes nothing.
  void Earn(int value, SourcePosition from = {}, bool silent = false);
  // What was earned for something that is undone; never more than is there.
  void TakeBack(int value);

  // False: too little, nothing changed. Less than 1 can always be spent and changes nothing.
  bool CanSpend(int value) const { return value <= 0 || value <= Current(); }
  [[nodiscard]] bool Spend(int value, SourcePosition from = {}, bool silent = false);

  void ResetWallet();

  Event<int> OnChange;  // what there is now; comes before the others
  Event<int, SourcePosition> OnEarn;
  Event<int, SourcePosition> OnEarnSilent;
  Event<int, SourcePosition> OnSpend;
  Event<int, SourcePosition> OnSpendSilent;
  Event<int> OnSpendFail;  // how many are missing

 private:
  LiveOpsWalletData& data_;
};

struct LiveOpsInstructionsElementSettings {
  std::string imageId = {};
  std::string term = {};

  bool operator==(const LiveOpsInstructionsElementSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"imageId", &LiveOpsInstructionsElementSettings::imageId},
             Field{"term", &LiveOpsInstructionsElementSettings::term});
};

struct LiveOpsInstructionsSettings {
  std::vector<LiveOpsInstructionsElementSettings> instructions = {};

  bool operator==(const LiveOpsInstructionsSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"instructions", &LiveOpsInstructionsSettings::instructions});
};

// The how-to-play pages. Their screen is open while this is active.
class LiveOpsInstructionsModel : public Referable {
 public:
  LiveOpsInstructionsModel(const LiveOpsData& event, const LiveOpsInstructionsSettings& settings,
                           IAnalyticsManager& analytics)
      : event_(event), settings_(settings), analytics_(analytics) {}

  bool IsActive() const { return isActive_; }
  const std::vector<LiveOpsInstructionsElementSettings>& Instructions() const {
    return settings_.instructions;
  }

  void Enable();
  void Disable();

  Event<> OnActiveStateChanged;

 private:
  const LiveOpsData& event_;
  const LiveOpsInstructionsSettings& settings_;
  IAnalyticsManager& analytics_;
  bool isActive_ = false;
};
