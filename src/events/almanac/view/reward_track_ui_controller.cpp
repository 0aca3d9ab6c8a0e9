/*
 * Runs the book screen: reward pages with a common and a premium side, mission cards and timers.
 * Enable builds the view on first use, fills it through SyncView, opens it and starts two
 * coroutines, which the close handler stops. Model events then refresh single parts, but only
 * while IsViewActive holds. Pages and mission cards are pooled: more are added when the model
 * needs them and spare ones are hidden, never removed, which is why click handlers can keep a
 * plain index.
 */
#include "events/almanac/view/reward_track_ui_controller.h"

#include <algorithm>

#include "board/discovery/item_progression_model.h"
#include "board/flights/flight_space.h"
#include "economy/collect_announcer.h"
#include "economy/rewards/reward_sprites.h"
#include "events/almanac/view/almanac_views.h"
#include "events/almanac/view/season_looks.h"
#include "hud/item_earned.h"
#include "platform/engine/scene/templates.h"
#include "sound/sound_effects_model.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"
#include "toolkit/view/scrolling.h"
#include "ui/view/fullscreen_raycast_blocker.h"

using Side = EventRewardClaimType;

void ZidezadePassEventRewardTrackUIController::Initialize() {
  subscriptions_ += model_.OnDisplayRewardTrack.Subscribe([this] { Enable(); });
  subscriptions_ += model_.OnEventInstanceUpdated.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventEnded.Subscribe([this] { Close(); });
  subscriptions_ += model_.OnEventTimeStepUpdated.Subscribe([this] {
    if (IsViewActive()) SyncTimers();
  });
  // AwaitHardback is called with the book closed as well, since it asks again whether the book is
  // open once the animation has ended.
  subscriptions_ += model_.OnPremiumReceived.Subscribe([this] {
    if (IsViewActive()) SyncView();
    AwaitHardback();
  });
  subscriptions_ += model_.OnProgressUpdated.Subscribe([this] {
    if (IsViewActive()) SyncView();
  });
  subscriptions_ += model_.OnEarnedPointsClosed.Subscribe([this] {
    // The one refresh that lets newly unlocked pages play their star; SyncView passes false, so
    // ordinary updates do not repeat it.
    if (IsViewActive()) SyncPages(true);
  });
  subscriptions_ += model_.OnForceScroll.Subscribe([this] {
    if (IsViewActive()) scrolling_.Start(ShowCurrent(*this));
  });
  subscriptions_ += model_.MissionsModel().OnMissionsUpdated.Subscribe([this] {
    if (IsViewActive()) SyncMissions();
  });
}

// An open view counts as inactive once the instance is gone, which keeps the handlers from reading
// event data that is no longer there.
bool ZidezadePassEventRewardTrackUIController::IsViewActive() const {
  return view_ && view_->IsOpen() && model_.IsInstanceActive();
}

// Asks the view alone. IsViewActive would already be false after the instance has ended, and the
// screen would stay open.
void ZidezadePassEventRewardTrackUIController::Close() {
  if (view_ && view_->IsOpen()) view_->Close();
}

void ZidezadePassEventRewardTrackUIController::Enable() {
  if (!model_.IsInstanceActive()) return;
  if (!view_) SetupView();
  if (const auto* skin = words_.skins.Find(model_.SkinId())) view_->SetupSkin(*skin);
  SyncView();
  view_->Open();
  // Read before CallShownForTheFirstTime, so that the call cannot affect which scroll is chosen.
  const bool isFirstTime = !model_.GetEventData()->hasShownTrackForTheFirstTime;
  scrolling_.Start(isFirstTime ? ShowAll(*this) : ShowCurrent(*this));
  model_.CallShownForTheFirstTime();
  attention_.Start(CallAttention(*this));
  model_.OpenScreenInteract();
}

