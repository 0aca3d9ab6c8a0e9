/*
 * Restores live events from the save, creates new ones when the calendar reports a date, and moves
 * them to the history when they end. Initialize comes first: it subscribes and builds models on
 * the saved records; LateInitialize then starts them and fills the calendar. A new event takes
 * both steps at once in TryCreate. Steps that may throw run inside Attempt, which takes a failed
 * event out of running_ but does not touch its record. Models that are over wait in over_ for the
 * end of the frame.
 */
#include "liveops/live_ops_manager_model.h"

#include <algorithm>

#include "economy/unlocks/feature_unlocks.h"
#include "liveops/settings/live_ops_settings_provider.h"
#include "liveops/settings/settings_copy.h"

LiveOpsManagerModel::LiveOpsManagerModel(
    LiveOpsDateNotifierModel& dates, const LiveOpsModelFactory& factory, LiveOpsManagerData& data,
    LiveOpsSettingsProvider& settings, IFeatureUnlockModel& unlocks, const SemanticVersion& version,
    const ISettings<LiveOpsForceEndSettings>& forceEnd, ICoroutineRunner& runner)
    : dates_(dates),
      factory_(factory),
      data_(data),
      settings_(settings),
      unlocks_(unlocks),
      version_(version),
      forceEnd_(forceEnd),
      disposal_(runner) {}

void LiveOpsManagerModel::Initialize() {
  subscriptions_ += dates_.OnDateReached.Subscribe(
      [this](const LiveOpsScheduleSettings& date, LiveOpsSchedulingDateType type) {
        // Whoever was away from before its beginning until after its end never meets an event.
        const bool isMissed = !Find(date.uid) && date.dateSettings.endDate < dates_.GetActualTime();
        if (!isMissed) HandleDateReached(date, type);
      });
  subscriptions_ +=
      settings_.OnTemplateInstancesUpdate.Subscribe([this] { UpdateScheduleEvents(); });
  subscriptions_ += settings_.OnScheduleInstancesUpdate.Subscribe([this] {
    // Recurrent dates first, because UpdateScheduleEvents hands the calendars to dates_ as they
    // stand by then.
    settings_.UpdateRecurrentSchedules();
    UpdateScheduleEvents();
  });
  subscriptions_ += forceEnd_.OnUpdate.Subscribe([this] { ForceEnd(); });

  // The uids are copied out, since MoveToHistory removes entries from the map during the loop
  // below.
  std::vector<int> saved;
  for (const auto& [uid, record] : data_.activeLiveOps) saved.push_back(uid);
  for (const int uid : saved) {
    LiveOpsData& event = *data_.activeLiveOps.At(uid);
    const auto date = settings_.TryGetScheduleSettings(event);
    if (!date) {
      LogLiveOpsFault("No schedule settings found for liveOps uid {}.LiveOps will be deactivated.",
                      uid);
      MoveToHistory(uid);
      continue;
    }
    // The calendar may have changed since the save. This has to come before TryAdd, because
    // LiveOpsScheduleModel copies its dates when it is made.
    event.dates = date->Dates();
    // A record that no model could be made of stays for the next start, unless the force-end list
    // names it.
    if (!TryAdd(event) && forceEnd_->liveOpsIds.Contains(uid)) MoveToHistory(uid);
  }
}

void LiveOpsManagerModel::LateInitialize() {
  for (LiveOpsModel* model : RunningLiveOps()) FinishStart(*model);
  UpdateScheduleEvents();
}

// False: nothing could be made of it.
bool LiveOpsManagerModel::TryAdd(LiveOpsData& data) {
  const int uid = data.liveOpsId;
  std::shared_ptr<LiveOpsModel> model;
  Attempt(uid, [&] { model = factory_.TryMake(data); });
  if (!model) return false;
  // Entered and subscribed before Initialize runs: should the event end or throw in there,
  // HandleTerminated and Abandon have to find it here.
  Running& running = running_[uid];
  running.model = model;
  running.subscriptions +=
      model->OnLiveOpsTerminated.Subscribe([this, uid](LiveOpsModel&) { HandleTerminated(uid); });
  running.subscriptions +=
      model->OnStatusChanged.Subscribe([this](LiveOpsInstanceStatus) { OnRecordsChanged.Raise(); });
  running.subscriptions +=
      model->Points().OnChange.Subscribe([this](int) { OnRecordsChanged.Raise(); });
  running.subscriptions +=
      model->Progression().OnProgressionUpdated.Subscribe([this] { OnRecordsChanged.Raise(); });
  dates_.HandleLiveOpsInstantiated(data.templateId, uid);
  Attempt(uid, [&] { model->Initialize(); });
  // Also true if Initialize threw. The model is gone then but the record stays, so callers ask
  // Find before they go on.
  return true;
}

