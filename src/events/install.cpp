/*
 * Installs what the kinds of events share: the badge template, the history from the save, the
 * clock, the services and the manager, and what badge controllers need.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "events/event_history_data.h"
#include "events/event_manager_model.h"
#include "events/view/event_badge_ui.h"
#include "persistence/game_session_data.h"
#include "platform/engine/scene/templates.h"

Feature EventsDoor() {
  return {.application =
              [](Scope& application) {
                application.Get<Templates>().Register<EventBadgeUIView>("EventBadgeUIView");
              },
          .mapModels =
              [](Scope& map) {
                map.AddExisting(*map.Get<GameSessionData>().eventHistoryData);
                map.Add<EventTimeProcessorModel>();
                map.Add<EventServices>();
                // The feature of a single event may have added the kinds before this one, and what
                // it registered there must be kept.
                if (!map.Has<EventKinds>()) map.Add<EventKinds>();
                map.Add<EventManagerModel>().WithExisting(map);
                map.Get<Starts>().Add<EventManagerModel>();
              },
          .mapUiControllers = [](Scope& map) { map.Add<EventBadgeUIServices>(); }};
}
