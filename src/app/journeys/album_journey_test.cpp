/*
 * Plays the collection album event through the game's own screens, from the first envelope to the
 * day the event ends. Settings are changed as asset files before the game starts; after that, card
 * packs enter through the reward inventory or a delivered order. A pack counts towards the album
 * as soon as it is taken out, while its screens queue in the priority trigger manager until they
 * are tapped or escaped away. The tests then compare three things: the album model, the names of
 * the open screens and where objects lie on the screen. The shared fixture ends every test by
 * checking that the game reported no errors.
 */
#include <gmock/gmock.h>

#include "app/testing/greetings.h"
#include "app/testing/hud_moves.h"
#include "app/testing/live_event_moves.h"
#include "app/testing/order_moves.h"
#include "app/testing/test_game.h"
#include "board/reward_box/reward_inventory_model.h"
#include "catalog/testing/test_catalog.h"
#include "liveops/kinds/collection/collection_event_interaction.h"
#include "liveops/kinds/collection/view/album_views.h"
#include "liveops/settings/live_ops_settings.h"
#include "orders/order_event_manager_model.h"
#include "ui/priority_trigger_manager.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

constexpr int kGreen = 1, kRed = 3;

// The constructor only prepares the game. Each test calls Start itself, so that assets it writes
// beforehand are in place when the game reads them.
struct AlbumJourney : testing::Test {
  AlbumJourney() { OpenToEverybody(game, 1900); }
  // This runs after the test body and before game is destroyed. It has to be EXPECT, because the
  // ASSERT macros return and cannot be used in a destructor.
  ~AlbumJourney() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  // Looked up at every use and not kept, so the same helper serves before and after a restart of
  // the game.
  LiveOpsCollectionEventInteractionModel& Event() {
    return InteractionOf<LiveOpsCollectionEventInteractionModel>(game);
  }
  CollectionAlbumModel& Album() { return Event().Album(); }
  // All packs are queued before the first is taken out, so with a count above one they wait
  // together. The screens that follow are left open for the caller, who closes them with
  // SeeScreens or by hand.
  void TakeEnvelopes(int packId, int count) {
    for (int i = 0; i < count; ++i) game.Get<RewardInventoryModel>().QueueCardPack(packId);
    for (int i = 0; i < count; ++i) EXPECT_TRUE(game.Get<RewardInventoryModel>().ForceRemove());
  }
  bool IsIdle() { return game.Get<PriorityTriggerManager>().IsIdle(); }
  // Every screen that comes, by its own button or by Escape alone; their names.
  std::vector<std::string> SeeScreens(bool byFinger) {
    std::vector<std::string> seen;
    // One turn handles one screen: it gets 1.2 seconds to come in, its name is noted, it is
    // closed, and 0.3 seconds later the manager is either idle or has the next one.
    while (!IsIdle()) {
      game.journey.Wait(1.2);
      seen.push_back(HudMoves(game).OpenScreens());
      if (!byFinger) {
        // A single Escape has to be enough. A screen that stayed would be noted a second time and
        // spoil the lists that the tests compare.
        HudMoves(game).Escape();
      } else if (game.journey.IsShown("PackOpeningUIView")) {
        // The first tap opens the envelope, the two seconds let the photos come out, and the
        // second tap closes the screen.
        game.journey.Press("overlayButton");
        game.journey.Wait(2);
        game.journey.Press("overlayButton");
      } else {
        game.journey.Press("PageAlbumRewardOverlayView/claimButton");
      }
      game.journey.Wait(0.3);
      // Without this a screen that cannot be closed would keep the loop running for good. It gives
      // up after 21 names, and the manager is then still not idle.
      if (seen.size() > 20) break;
    }
    return seen;
  }

  TestGame game;
};

// The parameter goes straight to SeeScreens: true closes screens by their buttons, false by
// Escape.
struct AlbumWays : AlbumJourney, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(By, AlbumWays, testing::Bool());

}  // namespace

