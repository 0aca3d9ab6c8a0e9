#include "app/stand_ins.h"
#include "base/scope.h"
#include "map/act_records.h"
#include "orders/testing/no_orders.h"
#include "progress/act_state.h"
#include "progress/tutorial_step_state_provider.h"
#include "quests/choices/choices_manager_model.h"

namespace {
struct NoActs : IActState {
  bool IsActPlaying() const override { return false; }
  bool IsActInCameraTransition() const override { return false; }
  bool IsInTutorialStep() const override { return false; }
  int CurrentActId() const override { return -1; }
  ActType CurrentActType() const override { return {}; }
};

struct NoActRecords : IActRecords {
  bool IsActComplete(ActId) const override { return false; }
  std::optional<int> GetSelectedRestorationOption(ActId) const override { return {}; }
  std::vector<ActId> ActsWithRestorationOption() const override { return {}; }
  void RegisterRestorationOption(ActId, int) override {}
};

struct NoChoices : IChoicesManagerModel {
  ChoiceStatus GetChoiceStatus(int) const override { return {}; }
  ChoiceStatus GetActiveChoiceStatus() const override { return {}; }
  ChoiceModel* ActiveChoice() const override { return nullptr; }
  ChoiceModel* GetChoice(int) override { return nullptr; }
  void OnOpenChoiceInteract(int) override {}
  void OnCloseChoiceInteract() override {}
};
}  // namespace

void InstallMapStandIns(Scope& models) {
  models.AddStandIn<NoLessons, ITutorialStepStateProvider>();
  models.AddStandIn<NoOrders, IOrderManagerModel>();
  models.AddStandIn<NoActs, IActState>();
  models.AddStandIn<NoActRecords, IActRecords>();
  models.AddStandIn<NoChoices, IChoicesManagerModel>();
}
