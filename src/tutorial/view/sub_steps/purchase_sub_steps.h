/*
 * Declares the steps that teach a purchase. PurchaseSubStep holds what they share: lending the
 * price and leading the player through the button on the item panel. The bubble, chest and
 * generator steps prepare their entry and use that panel routine, while the storage step works on
 * its own screen and shares the lending alone. The energy step stands apart from that base, since
 * it lends nothing. Tools, settings and models are held by reference and must outlive the step.
 */
#pragma once

#include "economy/wallets/absolute_currency.h"
#include "tutorial/view/sub_steps/base_tutorial_sub_step.h"
#include "tutorial/view/sub_steps/lazy_screens.h"

class BoardView;
class CollectAnnouncer;
class EnergyRecoveryUIView;
class IChestSpeedUpModel;
class IEnergyModel;
class ISourceRefreshModel;
class IStorageInventoryModel;
class StorageInventoryUIView;

// Passed to the steps as one object and kept there by reference, so the bundle itself must live
// on, not just its two members.
struct PurchaseTools {
  PurchaseTools(CollectAnnouncer& announcer, const BoardView& boardView)
      : announcer(announcer), boardView(boardView) {}

  CollectAnnouncer& announcer;
  const BoardView& boardView;
};

// Teaches a purchase, which costs the player nothing: he is lent the price.
class PurchaseSubStep : public BoardSubStep {
 public:
  PurchaseSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                  const PurchaseTools& purchase)
      : BoardSubStep(settings, tools), purchase_(purchase) {}

 protected:
  // A gem flies from the button to the purse, also where the price is 0. Who leaves the lesson
  // without having bought keeps it.
  void Lend(const AbsoluteCurrency& price, const Object& button) const;
  // price is the sum lent, and the entry must already be known to exist. Ends at the click of the
  // panel's primary button.
  Routine BuyOnItemPanel(BoardEntryModel& entry, AbsoluteCurrency price);

  const PurchaseTools& purchase_;
};

// Needs no settings of its own, hence the inherited constructors. The price lent is the bubble's
// own cost.
class TutorialBuyBubbleSubStep final : public PurchaseSubStep {
 public:
  using PurchaseSubStep::PurchaseSubStep;

  Routine Execute() override;
};

// The chest must already be opening, because what is bought is the rest of its wait.
class TutorialBuyOpenChestSubStep final : public PurchaseSubStep {
 public:
  TutorialBuyOpenChestSubStep(const TutorialBuyOpenChestSubStepSettings& settings,
                              const SubStepTools& tools, const PurchaseTools& purchase,
                              IChestSpeedUpModel& speedUp)
      : PurchaseSubStep(settings, tools, purchase), settings_(settings), speedUp_(speedUp) {}

  Routine Execute() override;

 private:
  const TutorialBuyOpenChestSubStepSettings& settings_;
  // Not const: the cost override is written to it for the length of the step and then cleared.
  IChestSpeedUpModel& speedUp_;
};

class TutorialBuySourceRechargeSubStep final : public PurchaseSubStep {
 public:
  TutorialBuySourceRechargeSubStep(const TutorialBuySourceRechargeSubStepSettings& settings,
                                   const SubStepTools& tools, const PurchaseTools& purchase,
                                   ISourceRefreshModel& refills)
      : PurchaseSubStep(settings, tools, purchase), settings_(settings), refills_(refills) {}

  Routine Execute() override;

 private:
  // Returns null when no generator is empty and the selected entry cannot be refilled either.
  BoardEntryModel* FindGenerator() const;

  const TutorialBuySourceRechargeSubStepSettings& settings_;
  ISourceRefreshModel& refills_;
};

// Needs the storage screen open and a slot on sale; it does not open the screen itself.
class TutorialBuyStorageSpaceSubStep final : public PurchaseSubStep {
 public:
  TutorialBuyStorageSpaceSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                                 const PurchaseTools& purchase,
                                 const IStorageInventoryModel& storage,
                                 const ILazy<Ref<StorageInventoryUIView>>& screen)
      : PurchaseSubStep(settings, tools, purchase), storage_(storage), screen_(screen) {}

  Routine Execute() override;
  void FastForward() override;

 private:
  const IStorageInventoryModel& storage_;
  const ILazy<Ref<StorageInventoryUIView>>& screen_;
};

// This one is free instead, and does not make the next one dearer.
class TutorialBuyEnergyRefillSubStep final : public BaseTutorialSubStep {
 public:
  TutorialBuyEnergyRefillSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                                 IEnergyModel& energy,
                                 const ILazy<Ref<EnergyRecoveryUIView>>& screen)
      : BaseTutorialSubStep(settings, tools), energy_(energy), screen_(screen) {}

  Routine Execute() override;
  void FastForward() override;

 private:
  // Not const, as the step sets the cost override on it and resets the cost after the refill.
  IEnergyModel& energy_;
  const ILazy<Ref<EnergyRecoveryUIView>>& screen_;
};
