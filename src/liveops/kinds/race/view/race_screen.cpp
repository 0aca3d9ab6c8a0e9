/*
 * Shows a race as a chain of states: in progress, placement, podium and, for a contest, its end.
 * The model's events and three buttons move it on: a decided race is celebrated for a moment and
 * leads to the placement, claiming leads to the podium, and the podium's button ends the round,
 * which brings the next race or the end of the contest. Each lane has a controller that follows
 * one competitor and lives only while the lanes are shown. Bars move only while the window is
 * open, so changes from before are played when it opens.
 */
#include "liveops/kinds/race/view/race_screen.h"

#include <algorithm>

#include "board/flights/flight_space.h"
#include "economy/collect_announcer.h"
#include "liveops/avatars.h"
#include "liveops/kinds/race/race_visuals.h"
#include "liveops/placements_database.h"
#include "liveops/view/reward_element.h"
#include "platform/engine/drawing/painter_styles.h"
#include "toolkit/localized_text.h"
#include "toolkit/number_formatter.h"
#include "toolkit/texts.h"
#include "toolkit/time_formatter.h"
#include "toolkit/view/localization.h"
#include "ui/hud_button_model.h"
#include "ui/view/fullscreen_raycast_blocker.h"
#include "ui/view/persistent_ui_view.h"

// Null for the player, which is how the lookups below tell him from a rival.
static const LiveOpsAICompetitorModel* AsRival(const LiveOpsCompetitorModel& competitor) {
  return dynamic_cast<const LiveOpsAICompetitorModel*>(&competitor);
}

const LiveOpsAvatarDatabaseEntry& RaceLook::AvatarOf(
    const LiveOpsCompetitorModel& competitor) const {
  const auto* rival = AsRival(competitor);
  return rival ? avatars.GetById(rival->AvatarId()) : avatars.playerEntry;
}

std::string RaceLook::NameOf(const LiveOpsCompetitorModel& competitor) const {
  const auto* rival = AsRival(competitor);
  return rival ? rival->Name() : texts.GetTranslation("Main/clash_event_you");
}

std::string RaceLook::TextWith(const std::string& term, const std::string& number) const {
  const std::string text = ValidateAndGetTranslation(texts, term);
  // A text without exactly one place would lose the number or show a raw placeholder, so then the
  // number stands alone.
  return MatchesArguments(text, 1) ? FillPlaces(text, {number}).value_or(number) : number;
}

std::string RaceLook::TextWith(const std::string& term, int points) const {
  return TextWith(term, ToLocalizedThousandString(points, texts.CurrentLanguage()));
}

LiveOpsCompetitorController::LiveOpsCompetitorController(LiveOpsCompetitorModel& competitor,
                                                         LiveOpsCompetitorView& view,
                                                         const RaceLook& look,
                                                         ILiveOpsRewardContainer& rewards,
                                                         bool isUpdatingPoints)
    : competitor_(&competitor),
      view_(&view),
      look_(look),
      rewards_(rewards),
      isUpdatingPoints_(isUpdatingPoints) {
  view.SetupPlayer(competitor.IsPlayer(), look.NameOf(competitor), look.AvatarOf(competitor));
  view.CallResetTweens();
  // Drawn without motion, at the points the player saw last; the way from there to the present is
  // left for the moment when bars may move.
  SyncPoints(false);
  SyncPlacement();
  subscriptions_ += competitor.OnPointsUpdated.Subscribe([this] {
    // Points that come while the bars rest are not lost: the next SetIsUpdatingPoints(true) shows
    // them in one go.
    if (!isUpdatingPoints_) return;
    SyncPoints(true);
    SyncPlacement();
  });
  subscriptions_ += competitor.OnPlacementChanged.Subscribe([this] { FollowPlacement(); });
  subscriptions_ += view.OnBadgeClick().Subscribe([this] {
    // Looked up at the click, since the competitor's place and so the prizes may have changed
    // since the lane was made.
    if (!Prizes().empty()) rewards_.Enable(Prizes(), view_->RewardsPivot());
  });
}

// Needs a race in play. Lanes are made from one and dropped when its placement is shown, before
// the round is closed.
const std::vector<GenericRewardSettings>& LiveOpsCompetitorController::Prizes() const {
  return look_.event.Contest().Race()->GetRewards(competitor_->Placement());
}

void LiveOpsCompetitorController::SetIsUpdatingPoints(bool isUpdating) {
  isUpdatingPoints_ = isUpdating;
  if (isUpdating) SyncPoints(true);
}

