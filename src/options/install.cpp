/*
 * Registers the settings of the mended texts as a service and puts their provider into each
 * session.
 */
#include "base/feature.h"
#include "config/add_settings.h"
#include "options/localization_settings.h"
#include "options/remote_localization_provider.h"

Feature OptionsDoor() {
  return {.services = AddSettings<RemoteLocalizationSettings>,
          .session = [](Scope& session) { session.Add<RemoteLocalizationProvider>(); }};
}
