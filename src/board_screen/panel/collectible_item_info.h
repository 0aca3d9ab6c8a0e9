#pragma once

#include "board_screen/panel/info_panel_words.h"

class IEventCollectibles;
class IInfiniteEnergyItemManagerModel;

// The panel for what is collected with a tap: it says what that brings.
class CollectibleItemInfo {
 public:
  CollectibleItemInfo(const InfoPanelWords& words, const IEventCollectibles& events,
                      const IInfiniteEnergyItemManagerModel& tea)
      : words_(words), events_(events), tea_(tea) {}

  InfoPanelContent Collectible(const BoardItemModel& item) const;

 private:
  std::string Describe(const BoardItemModel& item) const;  // empty: its name has to do
  std::string DescribeDashPoints(const BoardItemModel& item) const;
  std::string DescribeLiveOps(const BoardItemModel& item) const;
  std::string DescribeTea(const BoardItemModel& item) const;

  const InfoPanelWords& words_;
  const IEventCollectibles& events_;
  const IInfiniteEnergyItemManagerModel& tea_;
};
