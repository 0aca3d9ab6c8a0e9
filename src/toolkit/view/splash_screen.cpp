/*
 * Loads the next scene beside the splash, holds it back until the logo has had its time, then
 * activates it and unloads the splash. The sound source sits on an object kept across loads, so
 * the ending can outlast this scene.
 */
#include "toolkit/view/splash_screen.h"

#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/shell/device.h"

void IntroAudioSource::DestroyAfter(double seconds) {
  // The values come in as parameters, not captures, because a coroutine keeps its parameters but
  // not the lambda it was started from.
  StartCoroutine([](Object& object, double wait) -> Routine {
    co_await Seconds(wait);
    object.Destroy();
  }(GetObject(), seconds));
}

void SplashScreen::Read(const Attributes& attributes) {
  intro_ = attributes.Text("intro");
  ending_ = attributes.Text("ending");
}

void SplashScreen::OnCreated() {
  version_->SetText(Device::Version());
  if (!Service<SplashScreenSettings>().isSoundActive) return;
  auto& scenes = Service<Scenes>();
  Object& object = scenes.AddObject("IntroAudioSource");
  scenes.KeepAcrossLoads(object);
  source_ = object.Add<IntroAudioSource>();
}

Routine SplashScreen::Run() {
  const FrameClock& clock = GetStage().Clock();
  const double start = clock.Time();
  auto& scenes = Service<Scenes>();
  const auto load = scenes.Load(Service<SplashScreenSettings>().loadingScene, SceneMode::Beside);
  load->allowsActivation = false;
  if (source_) source_->source.PlayOneShot(intro_);
  co_await Until([&load] { return load->Progress() >= SceneLoad::kReady; });
  // Only the rest is waited for: if loading took 0.4 seconds, 0.6 remain.
  co_await Seconds(start + kLogoTime - clock.Time());
  load->allowsActivation = true;
  co_await Until([&load] { return load->IsDone(); });
  if (source_) {
    source_->source.PlayOneShot(ending_);
    source_->DestroyAfter(Service<SoundMixer>().Length(ending_) + 1);
  }
  // This routine belongs to the scene that goes, so it comes last.
  scenes.Unload("SplashScreen");
}
