/*
 * Holds everything the simulated player can do, as one constant table whose order is his order of
 * preference. A row joins a name and a time for thinking with the function that looks for the
 * touch, either on the screen or on the board. Small wrappers set a flag on a row while the table
 * is built at compile time. Callers get a view of the table and may keep pointers to its rows,
 * since it lives as long as the program.
 */
#include "app/testing/player/habits.h"

#include "app/testing/player/board_habits.h"
#include "app/testing/player/screen_habits.h"

namespace {

using namespace habits;

// An answer to what greets him when he opens the game.
constexpr Habit Greeted(Habit habit) {
  // MonthWatcher reads this flag: a touch by such a habit still belongs to the greeting, even if
  // no greeting is on the screen any more. The habit is taken by value, so a row can be written as
  // a braced list.
  habit.takesGreetings = true;
  return habit;
}

constexpr Habit Paid(Habit habit) {
  habit.costsMoney = true;
  return habit;
}

// Keeps the event's board apart from the main one. Merge stands in the table twice for this
// reason, once plain and once with this flag.
constexpr Habit Upstairs(Habit habit) {
  habit.isUpstairs = true;
  return habit;
}

// The third place is for the screen and the fourth for the board, so a board row has nullptr
// before its function, and a screen row needs nullptr after it only if a limit for a sitting
// follows: "go shopping" may happen once, "buy energy" twice. The order matters within a board
// too: "sell in haste" is asked before "merge", the plain "sell" long after it. The film puts
// these names into its file names, so they must not contain a slash.
constexpr Habit kHabits[] = {
    {"choose a game", 2, ChooseGame},
    {"follow the lesson", 0, FollowLesson},
    {"take a reward", 1.5, TakeReward},
    Greeted({"read how to play", 4, ReadHowToPlay}),
    Greeted({"take the morning's present", 1.5, TakeMorningsPresent}),
    Paid({"pay in the store", 2, PayInStore}),
    {"watch an ad", 1, WatchAd},
    Paid({"buy gems", 2, BuyGems}),
    Paid({"buy energy", 1.5, BuyEnergy, nullptr, 2}),  // the second time with new gems
    Greeted({"answer a question", 1.5, AnswerPrompt}),
    {"choose a look", 3, ChooseLook},
    {"make a choice", 4, MakeChoice},
    {"skip the story", 1, SkipStory},
    {"read the story", 2, ReadStory},
    {"pay the quest", 1, PayQuest},
    {"choose a present", 1.5, ChoosePresent},
    {"say yes", 1, SayYes},
    {"take from storage", 1, TakeFromStorage},
    Greeted({"answer an event", 2, AnswerEvent}),
    {"join the clovers", 2, JoinClovers},
    {"open a lost box", 2, OpenLostBox},
    Paid({"buy a lost box", 2, BuyLostBox, nullptr, 5}),
    {"read the Almanac", 1, ReadAlmanac},
    Paid({"buy the Hardback", 3, BuyHardback}),
    Paid({"take an offer", 3, TakeOffer}),
    Greeted({"take what an event left", 1.5, TakeWhatAnEventLeft}),
    {"take a treasure", 2, TakeTreasure},
    {"buy in the shop", 1.5, BuyInShop},
    Greeted({"close a popup", 1, ClosePopup}),
    {"go shopping", 1, GoShopping, nullptr, 1},
    {"follow the golden button", 1, LookForTreasure, nullptr, 2},
    {"open the Almanac", 1, OpenAlmanac, nullptr, 3},
    {"go up", 1, GoUp, nullptr, 2},
    {"open the board", 1, OpenBoard},

    {"open the quest", 1, nullptr, OpenQuest},
    {"ask for a special order", 2, nullptr, AskForSpecialOrder},
    {"deliver", 2, nullptr, Deliver},
    {"take a clover's reward", 1.5, nullptr, TakeCloverReward},
    {"look at an event's news", 1.5, nullptr, LookAtEventNews},
    {"hear the bell", 1, nullptr, LeaveForTreasure, 2},
    {"tap on", 0.4, nullptr, TapOn},
    {"put into a bag", 2, nullptr, PutIntoBag},
    {"store", 2, nullptr, Store},
    {"sell in haste", 1.5, nullptr, SellInHaste},
    {"merge", 1.3, nullptr, Merge},
    {"collect", 0.5, nullptr, Collect},
    {"unpack the reward box", 1, nullptr, UnpackRewardBox},
    {"open a present", 1, nullptr, OpenPresent},
    {"unlock luggage", 1, nullptr, UnlockLuggage},
    {"cut", 3, nullptr, Cut},
    {"mirror", 3, nullptr, Mirror},
    {"take from a bag", 1, nullptr, TakeFromBag},
    {"open the storage", 1, nullptr, OpenStorage},
    {"move the hen", 1.5, nullptr, MoveHen},
    {"tap what is free", 0.6, nullptr, TapWhatIsFree},
    {"tap a generator", 0.6, nullptr, TapGenerator},
    {"tap without energy", 1, nullptr, TapWithoutEnergy, 2},
    {"use tea or time", 1, nullptr, UseTeaOrTime},
    {"play music", 1, nullptr, PlayMusic},
    {"sell", 1.5, nullptr, Sell},
    {"look at the town", 1, nullptr, CloseBoard, 1},

    Upstairs({"use a key", 1, nullptr, UseKey}),
    Upstairs({"merge upstairs", 1.3, nullptr, Merge}),
    Upstairs({"keep", 1, nullptr, Keep}),
    Upstairs({"empty the box upstairs", 0.6, nullptr, EmptyBoxUpstairs}),
    Upstairs({"sweep", 0.7, nullptr, Sweep}),
    Upstairs({"climb", 0.7, nullptr, Climb}),
    Upstairs({"go down", 1, nullptr, GoDown}),
};

}  // namespace

std::span<const Habit> PlayerHabits() { return kHabits; }
