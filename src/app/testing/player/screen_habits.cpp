/*
 * Each habit here looks at the screen through PlayerMind and answers with one gesture, or with an
 * empty Intent when it has nothing to do, so that FirstUrge in SimulatedPlayer can go on to the
 * next habit. No habit remembers how far a dialog has come. One that needs several taps is called
 * again and reads its progress off the screen, which is why confirm buttons are tried before
 * choices. Many hold back during a lesson or while its overlay dims the screen, and leave the
 * finger to FollowLesson.
 */
#include "app/testing/player/screen_habits.h"

#include <fmt/format.h>

#include <utility>

#include "app/testing/player/board_sight.h"
#include "board/board.h"
#include "events/almanac/almanac_model.h"
#include "events/findings/findings_event_model.h"
#include "platform/engine/input/button.h"
#include "toolkit/random.h"
#include "tutorial/sub_step_settings.h"
#include "tutorial/view/tutorial_view.h"

namespace habits {
namespace {

// The lesson data is checked first, because the object is dereferenced without a null check. A
// lesson with opacity 0 is running but shows nothing, so it counts as out of sight.
bool IsLessonInSight(const PlayerMind& he) { return he.Lesson() && he.Find("lesson")->opacity > 0; }

bool IsScreenDimmed(const PlayerMind& he) {
  return IsLessonInSight(he) && he.See<TutorialView>().overlay->IsShown();
}

std::optional<Vec2> Fingertip(const PlayerMind& he) {
  // The pointer can be missing while lessonHand is still there. WatchHand takes that gap as the
  // finger being lifted.
  const Object* pointer = he.Find("lessonHand/pointer");
  return pointer ? std::optional(pointer->WorldCenter()) : std::nullopt;
}

// A hand that stays where it is taps. One that drags is seen again at its start after a pause.
Intent WatchHand(PlayerMind& he) {
  constexpr int kFramesOfATap = 66;
  constexpr int kLongestWatch = 400;
  constexpr float kShortestDrag = 60;
  // This stays empty until the pointer has been seen to appear. If it was visible from the first
  // look, he may have come in the middle of a drag, so its first disappearance gives no gesture
  // and he waits for the next round.
  std::optional<Vec2> start;
  std::optional<Vec2> last = Fingertip(he);
  int stillFrames = 0;
  for (int frame = 0; frame < kLongestWatch && he.Find("lessonHand"); ++frame) {
    he.Watch();
    const std::optional<Vec2> now = Fingertip(he);
    if (now && !last) start = now;
    if (!now && last && start) {
      // A drag shorter than 60 becomes a tap at its end. From (100, 100) to (130, 140) the length
      // is 50, so both ends become (130, 140); a length of 80 would keep its own start.
      return Gesture{Length(*last - *start) < kShortestDrag ? *last : *start, *last};
    }
    // A step of 2 or more, or a frame without the pointer, sets the count back to 0, so a tap
    // needs 66 quiet frames in a row.
    stillFrames = now && last && Length(*now - *last) < 2 ? stillFrames + 1 : 0;
    if (stillFrames == kFramesOfATap) return Gesture{*now, *now};
    last = now;
  }
  return {};
}

}  // namespace

Intent FollowLesson(PlayerMind& he) {
  constexpr double kReadingSeconds = 2;
  if (!IsLessonInSight(he)) return {};
  const std::string line = he.Read("speechText");
  // The exchange remembers the line even when it is empty. He pauses once for a line that stays,
  // but again if the same words come back after a blank.
  if (line != std::exchange(he.lastLine, line) && !line.empty()) he.Think(kReadingSeconds);

  if (const Intent shown = WatchHand(he)) return shown;
  // Watching the hand took time, so the text is read again: a line that has changed in the
  // meantime must not be tapped away unread. Without the dimming overlay there is no tap either,
  // and other habits get their turn.
  if (line.empty() || he.Read("speechText") != line || !IsScreenDimmed(he)) return {};
  const Vec2 words = he.Find("speechText")->WorldCenter();
  return Gesture{words, words};
}

Intent TakeReward(PlayerMind& he) {
  return IsScreenDimmed(he) ? Intent() : he.PressOneOf({"takeRewards", "newGenerator/ok"});
}

Intent ReadHowToPlay(PlayerMind& he) { return he.Press("closeHowToPlay"); }

Intent TakeMorningsPresent(PlayerMind& he) {
  return he.PressOneOf({"MultipleEarnedItemView/overlay", "DailyRewardsUIView/today"});
}

Intent WatchAd(PlayerMind& he) {
  constexpr int kLongestAd = 60 * 12;  // frames
  for (int frame = 0; frame < kLongestAd && he.Find("AdCardView"); ++frame) {
    // The button is tried before each watched frame, so he leaves as soon as it can be pressed.
    // After 720 frames he stops waiting.
    if (const Intent thanks = he.Press("AdCardView/thanks")) return thanks;
    he.Watch();
  }
  const Object* offer = he.Find("watchForEnergy");
  return offer && offer->isInteractable && !he.Lesson() ? he.PressWhenRead("watchForEnergy")
                                                        : Intent();
}

// Mostly the other device has the newer game.
Intent ChooseGame(PlayerMind& he) {
  constexpr int kTimesBeforeHeKeepsHisOwn = 5;
  if (he.Find("AlertPopup")) return he.PressFrontmost("confirmButton");  // there may be two
  if (!he.Find("cloudSaveInfo")) return {};
  // Choosing a game takes two calls: one presses a side, and a later one finds the confirm button
  // and presses it.
  if (const Intent confirm = he.Press("confirmButton")) return confirm;
  // The draw is 0 to 4 and only 0 keeps the local game, so he takes the cloud four times in five.
  const bool takesCloud = he.whim.Range(0, kTimesBeforeHeKeepsHisOwn) > 0;
  return he.Press(takesCloud ? "cloudSaveInfo/button" : "localSaveInfo/button");
}

Intent AnswerPrompt(PlayerMind& he) {
  return he.PressOneOf({"okButton", "NotificationUIView/negativeButton",
                        "ReviewIncentiveUIView/negativeButton",
                        "FeedbackIncentiveUIView/negativeButton", "UserFeedbackUIView/answerNow",
                        "BundleOneTimeOfferUIView/negativeButton"});
}

// The first look of a place is always free.
Intent ChooseLook(PlayerMind& he) {
  const Object* looks = he.Find("optionsGroup/options");
  if (!looks || he.Lesson()) return {};
  if (const Intent confirm = he.Press("confirm")) return confirm;
  // The options must hold at least one button, as the result is used without a check.
  return he.Tap(looks->InChildren<Button>(false)->GetObject());
}

Intent MakeChoice(PlayerMind& he) {
  const Object* overlay = he.Find("choiceOverlay");
  if (!overlay) return {};
  // Without decisions on show, the overlay itself takes the tap.
  if (!he.Find("decisions")) return he.Tap(*overlay);
  if (he.whim.Range(0, 2) == 0) return he.PressOneOf({"decision0", "decision1"});
  return he.PressOneOf({"decision1", "decision0"});
}

Intent SkipStory(PlayerMind& he) {
  // A careful player leaves the story to ReadStory; during a lesson both stand back.
  return he.kind.isCareful || he.Lesson() ? Intent() : he.Press("skip");
}

Intent ReadStory(PlayerMind& he) {
  if (he.Lesson()) return {};
  return he.PressOneOf({"getUp", "goOn", "nextLine", "nextPicture", "nextBubble"});
}

Intent PayQuest(PlayerMind& he) {
  return IsScreenDimmed(he) ? Intent() : he.Press("objectives/pay");
}

// The last of the three is the one that energy and coins cannot buy.
Intent ChoosePresent(PlayerMind& he) {
  constexpr int kOptions = 3;
  if (const Intent confirm = he.Press("present/confirm")) return confirm;
  // If the confirm button is there but could not be pressed, he waits and does not choose anew.
  if (!he.Find("present") || he.Find("present/confirm")) return {};
  // The careful player takes option 2, the last; the others draw from 0 to 2.
  const int option = he.kind.isCareful ? kOptions - 1 : he.whim.Range(0, kOptions);
  if (const Intent choice = he.Press(fmt::format("present/option{}", option))) return choice;
  return he.PressOneOf({"present/option0", "present/option1"});  // that one lies under his finger
}

// These ask about what he has just begun himself.
Intent SayYes(PlayerMind& he) {
  for (const char* question : {"saleQuestion", "hourglassQuestion", "mirrorQuestion"}) {
    const std::string yes = std::string(question) + "/positiveButton";
    if (const Intent press = he.PressWhenRead(yes)) return press;
  }
  return {};
}

Intent TakeFromStorage(PlayerMind& he) {
  if (he.Lesson() || !he.Find("backRoom")) return {};
  const std::optional<int> slot = BoardSight(he).SlotWorthEmptying();
  return slot ? he.Press(fmt::format("backRoom/slot{}/stored", *slot)) : Intent();
}

Intent AnswerEvent(PlayerMind& he) {
  return he.PressOneOf({"LiveOpsUIView/acceptButton", "LiveOpsUIView/genericButton",
                        "PackOpeningUIView/overlayButton", "PageAlbumRewardOverlayView/claimButton",
                        "LiveOpsClashNewRoundUIView/rayCastButton", "LiveOpsUIView/claimButton",
                        "LiveOpsUIView/completeButton",
                        "LiveOpsEnergyManiaIntroductionUIView/overlayButton"});
}

Intent JoinClovers(PlayerMind& he) { return he.PressOneOf({"DashEventStartUIView/acceptButton"}); }

Intent OpenLostBox(PlayerMind& he) {
  const auto& event = he.See<FindingsEventModel>();
  const bool isFree =
      FindingsEventModel::GetPurchaseType(event.GetPack()) == FindingsEventPurchaseType::Free;
  if (he.Lesson() || he.IsStoryOn() || !event.IsEventInProgress() || !isFree) return {};
  return he.PressOneOf({"selectedPack/purchaseButton", "lostBadge"});
}

// He takes what he has found, page by page.
Intent ReadAlmanac(PlayerMind& he) {
  return IsScreenDimmed(he)
             ? Intent()
             : he.PressOneOf({"pointsOverlay", "participateButton", "collectButton"});
}

Intent OpenAlmanac(PlayerMind& he) {
  const auto& almanac = he.See<ZidezadePassEventModel>();
  const bool hasNews = almanac.HasClaimableRewards() || almanac.HasFulfilledMissions();
  // Without the check for news he would open the almanac again each time he had closed it.
  if (he.Lesson() || he.IsStoryOn() || !almanac.IsEventInProgress() || !hasNews) return {};
  return he.PressOneOf({"almanacStripBadge", "almanacBadge"});
}

Intent TakeWhatAnEventLeft(PlayerMind& he) {
  return he.PressOneOf({"confirmationButton", "EarnedItemView/tapCatcher"});
}

Intent ClosePopup(PlayerMind& he) {
  return IsScreenDimmed(he) ? Intent() : he.PressFrontmost("closeButton");
}

Intent OpenBoard(PlayerMind& he) {
  // During a lesson its own enableHelpers decides, even though a story may count as on; otherwise
  // the story must be over.
  const bool isFree = he.Lesson() ? he.Lesson()->enableHelpers : !he.IsStoryOn();
  // The same button also leads off the board, as LeaveForTreasure uses it, so it must not be
  // pressed when the board is open.
  return isFree && !he.See<IBoardModel>().IsOpen() ? he.Press("openBoard") : Intent();
}

}  // namespace habits
