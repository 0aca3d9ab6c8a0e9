#pragma once

#include "base/fields.h"
#include "base/task.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

struct Addresses;

struct PrivacyConsentData {
  bool privacyConsentAgreed = {};

  bool operator==(const PrivacyConsentData&) const = default;
  static constexpr auto fields =
      Fields(Field{"privacyConsentAgreed", &PrivacyConsentData::privacyConsentAgreed});
};

// Says that going on means yes to two pages. Nothing but that yes closes it.
class PrivacyConsentUI : public View {
 public:
  using View::View;

  // A build without both pages has nothing to ask for, and nobody is asked twice.
  static bool IsNeeded(const Addresses& addresses, const PrivacyConsentData& saved);

  // Over the loading screen, until the player agrees. One screen answers all who ask.
  static Task<> Show(Scope& services);

  void OnCreated() override;

 private:
  Part<Text> description_{*this, "description"};
  Part<Button> agree_{*this, "agree"};
  TaskSource<> agreement_;
};
