#pragma once

#include <vector>

#include "base/enum_names.h"
#include "base/event.h"
#include "base/ref.h"

class BoardEntryModel;

enum class EntryChangeType : int {
  Move,
  Push,
  Merge,
  MergeReward,
  Remove,
  Sell,
  UndoSale,
  MoveToInventory,
  RetrieveFromInventory,
  Collected,
  SourceGenerated,
  RetrieveFromRewardInventory,
  HiddenDiscovered,
  Unlocked,
  Other,
  BubbleExpired,
  BubblePurchased,
  AcceleratorStateChanged,
  AcceleratorDestroyed,
  BackpackAddItem,
  BackpackItemRetrieval,
  ScissorCut,
  Hack,
  AddedToRewardInventory,
  RegionUnlocked,
  MirrorEvolved,
  BoardScrolling,
};

template <>
struct EnumNames<EntryChangeType> {
  using enum EntryChangeType;
  static constexpr EnumName all[] = {{"Move", Move},
                                     {"Push", Push},
                                     {"Merge", Merge},
                                     {"MergeReward", MergeReward},
                                     {"Remove", Remove},
                                     {"Sell", Sell},
                                     {"UndoSale", UndoSale},
                                     {"MoveToInventory", MoveToInventory},
                                     {"RetrieveFromInventory", RetrieveFromInventory},
                                     {"Collected", Collected},
                                     {"SourceGenerated", SourceGenerated},
                                     {"RetrieveFromRewardInventory", RetrieveFromRewardInventory},
                                     {"HiddenDiscovered", HiddenDiscovered},
                                     {"Unlocked", Unlocked},
                                     {"Other", Other},
                                     {"BubbleExpired", BubbleExpired},
                                     {"BubblePurchased", BubblePurchased},
                                     {"AcceleratorStateChanged", AcceleratorStateChanged},
                                     {"AcceleratorDestroyed", AcceleratorDestroyed},
                                     {"BackpackAddItem", BackpackAddItem},
                                     {"BackpackItemRetrieval", BackpackItemRetrieval},
                                     {"ScissorCut", ScissorCut},
                                     {"Hack", Hack},
                                     {"AddedToRewardInventory", AddedToRewardInventory},
                                     {"RegionUnlocked", RegionUnlocked},
                                     {"MirrorEvolved", MirrorEvolved},
                                     {"BoardScrolling", BoardScrolling}};
};

struct EntryChangeData {
  Ref<BoardEntryModel> entry;  // empty when an earlier listener has loaded another board
  EntryChangeType changeType = {};
};

using EntryChanges = std::vector<EntryChangeData>;

// Tells the rest of the game what has happened on the board, one batch for each action. The index
// knows it already. What a listener changes in turn is told once the running batch is over.
class IBoardChangeNotifierModel {
 public:
  virtual ~IBoardChangeNotifierModel() = default;

  Event<EntryChanges> OnEntriesChanged;  // the main cells, then once more for the extra ones
  Event<> OnBoardUpdated;                // after each batch
};
