/*
 * Two constant tables say which classes show a live event. The factory reads them through the two
 * accessors at the end: it walks the screen rows with an interaction model, and the badge rows
 * with a badge model and a place. In both it takes the first row that accepts the model, so the
 * order of rows decides whenever a model fits more than one. A model without a fitting row makes
 * the factory throw, so a new kind of interaction or badge has to be entered here as well.
 */
#include "liveops/kinds/board_event/view/board_event_screen.h"
#include "liveops/kinds/collection/view/collection_screen.h"
#include "liveops/kinds/half_hours/view/half_hour_screens.h"
#include "liveops/kinds/merge_event/view/merge_event_screen.h"
#include "liveops/kinds/race/view/race_screen.h"
#include "liveops/kinds/timed_order/timed_order_screen.h"
#include "liveops/kinds/vertical_dash/view/vertical_dash_screen.h"
#include "liveops/view/kind_rows.h"
#include "liveops/view/points_progression_badge.h"

// What live events show: a row for each kind of interaction that has a screen.

static constexpr LiveOpsScreenKind kScreens[] = {
    ScreenRow<LiveOpsMergeEventInteractionModel, LiveOpsMergeEventInteractionController>(),
    ScreenRow<LiveOpsLimitedTimeOrderInteractionModel,
              LiveOpsLimitedTimeOrderInteractionController>(),
    ScreenRow<LiveOpsBoardEventInteractionModel, LiveOpsBoardEventInteractionController>(),
    ScreenRow<LiveOpsCollectionEventInteractionModel,
              LiveOpsCollectionEventInteractionController>(),
    ScreenRow<LiveOpsZidezadeClashInteractionModel, LiveOpsZidezadeClashInteractionController>(),
    ScreenRow<LiveOpsVerticalDashInteractionModel, LiveOpsVerticalDashInteractionController>(),
    ScreenRow<LiveOpsChestRushInteractionModel, LiveOpsChestRushInteractionController,
              LiveOpsHalfHourStartUIController>(),
    ScreenRow<LiveOpsEnergyManiaInteractionModel, LiveOpsEnergyManiaInteractionController,
              LiveOpsHalfHourStartUIController>(),
};

// And for each look of a badge; the most special first.
static constexpr LiveOpsBadgeKind kBadges[] = {
    BadgeRow<LiveOpsNotificationBadgeModel, LiveOpsNotificationBadgeUIController>(
        LiveOpsBadgePlace::Map, "LiveOps/DefaultLiveOpsNotificationBadgeUIView"),
    BadgeRow<LiveOpsTimedBadgeModel, LiveOpsTimedBadgeUIController>(
        LiveOpsBadgePlace::Map, "LiveOps/DefaultLiveOpsBadgeUIView"),

    BadgeRow<ILiveOpsPointsProgressionBadgeModel,
             AlternativeLiveOpsPointsProgressionBadgeUIController,
             AlternativeLiveOpsPointsProgressionBadgeUIView>(
        LiveOpsBadgePlace::Strip, "LiveOps/AlternativeLiveOpsPointsProgressionBadgeUIView"),
    BadgeRow<ILiveOpsButtonModel, LiveOpsButtonUIController>(LiveOpsBadgePlace::Buttons,
                                                             "LiveOps/LiveOpsButtonUIView"),
    BadgeRow<LiveOpsNotificationBadgeModel, LiveOpsNotificationBadgeUIController>(
        LiveOpsBadgePlace::Strip, "LiveOps/AlternativeLiveOpsNotificationBadgeUIView"),
    BadgeRow<LiveOpsTimedBadgeModel, LiveOpsTimedBadgeUIController>(
        LiveOpsBadgePlace::Strip, "LiveOps/AlternativeLiveOpsBadgeUIView"),
};

// The span looks into an array with static storage, so callers may keep it for the whole run.
std::span<const LiveOpsScreenKind> LiveOpsScreenKinds() { return kScreens; }
// Rows for the strip and for the buttons compete with each other, since the factory only tells the
// map from the rest. A board badge that is both a button model and a timed badge model gets the
// button, because that row stands higher.
std::span<const LiveOpsBadgeKind> LiveOpsBadgeKinds() { return kBadges; }
