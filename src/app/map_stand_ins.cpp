#include "app/stand_ins.h"
#include "base/scope.h"
#include "orders/testing/no_orders.h"
#include "progress/tutorial_step_state_provider.h"
#include "quests/testing/no_quests.h"

namespace {
struct NoProgress : NoQuests {};
}  // namespace

void InstallMapStandIns(Scope& models) {
  models.AddStandIn<NoLessons, ITutorialStepStateProvider>();
  models.AddStandIn<NoOrders, IOrderManagerModel>();
  models.AddStandIn<NoQuests, IQuestManagerModel>();
  models.AddStandIn<NoProgress, IQuestProgress>();
}
