/*
 * Starts the ads without letting them hold up the game, and loads them once the player can use
 * them. Initialize races the network against a timer, and whichever comes first completes the
 * shared answer. Apart from that, UpdateDependencies hands over the lessons and the shop of a map,
 * and TryLoadAds either loads at once or waits for the next event that could change the answer.
 */
#include "shop/ad_rules/ad_manager_initialization_model.h"

#include <algorithm>

#include "base/log.h"
#include "base/task_runner.h"
#include "economy/shop/shop_section.h"
#include "hud/shop_entrance.h"
#include "progress/tutorial_step_state_provider.h"

static constexpr double kLongestWait = 5;  // seconds

Task<> AdManagerInitializationModel::Initialize() {
  // Set by a success only, so a call after a failure tries again.
  if (initialized_) return Finished();
  // Both routines get a copy of this source and complete the same task through it.
  const TaskSource<> answer;
  opening_ = Open(this, answer);
  timeout_ = GiveUpLater(workers_, answer);
  return answer.GetTask();
}

Task<> AdManagerInitializationModel::Open(Ref<AdManagerInitializationModel> self,
                                          TaskSource<> answer) {
  try {
    co_await self->ads_.Initialize(false);
    // The model may be gone after the wait, hence the test. The flag is also set when the timer
    // has won and the game already runs.
    if (self) self->initialized_ = true;
  } catch (...) {
    // An error ends here, so whoever waits for the start sees an ordinary finish.
    LogException(std::current_exception(), "the game starts without ads");
  }
  answer.SetResult();
}

Task<> AdManagerInitializationModel::GiveUpLater(ITaskRunner& workers, TaskSource<> answer) {
  co_await workers.Delay(kLongestWait);
  // If the network answers after 2 seconds, the timer still wakes at 5 and leaves without a word.
  if (answer.IsDone()) co_return;
  LogError("The network of ads does not answer: the game starts without it.");
  answer.SetResult();
}

void AdManagerInitializationModel::UpdateDependencies(const ITutorialStepStateProvider& lessons,
                                                      const IShopEntrance* shop) {
  lessons_ = lessons;
  shop_ = shop;
  TryLoadAds();
}

void AdManagerInitializationModel::TryLoadAds() {
  // Each try subscribes anew. Without this the handlers would pile up, and those of the last map
  // would stay.
  conditions_.Drop();
  // Returns with no subscriptions left, so later lessons or sections do not load the ads again.
  if (CanUseAds()) return ads_.LoadAllAds();
  conditions_ += lessons_->OnStepCompleted.Subscribe([this](TutorialStepId) { TryLoadAds(); });
  if (!shop_) return;
  conditions_ += shop_->OnShopSectionEnabled.Subscribe([this](ShopSection) { TryLoadAds(); });
}

bool AdManagerInitializationModel::CanUseAds() const {
  if (lessons_ && lessons_->IsStepComplete(TutorialStepId::MainTutorial)) return true;
  // One open section of these three is enough, even before the main tutorial is done.
  constexpr ShopSection kSellForAds[] = {ShopSection::DailySale, ShopSection::FlashSale,
                                         ShopSection::RandomTreasure};
  return shop_ && std::ranges::any_of(kSellForAds, [this](ShopSection section) {
           return shop_->IsSectionEnabled(section);
         });
}