void LiveOpsManagerModel::FinishStart(LiveOpsModel& model) {
  const int uid = model.Uid();
  Attempt(uid, [&] {
    // What the player has reached of it is his, but nobody sees it any more.
    if (forceEnd_->liveOpsIds.Contains(uid)) {
      model.Progression().Setup();
      return model.CloseDown();
    }
    model.LateInitialize();
    // The event may have ended during LateInitialize, and is then not announced.
    if (Find(uid)) OnLiveOpsInstantiated.Raise(model);
  });
}

// Something may be wrong with an event that nobody has foreseen. Its record is kept for the next
// start, and the game goes on without it.
void LiveOpsManagerModel::Attempt(int uid, const std::function<void()>& step) {
  try {
    step();
  } catch (...) {
    LogException(std::current_exception(), fmt::format("starting live event {}", uid));
    Abandon(uid);
  }
}

void LiveOpsManagerModel::Abandon(int uid) {
  const Running* running = running_.Find(uid);
  // Nothing to take away if the factory threw before there was a model, or if the event has
  // already ended.
  if (!running) return;
  // Keeps the model alive after its entry is removed. The entry goes first, and its subscriptions
  // with it, so that what the model does in Abandon is not taken for a regular end.
  const std::shared_ptr<LiveOpsModel> model = running->model;
  running_.Remove(uid);
  dates_.HandleLiveOpsDeactivated(model->TemplateId(), uid);
  try {
    model->Abandon();
  } catch (...) {
    LogException(std::current_exception(), fmt::format("abandoning live event {}", uid));
  }
  // No record to hold: it is still in activeLiveOps, where the model can go on using it.
  DisposeLater({{}, model});
}

void LiveOpsManagerModel::HandleTerminated(int uid) {
  const std::shared_ptr<LiveOpsModel> model = running_.At(uid).model;
  // Raised while the event is still in running_, so listeners can find it by its uid.
  OnLiveOpsEnded.Raise(*model);
  running_.Remove(uid);
  dates_.HandleLiveOpsDeactivated(model->TemplateId(), uid);
  // The record travels with its model. Over declares the record first, and members are destroyed
  // in reverse order, so the model lets go before its record does.
  DisposeLater({MoveToHistory(uid), model});
  OnRecordsChanged.Raise();
}

Saved<LiveOpsData> LiveOpsManagerModel::MoveToHistory(int uid) {
  // Moved out instead of destroyed, because a model may still refer to it. The caller decides how
  // long it lives; Initialize, which has no model for it, drops it at once.
  Saved<LiveOpsData> event = std::move(data_.activeLiveOps.At(uid));
  data_.activeLiveOps.Remove(uid);
  data_.liveOpsHistory[uid] = PastLiveOpsData{.liveOpsId = uid,
                                              .templateId = event->templateId,
                                              .balanceId = event->balanceId,
                                              .liveOpsStatus = event->liveOpsStatus,
                                              .hasParticipated = event->hasParticipated,
                                              .hasEngaged = event->hasEngaged,
                                              .hasCompleted = event->hasCompleted};
  return event;
}

void LiveOpsManagerModel::DisposeLater(Over over) {
  over_.push_back(std::move(over));
  // One routine serves all events that end in the same frame: it clears the whole list.
  if (!disposal_.IsRunning()) disposal_.Start(Dispose(*this));
}

Routine LiveOpsManagerModel::Dispose(LiveOpsManagerModel& self) {
  co_await EndOfFrame();
  self.over_.clear();
}

void LiveOpsManagerModel::HandleDateReached(const LiveOpsScheduleSettings& date,
                                            LiveOpsSchedulingDateType type) {
  const bool isNew = !Find(date.uid);
  // An end date never creates an event. Preview and start dates do, and the new event then hears
  // of the date as well: for Start it goes on to Running.
  if (isNew && (type == LiveOpsSchedulingDateType::End || !TryCreate(date))) return;
  if (LiveOpsModel* model = Find(date.uid)) model->Schedule().NotifyDateReached(type);
}

// An event comes once. Neither does it take the place of one that could not be started.
bool LiveOpsManagerModel::TryCreate(const LiveOpsScheduleSettings& date) {
  const int uid = date.uid;
  if (data_.liveOpsHistory.Contains(uid) || data_.activeLiveOps.Contains(uid)) return false;
  data_.activeLiveOps[uid] = LiveOpsData{.liveOpsId = uid,
                                         .templateId = date.templateId,
                                         .balanceId = date.balanceId,
                                         .dates = date.Dates()};
  // The model gets the record inside the map, not a local one, since it keeps working on it and
  // the save has to see the changes.
  LiveOpsData& event = *data_.activeLiveOps.At(uid);
  LiveOpsSettingsCopy{.scheduleSettings = date}.Keep(event);
  if (!TryAdd(event)) {
    // Without this the leftover record would make TryCreate refuse the uid at its next date.
    data_.activeLiveOps.Remove(uid);
    return false;
  }
  if (LiveOpsModel* model = Find(uid)) FinishStart(*model);
  OnRecordsChanged.Raise();
  return Find(uid) != nullptr;
}

