/*
 * Shows the state that the controllers hand over: the button with its alert, the checkboxes of the
 * login platforms, and the settings window with its account status and version.
 */
#include "features/settings/view/settings_ui_view.h"

#include <fmt/core.h>

#include <algorithm>

#include "base/scope.h"
#include "platform/engine/scene/templates.h"

namespace {
constexpr float kLockedOpacity = 0.66f;
constexpr float kUnlinkedOpacity = 0.4f;
}  // namespace

void SettingsButtonUIView::OnCreated() {
  alert_->SetTextActive(false);
  alert_->SetHighLightActive(false);
}

void SettingsButtonUIView::SetInteractable(bool isInteractable) {
  button_->SetInteractable(isInteractable);
  GetObject().opacity = isInteractable ? 1 : kLockedOpacity;
}

void SettingsButtonUIView::SetAlertActive(bool isActive) {
  alert_->SetActive(isActive);
  if (isActive) alert_->PlayShowAndShakeAnimation();
}

void SocialLoginSettingsUIView::BuildSocialButtons(std::span<const AuthPlatform> platforms) {
  for (const AuthPlatform platform : platforms) {
    // A platform that has its checkbox already keeps it, so a repeated call adds no second one.
    if (entries_.contains(platform)) continue;
    auto& entry = Service<Templates>().Create<Checkbox>("Options/PlatformCheckbox", GetObject());
    entries_.emplace(platform, entry);
    Listen(entry.OnClick().Subscribe([this, platform] { OnPlatformAuthClicked.Raise(platform); }));
  }
}

Checkbox* SocialLoginSettingsUIView::Find(AuthPlatform platform) const {
  const auto entry = entries_.find(platform);
  // Null for a platform that BuildSocialButtons was not given.
  return entry == entries_.end() ? nullptr : entry->second.Get();
}

// The house is as high as what it holds. Beyond its full height it scrolls.
void SettingsUIView::LateUpdate() {
  // The scroll's own height is the negative of the frame around it. At -120 with content of 700
  // the window becomes 820, or 800 if that is its full height.
  const float frame = -scroll_->GetObject().size.y;
  window_->size.y = std::min(scroll_->Content().size.y + frame, fullHeight_);
}

void SettingsUIView::SetFirebaseStatus(AuthState state) {
  // The order must match the numbers of AuthState, which index the table directly: 0 gives the
  // first skin, 2 the last.
  constexpr const char* kLights[] = {"light-failed", "light-saving", "light-saved"};
  status_->SetSkin(kLights[static_cast<int>(state)]);
}

void SettingsUIView::SetSocialPlatformStatus(AuthPlatform platform, bool isLinked) {
  Checkbox* entry = socialLogin->Find(platform);
  if (!entry) return;
  entry->SetSelected(isLinked);
  // These parts are shared by all platforms, so the latest call for a platform with a checkbox
  // decides how they look.
  cloudSaveAlert_->SetActive(!isLinked);
  accountOff_->SetActive(!isLinked);
  floppyDisk_->opacity = isLinked ? 1 : kUnlinkedOpacity;
}

void SettingsUIView::SetVersion(std::string_view version, std::string_view buildNumber) {
  version_->SetText(version);
  // A build number of 412 appears as (412); an empty one leaves no bare brackets.
  buildNumber_->SetText(buildNumber.empty() ? "" : fmt::format("({})", buildNumber));
}
