#pragma once

#include <string>

#include "platform/engine/scene/view.h"
#include "platform/engine/sound/sound.h"
#include "platform/engine/text/text.h"

// What the first scene must know before it is loaded.
struct SplashScreenSettings {
  std::string loadingScene;  // follows it
  bool isSoundActive = false;
};

// Plays on while scenes change.
class IntroAudioSource : public Component {
 public:
  explicit IntroAudioSource(Object& object) : Component(object), source(Service<SoundMixer>()) {}
  void DestroyAfter(double seconds);

  SoundSource source;
};

// The first scene: shows the logo for a second at least, while the next one is loaded.
//   <SplashScreen intro="ambience" ending="merge"> … <Text id="version"/> </SplashScreen>
class SplashScreen : public View {
 public:
  static constexpr double kLogoTime = 1;

  using View::View;
  void Read(const Attributes& attributes) override;
  void OnCreated() override;
  void OnStarted() override { StartCoroutine(Run()); }

 private:
  Routine Run();

  Part<Text> version_{*this, "version"};
  std::string intro_;
  std::string ending_;
  Ref<IntroAudioSource> source_;  // none: the sound is off
};
