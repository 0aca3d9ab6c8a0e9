/*
 * Runs the operations of one section of save states on top of its store. Saving and importing
 * check the name, flush the running game, store the snapshot and then refresh the list; deleting
 * refreshes it too. The refresh lists all names but reads only the saves of the current page into
 * entries_. A page change merely sets refreshNeeded_, and the reading waits for the next
 * GetOrCreateSaveFiles.
 */
#include "devtools/save_states/save_states_model.h"

#include <algorithm>

#include "base/log.h"
#include "options/game_global_settings.h"
#include "persistence/persistence.h"
#include "persistence/save_reloader.h"
#include "platform/engine/shell/device.h"
#include "platform/services/backend_app.h"

namespace {

constexpr const char* kSaveEnding = GameGlobalSettings::SaveStates::SAVE_FORMAT;

// An empty text means that this store logs nothing for the event.
void Log(const char* text, const std::string& name) {
  if (*text) LogInfo("{}", fmt::format(fmt::runtime(text), name));
}

// Call it only inside a catch block, since it describes the exception being handled.
void LogFailure(const char* text, const std::string& name) {
  LogError("{}", fmt::format(fmt::runtime(text), name, Describe(std::current_exception())));
}

}  // namespace

// The explicit length 2 makes the zero character part of the search; without it the view would end
// after the slash. "a/b" and ".a" are refused, while an empty name passes and is left to
// CheckNewName.
void CheckSaveStateName(const std::string& name) {
  if (name.starts_with('.') || name.find_first_of(std::string_view("/\0", 2)) != name.npos) {
    throw InvalidOperationError("A save's name has no \"/\" and does not begin with a \".\"!");
  }
}

SaveStatesModel::SaveStatesModel(SaveStatesSectionType section,
                                 std::unique_ptr<ISaveStatesStore> store,
                                 const SaveStatesTexts& texts, SaveStatesSectionManagerModel& pager,
                                 IPersistence& persistence, ISaveReloader& reload, Device& device)
    : section_(section),
      store_(std::move(store)),
      texts_(texts),
      pager_(pager),
      persistence_(persistence),
      reload_(reload),
      device_(device),
      pages_(pager.OnPageUpdated.Subscribe([this](SaveStatesSectionType changed) {
        // The pager serves all sections, so changes of the others are ignored.
        if (changed != section_) return;
        refreshNeeded_ = true;
        lastSavedPage_ = pager_.CurrentPage();
      })) {}

void SaveStatesModel::CheckThatNotActive(const std::string& name) const {
  if (name + kSaveEnding == persistence_.SaveFileName()) {
    throw InvalidOperationError("You cannot override your active save!");
  }
}

void SaveStatesModel::CheckNewName(const std::string& name) const {
  CheckThatNotActive(name);
  if (name.empty()) throw InvalidOperationError("You cannot create a save with an empty name!");
}

Task<> SaveStatesModel::SaveState(std::string name) {
  CheckSaveStateName(name);
  if (IsLocal()) CheckNewName(name);
  try {
    co_await FlushGame();
    // Set before the store is touched: outside the local section the refresh below would otherwise
    // return at once. If something fails, the flag stays set for the next call.
    refreshNeeded_ = true;
    co_await store_->KeepRunningGame(name);
    co_await GetOrCreateSaveFiles();
    Log(texts_.saved, name);
  } catch (...) {
    LogFailure(texts_.saveFailed, name);
    throw;
  }
}

Task<> SaveStatesModel::SaveStateFromJson(std::string name, std::string json) {
  // Bad text or a bad name ends here, before the game is flushed or anything is stored.
  GameSaveFile save = co_await ReadImport(name, std::move(json));
  try {
    co_await FlushGame();
    refreshNeeded_ = true;
    co_await store_->Write(name, std::move(save));
    co_await GetOrCreateSaveFiles();
    Log(texts_.saved, name);
  } catch (...) {
    LogFailure(texts_.importFailed, name);
    throw;
  }
}

// The text is looked at before the name.
Task<GameSaveFile> SaveStatesModel::ReadImport(std::string name, std::string json) {
  GameSaveLoadResult read;
  try {
    read =
        co_await persistence_.DeserializeSaveFile(std::move(json), false, persistence_.Version());
  } catch (const InvalidOperationError&) {  // without a model
  } catch (...) {
    throw InvalidOperationError(
        "Deserializing this JSON save data has returned an exception! Exception: " +
        Describe(std::current_exception()));
  }
  // A text without a model also arrives here, as its exception was swallowed and read is still
  // empty.
  if (!read.saveFile || read.isWiped)
    throw InvalidOperationError("The specified JSON save data is invalid!");
  CheckSaveStateName(name);
  // Unlike SaveState, an import makes this check in every section, not just the local one.
  CheckNewName(name);
  co_return *std::move(read.saveFile);
}

