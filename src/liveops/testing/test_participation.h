#pragma once

#include <memory>

#include "base/json.h"
#include "liveops/kind_rows.h"

// A participation alone, made from its settings as the game does it. `map` has the services that it
// asks for.
struct TestParticipation {
  TestParticipation(Scope& map, const std::string& json)
      : settings(FromJson<LiveOpsParticipationSettings>(json)), event("event", &map) {
    event.AddExisting(data);
    event.AddExisting(general);
    event.AddExisting(points);
    participation = TryMakeLiveOpsParticipation(settings, data, event);
  }

  LiveOpsData data = {.liveOpsId = 1400145663, .templateId = 1400};
  LiveOpsGeneralSettings general = {.visualsId = 14};
  LiveOpsPointsWalletModel points{data.pointsWalletData};
  const LiveOpsParticipationSettings settings;
  Scope event;
  std::shared_ptr<BaseLiveOpsParticipationModel> participation;
};
