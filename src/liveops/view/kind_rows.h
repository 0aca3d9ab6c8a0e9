#pragma once

#include <memory>
#include <span>

#include "base/scope.h"
#include "liveops/live_ops_model.h"
#include "liveops/view/badge_ui_controllers.h"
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

// How a badge is shown. Of the rows for its place, the first that fits its model counts.
struct LiveOpsBadgeKind {
  LiveOpsBadgePlace place;
  const char* viewTemplate;
  bool (*isFor)(const BaseLiveOpsBadgeModel& badge);
  std::shared_ptr<BaseLiveOpsBadgeUIController> (*make)(const LiveOpsBadgeKind& kind,
                                                        BaseLiveOpsBadgeModel& badge,
                                                        Scope& window);
};

std::span<const LiveOpsBadgeKind> LiveOpsBadgeKinds();  // the table

Object& LiveOpsBadgeContainer(LiveOpsBadgePlace place, Scope& map);

template <class Badge, class Controller, class View = LiveOpsBadgeUIView>
constexpr LiveOpsBadgeKind BadgeRow(LiveOpsBadgePlace place, const char* viewTemplate) {
  return {place, viewTemplate,
          [](const BaseLiveOpsBadgeModel& badge) {
            return dynamic_cast<const Badge*>(&badge) != nullptr;
          },
          [](const LiveOpsBadgeKind& kind, BaseLiveOpsBadgeModel& badge,
             Scope& window) -> std::shared_ptr<BaseLiveOpsBadgeUIController> {
            const auto scope = std::make_shared<Scope>("live-op's badge", &window);
            scope->AddExisting(dynamic_cast<Badge&>(badge));
            AddLazyView<View>(*scope, kind.viewTemplate, [place = kind.place](Scope& own) {
              return Ref<Object>(LiveOpsBadgeContainer(place, own));
            });
            scope->Add<LiveOpsBadgeLook>().With(kind.place);
            scope->Add<Controller>();
            return {scope, &scope->Get<Controller>()};
          }};
}

// The badges of one event; null where it has none.
struct LiveOpsBadgeControllers {
  std::shared_ptr<BaseLiveOpsBadgeUIController> map;
  std::shared_ptr<BaseLiveOpsBadgeUIController> board;

  std::vector<BaseLiveOpsBadgeUIController*> All() const {
    std::vector<BaseLiveOpsBadgeUIController*> all;
    if (map) all.push_back(map.get());
    if (board) all.push_back(board.get());
    return all;
  }
};
