#pragma once

#include <string>

#include "base/event.h"
#include "base/ref.h"

class ILocalizationProvider;
class SimpleRewardedTrackModel;
struct BoardEventWidgets;

// Lists a whole reward track in its popup, the last reward on top.
class RewardTrackPopupUIController {
 public:
  RewardTrackPopupUIController(const BoardEventWidgets& widgets, const ILocalizationProvider& texts)
      : widgets_(widgets), texts_(texts) {}

  void Enable(const SimpleRewardedTrackModel& track, std::string visuals);

 private:
  void Show(const SimpleRewardedTrackModel& track);

  const BoardEventWidgets& widgets_;
  const ILocalizationProvider& texts_;
  std::string visuals_;
  Subscription updates_;
};
