/*
 * Registers the trigger manager and the debug button for the session and starts both.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "devtools/trigger/debug_button.h"
#include "devtools/trigger/sr_debug_trigger_manager.h"

static void InstallTrigger(Scope& session) {
  session.Add<SRDebugTriggerManager>();
  session.Add<DebugButton>();
  session.Get<Starts>().Add<SRDebugTriggerManager>([](Scope& scope) {
    scope.Get<SRDebugTriggerManager>().Initialize();
    // The result is dropped: asking for the button constructs it, and its constructor subscribes.
    scope.Get<DebugButton>();
  });
}

Feature TriggerDoor() { return {.session = InstallTrigger}; }
