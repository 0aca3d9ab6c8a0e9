#include "app/map_stand_ins.h"

#include "base/log.h"
#include "base/scope.h"
#include "board/board_change_notifier.h"
#include "economy/energy_model.h"
#include "orders/order_manager_model.h"
#include "quests/quest_manager_model.h"

namespace {
// Nothing is heard of it.
template <class I, class Silent = I>
struct StandIn : Silent {
  StandIn() { LogInfo("{} is not built yet", NameOf<I>()); }
};

struct NoQuests : IQuestManagerModel {
  bool IsQuestComplete(int) const override { return false; }
};
}  // namespace

void InstallMapStandIns(Scope& models) {
  models.Add<StandIn<IBoardChangeNotifierModel>>().As<IBoardChangeNotifierModel>();
  models.Add<StandIn<IEnergyModel>>().As<IEnergyModel>();
  models.Add<StandIn<IOrderManagerModel>>().As<IOrderManagerModel>();
  models.Add<StandIn<IQuestManagerModel, NoQuests>>().As<IQuestManagerModel>();
}
