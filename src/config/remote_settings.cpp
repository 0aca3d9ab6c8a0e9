/*
 * Makes one entry for each row of the settings table, starts it with its built-in text and later
 * moves it to the variant of a test group. The constructor makes the entries, Initialize reads the
 * texts on a worker and starts them, and LateInitialize comes after both. An entry and its row
 * share their index: entries_[i] belongs to kSettings[i]. Families are made last, from the
 * built-in texts in settings_ and the remote keys in firebaseKeys_.
 */
#include "config/remote_settings.h"

#include "base/json_document.h"
#include "base/log.h"
#include "base/parse.h"
#include "base/task_runner.h"
#include "config/game_session_settings.h"
#include "config/remote_config_provider.h"
#include "config/settings_bindings.h"
#include "config/settings_table.h"
#include "toolkit/colors.h"
#include "toolkit/remote_settings_utils.h"
#include "toolkit/rich_text.h"

namespace {

constexpr std::string_view kSwitchedOff = "{}";  // a feature that is not ready: nothing is missing

// Unknown members and wrong fields are only logged, with their line in the asset. An Error from
// Start goes on as a FormatError that names the asset, or the key when the row has no asset.
void StartWith(RemoteConfigObjectBase& entry, std::string_view asset, std::string_view text) {
  const auto report = [&](const std::string& fault) {
    LogError("Settings/Remote/{}.json:{}: {}", asset, LineOf(fault, text), fault);
  };
  try {
    JsonSlips slips;
    entry.Start(text, &slips);
    for (const std::string& member : slips.unknown) {
      report(member + " has no meaning; is it misspelt?");
    }
    // Only the exact text "{}" is let off. With a space between the braces its faults would be
    // reported.
    if (text == kSwitchedOff) return;
    for (const std::string& fault : slips.wrong) report(fault);
  } catch (const Error& error) {
    throw FormatError(fmt::format("the built-in settings {} are broken: {}",
                                  asset.empty() ? entry.Key() : asset, error.what()));
  }
}

}  // namespace

RemoteSettings::RemoteSettings(const IRemoteConfigProvider& provider,
                               const SettingsBindings& bindings,
                               const RemoteSettingsUtils& defaults, ITaskRunner& workers)
    : provider_(provider),
      bindings_(bindings),
      defaults_(defaults),
      workers_(workers),
      families_(std::size(kSettingsFamilies)) {
  // PlaceInTable gives the index of a row, and EntryOf uses it for entries_, so no row may be
  // skipped here.
  for (int row = 0; row < std::ssize(kSettings); ++row) {
    entries_.push_back(bindings.Of(row)(provider, std::string(kSettings[row].key)));
  }
}

RemoteSettings::~RemoteSettings() = default;

Task<> RemoteSettings::Initialize() {
  // The task is kept, so a call during the load joins it and the entries are not started twice.
  if (!initialization_.IsSet()) initialization_ = LoadEntries();
  return initialization_;
}

RemoteConfigObjectBase& RemoteSettings::EntryOf(std::string_view key) const {
  return *entries_[PlaceInTable(key)];
}

Task<> RemoteSettings::LoadEntries() {
  // The worker gets its own copy of the defaults and does not touch this object while it reads.
  const auto loading = workers_.Run([defaults = defaults_] {
    auto texts = defaults.LoadAllRemoteSettings();
    if (!texts) throw InvalidOperationError("the built-in settings cannot be found");
    return *std::move(texts);
  });
  settings_ = co_await loading;

  remoteMetadata_ = CreateRemoteMetadata(provider_);
  for (size_t i = 0; i < entries_.size(); ++i) {
    const SettingsRow& row = kSettings[i];
    const std::string* text = settings_.Find(row.asset);
    // A row without an asset starts with the builtIn text of the table; a row that names one must
    // find it.
    if (!text && !row.asset.empty()) {
      throw InvalidOperationError(fmt::format("the built-in settings {} are missing", row.asset));
    }
    StartWith(*entries_[i], row.asset, text ? *text : row.builtIn);
  }
}

void RemoteSettings::LateInitialize() {
  // A load that failed counts as done too, so this check alone does not prove that the entries
  // have values.
  if (!initialization_.IsDone()) throw InvalidOperationError("the settings are not loaded yet");
  initialization_.Get();
  firebaseKeys_ = provider_.AvailableParameterKeys();
  const auto session = Get<GameSessionSettings>("gameSessionSettings").Value();
  // The id is passed on as a number, before gameSessionSettings itself may switch to a variant
  // without an abTestId.
  if (session->abTestId) SwitchToVariants(*session->abTestId);
  for (int i = 0; i < std::ssize(kSettingsFamilies); ++i) {
    CreateFamily(static_cast<SettingsFamily>(i));
  }
}

void RemoteSettings::SwitchToVariants(int testId) {
  for (size_t i = 0; i < entries_.size(); ++i) {
    const SettingsRow& row = kSettings[i];
    if (row.variants == kNeverOverridden) continue;
    // A row that names no prefix for its variants uses its own key: with test 3, energySettings
    // looks for energySettings3.
    const std::string_view base = row.variants.empty() ? row.key : row.variants;
    if (!entries_[i]->SwitchTo(fmt::format("{}{}", base, testId))) continue;
    LogInfo("{}",
            ToColor(fmt::format("{} overriden with id {}!", base, testId), ColorPresets::Magenta));
  }
}

// Built-in members come first, and remote keys add only the numbers that are still free. A number
// found in both is made once, with the built-in text to start from and a key that follows the
// remote value.
void RemoteSettings::CreateFamily(SettingsFamily family) {
  const SettingsFamilyRow& row = RowOf(family);
  OrderedMap<int, Entry>& members = families_[static_cast<int>(family)];
  for (const auto& [id, text] : GetAllLocalSettingsWithPrefix(row.asset)) {
    // Asset and key have different prefixes and share the number: live-ops-template-settings-12
    // belongs to liveOpsTemplateSettings12.
    Entry entry = bindings_.Of(family)(provider_, fmt::format("{}{}", row.key, id));
    try {
      StartWith(*entry, fmt::format("{}{}", row.asset, id), text);
    } catch (const FormatError&) {  // costs one template, not the game
      LogException(std::current_exception(), "loading the settings of a template");
      // The entry joins the family even so. Its Value() can be null, which whoever walks through a
      // family must expect.
      entry->Start();
    }
    members.Add(id, std::move(entry));
  }
  for (const auto& [id, key] : GetAllRemoteSettingsWithPrefix(row.key)) {
    if (members.Contains(id)) continue;
    Entry entry = bindings_.Of(family)(provider_, key);
    entry->Start();
    members.Add(id, std::move(entry));
  }
}

OrderedMap<int, std::string> RemoteSettings::GetAllLocalSettingsWithPrefix(
    std::string_view prefix) const {
  OrderedMap<int, std::string> found;
  for (const auto& [name, text] : settings_) {
    if (!name.starts_with(prefix)) continue;
    // Two names that give the same number leave the later text, because found[*id] overwrites.
    if (const auto id = ParseInt(std::string_view(name).substr(prefix.size()))) found[*id] = text;
  }
  return found;
}

OrderedMap<int, std::string> RemoteSettings::GetAllRemoteSettingsWithPrefix(
    std::string_view prefix) const {
  OrderedMap<int, std::string> found;
  for (const std::string& key : firebaseKeys_) {
    if (!key.starts_with(prefix)) continue;
    // What follows the prefix must be a number: liveOpsTemplateSettingsNew is skipped.
    if (const auto id = ParseInt(std::string_view(key).substr(prefix.size()))) found[*id] = key;
  }
  return found;
}
