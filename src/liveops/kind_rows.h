/*
 * Templates that turn a set of types into a table row, and the row types themselves. A row pairs
 * the JSON description of a kind with a `make` function that casts the settings to their real
 * type, prepares the saved record if there is one, and builds the model in a small scope under the
 * event's. Participation and progression must be made before the interaction, which may look for
 * them as partners; badges come last, in scopes under the interaction's. The returned pointers
 * keep their own small scope alive, but not its parent.
 */
#pragma once

#include <concepts>
#include <optional>
#include <span>
#include <type_traits>

#include "base/log.h"
#include "base/scope.h"
#include "liveops/badges.h"
#include "liveops/live_op.h"

// What the rows of kinds.cpp are made of, and what an event makes of them.

// Costs one event at most: reported, and the game goes on.
template <class... A>
void LogLiveOpsFault(fmt::format_string<A...> text, A&&... arguments) {
  // Only written at exception level, nothing is thrown; callers go on to return null, false or a
  // fresh record.
  WriteLog({LogLevel::Exception, fmt::format(text, std::forward<A>(arguments)...), {}});
}

struct LiveOpsParticipationKind {
  using Model = BaseLiveOpsParticipationModel;

  JsonKind settings;
  std::optional<JsonKind> record;
  // A plain function pointer, so the lambdas in the rows must stay without captures.
  std::shared_ptr<Model> (*make)(const BaseLiveOpsParticipationSettings&, LiveOpsParticipationSlot&,
                                 const LiveOpsData&, Scope& event);
};

struct LiveOpsProgressionKind {
  using Model = BaseLiveOpsProgressionModel;

  JsonKind settings;
  JsonKind record;
  std::shared_ptr<Model> (*make)(const BaseLiveOpsProgressionSettings&, LiveOpsProgressionSlot&,
                                 const LiveOpsData&, Scope& event);
};

// The three models of one event, and its badges where it has any.
struct LiveOpsKindModels {
  // Members are destroyed in reverse order, so keep this one: the badges go before the interaction
  // whose scope they were made under, and the interaction goes before the progression it refers
  // to.
  std::shared_ptr<BaseLiveOpsParticipationModel> participation;
  std::shared_ptr<BaseLiveOpsProgressionModel> progression;
  std::shared_ptr<BaseLiveOpsInteractionModel> interaction;
  std::shared_ptr<BaseLiveOpsBadgeModel> mapBadge;
  std::shared_ptr<BaseLiveOpsBadgeModel> boardBadge;

  // Quoted when an interaction refuses its partner, unless that partner type has its own
  // `kPartnerName`.
  std::string participationType;  // for messages
  std::string progressionType;
};

using MakeLiveOpsBadge = std::shared_ptr<BaseLiveOpsBadgeModel> (*)(Scope& interaction);
// A null entry means no badge in that place.
struct LiveOpsBadges {
  MakeLiveOpsBadge map = nullptr;
  MakeLiveOpsBadge board = nullptr;
};

struct LiveOpsInteractionKind {
  JsonKind settings;
  bool (*make)(const BaseLiveOpsInteractionSettings&, LiveOpsKindModels&, const LiveOpsBadges&,
               Scope& event);
  LiveOpsBadges badges;
};

// The tables.
std::span<const LiveOpsParticipationKind> LiveOpsParticipationKinds();
std::span<const LiveOpsProgressionKind> LiveOpsProgressionKinds();
std::span<const LiveOpsInteractionKind> LiveOpsInteractionKinds();

// Made in the event's scope, with their records in `data`. Null or false, and logged, when there is
// no such kind, or when it refuses the others.
std::shared_ptr<BaseLiveOpsParticipationModel> TryMakeLiveOpsParticipation(
    const LiveOpsParticipationSettings& settings, LiveOpsData& data, Scope& event);
// `slot` need not be the one in `data`: a nested progression keeps its record in a slot of its
// own.
std::shared_ptr<BaseLiveOpsProgressionModel> TryMakeLiveOpsProgression(
    const LiveOpsProgressionSettings& settings, LiveOpsProgressionSlot& slot,
    const LiveOpsData& data, Scope& event);
