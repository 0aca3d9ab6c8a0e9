/*
 * Builds a live event from its record inside a new scope below the map's. TryMake looks up the
 * settings, shares them with the scope, adds the parts, and then makes the kinds and the offers. A
 * failure on the way returns null, and the half-built scope goes with its last pointer.
 */
#include "liveops/live_ops_model_factory.h"

#include "liveops/settings/live_ops_settings_provider.h"

namespace {

// The scope hands out objects that are not const, so the const is cast away here. The maker keeps
// its own shared pointer, so the settings live at least as long as the maker does.
template <class T>
void AddShared(Scope& scope, std::shared_ptr<const T> object) {
  scope.AddMadeBy<T>([object = std::const_pointer_cast<T>(std::move(object))] { return object; });
}

void AddParts(Scope& event, LiveOpsData& data) {
  event.AddExisting(data);
  event.AddExisting(data.dates);
  event.AddExisting(data.pointsWalletData);
  event.Add<LiveOpsScheduleModel>();
  event.Add<LiveOpsPointsWalletModel>();
  event.Add<LiveOpsInstructionsModel>();
  // The maker holds references to the scope and the record, so the record has to outlive the
  // event.
  event.AddMadeBy<LiveOpsProgressionMaker>(
      [&event, &data] { return std::make_unique<LiveOpsProgressionMaker>(event, data); });
  event.Add<LiveOpsOffers>();
  event.Add<LiveOpsKindModels>();
  event.Add<LiveOpsModel>();

  // Made before the kinds, they also live longer.
  event.Get<LiveOpsScheduleModel>();
  event.Get<LiveOpsPointsWalletModel>();
  event.Get<LiveOpsInstructionsModel>();
}

// Each needs those before it.
bool TryMakeKinds(Scope& event, LiveOpsData& data) {
  const auto& balance = event.Get<LiveOpsBalanceSettings>();
  const auto& settings = event.Get<LiveOpsTemplateSettings>();
  auto& kinds = event.Get<LiveOpsKindModels>();
  kinds.participationType = settings.participationType;
  kinds.progressionType = settings.progressionType;

  kinds.participation = TryMakeLiveOpsParticipation(balance.participationSettings, data, event);
  if (!kinds.participation) {
    LogLiveOpsFault("Could not create LiveOps Participation Model.");
    return false;
  }
  kinds.progression =
      TryMakeLiveOpsProgression(balance.progressionSettings, data.progressionData, data, event);
  if (!kinds.progression) {
    LogLiveOpsFault("Could not create LiveOps Progression Model.");
    return false;
  }
  if (!TryMakeLiveOpsInteraction(settings.interactionSettings, kinds, event)) {
    LogLiveOpsFault("Could not create LiveOps Interaction Model.");
    return false;
  }
  return true;
}

}  // namespace

std::shared_ptr<LiveOpsModel> LiveOpsModelFactory::TryMake(LiveOpsData& data) const {
  const auto found = settings_.TryGetBalanceAndTemplateSettings(data);
  if (!found) return nullptr;
  const std::shared_ptr<const LiveOpsTemplateSettings> settings = found->settings;
  if (!settings->instructionsSettings) {
    LogLiveOpsFault("Could not create LiveOps Instructions Model.");
    return nullptr;
  }
  // Written to the record before the kinds are made, so it stays there even if making them fails.
  data.interactionType = settings->interactionSettings->type;

  const auto event = std::make_shared<Scope>("live-op", &map_);
  AddShared(*event, found->balance);
  AddShared(*event, settings);
  // These pointers point at a part of the template but share ownership of the whole, so the part
  // cannot outlive what contains it.
  AddShared<LiveOpsGeneralSettings>(*event, {settings, &settings->generalSettings});
  AddShared<LiveOpsInstructionsSettings>(*event, {settings, &*settings->instructionsSettings});
  AddParts(*event, data);
  if (!TryMakeKinds(*event, data)) return nullptr;

  auto& offers = event->Get<LiveOpsOffers>();
  offers.shop = shopOffers_.TryCreateIAPModel(data.templateId);
  offers.smartRewards = smartRewards_.TryCreateSmartModel(
      event->Get<LiveOpsBalanceSettings>().smartProviderSettings, data.templateId);
  // The caller gets a pointer to the model that owns the scope. When the last copy goes, the scope
  // and all that was made in it go too.
  return {event, &event->Get<LiveOpsModel>()};
}
