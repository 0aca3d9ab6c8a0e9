#include "devtools/save_states/cloud_save_states.h"

#include <algorithm>

#include "persistence/persistence.h"

static constexpr std::string_view kCloudEnding = ".json.gzip";

std::shared_ptr<IDeveloperSaves> CloudSaveStates::OpenFolder() const {
  if (auto folder = folder_()) return folder;
  throw InvalidOperationError("Developer cloud persistence could not be found!");
}

Task<std::vector<std::string>> CloudSaveStates::List() {
  const auto folder = OpenFolder();
  std::vector<std::string> names = co_await folder->FetchSaveFiles();
  for (std::string& name : names) {
    for (size_t at; (at = name.find(kCloudEnding)) != name.npos;)
      name.erase(at, kCloudEnding.size());
  }
  co_return names;
}

Task<GameSaveFile> CloudSaveStates::Read(std::string name) {
  if (std::ranges::count(foreign_, name) > 0) throw ForeignSaveError(name);
  const auto folder = OpenFolder();
  const std::string json = co_await folder->DownloadJson(name);
  try {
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
