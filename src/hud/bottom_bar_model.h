#pragma once

#include <vector>

#include "hud/open_shop_model.h"
#include "hud/restoration_selection_ui_model.h"
#include "ui/hud_button_model.h"

class IFeatureUnlockModel;
class ITutorialStepStateProvider;

enum class BottomBarChangeOrigin { Board, Quest };

// Which buttons the bottom bar shows, on the map and on the board. It lives as long as the game
// session; so do the models of its buttons, which can also be asked for by themselves.
class IBottomBarModel : public IInteractable {
 public:
  virtual OpenQuestsModel& OpenQuests() const = 0;
  virtual OpenStorageInventoryModel& OpenStorageInventory() const = 0;
  virtual OpenShopModel& OpenShop() const = 0;
  virtual OpenBoardModel& OpenBoard() const = 0;
  virtual RestorationSelectionUIModel& RestorationSelection() const = 0;

  virtual void Initialize() = 0;
  virtual void SetBoardOpenState() = 0;
  virtual void SetBoardClosedState() = 0;
  virtual void SetBoardButtonActive(bool isActive) = 0;  // until the open board is closed
  virtual void SetQuestDetailsState(bool isOpen) = 0;
  virtual void SetButtonsInteractableDynamic(
      bool isInteractable, const std::vector<const BaseHUDButtonModel*>& leftOut) = 0;

  // Of the board: whether it is open. Of the quests: whether the buttons are back.
  Event<BottomBarChangeOrigin, bool> OnBottomBarStateChanged;
};

class BottomBarModel : public IBottomBarModel {
 public:
  BottomBarModel(OpenQuestsModel& quests, OpenStorageInventoryModel& storage, OpenShopModel& shop,
                 OpenBoardModel& board, RestorationSelectionUIModel& looks);

  OpenQuestsModel& OpenQuests() const override { return quests_; }
  OpenStorageInventoryModel& OpenStorageInventory() const override { return storage_; }
  OpenShopModel& OpenShop() const override { return shop_; }
  OpenBoardModel& OpenBoard() const override { return board_; }
  RestorationSelectionUIModel& RestorationSelection() const override { return looks_; }

  bool IsInteractable() const override { return isInteractable_; }
  void SetInteractable(bool isInteractable) override;

  void Initialize() override;
  void SetBoardOpenState() override { ApplyBoardState(true); }
  void SetBoardClosedState() override;
  void SetBoardButtonActive(bool isActive) override;
  void SetQuestDetailsState(bool isOpen) override;
  void SetButtonsInteractableDynamic(
      bool isInteractable, const std::vector<const BaseHUDButtonModel*>& leftOut) override;

  // Each map brings its own.
  void UpdateRewardInventory(BaseHUDButtonModel& rewardInventory);
  void UpdateFeatureUnlock(const IFeatureUnlockModel& unlocks);
  void UpdateTutorialModel(const ITutorialStepStateProvider& lessons);

 private:
  void ApplyBoardState(bool isBoardOpen);
  void ApplyAgain();
  bool KnowsStorage() const;
  bool IsStorageEnabled() const;
  bool IsShopEnabled() const;

  OpenQuestsModel& quests_;
  OpenStorageInventoryModel& storage_;
  OpenShopModel& shop_;
  OpenBoardModel& board_;
  RestorationSelectionUIModel& looks_;
  Ref<BaseHUDButtonModel> rewardInventory_;
  Ref<const IFeatureUnlockModel> featureUnlock_;
  Ref<const ITutorialStepStateProvider> lessons_;
  bool isInteractable_ = true;
  bool isBoardOpen_ = false;
  bool leadsToMap_ = true;  // from the open board
  Subscription unlockChanges_;
  Subscription finishedLessons_;
};
