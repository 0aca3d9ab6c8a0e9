/*
 * Declares the participation model that pays event points for ordinary play. Between Start and
 * Stop it is driven by callbacks registered under the event's uid; they work out an amount from
 * the settings and hand it to Earn. The callbacks hold this model's address, so Stop has to come
 * before its destruction.
 */
#pragma once

#include "items/extra_points.h"
#include "liveops/kinds/event_points/event_points_settings.h"
#include "liveops/kinds/merge_event/merge_event_visuals.h"
#include "liveops/live_op.h"
#include "toolkit/random.h"

class ILiveOpsGemPrices;

// Points for what the player does anyway: taps, orders, bubbles and sales.
class LiveOpsEventPointsParticipationModel : public BaseLiveOpsParticipationModel {
 public:
  LiveOpsEventPointsParticipationModel(const LiveOpsEventPointsParticipationSettings& settings,
                                       LiveOpsEventPointsParticipationData& data,
                                       const LiveOpsGeneralSettings& event,
                                       LiveOpsPointsWalletModel& points,
                                       ExtraPointCallbackProvider& actions,
                                       const ILiveOpsGemPrices& prices, IRandomProvider& random,
                                       const LiveOpsVisualsDatabase& looks)
      : settings_(settings),
        data_(data),
        visualsId_(event.visualsId),
        points_(points),
        actions_(actions),
        prices_(prices),
        random_(random),
        looks_(looks) {}

  void Start() override;
  // One call with the uid drops whichever subscriptions Start made, so it needn't know which
  // sources were configured.
  void Stop() override { actions_.Unsubscribe(data_.liveOpsUid); }
  AnalyticsParameters GetLiveOpsEndedAnalyticsParams() const override;

 private:
  using Data = LiveOpsEventPointsParticipationData;
  using Look = LiveOpsMergeEventVisualsDatabaseEntry;

  void HandleItemGenerated(const LiveOpsItemGenerationPointsSettings& source,
                           const BoardEntryModel& entry, const BoardItemModel& item);
  // None: it has no price in gems.
  std::optional<int> PointsForSale(const ItemPurchaseData& purchase) const;
  // Doesn't check that the item is in a bubble; the callers see to that where it matters.
  std::optional<int> PointsForBubble(const BoardItemModel& item) const;
  // Before the event's multiplier, unlike the two above, whose results already include it. Callers
  // apply Multiplied themselves.
  int PointsForOrder(const IOrderModel& order) const;
  // The last argument selects the statistic that grows along with the wallet.
  void Earn(int points, SourcePosition from, int Data::*total);
  int Multiplied(int64_t points) const;

  SaleInterpret Sales();
  // The callbacks keep a reference to the source, so it must belong to the settings and not be a
  // temporary.
  BubbleInterpret Bubbles(const LiveOpsBubbleAcquisitionPointsSettings& source);
  OrderInterpret Orders();
  BadgeSetup Badge(const LiveOpsCardBadge Look::*badge, bool isActive, std::string text = {}) const;

  const LiveOpsEventPointsParticipationSettings& settings_;
  Data& data_;
  const int visualsId_;
  LiveOpsPointsWalletModel& points_;
  ExtraPointCallbackProvider& actions_;
  const ILiveOpsGemPrices& prices_;
  IRandomProvider& random_;
  const LiveOpsVisualsDatabase& looks_;
  std::shared_ptr<const Look> look_;  // null: it has no badges
};
