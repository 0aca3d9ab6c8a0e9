/*
 * Plays the splash scene from the assets, with short silent sounds and small next scenes written
 * to a temporary folder. Frames last 0.1 seconds, so waits are counted in tenths and the order of
 * sounds, loading and unloading can be checked exactly enough.
 */
#include "toolkit/view/splash_screen.h"

#include <gtest/gtest.h>
#include <sndfile.h>

#include <filesystem>

#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "platform/engine/shell/device.h"
#include "toolkit/view/install.h"

namespace {

class Splash : public testing::Test {
 protected:
  Splash() {
    InstallViews(engine.scope);
    folder.Write("Part.xml", "<Object/>");
    folder.Write("Scenes/Loading.xml", "<Scene><Part/></Scene>");
    std::string parts;
    // Thirty parts take about three seconds at these frames, well beyond the logo's one.
    for (int i = 0; i < 30; ++i) parts += "<Part/>";  // one a frame
    folder.Write("Scenes/Slow.xml", "<Scene>" + parts + "</Scene>");
    std::filesystem::create_directory(folder.Path("Sounds"));
    for (const char* sound : {"day-done", "next"}) WriteSilence(sound, 0.5);
  }

  void WriteSilence(const std::string& name, double seconds) {
    SF_INFO info = {};
    info.samplerate = 8000;
    info.channels = 1;
    info.format = SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    SNDFILE* file = sf_open(folder.Path("Sounds/" + name + ".wav").c_str(), SFM_WRITE, &info);
    // Half a second at 8000 samples a second makes 4000 samples, all zero.
    const std::vector<short> samples(static_cast<size_t>(seconds * info.samplerate));
    sf_write_short(file, samples.data(), static_cast<sf_count_t>(samples.size()));
    sf_close(file);
  }

  void Begin(const std::string& next, bool isSoundActive) {
    // The settings must stand before the load, since the splash reads them as soon as it is
    // created.
    engine.scope.Get<SplashScreenSettings>() = {next, isSoundActive};
    engine.scenes.Load("SplashScreen");
    while (!engine.scenes.IsLoaded("SplashScreen")) engine.Frame(0.1);
    engine.Frame(0.1);
  }
  void Wait(int tenths) {
    for (int i = 0; i < tenths; ++i) engine.Frame(0.1);
  }
  IntroAudioSource* Source() { return engine.stage.Root().InChildren<IntroAudioSource>(); }

  // The folder comes before the engine, which reads from it, and so is also removed after it.
  const TemporaryFolder folder;
  Engine engine{{"assets", folder.Path()}};
};

}  // namespace

TEST_F(Splash, ShowsTheVersionPlaysASoundAndGivesWayAfterASecond) {
  Begin("Loading", true);
  const Object* splash = engine.scenes.Find("SplashScreen");
  EXPECT_EQ(splash->Find("version")->Get<Text>()->GetText(), Device::Version());
  ASSERT_TRUE(Source());
  EXPECT_TRUE(Source()->source.IsPlaying());
  // After 0.8 seconds the sound of 0.5 is over, but the logo's second is not.
  Wait(8);
  EXPECT_FALSE(Source()->source.IsPlaying());
  EXPECT_FALSE(engine.scenes.IsLoaded("Loading"));
  Wait(4);
  EXPECT_TRUE(engine.scenes.IsLoaded("Loading"));
  EXPECT_FALSE(engine.scenes.Find("SplashScreen"));
  EXPECT_EQ(&engine.scenes.Active(), engine.scenes.Find("Loading"));

  // The closing sound plays out in the next scene.
  EXPECT_TRUE(Source()->source.IsPlaying());
  // The source lives for the 0.5 seconds of the ending plus 1. After 1.2 seconds it is still
  // there, and 0.5 later it is gone.
  Wait(12);
  EXPECT_TRUE(Source());
  Wait(5);
  EXPECT_FALSE(Source());
}

TEST_F(Splash, WaitsForASlowSceneAndNoLonger) {
  Begin("Slow", false);
  EXPECT_FALSE(Source());
  // 28 frames are fewer than the 30 parts need, though the logo's time is long over.
  Wait(28);
  EXPECT_FALSE(engine.scenes.IsLoaded("Slow"));
  Wait(5);
  EXPECT_TRUE(engine.scenes.IsLoaded("Slow"));
  EXPECT_FALSE(engine.scenes.Find("SplashScreen"));
  EXPECT_FALSE(Source());
}