// Must run only once, or each handler would be attached twice; Enable calls it only while view_ is
// empty.
void ZidezadePassEventRewardTrackUIController::SetupView() {
  view_ = lazyView_.Value();
  // Both coroutine holders run on the view's own runner, so they can be started only after this.
  scrolling_.Setup(view_->Service<ICoroutineRunner>());
  attention_.Setup(view_->Service<ICoroutineRunner>());
  subscriptions_ += view_->OnClose.Subscribe([this] {
    scrolling_.Stop();
    attention_.Stop();
    model_.OnRewardTrackClosed.Raise();
  });
  subscriptions_ += view_->goldenTicketActivateButton->OnClick.Subscribe(
      [this] { model_.RewardTrackGoldenTicketActivateButtonInteract(); });
  emptyCard_ = view_->Service<Templates>().Create<ZidezadePassEmptyMissionCardUIView>(
      "Almanac/ZidezadePassEmptyMissionCardUIView", *view_->missionsContainer);
}

void ZidezadePassEventRewardTrackUIController::SyncView() {
  const std::string title = FindTranslation(words_.texts, model_.EventTitleTag());
  if (!title.empty()) view_->titleText->SetText(title);
  view_->goldenTicketActivateButton->GetObject().SetActive(model_.SellsPremium());
  view_->hardbackTitle->SetActive(!model_.SellsPremium());
  SyncPages(false);
  SyncMissions();
  // Comes after SyncMissions, because it also writes the time onto cards that were added there.
  SyncTimers();
}

void ZidezadePassEventRewardTrackUIController::SyncPages(bool showsNewOnes) {
  // Pages are added but never taken away: if 12 exist and the month has 10 rewards, the pages with
  // index 10 and 11 are hidden.
  const size_t count = model_.Rewards().size();
  while (pages_.size() < count) AddPage();
  const TrackEventData track = SeenTrack();
  for (size_t i = 0; i < pages_.size(); ++i) {
    const bool isUsed = i < count;
    pages_[i].common->GetObject().SetActive(isUsed);
    pages_[i].points->GetObject().SetActive(isUsed);
    pages_[i].premium->GetObject().SetActive(isUsed);
    // Has to stand before the first use of Rewards()[i], which ends at count.
    if (!isUsed) continue;
    SyncPage(i, track);
    if (!showsNewOnes || !model_.IsNewlyUnlockedReward(model_.Rewards()[i].id)) continue;
    pages_[i].common->PlayStarShow();
    if (model_.HasPremium()) pages_[i].premium->PlayStarShow();
  }
}

void ZidezadePassEventRewardTrackUIController::AddPage() {
  Templates& templates = view_->Service<Templates>();
  // Taken before push_back, so it is the place that the new page will get. The click handlers
  // capture it, and it stays right because pages are not reordered.
  const size_t index = pages_.size();
  Page page;
  page.common = templates.Create<ZidezadePassEventIconBoxUIView>("Almanac/AlmanacBox",
                                                                 *view_->leftIconBoxesContainer);
  page.points = templates.Create<ZidezadePassEventPointsEntryUIView>(
      "Almanac/ZidezadePassEventPointsEntryUIView", *view_->pointsContainer);
  page.premium = templates.Create<ZidezadePassEventIconBoxUIView>("Almanac/HardbackBox",
                                                                  *view_->rightIconBoxesContainer);
  for (Object* object :
       {&page.common->GetObject(), &page.points->GetObject(), &page.premium->GetObject()}) {
    // Each new page goes before the older ones: after three the order is 2, 1, 0. PositionOf
    // counts on this.
    object->SetSiblingIndex(0);  // the first page is at the bottom
  }
  subscriptions_ += page.common->OnCollectButtonClicked().Subscribe(
      [this, index] { Collect(Side::CommonReward, index); });
  subscriptions_ += page.premium->OnCollectButtonClicked().Subscribe(
      [this, index] { Collect(Side::PremiumReward, index); });
  pages_.push_back(page);
}

