/*
 * Registers RewardEntryView with the application's templates and gives every session one
 * RewardUtils, which picks what the rows show.
 */
#include "base/feature.h"
#include "economy/view/reward_rows/reward_utils.h"
#include "platform/engine/scene/templates.h"
#include "ui/view/reward_entry_view.h"

Feature RewardRowsDoor() {
  return {
      .application =
          [](Scope& app) { app.Get<Templates>().Register<RewardEntryView>("RewardEntryView"); },
      .session = [](Scope& session) { session.Add<RewardUtils>(); },
  };
}
