/*
 * Tests the sound of the engine by the clock and by ear. Each test gets a fresh engine over a
 * folder that the suite shares, with a short and a long tone written into it. Some tests just run
 * frames and ask what is playing; others open the loopback output and measure the loudness of what
 * it renders, frame by frame.
 */
#include "platform/engine/sound/sound.h"

#include <gmock/gmock.h>
#include <sndfile.h>

#include <cmath>
#include <cstdio>
#include <filesystem>
#include <limits>
#include <numbers>

#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "platform/engine/sound/standard_error.h"

namespace {

// A sine of 441 Hz, so 100 samples make one wave. With its height of 0.5 its loudness as Hear
// measures it is about 0.35 before any volume, well above the 0.1 that the tests ask for.
void WriteTone(const std::string& path, int format, double seconds) {
  SF_INFO info = {};
  info.samplerate = 44100;
  info.channels = 1;
  info.format = format;
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  for (int i = 0; i < seconds * info.samplerate; ++i) {
    const float sample = 0.5f * std::sin(2 * std::numbers::pi_v<float> * 441 * i / 44100);
    sf_writef_float(file, &sample, 1);
  }
  sf_close(file);
}

class Sounds : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    // Must be set before OpenAL is first used in the process, as it reads the variable when it
    // starts.
    setenv("ALSOFT_DRIVERS", "null", 1);  // leaves the sound server of the machine alone
    folder = std::make_unique<TemporaryFolder>();
    std::filesystem::create_directory(folder->Path("Sounds"));
    WriteTone(folder->Path("Sounds/merge.wav"), SF_FORMAT_WAV | SF_FORMAT_PCM_16, 0.5);
    WriteTone(folder->Path("Sounds/tuesday.ogg"), SF_FORMAT_OGG | SF_FORMAT_VORBIS, 5);
  }
  static void TearDownTestSuite() { folder = nullptr; }

  // A frame of a tenth of a second: how loud it was.
  double Hear() {
    engine.Frame(0.1);
    // Lets the workers finish the piece that this frame asked for, so that the next frame finds it
    // and the result does not hang on their speed.
    engine.workers.WaitUntilIdle();
    double sum = 0;
    // As long as the frame, so that the clock of the engine and the rendered sound advance
    // together. The result is the root of the mean square.
    const std::vector<float> heard = engine.sound.Output()->Render(0.1);
    for (const float sample : heard) sum += sample * sample;
    return std::sqrt(sum / heard.size());
  }
  // Passes time for the engine alone: nothing is rendered, so an open output does not move on.
  void Wait(int tenths) {
    for (int i = 0; i < tenths; ++i) engine.Frame(0.1);
  }
  void OpenOutput() { engine.sound.SetOutput(OpenUnheardSoundOutput(engine.workers)); }

  inline static std::unique_ptr<TemporaryFolder> folder;
  Engine engine{{folder->Path()}};
};

}  // namespace

TEST_F(Sounds, TakeTheirTimeInSilence) {
  SoundSource effects(engine.sound, "EffectsVolume", "MergePitch");
  EXPECT_DOUBLE_EQ(engine.sound.Length("merge"), 0.5);
  effects.PlayOneShot("merge");
  // 0.4 of the 0.5 seconds are over. The five paused seconds must not count, and the two frames
  // after them lead to 0.6.
  Wait(4);
  EXPECT_TRUE(effects.IsPlaying());
  engine.clock.isPaused = true;
  Wait(50);
  EXPECT_TRUE(effects.IsPlaying());
  engine.clock.isPaused = false;
  Wait(2);
  EXPECT_FALSE(effects.IsPlaying());

  // An octave higher it is over in half the time.
  EXPECT_TRUE(engine.sound.SetParameter("MergePitch", 2));
  effects.PlayOneShot("merge");
  // At double pitch the clip lasts 0.25 seconds, and three frames make 0.3.
  Wait(3);
  EXPECT_FALSE(effects.IsPlaying());

  effects.PlayOneShot("no such sound");
  effects.PlayOneShot("../merge");
  EXPECT_FALSE(effects.IsPlaying());
}

