/*
 * Declares the settings and the model of an event with its own board, together with the badge and
 * the mark on it. A click on the badge goes to the model, which asks for a change of board. The
 * evaluator listens to the board's participation model by itself and does not know the interaction
 * model. All of them hold references to what they work with, so those objects must outlive them.
 */
#pragma once

#include "board/event_boards/board_event_visuals_manager_model.h"
#include "liveops/badges.h"
#include "liveops/kinds/new_board/new_board_participation.h"
#include "liveops/reward_track.h"

class IBoardChangeModel;
class SimpleRewardedTrackManagerModel;
class SimpleRewardedTrackModel;

struct LiveOpsBoardEventInteractionSettings : BaseLiveOpsInteractionSettings {
  std::string description = {};  // terms, both
  std::string rewardTrackTitle = {};

  bool operator==(const LiveOpsBoardEventInteractionSettings&) const = default;
  using Self = LiveOpsBoardEventInteractionSettings;
  // A new member must be added to this list by hand, while the defaulted comparison above picks it
  // up by itself.
  static constexpr auto fields =
      Fields(BaseLiveOpsInteractionSettings::fields, Field{"description", &Self::description},
             Field{"rewardTrackTitle", &Self::rewardTrackTitle});
};

// Its badge leads to a board of its own, and a ladder is climbed there: by points, or by what the
// player discovers.
class LiveOpsBoardEventInteractionModel : public BaseLiveOpsInteractionModel {
 public:
  using Partners =
      LiveOpsPartners<LiveOpsNewBoardParticipationModel, LiveOpsRewardTrackProgressionModel>;

  // Settings and event are kept by reference, not copied, so the texts and the visuals id are read
  // afresh at each use.
  LiveOpsBoardEventInteractionModel(
      const LiveOpsBoardEventInteractionSettings& settings, const LiveOpsGeneralSettings& event,
      const LiveOpsScheduleModel& schedule, LiveOpsNewBoardParticipationModel& participation,
      LiveOpsRewardTrackProgressionModel& progression, LiveOpsInstructionsModel& instructions,
      BoardEventVisualsManagerModel& headers, SimpleRewardedTrackManagerModel& tracks,
      IBoardChangeModel& boards, ICoroutineRunner& runner);
  ~LiveOpsBoardEventInteractionModel() override;

  // One number is the key of the header and the track, and also the board to change to. It must
  // stay the same between OnStart and OnStop, or the wrong entries are removed.
  int VisualsId() const { return event_.visualsId; }
  const std::string& Title() const { return event_.title; }
  const std::string& Description() const { return settings_.description; }

  // False until the board has been left once; after that it tells whether the board was shown at
  // the latest leaving.
  bool AnnouncesEnd() const override { return wasPlayerThere_; }
  void HandleBadgeClicked();  // shows the board while it is played

 protected:
  void OnSetup() override;
  void OnStart() override;
  void OnStop() override;

 private:
  struct Header;

  void HandlePointsEarned();
  void HandleCompleted();
  void RefreshTrack();

  const LiveOpsBoardEventInteractionSettings& settings_;
  const LiveOpsGeneralSettings& event_;
  LiveOpsNewBoardParticipationModel& participation_;
  LiveOpsRewardTrackProgressionModel& progression_;
  LiveOpsSimpleRewardTrackProgressionModel* const points_;  // null: a ladder of discoveries
  LiveOpsInstructionsModel& instructions_;
  BoardEventVisualsManagerModel& headers_;
  SimpleRewardedTrackManagerModel& tracks_;
  IBoardChangeModel& boards_;

  const std::unique_ptr<Header> header_;
  // Null before OnStart and after OnStop, so it is tested before use.
  std::shared_ptr<SimpleRewardedTrackModel> track_;  // on the screen
  bool isRunning_ = false;
  bool wasPlayerThere_ = false;
  // These last as long as the model, so rewards can still be paid while the event is not running;
  // subscriptions_ holds only what OnStart adds and OnStop cancels.
  Subscriptions setup_;
  Subscriptions subscriptions_;
};

// Marked while something waits up there: items in the box, or trips up the ladder.
class LiveOpsBoardEventNotificationEvaluator : public ILiveOpsNotificationEvaluator {
 public:
  explicit LiveOpsBoardEventNotificationEvaluator(LiveOpsNewBoardParticipationModel& board)
      : board_(board) {}

  void Enable() override;
  // Stops the updates only; the mark keeps the state it had.
  void Disable() override { subscriptions_.Cancel(); }

 private:
  void Evaluate();

  LiveOpsNewBoardParticipationModel& board_;
  Subscriptions subscriptions_;
};

class LiveOpsBoardEventBadgeModel : public LiveOpsNotificationBadgeModel {
 public:
  LiveOpsBoardEventBadgeModel(const LiveOpsScheduleModel& schedule,
                              const LiveOpsDateNotifierModel& dates,
                              ILiveOpsNotificationEvaluator& evaluator,
                              LiveOpsBoardEventInteractionModel& event)
      : LiveOpsNotificationBadgeModel(schedule, dates, evaluator), event_(event) {}

 protected:
  // The model decides whether the click counts: it must be running and not yet completed.
  void HandleClick() override { event_.HandleBadgeClicked(); }

 private:
  LiveOpsBoardEventInteractionModel& event_;
};
