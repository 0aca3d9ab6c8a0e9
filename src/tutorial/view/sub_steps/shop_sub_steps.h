/*
 * Declares two sub-steps of a lesson that need the shop's view. Both hand their settings and tools
 * to the base class and keep plain references to the rest, owning none of it, so the sale, the
 * shelves and the lazy view must outlive them.
 */
#pragma once

#include "tutorial/view/sub_steps/base_tutorial_sub_step.h"
#include "tutorial/view/sub_steps/lazy_screens.h"

class DailySaleModel;
class ShopDailySaleController;
class ShopView;

// He takes the first thing of the day for nothing. Until then he cannot leave.
class TutorialBuyFreeBoxSubStep final : public BaseTutorialSubStep {
 public:
  TutorialBuyFreeBoxSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                            DailySaleModel& sale, const ShopDailySaleController& shelves,
                            const ILazy<Ref<ShopView>>& screen)
      : BaseTutorialSubStep(settings, tools), sale_(sale), shelves_(shelves), screen_(screen) {}

  Routine Execute() override;

 private:
  std::optional<int> FindFreeItem() const;
  UIHold KeepOpen() const;

  DailySaleModel& sale_;
  const ShopDailySaleController& shelves_;
  // The lazy wrapper is kept, not its value, so that making the sub-step does not yet ask for the
  // view.
  const ILazy<Ref<ShopView>>& screen_;
};

class TutorialCloseShopSubStep final : public BaseTutorialSubStep {
 public:
  TutorialCloseShopSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                           const ILazy<Ref<ShopView>>& screen)
      : BaseTutorialSubStep(settings, tools), screen_(screen) {}

  Routine Execute() override;
  void FastForward() override;

 private:
  const ILazy<Ref<ShopView>>& screen_;
};
