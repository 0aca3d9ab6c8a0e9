/*
 * Holds a remotely configured switch, off by default, that FacebookManager reads before it logs a
 * purchase.
 */
#pragma once

#include "base/fields.h"
#include "config/remote_facade.h"

struct IAPTrackingSettings {
  bool sendIAPEventsToFacebook = {};

  bool operator==(const IAPTrackingSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"sendIAPEventsToFacebook", &IAPTrackingSettings::sendIAPEventsToFacebook});
};

using RemoteIAPTrackingSettings = RemoteFacade<IAPTrackingSettings, "IAPTrackingSettings">;
