/*
 * Serves the settings of live events out of the remote configuration, checked before they are
 * handed on. Templates are taken in by Initialize and replaced as their remote values change;
 * calendars, balances and offers are read on first request and then kept, so a change to those
 * merely raises an event. Requests made with an event's record try these settings first and write
 * what they find back into the record, or else fall back on the copy there. Initialize has to run
 * before balances and templates are asked for, since that lookup goes to templates_ and not to the
 * configuration.
 */
#include "liveops/settings/live_ops_settings_provider.h"

#include <algorithm>

#include "liveops/kind_rows.h"
#include "liveops/settings/settings_copy.h"
#include "liveops/visuals.h"
#include "toolkit/clocks.h"

namespace {

const char* CacheMessage(bool isLogged) {
  return isLogged ? " Trying to use cached data instead." : "";
}

// The value of one member of a family; null when it has none.
template <class T>
std::shared_ptr<const T> ValueOf(const LiveOpsSettingsFamilies::Family<T>& family, int templateId) {
  // Find yields a pointer to the stored pointer, hence the two steps. An absent number and an
  // entry without a value both come out as null, so callers that log the difference ask Contains
  // first.
  RemoteConfigObject<T>* const* entry = family.Find(templateId);
  return entry ? (*entry)->Value() : nullptr;
}

template <class T>
void Watch(const LiveOpsSettingsFamilies::Family<T>& family, Subscriptions& changes,
           const Event<>& event) {
  for (const auto& [id, entry] : family) {
    // Holds the event by reference, so the subscription must not outlive it. In the provider,
    // changes_ is declared last and therefore destroyed first.
    changes += entry->OnValueChange.Subscribe([&event] { event.Raise(); });
  }
}

}  // namespace

LiveOpsSettingsFamilies LiveOpsSettingsFamilies::Of(const RemoteSettings& settings) {
  return {settings.GetFamily<LiveOpsTemplateScheduleCatalogSettings>(SettingsFamily::Schedule),
          settings.GetFamily<LiveOpsTemplateBalanceCatalogSettings>(SettingsFamily::Balance),
          settings.GetFamily<LiveOpsTemplateIAPCatalogSettings>(SettingsFamily::IAP),
          settings.GetFamily<LiveOpsTemplateSettings>(SettingsFamily::Template)};
}

void LiveOpsSettingsProvider::Initialize() {
  for (const auto& [id, entry] : families_.templates) {
    const auto settings = entry->Value();
    // A template refused here is not subscribed either, so later values of it are not taken in.
    if (!HasRightId(id, settings.get())) continue;
    templates_.Add(id, settings);
    changes_ += entry->OnValueChange.Subscribe([this, id = id] { HandleTemplateChanged(id); });
  }
  Watch(families_.schedules, changes_, OnScheduleInstancesUpdate);
  Watch(families_.balances, changes_, OnBalanceInstancesUpdate);
  Watch(families_.offers, changes_, OnIAPInstancesUpdate);
}

// Zero is tested first, so that a template switched off is passed over without a log line; 1400
// filed under 1500 is logged and refused.
bool LiveOpsSettingsProvider::HasRightId(int templateId,
                                         const LiveOpsTemplateSettings* settings) const {
  if (!settings || settings->templateId == 0) return false;  // switched off
  if (settings->templateId == templateId) return true;
  LogLiveOpsFault("Template Id from settings {} does not match with prefix: {}.",
                  settings->templateId, templateId);
  return false;
}

void LiveOpsSettingsProvider::HandleTemplateChanged(int templateId) {
  const auto settings = ValueOf(families_.templates, templateId);
  if (!HasRightId(templateId, settings.get())) return;
  // Stored before the event is raised, so that listeners already read the new one. A refused value
  // never gets here and leaves the earlier template in force.
  templates_[templateId] = settings;
  OnTemplateInstancesUpdate.Raise();
}