TEST_P(AlbumWays, EnvelopesPagesAndTheFullAlbumFollowEachOther) {
  game.Start();
  // The first ten photos are found with every screen closed on the way, so that nothing old is
  // left in the queue when the counting starts.
  while (Album().CurrentProgress() < 10) {
    TakeEnvelopes(kGreen, 1);
    SeeScreens(false);
  }
  int envelopes = 0;
  // Here the screens are left alone on purpose and pile up. The loop still ends, because progress
  // rises when a pack is taken out and does not wait for its screen.
  while (Album().CurrentProgress() < 12) {
    TakeEnvelopes(kRed, 1);
    ++envelopes;
  }
  const auto seen = SeeScreens(GetParam());
  // One screen for each envelope, then at least two rewards, for what was filled last and for the
  // album. It must be an ASSERT, since the slices below step envelopes places into the list and
  // would run past its end if it were shorter.
  ASSERT_GE(seen.size(), envelopes + 2u);
  EXPECT_THAT(std::vector(seen.begin(), seen.begin() + envelopes),
              testing::Each("PackOpeningUIView"));
  // Rewards for a page and for the whole album share this one name, so only their place after the
  // envelopes is checked here.
  EXPECT_THAT(std::vector(seen.begin() + envelopes, seen.end()),
              testing::Each("PageAlbumRewardView"));
  EXPECT_TRUE(IsIdle());
  EXPECT_EQ(HudMoves(game).OpenScreens(), "");
}

TEST_F(AlbumJourney, WhoTapsOnAndOnStillSeesHisPhotos) {
  constexpr double kTempo = 0.3;
  game.Start();
  TakeEnvelopes(kGreen, 1);
  double secondsInSight = 0;
  while (!IsIdle()) {
    // The tap goes to the middle of the screen whatever lies there, as from somebody who does not
    // look.
    game.journey.Tap({540, 900});
    game.journey.Wait(kTempo);
    if (game.journey.IsShown("PackOpeningUIView/content")) secondsInSight += kTempo;
  }
  // Time is counted in steps of 0.3, so three sightings make 0.9 and are too few; the content has
  // to be in sight after at least four taps.
  EXPECT_GT(secondsInSight, 1);
}

