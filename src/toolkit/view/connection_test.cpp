/*
 * Tests how pauses of the app and changes of its network reach those who listen, by setting the
 * state of a shell and stepping it by hand. The notifiers and the verifier write into one log, and
 * reading the log empties it, so each expectation covers only what came since the last. A small
 * panel keeps the debug options it is given, so that a test can flip them.
 */
#include <gmock/gmock.h>

#include "platform/engine/shell/shell.h"
#include "toolkit/debug_options.h"
#include "toolkit/view/application_pause_notifier.h"
#include "toolkit/view/device_connection.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class DebugPanel : public IDebugOptionRegistry {
 public:
  Hold Add(DebugOptions added, DebugPlace) override {
    // The panel keeps a share of its own, so a test can reach the options that the verifier handed
    // in.
    options = std::make_shared<DebugOptions>(std::move(added));
    return options;
  }
  std::shared_ptr<DebugOptions> options;
};

class AppConditions : public testing::Test {
 protected:
  template <class Notifier>
  Notifier& AddNotifier() {
    Notifier& notifier = engine.scenes.AddObject("notifier").Add<Notifier>();
    // The late event is subscribed first on purpose of the check: that "pause" still comes before
    // "late pause" is then the work of the notifier.
    subscriptions += notifier.OnLatePause.Subscribe(
        [this](bool isPaused) { log.push_back(isPaused ? "late pause" : "late return"); });
    subscriptions += notifier.OnPause.Subscribe(
        [this](bool isPaused) { log.push_back(isPaused ? "pause" : "return"); });
    return notifier;
  }
  std::vector<std::string> Log() { return std::exchange(log, {}); }

  // Comes first because the engine below is a reference into it. The subscriptions come last and
  // so are dropped before the log and the shell.
  Shell shell{ShellSettings{}};
  Engine& engine = shell.GetEngine();
  std::vector<std::string> log;
  Subscriptions subscriptions;
};

}  // namespace

TEST_F(AppConditions, PauseIsToldInTwoSteps) {
  AddNotifier<ApplicationPauseNotifier>();
  shell.SetPaused(true);
  EXPECT_THAT(Log(), ElementsAre("pause", "late pause"));
  shell.SetPaused(false);
  EXPECT_THAT(Log(), ElementsAre("return", "late return"));
}

TEST_F(AppConditions, TheReturnIsToldAFrameLaterUnlessAPauseComesFirst) {
  DelayedApplicationPauseNotifier& notifier = AddNotifier<DelayedApplicationPauseNotifier>();
  shell.SetPaused(true);
  EXPECT_THAT(Log(), ElementsAre("pause", "late pause"));
  shell.SetPaused(false);
  EXPECT_THAT(Log(), IsEmpty());
  shell.Step();
  EXPECT_THAT(Log(), ElementsAre("return", "late return"));

  notifier.ForcePause(false);
  EXPECT_THAT(Log(), IsEmpty());
  notifier.ForcePause(true);
  shell.Step();
  // Two steps are more than a waiting return needs. It stays away because the pause came before it
  // was told.
  shell.Step();
  EXPECT_THAT(Log(), ElementsAre("pause", "late pause"));
}

TEST_F(AppConditions, TheConnectionIsLookedAtOnceASecond) {
  DebugPanel panel;
  ConnectionVerifier verifier(AddNotifier<ApplicationPauseNotifier>(), engine.device,
                              engine.device.GetPreferences(), panel);
  subscriptions += verifier.OnConnectionStatusChanged.Subscribe(
      [this](bool isConnected) { log.push_back(isConnected ? "connected" : "lost"); });
  EXPECT_FALSE(verifier.HasConnection());
  // Takes the first state without raising the event, which is why the log is still empty further
  // down.
  verifier.Initialize();
  EXPECT_TRUE(verifier.HasConnection());

  engine.device.SetReachable(false);
  // The loss lasts from 0 to 0.5 seconds and the next look falls at 1 second, inside the step that
  // ends at 1.1, so nobody hears of it.
  shell.Step(0.5);
  engine.device.SetReachable(true);
  shell.Step(0.6);
  EXPECT_THAT(Log(), IsEmpty());
  engine.device.SetReachable(false);
  shell.Step(1);
  EXPECT_THAT(Log(), ElementsAre("lost"));
  EXPECT_FALSE(verifier.HasConnection());
}

TEST_F(AppConditions, TheConnectionCanBeDroppedByHandAndStaysSo) {
  Preferences& preferences = engine.device.GetPreferences();
  preferences.SetInt("forceConnectionDrop", 1);  // in an earlier run
  DebugPanel panel;
  ConnectionVerifier verifier(AddNotifier<ApplicationPauseNotifier>(), engine.device, preferences,
                              panel);
  subscriptions += verifier.OnConnectionStatusChanged.Subscribe(
      [this](bool isConnected) { log.push_back(isConnected ? "connected" : "lost"); });
  verifier.Initialize();
  shell.Step(5);
  EXPECT_TRUE(verifier.HasConnection());
  // Until here the stored switch had no effect, even over five seconds of looking. Now it counts
  // at once, without a step.
  verifier.EnableConnectionOptions();
  EXPECT_THAT(Log(), ElementsAre("lost"));

  const DebugOption& toggle = (*panel.options)["ForceConnectionDrop"];
  EXPECT_EQ(toggle.category, "Connection");
  EXPECT_EQ(toggle.read(), "true");
  // The change goes through the preferences and their event straight to the verifier, so here too
  // no step is needed.
  toggle.Set("false");
  EXPECT_THAT(Log(), ElementsAre("connected"));
  toggle.Set("true");
  EXPECT_THAT(Log(), ElementsAre("lost"));
  EXPECT_EQ(preferences.GetInt("forceConnectionDrop"), 1);
}
