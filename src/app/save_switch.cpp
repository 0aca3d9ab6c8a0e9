/*
 * Replaces the save the game runs on, with a way back. A given save is first tried out without
 * being written, then the loaded one is copied, the choice is written or the old save deleted, and
 * Load makes it count.
 */
#include "app/save_switch.h"

#include "base/log.h"
#include "persistence/persistence.h"

namespace {

// A save with which the game cannot go on is not even written.
Task<bool> CanBeLoaded(IPersistence& persistence, const GameSaveFile& save) {
  try {
    const GameSaveLoadResult result =
        co_await persistence.DeserializeSaveFile(save.ToText(), false, persistence.Version());
    co_return !result.isWiped;
  } catch (...) {
    LogException(std::current_exception(), "the chosen save is damaged");
  }
  co_return false;
}

}  // namespace

Task<bool> SwitchSave(IPersistence& persistence, SaveChoice choice) {
  using Kind = SaveChoice::Kind;
  if (choice.kind == Kind::Given) {
    const bool canBeLoaded = co_await CanBeLoaded(persistence, *choice.save);
    if (!canBeLoaded) co_return false;
  }
  std::optional<GameSaveFile> current;
  // A copy, because Delete, Overwrite and Load may change what the pointer shows.
  if (const GameSaveFile* loaded = persistence.SaveFile()) current = *loaded;
  try {
    if (choice.kind == Kind::New) {
      co_await persistence.Delete();
    } else if (const auto& next = choice.kind == Kind::Given ? choice.save : current) {
      const bool isWritten = co_await persistence.Overwrite(*next);
      if (!isWritten) co_return false;  // the one from before is still loaded
    }
    co_await persistence.Load(persistence.Version());
    co_return true;
  } catch (...) {
    LogException(std::current_exception(), "the chosen save cannot be loaded");
  }
  // Stands behind the handler because co_await is not allowed inside one. What fails here reaches
  // the caller as an exception.
  if (current) co_await persistence.Overwrite(*std::move(current));
  co_await persistence.Load(persistence.Version());
  co_return false;
}