const LiveOpsCalendar* LiveOpsSettingsProvider::TryGetTemplateScheduleCatalogSettings(
    int templateId, bool logCacheMessage) {
  const auto known = schedules_.find(templateId);
  if (known != schedules_.end()) return &known->second.calendar;
  if (!families_.schedules.Contains(templateId)) {
    LogLiveOpsFault("No ScheduleCatalogSettings found for templateId {}!{}", templateId,
                    CacheMessage(logCacheMessage));
    return nullptr;
  }
  const auto settings = ValueOf(families_.schedules, templateId);
  if (!settings) return nullptr;
  LiveOpsCalendar calendar = MakeLiveOpsCalendar(*settings, templateId, clock_.UtcNow());
  // Has to come before the calendar is stored, or it would clash with itself. The template asked
  // for first wins: if 1400 and 1500 both have uid 7 and 1400 is stored, 1500 gets null. Refusals
  // are not stored, so the next request tries again.
  if (SharesUids(calendar)) return nullptr;
  return &(schedules_[templateId] = {settings, std::move(calendar)}).calendar;
}

void LiveOpsSettingsProvider::UpdateRecurrentSchedules() {
  for (auto& [templateId, schedule] : schedules_) {
    if (!schedule.settings->recurrenceSettings) continue;
    // Built from the settings stored at first read, not from the family, so a remote change cannot
    // slip in. The calendar is replaced in place: a pointer to it still holds, but one to a date
    // inside it should not be kept.
    schedule.calendar = MakeLiveOpsCalendar(*schedule.settings, templateId, clock_.UtcNow());
  }
}

bool LiveOpsSettingsProvider::SharesUids(const LiveOpsCalendar& calendar) const {
  bool isShared = false;
  for (const auto& [uid, date] : calendar) {
    const auto hasUid = [uid = uid](const auto& other) {
      return other.second.calendar.Contains(uid);
    };
    if (std::ranges::none_of(schedules_, hasUid)) continue;
    LogLiveOpsFault("Found two or more schedule settings with same uid: {}", uid);
    isShared = true;
  }
  return isShared;
}

const LiveOpsTemplateBalanceCatalogSettings* LiveOpsSettingsProvider::TryGetBalances(
    int templateId, bool logCacheMessage) {
  // Creates an empty slot for a new number. Null means not read yet, so a failed read is tried
  // again next time.
  Balances& balances = balances_[templateId];
  if (balances) return balances.get();
  if (!families_.balances.Contains(templateId)) {
    LogLiveOpsFault("No BalanceCatalogSettings found for templateId {}!{}", templateId,
                    CacheMessage(logCacheMessage));
    return nullptr;
  }
  const auto settings = ValueOf(families_.balances, templateId);
  if (settings && settings->entries) balances = settings;
  return balances.get();
}

const std::vector<LiveOpsIAPSettings>* LiveOpsSettingsProvider::TryGetIAPSettings(int templateId) {
  Offers& offers = offers_[templateId];
  if (!offers) {
    if (!families_.offers.Contains(templateId)) {
      LogWarning("No IAPCatalogSettings found for templateId {}!", templateId);
      return nullptr;
    }
    const auto settings = ValueOf(families_.offers, templateId);
    // Only a catalog with entries is stored, which is why the return below can dereference them
    // without a test.
    if (settings && settings->entries) offers = settings;
  }
  return offers ? &*offers->entries : nullptr;
}

std::optional<LiveOpsScheduleSettings> LiveOpsSettingsProvider::TryGetScheduleSettings(
    LiveOpsData& event) {
  const int uid = event.liveOpsId;
  LiveOpsSettingsCopy copy = LiveOpsSettingsCopy::Of(event);
  // Noted before the copy is overwritten; it decides whether the log promises cached data.
  const bool hasCopy = copy.scheduleSettings.has_value();
  if (const auto* calendar = TryGetTemplateScheduleCatalogSettings(event.templateId, hasCopy)) {
    if (const LiveOpsScheduleSettings* date = calendar->Find(uid)) {
      copy.scheduleSettings = *date;
      // Writes all three parts, so the balance and template saved earlier survive an update of the
      // schedule.
      copy.Keep(event);
      return *date;
    }
    LogLiveOpsFault("Schedule settings with uid {} could not be found.{}", uid,
                    CacheMessage(hasCopy));
  }
  return copy.scheduleSettings;
}

