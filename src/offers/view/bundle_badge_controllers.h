/*
 * Declares the controllers of the bundle badges: a common one for view, time and nodding, one that
 * adds the report of a tap, and the owner that builds and initializes them all.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/coroutine_runner.h"
#include "offers/view/bundle_offer_views.h"

class BundleBadgeModel;
class BundleBadges;
class OpenIAPCyclicalBundleBadgeModel;
class IAnalyticsManager;
class PersistentUIView;
class Templates;
class TimeFormatter;

// One badge. It nods from the next time on that it comes.
class OpenIAPBundleBadgeController : public BaseHUDButtonController {
 public:
  OpenIAPBundleBadgeController(BundleBadgeModel& badge, Templates& templates, Object& column,
                               const TimeFormatter& times, ICoroutineRunner& runner);
  ~OpenIAPBundleBadgeController() override;  // the column outlives the map

  void Initialize() override;

 private:
  // Static and given the view by value, so that the coroutine never reaches through a controller
  // that may be gone.
  static Routine Nod(Ref<OpenIAPBundleBadgeUIView> view);
  void SyncTime();

  BundleBadgeModel& badge_;
  Templates& templates_;
  Object& column_;
  const TimeFormatter& times_;
  // Empty until Initialize.
  Ref<OpenIAPBundleBadgeUIView> view_;
  UniqueCoroutine nods_;
  // Declared last and so destroyed first, before the coroutine and the view that its callbacks
  // use.
  Subscriptions subscriptions_;
};

// An offer's. A tap on it is reported.
class OpenIAPCyclicalBundleBadgeController : public OpenIAPBundleBadgeController {
 public:
  OpenIAPCyclicalBundleBadgeController(OpenIAPCyclicalBundleBadgeModel& badge, Templates& templates,
                                       Object& column, const TimeFormatter& times,
                                       ICoroutineRunner& runner, IAnalyticsManager& analytics);

 protected:
  void OnClickHandler() override;

 private:
  // The same object as the base's badge_, kept under its own type to reach Offer().
  const OpenIAPCyclicalBundleBadgeModel& offerBadge_;
  IAnalyticsManager& analytics_;
};

class BundleBadgesController {
 public:
  BundleBadgesController(const BundleBadges& badges, Templates& templates, PersistentUIView& ui,
                         const TimeFormatter& times, ICoroutineRunner& runner,
                         IAnalyticsManager& analytics);

  // Creates the views; the constructor makes only the controllers.
  void Initialize();

 private:
  std::vector<std::unique_ptr<OpenIAPBundleBadgeController>> controllers_;
};
