/*
 * Registers the sorting of players into groups: its settings with the services, the tags with the
 * session, and the evaluator anew with a map.
 */
#include "analytics/categorization/player_categorization_evaluator.h"
#include "analytics/categorization/player_categorization_model.h"
#include "base/feature.h"
#include "base/starts.h"
#include "config/add_settings.h"
#include "persistence/game_session_data.h"

static void InstallTags(Scope& session) {
  // Offers the part of the save that the model takes in its constructor and changes as time
  // passes.
  session.AddExisting(*session.Get<GameSessionData>().playerCategorizationBehaviourData);
  session.Add<PlayerCategorizationModel>().As<IPlayerCategorizationModel>();
  session.Get<Starts>().Add<IPlayerCategorizationModel>();
}

Feature CategorizationDoor() {
  return {.services = AddSettings<RemoteUserCategorizationSettings>,
          .session = InstallTags,
          .mapModels = [](Scope& map) { map.Add<PlayerCategorizationEvaluator>(); }};
}
