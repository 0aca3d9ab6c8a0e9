/*
 * Keeps snapshots as files in the save directory, each named after the snapshot plus a fixed
 * ending. The file work of listing, copying, writing and deleting is handed to the task runner,
 * while Read goes through the persistence. List also sorts out foreign saves and remembers them,
 * so that later listings skip them.
 */
#include "devtools/save_states/local_save_states.h"

#include <filesystem>

#include "base/task_runner.h"
#include "options/game_global_settings.h"
#include "persistence/persistence.h"
#include "persistence/persistence_file_manager.h"

namespace {

// It is compared with extension(), so it has to include the leading dot.
constexpr const char* kFileEnding = GameGlobalSettings::SaveStates::SAVE_FORMAT;

struct Listing {
  std::vector<std::string> names;
  std::vector<std::string> foreign;
};

Listing ListFiles(PersistenceFileManager& files, const std::string& savedGame,
                  const std::set<std::string>& skipped) {
  Listing listing;
  for (const auto& file : std::filesystem::directory_iterator(files.DefaultDirectory())) {
    const std::string fileName = file.path().filename();
    if (!file.is_regular_file() || file.path().extension() != kFileEnding) continue;
    const std::string name = file.path().stem();
    // The running game's own file lies in the same directory and is no snapshot.
    if (fileName == savedGame || skipped.contains(name)) continue;
    try {
      CheckThatSaveFits(name, files.Read(fileName).value_or(""));
      listing.names.push_back(name);
    } catch (const ForeignSaveError&) {
      listing.foreign.push_back(name);
    } catch (const Error&) {  // it cannot be read: the list has a line for it
      listing.names.push_back(name);
    }
  }
  return listing;
}

}  // namespace

Task<std::vector<std::string>> LocalSaveStates::List() {
  // The job works on its own copy of foreign_; the member changes only after the await, so the two
  // do not share the set.
  const Task<Listing> reading =
      workers_.Run([&files = files_, savedGame = persistence_.SaveFileName(), foreign = foreign_] {
        return ListFiles(files, savedGame, foreign);
      });
  Listing listing = co_await reading;
  for (const std::string& name : listing.foreign) {
    WarnOfForeignSave(name);
    foreign_.insert(name);
  }
  co_return std::move(listing.names);
}

Task<GameSaveFile> LocalSaveStates::Read(std::string name) {
  GameSaveLoadResult result =
      co_await persistence_.LoadSaveFile(name + kFileEnding, false, persistence_.Version());
  if (!result.saveFile) throw InvalidOperationError("there is no save state " + name);
  if (result.isWiped) throw InvalidOperationError("the save state " + name + " is too old");
  co_return *std::move(result.saveFile);
}

Task<> LocalSaveStates::KeepRunningGame(std::string name) {
  // This copies what is on disk, not what is in memory, so the game has to be flushed first, as
  // SaveStatesModel::SaveState does.
  return workers_.Run([&files = files_, savedGame = persistence_.SaveFileName(), name] {
    files.Copy(savedGame, name + kFileEnding, true);
  });
}

Task<> LocalSaveStates::Write(std::string name, GameSaveFile save) {
  // The text is made before the job starts, so the job does not depend on the save parameter.
  return workers_.Run([&files = files_, name, text = save.ToText()] {
    if (!files.WriteAllText(name + kFileEnding, text)) throw Error(name + " was not written");
  });
}

Task<> LocalSaveStates::Delete(std::string name) {
  return workers_.Run([&files = files_, name] { files.Delete(name + kFileEnding); });
}
