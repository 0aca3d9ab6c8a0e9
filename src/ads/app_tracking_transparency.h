#pragma once

#include "base/enum_names.h"
#include "base/event.h"
#include "base/fields.h"

enum class AppTrackingTransparencyTime { Never, GameStart };
template <>
struct EnumNames<AppTrackingTransparencyTime> {
  using enum AppTrackingTransparencyTime;
  static constexpr EnumName all[] = {{"Never", Never}, {"GameStart", GameStart}};
};

struct AppTrackingTransparencySettings {
  bool showPopup = {};  // explains the system's question before it comes
  AppTrackingTransparencyTime time = {};

  bool operator==(const AppTrackingTransparencySettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"showPopup", &AppTrackingTransparencySettings::showPopup},
             Field{"time", &AppTrackingTransparencySettings::time});
};

// Whether the player has decided about tracking by advertisers, and how. What tracks waits for it.
class IAppTrackingTransparencyModel {
 public:
  virtual ~IAppTrackingTransparencyModel() = default;

  Event<> OnPopupShow;
  Event<bool> OnPermissionStatusChanged;  // he has decided; true: he allows it
  virtual bool IsConsentDefined() const = 0;
  virtual bool HasPermission() const = 0;

  virtual void Initialize() = 0;
  virtual void ForceAskForPermission() = 0;
};

class IAppTrackingTransparencyAnalytics {
 public:
  virtual ~IAppTrackingTransparencyAnalytics() = default;
  virtual void AppTrackingTransparencyEnabled() = 0;
  virtual void AppTrackingTransparencyDisabled() = 0;
};
