#include "app/stand_ins.h"
#include "base/scope.h"
#include "board/board_change_notifier.h"
#include "economy/rewards/reward_queues.h"
#include "orders/testing/no_orders.h"
#include "progress/tutorial_step_state_provider.h"
#include "quests/testing/no_quests.h"

namespace {
// Nothing is heard of it.
template <class I>
struct Silent : I {};

struct NoRewardBox : IRewardQueues {
  bool QueueItem(int, int, bool, RewardSource) override { return false; }
  void QueueCardPack(int) override {}
  int CountOnBoard(int) const override { return 0; }
};

struct NoProgress : NoQuests {};
}  // namespace

void InstallMapStandIns(Scope& models) {
  models.AddStandIn<Silent<IBoardChangeNotifierModel>, IBoardChangeNotifierModel>();
  models.AddStandIn<NoRewardBox, IRewardQueues>();
  models.AddStandIn<NoLessons, ITutorialStepStateProvider>();
  models.AddStandIn<NoOrders, IOrderManagerModel>();
  models.AddStandIn<NoQuests, IQuestManagerModel>();
  models.AddStandIn<NoProgress, IQuestProgress>();
}
