// Starts the game, makes every template, begins every live event, and prints what it finds wrong
// with its own content: members of settings that nobody knows, values that break a rule, parts that
// a view lacks, kinds that do not go together.
//   read_content, in the root of the project
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <set>

#include "app/testing/test_game.h"
#include "liveops/live_ops_manager_model.h"
#include "liveops/settings/live_ops_settings_provider.h"

namespace fs = std::filesystem;

namespace {

// Scenes are made by the start, and the examples of docs/ are nobody's.
constexpr std::string_view kNoTemplates[] = {"Clips", "Demo", "Scenes", "Styles", "Timelines"};

std::vector<std::string> TemplateNames() {
  std::vector<std::string> names;
  for (const auto& entry : fs::recursive_directory_iterator("assets")) {
    fs::path file = entry.path().lexically_relative("assets");
    if (file.extension() != ".xml" || std::ranges::count(kNoTemplates, *file.begin())) continue;
    names.push_back(file.replace_extension());
  }
  return names;
}

// Whatever the date, and however few quests are done.
void BeginLiveEvents(TestGame& game) {
  auto& settings = game.Get<LiveOpsSettingsProvider>();
  auto& events = game.Get<LiveOpsManagerModel>();
  for (const auto& [id, event] : settings.AvailableTemplateEntries()) {
    const LiveOpsCalendar* dates = settings.TryGetTemplateScheduleCatalogSettings(id);
    if (!dates || dates->empty()) continue;
    const int uid = dates->begin()->first;
    events.ForceDateReached(uid, LiveOpsSchedulingDateType::Start);
    const LiveOpsModel* model = events.Find(uid);
    if (model && model->Interaction().ShowInstructions() &&
        event->instructionsSettings->instructions.empty()) {
      LogError("live-ops-template-settings-{}: an event of its kind needs instructions", id);
    }
  }
}

}  // namespace

int main() {
  ShowLogOnTerminal(false);
  std::set<std::string> faults;  // what stands in many templates is named once
  const auto attempt = [&](const auto& deed) {
    try {
      deed();
    } catch (const std::exception& error) {
      faults.insert(error.what());
    }
  };
  TestGame game;
  game.BeginAsStranger();
  attempt([&] { game.Start(); });

  Object& ground = game.Engine().stage.Root().AddChild("ground");
  if (game.Map()) ground.SetScope(game.Map()->MapScope());
  for (const std::string& name : TemplateNames()) {
    attempt([&] { game.Engine().templates.Create(name, ground).Destroy(); });
  }
  if (game.Map()) attempt([&] { BeginLiveEvents(game); });
  for (const std::string& error : game.Errors()) faults.insert(error);
  for (const std::string& fault : faults) std::puts(fault.c_str());
  return faults.empty() ? EXIT_SUCCESS : EXIT_FAILURE;
}
