/*
 * Shows a button in the settings to developers and opens the debug panel when it is clicked. Its
 * visibility is worked out again each time the settings open or the developer detection refreshes.
 */
#include "devtools/trigger/debug_button.h"

#include "devtools/debug_panel.h"
#include "features/settings/view/settings_ui_controller.h"
#include "features/settings/view/settings_ui_view.h"
#include "options/developer_detection.h"

DebugButton::DebugButton(SettingsUIController& settings, const ILazy<Ref<SettingsUIView>>& view,
                         const IDeveloperDetectionModel& detection, DebugPanelModel& panel)
    : view_(view), detection_(detection), panel_(panel) {
  subscriptions_ += settings.OnOpen.Subscribe([this](INonStackableUI&) { Show(); });
  subscriptions_ += detection.OnSettingsRefresh.Subscribe([this] {
    // Asking for the value would create the settings view, so a refresh before that is left to the
    // next opening.
    if (view_.IsValueCreated()) Show();
  });
}

void DebugButton::Show() {
  Button& button = *view_.Value()->debugger;
  button.GetObject().SetActive(detection_.IsDeveloper());
  // Replaces the subscription of the previous Show, so one click does not open the panel several
  // times.
  clicks_ = button.OnClick.Subscribe([this] { panel_.Open(); });
}
