/*
 * Registers the settings, services and managers that pass analytics on. Journal classes are put
 * behind the attribution and social interfaces, so the managers do not know which implementation
 * they talk to. FacebookManager starts with the services, SingularManager with a session.
 */
#include "analytics/sinks/facebook_manager.h"
#include "analytics/sinks/journal_sinks.h"
#include "analytics/sinks/singular_manager.h"
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "toolkit/resources_database.h"

static void InstallSinks(Scope& services) {
  AddSettings<RemoteIAPTrackingSettings>(services);
  services.Add<JournalAttribution>().As<IAttributionService>();
  services.Add<JournalSocialService>().As<ISocialService>();
  // If no record can be loaded, default keys are used and the manager is still built.
  services.Add<SingularManager>().With(
      LoadRecord<AttributionKeys>(services.Get<Resources>(), "Settings/secrets.json")
          .value_or(AttributionKeys()));
  services.Add<FacebookManager>();
  services.Get<Starts>().Add<FacebookManager>();
}

Feature SinksDoor() {
  return {.services = InstallSinks,
          .session = [](Scope& session) { session.Get<Starts>().Add<SingularManager>(); }};
}
