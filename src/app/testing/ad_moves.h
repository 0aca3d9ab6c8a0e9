/*
 * Plays a rewarded ad through the screen of a running test game. Watch and Leave first wait for
 * the card, then let time pass before they press its button: thanks after 8.2, closeButton after
 * 1. A wait that runs out throws an Error.
 */
#pragma once

#include "ads/ad_manager.h"
#include "app/testing/test_game.h"
#include "platform/services/own_ads.h"

// Watches the game's own ads, by finger.
struct AdMoves {
  OwnAds& Network() { return game.Get<OwnAds>(); }
  bool IsReady() { return game.Get<IAdManager>().IsReady(AdType::Rewarded); }
  bool IsShown() { return game.journey.IsShown("AdCardView"); }

  void WaitUntilReady() {
    if (!game.WaitUntil([this] { return IsReady(); })) throw Error("there is no ad");
  }
  void WaitForCard() {
    if (!game.WaitUntil([this] { return IsShown(); }, 10)) throw Error("the ad does not appear");
  }
  void Watch() {
    WaitForCard();
    game.journey.Wait(8.2);
    game.journey.Press("AdCardView/thanks");
  }
  void Leave() {
    WaitForCard();
    game.journey.Wait(1);
    game.journey.Press("AdCardView/closeButton");
  }

  TestGame& game;
};
