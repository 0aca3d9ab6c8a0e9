#include "liveops/collection/collection_event_interaction.h"
#include "liveops/event_points/event_points_participation.h"
#include "liveops/kind_rows.h"
#include "liveops/merge_event/merge_event_interaction.h"
#include "liveops/order_rewards/order_reward_participation.h"
#include "liveops/race/race_interaction.h"
#include "liveops/race/rounds_progression.h"
#include "liveops/reward_track.h"
#include "liveops/soft_currency/soft_currency_participation.h"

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
};

// Each with its record in the save.
static constexpr LiveOpsProgressionKind kProgressions[] = {
    ProgressionRow<LiveOpsSimpleRewardTrackProgressionSettings,
                   LiveOpsSimpleRewardTrackProgressionData,
                   LiveOpsSimpleRewardTrackProgressionModel>(
        LiveOpsProgressionType::SimpleRewardTrack),
    ProgressionRow<LiveOpsCardCollectionProgressionSettings, LiveOpsCardCollectionProgressionData,
                   LiveOpsCardCollectionProgressionModel>(LiveOpsProgressionType::CardCollection),
    ProgressionRow<LiveOpsClashCompetitionProgressionSettings,
                   LiveOpsClashCompetitionProgressionData, LiveOpsClashCompetitionProgressionModel>(
        LiveOpsProgressionType::ClashCompetition),
    ProgressionRow<LiveOpsRoundsProgressionSettings, LiveOpsRoundsProgressionData,
                   LiveOpsRoundsProgressionModel>(LiveOpsProgressionType::RoundsProgression),
};

// Each with its badges.
static constexpr LiveOpsInteractionKind kInteractions[] = {
    InteractionRow<LiveOpsMergeEventInteractionSettings, LiveOpsMergeEventInteractionModel>(
        LiveOpsInteractionType::MergeEvent, {.map = BadgeOf<LiveOpsTimedBadgeModel>}),
    InteractionRow<LiveOpsCollectionEventInteractionSettings,
                   LiveOpsCollectionEventInteractionModel>(
        LiveOpsInteractionType::CollectionEvent,
        {.map = BadgeOf<LiveOpsCollectionEventBadgeModel>}),
    InteractionRow<LiveOpsZidezadeClashInteractionSettings, LiveOpsZidezadeClashInteractionModel>(
        LiveOpsInteractionType::ZidezadeClash,
        {.map = BadgeOf<LiveOpsNotificationBadgeModel, LiveOpsZidezadeClashNotificationEvaluator>,
         .board =
             BadgeOf<LiveOpsNotificationBadgeModel, LiveOpsZidezadeClashNotificationEvaluator>}),
};

std::span<const LiveOpsParticipationKind> LiveOpsParticipationKinds() { return kParticipations; }
std::span<const LiveOpsProgressionKind> LiveOpsProgressionKinds() { return kProgressions; }
std::span<const LiveOpsInteractionKind> LiveOpsInteractionKinds() { return kInteractions; }
