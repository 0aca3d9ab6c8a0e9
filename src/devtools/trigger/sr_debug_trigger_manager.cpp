#include "devtools/trigger/sr_debug_trigger_manager.h"

#include "devtools/debug_panel.h"
#include "online/firebase_auth_handler.h"
#include "online/firebase_manager.h"
#include "options/developer_detection.h"
#include "options/developer_global_settings.h"

void SRDebugTriggerManager::Initialize() {
  SetTriggerState();
  refreshes_ = detection_.OnSettingsRefresh.Subscribe([this] { SetTriggerState(); });
}

// Nobody is known to be a stranger before he has signed in: until then the last answer holds.
void SRDebugTriggerManager::SetTriggerState() {
  DeveloperGlobalSettings stored(playerPrefs_);
  const bool isEnabled = detection_.IsDeveloper() || backend_.UseFirebaseDevelopmentInstance();
  const bool isKnown = isEnabled || !backend_.Auth().FirebaseId().empty();
  if (isKnown) stored.SetWasRegisteredAsADeveloper(isEnabled);
  panel_.SetTriggerEnabled(stored.WasRegisteredAsADeveloper());
}
