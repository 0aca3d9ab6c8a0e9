#include "liveops/kind_rows.h"
#include "liveops/reward_track.h"
#include "liveops/soft_currency/soft_currency_participation.h"

// What live events are made of: a row for each kind. See docs/add-event.md.

static constexpr LiveOpsParticipationKind kParticipations[] = {
    ParticipationRow<LiveOpsSoftCurrencyParticipationSettings,
                     LiveOpsSoftCurrencyParticipationModel>(LiveOpsParticipationType::SoftCurrency),
};

// Each with its record in the save.
static constexpr LiveOpsProgressionKind kProgressions[] = {
    ProgressionRow<LiveOpsSimpleRewardTrackProgressionSettings,
                   LiveOpsSimpleRewardTrackProgressionData,
                   LiveOpsSimpleRewardTrackProgressionModel>(
        LiveOpsProgressionType::SimpleRewardTrack),
};

// Each with its badges.
static constexpr std::array<LiveOpsInteractionKind, 0> kInteractions = {};

std::span<const LiveOpsParticipationKind> LiveOpsParticipationKinds() { return kParticipations; }
std::span<const LiveOpsProgressionKind> LiveOpsProgressionKinds() { return kProgressions; }
std::span<const LiveOpsInteractionKind> LiveOpsInteractionKinds() { return kInteractions; }
