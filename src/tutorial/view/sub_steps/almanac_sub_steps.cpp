/*
 * Plays the lesson steps around the Almanac, from opening it to collecting a reward and looking at
 * the other edition. The steps that show something in the book first call WaitForBook, which
 * brings it to rest at its first page, then light places, show a dialog and wait for the player.
 * What they show is kept in a local Holds, and so vanishes however the routine ends.
 */
#include "tutorial/view/sub_steps/almanac_sub_steps.h"

#include <algorithm>

#include "events/almanac/almanac_model.h"
#include "events/almanac/view/almanac_views.h"
#include "events/almanac/view/earned_points_ui_controller.h"
#include "events/almanac/view/reward_track_ui_controller.h"

namespace {

constexpr double kPopupOpeningSeconds = 0.35;  // its buttons stand still afterwards

using Book = ZidezadePassEventRewardTrackUIView;

// Pages are counted from the last child, which is the first one. A book may have none.
Rect PageIn(const Object& column, size_t page) {
  const auto& children = column.Children();
  if (children.empty()) return column.WorldRect();
  // Pages start at 1. Of five children page 1 is index 4 and page 2 is index 3; a page beyond the
  // count, such as 9, gives index 0.
  return children[children.size() - std::min(page, children.size())]->WorldRect();
}

// The pages of the other edition, and the task that only comes with it: the last one.
std::vector<Rect> HardbackIn(const Book& book) {
  std::vector<Rect> places = {book.goldenTicketRect->WorldRect()};
  const auto& tasks = book.missionsContainer->Children();
  // Searched from the back, passing over inactive tasks. If none is active, the ticket alone is
  // lit.
  const auto last = std::find_if(tasks.rbegin(), tasks.rend(),
                                 [](const auto& task) { return task->IsActiveInHierarchy(); });
  if (last != tasks.rend()) places.push_back((*last)->WorldRect());
  return places;
}

}  // namespace

Routine TutorialZidezadePassOpenSubStep::Execute() {
  co_await WaitForPopups();
  // The same call serves the lesson and the restart, so both leave the same screen open. If the
  // event is not ready nothing opens, and the lesson goes on.
  FastForward();
  co_await NextFrame();
}

void TutorialZidezadePassOpenSubStep::FastForward() {
  if (almanac_.IsEventReady()) almanac_.ActiveEventBadgeButtonInteract();
}

Routine TutorialZidezadePassEnterSubStep::Execute() {
  if (almanac_.HasParticipated()) co_return;
  Require(IsOpen(screen_), "The Almanac is closed.");
  Button& join = *screen_.Value()->participateButton;
  Holds held;
  if (common_.enableOverlay) {
    // DimAllBut does nothing without enableOverlay, which is why the other branch hides the cross
    // and blocks the remaining screen itself.
    DimAllBut(join.GetObject(), held);
  } else {
    HideCross(join.GetObject());
    held += tools_.overlay.ShowShield();
    held += tools_.overlay.LetThroughOverlay(join.GetObject());
  }
  held += ShowDialogBeside(join.GetObject());
  co_await Seconds(kPopupOpeningSeconds);
  held += tools_.pointer.ShowTap(join.GetObject(), common_.helperWaitTime);
  const Subscription joined = AchieveAt(join.OnClick);
  // WaitForPlayer looks at the achievement before this condition, so a tap on the button that also
  // closes the screen is no failure.
  co_await WaitForPlayer([this] { return IsOpen(screen_); });
}

bool AlmanacSubStep::IsBookOpen() const { return open_.book.IsViewActive(); }

// What he has earned meanwhile is told first.
Routine AlmanacSubStep::WaitForBook() {
  if (IsBookOpen()) HideCross(open_.screen.Value()->GetObject());
  co_await Until([this] { return !open_.earnedPoints.IsShown(); });
  // Lasts until this routine returns. A caller that needs the screen blocked for longer puts up a
  // shield of its own.
  const UIHold shield = tools_.overlay.ShowShield();  // or he might close it meanwhile
  co_await Until([this] { return !open_.book.IsScrolling(); });
  // Checked after the waits, since the book may have been closed, or never opened, in the
  // meantime.
  Require(IsBookOpen(), "The Almanac is closed.");
  open_.book.ShowFirstPage();
  // Callers measure the pages next, so the jump to the first page gets a frame to take effect.
  co_await NextFrame();
}

void AlmanacSubStep::Light(const std::vector<Rect>& places, Holds& held) const {
  // The highlight wins when both flags are set; with neither, nothing is lit.
  if (common_.enableHighlight) {
    held += tools_.overlay.ShowHighlight(places);
  } else if (common_.enableOverlay) {
    held += tools_.overlay.ShowLightOverlay();
  }
}

UIHold AlmanacSubStep::ShowDialogBesideAll(const std::vector<Rect>& places) {
  constexpr float kGap = 0.03f;
  // Needs at least one place. The dialog is anchored to the middle of the top and bottom edges of
  // the area around them all, so it covers none of them from between.
  Rect all = places.front();
  for (const Rect& place : places) all = Around(all, place);
  return ShowDialogBeside({all.Center().x, all.Top()}, {all.Center().x, all.Bottom()}, kGap);
}

