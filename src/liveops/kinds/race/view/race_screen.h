/*
 * Declares the controllers that tie the models of a race to its views: one for the whole window,
 * and one for a single competitor's lane. The window controller owns the lane controllers and the
 * RaceLook they share, from which they get avatars, names, medals and texts. Its state is of the
 * same enum that the view's SetState takes, so one value stands for one page: the running race,
 * the player's placement, the podium or the ended contest. The finish and the flight of rewards
 * are routines that run over time, with their handles kept as members.
 */
#pragma once

#include "liveops/kinds/race/race_interaction.h"
#include "liveops/kinds/race/view/race_views.h"
#include "liveops/view/rows.h"
#include "ui/ui_hold.h"

class CollectAnnouncer;
class FullscreenRaycastBlocker;
class LiveOpsRewardPictures;
class LiveOpsVisualsDatabase;
class LocalizationProvider;
class OpenBoardModel;
class PersistentUIView;
struct LiveOpsPlacementsDatabase;

// What everybody on the screen of a race is drawn from.
struct RaceLook {
  RaceLook(const LiveOpsZidezadeClashInteractionModel& event, const LiveOpsAvatarDatabase& avatars,
           const LiveOpsPlacementsDatabase& medals, const LocalizationProvider& texts)
      : event(event), avatars(avatars), medals(medals), texts(texts) {}

  const LiveOpsAvatarDatabaseEntry& AvatarOf(const LiveOpsCompetitorModel& competitor) const;
  std::string NameOf(const LiveOpsCompetitorModel& competitor) const;
  // The number alone when the term has no place for it, or several.
  std::string TextWith(const std::string& term, const std::string& number) const;
  std::string TextWith(const std::string& term, int points) const;

  // These are references, not copies: what they refer to must outlive the look and each controller
  // that draws from it.
  const LiveOpsZidezadeClashInteractionModel& event;
  const LiveOpsAvatarDatabase& avatars;
  const LiveOpsPlacementsDatabase& medals;
  const LocalizationProvider& texts;
};

// One barrow on its lane. It moves while the player looks, and catches up when he comes back.
class LiveOpsCompetitorController {
 public:
  LiveOpsCompetitorController(LiveOpsCompetitorModel& competitor, LiveOpsCompetitorView& view,
                              const RaceLook& look, ILiveOpsRewardContainer& rewards,
                              bool isUpdatingPoints);

  void SetIsUpdatingPoints(bool isUpdating);
  void ShowArrival();  // nothing for one who is still on his way, or too late for the podium
  // Plays the rest clip and puts the bar back to its in-progress fill, for the player as for a
  // rival, so that nothing of an arrival stays on the view.
  void Reset() { view_->CallResetTweens(); }

 private:
  bool IsOnPodium() const;
  void SyncPoints(bool animates);
  void SyncPlacement();
  void FollowPlacement();
  const std::vector<GenericRewardSettings>& Prizes() const;

  const Ref<LiveOpsCompetitorModel> competitor_;
  const Ref<LiveOpsCompetitorView> view_;
  const RaceLook& look_;
  ILiveOpsRewardContainer& rewards_;
  bool isUpdatingPoints_;
  Subscriptions subscriptions_;
};

class LiveOpsZidezadeClashInteractionController
    : public LiveOpsInteractionControllerWith<LiveOpsZidezadeClashInteractionUIView> {
 public:
  LiveOpsZidezadeClashInteractionController(
      LiveOpsZidezadeClashInteractionModel& event, const LiveOpsVisualsDatabase& looks,
      const LiveOpsAvatarDatabase& avatars, const LiveOpsPlacementsDatabase& medals,
      const LiveOpsRewardPictures& pictures, ILiveOpsRewardContainer& balloon,
      OpenBoardModel& board, CollectAnnouncer& announcer, FullscreenRaycastBlocker& blocker,
      const PersistentUIView& ui, const LocalizationProvider& texts, const TimeFormatter& times,
      ICoroutineRunner& runner);

  void SetupView(const LiveOpsVisualsDatabaseEntry& look, BaseLiveOpsUIState* view) override;
  void SyncView() override;
  void HandleOpenAnimationFinished() override;
  void HandleClose() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnEnableState() override;

 private:
  using State = LiveOpsZidezadeClashInteractionUIState;

  void ChangeState(State state);
  void SyncState();
  void SyncTitle();
  void ShowTime();
  void SyncInProgress();
  void MoveBars(bool areMoving);
  void SyncPlacement();
  void SyncPodium();
  void SyncContestEnded();

  void FinishRace();
  // Being static, it reaches the controller through a reference, so the controller must still be
  // alive whenever the routine resumes.
  static Routine ShowFinish(LiveOpsZidezadeClashInteractionController& self);
  void Claim();
  // The rewards come by value: the routine has its own copy, which stays valid while it waits,
  // whatever becomes of the caller's.
  static Routine LetFly(LiveOpsZidezadeClashInteractionController& self, LiveOpsRewards rewards);
  void GoToBoard();
  std::string Translate(const std::string& term) const;

  LiveOpsZidezadeClashInteractionModel& event_;
  LiveOpsContestProgressionModel& contest_;
  const LiveOpsVisualsDatabase& looks_;
  const LiveOpsRewardPictures& pictures_;
  ILiveOpsRewardContainer& balloon_;
  OpenBoardModel& board_;
  CollectAnnouncer& announcer_;
  FullscreenRaycastBlocker& blocker_;
  const Ref<Object> center_;
  const LocalizationProvider& texts_;
  const TimeFormatter& times_;
  // The lane controllers hold a reference to this. It has to stay above competitors_, because
  // members are destroyed in reverse order and the lanes must go first.
  const RaceLook look_;

  // Invalid is none of the four pages, so the window begins in a state that differs from each one
  // it can show.
  State state_ = State::Invalid;
  OwnScreen<LiveOpsClashNewRoundUIView> newRound_;
  // Held by pointer, so that a controller keeps its address when the vector grows.
  std::vector<std::unique_ptr<LiveOpsCompetitorController>> competitors_;
  bool areBarsMoving_ = true;  // not from the closing of the window to its next opening
  UIHold fingers_;
  UniqueCoroutine finish_;
  UniqueCoroutine flights_;
  // As the last member it is destroyed first, while the lanes and coroutines above still exist.
  Subscriptions listeners_;
};
