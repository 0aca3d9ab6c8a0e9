#pragma once

#include "board_screen/panel/info_panel_content.h"

class BoardItemModel;
class OfferedItemInfo;
class SellableItemInfo;

// Decides as which kind of thing the panel tells of an item.
class InfoPanelKinds {
 public:
  InfoPanelKinds(SellableItemInfo& sellable, const OfferedItemInfo& offered)
      : sellable(sellable), offered(offered) {}

  InfoPanelContent Describe(BoardItemModel& item) const;

  SellableItemInfo& sellable;
  const OfferedItemInfo& offered;
};
