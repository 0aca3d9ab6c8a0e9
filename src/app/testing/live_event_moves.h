#pragma once

#include <fmt/core.h>

#include "app/testing/test_game.h"
#include "liveops/live_ops_manager_model.h"
#include "platform/storage/resources.h"

// Events as they are shipped, but for a player of the first day.
inline void OpenToEverybody(TestGame& game, int templateId) {
  const std::string name =
      fmt::format("Settings/Remote/live-ops-template-settings-{}.json", templateId);
  std::string json = Resources({"assets"}).Read(name).value();
  const std::string condition = "\"value\": 12";
  json.replace(json.find(condition), condition.size(), "\"value\": 0");
  game.WriteAsset(name, json);
}

// The running event with an interaction of this kind.
template <class Interaction>
Interaction& InteractionOf(TestGame& game) {
  for (LiveOpsModel* event : game.Get<LiveOpsManagerModel>().RunningLiveOps()) {
    if (auto* found = dynamic_cast<Interaction*>(&event->Interaction())) return *found;
  }
  throw Error("this event does not run");
}