void LiveOpsCompetitorController::SyncPoints(bool animates) {
  // 300 of 1200 points fill 0.25 of the bar. The casts keep the division from being one of
  // integers, and the clamp holds the bar within its frame.
  const auto part = [this](int points) {
    return std::clamp(static_cast<float>(points) / static_cast<float>(competitor_->PointsGoal()),
                      0.0f, 1.0f);
  };
  // The bar begins at the old value while the text already has the new one; without motion the two
  // may differ until the window is open.
  view_->SetFillBar(part(competitor_->LastDisplayedPoints()));
  view_->SetPointsText(look_.TextWith(look_.event.Texts().points, competitor_->PointsEarned()));
  if (!animates) return;
  view_->CallFillBarTween(part(competitor_->PointsEarned()));
  // Last, because the start of the bar is read from the displayed points above.
  competitor_->UpdatePoints();
}

bool LiveOpsCompetitorController::IsOnPodium() const {
  return look_.event.Contest().Race()->HasRewards(competitor_->Placement());
}

void LiveOpsCompetitorController::SyncPlacement() {
  // Being on the podium is not enough: a competitor without points gets no medal.
  const bool hasMedal = IsOnPodium() && competitor_->HasEarnedPoints();
  const int place = competitor_->Placement();
  view_->SetPlacement(hasMedal ? look_.medals.GetByPlacement(place).entry.icon : "");
}

// The balloon with the prizes stays with the place, whoever takes it.
void LiveOpsCompetitorController::FollowPlacement() {
  // When first place goes from one lane to another, the new holder finds its own prizes in the
  // open balloon and pulls it over. A lane without prizes leaves it alone.
  if (!Prizes().empty() && rewards_.CurrentRewards() == Prizes()) {
    rewards_.Setup(view_->RewardsPivot());
  }
  SyncPlacement();
}

void LiveOpsCompetitorController::ShowArrival() {
  // If the time ran out, somebody may hold a podium place without having arrived; that is no
  // arrival to celebrate.
  if (!IsOnPodium() || !competitor_->HasReachedGoal()) return;
  view_->CallRoundCompleteTweens(competitor_->IsPlayer());
}

LiveOpsZidezadeClashInteractionController::LiveOpsZidezadeClashInteractionController(
    LiveOpsZidezadeClashInteractionModel& event, const LiveOpsVisualsDatabase& looks,
    const LiveOpsAvatarDatabase& avatars, const LiveOpsPlacementsDatabase& medals,
    const LiveOpsRewardPictures& pictures, ILiveOpsRewardContainer& balloon, OpenBoardModel& board,
    CollectAnnouncer& announcer, FullscreenRaycastBlocker& blocker, const PersistentUIView& ui,
    const LocalizationProvider& texts, const TimeFormatter& times, ICoroutineRunner& runner)
    : event_(event),
      contest_(event.Contest()),
      looks_(looks),
      pictures_(pictures),
      balloon_(balloon),
      board_(board),
      announcer_(announcer),
      blocker_(blocker),
      center_(&ui.CenterScreenPoint()),
      texts_(texts),
      times_(times),
      look_(event, avatars, medals, texts),
      newRound_("LiveOps/Race/LiveOpsClashNewRoundUIView", ui.FullScreenOverlayUIContainer()),
      finish_(runner),
      flights_(runner) {}

std::string LiveOpsZidezadeClashInteractionController::Translate(const std::string& term) const {
  return ValidateAndGetTranslation(texts_, term);
}

void LiveOpsZidezadeClashInteractionController::SetupView(const LiveOpsVisualsDatabaseEntry& look,
                                                          BaseLiveOpsUIState*) {
  const auto own = looks_.GetVisuals<LiveOpsZidezadeClashVisualsDatabaseEntry>(event_.VisualsId());
  // Without an entry of this kind the view keeps the pictures it has.
  if (!own) return;
  view_->inProgress->background->SetSprite(own->inProgressBackgroundSprite);
  view_->inProgress->trackBackground->SetSprite(own->competitorsLayoutBackgroundSprite);
  for (const auto* background : {&view_->placement->background, &view_->podium->background,
                                 &view_->contestClosed->background}) {
    (*background)->SetSprite(own->resultBackgroundSprite);
  }
  const std::string& tint = own->competitorsLayoutBackgroundColorTint;
  if (!tint.empty()) view_->inProgress->trackBackground->SetTint(ColorIn(tint));
}

