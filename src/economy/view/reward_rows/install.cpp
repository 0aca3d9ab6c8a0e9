#include "base/feature.h"
#include "economy/view/reward_rows/reward_utils.h"
#include "platform/engine/scene/templates.h"
#include "ui/view/reward_entry_view.h"

namespace {

// Until there is a scrapbook, every pack is the plainest envelope.
struct PlainCardPacks : ICardPackSprites {
  std::string GetPackSpriteById(int) const override { return "envelope-green"; }
};

}  // namespace

Feature RewardRowsDoor() {
  return {
      .application =
          [](Scope& app) { app.Get<Templates>().Register<RewardEntryView>("RewardEntryView"); },
      .session =
          [](Scope& session) {
            session.AddStandIn<PlainCardPacks, ICardPackSprites>();
            session.Add<RewardUtils>();
          },
  };
}
