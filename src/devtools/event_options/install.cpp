/*
 * Builds the debug rows for the timed events and the live ops of a loaded map. AddEventRows
 * supplies what the events share, and each function here adds what is particular to its own event
 * before it hands the rows to MapOptions. Typed ids and amounts live in EventChoices, in the
 * application scope; rows refer to them and look models up when they are read or pressed.
 */
#include "base/feature.h"
#include "devtools/event_options/event_rows.h"
#include "devtools/map_options.h"
#include "events/almanac/almanac_model.h"
#include "events/almanac/missions_model.h"
#include "events/dash/dash_event_model.h"
#include "events/findings/findings_event_model.h"
#include "liveops/kinds/new_board/event_board_relays.h"
#include "liveops/live_ops_manager_model.h"
#include "liveops/settings/live_ops_settings_provider.h"

namespace {

// One record for all groups, with a separate reward id for each event so that typing in one group
// does not change another. It belongs to the application and so keeps its numbers from map to map.
struct EventChoices {
  int passRewardId = {};
  int dashRewardId = {};
  int findingsRewardId = {};
  int points = {};
  int liveOpsUid = {};
  int progressionPoints = {};
  int resourcePoints = {};
  int alternativeSourceCharges = {};
};

void AddPass(Scope& map) {
  using Pass = ZidezadePassEventModel;
  const std::string title = "Zidezade Pass Event";
  DebugOptions rows(title);
  // The buttons below hold references into this record, which outlives the function and the rows.
  auto& chosen = map.Get<EventChoices>();
  AddEventRows<Pass, AlmanacKind>(rows, map, "ZidezadePassEvent", title);
  // Replaces the label "Zidezade Pass Event Use Mock" that AddEventRows has just given. The row is
  // found by the name of its switch, so this must come after that call.
  rows[AlmanacKind::kMockSwitch].label = "Zidezade Event Use Mock";
  // The name identifies the row and the label is what is shown, with the title in front: "Zidezade
  // Pass Event: Achieve Points".
  const auto add = [&](const char* name, const char* label, std::function<void()> press) {
    rows.AddButton(name, std::move(press)).label = title + ": " + label;
  };
  AddChoice(rows, "ZidezadePassEventRewardId", chosen.passRewardId).label = title + ": Reward Id";
  add("OpenRewardTrackInZidezadePassEvent", "Open Reward Track Screen",
      [&map] { map.Get<Pass>().ActiveEventBadgeButtonInteract(); });
  // This button and the next share one reward id; the claim type alone tells the common reward
  // from the premium one.
  add("ClaimEventRewardInZidezadePassEvent", "Claim Event Reward Id",
      [&] { map.Get<Pass>().ForceClaim(EventRewardClaimType::CommonReward, chosen.passRewardId); });
  add("ClaimEventPremiumRewardInZidezadePassEvent", "Claim Premium Event Reward Id", [&] {
    map.Get<Pass>().ForceClaim(EventRewardClaimType::PremiumReward, chosen.passRewardId);
  });
  AddChoice(rows, "Points", chosen.points).label = title + ": Points";
  // The amount is read at the press, so changing the field above is enough to earn a different
  // number.
  add("AchievePointsInZidezadePassEvent", "Achieve Points",
      [&] { map.Get<Pass>().ForceEarnPoints(chosen.points); });
  using Missions = ZidezadePassEventMissionsModel;
  add("CompleteFirstDailyMission", "Complete First Daily Mission",
      [&map] { map.Get<Missions>().SetFirstDailyMissionAsComplete(); });
  add("CompleteFirstMonthlyMission", "Complete First Monthly Mission",
      [&map] { map.Get<Missions>().SetFirstMonthlyMissionAsComplete(); });
  add("ResetDailyMissionsTimer", "Reset Daily Missions Timer",
      [&map] { map.Get<Missions>().ResetDailyMissionsTimer(); });
  MapOptions::Of(map).Show(std::move(rows));
}

void AddDash(Scope& map) {
  const std::string title = "Dash Event";
  DebugOptions rows(title);
  // A reference, so that the field writes and the claim button reads the same number in
  // EventChoices.
  int& rewardId = map.Get<EventChoices>().dashRewardId;
  AddEventRows<DashEventModel, DashKind>(rows, map, "DashEvent", title);
  rows.AddValue<int>("DashEventPointsEarned",
                     [&map] {
                       const auto& event = map.Get<DashEventModel>();
                       // Without a running event the row shows 0 and the model is not asked for
                       // its points.
                       return event.IsInstanceActive() ? event.PointsEarned() : 0;
                     })
      .label = title + ": Points Earned";
  AddChoice(rows, "DashEventRewardId", rewardId).label = title + ": Reward Id";
  rows.AddButton("OpenRewardTrackInDashEvent",
                 [&map] { map.Get<DashEventModel>().ActiveEventBadgeButtonInteract(); })
      .label = title + ": Open Reward Track Screen";
  // Claims the common reward only; this event has no premium button.
  rows.AddButton("ClaimEventRewardInDashEvent",
                 [&] {
                   map.Get<DashEventModel>().ForceClaim(EventRewardClaimType::CommonReward,
                                                        rewardId);
                 })
      .label = title + ": Claim Event Reward Id";
  MapOptions::Of(map).Show(std::move(rows));
}

void AddFindings(Scope& map) {
  const std::string title = "Findings Event";
  DebugOptions rows(title);
  AddEventRows<FindingsEventModel, FindingsKind>(rows, map, "FindingsEvent", title);
  AddChoice(rows, "FindingsEventRewardId", map.Get<EventChoices>().findingsRewardId).label =
      title + ": Reward Id";
  rows.AddButton("OpenRewardTrackInFindingsEvent",
                 [&map] { map.Get<FindingsEventModel>().ActiveEventBadgeButtonInteract(); })
      .label = title + ": Open Reward Track Screen";
  // Takes no id from the panel: the model itself decides which reward is the current one.
  rows.AddButton("ClaimCurrentRewardFindingsEvent",
                 [&map] { map.Get<FindingsEventModel>().DeliverCurrentReward(); })
      .label = title + ": Claim Current Reward";
  MapOptions::Of(map).Show(std::move(rows));
}

void AddLiveOps(Scope& map) {
  using Manager = LiveOpsManagerModel;
  using Settings = LiveOpsSettingsProvider;
  DebugOptions rows("LiveOps");
  // One uid steers the whole group. The three status rows ask about it each time they are read,
  // and the date buttons act on it, so typing another uid turns them all to that live op.
  int& uid = map.Get<EventChoices>().liveOpsUid;
  AddChoice(rows, "Uid", uid).label = "Live Ops UID";
  rows.AddValue<LiveOpsScheduleStatus>(
          "ScheduleStatus", [&] { return map.Get<Manager>().GetLiveOpsScheduleStatus(uid); })
      .label = "LiveOps: Schedule Status";
  rows.AddValue<LiveOpsInstanceStatus>(
          "InstanceStatus", [&] { return map.Get<Manager>().GetLiveOpsInstanceStatus(uid); })
      .label = "LiveOps: Instance Status";
  rows.AddValue<int>("CurrentPoints",
                     [&] { return map.Get<Manager>().GetLiveOpsCurrentPoints(uid); })
      .label = "Live Ops Points";
  const auto addDate = [&](const char* name, LiveOpsSchedulingDateType date) {
    // The date is copied because it is a parameter that is gone after this call; the uid is a
    // reference because its value at the press counts.
    rows.AddButton(name, [&map, &uid, date] { map.Get<Manager>().ForceDateReached(uid, date); });
  };
  addDate("StartPreview", LiveOpsSchedulingDateType::Preview);
  addDate("StartLiveOps", LiveOpsSchedulingDateType::Start);
  addDate("EndLiveOps", LiveOpsSchedulingDateType::End);
  // The four update buttons raise the provider's events without changing its data, so listeners do
  // their update work on what is already there.
  rows.AddButton("TriggerScheduleUpdate",
                 [&map] { map.Get<Settings>().OnScheduleInstancesUpdate.Raise(); });
  rows.AddButton("TriggerBalanceUpdate",
                 [&map] { map.Get<Settings>().OnBalanceInstancesUpdate.Raise(); });
  rows.AddButton("TriggerIAPUpdate", [&map] { map.Get<Settings>().OnIAPInstancesUpdate.Raise(); });
  rows.AddButton("TriggerTemplateUpdate",
                 [&map] { map.Get<Settings>().OnTemplateInstancesUpdate.Raise(); });
  MapOptions::Of(map).Show(std::move(rows));
}

void AddEventBoards(Scope& map) {
  using Debugger = LiveOpsDebuggerHelperModel;
  DebugOptions rows("LiveOps/BoardEvent");
  // Takes a pointer to a member, so that one helper serves every event without an amount. The
  // debugger model itself is looked up at the press.
  const auto add = [&](const char* name, Event<> Debugger::*event) {
    rows.AddButton(name, [&map, event] { (map.Get<Debugger>().*event).Raise(); });
  };
  add("TriggerBoardEventInteractAlternativeSource",
      &Debugger::OnBoardEventAlternativeSourceInteract);
  add("TriggerBoardEventInteractTrade", &Debugger::OnBoardEventTradeInteract);
  add("TriggerBoardEventScrolling", &Debugger::OnBoardEventScrolling);
  // Makes a pair: a field for the amount and a button that raises the event with it. The button
  // takes the next order, so ProgressionPoints at 90 is followed by EarnProgressionPoints at 91.
  const auto addAmount = [&](const char* name, int& amount, int order,
                             Event<int> Debugger::*event) {
    AddChoice(rows, name, amount).order = order;
    rows.AddButton(std::string("Earn") + name,
                   [&map, &amount, event] { (map.Get<Debugger>().*event).Raise(amount); })
        .order = order + 1;
  };
  auto& chosen = map.Get<EventChoices>();
  // The orders go up by two to leave room for each button: the pairs stand at 90 and 91, 92 and
  // 93, 94 and 95.
  addAmount("ProgressionPoints", chosen.progressionPoints, 90,
            &Debugger::OnBoardEventProgressionRewardPointsEarned);
  addAmount("ResourcePoints", chosen.resourcePoints, 92,
            &Debugger::OnBoardEventResourcePointsEarned);
  addAmount("AlternativeSourceCharges", chosen.alternativeSourceCharges, 94,
            &Debugger::OnBoardEventAlternativeSourceChargesEarned);
  MapOptions::Of(map).Show(std::move(rows));
}

void AddAllEventRows(Scope& map) {
  AddPass(map);
  AddDash(map);
  AddFindings(map);
  AddLiveOps(map);
  AddEventBoards(map);
}

}  // namespace

// EventChoices must be registered before a map's rows are built, since the functions above fetch
// it from the map's scope. The application adds it once, and AddAllEventRows then works for a map.
Feature EventOptionsDoor() {
  return {.application = [](Scope& application) { application.Add<EventChoices>(); },
          .mapUiControllers = AddAllEventRows};
}