TEST_F(AlbumJourney, AnOrdersEnvelopeIsOpenedAndLookedAtInTheAlbum) {
  game.wantsGreetings = true;
  game.Start();
  game.WaitUntil([&] { return game.journey.IsShown("acceptButton"); }, 5);
  game.journey.Wait(2);
  game.Shot("album-start");
  game.journey.Press("acceptButton");
  game.journey.Wait(0.7);
  game.Shot("album-how");
  game.journey.Press("LiveOpsInstructionsUIView/closeButton");
  game.journey.Wait(0.7);
  game.Shot("album-badge");

  OrderMoves bar(game);
  bar.Open();
  game.journey.Wait(1);
  const OrderPtr order = bar.Orders().front();
  // The model hands out its orders as const, so the score is written past that into the order
  // itself. RefreshOrders has to come after it, for the change is made behind the manager's back.
  const_cast<OrderData&>(order->Data()).difficultyScore = 13500;
  game.Get<OrderEventManagerModel>().RefreshOrders();
  game.journey.Wait(0.5);
  game.Shot("album-order");
  bar.Deliver(*order);
  game.journey.Wait(1);
  game.Shot("album-box");
  game.journey.Press("rewardBox");
  game.Film("album-envelope", 12, 6);
  game.journey.Wait(0.5);
  game.Shot("album-envelope-closed");
  game.journey.Press("overlayButton");
  game.Film("album-photos", 16, 6);
  game.journey.Wait(1.5);
  game.Shot("album-envelope-open");
  game.journey.Press("overlayButton");
  game.journey.Wait(0.5);
  EXPECT_EQ(Album().Pages().size(), 3u);
  // How many new photos the envelope holds is not fixed here. The count is kept, to be compared
  // with the cover's text and again after the restart.
  const int found = Album().CurrentProgress();
  EXPECT_GE(found, 1);

  HudMoves(game).Escape();
  game.journey.Wait(1.5);
  game.journey.Press("leftBadgesContainer/button");
  game.Film("album-opens", 8, 3);
  game.journey.Wait(0.5);
  game.Shot("album-cover");
  EXPECT_EQ(game.journey.Label("CollectionEventFullscreenUIView/progressText"),
            std::to_string(found) + "/12");
  game.journey.Press("pagesContainer/button");
  game.journey.Wait(0.3);
  game.Shot("album-page");
  // The album has three pages, so two steps lead from the first to the last, where nextButton must
  // be gone.
  game.journey.Press("nextButton");
  game.journey.Wait(0.3);
  game.journey.Press("nextButton");
  game.journey.Wait(0.3);
  game.Shot("album-page-3");
  EXPECT_FALSE(game.journey.IsShown("nextButton"));
  game.journey.Press("page/closeButton");
  game.journey.Wait(0.3);
  game.journey.Press("infoButton");
  game.journey.Wait(0.5);
  game.Shot("album-info");
  game.journey.Press("LiveOpsInstructionsUIView/closeButton");
  game.journey.Wait(0.3);
  game.journey.Press("album/closeButton");
  game.journey.Wait(0.3);
  EXPECT_TRUE(IsIdle());

  // The save comes before the kill, so the progress read after Start can only be what was written
  // to disk.
  game.SaveNow();
  game.Kill();
  game.Start();
  EXPECT_EQ(Album().CurrentProgress(), found);
}

TEST_F(AlbumJourney, EscapeLeavesAPageForTheCoverAndThenTheAlbum) {
  game.Start();
  game.journey.Press("leftBadgesContainer/button");
  game.journey.Wait(1);
  game.journey.Press("pagesContainer/button");
  game.journey.Wait(0.3);
  HudMoves(game).Escape();
  // infoButton belongs to the cover, so seeing it proves that the first Escape left the page but
  // not the album.
  EXPECT_TRUE(game.journey.IsShown("infoButton"));
  HudMoves(game).Escape();
  EXPECT_EQ(HudMoves(game).OpenScreens(), "");
}

TEST_F(AlbumJourney, IsExplainedBeforeAnythingElseGreetsHim) {
  // A second greeting competes with the album's own. It must wait until the instructions are
  // closed.
  AddGreeting(game.installers);
  game.wantsGreetings = true;
  game.Start();
  ASSERT_TRUE(game.WaitUntil([&] { return game.journey.IsShown("acceptButton"); }, 5));
  game.journey.Wait(2);
  game.journey.Press("acceptButton");
  game.journey.Wait(2);
  EXPECT_EQ(HudMoves(game).OpenScreens(), "live-ops-instructions-ui-view");
  game.journey.Press("LiveOpsInstructionsUIView/closeButton");
  game.journey.Wait(1);
  // Something is open again once the instructions are gone: the greeting that had to wait was put
  // off and not lost.
  EXPECT_NE(HudMoves(game).OpenScreens(), "");
}

TEST_F(AlbumJourney, IsExplainedAlsoToThoseWhoJoinWithoutBeingAsked) {
  const std::string name = "Settings/Remote/live-ops-template-settings-1900.json";
  std::string json = game.folder.Read("assets/" + name);
  // The new member goes in front of an existing one and brings its own comma, so the JSON stays
  // valid. If visualsId were not found, insert would throw and the test would fail at once.
  json.insert(json.find("\"visualsId\""), "\"autoParticipate\": true, ");
  game.WriteAsset(name, json);
  game.wantsGreetings = true;
  game.Start();
  game.journey.Wait(2);
  game.Shot("album-joined-by-itself");
  game.journey.Press("LiveOpsInstructionsUIView/closeButton");
  // The instructions came by themselves the first time. The badge and then the info button must be
  // able to bring them back.
  for (const char* button : {"leftBadgesContainer/button", "infoButton"}) {
    game.journey.Wait(1);
    game.journey.Press(button);
  }
  game.journey.Wait(1);
  EXPECT_TRUE(game.journey.IsShown("LiveOpsInstructionsUIView"));
}