void LiveOpsZidezadeClashInteractionController::OnEnable() {
  using enum LiveOpsZidezadeClashInteractionUIState;
  // The listeners are in place before the first state is drawn, so that no event falls in between.
  listeners_ += contest_.OnRoundCompleted.Subscribe([this] { FinishRace(); });
  listeners_ += contest_.OnRoundStarted.Subscribe([this] { ChangeState(InProgress); });
  listeners_ += contest_.OnAdvanceRound.Subscribe([this] {
    newRound_.Get().Show(Translate(event_.Texts().newRound), Translate(event_.Texts().letsPlay));
  });
  listeners_ += contest_.OnContestEnded.Subscribe([this] { ChangeState(ContestEnded); });
  listeners_ += event_.OnTimerUpdated.Subscribe([this] { ShowTime(); });
  // Paying changes no state by itself. The prizes fly first, and the podium follows when they are
  // done.
  listeners_ += event_.OnRewardsCollected().Subscribe(
      [this](const LiveOpsRewards& rewards) { flights_.Start(LetFly(*this, rewards)); });

  listeners_ += view_->inProgress->goToBoardButton->OnClick.Subscribe([this] { GoToBoard(); });
  listeners_ += view_->placement->claimButton->OnClick.Subscribe([this] { Claim(); });
  listeners_ += view_->podium->completeButton->OnClick.Subscribe([this] {
    if (auto* race = contest_.Race()) race->EndRound();
  });

  // A finished contest has no race, so this has to be decided before a lane is drawn.
  ChangeState(contest_.IsContestComplete() ? ContestEnded : InProgress);
  const auto* race = contest_.Race();
  // The race was won before the window opened. Touches are held back from the first frame, so the
  // player cannot leave before the result is shown.
  if (state_ == InProgress && race && race->HasClaimableRewards()) {
    fingers_ = blocker_.Enable(true, "the end of a race");
  }
}

// Both routines refer to this controller and its views, so they stop with it. The blocker is let
// go here as well: a window closed in the middle of the finish would otherwise keep the whole game
// from being touched.
void LiveOpsZidezadeClashInteractionController::OnDisable() {
  listeners_.Cancel();
  finish_.Stop();
  flights_.Stop();
  fingers_ = {};
  competitors_.clear();
}

void LiveOpsZidezadeClashInteractionController::OnEnableState() {
  if (event_.IsRoundComplete()) FinishRace();
}

void LiveOpsZidezadeClashInteractionController::HandleOpenAnimationFinished() {
  MoveBars(true);
  // Asked again, as the race may have been decided while the window was opening. FinishRace
  // ignores it once the placement is shown.
  if (event_.IsRoundComplete()) FinishRace();
}

void LiveOpsZidezadeClashInteractionController::HandleClose() {
  MoveBars(false);
  // Closing the last page counts as having seen the end of the contest. A single race does not
  // come here, as its end is told by the podium's button.
  if (state_ == State::ContestEnded) contest_.EndContest();
}

void LiveOpsZidezadeClashInteractionController::MoveBars(bool areMoving) {
  // Kept as well as passed on: the lanes of a later round are made while the window is open and
  // must move at once.
  areBarsMoving_ = areMoving;
  for (const auto& competitor : competitors_) competitor->SetIsUpdatingPoints(areMoving);
}

void LiveOpsZidezadeClashInteractionController::ChangeState(State state) {
  state_ = state;
  SyncState();
}

void LiveOpsZidezadeClashInteractionController::SyncView() {
  ShowTime();
  // A race in progress is left alone, as drawing it again would make all lanes anew and cut their
  // motion short. The lanes keep themselves up to date.
  if (state_ != State::Invalid && state_ != State::InProgress) SyncState();
}

void LiveOpsZidezadeClashInteractionController::SyncState() {
  using enum LiveOpsZidezadeClashInteractionUIState;
  view_->SetState(state_);
  // From placement and podium the only way on is through their buttons, which claim the prize and
  // end the round.
  SetCanCloseUI(state_ == InProgress || state_ == ContestEnded);
  if (state_ == InProgress) SyncInProgress();
  if (state_ == Placement) SyncPlacement();
  if (state_ == Podium) SyncPodium();
  if (state_ == ContestEnded) SyncContestEnded();
  SyncTitle();
}

