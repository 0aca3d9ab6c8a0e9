/*
 * Binds every type of participation, progression and interaction, apart from Invalid, to the
 * classes that carry it out. The three constant tables are handed out as spans, and kind_rows.cpp
 * walks them twice over: to list the kinds that JSON can name, and to find the `make` function for
 * settings already read. A type added to an enum but not given a row here is therefore read as
 * invalid, and no model is made for it. Lookup takes the first row that fits, so the order matters
 * only if two rows could accept the same settings.
 */
#include "liveops/kind_rows.h"
#include "liveops/kinds/board_event/board_event_interaction.h"
#include "liveops/kinds/collection/collection_event_interaction.h"
#include "liveops/kinds/discovery_track/discovery_track.h"
#include "liveops/kinds/event_points/event_points_participation.h"
#include "liveops/kinds/half_hours/half_hour_interactions.h"
#include "liveops/kinds/merge_event/merge_event_interaction.h"
#include "liveops/kinds/order_rewards/order_reward_participation.h"
#include "liveops/kinds/race/race_interaction.h"
#include "liveops/kinds/race/rounds_progression.h"
#include "liveops/kinds/soft_currency/soft_currency_participation.h"
#include "liveops/kinds/timed_order/limited_time_order_interaction.h"
#include "liveops/kinds/vertical_dash/vertical_dash_interaction.h"
#include "liveops/reward_track.h"

// What live events are made of: a row for each kind. See docs/add-event.md.

static constexpr LiveOpsParticipationKind kParticipations[] = {
    ParticipationRow<LiveOpsSoftCurrencyParticipationSettings,
                     LiveOpsSoftCurrencyParticipationModel>(LiveOpsParticipationType::SoftCurrency),
    ParticipationRow<LiveOpsEventPointsParticipationSettings, LiveOpsEventPointsParticipationData,
                     LiveOpsEventPointsParticipationModel>(
        LiveOpsParticipationType::EventPointsSource),
    ParticipationRow<LiveOpsInjectedOrderRewardParticipationSettings,
                     LiveOpsInjectedOrderRewardParticipationModel>(
        LiveOpsParticipationType::InjectedOrderReward),
    ParticipationRow<LiveOpsLimitedTimeOrderParticipationSettings,
                     LiveOpsLimitedTimeOrderParticipationModel>(
        LiveOpsParticipationType::LimitedTimeOrder),
    ParticipationRow<LiveOpsNewBoardParticipationSettings, LiveOpsNewBoardParticipationData,
                     LiveOpsNewBoardParticipationModel>(LiveOpsParticipationType::NewBoard),
    ParticipationRow<LiveOpsInjectedDropsParticipationSettings,
                     LiveOpsInjectedDropsParticipationModel>(
        LiveOpsParticipationType::InjectedDrops),
};

// Each with its record in the save.
static constexpr LiveOpsProgressionKind kProgressions[] = {
    ProgressionRow<LiveOpsSimpleRewardTrackProgressionSettings,
                   LiveOpsSimpleRewardTrackProgressionData,
                   LiveOpsSimpleRewardTrackProgressionModel>(
        LiveOpsProgressionType::SimpleRewardTrack),
    ProgressionRow<LiveOpsLimitedTimeOrderProgressionSettings,
                   LiveOpsLimitedTimeOrderProgressionData, LiveOpsLimitedTimeOrderProgressionModel>(
        LiveOpsProgressionType::LimitedTimeOrder),
    ProgressionRow<LiveOpsDiscoveryRewardTrackProgressionSettings,
                   LiveOpsDiscoveryRewardTrackProgressionData,
                   LiveOpsDiscoveryRewardTrackProgressionModel>(
        LiveOpsProgressionType::DiscoveryRewardTrack),
    ProgressionRow<LiveOpsCardCollectionProgressionSettings, LiveOpsCardCollectionProgressionData,
                   LiveOpsCardCollectionProgressionModel>(LiveOpsProgressionType::CardCollection),
    ProgressionRow<LiveOpsClashCompetitionProgressionSettings,
                   LiveOpsClashCompetitionProgressionData, LiveOpsClashCompetitionProgressionModel>(
        LiveOpsProgressionType::ClashCompetition),
    ProgressionRow<LiveOpsRoundsProgressionSettings, LiveOpsRoundsProgressionData,
                   LiveOpsRoundsProgressionModel>(LiveOpsProgressionType::RoundsProgression),
    ProgressionRow<LiveOpsTimerProgressionSettings, LiveOpsTimerProgressionData,
                   LiveOpsTimerProgressionModel>(LiveOpsProgressionType::Timer),
};

