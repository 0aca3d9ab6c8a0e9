/*
 * Keeps snapshots in a developer's storage folder by passing the work on to whatever folder_
 * returns. The folder is asked for when needed and not stored, so a sign-in after construction
 * takes effect, and null throws. Read tests the raw text before it fetches the parsed save.
 */
#include "devtools/save_states/cloud_save_states.h"

#include <algorithm>

#include "persistence/persistence.h"

std::shared_ptr<IDeveloperSaves> CloudSaveStates::OpenFolder() const {
  if (auto folder = folder_()) return folder;
  throw InvalidOperationError("Developer cloud persistence could not be found!");
}

Task<std::vector<std::string>> CloudSaveStates::List() {
  const auto folder = OpenFolder();
  co_return co_await folder->FetchSaveFiles();
}

Task<GameSaveFile> CloudSaveStates::Read(std::string name) {
  if (std::ranges::count(foreign_, name) > 0) throw ForeignSaveError(name);
  const auto folder = OpenFolder();
  const std::string json = co_await folder->DownloadJson(name);
  try {
    // The storage holds the bare model, so it is wrapped like a whole save for the check.
    CheckThatSaveFits(name, "{\"model\":" + json + "}");
  } catch (const ForeignSaveError&) {
    WarnOfForeignSave(name);
    foreign_.push_back(name);
    throw;
  }
  co_return co_await folder->DownloadSaveFile(name);
}

Task<> CloudSaveStates::KeepRunningGame(std::string name) {
  return Write(std::move(name), *persistence_.SaveFile());
}

Task<> CloudSaveStates::Write(std::string name, GameSaveFile save) {
  const auto folder = OpenFolder();
  co_await folder->UploadCloudSave(std::move(save), std::move(name));
}

Task<> CloudSaveStates::Delete(std::string name) {
  const auto folder = OpenFolder();
  co_await folder->DeleteCloudSave(std::move(name));
}
