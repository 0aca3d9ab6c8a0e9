#pragma once

#include "ads/app_tracking_transparency.h"
#include "config/settings.h"

// A desktop has no id for advertisers: that counts as decided, and refused.
class AppTrackingTransparencyModel : public IAppTrackingTransparencyModel {
 public:
  explicit AppTrackingTransparencyModel(const ISettings<AppTrackingTransparencySettings>& settings)
      : settings_(settings) {}

  bool IsConsentDefined() const override { return true; }
  bool HasPermission() const override { return false; }
  void Initialize() override {}
  void ForceAskForPermission() override {}  // the system has no question of its own

  // Explains the system's question first, where the settings say so.
  void AskForPermission() {
    if (settings_->showPopup) OnPopupShow.Raise();
  }

 private:
  const ISettings<AppTrackingTransparencySettings>& settings_;
};