// Medals that are still to be shown have not reached their page yet.
TrackEventData ZidezadePassEventRewardTrackUIController::SeenTrack() const {
  const ZidezadePassEventData& month = *model_.GetEventData();
  // Copies only the base part, so the subtraction leaves the model's data untouched.
  TrackEventData track = month;
  // With 50 points earned, 10 pending from orders and 5 from missions, the pages are drawn for 35.
  track.pointsEarned -= month.orderPointsPendingToShow + month.missionsPointsPendingToShow;
  return track;
}

// Draws one page for the given track, which can lag behind the model. Both callers pass SeenTrack,
// so a page does not fill before its medals have been shown.
void ZidezadePassEventRewardTrackUIController::SyncPage(size_t index, const TrackEventData& track) {
  using Mark = ZidezadePassEventPointsEntryUIView::Mark;
  const EventRewardSettings& reward = model_.Rewards()[index];
  const Page& page = pages_[index];
  const bool isReached = track.IsReached(reward);

  const auto showSide = [&](ZidezadePassEventIconBoxUIView& box, Side side, bool isLocked) {
    std::vector<std::string> sprites;
    for (const GenericRewardSettings& each : model_.ResolveRewards(track, side, reward)) {
      sprites.push_back(pictures_.GetRewardSprite(each));
    }
    box.SetIcons(sprites);
    // isReached comes from the given track, so a reward that the model would already hand out is
    // not offered until the pending points are shown.
    box.Show({.isReady = isReached && model_.CanClaim(side, reward.id),
              .isClaimed = track.IsClaimed(side, reward.id),
              .isLocked = isLocked});
  };
  showSide(*page.common, Side::CommonReward, false);
  showSide(*page.premium, Side::PremiumReward, !model_.HasPremium());

  const int number = static_cast<int>(index) + 1;
  const std::string needed = std::to_string(track.PointsNeeded(reward));
  if (isReached) return page.points->Show(Mark::Reached, number, needed, 1);
  // The current page is the first that is not reached: with pages 0 to 2 reached it is page 3, and
  // page 4 counts as later. Testing for index 0 first keeps the look at the previous reward within
  // the list.
  const bool isCurrent = index == 0 || track.IsReached(model_.Rewards()[index - 1]);
  if (!isCurrent) return page.points->Show(Mark::Later, number, needed, 0);
  const EventRewardProgress progress = track.CurrentProgress();
  page.points->Show(
      Mark::Current, number,
      std::to_string(progress.acquiredPoints) + "/" + std::to_string(progress.requiredPoints),
      progress.progress);
}

void ZidezadePassEventRewardTrackUIController::SyncMissions() {
  const ZidezadePassEventMissionsModel& tasks = model_.MissionsModel();
  view_->missionsView->SetActive(tasks.AreDailyMissionsEnabled());
  const ZidezadePassMissionInstance* monthly = tasks.MonthlyMission();
  // MonthlyMission can be null; this check guards the dereference below.
  const bool hasMonthly = monthly && tasks.AreDailyMissionsEnabled();
  view_->monthlyMissionView->GetObject().SetActive(hasMonthly);
  if (hasMonthly) cards_.Write(*monthly, *view_->monthlyMissionView);

  const auto missions = tasks.VisibleDailyMissions();
  emptyCard_->GetObject().SetActive(missions.empty());
  while (missionCards_.size() < missions.size()) AddMissionCard();
  for (size_t i = 0; i < missionCards_.size(); ++i) {
    missionCards_[i]->GetObject().SetActive(i < missions.size());
    if (i < missions.size()) SyncMissionCard(missions[i], *missionCards_[i]);
  }
}

