/*
 * Stands between the models and the panel view, and remembers the content last shown so that a
 * click finds its action. Enable subscribes and fills the panel; Disable drops the subscriptions
 * and shows the empty state. What the reference members point to has to outlive the controller.
 */
#pragma once

#include "board_screen/board_presenter.h"
#include "board_screen/panel/info_panel_content.h"
#include "economy/view/cost_button_controllers.h"

class BaseSourceItemModel;
class BoardItemInfoView;
class BoardItemModel;
class BoardView;
class BubbleItemModel;
class ChestModel;
class IBoardChangeNotifierModel;
class IBoardItemInfoModel;
class IEnergyModel;
class ISourceItemManagerModel;
class InfoPanelKinds;
class InfoPanelWords;
class ItemProgressionModel;
class OpenStorageInventoryModel;

// Keeps the panel on the selected item, and does what its buttons say.
class BoardItemInfoController : public BoardPresenter {
 public:
  BoardItemInfoController(const IBoardItemInfoModel& model, const IEnergyModel& energy,
                          const BoardView& board, const InfoPanelKinds& kinds,
                          const InfoPanelWords& words, ItemProgressionModel& itemPage,
                          const ISourceItemManagerModel& sources,
                          const IBoardChangeNotifierModel& changes,
                          const OpenStorageInventoryModel& storageButton, const IAdManager& ads,
                          const IConnectionVerifier& connection);

  void InitializeBoard() override;
  void Enable() override;
  void Disable() override;

 private:
  void ListenToButtons();
  void EvaluateSelectedItem();
  void Show(BoardItemModel* item);
  InfoPanelContent NothingSelected() const;
  void FollowRecharge(const BaseSourceItemModel& source);
  void FollowBubble(const BubbleItemModel& bubble);
  void FollowChest(const ChestModel& chest);

  const IBoardItemInfoModel& model_;
  const IEnergyModel& energy_;
  BoardItemInfoView& view_;
  const InfoPanelKinds& kinds_;
  const InfoPanelWords& words_;
  ItemProgressionModel& itemPage_;
  const ISourceItemManagerModel& sources_;
  const IBoardChangeNotifierModel& changes_;
  const OpenStorageInventoryModel& storageButton_;

  // Set by Show, and empty while nothing is selected.
  Ref<BoardItemModel> item_;
  // The click handlers read it at the time of the click, so a refresh changes what a button does
  // without a new subscription.
  InfoPanelContent content_;
  // Declared after view_, because both ad controllers are built with its buttons and members are
  // built in the order of declaration.
  AdButtonUIController primaryAd_;
  AdButtonUIController secondaryAd_;
  Subscription clock_;  // of what refills or pops
  // Lasts from Enable to Disable, while clock_ is replaced by each Show.
  Subscriptions subscriptions_;
};
