/*
 * Tests music, ambient sounds and effects against the real assets, with an output that notes names
 * instead of playing them. The fixture sets up an engine and an audio model; a test calls the
 * models, lets frames pass with Wait and compares what TakeHeard returns. Taking empties the list,
 * so each check covers only what came since the last one. The switches for sound and music are
 * flipped through a small settings class that raises the same events as the interface declares.
 */
#include "sound/audio_model.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "base/error.h"
#include "base/testing/temporary_folder.h"
#include "map/map_audio_model.h"
#include "options/game_settings_model.h"
#include "platform/engine/engine.h"
#include "platform/engine/motion/timeline.h"
#include "progress/testing/fake_quest_progress.h"
#include "sound/audio_source_provider.h"
#include "sound/music_timeline_player.h"
#include "toolkit/random.h"

using testing::ElementsAre;
using testing::FloatNear;
using testing::IsEmpty;

namespace {

struct SoundSettings : IGameSettingsModel {
  bool sound = true;
  bool music = true;

  bool IsSoundActive() const override { return sound; }
  bool IsMusicActive() const override { return music; }
  // Stores the new value and hands it to the listeners in one expression.
  void ToggleSound(bool isActive) override { OnSoundChange.Raise(sound = isActive); }
  void ToggleMusic(bool isActive) override { OnMusicChange.Raise(music = isActive); }

  // ActiveLanguage returns a reference, so the string has to live in the object.
  std::string language;
  bool IsNotificationActive() const override { return true; }
  bool IsBoardEffectEnabled() const override { return true; }
  bool IsHapticsActive() const override { return true; }
  bool PlatformAutoLogin() const override { return true; }
  const std::string& ActiveLanguage() const override { return language; }
  void ToggleNotification(bool) override {}
  void ToggleBoardEffectsEnabled(bool) override {}
  void ToggleHaptics(bool) override {}
  void ChangeLanguage(const std::string&) override {}
  void SendFeedback() override {}
  void ShowPrivacyPolicy() override {}
  void ShowTermsAndConditions() override {}
};

// Notes what would be heard.
struct Ear : SoundOutput {
  // Both refer to members of the fixture, which can thus read them after the engine has taken
  // ownership of the Ear.
  std::vector<std::string>& heard;
  float& pitch;

  Ear(std::vector<std::string>& heardSounds, float& lastPitch)
      : heard(heardSounds), pitch(lastPitch) {}
  std::unique_ptr<SoundVoice> Play(const SoundClip& clip, float gain, float atPitch,
                                   bool) override {
    // A sound at zero gain is not heard and so not noted. The stem drops folder and extension,
    // which leaves names such as "tuesday".
    if (gain > 0) heard.push_back(std::filesystem::path(clip.path).stem());
    // Noted at any gain, so it is the pitch of the last sound played, heard or not.
    pitch = atPitch;
    return nullptr;
  }
  void SetPaused(bool) override {}
  std::vector<float> Render(double) override { return {}; }
};

class AudioModelTest : public testing::Test {
 protected:
  AudioModelTest() {
    // The output is replaced before the model starts, so that nothing it plays is missed.
    engine.sound.SetOutput(std::make_unique<Ear>(heard, pitch));
    audio.Initialize();
    audio.HandleGameContextChange(MapId::Map2);  // has no sounds of its own
  }

  std::vector<std::string> TakeHeard() { return std::exchange(heard, {}); }
  void Wait(double seconds) {
    // Quarter-second frames, rounded up: Wait(4) runs 16 of them, and a wait of 0.3 would run two.
    for (double passed = 0; passed < seconds; passed += 0.25) engine.Frame(0.25);
  }

  // This and the pitch stand before the engine. Members are destroyed in reverse order, so the
  // engine and its Ear go first and never refer to something gone.
  std::vector<std::string> heard;
  float pitch = 0;
  Engine engine{{"assets", "build/assets"}};
  SoundSettings settings;
  // A fixed seed, so every run draws the same numbers.
  RandomProvider random{7};
  AudioSourceProvider sources{engine.sound};
  CoroutineRunner runner{engine.routines, "game"};
  // Last, because it is given the members above.
  AudioModel audio{
      settings,    LoadMapAudioDatabases(engine.resources), sources, runner, engine.clock, random,
      engine.input};
};

}  // namespace