bool TryMakeLiveOpsInteraction(const LiveOpsInteractionSettings& settings,
                               LiveOpsKindModels& models, Scope& event);

namespace live_ops_rows {

// The first argument is an empty tag that only lets the compiler deduce the list of parts.
template <class... Part>
void AddParts(LiveOpsParts<Part...>, Scope& own) {
  (own.Add<Part>(), ...);
}

// A small scope in which the model finds its own arguments, and around it the event's.
template <class Model, class... Own>
std::shared_ptr<Model> MakeIn(Scope& event, const Own&... own) {
  // The parent is given by plain address, so the event's scope must outlive the model.
  const auto scope = std::make_shared<Scope>("live-op's kind", &event);
  (scope->AddExisting(const_cast<Own&>(own)), ...);
  // Parts are added ahead of the model, whose constructor may ask for them.
  if constexpr (requires { typename Model::Parts; }) AddParts(typename Model::Parts(), *scope);
  scope->Add<Model>();
  // Shares ownership of the scope while pointing at the model: the last copy to go releases the
  // scope and all that was made in it.
  return {scope, &scope->Get<Model>()};
}

template <class Data, class Slot>
Data& RecordIn(Slot& slot, const LiveOpsData& event, std::string_view model) {
  // A saved record of the right type is returned untouched, so progress survives a restart. An
  // empty slot gets a new record silently; one holding another type is logged first and then
  // overwritten.
  if (auto* saved = slot.template As<Data>()) return *saved;
  if (slot) {
    LogLiveOpsFault(
        "Wrong data type passed on the creation of {} Instance. Creating new data, that may reset "
        "any previous progress.",
        model);
  }
  slot = Data();
  slot->liveOpsUid = event.liveOpsId;
  // Progression records have this field; the participation base has not, and for it the branch is
  // dropped at compile time.
  if constexpr (requires { slot->liveOpsTemplateId; }) {
    slot->liveOpsTemplateId = event.templateId;
  }
  return *slot.template As<Data>();
}

template <class Partner>
bool AddPartner(Scope& own, const LiveOpsKindModels& models, std::string_view interaction) {
  // The partner's base class decides which of the two models is tried.
  constexpr bool isProgression = std::derived_from<Partner, BaseLiveOpsProgressionModel>;
  Partner* partner = nullptr;
  if constexpr (isProgression) {
    partner = dynamic_cast<Partner*>(models.progression.get());
  } else {
    partner = dynamic_cast<Partner*>(models.participation.get());
  }
  // A model that was never made is refused like one of the wrong type, since casting null gives
  // null. A match is added as `Partner`, the type by which the constructor asks for it.
  if (partner) {
    own.AddExisting(*partner);
    return true;
  }
  std::string found = isProgression ? models.progressionType : models.participationType;
  if constexpr (requires { Partner::kPartnerName; }) {
    found = fmt::format("other than {}", Partner::kPartnerName);
  }
  LogLiveOpsFault("LiveOps with {} type {} is not compatible with Interaction of type {}.",
                  isProgression ? "Progression" : "Participation", found, interaction);
  return false;
}

template <class... Partner>
bool AddPartners(LiveOpsPartners<Partner...>, Scope& own, const LiveOpsKindModels& models,
                 std::string_view interaction) {
  // Stops at the first refusal, so only one is logged; an empty list is accepted.
  return (AddPartner<Partner>(own, models, interaction) && ...);
}

}  // namespace live_ops_rows

