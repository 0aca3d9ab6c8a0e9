/*
 * Turns the state of one EncyclopediaModel into two displays: a popup list with its rewards and a
 * small badge on an event's board. The manager keeps a section for each family and a flat list of
 * entries that name their section by index, with separate steps for building the list and for
 * bringing it up to date. The badge is a board presenter, so it is set up through InitializeBoard.
 */
#pragma once

#include <list>
#include <memory>
#include <vector>

#include "base/coroutine_runner.h"
#include "board_screen/board_presenter.h"
#include "board_screen/encyclopedia/encyclopedia_views.h"
#include "hud/view/item_product_controller.h"
#include "items/encyclopedia/encyclopedia_model.h"
#include "toolkit/lazy.h"

class BoardVisualsProvider;
class CollectAnnouncer;
class ILocalizationProvider;
class MultipleEarnedItemController;
class Templates;
struct BoardEventWidgets;

// The list on its clipboard.
class EncyclopediaManagerController {
 public:
  EncyclopediaManagerController(EncyclopediaModel& model,
                                const ILazy<Ref<EncyclopediaUIView>>& view,
                                const BoardVisualsProvider& visuals,
                                const BoardItemDatabase& pictures,
                                const ActiveBoardChangeNotifier& boards,
                                MultipleEarnedItemController& earnedItems,
                                CollectAnnouncer& announcer, const ILocalizationProvider& texts,
                                Templates& templates, ICoroutineRunner& runner);

  void Initialize();
  void Enable();

 private:
  using Tiles = std::vector<std::unique_ptr<ItemProductController>>;

  struct Entry {
    int section;
    int itemId;
    std::string rewardSprite;
    Ref<EncyclopediaItemEntryUIView> view;
    Subscription click;
    // Last in the struct, so it is destroyed first, while the view and the click subscription
    // still exist.
    std::unique_ptr<UniqueCoroutine> animation;
  };
  struct Section {
    Ref<EncyclopediaFamilyEntryUIView> view;
    Tiles rewards;
  };

  void Build();  // anew for each list
  void BuildSection(int index);
  void AddEntry(int section, const EncyclopediaEntrySettings& settings, Object& row);
  // The returned tiles own their controllers, so dropping the result destroys them at once. The
  // list for made is optional.
  Tiles AddRewards(const EncyclopediaModel::Rewards& rewards, Object& parent,
                   std::vector<Ref<Object>>* made = nullptr);
  void SyncView();
  void SyncEntry(Entry& entry);
  void HandleRewardClaimed(int itemId, const EncyclopediaModel::Rewards& rewards);
  // Static, with self and entry by reference: the suspended coroutine keeps the references and no
  // copies, so both must outlive it.
  static Routine PlayClaim(EncyclopediaManagerController& self, Entry& entry);

  EncyclopediaModel& model_;
  const ILazy<Ref<EncyclopediaUIView>>& lazyView_;
  const BoardVisualsProvider& visuals_;
  const BoardItemDatabase& pictures_;
  const ActiveBoardChangeNotifier& boards_;
  MultipleEarnedItemController& earnedItems_;
  CollectAnnouncer& announcer_;
  const ILocalizationProvider& texts_;
  Templates& templates_;
  ICoroutineRunner& runner_;

  Ref<EncyclopediaUIView> view_;
  bool isBuilt_ = false;  // for the list that the model has
  std::vector<Section> sections_;
  std::vector<Ref<Object>> finalRewards_;
  // A vector would move its elements when it grows and leave the Entry& of a running PlayClaim
  // dangling.
  std::list<Entry> entries_;  // they stay where they are
  Subscriptions subscriptions_;
};

// The badge on the board of an event: how much is found, and whether a reward waits.
class EncyclopediaBadgeUIController : public BoardPresenter {
 public:
  EncyclopediaBadgeUIController(EncyclopediaModel& model, const IItemDiscoveryTracker& discovery,
                                const BoardVisualsProvider& visuals,
                                const BoardEventWidgets& widgets);

  void InitializeBoard() override;

 private:
  void SyncView();

  EncyclopediaModel& model_;
  const IItemDiscoveryTracker& discovery_;
  const BoardVisualsProvider& visuals_;
  const BoardEventWidgets& widgets_;
  Ref<EncyclopediaBadgeUIView> view_;
  // Apart from subscriptions_, so that it can be replaced without dropping the others.
  Subscription click_;
  Subscriptions subscriptions_;
};
