#include "app/stand_ins.h"

#include "base/scope.h"
#include "devtools/game_vitals.h"

namespace {

struct NoVitals : IGameVitalsManagerModel {
  int AverageBoardClosedFps() const override { return 0; }
  int AverageBoardOpenFps() const override { return 0; }
  float ReservedMemoryInMb() const override { return 0; }
  float AllocatedMemoryInMb() const override { return 0; }
};

}  // namespace

void InstallStandIns(Scope& application) {
  application.AddStandIn<NoVitals, IGameVitalsManagerModel>();
}