TEST_F(AudioModelTest, EverySoundOfAMapExists) {
  const std::vector<MapAudioDatabase> maps = LoadMapAudioDatabases(engine.resources);
  ASSERT_FALSE(maps.empty());
  for (const MapAudioDatabase& map : maps) {
    for (const std::string& track : map.musicTracks) EXPECT_GT(engine.sound.Length(track), 0);
    MapAudioDatabase::fields.ForEach([&](const auto& field) {
      // Checks each field that is a single string. Lists such as musicTracks are skipped here and
      // were checked just before.
      if constexpr (std::is_same_v<std::decay_t<decltype(map.*field.member)>, std::string>) {
        EXPECT_GT(engine.sound.Length(map.*field.member), 0) << field.name;
      }
    });
  }
  // The same map given twice must be refused by the constructor.
  EXPECT_THROW(
      AudioModel(settings, {maps[0], maps[0]}, sources, runner, engine.clock, random, engine.input),
      InvalidOperationError);
}

TEST_F(AudioModelTest, MusicTakesTurnsWithSilenceAndFollowsTheSwitch) {
  IMusicModel& music = audio.Music();
  music.PlayMusic();
  EXPECT_THAT(TakeHeard(), ElementsAre("tuesday"));
  const double length = engine.sound.Length("tuesday");
  // Six seconds past the end of the track there is silence. Four more and the next one has begun,
  // so the pause ends between the sixth and the tenth second.
  Wait(length + 6);
  EXPECT_FALSE(sources.Music.IsPlaying());
  EXPECT_THAT(TakeHeard(), IsEmpty());
  Wait(4);
  EXPECT_THAT(TakeHeard(), ElementsAre("two-sugars"));

  settings.ToggleMusic(false);
  EXPECT_FALSE(sources.Music.IsPlaying());
  music.PlayMusic();
  // Asked for while music is off, this piece is not made up for later: once the switch is on,
  // "lamps" is heard and not "lamps-everybody".
  music.PlayMusic("lamps-everybody");
  Wait(20);
  EXPECT_THAT(TakeHeard(), IsEmpty());
  settings.ToggleMusic(true);
  EXPECT_THAT(TakeHeard(), ElementsAre("lamps"));

  // A scene brings its own music; a new map begins with its first track, never two at once.
  music.PlayMusic("lamps-everybody");
  audio.HandleGameContextChange(MapId::Map0);
  music.PlayMusic();
  EXPECT_THAT(TakeHeard(), ElementsAre("lamps-everybody", "tuesday"));
  music.StopMusic();
  EXPECT_FALSE(sources.Music.IsPlaying());
}

TEST_F(AudioModelTest, WithoutADeviceEverythingTakesItsTime) {
  // With no output there is no voice that could tell when a track ends, yet it must end after its
  // own length.
  engine.sound.SetOutput(nullptr);
  audio.Music().PlayMusic();
  Wait(engine.sound.Length("tuesday") - 1);
  EXPECT_TRUE(sources.Music.IsPlaying());
  // Now two seconds past the end of the track, within the pause; the nine seconds after that go
  // beyond it.
  Wait(3);
  EXPECT_FALSE(sources.Music.IsPlaying());
  Wait(9);
  EXPECT_TRUE(sources.Music.IsPlaying());
  // An effect counts as played even though there is no device.
  EXPECT_TRUE(audio.SFX().PlayOpenBoard());
}

TEST_F(AudioModelTest, BirdsReplaceTheNightAfterTheEighthQuest) {
  FakeQuestProgress quests;
  // Both switches are off at the start, so Initialize is silent, and the night is heard only once
  // sound is turned on.
  settings.ToggleSound(false);
  settings.ToggleMusic(false);
  MapAudioModel map(quests, audio.AmbientSounds(), audio.Music());
  map.Initialize();
  EXPECT_THAT(TakeHeard(), IsEmpty());
  settings.ToggleSound(true);
  EXPECT_THAT(TakeHeard(), ElementsAre("ambient-night"));

  quests.CompleteUpTo(7);
  EXPECT_THAT(TakeHeard(), IsEmpty());
  // Up to the seventh quest nothing changes. The eighth brings the day, and the ninth must not
  // start it a second time, hence a single entry in the list.
  quests.CompleteUpTo(8);
  quests.CompleteUpTo(9);
  EXPECT_THAT(TakeHeard(), ElementsAre("ambient-day"));

  settings.ToggleSound(false);
  EXPECT_FALSE(sources.AmbientSoundEffects.IsPlaying());
  // Turning sound on again brings back the ambience that fits the progress now, not the night from
  // the beginning.
  settings.ToggleSound(true);
  EXPECT_THAT(TakeHeard(), ElementsAre("ambient-day"));
}

