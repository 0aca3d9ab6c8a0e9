#include "app/stand_ins.h"
#include "base/scope.h"
#include "board/board_change_notifier.h"
#include "economy/energy_model.h"
#include "orders/order_manager_model.h"
#include "quests/quest_manager_model.h"

namespace {
// Nothing is heard of it.
template <class I>
struct Silent : I {};

struct NoQuests : IQuestManagerModel {
  bool IsQuestComplete(int) const override { return false; }
};
struct NoProgress : NoQuests {};
}  // namespace

void InstallMapStandIns(Scope& models) {
  models.AddStandIn<Silent<IBoardChangeNotifierModel>, IBoardChangeNotifierModel>();
  models.AddStandIn<Silent<IEnergyModel>, IEnergyModel>();
  models.AddStandIn<Silent<IOrderManagerModel>, IOrderManagerModel>();
  models.AddStandIn<NoQuests, IQuestManagerModel>();
  models.AddStandIn<NoProgress, IQuestProgress>();
}
