#pragma once

#include "liveops/kinds/collection/album.h"
#include "liveops/live_op.h"

class RewardInventoryModel;

// Pays out by an album: opens the envelopes that the player takes from the reward box. It never
// completes by itself, also when the album is full; the date ends it.
class LiveOpsCardCollectionProgressionModel : public BaseLiveOpsProgressionModel {
 public:
  LiveOpsCardCollectionProgressionModel(const LiveOpsCardCollectionProgressionSettings& settings,
                                        LiveOpsCardCollectionProgressionData& data,
                                        const LiveOpsScheduleModel& schedule,
                                        RewardInventoryModel& rewardBox, IRandomProvider& random,
                                        IRewardManagerModel& rewards, IAnalyticsManager& analytics)
      : BaseLiveOpsProgressionModel(data),
        settings_(settings),
        data_(data.collectionData),
        schedule_(schedule),
        rewardBox_(rewardBox),
        album_(settings, data, random, rewards, analytics) {}

  CollectionAlbumModel& Album() { return album_; }

  void Start() override;
  void Stop() override;
  void ForceComplete() override;
  AnalyticsParameters GetLiveOpsEndedAnalyticsParams() const override;

  Event<int, std::vector<ReceivedCard>> OnPackOpened;  // after the payments that it has brought

 private:
  void OpenPack(int packId);

  const LiveOpsCardCollectionProgressionSettings& settings_;
  const CardCollectionData& data_;
  const LiveOpsScheduleModel& schedule_;
  RewardInventoryModel& rewardBox_;
  CollectionAlbumModel album_;
  Subscriptions subscriptions_;
};
