/*
 * Loads a scene but holds its activation back until it is ready and at least 0.2 seconds have
 * passed, and tells tablets from phones by the ratio of the screen.
 */
#include "toolkit/view/scene_utils.h"

#include <cmath>

Routine LoadSceneAsync(Scenes& scenes, std::string sceneName,
                       std::function<void(std::shared_ptr<SceneLoad>)> loadSetter, SceneMode mode) {
  const std::shared_ptr<SceneLoad> load = scenes.Load(sceneName, mode);
  load->allowsActivation = false;
  if (loadSetter) loadSetter(load);
  co_await Seconds(0.2);
  co_await Until([&load] { return load->Progress() >= SceneLoad::kReady; });
  load->allowsActivation = true;
  co_await Until([&load] { return load->IsDone(); });
}

bool Approximately(float a, float b) { return std::abs(a - b) < 0.01f; }

bool IsTablet(float screenWidth, float screenHeight) {
  constexpr float kPhone = 9.f / 16;
  const float ratio = screenWidth / screenHeight;
  // 1080 by 1920 gives 0.5625, a phone; 1536 by 2048 gives 0.75, a tablet.
  return ratio > kPhone && !Approximately(ratio, kPhone);
}
