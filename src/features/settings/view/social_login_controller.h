#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "base/task.h"
#include "online/auth_types.h"

class GameSettingsModel;
class IUserAuthHandler;
class SettingsUIView;
class User;

// Links the player's accounts, and lets them go. Whoever is offline sees what was known last.
class SocialLoginController {
 public:
  SocialLoginController(GameSettingsModel& settings, IUserAuthHandler& auth)
      : settings_(settings), auth_(auth) {}

  void Initialize() { question_ = AskForLinkedPlatforms(); }
  void SetView(SettingsUIView& view);
  void SyncView();  // at once; and again when the account has answered

 private:
  Task<> AskForLinkedPlatforms();
  Task<> Toggle(AuthPlatform platform);
  void Show();

  GameSettingsModel& settings_;
  IUserAuthHandler& auth_;
  Ref<SettingsUIView> view_;
  Task<> question_;
  Task<> toggle_;
  Subscription taps_;
};
