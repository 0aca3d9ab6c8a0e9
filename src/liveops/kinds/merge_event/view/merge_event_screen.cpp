/*
 * Fills the merge event's screen from its reward track and sends paid rewards flying. The view
 * only sets parts and reports clicks, while the controller works out the goal, the ratio and which
 * rewards to show. A points update refreshes the whole screen, a timer tick only the time.
 * Payments are followed from construction on, apart from the listeners of an enabled screen, and
 * each starts a coroutine that finds a place to fly from.
 */
#include "liveops/kinds/merge_event/view/merge_event_screen.h"

#include "board/discovery/item_progression_model.h"
#include "board/flights/flight_space.h"
#include "economy/collect_announcer.h"
#include "hud/view/side_notifications/side_notification_controller.h"
#include "liveops/kinds/merge_event/merge_event_visuals.h"
#include "liveops/view/reward_element.h"
#include "toolkit/time_formatter.h"
#include "ui/view/persistent_ui_view.h"

void LiveOpsMergeEventInteractionUIView::OnCreated() {
  // The bar starts empty, so the first progress glides up from zero.
  progressSlider_->SetFillRatio(0);
  Listen(
      finalRewardInfoButton_->OnClick.Subscribe([this] { OnFinalRewardInfoClick.Raise(itemId_); }));
}

void LiveOpsMergeEventInteractionUIView::SetupCurrentProgress(std::string_view text, float ratio) {
  progressText_->SetText(text);
  // The target has to be in place before the tween starts.
  glide_->TargetValue = ratio;
  glide_->PlayTween();
}

void LiveOpsMergeEventInteractionUIView::SetupNextReward(std::string_view icon,
                                                         std::string_view amount) {
  // An empty icon name hides the whole element, which is how the controller shows that no reward
  // is next.
  nextReward_->SetActive(!icon.empty());
  nextRewardIcon_->SetSprite(icon);
  nextRewardAmount_->SetText(amount);
}

void LiveOpsMergeEventInteractionUIView::SetFinalRewardInfoButtonActive(bool isActive, int itemId) {
  finalRewardInfoButton_->GetObject().SetActive(isActive);
  // When inactive the old id stays, but the hidden button cannot send it.
  if (isActive) itemId_ = itemId;
}

LiveOpsMergeEventInteractionController::LiveOpsMergeEventInteractionController(
    LiveOpsMergeEventInteractionModel& event, const LiveOpsBadgeControllers& badges,
    const LiveOpsVisualsDatabase& looks, const LiveOpsRewardPictures& pictures,
    ItemProgressionModel& itemPage, CollectAnnouncer& announcer,
    const SideNotificationController& sideCards, const PersistentUIView& ui,
    const ILocalizationProvider& texts, const TimeFormatter& times, ICoroutineRunner& runner)
    : event_(event),
      looks_(looks),
      pictures_(pictures),
      itemPage_(itemPage),
      texts_(texts),
      times_(times) {
  const Flights flights = {announcer, sideCards, ui.CenterScreenPoint()};
  // Subscribed here and not in OnEnable, so rewards fly even when the screen is not enabled.
  payments_ = event.OnRewardsCollected().Subscribe(
      [flights, &badges, &runner](const LiveOpsRewards& rewards) {
        // Looked up at each payment, since the map badge or its view may not exist at that time.
        const bool hasBadge = badges.map && badges.map->View();
        const Ref<Object> badge = hasBadge ? &badges.map->View()->GetObject() : nullptr;
        // LetFly takes its arguments by value: it goes on after this callback has returned, when
        // the reference to the rewards may no longer hold.
        runner.StartCoroutine(LetFly(flights, badge, rewards));
      });
}

