/*
 * Tests the album against a small catalogue of four cards on two pages, with a real generator and
 * a purse that shows what was paid. TestAlbum ties these together and logs the reward events in
 * their order. The tests cover payment, repeats that turn into missing cards, marks for new cards,
 * odd packs and refused settings. The random draws have a fixed seed, but the checks rest on
 * bounds and rules rather than on particular draws.
 */
#include "liveops/kinds/collection/album.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "base/json.h"
#include "base/testing/logged_errors.h"
#include "economy/testing/test_purse.h"

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// Two pages of two: cards 11 and 12 of rarity 1, 21 of rarity 1, 22 of rarity 2. Page 2 comes
// first in its own list. A page pays 5 gems, the album 100.
constexpr char kAlbum[] = R"({
  "cardCatalogSettings": {"cards": [
    {"id": 11, "rarity": 1, "page": 1, "dropRate": 1}, {"id": 12, "rarity": 1, "page": 1, "dropRate": 1},
    {"id": 21, "rarity": 1, "page": 2, "dropRate": 1}, {"id": 22, "rarity": 2, "page": 2, "dropRate": 1}]},
  "pageCatalogSettings": {"pages": [
    {"pageId": 2, "rewards": [{"currencyReward": {"currencyType": "Hard", "currencyAmount": 5}}]},
    {"pageId": 1, "rewards": [{"currencyReward": {"currencyType": "Hard", "currencyAmount": 5}}]}]},
  "albumRewards": [{"currencyReward": {"currencyType": "Hard", "currencyAmount": 100}}],
  "pitySettings": {"isEnabled": true, "entries": [{"rarity": 1, "repetitionCountThreshold": 2}]}})";

// The pack id is 1 throughout, since these tests hand the pack straight to the album and never
// look it up.
CardPackSettings Pack(int count, std::vector<int> guaranteed, std::vector<CardDropChance> others) {
  return {1, count, std::move(guaranteed), std::move(others)};
}

// The order of members matters: album keeps references to settings and data and is built after
// them, and subscriptions comes last so that it is destroyed before the album and the log.
struct TestAlbum {
  explicit TestAlbum(LiveOpsCardCollectionProgressionData from = {}) : data(std::move(from)) {
    subscriptions += album.OnPageRewarded.Subscribe([this](const CollectionPageModel* page) {
      log.push_back("page " + std::to_string(page->PageNumber()));
    });
    subscriptions += album.OnAlbumRewarded.Subscribe([this] { log.push_back("album"); });
  }

  const LiveOpsCardCollectionProgressionSettings settings =
      FromJson<LiveOpsCardCollectionProgressionSettings>(kAlbum);
  LiveOpsCardCollectionProgressionData data;
  RandomProvider random{7};
  TestPurse purse;
  std::vector<std::string> log;
  CollectionAlbumModel album{settings, data, random, purse.rewards, purse.analytics};
  Subscriptions subscriptions;
};

}  // namespace

TEST(Album, IsTheSameWhateverRoundingAndOrderDoToItsSettings) {
  const auto read = [](float weight, const char* limits) {
    return FromJson<LiveOpsCardCollectionProgressionSettings>(fmt::format(
        R"({{"cardCatalogSettings": {{"cards": [{{"id": 11, "page": 1, "dropRate": {}}}]}},
             "pageCatalogSettings": {{"pages": [{{"pageId": 1}}]}},
             "pitySettings": {{"entries": [{}]}}}})",
        weight, limits));
  };
  constexpr char kLimits[] = R"({"rarity": 1}, {"rarity": 2, "repetitionCountThreshold": 3})";
  const auto album = read(3, kLimits);
  // A weight that is off by a rounding error and limits in another order still compare as equal.
  EXPECT_EQ(album,
            read(3.000001f, R"({"rarity": 2, "repetitionCountThreshold": 3}, {"rarity": 1})"));
  // A real difference in weight, or a missing threshold as in the next check, must still count.
  EXPECT_NE(album, read(3.1f, kLimits));
  EXPECT_NE(album, read(3, R"({"rarity": 1}, {"rarity": 2})"));
}

TEST(Album, PaysEachPageAndTheWholeOnceAlsoAfterARestart) {
  TestAlbum game;
  const int gems = game.purse.Gems().Current();
  // Page 1 leads because card 11 is the first card, although the page list begins with page 2.
  EXPECT_EQ(game.album.Pages().front()->PageNumber(), 1);

  int packs = 0;
  // The limit of 50 only keeps a failing test from looping forever.
  while (game.album.CurrentProgress() < 4 && ++packs < 50) {
    // One guaranteed card of rarity 2, which can only be 22, and one drawn from rarity 1.
    game.album.GenerateCardsFromPackage(Pack(2, {2}, {{1, 1}}));
  }
  // At worst the three cards of rarity 1 arrive with packs 1, 3 and 5, as every second repeat is
  // replaced.
  EXPECT_LT(packs, 12);  // repeats become what is missing
  EXPECT_THAT(game.log, SizeIs(3));
  EXPECT_EQ(game.log.back(), "album");
  // Two pages at 5 gems and the album at 100 make 110.
  EXPECT_EQ(game.purse.Gems().Current(), gems + 110);
  EXPECT_TRUE(game.data.collectionData.albumCompleted);

  // Saving and loading through JSON stands for the restart. The new purse starts with the same
  // gems as the first one did.
  TestAlbum again(FromJson<LiveOpsCardCollectionProgressionData>(ToJson(game.data)));
  EXPECT_EQ(again.data, game.data);
  again.album.GenerateCardsFromPackage(Pack(4, {}, {{1, 1}}));
  EXPECT_THAT(again.log, IsEmpty());
  EXPECT_EQ(again.purse.Gems().Current(), gems);
}

