// Draws one template as the game would, with nobody behind it: no view fills its texts.
//   draw_template assets/TipJar/TipJarPopup.xml popup.png [WIDTH HEIGHT [SECONDS]]
#include <cstdlib>
#include <filesystem>
#include <iostream>

#include "analytics/testing/recorded_events.h"
#include "app/features.h"
#include "base/log.h"
#include "base/starts.h"
#include "platform/engine/engine.h"
#include "platform/engine/shell/journey.h"
#include "sound/testing/recorded_sounds.h"
#include "toolkit/testing/seeded_random.h"
#include "toolkit/view/install.h"
#include "ui/install.h"

namespace {

// What templates ask their scopes for, and every tag that a feature has registered.
class Studio {
 public:
  // Everything a template may ask for has to be in the scopes before Create runs at the end. The
  // session's parent is the application's scope, whose parent is the engine's.
  Studio(Engine& engine, const std::string& templateName)
      : application_("application", &engine.scope), session_("session", &application_) {
    engine.stage.Root().SetScope(&application_);
    InstallUi(application_);
    InstallInput(application_);
    InstallSeededRandom(application_);
    InstallMotionTools(application_);
    for (const Feature& feature : AllFeatures()) {
      // A feature may have nothing to install for the application.
      if (feature.application) feature.application(application_);
    }

    Object& ground = engine.stage.Root().AddChild("ground");
    ground.anchorMax = {1, 1};
    ground.SetScope(&session_);
    session_.AddExisting(ground);
    session_.AddExisting<ICoroutineRunner>(ground.Add<Component>());
    // Recorders take the place of real analytics and sound, so drawing sends and plays nothing.
    session_.AddExisting<IAnalyticsManager>(analytics_);
    session_.AddExisting<ISoundEffectsModel>(sounds_);
    session_.Add<Starts>();
    engine.templates.Create(templateName, ground);
  }

 private:
  // Declared before the scopes that refer to them, so they are destroyed after them.
  RecordedEvents analytics_;
  RecordedSounds sounds_;
  Scope application_;
  Scope session_;
};

int Draw(const std::filesystem::path& file, const std::string& picture, Vec2Int size,
         double seconds) {
  ShellSettings settings;
  // The template's own folder is one of the asset folders, because Studio asks for the template by
  // its bare name: TipJarPopup for assets/TipJar/TipJarPopup.xml. The other two are relative,
  // hence the need to start in the project's root.
  settings.assetFolders = {absolute(file).parent_path().string(), "assets", "build/assets"};
  settings.display = ShellSettings::Display::Hidden;
  settings.size = size;
  Journey journey(settings, [&](Engine& engine) {
    return std::make_shared<Studio>(engine, file.stem().string());
  });
  journey.Start();
  journey.Wait(seconds);  // until it has come in
  journey.Screenshot(picture);
  return EXIT_SUCCESS;
}

}  // namespace

int main(int argc, char** argv) {
  // Width and height come only as a pair, and seconds only after them, so four arguments in argc
  // are refused.
  if (argc != 3 && argc != 5 && argc != 6) {
    std::cerr << "draw_template TEMPLATE.xml PICTURE.png [WIDTH HEIGHT [SECONDS]]\n"
                 "in the root of the project\n";
    return EXIT_FAILURE;
  }
  const Vec2Int size = argc > 4 ? Vec2Int{std::atoi(argv[3]), std::atoi(argv[4])}  // NOLINT
                                : Vec2Int{1080, 1920};
  try {
    // Waits one second unless told otherwise.
    return Draw(argv[1], argv[2], size, argc > 5 ? std::atof(argv[5]) : 1);
  } catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return EXIT_FAILURE;
  }
}
