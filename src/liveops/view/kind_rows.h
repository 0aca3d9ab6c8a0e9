#pragma once

#include <memory>
#include <span>

#include "base/scope.h"
#include "liveops/live_ops_model.h"
#include "liveops/view/state.h"

// What the rows of view/kinds.cpp are made of.

// The screen of one kind of interaction, for the window of one event.
struct LiveOpsScreen {
  std::shared_ptr<LiveOpsInteractionController> interaction;
  std::shared_ptr<LiveOpsStartUIController> start;
};

struct LiveOpsScreenKind {
  bool (*isFor)(const BaseLiveOpsInteractionModel& interaction);
  // `window` is a scope of the event's window: it has a LiveOpsModel, an ILiveOpsRewardContainer,
  // and around it all screens of the map.
  LiveOpsScreen (*make)(BaseLiveOpsInteractionModel& interaction, Scope& window);
};

std::span<const LiveOpsScreenKind> LiveOpsScreenKinds();  // the table

// Constructors of controllers get their interaction by its type, LiveOpsModel and all that lies in
// the window's scope. A kind with a clock of its own names the start state that shows it.
template <class Interaction, class Controller, class Start = LiveOpsStartUIController>
constexpr LiveOpsScreenKind ScreenRow() {
  return {[](const BaseLiveOpsInteractionModel& interaction) {
            return dynamic_cast<const Interaction*>(&interaction) != nullptr;
          },
          [](BaseLiveOpsInteractionModel& interaction, Scope& window) -> LiveOpsScreen {
            const auto scope = std::make_shared<Scope>("live-op's screen", &window);
            scope->AddExisting(dynamic_cast<Interaction&>(interaction));
            scope->Add<Controller>();
            scope->Add<Start>();
            return {{scope, &scope->Get<Controller>()}, {scope, &scope->Get<Start>()}};
          }};
}
