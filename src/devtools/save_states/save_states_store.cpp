/*
 * Tries a snapshot's text against today's records and words the warning for one that doesn't fit.
 */
#include "devtools/save_states/save_states_store.h"

#include "base/json.h"
#include "base/log.h"
#include "toolkit/clocks.h"

void CheckThatSaveFits(const std::string& name, const std::string& json) {
  try {
    // The parsed save is dropped. A syntax error is caught ahead of JsonError, so it isn't turned
    // into a ForeignSaveError.
    GameSaveFile::FromText(json, DateTimeProvider().UtcNow());
  } catch (const JsonSyntaxError&) {
  } catch (const JsonError& error) {
    throw ForeignSaveError(name + ": " + error.what());
  } catch (const InvalidOperationError&) {  // without a model; reading says so
  }
}

void WarnOfForeignSave(const std::string& name) {
  LogWarning(
      "Save <b>{}</b> will be ignored. This is due a save-file containing features from another "
      "feature branch",
      name);
}
