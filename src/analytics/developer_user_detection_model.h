/*
 * Declares the model that keeps a ready answer to IsDeveloper and renews it through two
 * subscriptions.
 */
#pragma once

#include "analytics/developer_settings.h"
#include "options/developer_detection.h"

class IFirebaseAuth;
enum class AuthState;

// Looks for the signed-in player in the list of developers.
class DeveloperUserDetectionModel : public IDeveloperDetectionModel {
 public:
  DeveloperUserDetectionModel(const IFirebaseAuth& auth,
                              const ISettings<DeveloperSettings>& settings,
                              bool isDeveloperMachine = false);

  bool IsDeveloper() const override { return isDeveloper_; }

 private:
  void Evaluate();
  void HandleAuthStateChange(AuthState state);

  const IFirebaseAuth& auth_;
  const ISettings<DeveloperSettings>& settings_;
  // If set, the answer is yes whatever the list says.
  const bool isDeveloperMachine_;
  bool isDeveloper_ = false;
  // Both subscriptions stand last, so they are destroyed before the members that their callbacks
  // read and write.
  Subscription signIns_;
  Subscription updates_;
};
