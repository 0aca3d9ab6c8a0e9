/*
 * Registers the story's settings and builds the catalogs that the rest of the game reads. Remote
 * rows are added first; for acts and threads, four pairs of a catalog and its overrides are then
 * merged, and LoreVariants picks one of the four results. The remaining act catalogs have a single
 * version and are joined with the chosen one in ActCatalogs.
 */
#include "story/story_settings.h"

#include "config/add_settings.h"
#include "config/overridden_catalog.h"
#include "config/remote_facade.h"
#include "story/acts/act_catalogs.h"
#include "story/companion/companion_settings.h"
#include "story/dialogs/dialog_settings.h"
#include "story/lore_config_settings.h"
#include "story/threads/sms_settings.h"

namespace {

// The key is part of the type. That lets one scope hold many rows with the same kind of catalog
// and still tell them apart by type alone.
template <SettingsKey key>
using RemoteActs = RemoteFacade<ActCatalogSettings, key>;
template <SettingsKey key>
using RemoteThreads = RemoteFacade<SMSCatalogSettings, key>;

using ActCatalogSettingsProvider =
    OverriddenCatalog<ActCatalogSettings, &ActCatalogSettings::acts, &ActSettings::actId>;
using SMSCatalogSettingsProvider =
    OverriddenCatalog<SMSCatalogSettings, &SMSCatalogSettings::sms, &SMSSettings::chatId>;

// One telling of a catalog: its row of the settings, and that of its overrides.
template <class Catalog, class Overrides>
struct Telling {
  static void AddRows(Scope& services) {
    AddSettings<Catalog>(services);
    AddSettings<Overrides>(services);
  }

  template <class Provider>
  static std::unique_ptr<Provider> Merge(Scope& services, const char* stray) {
    // The catalog comes first and its overrides second. The text in stray begins the error that is
    // logged for an override without a counterpart: with id 99 it reads "No ActSettings to
    // override with actId 99."
    return std::make_unique<Provider>(services.Get<Catalog>(), services.Get<Overrides>(), stray);
  }
};

// Adds the rows of the tellings at once, but merges them later, when the combined catalog is made.
// The pointer in stray is kept until then, so it must outlive this call, as a string literal does.
template <class Record, class Provider, class... Tellings>
void AddTellings(Scope& services, const char* stray) {
  (Tellings::AddRows(services), ...);
  const auto make = [stray](Scope& scope) {
    return std::make_unique<LoreVariants<Record>>(
        scope.Get<ISettings<LoreConfigSettings>>(),
        typename LoreVariants<Record>::Tellings{
            Tellings::template Merge<Provider>(scope, stray)...});
  };
  // Offered under two types: ActCatalogs asks for LoreVariants itself, other readers for the plain
  // ISettings of the record.
  services.AddMadeBy<LoreVariants<Record>>(make).template As<ISettings<Record>>();
}

void AddActCatalogs(Scope& services) {
  // The tellings must stand in the order of SettingsVariantType, because the variant is used as an
  // index: Baseline is 0, VariantA 1, VariantB 2 and VariantC 3. There must be no more than four.
  AddTellings<
      ActCatalogSettings, ActCatalogSettingsProvider,
      Telling<RemoteActs<"questActCatalogSettings">, RemoteActs<"questActCatalogOverrideSettings">>,
      Telling<RemoteActs<"questActCatalogVariantASettings">,
              RemoteActs<"questActCatalogVariantAOverrideSettings">>,
      Telling<RemoteActs<"questActCatalogVariantBSettings">,
              RemoteActs<"questActCatalogVariantBOverrideSettings">>,
      Telling<RemoteActs<"questActCatalogVariantCSettings">,
              RemoteActs<"questActCatalogVariantCOverrideSettings">>>(
      services, "No ActSettings to override with actId");

  using NewDayActs = RemoteActs<"newDayActCatalogSettings">;
  using TutorialActs = RemoteActs<"tutorialActCatalogSettings">;
  using SpecialOrderActs = RemoteActs<"specialOrderActCatalogSettings">;
  // These three have neither variants nor overrides, so a change of the story's variant leaves
  // them as they are.
  AddSettings<NewDayActs>(services);
  AddSettings<TutorialActs>(services);
  AddSettings<SpecialOrderActs>(services);
  services.AddMadeBy<ActCatalogs>([](Scope& scope) {
    return std::make_unique<ActCatalogs>(scope.Get<LoreVariants<ActCatalogSettings>>(),
                                         scope.Get<NewDayActs>(), scope.Get<TutorialActs>(),
                                         scope.Get<SpecialOrderActs>());
  });
}

void AddThreadCatalogs(Scope& services) {
  // The same order of variants holds here, so that a player's threads and acts come from the same
  // telling. Overrides are matched by chatId.
  AddTellings<
      SMSCatalogSettings, SMSCatalogSettingsProvider,
      Telling<RemoteThreads<"smsSettings">, RemoteThreads<"smsOverrideSettings">>,
      Telling<RemoteThreads<"smsVariantASettings">, RemoteThreads<"smsVariantAOverrideSettings">>,
      Telling<RemoteThreads<"smsVariantBSettings">, RemoteThreads<"smsVariantBOverrideSettings">>,
      Telling<RemoteThreads<"smsVariantCSettings">, RemoteThreads<"smsVariantCOverrideSettings">>>(
      services, "No SMSSettings to override with chatId");
}

}  // namespace

void AddStorySettings(Scope& services) {
  AddSettings<RemoteFacade<LoreConfigSettings, "loreConfigSettings">>(services);
  AddSettings<RemoteFacade<QuestActTriggerSettings, "questActTriggerSettings">>(services);
  AddSettings<RemoteFacade<CompanionCatalogSettings, "narrativeSettings">>(services);
  AddSettings<RemoteFacade<DialogCatalogSettings, "dialogCatalogSettings">>(services);
  AddActCatalogs(services);
  AddThreadCatalogs(services);
}
