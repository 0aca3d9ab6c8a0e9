#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "board/board_visuals.h"

class ILocalizationProvider;
class SimpleRewardedTrackModel;
struct BoardEventWidgets;

// Lists a whole reward track in its popup, the last reward on top.
class RewardTrackPopupUIController {
 public:
  RewardTrackPopupUIController(const BoardEventWidgets& widgets, const ILocalizationProvider& texts)
      : widgets_(widgets), texts_(texts) {}

  void Enable(const SimpleRewardedTrackModel& track, const RewardTrackPopupVisuals& visuals);

 private:
  void Show(const SimpleRewardedTrackModel& track);

  const BoardEventWidgets& widgets_;
  const ILocalizationProvider& texts_;
  RewardTrackPopupVisuals visuals_;
  Subscription updates_;
};