// The header has the event's own.
void LiveOpsZidezadeClashInteractionController::SyncTitle() {
  // A single race reports round -1 and gets no title. Round 1 is shown as "II", since rounds count
  // from 0.
  const bool isRound = contest_.CurrentRound() >= 0 && state_ != State::ContestEnded;
  view_->titleText->GetObject().SetActive(isRound);
  if (!isRound) return;
  view_->titleText->SetText(
      look_.TextWith(event_.Texts().roundsTitle, ToRoman(contest_.CurrentRound() + 1)));
}

void LiveOpsZidezadeClashInteractionController::ShowTime() {
  view_->inProgress->timerText->SetText(times_.FormatLeft(event_.TimeToEnd()));
}

void LiveOpsZidezadeClashInteractionController::SyncInProgress() {
  const auto* race = contest_.Race();
  if (!race) return;
  const int goal = race->PointsGoal();
  const auto& view = *view_->inProgress;
  view.pointsGoalText->SetText(look_.TextWith(event_.Texts().points, goal));
  view.descriptionText->SetText(look_.TextWith(event_.Texts().gameplayDescription, goal));
  view.goToBoardButton->SetPriceText(texts_.GetTranslation("Main/clash_event_go_button"));

  // The player has the middle lane.
  std::vector<LiveOpsCompetitorModel*> lanes;
  for (const auto& competitor : race->CompetitorModels()) lanes.push_back(competitor.get());
  const int count = static_cast<int>(lanes.size());
  const int middle = count / 2;
  // The player comes first in the list. With five competitors P A B C D the middle is 2, and
  // turning the first three gives A B P C D. The rivals keep their order, and a player alone stays
  // where he is.
  std::rotate(lanes.begin(), lanes.begin() + 1, lanes.begin() + middle + 1);
  const auto views = view_->inProgress->SetupLanes(count, middle);
  // The old controllers give up their subscriptions before new ones take the lanes.
  competitors_.clear();
  for (int i = 0; i < count; ++i) {
    competitors_.push_back(std::make_unique<LiveOpsCompetitorController>(
        *lanes[i], *views[i], look_, balloon_, areBarsMoving_));
  }
}

void LiveOpsZidezadeClashInteractionController::FinishRace() {
  // Several events can report the same end; the state lets it through only until the placement is
  // on screen.
  if (state_ == State::InProgress) finish_.Start(ShowFinish(*this));
}

Routine LiveOpsZidezadeClashInteractionController::ShowFinish(
    LiveOpsZidezadeClashInteractionController& self) {
  constexpr double kPlayerWinInterval = 1.5;
  for (const auto& competitor : self.competitors_) competitor->ShowArrival();
  // No touch may close the window or open a balloon while the arrival plays.
  self.fingers_ = self.blocker_.Enable(true, "the end of a race");
  co_await Seconds(kPlayerWinInterval);
  self.fingers_ = {};
  for (const auto& competitor : self.competitors_) competitor->Reset();
  // Drops the lanes, so nothing may use them after this.
  self.ChangeState(State::Placement);
}

void LiveOpsZidezadeClashInteractionController::SyncPlacement() {
  const auto* race = contest_.Race();
  if (!race) return;
  competitors_.clear();
  const int place = race->PlayerPlacement();
  // Three outcomes: off the podium, on it with something to claim, or on it with the claim already
  // made, as after a restart between claiming and ending the round.
  const bool canClaim = race->HasClaimableRewards();
  const auto& prizes = race->GetRewards(place);  // maybe only the medal
  // A place can be claimable with an empty list of prizes. It still counts as a success, but the
  // button then confirms instead of offering a prize.
  const bool hasPrize = canClaim && !prizes.empty();
  const auto& texts = event_.Texts();
  const auto& view = *view_->placement;
  view.resultText->SetText(Translate(!race->HasRewards(place) ? texts.failedProgress
                                     : canClaim               ? texts.successfulProgress
                                                              : texts.alreadyClaimedRewards));
  view.claimButton->SetPriceText(
      texts_.GetTranslation(hasPrize ? "Main/clash_event_claim" : "Main/liveops_confirmation"));
  // The claim of an earlier round has switched it off.
  view.claimButton->SetInteractable(true);
  view.portrait->SetSprite(look_.avatars.playerEntry.avatarIcon);
  view.playerNameText->SetText(texts_.GetTranslation("Main/clash_event_you"));
  view.rewardCaptionText->SetText(texts_.GetTranslation("Main/clash_event_win"));
  const auto medal = look_.medals.GetByPlacement(place);
  view_->placement->SetPlace(place, medal.entry.detailedIcon, medal.isPodium);

  view.rewards->SetActive(hasPrize);
  view.duck->SetActive(!canClaim);
  const auto rows = ShowRows<RewardElementUIView>(*view.rewardsContainer, prizes.size(),
                                                  "LiveOps/RewardElementUIView");
  for (size_t i = 0; i < prizes.size(); ++i) {
    rows[i]->Setup(pictures_.SpriteOf(prizes[i]), prizes[i].GetQuantityString());
  }
}

