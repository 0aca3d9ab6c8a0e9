/*
 * Keeps the answer to whether this player is a developer up to date. It is worked out on
 * construction, on each change of the list and on sign-ins, until a sign-in finds a developer;
 * then further sign-ins are ignored.
 */
#include "analytics/developer_user_detection_model.h"

#include <algorithm>

#include "online/firebase_auth_handler.h"

DeveloperUserDetectionModel::DeveloperUserDetectionModel(
    const IFirebaseAuth& auth, const ISettings<DeveloperSettings>& settings,
    bool isDeveloperMachine)
    : auth_(auth),
      settings_(settings),
      isDeveloperMachine_(isDeveloperMachine),
      signIns_(auth.OnAuthStateChange.Subscribe(
          [this](AuthState state) { HandleAuthStateChange(state); })),
      updates_(settings.OnUpdate.Subscribe([this] { Evaluate(); })) {
  Evaluate();
}

void DeveloperUserDetectionModel::Evaluate() {
  const auto settings = settings_.Value();
  const std::string& player = auth_.FirebaseId();
  // Before sign-in the id may be empty, and an empty entry in the list must not match it.
  const bool isListed = !player.empty() && std::ranges::count(settings->developerIds, player) > 0;
  isDeveloper_ = isDeveloperMachine_ || isListed;
  OnSettingsRefresh.Raise();
}

// Whoever was found to be a developer stays one on this device until the list changes.
void DeveloperUserDetectionModel::HandleAuthStateChange(AuthState state) {
  if (state != AuthState::Connected) return;
  Evaluate();
  if (isDeveloper_) signIns_.Cancel();
}
