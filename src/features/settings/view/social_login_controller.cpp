/*
 * Keeps the account switches in step with two sources: the settings, which answer at once, and the
 * account service, which answers later. A view is first given its switches by SetView, and
 * SyncView then fills in their state. Each tap runs Toggle, which changes the account first, then
 * the settings, then the view.
 */
#include "features/settings/view/social_login_controller.h"

#include "base/log.h"
#include "features/settings/view/settings_ui_view.h"
#include "online/device_platform_auth_handler.h"
#include "online/user_auth_handler.h"
#include "options/game_settings_model.h"

void SocialLoginController::SetView(SettingsUIView& view) {
  view_ = view;
  view.socialLogin->BuildSocialButtons(auth_.AvailablePlatforms());
  taps_ = view.socialLogin->OnPlatformAuthClicked.Subscribe([this](AuthPlatform platform) {
    // A tap during a running change is dropped; otherwise the assignment below would replace the
    // task in flight.
    if (toggle_.IsSet() && !toggle_.IsDone()) return;
    toggle_ = Toggle(platform);
  });
}

void SocialLoginController::SyncView() {
  Show();
  question_ = AskForLinkedPlatforms();
}

void SocialLoginController::Show() {
  if (!view_) return;
  for (const AuthPlatform platform : auth_.AvailablePlatforms()) {
    view_->SetSocialPlatformStatus(platform, settings_.ConnectedPlatforms().Contains(platform));
  }
}

Task<> SocialLoginController::AskForLinkedPlatforms() {
  try {
    // Awaited before anything is removed, so a failed request leaves the remembered links as they
    // were.
    const std::vector<AuthPlatform> linked = co_await auth_.FirebaseConnectedPlatforms();
    for (const AuthPlatform platform : auth_.AvailablePlatforms()) {
      settings_.RemoveConnectedPlatform(platform);  // it may have been let go elsewhere
    }
    for (const AuthPlatform platform : linked) settings_.SaveConnectedPlatform(platform);
    Show();
  } catch (const std::exception& error) {
    LogInfo("Nobody says which accounts are linked: {}", error.what());  // offline, say
  }
}

Task<> SocialLoginController::Toggle(AuthPlatform platform) {
  if (auth_.PlatformAuth().State() == AuthState::Connecting) co_return;
  const bool isLinked = settings_.ConnectedPlatforms().Contains(platform);
  try {
    if (isLinked) {
      // The settings forget the link only after this has succeeded.
      co_await auth_.UnlinkPlatform(platform);
      settings_.RemoveConnectedPlatform(platform);
      settings_.SetPlatformAutoLogin(false);
    } else if (co_await auth_.LoginSocial(platform, true)) {
      settings_.SaveConnectedPlatform(platform);
      settings_.SetPlatformAutoLogin(true);
    }
  } catch (...) {
    LogException(std::current_exception(), "linking an account");
  }
  // Reached after a failure as well, so the switch again shows what the settings hold.
  Show();
}
