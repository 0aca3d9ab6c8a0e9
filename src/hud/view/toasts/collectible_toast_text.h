#pragma once

#include <string>
#include <string_view>

class IEventCollectibles;
class IInfiniteEnergyItemManagerModel;
class ILocalizationProvider;
class TimeFormatter;
struct BoardItemSettings;
struct GenericRewardSettings;

// Says in a few signs what collecting an item gives.
class CollectibleToastText {
 public:
  CollectibleToastText(const ILocalizationProvider& texts, const TimeFormatter& times,
                       const IEventCollectibles& event, const IInfiniteEnergyItemManagerModel& tea)
      : texts_(texts), times_(times), event_(event), tea_(tea) {}

  // Empty for what is no collectible. Throws for a collectible that gives nothing.
  std::string Of(const BoardItemSettings& item) const;

 private:
  std::string OfReward(const GenericRewardSettings& reward, int itemId) const;
  std::string WithPicture(const std::string& amount, std::string_view picture) const;

  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  const IEventCollectibles& event_;
  const IInfiniteEnergyItemManagerModel& tea_;
};
