#pragma once

#include "ui/view/widgets/item_product_ui_view.h"

class ActiveBoardChangeNotifier;
class BoardItemDatabase;
struct GenericRewardSettings;

// Fills one tile with a reward.
class ItemProductController {
 public:
  ItemProductController(ItemProductUIView& view, const BoardItemDatabase& pictures,
                        const ActiveBoardChangeNotifier& boards)
      : view_(view), pictures_(pictures), boards_(boards) {}

  // What no tile can show is logged, and changes nothing.
  void SetupReward(const GenericRewardSettings& reward, bool isClaimed = false);
  void SetupClaimedStatus(bool isClaimed) { view_->SetClaimedStatus(isClaimed); }
  void Enable();
  void Disable();

  Event<int> OnInfoClick;  // with the id of the item

 private:
  std::string AmountOf(const GenericRewardSettings& reward) const;

  Ref<ItemProductUIView> view_;
  const BoardItemDatabase& pictures_;
  const ActiveBoardChangeNotifier& boards_;
  Subscription infoClicks_;
};