void LiveOpsManagerModel::UpdateScheduleEvents() {
  // Built anew on each call. Clearing locked_ also drops the old unlock subscriptions, which would
  // otherwise stand beside the new ones.
  templateIds_.clear();
  locked_.clear();
  std::vector<LiveOpsCalendar> calendars;
  for (const auto& [id, settings] : settings_.AvailableTemplateEntries()) {
    if (settings->minimumVersion > version_) continue;
    templateIds_.push_back(id);
    const auto& unlock = unlocks_.GetNotifier(id, settings->generalSettings.featureUnlockSettings);
    if (!unlock.IsEnabled()) {
      // The calendar of a locked template is held back, so none of its events begin until
      // HandleUnlocked hands it over.
      locked_[id] =
          unlock.OnFeatureUnlockChanged.Subscribe([this, id = id] { HandleUnlocked(id); });
    } else if (const auto* calendar = settings_.TryGetTemplateScheduleCatalogSettings(id)) {
      calendars.push_back(*calendar);
    }
  }
  dates_.ReplaceSchedulingEvents(calendars);
  // Of dates that have passed by now nobody hears any more.
  for (LiveOpsModel* event : RunningLiveOps()) event->Schedule().EvaluateStatus();

  // What runs goes on to its end, whatever has become of its template and its calendar.
  for (const LiveOpsModel* event : RunningLiveOps()) {
    // Calendars of locked templates are not in the list, so their running events count as missing
    // too. Each missing one is scheduled from its own record, or its end date would not be
    // reported.
    const auto hasIt = [event](const LiveOpsCalendar& each) { return each.Contains(event->Uid()); };
    if (std::ranges::none_of(calendars, hasIt)) {
      dates_.InitializeSchedulingEvent(LiveOpsScheduleSettings::Of(event->Data()));
    }
  }
}

void LiveOpsManagerModel::HandleUnlocked(int templateId) {
  // The wait is over, so the subscription goes. Only this template's calendar is added; the others
  // stay as they are.
  locked_.erase(templateId);
  const auto* calendar = settings_.TryGetTemplateScheduleCatalogSettings(templateId);
  if (calendar) dates_.InitializeSchedulingEvents(*calendar);
}

void LiveOpsManagerModel::ForceEnd() {
  for (LiveOpsModel* model : RunningLiveOps()) {
    if (forceEnd_->liveOpsIds.Contains(model->Uid())) {
      // CloseDown can take the event out of running_, which is why the loop goes over a copy of
      // the list.
      Attempt(model->Uid(), [&] { model->CloseDown(); });
    }
  }
}

LiveOpsModel* LiveOpsManagerModel::Find(int uid) const {
  const auto* running = running_.Find(uid);
  return running ? running->model.get() : nullptr;
}

std::vector<LiveOpsModel*> LiveOpsManagerModel::RunningLiveOps() const {
  // A copy, so that callers can loop while events end. The pointers outlast such an end, as over_
  // holds the models until the end of the frame.
  std::vector<LiveOpsModel*> all;
  for (const auto& [uid, running] : running_) all.push_back(running.model.get());
  return all;
}

void LiveOpsManagerModel::ForceDateReached(int uid, LiveOpsSchedulingDateType type) {
  // Skips the check for missed events in Initialize, so one whose end has passed can still be
  // started. One in the history stays refused by TryCreate.
  if (const auto date = settings_.ForceGetScheduleSettings(uid)) HandleDateReached(*date, type);
}

LiveOpsScheduleStatus LiveOpsManagerModel::GetLiveOpsScheduleStatus(int uid) const {
  const LiveOpsModel* model = Find(uid);
  // Pending also stands for an event that is not running, even one that is long over.
  return model ? model->Schedule().Status() : LiveOpsScheduleStatus::Pending;
}

LiveOpsInstanceStatus LiveOpsManagerModel::GetLiveOpsInstanceStatus(int uid) const {
  const LiveOpsModel* model = Find(uid);
  return model ? model->Status() : LiveOpsInstanceStatus::Invalid;
}

int LiveOpsManagerModel::GetLiveOpsCurrentPoints(int uid) const {
  const LiveOpsModel* model = Find(uid);
  return model ? model->CurrentPoints() : 0;
}

void LiveOpsManagerModel::ForceEarnLiveOpsPoints(int uid, int points) {
  // Earn ignores values below 1, so this cannot take points away.
  if (const LiveOpsModel* model = Find(uid)) model->Points().Earn(points);
}
