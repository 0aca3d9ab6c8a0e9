#pragma once

#include <fmt/core.h>

#include "app/testing/test_game.h"
#include "liveops/live_ops_manager_model.h"
#include "platform/storage/resources.h"

// An event as it is shipped, but from another quest on: 0 opens it to everybody, 99 keeps it away.
inline void OpenFrom(TestGame& game, int templateId, int quest) {
  const std::string name =
      fmt::format("Settings/Remote/live-ops-template-settings-{}.json", templateId);
  std::string json = Resources({"assets"}).Read(name).value();
  const std::string condition = "\"value\": 12";
  json.replace(json.find(condition), condition.size(), fmt::format("\"value\": {}", quest));
  game.WriteAsset(name, json);
}
inline void OpenToEverybody(TestGame& game, int templateId) { OpenFrom(game, templateId, 0); }

// It never comes.
inline void SilenceEvent(TestGame& game, int templateId) {
  game.WriteAsset(
      fmt::format("Settings/Remote/live-ops-schedule-catalog-settings-{}.json", templateId),
      R"({"entries": []})");
}

// The running event with an interaction of this kind.
template <class Interaction>
Interaction& InteractionOf(TestGame& game) {
  for (LiveOpsModel* event : game.Get<LiveOpsManagerModel>().RunningLiveOps()) {
    if (auto* found = dynamic_cast<Interaction*>(&event->Interaction())) return *found;
  }
  throw Error("this event does not run");
}