struct TutorialZidezadePassTourSubStep::Kind {
  TutorialSubStepType type;
  std::vector<Rect> (*lit)(const Book& book);
};

// The type must have a row in this table, as the result of the search is used unchecked. A new
// kind of tour needs its row first.
const TutorialZidezadePassTourSubStep::Kind& TutorialZidezadePassTourSubStep::GetKind() const {
  using enum TutorialSubStepType;
  static constexpr Kind kinds[] = {
      {ZidezadePassRewardTrackOverview,
       [](const Book& book) -> std::vector<Rect> {
         // One area, from the first page on the left to the second on the right.
         return {Around(PageIn(*book.leftIconBoxesContainer, 1),
                        PageIn(*book.rightIconBoxesContainer, 2))};
       }},
      {ZidezadePassRewardTrackProgress,
       [](const Book& book) -> std::vector<Rect> {
         return {Around(PageIn(*book.pointsContainer, 1), PageIn(*book.pointsContainer, 2))};
       }},
      {ZidezadePassRewardTrackRewardUnlock,
       [](const Book& book) -> std::vector<Rect> {
         return {book.scrollRect->GetObject().WorldRect()};
       }},
      {ZidezadePassRewardTrackMissionTip,
       [](const Book& book) -> std::vector<Rect> { return {book.missionsRect->WorldRect()}; }},
      {ZidezadePassRewardTrackGoldenTicket, HardbackIn},
  };
  return *std::ranges::find(kinds, common_.type, &Kind::type);
}

Routine TutorialZidezadePassTourSubStep::Execute() {
  if (common_.type == TutorialSubStepType::ZidezadePassRewardTrackMissionTip &&
      !open_.almanac.MissionsModel().AreDailyMissionsEnabled()) {
    co_return;
  }
  co_await WaitForBook();
  // Measured once, when the book lies still; the shield below keeps the player from moving it
  // afterwards.
  const std::vector<Rect> places = GetKind().lit(*open_.screen.Value());
  Holds held;
  Light(places, held);
  held += tools_.overlay.ShowShield();
  // The dialog goes into the outer Holds, so it outlasts Say and stays up until the tap.
  co_await Say([&] { held += ShowDialogBesideAll(places); });
  co_await WaitForTapOnOverlay([this] { return IsBookOpen(); });
}

Routine TutorialZidezadePassRewardCollectSubStep::Execute() {
  constexpr auto kSide = EventRewardClaimType::CommonReward;
  co_await WaitForBook();
  Require(!open_.almanac.Rewards().empty());
  const EventRewardSettings page = open_.almanac.Rewards().front();
  const TrackEventData& track = *open_.almanac.TrackData();
  // Gives just the points that are missing, and none if the page is reached already.
  if (!track.IsReached(page)) open_.almanac.ForceEarnPoints(track.PointsNeeded(page));
  // More than a question: asked again in each frame of the wait, it also brings the book back to
  // its first page.
  const auto isThere = [&] {
    if (!IsBookOpen()) return false;
    open_.book.ShowFirstPage();  // he can push it out of the light
    return open_.almanac.CanClaim(kSide, page.id) &&
           !open_.almanac.ResolveRewards(track, kSide, page).empty();
  };
  if (!isThere()) co_return;  // he has taken it already, or it pays nothing

  // The last child is the first page, as in PageIn.
  Object& box = *open_.screen.Value()->leftIconBoxesContainer->Children().back();
  Button& take = box.InChildren<ZidezadePassEventIconBoxUIView>()->CollectButton();
  Holds held;
  Light({box.WorldRect()}, held);
  held += ShowDialogBesideAll({box.WorldRect()});
  held += tools_.pointer.ShowTap(take.GetObject(), common_.helperWaitTime);
  const Subscription taken = AchieveAt(open_.screen.Value()->OnLeftIconBoxContainerButtonClicked);
  // Once the reward is taken isThere turns false; the achievement, which is checked first, keeps
  // that from ending the lesson as a failure.
  co_await WaitForPlayer(isThere);
}

Routine TutorialZidezadePassIAPBuySubStep::Execute() {
  co_await WaitForBook();
  Button& buy = *open_.screen.Value()->goldenTicketActivateButton;
  Require(buy.IsEnabled(), "The other edition is not for sale.");
  Holds held;
  Light({buy.GetObject().WorldRect()}, held);
  held += ShowDialogBesideAll({buy.GetObject().WorldRect()});
  held += tools_.pointer.ShowTap(buy.GetObject(), common_.helperWaitTime);
  // The press is what counts, whether or not a purchase follows.
  const Subscription pressed = AchieveAt(buy.OnClick);
  co_await WaitForPlayer([&] { return IsBookOpen() && buy.IsEnabled(); });
}

Routine TutorialZidezadePassToastNotificationSubStep::Execute() {
  Require(IsBookOpen(), "The Almanac is closed.");
  const UIHold shield = tools_.overlay.ShowShield();
  co_await WaitForCollectibles();
}