void LiveOpsZidezadeClashInteractionController::Claim() {
  // First of all, so that a second tap cannot skip the flight of the prizes.
  view_->placement->claimButton->SetInteractable(false);
  auto* race = contest_.Race();
  // The podium is not opened here: the grant reports the prizes, and LetFly opens it after the
  // last one.
  if (race && race->HasClaimableRewards()) return race->GrantReward();
  ChangeState(State::Podium);
}

// The rewards are taken by value, because the routine goes on after the event that brought them
// has returned.
Routine LiveOpsZidezadeClashInteractionController::LetFly(
    LiveOpsZidezadeClashInteractionController& self, LiveOpsRewards rewards) {
  constexpr double kRewardCollectDelay = 0.25;
  for (const GenericRewardSettings& reward : rewards) {
    // Asked for each prize, since the point on the screen may be gone after a pause.
    if (self.center_) {
      const Vec3 origin = FlightToGround(ScreenToFlight(self.center_->WorldCenter()));
      self.announcer_.Collect(origin, reward, RewardType::Event);
    }
    // One after the other: three prizes take 0.75 seconds until the podium appears.
    co_await Seconds(kRewardCollectDelay);
  }
  self.ChangeState(State::Podium);
}

void LiveOpsZidezadeClashInteractionController::SyncPodium() {
  const auto* race = contest_.Race();
  if (!race) return;
  const auto& view = *view_->podium;
  LiveOpsZidezadeClashPodiumElementUIView* const places[] = {&*view.first, &*view.second,
                                                             &*view.third};
  for (int place = 1; auto* element : places) {
    const auto& all = race->CompetitorModels();
    // Looked up by place, because the list has the player first and is not sorted by result.
    const auto found = std::ranges::find(
        all, place, [](const auto& competitor) { return competitor->Placement(); });
    // With prizes for two places the third step stays hidden, even if somebody came third.
    const bool isThere = found != all.end() && race->HasRewards(place);
    element->GetObject().SetActive(isThere);
    if (isThere) {
      const LiveOpsCompetitorModel& competitor = **found;
      element->Setup(competitor.IsPlayer(), look_.NameOf(competitor),
                     look_.AvatarOf(competitor).avatarIcon);
    }
    ++place;
  }
  view.eventCompletedText->SetText(Translate(event_.Texts().completed));
  view.podiumResultText->SetText(Translate(event_.Texts().podiumResult));
  view.completeButton->SetPriceText(texts_.GetTranslation("Main/liveops_confirmation"));
  view_->podium->Raise();
}

void LiveOpsZidezadeClashInteractionController::SyncContestEnded() {
  constexpr int kLastMedal = 4;  // of all further places
  const auto& view = *view_->contestClosed;
  const std::vector<int>& places = contest_.PlayerPlacements();
  const auto medals = ShowRows<LiveOpsPlacementMedalView>(*view.medalsContainer, places.size(),
                                                          "LiveOps/Race/LiveOpsPlacementMedalView");
  for (size_t i = 0; i < places.size(); ++i) {
    // A sixth place gets the picture of the fourth but keeps its own number, as the true place is
    // passed on below.
    const auto medal = look_.medals.GetByPlacement(std::min(places[i], kLastMedal));
    medals[i]->Setup(medal.entry.icon, places[i], medal.isPodium);
  }
  constexpr Vec2 kWhereMedalsHang{480, 898};
  // No round was finished, for example because the first could not be made, so the duck fills the
  // empty space.
  if (places.empty()) view.duck->at = kWhereMedalsHang;
  view.bigPortrait->SetSprite(look_.avatars.playerEntry.avatarBigIcon);
  view.eventCompletedText->SetText(Translate(event_.Texts().contestClosed));
  view.finalProgressText->SetText(Translate(event_.Texts().finalProgress));
  view.eventClosedText->SetText(Translate(event_.Texts().closed));
}

void LiveOpsZidezadeClashInteractionController::GoToBoard() {
  RaiseOnClose();
  board_.Open();
}
