/*
 * Sets up the map on a given engine for tests. The constructor installs the tools and the two
 * features, puts the boards and sounds in the scope, readies the camera and then builds the map,
 * which takes that camera. A test goes on from there by finishing quests and moving the camera
 * itself. Build may be called again for a fresh map, while the engine, sounds, clock and camera
 * stay as they are.
 */
#pragma once

#include "ads/placements/ad_placement.h"
#include "ads/placements/anzu_manager.h"
#include "base/feature.h"
#include "camera/camera_manager.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/map_view.h"
#include "platform/engine/engine.h"
#include "platform/services/own_ads.h"
#include "sound/testing/recorded_sounds.h"
#include "toolkit/testing/manual_clock.h"
#include "toolkit/testing/seeded_random.h"
#include "toolkit/view/install.h"

Feature CameraDoor();
Feature MapDoor();

// The real map in ruins, with its camera and without any screen.
class TestTown {
 public:
  explicit TestTown(Engine& engine) : engine_(engine) {
    InstallUi(engine.scope);
    InstallSeededRandom(engine.scope);
    InstallMotionTools(engine.scope);
    CameraDoor().application(engine.scope);
    MapDoor().application(engine.scope);
    engine.templates.Register<MeshAnzuGameAdPlacement>("MeshAnzuGameAdPlacement");
    engine.scope.AddExisting(boards_);
    engine.scope.AddExisting<ISoundEffectsModel>(sounds_);
    cameras.Initialize();
    cameras.SetCameraBounds(
        engine.scope.Get<CameraBoundsDatabaseSettings>().GetCameraBounds(CameraBoundsId::Default));
    Build();
  }

  void Build() {  // anew
    // A reference got from Quest belongs to the map destroyed here, so take it again after a
    // rebuild.
    if (map) map->GetObject().Destroy();
    map = engine_.templates.Create<MapView>("Scenes/Map0", engine_.stage.Root());
    map->Initialize(cameras);
  }
  // Both lookups are dereferenced unchecked, so the id must be that of a quest act with an
  // ActRestorationView.
  ActRestorationView& Quest(int id) const { return *map->FindQuestAct(id)->RestorationView(); }
  // Goes through the ids in rising order without gaps: 3 finishes quests 1, 2 and 3, and 0
  // finishes none.
  void RestoreUpTo(int quest) const {
    for (int id = 1; id <= quest; ++id) Quest(id).ActivateFinalState();
  }
  void LookAt(float height) { cameras.WorldCamera().SetPosition({0, 0, -height / kPixelsPerUnit}); }

 private:
  struct NoAds : IAdScreen {
    void Show(int, OnClosed) override {}
    void ShowPoster(int) override {}
    void Close() override {}
  };

  Engine& engine_;
  RecordedSounds sounds_;
  ManualDateTimeProvider clock_;
  NoAds ads_;
  // Members are built in the order they are declared, so the clock and the ads must stay above the
  // boards that take them.
  AnzuManager boards_{clock_, ads_};

 public:
  CameraManager cameras{engine_.templates, engine_.stage.Root()};
  Ref<MapView> map;
};