TEST_F(AlbumJourney, ShowsWhatIsFull) {
  game.Start();
  std::set<std::string> pictured;
  while (Album().CurrentProgress() < 12) {
    TakeEnvelopes(kRed, 1);
    while (!IsIdle()) {
      game.journey.Wait(1);
      if (game.journey.IsShown("PageAlbumRewardOverlayView")) {
        // The same overlay serves a full page and the full album; albumState is in sight only for
        // the album.
        const std::string name =
            game.journey.IsShown("albumState") ? "album-full" : "album-page-full";
        // Several pages fill up on the way, but the set lets each of the two pictures be taken
        // only once.
        if (pictured.insert(name).second) game.Shot(name);
      }
      HudMoves(game).Escape();
      game.journey.Wait(0.3);
    }
  }
  game.journey.Press("leftBadgesContainer/button");
  game.journey.Wait(0.5);
  game.Shot("album-cover-full");
  game.journey.Press("pagesContainer/button");
  game.journey.Wait(0.3);
  game.Shot("album-page-all");
}

TEST_F(AlbumJourney, TheNamesInAFullEnvelopeCanBeRead) {
  const std::string balance = "Remote/live-ops-balance-catalog-settings-1900";
  auto settings = BuiltInSettings<LiveOpsTemplateBalanceCatalogSettings>(balance);
  // This is a reference into settings, so the changes made through it are part of what ToJson
  // writes below.
  auto& album =
      *settings.entries->front().progressionSettings.As<LiveOpsCardCollectionProgressionSettings>();
  // The first pack in the catalogue is the green one taken below. With twelve drops the envelope
  // is as full as the whole album, which the count of photos confirms.
  album.packCatalogSettings.packs.front().dropCount = 12;
  game.WriteAsset("Settings/" + balance + ".json", ToJson(settings));
  game.Start();
  TakeEnvelopes(kGreen, 1);
  game.journey.Wait(1.2);
  game.journey.Press("overlayButton");
  game.journey.Wait(5);
  game.Shot("album-full-envelope");
  const auto photos =
      game.journey.Find("PackOpeningUIView/cardsContainer").Collect<CollectionCardEntryView>();
  ASSERT_EQ(photos.size(), 12);
  for (const auto* photo : photos) {
    const Object& name = photo->FindPart("cardNameText");
    // A long name may be shrunk to fit its card, but not below 0.69 of full size, and it must not
    // be wider than the card.
    EXPECT_GE(name.World().scale.x, 0.69f);
    EXPECT_LE(name.WorldRect().width, photo->GetObject().WorldRect().width);
  }
}

