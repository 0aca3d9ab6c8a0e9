/*
 * Connects the measuring of frame rates to session and map. The model belongs to the session, so
 * its averages carry over from one map to the next, while each map adds the steps that report the
 * board and the object that starts and stops the sampling.
 */
#include "base/feature.h"
#include "base/starts.h"
#include "board/board_steps.h"
#include "devtools/vitals/game_vitals_manager_model.h"
#include "toolkit/clocks.h"

namespace {

// Between two maps nothing is measured.
class PlayedMapVitals {
 public:
  explicit PlayedMapVitals(GameVitalsManagerModel& vitals) : vitals_(vitals) {}
  // Runs when the map's scope is destroyed; the session still holds the model then.
  ~PlayedMapVitals() { vitals_.Stop(); }
  void Initialize() { vitals_.HandleMapStarted(); }

 private:
  GameVitalsManagerModel& vitals_;
};

void InstallVitals(Scope& session) {
  session.Add<UnscaledTimeProvider>().As<IUnscaledTimeProvider>();
  session.Add<GameVitalsManagerModel>();
}

void InstallMapVitals(Scope& models) {
  using Vitals = GameVitalsManagerModel;
  auto& steps = models.Get<BoardSteps>();
  // Opening and closing the board only decides which average the next samples go to.
  steps.Add<Vitals>(BoardStage::Open,
                    [](Vitals& vitals, const BoardVisit&) { vitals.SetBoardState(true); });
  steps.Add<Vitals>(BoardStage::Close,
                    [](Vitals& vitals, const BoardVisit&) { vitals.SetBoardState(false); });
  models.Add<PlayedMapVitals>();
  models.Get<Starts>().Add<Late<Vitals>>(
      [](Scope& map) { map.Get<PlayedMapVitals>().Initialize(); });
}

}  // namespace

Feature VitalsDoor() { return {.session = InstallVitals, .mapModels = InstallMapVitals}; }
