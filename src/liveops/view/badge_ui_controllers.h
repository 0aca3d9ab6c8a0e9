#pragma once

#include "liveops/badges.h"
#include "liveops/view/badge_views.h"
#include "toolkit/lazy.h"

class LiveOpsModel;
class LiveOpsVisualsDatabase;
class TimeFormatter;

enum class LiveOpsBadgePlace {
  Map,
  Strip,    // of the orders, over the board
  Buttons,  // beside it
};

// What an event gives its badge to show.
class LiveOpsBadgeLook {
 public:
  LiveOpsBadgeLook(const LiveOpsModel& event, const LiveOpsVisualsDatabase& looks,
                   const TimeFormatter& times, LiveOpsBadgePlace place)
      : event_(event), looks_(looks), times_(times), place_(place) {}

  const std::string& Icon() const;
  const std::string& Background() const;
  bool IsAnnounced() const;  // and has not begun
  std::string Format(TimeSpan left) const;

 private:
  const LiveOpsModel& event_;
  const LiveOpsVisualsDatabase& looks_;
  const TimeFormatter& times_;
  const LiveOpsBadgePlace place_;
};

// Shows a badge of an event while its model says so. Which one an event has is said by the rows of
// kinds.cpp; constructors get the model by its type, a lazy view and a LiveOpsBadgeLook.
class BaseLiveOpsBadgeUIController : public Referable {
 public:
  virtual ~BaseLiveOpsBadgeUIController() = default;

  virtual void Initialize();
  void SetInteractable(bool isInteractable);
  void SetHidden(bool isHidden);  // makes way for another screen
  virtual void Leave();           // the event is over

  // Empty until the badge was first shown.
  const Ref<BaseLiveOpsBadgeUIView>& View() const { return view_; }

 protected:
  explicit BaseLiveOpsBadgeUIController(BaseLiveOpsBadgeModel& model) : model_(model) {}

  virtual BaseLiveOpsBadgeUIView& MakeView() = 0;     // once, with its look
  virtual void Listen(Subscriptions& listeners) = 0;  // and Refresh at each change
  virtual void SyncView() = 0;

  void Refresh();  // as soon as it is shown

 private:
  void ShowActiveState();

  BaseLiveOpsBadgeModel& model_;
  Ref<BaseLiveOpsBadgeUIView> view_;
  bool isHidden_ = false;
  bool isInteractable_ = true;
  Subscriptions listeners_;
  Subscription taps_;
};

// Counts down.
class LiveOpsTimedBadgeUIController : public BaseLiveOpsBadgeUIController {
 public:
  LiveOpsTimedBadgeUIController(LiveOpsTimedBadgeModel& model,
                                const ILazy<Ref<LiveOpsBadgeUIView>>& view,
                                const LiveOpsBadgeLook& look)
      : BaseLiveOpsBadgeUIController(model), model_(model), view_(view), look_(look) {}

 protected:
  BaseLiveOpsBadgeUIView& MakeView() override;
  void Listen(Subscriptions& listeners) override;
  void SyncView() override;
  virtual std::string Format(TimeSpan left) const { return look_.Format(left); }

 private:
  LiveOpsTimedBadgeModel& model_;
  const ILazy<Ref<LiveOpsBadgeUIView>>& view_;
  const LiveOpsBadgeLook& look_;
};

// With a mark while something waits for the player.
class LiveOpsNotificationBadgeUIController : public LiveOpsTimedBadgeUIController {
 public:
  LiveOpsNotificationBadgeUIController(LiveOpsNotificationBadgeModel& model,
                                       const ILazy<Ref<LiveOpsBadgeUIView>>& view,
                                       const LiveOpsBadgeLook& look)
      : LiveOpsTimedBadgeUIController(model, view, look),
        evaluator_(model.NotificationEvaluator()),
        view_(view) {}

 protected:
  void Listen(Subscriptions& listeners) override;
  void SyncView() override;

 private:
  const ILiveOpsNotificationEvaluator& evaluator_;
  const ILazy<Ref<LiveOpsBadgeUIView>>& view_;
};

// For events of half an hour: minutes and seconds.
class LiveOpsButtonUIController : public LiveOpsTimedBadgeUIController {
 public:
  LiveOpsButtonUIController(ILiveOpsButtonModel& model, const ILazy<Ref<LiveOpsBadgeUIView>>& view,
                            const LiveOpsBadgeLook& look)
      : LiveOpsTimedBadgeUIController(model, view, look) {}

  static std::string GetFormattedTime(TimeSpan left);  // 65:07

 protected:
  std::string Format(TimeSpan left) const override { return GetFormattedTime(left); }
};
