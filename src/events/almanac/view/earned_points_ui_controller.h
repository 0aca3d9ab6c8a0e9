/*
 * Holds the whole state of being shown in one coroutine, walk_, so that IsShown only asks whether
 * it is running. The static routines receive the controller as self and take the missions and both
 * point counts as arguments. The models, the card writer and the texts are kept by reference, so
 * all of them must outlive the controller.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "events/almanac/almanac_model.h"
#include "toolkit/lazy.h"

class ILocalizationProvider;
class MissionCardWriter;
class PersistentUIView;
class ZidezadePassEarnedPointsUIView;
class ZidezadePassMedalItemMoveModel;

// What the days since the last visit have brought, over the open book: tasks, points, and a page
// that is full. A tap leads from one to the next.
class ZidezadePassEarnedPointsUIController {
 public:
  ZidezadePassEarnedPointsUIController(ZidezadePassEventModel& model,
                                       const ILazy<Ref<ZidezadePassEarnedPointsUIView>>& view,
                                       const MissionCardWriter& cards,
                                       ZidezadePassMedalItemMoveModel& medals,
                                       const PersistentUIView& ui,
                                       const ILocalizationProvider& texts, ICoroutineRunner& runner)
      : model_(model),
        lazyView_(view),
        cards_(cards),
        medals_(medals),
        ui_(ui),
        texts_(texts),
        walk_(runner) {}

  void Initialize();
  bool IsShown() const { return walk_.IsRunning(); }

 private:
  using Missions = ZidezadePassEventModel::Missions;

  void Enable(const Missions& missions, int orderPoints, int missionPoints);
  void Disable();
  void ShowMissions(const Missions& missions);
  void ShowPoints(int orderPoints, int missionPoints);
  std::string RemarkOn(int orderPoints, int missionPoints) const;
  // Missions comes by value, so the coroutine frame keeps its own across every wait, whatever
  // becomes of the caller's. The controller comes as a plain reference and must outlive the walk.
  static Routine Walk(ZidezadePassEarnedPointsUIController& self, Missions missions,
                      int orderPoints, int missionPoints);
  static Routine WaitForTap(ZidezadePassEarnedPointsUIController& self);

  ZidezadePassEventModel& model_;
  // A reference to the holder and not a copy of it: a temporary passed to the constructor would
  // leave it dangling.
  const ILazy<Ref<ZidezadePassEarnedPointsUIView>>& lazyView_;
  const MissionCardWriter& cards_;
  ZidezadePassMedalItemMoveModel& medals_;
  const PersistentUIView& ui_;
  const ILocalizationProvider& texts_;
  Ref<ZidezadePassEarnedPointsUIView> view_;
  bool wasTapped_ = false;
  // Members go in reverse order, so walk_ is destroyed while view_ and wasTapped_ still exist.
  UniqueCoroutine walk_;
  Subscriptions subscriptions_;
};