TEST_F(AlbumJourney, ALargerAlbumIsSeenWhole) {
  const std::string balance = "Remote/live-ops-balance-catalog-settings-1900";
  auto settings = BuiltInSettings<LiveOpsTemplateBalanceCatalogSettings>(balance);
  auto& album =
      *settings.entries->front().progressionSettings.As<LiveOpsCardCollectionProgressionSettings>();
  auto& pages = album.pageCatalogSettings.pages;
  // The last page is copied and the copy renumbered, which makes a fourth page with sibling index
  // 3.
  pages.push_back(pages.back());
  pages.back().pageId = 4;
  for (auto& page : pages) page.rewards.resize(3, page.rewards.front());
  album.albumRewards.resize(5, album.albumRewards.front());
  auto& cards = album.cardCatalogSettings.cards;
  // Card 105 becomes the fifth on page 1, with sibling index 4, and card 401 gives the new page 4
  // something to show.
  for (const auto& [id, page] : {std::pair(105, 1), std::pair(401, 4)}) {
    cards.push_back(cards.front());
    cards.back().id = id;
    cards.back().page = page;
  }
  album.packCatalogSettings.packs.front().dropCount = 5;
  game.WriteAsset("Settings/" + balance + ".json", ToJson(settings));
  game.Start();

  // Gives the sibling indexes of the children that do not lie wholly on the 1080 by 1920 screen. A
  // card from 1700 to 2100 is cut to 1920 by the intersection, differs from its own rectangle and
  // is listed.
  const auto outOfSight = [this](std::string_view container) {
    std::vector<int> places;
    for (const auto& child : game.journey.Find(container).Children()) {
      const Rect place = child->WorldRect();
      if (place != Intersection(place, Rect(0, 0, 1080, 1920))) {
        places.push_back(child->SiblingIndex());
      }
    }
    return places;
  };
  TakeEnvelopes(kGreen, 1);
  game.journey.Wait(1.2);
  game.journey.Press("overlayButton");
  game.journey.Wait(3);
  game.Shot("album-larger-envelope");
  EXPECT_THAT(outOfSight("PackOpeningUIView/cardsContainer"), IsEmpty());
  game.journey.Press("overlayButton");
  game.journey.Wait(1);

  game.journey.Press("leftBadgesContainer/button");
  game.journey.Wait(0.5);
  game.Shot("album-larger-cover");
  EXPECT_THAT(outOfSight("album/rewards"), IsEmpty());
  // Only the fourth page is cut off at first. Dragging up by 800 has to bring it wholly into
  // sight.
  EXPECT_THAT(outOfSight("pagesContainer"), ElementsAre(3));
  game.journey.Drag({540, 1700}, {540, 900});
  game.journey.Wait(1);
  game.Shot("album-larger-cover-end");
  EXPECT_THAT(outOfSight("pagesContainer"), IsEmpty());
  // The list is dragged back, so that the first page is in its old place for the press.
  game.journey.Drag({540, 900}, {540, 1700});
  game.journey.Wait(1);
  game.journey.Press("pagesContainer/button");
  game.journey.Wait(0.5);
  game.Shot("album-larger-page");
  EXPECT_THAT(outOfSight("page/rewards"), IsEmpty());
  EXPECT_THAT(outOfSight("page/cardsContainer"), ElementsAre(4));
  game.journey.Drag({540, 1500}, {540, 700});
  game.journey.Wait(1);
  game.Shot("album-larger-page-end");
  // After the drag, cards at the top may have left the screen, so only the last one is asked
  // about.
  EXPECT_THAT(outOfSight("page/cardsContainer"), Not(Contains(4)));
}

TEST_F(AlbumJourney, WaitingEnvelopesAreToldOfOnTheMapAlsoAfterAStart) {
  constexpr char kSign[] = "openBoard/notification";
  game.Start();
  EXPECT_FALSE(game.journey.IsShown(kSign));
  game.Get<RewardInventoryModel>().QueueCardPack(kGreen);
  EXPECT_TRUE(game.journey.IsShown(kSign));
  // The sign must come back from the saved queue alone, since no pack is added after the second
  // start.
  game.Close();
  game.Start();
  EXPECT_TRUE(game.journey.IsShown(kSign));
}