TEST_F(Sounds, LoopUntilTheyAreStoppedOrTheirRoundEnds) {
  SoundSource typing(engine.sound);
  typing.Play("merge", true);
  // 5.2 seconds are ten rounds and 0.2 of the eleventh, which ends at 5.5. After EndLoop it must
  // still play at 5.4 and be over at 5.7.
  Wait(52);
  EXPECT_TRUE(typing.IsPlaying());
  typing.EndLoop();
  Wait(2);
  EXPECT_TRUE(typing.IsPlaying());
  Wait(3);
  EXPECT_FALSE(typing.IsPlaying());

  typing.Play("merge", true);
  typing.PlayOneShot("merge");
  // Ends the loop and the single sound that was started over it.
  typing.Stop();
  EXPECT_FALSE(typing.IsPlaying());
}

TEST_F(Sounds, AreHeardAsLoudAsTheMixerSays) {
  OpenOutput();
  ASSERT_TRUE(engine.sound.Output());
  SoundSource ambience(engine.sound, "AmbientVolume");
  EXPECT_EQ(Hear(), 0);
  ambience.Play("merge", true);
  const double usual = Hear();
  EXPECT_GT(usual, 0.1);

  ambience.volume = 0.5f;
  Hear();  // the change is faded in
  EXPECT_NEAR(Hear(), usual / 2, usual / 20);
  ambience.volume = 1;

  // 0 is the usual loudness of the mixer, not silence; the lowest float stands for silence.
  EXPECT_EQ(engine.sound.Parameter("AmbientVolume"), 0);
  engine.sound.SetParameter("AmbientVolume", std::numeric_limits<float>::lowest());
  Hear();
  EXPECT_NEAR(Hear(), 0, 1e-4);
  engine.sound.SetParameter("AmbientVolume", 0);
  Hear();
  EXPECT_NEAR(Hear(), usual, usual / 20);
  EXPECT_EQ(engine.sound.Parameter("unknown"), std::nullopt);
  EXPECT_FALSE(engine.sound.SetParameter("unknown", 1));
}

TEST_F(Sounds, OfMusicAreReadWhileTheyPlay) {
  OpenOutput();
  SoundSource music(engine.sound);
  music.Play("tuesday", true);
  // Twelve seconds of a tune of five, so it begins again twice without a gap.
  for (int tenth = 0; tenth < 120; ++tenth) ASSERT_GT(Hear(), 0.1) << tenth;  // over its end

  // Takes the place of the loop: were that still going, the source would not be done after 5.1
  // seconds.
  music.Play("tuesday");
  for (int tenth = 0; tenth < 49; ++tenth) ASSERT_GT(Hear(), 0.1) << tenth;
  EXPECT_TRUE(music.IsPlaying());
  Hear();
  Hear();
  EXPECT_FALSE(music.IsPlaying());
  EXPECT_NEAR(Hear(), 0, 1e-4);
}

TEST(StandardError, IsCapturedAndGivenBack) {
  std::string inner;
  const std::string outer = CaptureStandardError([&] {
    // The inner text must not show up in the outer one, and what follows must go to the outer
    // capture again. Both lose their last line break.
    inner = CaptureStandardError([] { std::fputs("no card\n", stderr); });
    std::fputs("afterwards\n", stderr);
  });
  EXPECT_EQ(inner, "no card");
  EXPECT_EQ(outer, "afterwards");
}

TEST_F(Sounds, OfMusicDieAwayWhenTheyAreStopped) {
  OpenOutput();
  auto music = std::make_unique<SoundSource>(engine.sound);
  music->Play("tuesday", true);
  const double usual = Hear();
  music->Stop();
  // Stopped counts as not playing at once, though the sound is still fading. The fade must also
  // outlast the source object.
  EXPECT_FALSE(music->IsPlaying());
  music = nullptr;
  Hear();
  // Accepts 0.23 to 0.43 of the usual loudness for the first tenth of a second.
  EXPECT_NEAR(Hear(), usual / 3, usual / 10);
  Wait(2);
  Hear();
  EXPECT_NEAR(Hear(), 0, 1e-4);
}
