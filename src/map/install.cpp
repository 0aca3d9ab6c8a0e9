#include "map/install.h"

#include "base/error.h"
#include "base/starts.h"
#include "map/audio_model.h"
#include "map/audio_source_provider.h"
#include "map/map_audio_model.h"
#include "map/player_counters.h"
#include "map/view/camera_manager.h"
#include "map/view/map_hud.h"
#include "map/view/map_view.h"
#include "map/view/restoration_container_view.h"
#include "map/view/scenery.h"
#include "persistence/game_context_data.h"
#include "platform/engine/scenes.h"
#include "platform/engine/templates.h"
#include "toolkit/scene_utils.h"

void InstallMap(Scope& application) {
  application.Add<CameraBoundsDatabaseSettings>();
  application.Add<NewPlayerCounters>().As<IPlayerCounters>();

  Templates& templates = application.Get<Templates>();
  templates.Register<CameraDrag>("CameraDrag");
  templates.Register<CameraBoundsManager>("CameraBoundsManager");
  templates.Register<MapView>("MapView");
  templates.Register<MapHud>("MapHud");
  templates.Register<RestorationContainerView>("RestorationContainerView");
  templates.RegisterAttribute<RestorationLook>("since");
  templates.Register<Prop>("Prop");
  templates.RegisterAttribute<SleepsUnseen>("sleeps");
}

void InstallAudio(Scope& services) {
  services.Add<AudioSourceProvider>();
  services.Add<AudioModel>()
      .With(LoadMapAudioDatabases(services.Get<Resources>()))
      .As<IAudioModel>();

  // Parts of it are asked for by themselves.
  const auto share = [&services]<class T>(T& (*find)(IAudioModel&)) {
    services.AddMadeBy<T>([find](Scope& scope) {
      return std::shared_ptr<T>(std::shared_ptr<void>(), &find(scope.Get<IAudioModel>()));
    });
  };
  share(+[](IAudioModel& audio) -> IMusicModel& { return audio.Music(); });
  share(+[](IAudioModel& audio) -> ISoundEffectsModel& { return audio.SFX(); });
  share(+[](IAudioModel& audio) -> IAmbientSoundsModel& { return audio.AmbientSounds(); });

  services.Get<Starts>().Add<IAudioModel>(
      [](Scope& scope) { scope.Get<AudioModel>().Initialize(); });
}

void InstallMapSession(Scope& session) {
  session.Add<CameraManager>().As<ICameraManager>();

  Starts& starts = session.Get<Starts>();
  starts.Add<ICameraManager>([](Scope& scope) { scope.Get<CameraManager>().Initialize(); });
  starts.Add<IAudioModel>([](Scope& context) {
    context.Get<IAudioModel>().HandleGameContextChange(context.Get<GameContextData>().id);
  });
}

void InstallMapViews(Scope& views) {
  MapView* view = FindRootObjectOfType<MapView>(views.Get<Scenes>().Active());
  if (!view) throw InvalidOperationError("the scene of the map has no MapView");
  views.AddExisting(*view);
  views.AddExisting<ICameraDrag>(views.Get<ICameraManager>().WorldCamera());

  Starts& starts = views.Get<Starts>();
  starts.Add<MapView>([](Scope& scope) {
    scope.Get<MapView>().Initialize(scope.Get<ICameraManager>().WorldCamera().GetCamera());
  });
  starts.Add<ICameraManager>([](Scope& scope) {
    scope.Get<ICameraManager>().SetCameraBounds(
        scope.Get<CameraBoundsDatabaseSettings>().GetCameraBounds(CameraBoundsId::Default));
  });
  starts.Add<Late<ICameraManager>>([](Scope& scope) { scope.Get<ICameraManager>().EnableDrag(); });
}

void InstallMapModels(Scope& models) {
  models.Add<MapAudioModel>().As<IMapAudioModel>();
  models.Get<Starts>().Add<IMapAudioModel>();
}
