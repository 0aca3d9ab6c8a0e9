/*
 * Converts taps, flash sales, popped bubbles and completed orders into event points. Start
 * subscribes a callback for each source that the settings contain, and the Sales, Bubbles and
 * Orders bundles serve both the badge that announces points and the action that pays them. Amounts
 * pass through Multiplied, and Earn adds them to the statistic of their source before they reach
 * the wallet.
 */
#include "liveops/kinds/event_points/event_points_participation.h"

#include <algorithm>

#include "base/log.h"
#include "board/cells/board_entry_model.h"
#include "board/cells/board_item_model.h"
#include "items/generators/manual_source_item_model.h"
#include "liveops/kinds/event_points/gem_prices.h"
#include "orders/order_model.h"
#include "shop/sales/item_purchase_data.h"
#include "toolkit/saturating_sum.h"

static Vec3 PlaceOnScreen(const BoardEntryModel& entry) {
  const Vec2 place = entry.WorldPosition();
  return {place.x, place.y, 0};
}

void LiveOpsEventPointsParticipationModel::Start() {
  // May be null, in which case badges carry text but no picture of their own.
  look_ = looks_.GetVisuals<Look>(visualsId_);

  const int uid = data_.liveOpsUid;
  // The callback keeps this pointer, which leads into the settings list. That list must not change
  // while the event is subscribed.
  if (const auto* taps = settings_.TryGetPointSettings<LiveOpsItemGenerationPointsSettings>()) {
    actions_.SubscribeItemGeneration(
        uid, {[this, taps](const BoardEntryModel& source, const BoardItemModel& item) {
          HandleItemGenerated(*taps, source, item);
        }});
  }
  // Only the presence matters here. PointsForSale looks the entry up again and dereferences it
  // unchecked, which holds because its callbacks are subscribed only when the entry exists. Orders
  // follow the same pattern.
  if (settings_.TryGetPointSettings<LiveOpsFlashSalePointsSettings>()) {
    actions_.SubscribeSale(uid, Sales());
  }
  if (const auto* bubbles =
          settings_.TryGetPointSettings<LiveOpsBubbleAcquisitionPointsSettings>()) {
    actions_.SubscribeBubblePop(uid, Bubbles(*bubbles));
  }
  if (settings_.TryGetPointSettings<LiveOpsOrderCompletionPointsSettings>()) {
    actions_.SubscribeOrderCompletion(uid, Orders());
  }
}

AnalyticsParameters LiveOpsEventPointsParticipationModel::GetLiveOpsEndedAnalyticsParams() const {
  return {{"total_item_generation_points", data_.itemGenerationTotalPoints},
          {"total_order_completed_points", data_.orderCompletionEventPoints},
          {"total_bubble_purchase_points", data_.bubbleAcquisitionTotalPoints},
          {"total_item_purchase_points", data_.flashSalePurchaseEventPoints}};
}

void LiveOpsEventPointsParticipationModel::HandleItemGenerated(
    const LiveOpsItemGenerationPointsSettings& source, const BoardEntryModel& entry,
    const BoardItemModel& item) {
  // The rate is a threshold for the random draw: at 0.25, a draw of 0.1 pays and a draw of 0.25
  // doesn't. At a rate of 0, no draw from zero upwards pays.
  if (random_.Value() >= source.dropRatePerTap) return;
  // The null test below covers a place without an item as well as an item that is no such
  // generator.
  const auto* generator = entry.HasItem() ? entry.Item()->Part<ManualSourceItemModel>() : nullptr;
  if (!generator || !generator->SpendsEnergy()) return;
  // Widened before multiplying, so that large settings don't overflow an int. Three points for an
  // item of level 2 make 6, and an event multiplier of 1.5 makes that 9.
  Earn(Multiplied(int64_t{source.pointsPerItemGenerated} * item.Level()), PlaceOnScreen(entry),
       &Data::itemGenerationTotalPoints);
}

std::optional<int> LiveOpsEventPointsParticipationModel::PointsForSale(
    const ItemPurchaseData& purchase) const {
  // A missing price and a price of zero both end as none, so such a sale gets neither badge nor
  // points.
  const int price = prices_.PriceOfSale(purchase).value_or(0);
  if (price == 0) return {};
  const auto& source = *settings_.TryGetPointSettings<LiveOpsFlashSalePointsSettings>();
  // A price of 9 with a source multiplier of 2 gives 18, and an event multiplier of 1.5 gives 27.
  return Multiplied(int64_t{price} * source.pointsMultiplier);
}

SaleInterpret LiveOpsEventPointsParticipationModel::Sales() {
  return {.getId = [this] { return visualsId_; },
          .cardItemBadgeSetup =
              [this](const ItemPurchaseData& purchase) {
                const auto points = PointsForSale(purchase);
                if (!points) return BadgeSetup();
                // The cost type decides only whether the badge is active; the text shows the
                // points either way.
                return Badge(&Look::flashSaleBadge, purchase.costType == DynamicCostType::Currency,
                             std::to_string(*points));
              },
          .onPurchaseItem =
              [this](const ItemPurchaseData& purchase, Vec3 from) {
                const auto points = PointsForSale(purchase);
                if (points) Earn(*points, from, &Data::flashSalePurchaseEventPoints);
              }};
}