std::optional<LiveOpsSettingsProvider::BalanceAndTemplate>
LiveOpsSettingsProvider::TryGetBalanceAndTemplateSettings(LiveOpsData& event) {
  LiveOpsSettingsCopy copy = LiveOpsSettingsCopy::Of(event);
  // The saved pair counts only if both halves are there and fit each other. Nothing stands behind
  // it, so its faults are logged without the word about cached data.
  const bool isCopyUsable = copy.balanceSettings && copy.templateSettings &&
                            Fit(*copy.balanceSettings, *copy.templateSettings, false);

  const auto* balances = TryGetBalances(event.templateId, isCopyUsable);
  const LiveOpsBalanceSettings* balance = balances ? balances->Find(event.balanceId) : nullptr;
  if (balances && !balance) {
    LogLiveOpsFault("Balance settings with balanceId {} could not be found.{}", event.balanceId,
                    CacheMessage(isCopyUsable));
  }
  const auto* settings = templates_.Find(event.templateId);
  if (!settings) {
    LogLiveOpsFault("No template settings found for templateId {}.", event.templateId);
  }
  if (balance && settings && Fit(*balance, **settings, isCopyUsable)) {
    copy.balanceSettings = *balance;
    copy.templateSettings = **settings;
    copy.Keep(event);
    // Shares ownership of the whole catalog while pointing at one balance in it, so the balance is
    // not copied and lives as long as its holder.
    return BalanceAndTemplate{{balances_[event.templateId], balance}, *settings};
  }
  // From here on both halves come from the record; a current balance is never paired with a saved
  // template.
  if (!isCopyUsable) return {};
  return BalanceAndTemplate{std::make_shared<LiveOpsBalanceSettings>(*copy.balanceSettings),
                            std::make_shared<LiveOpsTemplateSettings>(*copy.templateSettings)};
}

// Names all that is wrong, not only the first.
bool LiveOpsSettingsProvider::Fit(const LiveOpsBalanceSettings& balance,
                                  const LiveOpsTemplateSettings& settings,
                                  bool logCacheMessage) const {
  bool isFit = true;
  const auto refuse = [&](const std::string& why) {
    LogLiveOpsFault("{}{}", why, CacheMessage(logCacheMessage));
    isFit = false;
  };
  const auto compare = [&](std::string_view name, std::string_view own, std::string_view wanted) {
    if (own == wanted) return;
    refuse(
        fmt::format("Balance {} {}Type incompatible with Template {}. BalanceSettings: {}. "
                    "TemplateSettings: {}.",
                    balance.balanceId, name, settings.templateId, own, wanted));
  };
  const auto& participation = balance.participationSettings;
  const auto& progression = balance.progressionSettings;
  const auto& interaction = settings.interactionSettings;
  compare("Participation", participation ? participation->type : "", settings.participationType);
  compare("Progression", progression ? progression->type : "", settings.progressionType);

  static constexpr char kInvalid[] =
      "LiveOps could not be created because its {} settings are invalid.";
  if (!interaction || interaction.As<InvalidLiveOpsInteractionSettings>()) {
    refuse(fmt::format(kInvalid, "interaction"));
  }
  if (participation.As<InvalidLiveOpsParticipationSettings>()) {
    refuse(fmt::format(kInvalid, "participation"));
  }
  if (progression.As<InvalidLiveOpsProgressionSettings>()) {
    refuse(fmt::format(kInvalid, "progression"));
  }
  const int visualsId = settings.generalSettings.visualsId;
  if (!looks_.HasId(visualsId)) {
    refuse(
        fmt::format("LiveOps could not be created because visualsId {} was not found in visuals "
                    "database.",
                    visualsId));
  }
  return isFit;
}

std::optional<LiveOpsScheduleSettings> LiveOpsSettingsProvider::ForceGetScheduleSettings(
    int uid) const {
  for (const auto& [templateId, entry] : families_.schedules) {
    const auto settings = entry->Value();
    if (!settings) continue;
    // Built afresh from the current values and thrown away, past both schedules_ and the check for
    // shared uids. The result may thus differ from the calendar in use, and the date has to be
    // returned as a copy.
    const LiveOpsCalendar calendar = MakeLiveOpsCalendar(*settings, templateId, clock_.UtcNow());
    if (const LiveOpsScheduleSettings* date = calendar.Find(uid)) return *date;
  }
  LogLiveOpsFault("No ScheduleSettings found for liveOps uid {}!", uid);
  return {};
}
