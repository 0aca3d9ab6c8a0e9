/*
 * Checks the stored preferences from two sides: the asynchronous access, which workers and the
 * main thread share, and the notifier, which tells listeners what was set. The tests look into the
 * same store directly to see what really arrived there.
 */
#include "toolkit/spare/async_player_prefs.h"

#include <gmock/gmock.h>

#include "platform/engine/engine.h"
#include "toolkit/spare/player_prefs_notifier.h"

using testing::ElementsAre;

namespace {

class StoredPreferences : public testing::Test {
 protected:
  Engine engine{{}};
  Preferences& store = engine.device.GetPreferences();
};

}  // namespace

TEST_F(StoredPreferences, AnswerWorkersOneAfterAnother) {
  AsyncPlayerPrefs prefs(store, engine.mainThread);
  const auto set = [&](int value) {
    // Each worker waits in Get until its own request is answered.
    return engine.workers.Run([&prefs, value] { prefs.SetInt("energy", value).Get(); });
  };
  const Task<> first = set(1);
  const Task<> second = set(2);
  engine.workers.WaitUntilIdle();
  const int last = store.GetInt("energy");
  // Which worker comes first is open, so either value may be the last; the read below is compared
  // with what was found, not with a fixed number.
  EXPECT_TRUE(last == 1 || last == 2);
  const Task<int> read = engine.workers.Run([&] { return prefs.GetInt("energy").Get(); });
  engine.workers.WaitUntilIdle();
  EXPECT_EQ(read.Get(), last);
  EXPECT_EQ(first.Failure(), nullptr);
  EXPECT_EQ(second.Failure(), nullptr);
}

TEST_F(StoredPreferences, AnswerTheMainThreadAtOnceUnlessAWorkerCameFirst) {
  AsyncPlayerPrefs prefs(store, engine.mainThread);
  EXPECT_TRUE(prefs.SetString("name", "Pell").IsDone());
  EXPECT_EQ(prefs.GetString("name").Get(), "Pell");
  EXPECT_EQ(prefs.GetString("missing").Get(), "");
  EXPECT_EQ(prefs.GetString("missing", "none").Get(), "none");
  EXPECT_FALSE(prefs.HasKey("missing").Get());

  Task<> fromWorker;
  // Joining makes sure that the worker's request stands in line before the main thread asks.
  std::thread([&] { fromWorker = prefs.SetInt("energy", 5); }).join();
  const Task<int> later = prefs.GetInt("energy");
  // The main thread could be answered at once, but it would then overtake the worker and miss the
  // 5. One frame settles both, in order.
  EXPECT_FALSE(later.IsDone());
  engine.Frame();
  EXPECT_TRUE(fromWorker.IsDone());
  EXPECT_EQ(later.Get(), 5);
}

TEST_F(StoredPreferences, TellWhatFailsAndGoOn) {
  const DeviceSettings nowhere{.dataFolder = "/proc/nowhere"};
  Device device(nowhere);
  AsyncPlayerPrefs prefs(device.GetPreferences(), engine.mainThread);
  EXPECT_TRUE(prefs.SetInt("energy", 5).IsDone());
  // Only saving fails in a folder that cannot be written. The value set before it can still be
  // read.
  EXPECT_NE(prefs.Save().Failure(), nullptr);
  EXPECT_EQ(prefs.GetInt("energy").Get(), 5);
}

TEST_F(StoredPreferences, AnnounceWhatIsSet) {
  PlayerPrefsNotifier prefs(store);
  std::vector<std::string> told;
  const Subscription changes = prefs.OnValueChanged.Subscribe([&](const std::string& key) {
    told.push_back(key + " " + std::to_string(store.GetFloat(key)));
  });
  prefs.SetFloat("volume", 0.5f);
  prefs.DeleteKey("volume");
  // Deleting announces nothing, hence one entry. Its number is read from the store inside the
  // handler, so the value is stored before listeners hear of it.
  EXPECT_THAT(told, ElementsAre("volume 0.500000"));

  prefs.SetInt("runs", 3);
  PlayerPrefsValue runs(prefs, "runs");
  int changesOfValue = 0;
  const Subscription value = runs.OnValueChanged.Subscribe([&] { ++changesOfValue; });
  runs.SetString("three");
  // A text does not wipe out the number: the 3 from before is still given, while the float, never
  // set, reads 0.
  EXPECT_EQ(runs.GetInt(), 3);
  EXPECT_EQ(runs.GetFloat(), 0);
  EXPECT_EQ(runs.GetString(), "three");
  EXPECT_EQ(changesOfValue, 1);
  EXPECT_EQ(store.GetString("runs"), "three");
}
