/*
 * Declares a button that only refers to the settings view, the detection and the panel, so these
 * must outlive it.
 */
#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "toolkit/lazy.h"

class DebugPanelModel;
class IDeveloperDetectionModel;
class SettingsUIController;
class SettingsUIView;

// In the settings: opens the panel to developers.
class DebugButton {
 public:
  DebugButton(SettingsUIController& settings, const ILazy<Ref<SettingsUIView>>& view,
              const IDeveloperDetectionModel& detection, DebugPanelModel& panel);

 private:
  void Show();

  const ILazy<Ref<SettingsUIView>>& view_;
  const IDeveloperDetectionModel& detection_;
  DebugPanelModel& panel_;
  // Held apart from the others because every Show assigns it anew.
  Subscription clicks_;
  Subscriptions subscriptions_;
};