// He is at the board when the album comes and when it goes. Its envelopes are from elsewhere.
TEST_F(AlbumJourney, TheBoxOffersEnvelopesForAsLongAsTheAlbumIsThere) {
  auto event = BuiltInSettings<LiveOpsTemplateSettings>("Remote/live-ops-template-settings-1900");
  event.generalSettings.autoParticipate = true;
  event.generalSettings.featureUnlockSettings->value = 0;
  event.participationType = "SoftCurrency";
  game.WriteAsset("Settings/Remote/live-ops-template-settings-1900.json", ToJson(event));
  const std::string balance = "Remote/live-ops-balance-catalog-settings-1900";
  auto settings = BuiltInSettings<LiveOpsTemplateBalanceCatalogSettings>(balance);
  settings.entries->front().participationSettings =
      FromJson<LiveOpsBalanceSettings>(
          R"({"participationSettings": {"type": "SoftCurrency", "pointsMultiplier": 1}})")
          .participationSettings;
  game.WriteAsset("Settings/" + balance + ".json", ToJson(settings));
  BringDaily(game, 1900, 12, 6);

  game.Start();
  // Queued before the event has come, so at first an envelope is waiting that the box must not
  // offer yet.
  game.Get<RewardInventoryModel>().QueueCardPack(kGreen);
  OrderMoves(game).Open();
  // Each turn moves the clock six hours: the album is not there, then there, then gone. The board
  // stays open, so the box has to follow by itself.
  for (const bool isThere : {false, true, false}) {
    EXPECT_EQ(game.journey.IsShown("rewardBox"), isThere);
    game.clock.Advance(TimeSpan::FromHours(6));
    game.journey.Wait(1.2);
  }
}

TEST_F(AlbumJourney, TwoAtOnceBothShowWhatAnEnvelopeBrings) {
  auto event = BuiltInSettings<LiveOpsTemplateSettings>("Remote/live-ops-template-settings-1900");
  // The shipped event is copied under another template and balance id, so two albums run side by
  // side without sharing an entry.
  event.templateId = 1910;
  event.generalSettings.featureUnlockSettings->value = 0;
  game.WriteAsset("Settings/Remote/live-ops-template-settings-1910.json", ToJson(event));
  auto settings = BuiltInSettings<LiveOpsTemplateBalanceCatalogSettings>(
      "Remote/live-ops-balance-catalog-settings-1900");
  settings.entries->front().balanceId = 19101;
  game.WriteAsset("Settings/Remote/live-ops-balance-catalog-settings-1910.json", ToJson(settings));
  BringDaily(game, 1910, 6, 20);
  game.Start();
  TakeEnvelopes(kGreen, 1);
  // One envelope was taken, yet there are two screens, one for each album.
  EXPECT_THAT(SeeScreens(false), ElementsAre("PackOpeningUIView", "PackOpeningUIView"));
}

TEST_F(AlbumJourney, ItsTimeRunsWhileItIsOpen) {
  game.Start();
  game.journey.Press("leftBadgesContainer/button");
  game.journey.Wait(1);
  const std::string time = game.journey.Label("album/timerText");
  // The clock jumps while the album is open; the wait after it gives the label frames in which to
  // follow.
  game.clock.Advance(TimeSpan::FromDays(1));
  game.journey.Wait(1);
  EXPECT_NE(game.journey.Label("album/timerText"), time);
}

// The date comes while he looks at it: no screen stays, and no turn.
TEST_F(AlbumJourney, EndsWhileItIsOpen) {
  game.Start();
  TakeEnvelopes(kGreen, 2);
  game.journey.Wait(1);
  // Two envelopes have been taken and are on the screen, and a third still waits when the event
  // ends. Nothing may be left of it in the inventory.
  game.Get<RewardInventoryModel>().QueueCardPack(kGreen);
  game.clock.Advance(TimeSpan::FromDays(14));
  game.journey.Wait(2);
  EXPECT_FALSE(game.Get<RewardInventoryModel>().HasItems());
  SeeScreens(false);
  EXPECT_TRUE(IsIdle());
  // The badge outlives the event until he has seen the closing screen and pressed its button; only
  // then does it go.
  game.journey.Press("leftBadgesContainer/button");
  game.journey.Wait(0.7);
  game.Shot("album-end");
  game.journey.Press("genericButton");
  game.journey.Wait(0.7);
  EXPECT_FALSE(game.journey.IsShown("leftBadgesContainer/button"));
}