// Each with its badges.
static constexpr LiveOpsInteractionKind kInteractions[] = {
    InteractionRow<LiveOpsMergeEventInteractionSettings, LiveOpsMergeEventInteractionModel>(
        LiveOpsInteractionType::MergeEvent, {.map = BadgeOf<LiveOpsTimedBadgeModel>}),
    InteractionRow<LiveOpsLimitedTimeOrderInteractionSettings,
                   LiveOpsLimitedTimeOrderInteractionModel>(
        LiveOpsInteractionType::LimitedTimeOrder,
        {.map = BadgeOf<LiveOpsLimitedTimeOrderBadgeModel>}),
    InteractionRow<LiveOpsBoardEventInteractionSettings, LiveOpsBoardEventInteractionModel>(
        LiveOpsInteractionType::BoardEvent,
        {.map = BadgeOf<LiveOpsBoardEventBadgeModel, LiveOpsBoardEventNotificationEvaluator>,
         .board = BadgeOf<LiveOpsBoardEventBadgeModel, LiveOpsBoardEventNotificationEvaluator>}),
    InteractionRow<LiveOpsCollectionEventInteractionSettings,
                   LiveOpsCollectionEventInteractionModel>(
        LiveOpsInteractionType::CollectionEvent,
        {.map = BadgeOf<LiveOpsCollectionEventBadgeModel>}),
    InteractionRow<LiveOpsZidezadeClashInteractionSettings, LiveOpsZidezadeClashInteractionModel>(
        LiveOpsInteractionType::ZidezadeClash,
        {.map = BadgeOf<LiveOpsNotificationBadgeModel, LiveOpsZidezadeClashNotificationEvaluator>,
         .board =
             BadgeOf<LiveOpsNotificationBadgeModel, LiveOpsZidezadeClashNotificationEvaluator>}),
    InteractionRow<LiveOpsVerticalDashInteractionSettings, LiveOpsVerticalDashInteractionModel>(
        LiveOpsInteractionType::VerticalDash,
        {.map =
             BadgeOf<LiveOpsNotificationBadgeModel, LiveOpsPointsProgressionNotificationEvaluator>,
         .board = BadgeOf<LiveOpsPointsProgressionBadgeModel,
                          LiveOpsPointsProgressionNotificationEvaluator>}),
    InteractionRow<LiveOpsChestRushInteractionSettings, LiveOpsChestRushInteractionModel>(
        LiveOpsInteractionType::ChestRush, {.board = BadgeOf<LiveOpsButtonModel>}),
    InteractionRow<LiveOpsEnergyManiaInteractionSettings, LiveOpsEnergyManiaInteractionModel>(
        LiveOpsInteractionType::EnergyMania, {.board = BadgeOf<LiveOpsButtonModel>}),
};

// Two of the six rows, EventPointsSource and NewBoard, name a record type between settings and
// model; those two are the only participation records the save can hold. The other four empty the
// participation slot when their model is made. Changing an event from NewBoard to SoftCurrency
// thus discards the board's record, and changing it back starts a new one. The span views a static
// constant table, so it stays valid for the whole run and can be used even while other statics are
// being initialized.
std::span<const LiveOpsParticipationKind> LiveOpsParticipationKinds() { return kParticipations; }
// All seven rows have a record, since the base model keeps its completion flag there. For
// SimpleRewardTrack with an empty slot, a new LiveOpsSimpleRewardTrackProgressionData is made and
// given the event's ids; the next time it is found and reused. If the slot holds a
// LiveOpsTimerProgressionData instead, that is logged and replaced, and its progress is lost. The
// same rows serve progressions nested in another one, through LiveOpsProgressionMaker, so a new
// row becomes available there too.
std::span<const LiveOpsProgressionKind> LiveOpsProgressionKinds() { return kProgressions; }
// The badges a row leaves out stay null and are not made. MergeEvent, LimitedTimeOrder and
// CollectionEvent have one on the map only, ChestRush and EnergyMania on the board only, and the
// other three in both places. Where both are given, each is made in its own scope with its own
// evaluator, so the two share no evaluator state, even when they name the same class. VerticalDash
// pairs one evaluator class with two different badge classes.
std::span<const LiveOpsInteractionKind> LiveOpsInteractionKinds() { return kInteractions; }