Task<> SaveStatesModel::FlushGame() {
  const bool isWritten = co_await persistence_.Flush(false);
  if (!isWritten) throw Error("the running game was not saved");
}

// Any local one; of the others those of the current page, which are here already.
Task<GameSaveFile> SaveStatesModel::Find(std::string name) {
  CheckSaveStateName(name);
  if (IsLocal()) co_return co_await store_->Read(name);
  // An entry whose save could not be read counts as not found.
  for (const Entry& entry : entries_) {
    if (entry.name == name && entry.save) co_return *entry.save;
  }
  throw InvalidOperationError("there is no save state " + name + " on this page");
}

Task<> SaveStatesModel::CopySaveFileToClipboard(std::string name) {
  const GameSaveFile save = co_await Find(name);
  device_.SetClipboardText(save.ToText());
  Log(texts_.copied, name);
}

Task<> SaveStatesModel::LoadState(std::string name) {
  GameSaveFile save = co_await Find(name);
  // Logged first, because the reload may end the life of this model.
  Log(texts_.loaded, name);
  reload_.ReloadWithNewSave(std::move(save));  // nothing of this may be used any more
}

Task<> SaveStatesModel::DeleteState(std::string name) {
  CheckSaveStateName(name);
  if (IsLocal()) CheckThatNotActive(name);
  co_await store_->Delete(name);
  // Removed right away, so the entry is gone even if the refresh below fails.
  std::erase_if(entries_, [&](const Entry& entry) { return entry.name == name; });
  refreshNeeded_ = true;
  co_await GetOrCreateSaveFiles();
  Log(texts_.deleted, name);
}

Task<> SaveStatesModel::GetOrCreateSaveFiles() {
  // Local files are listed anew on each call; the other sections go to the backend only after a
  // change.
  if (!IsLocal() && !refreshNeeded_) co_return;
  const bool isListed = co_await ListNames();
  if (!isListed) co_return;
  const int pages = SaveStatesSectionManagerModel::CountPages(static_cast<int>(names_.size()));
  // If page 3 held a single save and it was deleted, two pages are left and min(3, 2) moves back
  // to page 2.
  lastSavedPage_ = std::min(lastSavedPage_, pages);  // the last one may be gone
  co_await ReadPage();
  // Reached only when listing and reading succeeded; after a failure the next call tries again.
  refreshNeeded_ = false;
  LogInfo("{}", texts_.pageUpdated);
}

Task<bool> SaveStatesModel::ListNames() {
  try {
    names_ = co_await store_->List();
    co_return true;
  } catch (const std::exception& error) {
    // Without a text of its own the store's error goes to the caller. Otherwise it is logged, and
    // false tells the caller to keep the old page.
    if (!*texts_.listingFailed) throw;
    LogError("{}{}", texts_.listingFailed, error.what());
    LogError("Remember: GooglePlayGames/Game Center login is required");
  }
  co_return false;
}

// One that is broken does not hide the others. Without a connection the old page stays.
Task<> SaveStatesModel::ReadPage() {
  const auto [begin, end] = SaveStatesSectionManagerModel::Slice(lastSavedPage_, names_.size());
  // A copy, because another call may replace names_ while this one waits for the store.
  const std::vector<std::string> names(names_.begin() + static_cast<long>(begin),
                                       names_.begin() + static_cast<long>(end));
  // Collected apart and swapped in at the end, so a BackendError halfway leaves entries_ as it
  // was. Foreign saves are left out, and other unreadable ones get an entry without a save so that
  // they can still be deleted.
  std::vector<Entry> entries;
  for (const std::string& name : names) {
    try {
      GameSaveFile save = co_await store_->Read(name);
      entries.push_back({name, std::move(save)});
    } catch (const ForeignSaveError&) {
    } catch (const BackendError&) {
      throw;
    } catch (const std::exception& error) {
      LogWarning("The save state {} cannot be read: {}", name, error.what());
      entries.push_back({name, {}});
    }
  }
  entries_ = std::move(entries);
}
