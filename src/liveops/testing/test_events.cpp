/*
 * Builds small live events from JSON text and runs them in a map with a purse, the settings and
 * the live event models. The settings object stays outside the map, which only refers to it, so it
 * has to outlive each TestEvents and can serve several starts in a row. Start comes after
 * construction and before the events are played; Close gives the save from which the next
 * TestEvents can be made.
 */
#include "liveops/testing/test_events.h"

#include "base/feature.h"
#include "base/starts.h"
#include "economy/smart_rewards/live_ops_smart_model.h"
#include "hud/side_notification_model.h"
#include "items/extra_points.h"
#include "liveops/kinds/event_points/gem_prices.h"
#include "liveops/kinds/merge_event/merge_event_interaction.h"

Feature LiveopsDoor();

template <class T>
void TestEventSettings::Add(LiveOpsSettingsFamilies::Family<T>& family, int templateId,
                            const std::string& json) {
  // Leaves the template out of this family altogether, so Contains is false for it.
  if (json.empty()) return;
  const auto object = std::make_shared<RemoteConfigObject<T>>(provider_, std::to_string(templateId),
                                                              FromJson<T>(json));
  // The family keeps a bare pointer; objects_ is what keeps the object alive.
  objects_.push_back(object);
  family[templateId] = object.get();
}

void TestEventSettings::Add(int templateId, const Files& files) {
  Add(families.templates, templateId, files.settings);
  Add(families.balances, templateId, files.balances);
  Add(families.schedules, templateId, files.schedule);
  Add(families.offers, templateId, files.offers);
}

void TestEventSettings::AddEvent(int templateId, const std::string& schedule,
                                 const TestEventWays& ways) {
  // Template 1400 gets visuals 14, in 14.json, and balance 14001. The same division gives the
  // visualsId below, or Fit would refuse the event for unknown visuals.
  folder.Write(fmt::format("Databases/LiveOpsVisualsDatabase/{}.json", templateId / 100),
               R"({"type": "MergeEvent"})");
  Add(templateId,
      {.settings = fmt::format(
           R"({{"templateId": {}, "generalSettings": {{"visualsId": {}, {}}},
                           "instructionsSettings": {{"instructions": []}},
                           "interactionSettings": {},
                           "participationType": "{}", "progressionType": "SimpleRewardTrack"}})",
           templateId, templateId / 100, ways.general, ways.interaction, ways.participationType),
       .balances = fmt::format(
           R"({{"entries": [{{"balanceId": {}1, "participationSettings": {{{}}},
                           "progressionSettings": {{"type": "SimpleRewardTrack", "rewards": {}}}}}]}})",
           templateId, ways.participation, ways.ladder),
       .schedule = "{" + schedule + "}",
       .offers = ways.offers});
}

namespace {

struct NoGemPrices : ILiveOpsGemPrices {
  std::optional<int> PriceOfItem(int) const override { return {}; }
  std::optional<int> PriceOfSale(const ItemPurchaseData&) const override { return {}; }
};

}  // namespace

TestEvents::TestEvents(TestEventSettings& settings, EventsSave from)
    : purse(std::move(from.purse)), resources_({settings.folder.Path()}) {
  ShowLogOnTerminal(false);  // `log` has what matters
  session.liveOpsManagerData = std::move(from.events);
  map.Add<Starts>();
  map.AddExisting(session);
  map.AddExisting(settings.families);
  map.AddExisting<ISettings<LiveOpsForceEndSettings>>(settings.forceEnd);
  map.AddExisting(version_);
  map.Add<LiveOpsVisualsDatabase>().WithExisting(resources_);

  map.AddExisting<IDateTimeProvider>(purse.clock);
  map.AddExisting<ICoroutineRunner>(purse.runner);
  map.AddExisting<IRandomProvider>(random_);
  map.AddExisting<IAnalyticsManager>(purse.analytics);
  map.AddExisting<IWalletsProvider>(purse.wallets);
  map.AddExisting<IRewardManagerModel>(purse.rewards);
  map.AddExisting<IFeatureUnlockModel>(purse.unlocks);
  map.AddExisting<ILiveOpsOfferableModel>(shop);
  map.Add<LiveOpsRewardTrackSmartConnectorModel>();
  map.Add<LiveOpsSmartModelFactory>();
  map.Add<ExtraPointCallbackProvider>();
  map.Add<SideNotificationModel>();
  LiveopsDoor().mapModels(map);
  // Follows mapModels, so that whatever that registered for gem prices gives way to the substitute
  // below.
  map.Remove<ILiveOpsGemPrices>();  // there is no shop
  map.Add<NoGemPrices>().As<ILiveOpsGemPrices>();
}

TestEvents::~TestEvents() { ShowLogOnTerminal(true); }

void TestEvents::Start() {
  // Runs these three starts by hand and no others, the settings provider ahead of the manager.
  // Each Find is dereferenced without a test, so the constructor must have registered them.
  const Starts& starts = map.Get<Starts>();
  (*starts.Find(KeyOf<LiveOpsSettingsProvider>()))(map);
  (*starts.Find(KeyOf<LiveOpsManagerModel>()))(map);
  (*starts.Find(KeyOf<Late<LiveOpsManagerModel>>()))(map);
}

EventsSave TestEvents::Close(TimeSpan away) {
  // Braces evaluate from left to right, so the purse closes before the events are written. Going
  // through text drops whatever the save does not hold.
  return {purse.Close(away), FromJson<LiveOpsManagerData>(ToJson(Events()))};
}

void TestEvents::Pass(TimeSpan time) {
  purse.Pass(time);
  purse.routines.Step(RoutinePhase::EndOfFrame);
}

void TestEvents::LookAtWindows() {
  for (LiveOpsModel* event : Manager().RunningLiveOps()) {
    event->Participate();
    // The status is read anew at each step, so an event that ends by being completed here is also
    // closed in the same pass.
    if (event->Status() == LiveOpsInstanceStatus::InProgress &&
        event->Progression().IsCompleted()) {
      // Casts to a reference, which throws for an interaction that is not the merge event's.
      dynamic_cast<LiveOpsMergeEventInteractionModel&>(event->Interaction())
          .HandleProgressionCompleted();
    }
    if (event->Status() == LiveOpsInstanceStatus::Ended) event->Terminate();
  }
}

LiveOpsModel* TestEvents::Only() {
  const auto running = Manager().RunningLiveOps();
  // Several running events give null too, and Status() then reports Invalid.
  return running.size() == 1 ? running.front() : nullptr;
}