void ZidezadePassEventRewardTrackUIController::AddMissionCard() {
  const size_t index = missionCards_.size();
  auto& card = view_->Service<Templates>().Create<ZidezadePassMissionCardUIView>(
      "Almanac/ZidezadePassMissionCardUIView", *view_->missionsContainer);
  subscriptions_ += card.itemInfoButton->OnClick.Subscribe([this, index] {
    // The card knows only its place, so the task is looked up at the moment of the click. The list
    // may have changed or become shorter since the card was made.
    const auto shown = model_.MissionsModel().VisibleDailyMissions();
    if (index < shown.size() && itemPage_.HasPage(shown[index].spriteId)) {
      itemPage_.Open(shown[index].spriteId);
    }
  });
  subscriptions_ += card.premiumButton->OnClick.Subscribe(
      [this] { model_.RewardTrackGoldenTicketActivateButtonInteract(); });
  missionCards_.emplace_back(card);
}

void ZidezadePassEventRewardTrackUIController::SyncMissionCard(
    const ZidezadePassMissionInstance& mission, ZidezadePassMissionCardUIView& card) const {
  cards_.WriteDaily(mission, card);
  const bool isLocked = mission.isPremiumMission && !model_.HasPremium();
  const bool isItem = mission.missionType == ZidezadePassMissionType::ItemMerge;
  card.progressBarLock->SetActive(isLocked);
  // Must follow WriteDaily, which writes the progress text onto the same bar.
  if (isLocked) card.progressFillBar->SetText("");  // it lies there
  // A locked card keeps its lock when premium is not for sale, but then has no button.
  card.premiumButton->GetObject().SetActive(isLocked && model_.SellsPremium());
  card.itemInfoButton->GetObject().SetActive(isItem && itemPage_.HasPage(mission.spriteId));
}

void ZidezadePassEventRewardTrackUIController::SyncTimers() {
  view_->timerText->SetText(words_.TimeLeft(model_));
  const TimeSpan left = model_.MissionsModel().TimeLeft();
  // With no time left the timers are cleared instead of showing zero or less. Hidden cards in the
  // pool get the text too.
  const std::string untilTomorrow = left > TimeSpan() ? words_.times.Format(left) : "";
  for (const auto& card : missionCards_) card->SetTimer(untilTomorrow);
  emptyCard_->SetTimer(untilTomorrow);
}

// The card of what he has bought lies over the book until he taps it away.
void ZidezadePassEventRewardTrackUIController::AwaitHardback() {
  // The handler gives up its own subscription, so one purchase is answered once. The book may have
  // been closed during the animation, hence the check there.
  hardbackSeen_ = bought_.OnAnimationEnd.Subscribe([this] {
    hardbackSeen_ = {};
    if (IsViewActive()) ShowHardback();
  });
}

// Plays the star on the premium side of each page reached so far. It relies on SyncPages having
// made at least as many pages as there are rewards.
void ZidezadePassEventRewardTrackUIController::ShowHardback() {
  for (size_t i = 0; i < model_.Rewards().size(); ++i) {
    if (model_.TrackData()->IsReached(model_.Rewards()[i])) pages_[i].premium->PlayStarShow();
  }
}

void ZidezadePassEventRewardTrackUIController::Collect(Side side, size_t index) {
  // The click may come late, after the book has closed or the reward list has become shorter.
  if (!IsViewActive() || index >= model_.Rewards().size()) return;
  // The reward is copied and its payment worked out before Claim, so what is paid does not depend
  // on anything that claiming changes. A refused claim pays nothing.
  const EventRewardSettings reward = model_.Rewards()[index];
  const std::vector<GenericRewardSettings> payment =
      model_.ResolveRewards(*model_.TrackData(), side, reward);
  if (!model_.Claim(side, reward.id)) return;
  const auto& box = side == Side::CommonReward ? pages_[index].common : pages_[index].premium;
  // The box's centre on the screen is converted to a place on the ground, where the collected
  // rewards start from.
  const Vec3 origin = FlightToGround(ScreenToFlight(box->GetObject().WorldCenter()));
  SyncPage(index, SeenTrack());
  sounds_.PlayEarnExperience();
  for (const GenericRewardSettings& each : payment) {
    announcer_.Collect(origin, each, RewardType::Event);
  }
  // Raised after a claim on either side.
  view_->OnLeftIconBoxContainerButtonClicked.Raise();
}

