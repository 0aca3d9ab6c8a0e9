/*
 * Works out whether the debug panel may be opened, once at the start and again at each refresh of
 * the detection, and gives the same answer to the stored preferences and the panel.
 */
#include "devtools/trigger/sr_debug_trigger_manager.h"

#include "devtools/debug_panel.h"
#include "online/firebase_manager.h"
#include "options/developer_detection.h"
#include "options/developer_global_settings.h"

void SRDebugTriggerManager::Initialize() {
  SetTriggerState();
  refreshes_ = detection_.OnSettingsRefresh.Subscribe([this] { SetTriggerState(); });
}

void SRDebugTriggerManager::SetTriggerState() {
  const bool isEnabled = detection_.IsDeveloper() || backend_.UseFirebaseDevelopmentInstance();
  DeveloperGlobalSettings(playerPrefs_).SetWasRegisteredAsADeveloper(isEnabled);
  panel_.SetTriggerEnabled(isEnabled);
}