TEST(Album, TheSecondRepeatOfARarityIsAMissingCard) {
  LiveOpsCardCollectionProgressionData data;
  data.collectionData.acquiredCards = {{11, 1}, {12, 1}};
  // One repeat is already counted, so the next one reaches the threshold of 2.
  data.collectionData.rarityPityCounter = {{1, 1}};
  TestAlbum game(data);
  // Of rarity 1 only 21 is missing: it comes by itself or in place of a repeat.
  const auto received = game.album.GenerateCardsFromPackage(Pack(1, {1}, {}));
  EXPECT_EQ(received.front().card.id, 21);
  EXPECT_TRUE(received.front().isNew);
  // Zero on both paths: a new card resets the counter whether it was drawn or replaced a repeat.
  EXPECT_EQ(*game.data.collectionData.rarityPityCounter.Find(1), 0);

  // All are there: repeats stay repeats.
  for (int i = 0; i < 5; ++i) {
    EXPECT_FALSE(game.album.GenerateCardsFromPackage(Pack(1, {1}, {})).front().isNew);
  }
  // With nothing missing there is no replacement and no reset, so five repeats count up to 5, past
  // the threshold.
  EXPECT_EQ(*game.data.collectionData.rarityPityCounter.Find(1), 5);
}

TEST(Album, OfTwoEqualNewCardsOnlyTheFirstIsNew) {
  TestAlbum game;
  // Only card 22 has rarity 2, so both drops are that card, and the first is acquired before the
  // second is judged.
  const auto received = game.album.GenerateCardsFromPackage(Pack(2, {2, 2}, {}));
  ASSERT_THAT(received, SizeIs(2));
  EXPECT_TRUE(received[0].isNew);
  EXPECT_FALSE(received[1].isNew);
}

TEST(Album, AnEnvelopeThatAsksForARarityWithoutCardsHoldsTheOthers) {
  TestAlbum game;
  LoggedErrors log;
  // Of three drops, the one of rarity 3 falls away with a logged error; 22 and a card of rarity 1
  // remain.
  EXPECT_THAT(game.album.GenerateCardsFromPackage(Pack(3, {3, 2}, {{1, 1}})), SizeIs(2));
  EXPECT_THAT(log.texts, Contains(HasSubstr("rarity 3")));
  // Two guaranteed drops in a pack of one: both are handed out, and the mismatch is logged.
  EXPECT_THAT(game.album.GenerateCardsFromPackage(Pack(1, {1, 1}, {})), SizeIs(2));
  EXPECT_THAT(log.texts, Contains(HasSubstr("Invalid number of guaranteed drops")));
}

TEST(Album, WhatIsNewIsShownAsNewOnce) {
  TestAlbum game;
  game.album.GenerateCardsFromPackage(Pack(1, {2}, {}));
  // Index 1 is page 2, and its second card is 22, the only one this pack can give.
  const CollectionPageModel& page = *game.album.Pages()[1];
  const CollectionCardModel& card = *page.Cards()[1];
  EXPECT_TRUE(game.album.IsNew(page));
  bool wasNew = false;
  const Subscription shown =
      game.album.OnPageSelected.Subscribe([&] { wasNew = game.album.IsNew(card); });
  // Nothing lies before index 0, so no page gets chosen and no mark is cleared.
  game.album.TryMoveToPreviousPage();
  EXPECT_EQ(game.album.CurrentPage(), nullptr);
  game.album.TryMoveToNextPage();
  EXPECT_TRUE(wasNew);
  EXPECT_FALSE(game.album.IsNew(card));
  EXPECT_FALSE(game.album.IsNew(page));
  EXPECT_FALSE(game.album.HasNextPage());
}

TEST(Album, SettingsThatCannotMakeOneAreRefused) {
  // In turn: a card whose page does not exist, a card id given twice, and two limits for one
  // rarity.
  for (const char* broken :
       {R"({"cardCatalogSettings": {"cards": [{"id": 1, "page": 1}]}})",
        R"({"cardCatalogSettings": {"cards": [{"id": 1, "page": 1}, {"id": 1, "page": 1}]},
            "pageCatalogSettings": {"pages": [{"pageId": 1}]}})",
        R"({"pitySettings": {"entries": [{"rarity": 1}, {"rarity": 1}]}})"}) {
    EXPECT_THROW(FromJson<LiveOpsCardCollectionProgressionSettings>(broken), FormatError);
  }
}