// Gives the last page reached, or 0 if there is none. With pages 0 to 2 reached that is 2, while
// SyncPage marks page 3 as current. It reads the model's track, so points still waiting to be
// shown count here.
int ZidezadePassEventRewardTrackUIController::CurrentPage() const {
  int page = 0;
  for (size_t i = 0; i < model_.Rewards().size(); ++i) {
    if (model_.TrackData()->IsReached(model_.Rewards()[i])) page = static_cast<int>(i);
  }
  return page;
}

// Needs at least one page, so callers should ask IsViewActive first, as the medal flights do.
Object& ZidezadePassEventRewardTrackUIController::CurrentPointsEntry() const {
  return pages_[CurrentPage()].points->ParticlePivot();
}

// The page in the middle, as far as the book goes.
Vec2 ZidezadePassEventRewardTrackUIController::PositionOf(int page) const {
  // Takes the first page's height for all of them.
  const float height = pages_.empty() ? 0 : pages_[0].points->GetObject().size.y;
  const float window = view_->scrollRect->GetObject().size.y;
  const float content = height * static_cast<float>(model_.Rewards().size());
  // Page 0 lies at the bottom, so its middle is measured from the far end. With pages 100 high, a
  // window of 400 and 10 rewards, content is 1000: page 5 has its middle at 450 and gives 200 -
  // 450 = -250. Page 0 would give -750 and is held at -600, page 9 would give 150 and is held at
  // 0.
  const float middle = content - height * (static_cast<float>(page) + 0.5f);
  // When the content is shorter than the window the difference is positive. Capping it at 0 keeps
  // the lower bound of the clamp from passing the upper one, which std::clamp does not allow.
  const float least = std::min(0.0f, window - content);
  return {view_->scrollRect->Position().x, std::clamp(window / 2 - middle, least, 0.0f)};
}

// Jumps there at once, without scrolling; the view must have been set up.
void ZidezadePassEventRewardTrackUIController::ShowFirstPage() {
  view_->scrollRect->SetPosition(PositionOf(0));
}

Routine ZidezadePassEventRewardTrackUIController::ShowCurrent(
    ZidezadePassEventRewardTrackUIController& self) {
  co_await WaitFrames(2);  // until everything has its place
  // The page is worked out after the wait, since PositionOf reads sizes that are not settled
  // before.
  self.view_->scrollRect->SetPosition(self.PositionOf(self.CurrentPage()));
  self.view_->missionScrollRect->SetPosition({});
}

// All that there is to find, from the last page down to the first.
Routine ZidezadePassEventRewardTrackUIController::ShowAll(
    ZidezadePassEventRewardTrackUIController& self) {
  constexpr float kScrollSeconds = 1.6f;
  UIHold hold;
  // The hold is a local of the coroutine, so it lasts until the routine ends or is destroyed.
  // During a tutorial it stays empty and no block is asked for.
  if (!self.model_.IsTutorialInProgress()) hold = self.blocker_.Enable(true, "the book is shown");
  co_await WaitFrames(2);
  const int last = static_cast<int>(self.model_.Rewards().size()) - 1;
  self.view_->scrollRect->SetPosition(self.PositionOf(last));
  co_await Seconds(1);
  // With the numbers given at PositionOf this runs from 0 to -600.
  co_await SmoothScrollRoutine(self.view_->scrollRect, self.PositionOf(0), kScrollSeconds);
}

Routine ZidezadePassEventRewardTrackUIController::CallAttention(
    ZidezadePassEventRewardTrackUIController& self) {
  constexpr double kInterval = 2.5;
  // Has no end of its own; the view's close handler stops it. There is no wait inside the inner
  // loop, so pages_ cannot grow while it is walked, and pages added later join in the next round.
  while (true) {
    for (const Page& page : self.pages_) {
      page.common->CallCollectButtonAnimation();
      page.premium->CallCollectButtonAnimation();
    }
    co_await Seconds(kInterval);
  }
}