// A participation that keeps nothing, and one with a record in the save.
template <class Settings, class Model>
constexpr LiveOpsParticipationKind ParticipationRow(LiveOpsParticipationType type) {
  return {JsonKind::Of<BaseLiveOpsParticipationSettings, Settings>(type), std::nullopt,
          [](const BaseLiveOpsParticipationSettings& settings, LiveOpsParticipationSlot& slot,
             const LiveOpsData&, Scope& event) -> std::shared_ptr<BaseLiveOpsParticipationModel> {
            // Drops any record an earlier kind left here, since this one has none to read it.
            slot = {};
            return live_ops_rows::MakeIn<Model>(event, static_cast<const Settings&>(settings));
          }};
}
// Told from the two-type form by the number of template arguments: the record type stands between
// settings and model.
template <class Settings, class Data, class Model>
constexpr LiveOpsParticipationKind ParticipationRow(LiveOpsParticipationType type) {
  return {
      JsonKind::Of<BaseLiveOpsParticipationSettings, Settings>(type),
      JsonKind::Of<ILiveOpsParticipationData, Data>(NameOf<Data>()),
      [](const BaseLiveOpsParticipationSettings& settings, LiveOpsParticipationSlot& slot,
         const LiveOpsData& data, Scope& event) -> std::shared_ptr<BaseLiveOpsParticipationModel> {
        return live_ops_rows::MakeIn<Model>(
            event, static_cast<const Settings&>(settings),
            live_ops_rows::RecordIn<Data>(slot, data, NameOf<Model>()));
      }};
}

template <class Settings, class Data, class Model>
constexpr LiveOpsProgressionKind ProgressionRow(LiveOpsProgressionType type) {
  return {
      JsonKind::Of<BaseLiveOpsProgressionSettings, Settings>(type),
      JsonKind::Of<ILiveOpsProgressionData, Data>(NameOf<Data>()),
      [](const BaseLiveOpsProgressionSettings& settings, LiveOpsProgressionSlot& slot,
         const LiveOpsData& data, Scope& event) -> std::shared_ptr<BaseLiveOpsProgressionModel> {
        const auto& own = static_cast<const Settings&>(settings);
        // Asked before the record is touched, so a refusal leaves the slot as it was. Nothing is
        // logged here.
        if constexpr (requires { Model::CanBeMadeOf(own); }) {
          if (!Model::CanBeMadeOf(own)) return nullptr;
        }
        return live_ops_rows::MakeIn<Model>(
            event, own, live_ops_rows::RecordIn<Data>(slot, data, NameOf<Model>()));
      }};
}

// A badge finds its interaction by that one's type, and the interaction's partners. One with a mark
// names the evaluator that says when it is shown.
template <class Badge, class Evaluator = void>
std::shared_ptr<BaseLiveOpsBadgeModel> BadgeOf(Scope& interaction) {
  // Its parent is the interaction's scope, so that one must outlive the badge.
  const auto scope = std::make_shared<Scope>("live-op's badge", &interaction);
  if constexpr (!std::is_void_v<Evaluator>) {
    // Also offered under the interface, so a badge can ask for it without knowing the class.
    scope->Add<Evaluator>().template As<ILiveOpsNotificationEvaluator>();
  }
  scope->Add<Badge>();
  return {scope, &scope->Get<Badge>()};
}

template <class Settings, class Model>
constexpr LiveOpsInteractionKind InteractionRow(LiveOpsInteractionType type,
                                                LiveOpsBadges badges = {}) {
  return {JsonKind::Of<BaseLiveOpsInteractionSettings, Settings>(type),
          [](const BaseLiveOpsInteractionSettings& settings, LiveOpsKindModels& models,
             const LiveOpsBadges& badges, Scope& event) {
            const auto scope = std::make_shared<Scope>("live-op's kind", &event);
            if constexpr (requires { typename Model::Partners; }) {
              // Partners are checked before anything is stored: on refusal the small scope is
              // discarded and `models` stays unchanged.
              if (!live_ops_rows::AddPartners(typename Model::Partners(), *scope, models,
                                              settings.type)) {
                return false;
              }
            }
            scope->AddExisting(const_cast<Settings&>(static_cast<const Settings&>(settings)));
            // Comes after partners and settings, which its constructor may ask for. Unlike in
            // `MakeIn`, `Parts` are not looked at here.
            scope->Add<Model>();
            models.interaction = {scope, &scope->Get<Model>()};
            // Needs the interaction in place, because a badge is made under its scope.
            if (badges.map) models.mapBadge = badges.map(*scope);
            if (badges.board) models.boardBadge = badges.board(*scope);
            return true;
          },
          badges};
}
