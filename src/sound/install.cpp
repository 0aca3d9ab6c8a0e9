/*
 * Registers the sound feature in three scopes: template attributes in the application's, the audio
 * model in the services', and a start step in the session's. The services' start initializes the
 * model, and a session's start gives it the id of the session's map.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "persistence/game_context_data.h"
#include "platform/engine/scene/templates.h"
#include "platform/storage/resources.h"
#include "sound/audio_model.h"
#include "sound/audio_source_provider.h"
#include "sound/music_timeline_player.h"
#include "sound/timeline_sounds.h"

namespace {

void InstallSoundParts(Scope& application) {
  application.Get<Templates>().RegisterAttribute<MusicTimelinePlayer>("timelineMusic");
  application.Get<Templates>().RegisterAttribute<TimelineSounds>("timelineSounds");
}

void InstallAudio(Scope& services) {
  services.Add<AudioSourceProvider>();
  services.Add<AudioModel>()
      .With(LoadMapAudioDatabases(services.Get<Resources>()))
      .As<IAudioModel>();

  // Parts of it are asked for by themselves.
  const auto share = [&services]<class T>(T& (*find)(IAudioModel&)) {
    // The empty owner makes a shared_ptr that deletes nothing: the part is a member of the audio
    // model, and lives and dies with it.
    services.AddMadeBy<T>([find](Scope& scope) {
      return std::shared_ptr<T>(std::shared_ptr<void>(), &find(scope.Get<IAudioModel>()));
    });
  };
  // The plus turns the lambda into a function pointer, from which T can be deduced.
  share(+[](IAudioModel& audio) -> IMusicModel& { return audio.Music(); });
  share(+[](IAudioModel& audio) -> ISoundEffectsModel& { return audio.SFX(); });
  share(+[](IAudioModel& audio) -> IAmbientSoundsModel& { return audio.AmbientSounds(); });

  services.Get<Starts>().Add<IAudioModel>(
      [](Scope& scope) { scope.Get<AudioModel>().Initialize(); });
}

void InstallSoundsOfTheMap(Scope& session) {
  session.Get<Starts>().Add<IAudioModel>([](Scope& context) {
    context.Get<IAudioModel>().HandleGameContextChange(context.Get<GameContextData>().id);
  });
}

}  // namespace

Feature SoundDoor() {
  return {
      .application = InstallSoundParts, .services = InstallAudio, .session = InstallSoundsOfTheMap};
}
