/*
 * Shows what the player has earned, as a coroutine that walks through up to three panels: the
 * completed missions, the sum of points and a pending milestone. Each panel waits for a tap, which
 * the overlay's handler passes on through a flag. Enable fetches the view once and starts the
 * walk; it then ends by itself, or Disable cuts it short when the event instance changes. On both
 * ways out the view is hidden and the model is told that the display was closed.
 */
#include "events/almanac/view/earned_points_ui_controller.h"

#include <algorithm>

#include "base/log.h"
#include "board/flights/screen_flights.h"
#include "events/almanac/view/almanac_views.h"
#include "events/almanac/view/mission_cards.h"
#include "platform/engine/input/input.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"
#include "toolkit/texts.h"
#include "ui/view/persistent_ui_view.h"

void ZidezadePassEarnedPointsUIController::Initialize() {
  subscriptions_ += model_.OnDisplayEarnedPoints.Subscribe(
      [this](const Missions& missions, int orderPoints, int missionPoints) {
        Enable(missions, orderPoints, missionPoints);
      });
  subscriptions_ += model_.OnEventInstanceUpdated.Subscribe([this] {
    // A running walk also means that the view exists, which Disable relies on.
    if (walk_.IsRunning()) Disable();
  });
}

void ZidezadePassEarnedPointsUIController::Enable(const Missions& missions, int orderPoints,
                                                  int missionPoints) {
  if (!view_) {
    view_ = lazyView_.Value();
    // The handler only raises a flag; the walk looks at it when it is ready for a tap.
    subscriptions_ += view_->overlay->OnClick.Subscribe([this] { wasTapped_ = true; });
  }
  view_->GetObject().SetActive(true);
  walk_.Start(Walk(*this, missions, orderPoints, missionPoints));
}

// Stopping the walk skips its last lines, so hiding the view and telling the model have to be done
// here as well.
void ZidezadePassEarnedPointsUIController::Disable() {
  view_->GetObject().SetActive(false);
  model_.CloseEarnedPointsInteract();
  walk_.Stop();
}

// An early tap was meant for what was there before.
Routine ZidezadePassEarnedPointsUIController::WaitForTap(
    ZidezadePassEarnedPointsUIController& self) {
  constexpr double kUntilTapsCount = 0.4;
  self.view_->tapHint->SetActive(false);
  co_await Seconds(kUntilTapsCount);
  self.view_->tapHint->SetActive(true);
  // Cleared after the delay and not before it: a tap at 0.3 seconds raises the flag, is forgotten
  // at 0.4, and the player has to tap again.
  self.wasTapped_ = false;
  co_await Until([&self] { return self.wasTapped_; });
}

// The missions are taken by value, since the coroutine goes on after Enable has returned and the
// caller's list may be gone.
Routine ZidezadePassEarnedPointsUIController::Walk(ZidezadePassEarnedPointsUIController& self,
                                                   Missions missions, int orderPoints,
                                                   int missionPoints) {
  constexpr double kMedalFlight = 0.9;
  ZidezadePassEarnedPointsUIView& view = *self.view_;
  // Leaves just the given panel visible; null hides all three and the dark behind them.
  const auto show = [&view](Object* panel) {
    for (Object* each : {view.missions.Get(), view.orders.Get(), view.milestone.Get()}) {
      each->SetActive(each == panel);
    }
    view.dark->SetActive(panel != nullptr);
  };

  if (!missions.empty()) {
    self.ShowMissions(missions);
    show(view.missions.Get());
    co_await WaitForTap(self);
  }

  self.ShowPoints(orderPoints, missionPoints);
  show(view.orders.Get());
  co_await WaitForTap(self);

  // With no milestone pending, the walk ends after the points.
  if (const int milestone = self.model_.MilestonePointsPendingToShow(); milestone > 0) {
    show(nullptr);
    view.tapHint->SetActive(false);
    self.medals_.MoveMedal(self.ui_.CenterScreenPoint().WorldCenter());
    co_await Seconds(kMedalFlight);
    const std::string points = std::to_string(milestone);
    // A milestone is shown as full: 50 becomes "50/50".
    view.milestoneText->SetText(points + "/" + points);
    show(view.milestone.Get());
    co_await WaitForTap(self);
  }
  self.view_->Service<Input>().MarkNew();
  self.view_->GetObject().SetActive(false);
  self.model_.CloseEarnedPointsInteract();
}

// With 30 points from orders and 20 from missions the text is "+50", and the remark names the 30.
// If all came from one source, that line is left out.
void ZidezadePassEarnedPointsUIController::ShowPoints(int orderPoints, int missionPoints) {
  view_->pointsText->SetText("+" + std::to_string(orderPoints + missionPoints));
  const std::string remark = RemarkOn(orderPoints, missionPoints);
  view_->orderPointsDescription->GetObject().SetActive(!remark.empty());
  view_->orderPointsDescription->SetText(remark);
}

// How many are from orders is only worth a line when others are not.
std::string ZidezadePassEarnedPointsUIController::RemarkOn(int orderPoints,
                                                           int missionPoints) const {
  // A pending milestone means that the book was not full before these points, so reaching the last
  // page is not yet remarked on as full. With no pages at all, the test of the pages holds.
  const bool wasBookFull =
      model_.MilestonePointsPendingToShow() == 0 &&
      std::ranges::all_of(model_.Rewards(), [this](const EventRewardSettings& page) {
        return model_.TrackData()->IsReached(page);
      });
  const LocalizedText text(texts_, "Main/season_pass_reward_screen_points");
  // A translation without exactly one field cannot take the number, so its line is left out and
  // the error is logged, even when the points are not mixed.
  const bool hasPlace = MatchesArguments(text.Value(), 1);
  if (!hasPlace) LogError("Order Collect text does not have exactly 1 field(s)!");
  const bool isMixed = orderPoints > 0 && missionPoints > 0 && hasPlace;
  std::string remark = isMixed ? text.Format(orderPoints) : "";
  if (isMixed && wasBookFull) remark += "\n";
  if (wasBookFull) remark += texts_.GetTranslation("Main/season_pass_full");
  return remark;
}

// Up to six have room; more are smaller.
void ZidezadePassEarnedPointsUIController::ShowMissions(const Missions& missions) {
  constexpr float kWidth = 1040;
  Object& cards = *view_->missionCards;
  // The cards only grow in number. After eight missions, a showing of three reuses the first three
  // and hides the other five.
  while (cards.Children().size() < missions.size()) {
    view_->Service<Templates>().Create<ZidezadePassMissionCardUIView>(
        "Almanac/ZidezadePassMissionCardUIView", cards);
  }
  const float scale = missions.size() > 6 ? 0.7f : 1;
  cards.scale = {scale, scale};
  // The width is set before scaling, so it grows as the scale shrinks: 1040 / 0.7 is about 1486,
  // which covers 1040 again once scaled.
  cards.size.x = kWidth / scale;
  size_t index = 0;
  for (const auto& child : cards.Children()) {
    const bool isUsed = index < missions.size();
    child->SetActive(isUsed);
    if (isUsed) {
      auto& card = *child->Get<ZidezadePassMissionCardUIView>();
      cards_.WriteDaily(missions[index], card);
      // These tasks are done, so no time is shown on them.
      card.SetTimer("");
    }
    ++index;
  }
}