TEST_F(AudioModelTest, TheNextStartIsHeardAlthoughTheLastOneWasMute) {
  // Off before the second model is made, so that one starts mute and has to follow the switch
  // afterwards.
  settings.ToggleSound(false);
  AudioSourceProvider newSources(engine.sound);
  AudioModel newAudio(settings, LoadMapAudioDatabases(engine.resources), newSources, runner,
                      engine.clock, random, engine.input);
  newAudio.Initialize();
  newAudio.HandleGameContextChange(MapId::Map0);
  settings.ToggleSound(true);
  newAudio.SFX().PlayOpenBoard();
  newAudio.AmbientSounds().PlayDefaultAmbientSounds();
  EXPECT_THAT(TakeHeard(), ElementsAre("open-board", "ambient-day"));
}

TEST_F(AudioModelTest, EffectsPlayOnceAFrameAndMergesClimbAScale) {
  SoundEffectsModel& effects = audio.SFX();
  EXPECT_TRUE(effects.PlayOpenBoard());
  // The same effect is refused a second time within a frame, while another effect in that frame is
  // accepted.
  EXPECT_FALSE(effects.PlayOpenBoard());
  EXPECT_TRUE(effects.PlayOrderDelivered());
  engine.input.OnSound.Raise("button");  // a button of a screen
  EXPECT_THAT(TakeHeard(), ElementsAre("open-board", "order-delivered", "button"));

  // The pitches are semitone steps, 2^(n/12). Levels 1 and 2 are five steps below the normal pitch
  // (0.7492), level 3 is three below, 5 is the normal pitch, 8 is six above (1.4142), 9 seven
  // above and 12 a full octave, which is 2.
  const std::map<int, float> pitches = {{1, 0.7492f}, {2, 0.7492f}, {3, 0.8409f}, {5, 1},
                                        {8, 1.4142f}, {9, 1.4983f}, {12, 2}};
  for (const auto& [level, expected] : pitches) {
    // A new frame for each level, so that the rule of once a frame does not refuse the merge.
    engine.Frame();
    EXPECT_TRUE(effects.PlayMerge(level));
    EXPECT_THAT(pitch, FloatNear(expected, 0.0001f)) << level;
  }
  engine.Frame();
  effects.PlayFootstep();
  engine.Frame();
  effects.PlayOpenBoard();
  EXPECT_EQ(pitch, 1);  // unchanged by the footstep

  effects.PlayDialogTyping();
  // Typing still sounds after 20 seconds; it goes on until PlayNextDialog ends it.
  Wait(20);
  EXPECT_TRUE(sources.SoundEffects.IsPlaying());
  effects.PlayNextDialog();
  Wait(20);
  EXPECT_FALSE(sources.SoundEffects.IsPlaying());

  TakeHeard();
  settings.ToggleSound(false);
  // In a new frame, a refusal can only come from the switch and not from an effect played just
  // before.
  engine.Frame();
  EXPECT_FALSE(effects.PlayOpenBoard());
  EXPECT_FALSE(effects.PlayMerge(3));
  EXPECT_THAT(TakeHeard(), IsEmpty());
}

TEST_F(AudioModelTest, ATimelineTakesOverTheMusicAndGivesItBackHoweverItEnds) {
  const TemporaryFolder folder;
  // Written before the engine below is made, which reads its resources from this folder.
  folder.Write(
      "Timelines/Scene.xml",
      R"(<Timeline><Music name="lamps-everybody" volume="0.5" from="1" to="3"/></Timeline>)");
  // A second engine with its own clock. Its frames move the timeline on, while the audio model
  // stays with the fixture's engine and its clock.
  Engine stage({folder.Path()});
  // Lets the scene's MusicTimelinePlayer find the fixture's music model.
  stage.scope.AddExisting(audio.Music());
  Object& scene = stage.stage.Root().AddChild("scene");
  auto& timeline = scene.Add<TimelinePlayer>();
  scene.Add<MusicTimelinePlayer>();
  timeline.SetTimeline("Scene");
  // Counts half seconds: 8 is four seconds, past the end of the piece at 3, and 4 is two seconds,
  // in the middle of it.
  const auto playFor = [&](int halfSeconds) {
    timeline.Play();
    for (int i = 0; i < halfSeconds; ++i) stage.Frame(0.5);
  };

  // Played to the end: the scene's piece begins at 1, and when it stops at 3 the map's own music
  // returns.
  playFor(8);
  EXPECT_THAT(TakeHeard(), ElementsAre("lamps-everybody", "tuesday"));
  playFor(4);
  EXPECT_EQ(sources.Music.volume, 0.5f);
  // Destroyed while its piece plays, the scene must still give the music back: the map's next
  // track starts and the volume returns from 0.5 to 1.
  scene.Destroy();
  EXPECT_THAT(TakeHeard(), ElementsAre("lamps-everybody", "two-sugars"));
  EXPECT_EQ(sources.Music.volume, 1);
}
