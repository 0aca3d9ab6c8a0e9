#pragma once

#include "app/testing/player/player_mind.h"

// What the simulated player does about lessons, story and popups.
namespace habits {

Intent FollowLesson(PlayerMind& he);  // takes its own time: he reads, and watches the hand
Intent TakeReward(PlayerMind& he);
Intent ReadHowToPlay(PlayerMind& he);
Intent TakeMorningsPresent(PlayerMind& he);  // and the luggage that comes with some
Intent WatchAd(PlayerMind& he);              // for energy, to its end
Intent ChooseGame(PlayerMind& he);
Intent AnswerPrompt(PlayerMind& he);
Intent ChooseLook(PlayerMind& he);
Intent MakeChoice(PlayerMind& he);
Intent SkipStory(PlayerMind& he);
Intent ReadStory(PlayerMind& he);
Intent PayQuest(PlayerMind& he);
Intent ChoosePresent(PlayerMind& he);
Intent SayYes(PlayerMind& he);
Intent TakeFromStorage(PlayerMind& he);
Intent AnswerEvent(PlayerMind& he);          // in the window of a live event
Intent OpenAlmanac(PlayerMind& he);          // when it has news
Intent ReadAlmanac(PlayerMind& he);          // and takes what it gives
Intent TakeWhatAnEventLeft(PlayerMind& he);  // at its end
Intent LookForTreasure(PlayerMind& he);      // when the shop's button is golden
Intent TakeTreasure(PlayerMind& he);         // for an ad, also if he buys nothing else
Intent GoShopping(PlayerMind& he);
Intent BuyInShop(PlayerMind& he);
Intent JoinClovers(PlayerMind& he);
Intent OpenLostBox(PlayerMind& he);  // if it costs nothing

// With real money, and the gems that come with it: customer_habits.cpp
Intent PayInStore(PlayerMind& he);
Intent TakeOffer(PlayerMind& he);  // that Toast has put aside
Intent BuyHardback(PlayerMind& he);
Intent BuyLostBox(PlayerMind& he);
Intent BuyEnergy(PlayerMind& he);
Intent BuyGems(PlayerMind& he);

Intent ClosePopup(PlayerMind& he);
Intent GoUp(PlayerMind& he);  // to an event's board, if there is something to do
Intent OpenBoard(PlayerMind& he);

}  // namespace habits
