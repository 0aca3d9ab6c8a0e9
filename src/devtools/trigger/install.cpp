#include "base/feature.h"
#include "base/starts.h"
#include "devtools/trigger/sr_debug_trigger_manager.h"

static void InstallTrigger(Scope& session) {
  session.Add<SRDebugTriggerManager>();
  session.Get<Starts>().Add<SRDebugTriggerManager>();
}

Feature TriggerDoor() { return {.session = InstallTrigger}; }