// From the side card that tells of the next step; it comes right after the payment.
Routine LiveOpsMergeEventInteractionController::LetFly(Flights flights, Ref<Object> badge,
                                                       LiveOpsRewards rewards) {
  constexpr double kCardSeconds = 0.3;
  // Gives the side card time to appear; asked at once, it might not have a position yet.
  co_await Seconds(kCardSeconds);
  const auto card = flights.sideCards.GetActiveCardPosition(EventType::MergeEvent);
  // The origin is the side card if there is one, then the map badge, then the centre of the
  // screen.
  const Object* place = badge ? badge.Get() : flights.center.Get();
  // With no place at all, nothing is announced.
  if (!card && !place) co_return;
  const Vec3 origin = FlightToGround(ScreenToFlight(card ? *card : place->WorldCenter()));
  for (const GenericRewardSettings& reward : rewards) {
    flights.announcer.Collect(origin, reward, RewardType::LiveOps);
  }
}

void LiveOpsMergeEventInteractionController::SetupView(const LiveOpsVisualsDatabaseEntry& look,
                                                       BaseLiveOpsUIState* view) {
  const auto own = looks_.GetVisuals<LiveOpsMergeEventVisualsDatabaseEntry>(event_.VisualsId());
  // Without an entry for this event's look, the view keeps what its template holds, title
  // included.
  if (!own) return;
  view_->SetTitle(ValidateAndGetTranslation(texts_, event_.Title()));
  view_->SetBackground(own->inProgressBackgroundSprite);
  view_->SetProgressBarIcon(own->progressBarIcon);
  view_->SetHowToEarnIcon(own->howToEarnIcon);
  const std::string& line = event_.Texts().gameplayDescription;
  if (!line.empty()) view_->SetHowToEarnText(ValidateAndGetTranslation(texts_, line));
}

void LiveOpsMergeEventInteractionController::SyncView() {
  const auto& track = event_.Track();
  const IClaimableRewardModel* next = track.NextReward();
  // With 20 points and the next step at 50 this gives "20/50" and a ratio of 0.4. After the last
  // step the goal is the track's total and the bar is full.
  const int goal = next ? next->PointsGoal() : track.TotalPointsRequired();
  const float ratio =
      next ? static_cast<float>(track.CurrentPoints()) / static_cast<float>(goal) : 1;
  ShowTime();
  view_->SetupCurrentProgress(fmt::format("{}/{}", track.CurrentPoints(), goal), ratio);
  // Only the first reward of a step is shown, even if it has several.
  if (next && !next->Rewards().empty()) {
    const GenericRewardSettings& reward = next->Rewards().front();
    view_->SetupNextReward(pictures_.SpriteOf(reward), reward.GetQuantityString());
  } else {
    view_->SetupNextReward("", "");
  }
  ShowFinalReward();
  // Left to the end, so that the view is filled before the event is closed.
  if (event_.IsProgressionCompleted()) event_.HandleProgressionCompleted();
}

void LiveOpsMergeEventInteractionController::ShowFinalReward() {
  const IClaimableRewardModel* last = event_.Track().FinalReward();
  if (!last || last->Rewards().empty()) return;
  const GenericRewardSettings& reward = last->Rewards().front();
  view_->SetupFinalRewardIcon(pictures_.LargeSpriteOf(reward));
  const int id = reward.GetRewardId();
  // The info button appears only for an item that has a page to open; for other rewards the id is
  // passed but not kept.
  view_->SetFinalRewardInfoButtonActive(reward.itemReward && itemPage_.HasPage(id), id);
}

void LiveOpsMergeEventInteractionController::ShowTime() {
  view_->SetTimer(times_.FormatLeft(event_.TimeToEnd()));
}

void LiveOpsMergeEventInteractionController::OnEnable() {
  // A tick must not run SyncView, which would start the bar's tween again each time.
  listeners_ += event_.OnTimerUpdated.Subscribe([this] { ShowTime(); });
  listeners_ += event_.OnPointsUpdated.Subscribe([this] { SyncView(); });
  // The view sends the id that ShowFinalReward stored last.
  listeners_ += view_->OnFinalRewardInfoClick.Subscribe([this](int item) { itemPage_.Open(item); });
}
