/*
 * Declares the controller behind the open book, which keeps the pages of rewards and the mission
 * cards in step with the event model. The constructor only binds references, so everything passed
 * in must outlive the controller. Its own state is the view handle, the page and card handles, two
 * coroutines and the subscriptions. The private Sync methods are split by what they refresh: the
 * whole view, pages, missions or timers.
 */
#pragma once

#include <vector>

#include "base/coroutine_runner.h"
#include "events/almanac/almanac_model.h"
#include "events/almanac/view/mission_cards.h"
#include "toolkit/lazy.h"

class CollectAnnouncer;
class FullscreenRaycastBlocker;
class IItemEarnedModel;
class ISoundEffectsModel;
class ItemProgressionModel;
class Object;
class RewardSprites;
class ZidezadePassEmptyMissionCardUIView;
class ZidezadePassEventIconBoxUIView;
class ZidezadePassEventPointsEntryUIView;
class ZidezadePassEventRewardTrackUIView;
struct SeasonWords;

// The open book: its pages from the bottom up, and the tasks that fill them.
class ZidezadePassEventRewardTrackUIController {
 public:
  ZidezadePassEventRewardTrackUIController(
      ZidezadePassEventModel& model, const ILazy<Ref<ZidezadePassEventRewardTrackUIView>>& view,
      const MissionCardWriter& cards, const RewardSprites& pictures, ItemProgressionModel& itemPage,
      CollectAnnouncer& announcer, FullscreenRaycastBlocker& blocker, ISoundEffectsModel& sounds,
      IItemEarnedModel& bought, const SeasonWords& words)
      : model_(model),
        lazyView_(view),
        cards_(cards),
        pictures_(pictures),
        itemPage_(itemPage),
        announcer_(announcer),
        blocker_(blocker),
        sounds_(sounds),
        bought_(bought),
        words_(words) {}

  void Initialize();

  bool IsViewActive() const;
  // Derived from the coroutine itself, so there is no flag to reset when scrolling ends or is cut
  // short.
  bool IsScrolling() const { return scrolling_.IsRunning(); }
  void ShowFirstPage();
  Object& CurrentPointsEntry() const;  // where medals fly to; only while it is open

 private:
  struct Page {
    Ref<ZidezadePassEventIconBoxUIView> common;
    Ref<ZidezadePassEventPointsEntryUIView> points;
    Ref<ZidezadePassEventIconBoxUIView> premium;
  };

  void Enable();
  void SetupView();
  void SyncView();
  void SyncPages(bool showsNewOnes);
  void AddPage();
  void SyncPage(size_t index, const TrackEventData& track);
  TrackEventData SeenTrack() const;
  void SyncMissions();
  void AddMissionCard();
  void SyncMissionCard(const ZidezadePassMissionInstance& mission,
                       ZidezadePassMissionCardUIView& card) const;
  void SyncTimers();
  void AwaitHardback();
  void ShowHardback();
  void Collect(EventRewardClaimType side, size_t index);
  void Close();
  int CurrentPage() const;  // the highest that is reached, or the first
  Vec2 PositionOf(int page) const;

  // These are static and take the controller as a parameter. A coroutine keeps a reference
  // parameter as a reference, so the controller must stay alive for as long as one of them can
  // still run.
  static Routine ShowCurrent(ZidezadePassEventRewardTrackUIController& self);
  static Routine ShowAll(ZidezadePassEventRewardTrackUIController& self);
  static Routine CallAttention(ZidezadePassEventRewardTrackUIController& self);

  ZidezadePassEventModel& model_;
  const ILazy<Ref<ZidezadePassEventRewardTrackUIView>>& lazyView_;
  const MissionCardWriter& cards_;
  const RewardSprites& pictures_;
  ItemProgressionModel& itemPage_;
  CollectAnnouncer& announcer_;
  FullscreenRaycastBlocker& blocker_;
  ISoundEffectsModel& sounds_;
  IItemEarnedModel& bought_;
  const SeasonWords& words_;

  // The controller's own handle, apart from lazyView_, which only refers to a provider owned
  // elsewhere.
  Ref<ZidezadePassEventRewardTrackUIView> view_;
  std::vector<Page> pages_;  // the first page comes first
  std::vector<Ref<ZidezadePassMissionCardUIView>> missionCards_;
  Ref<ZidezadePassEmptyMissionCardUIView> emptyCard_;
  // Members are destroyed in reverse order, so the subscriptions and both coroutines go before the
  // views and cards declared above them. Keep them below.
  UniqueCoroutine scrolling_;
  UniqueCoroutine attention_;
  Subscription hardbackSeen_;
  Subscriptions subscriptions_;
};