std::optional<int> LiveOpsEventPointsParticipationModel::PointsForBubble(
    const BoardItemModel& item) const {
  const auto price = prices_.PriceOfItem(item.Id());
  if (!price) return {};
  const auto& source = *settings_.TryGetPointSettings<LiveOpsBubbleAcquisitionPointsSettings>();
  return Multiplied(int64_t{*price} * source.pointsMultiplier);
}

BubbleInterpret LiveOpsEventPointsParticipationModel::Bubbles(
    const LiveOpsBubbleAcquisitionPointsSettings& source) {
  return {.cardItemBadgeSetup =
              [this](const BoardItemModel& item) {
                const auto points = item.IsBubble() ? PointsForBubble(item) : std::nullopt;
                if (!points) return BadgeSetup();
                return Badge(&Look::infoPanelBadge, true, std::to_string(*points));
              },
          .itemBadgeSetup =
              [this, &source](const BoardItemModel& item) {
                // The listed levels govern just this badge. The info panel and the payment below
                // don't look at them, so a priced bubble of another level still pays.
                const bool isListed =
                    std::ranges::count(source.bubbleLevels, item.Level(),
                                       &LiveOpsBubbleLevelsSettings::bubbleItemLevel) > 0;
                if (!item.IsBubble() || !isListed) return BadgeSetup();
                return Badge(&Look::bubbleBadge, true);
              },
          .onBubblePop =
              [this](const BoardEntryModel& entry, const BoardItemModel& item) {
                const auto points = PointsForBubble(item);
                if (!points) return;
                Earn(*points, PlaceOnScreen(entry), &Data::bubbleAcquisitionTotalPoints);
              }};
}

int LiveOpsEventPointsParticipationModel::PointsForOrder(const IOrderModel& order) const {
  const std::optional<int> price = order.Data().price;
  int points = 0;
  if (!price) return points;
  const auto& source = *settings_.TryGetPointSettings<LiveOpsOrderCompletionPointsSettings>();
  for (const LiveOpsOrderCompletionPointSettings& each : source.pointSettings) {
    // There is no early exit, so a later match replaces an earlier one. With thresholds 0, 100 and
    // 50 worth 5, 10 and 7, a price of 120 passes all three and ends at 7.
    if (each.scThreshold <= *price) points = each.points;
  }
  return points;
}

OrderInterpret LiveOpsEventPointsParticipationModel::Orders() {
  return {.cardItemBadgeSetup =
              [this](const IOrderModel& order) {
                // An order worth nothing still gets a badge, inactive and with the text "+0".
                const int points = Multiplied(PointsForOrder(order));
                return Badge(&Look::orderBadge, points > 0, fmt::format("+{}", points));
              },
          .onCompleteOrder =
              [this](const IOrderModel& order) {
                const int points = PointsForOrder(order);
                // Leaves before Earn, so an order worth nothing doesn't count as engagement with
                // the event.
                if (points == 0) return;
                Earn(Multiplied(points), Vec3(), &Data::orderCompletionEventPoints);
              }};
}

// The member pointer picks one badge of the look, which lets one method serve sales, bubbles, the
// info panel and orders. When the look is missing or that badge names no view, the setup keeps its
// text and active flag but has no picture.
BadgeSetup LiveOpsEventPointsParticipationModel::Badge(const LiveOpsCardBadge Look::*badge,
                                                       bool isActive, std::string text) const {
  BadgeSetup setup = {visualsId_, std::move(text), isActive};
  if (look_ && !((*look_).*badge).view.empty()) {
    const LiveOpsCardBadge& own = (*look_).*badge;
    setup.badge = {AdditionalBadgeType::MergeEvent, own.view, own.icon};
  }
  return setup;
}

int LiveOpsEventPointsParticipationModel::Multiplied(int64_t points) const {
  // The product is a float, which holds whole numbers exactly only up to 16,777,216; larger
  // amounts may be rounded.
  return ToLiveOpsPoints(static_cast<float>(points) * settings_.pointsMultiplier);
}

// The total comes first: these points may end the event, and its report tells all of them.
void LiveOpsEventPointsParticipationModel::Earn(int points, SourcePosition from, int Data::*total) {
  if (settings_.pointsMultiplier <= 0) {
    LogWarning(
        "Tried to earn points for event but the points multiplier is equal or less than zero!");
  }
  OnEventEngaged.Raise();
  // Stops at the limit of the type instead of wrapping round to a negative total.
  data_.*total = SaturatingSum(data_.*total, points);
  points_.Earn(points, from);
}
