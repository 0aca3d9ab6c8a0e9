/*
 * Plays several events against one hub and checks what a smart reward turns into. Rewards are
 * amounts of energy, and a mark added to the amount shows which event gave them. The defaults ask
 * at most two events, in the order 7, 9, 11.
 */
#include <gmock/gmock.h>

#include "config/testing/fixed_settings.h"
#include "economy/smart_rewards/live_ops_smart_model.h"
#include "economy/smart_rewards/reward_resolver.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct SmartRewards : testing::Test {
  static GenericRewardSettings Energy(int amount) { return {.energyReward = {{amount}}}; }
  static GenericRewardSettings Smart(int points) {
    GenericRewardSettings reward;
    reward.genericLiveOpsReward.emplace().smartReward = {points};
    return reward;
  }
  // So many points are worth as much energy, plus what tells the events apart.
  static LiveOpsSmartRewardProviderSettings Giving(const std::vector<int>& points, int mark = 0) {
    LiveOpsSmartRewardProviderSettings settings;
    for (const int each : points) settings.entries.push_back({each, {Energy(each + mark)}});
    return settings;
  }

  // Settings are passed each time, so the factory doesn't return null here. Events are kept in the
  // order they were started, which is how tests stop a certain one.
  void Start(int templateId, LiveOpsSmartRewardProviderSettings settings) {
    events.push_back(factory.TryCreateSmartModel(settings, templateId));
    events.back()->Start();
  }
  // The energy that so many points bring; 0: nothing.
  int Worth(int points, std::optional<int> source = {}) {
    const auto rewards = resolver.ResolveRewards({Smart(points)}, source);
    return rewards.empty() ? 0 : rewards.at(0).energyReward->amount;
  }

  // Declared before the resolver, the factory and the events, which refer to it: members are
  // destroyed in reverse, so the hub goes after them.
  LiveOpsRewardTrackSmartConnectorModel hub;
  FixedSettings<LiveOpsSmartRewardConsumerSettings> defaults{
      {.maxSimultaneous = 2, .templateIdPriority = {7, 9, 11}}};
  LiveOpsRewardResolver resolver{hub, defaults};
  LiveOpsSmartModelFactory factory{hub};
  std::vector<std::unique_ptr<LiveOpsSmartModel>> events;
};

TEST_F(SmartRewards, AnEventGivesItsBestEntryThatThePointsReach) {
  const auto settings = Giving({250, 100, 500});
  EXPECT_EQ(settings.Resolve(250), (SmartRewardsResolution{250, true, {Energy(250)}}));
  EXPECT_EQ(settings.Resolve(499), (SmartRewardsResolution{250, false, {Energy(250)}}));
  EXPECT_EQ(settings.Resolve(50), SmartRewardsResolution{});
  EXPECT_EQ(settings.Resolve(50).points, -1);

  Start(9, settings);
  // 499 becomes the entry of 250 in its place, and 50 vanishes, since the smallest entry is 100.
  EXPECT_THAT(resolver.ResolveRewards({Energy(1), Smart(499), Smart(50), Energy(2)}),
              ElementsAre(Energy(1), Energy(250), Energy(2)));
}

TEST_F(SmartRewards, AnExactAnswerWinsThenTheDearestThenTheFirst) {
  Start(7, Giving({100, 300}, 7));
  Start(9, Giving({100, 200, 400}, 9));
  Start(11, Giving({350}, 11));  // a third one, and only two are asked
  // Event 7 is asked first and offers 300, but 9 has exactly 400, and 400 plus its mark is 409.
  EXPECT_EQ(Worth(400), 409);
  // 300 from event 7 beats 200 from event 9. Event 11 has exactly 350 but isn't asked.
  EXPECT_EQ(Worth(350), 307);
  // Both offer 100, so the first in the priority wins.
  EXPECT_EQ(Worth(150), 107);
  // Leaving out 7 frees a turn for 11, whose exact 350 gives 361.
  EXPECT_EQ(Worth(350, 7), 361);  // never the one that asks
}

// The event is used for 150 but has nothing for 149, where the fallback's 100 steps in. With 0 or
// -1 nobody is asked, and 99 is below the smallest fallback.
TEST_F(SmartRewards, WithoutAnAnswerTheConsumerHasItsOwn) {
  const std::vector<LiveOpsSmartRewardProviderEntrySettings> own = {{100, {Energy(1)}},
                                                                    {200, {Energy(2), Energy(3)}}};
  Start(7, Giving({150}));
  const auto resolve = [&](int mostAsked, int points) {
    return resolver.ResolveRewards({Smart(points)}, {},
                                   LiveOpsSmartRewardConsumerSettings{mostAsked, {7}, own});
  };
  EXPECT_THAT(resolve(1, 150), ElementsAre(Energy(150)));
  EXPECT_THAT(resolve(1, 149), ElementsAre(Energy(1)));
  EXPECT_THAT(resolve(0, 200), ElementsAre(Energy(2), Energy(3)));
  EXPECT_THAT(resolve(-1, 99), IsEmpty());
  // Empty defaults ask nobody and have no fallback, although event 7 is still running.
  defaults.Set({});
  EXPECT_EQ(Worth(500), 0);
}

TEST_F(SmartRewards, AnEventThatEndsLeavesTheNextOneOfItsKind) {
  int changes = 0;
  const auto came = hub.OnConnectorSubscribed.Subscribe([&] { ++changes; });
  const auto left = hub.OnConnectorUnsubscribed.Subscribe([&] { ++changes; });
  Start(7, Giving({100}, 1));
  Start(7, Giving({100}, 2));
  // The older of two with the same template stops: the newer still answers, and no event is
  // raised, so the count stays at 2.
  events[0]->Stop();
  EXPECT_EQ(Worth(100), 102);
  EXPECT_EQ(changes, 2);
  events[1]->Stop();
  EXPECT_EQ(Worth(100), 0);
  EXPECT_EQ(changes, 3);
  // Without settings there is no model to start.
  EXPECT_EQ(factory.TryCreateSmartModel({}, 7), nullptr);
}

}  // namespace
