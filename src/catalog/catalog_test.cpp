/*
 * Checks the item catalogs from loading to lookup: validation, overrides, boards, event items,
 * drop relations and pictures. The tests share one fixture, which brings the sample catalogs and
 * provider of TestCatalog and collects the text of log entries in errors. Many expectations are
 * about that log, since bad data is mostly reported and left out rather than thrown.
 */
#include <gmock/gmock.h>

#include "base/log.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_info_manager.h"
#include "catalog/main_catalog.h"
#include "catalog/testing/test_catalog.h"
#include "toolkit/remote_settings_utils.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// GoogleTest builds a new fixture for each test, so boards and events subscribed in one do not
// reach the next.
class ItemCatalogs : public testing::Test, public TestCatalog {
 protected:
  static BoardItemSettings Generator(int id, std::vector<DroppableItemSettings> drops) {
    return {.id = id,
            .manualSource = {{.droppableItems = std::move(drops), .dropsPerRecharge = 2}}};
  }

  // Declared before log, so it exists before the listener can write to it and is destroyed after
  // it.
  std::vector<std::string> errors;
  LogListener log{[this](const LogEntry& entry) { errors.push_back(entry.text); }};
  RemoteSettingsUtils builtIn{Resources({"assets", "build/assets"})};
};

TEST_F(ItemCatalogs, PassTheirOwnCheck) {
  EXPECT_TRUE(CheckCatalog(MakeCatalog(Attic())));
  EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(ItemCatalogs, TellTheKindsOfCollectibles) {
  using enum CollectibleType;
  // One id for each expected kind; 101000 stands for an item that is no collectible.
  const std::pair<int, CollectibleType> real[] = {{901000, SoftCurrency},   {900000, HardCurrency},
                                                  {902000, Energy},         {903000, Experience},
                                                  {204000, TimeBooster},    {300000, DashEvent},
                                                  {604000, InfiniteEnergy}, {101000, None}};
  for (const auto& [id, type] : real) EXPECT_EQ(provider.Get(id)->GetCollectibleType(), type) << id;
  EXPECT_EQ(KiteDay().items[0].GetCollectibleType(), LiveOps);

  // The flag is there but false, and timeSkip is set as well; DashEvent is still expected.
  const auto odd = FromJson<BoardItemSettings>(
      R"({"id": 5003, "collectible": {"timeSkip": 5, "dashEventCollectible": false}})");
  EXPECT_EQ(odd.GetCollectibleType(), DashEvent);
  // The category is 500 for 5003, as it is 100 for 100002 further down: the first three digits in
  // both.
  EXPECT_EQ(odd.CategoryId(), 500);
  // Two items with one id are refused while the text is parsed, before any catalog is made.
  EXPECT_THROW(FromJson<BoardItemsCatalogSettings>(R"({"items": [{"id": 1}, {"id": 1}]})"), Error);
}

TEST_F(ItemCatalogs, LeaveOutWhatCouldNeverDropAndKeepTheLastGoodOne) {
  // No item has the id 404, so this drop has to go while the one for item 1 stays.
  BoardItemSettings luggage = Generator(200000, {{1, 1}, {404, 1}});
  luggage.chest = {.forcedDrops = {{404, 1}, {1, 3}}};
  FixedSettings<BoardItemsCatalogSettings> items({{{.id = 1}, luggage}});
  FixedSettings<BoardItemsCatalogSettings> overrides({{{.id = 1, .level = 7}, {.id = 2}}});
  BoardItemsCatalogSettingsProvider merged(items, overrides, builtIn);
  BoardItemSettingsProvider active(merged);
  // The override for item 1 is taken over, but the one for item 2 adds nothing, as the base
  // catalog has no such item.
  EXPECT_EQ(active.Get(1)->level, 7);
  EXPECT_FALSE(active.Find(2));
  EXPECT_EQ(active.Get(200000)->manualSource->droppableItems.size(), 1u);
  // The entry for 404 is removed, and the second number of the one left falls from 3 to 2.
  EXPECT_THAT(active.Get(200000)->chest->forcedDrops, ElementsAre(ForcedDropsSettings{1, 2}));
  EXPECT_EQ(errors.size(), 4u);

  // Neither an empty catalog nor one whose only generator drops just 404 replaces the last good
  // one, so 200000 is still found.
  items.Set({});
  items.Set({{{.id = 1}, Generator(100002, {{404, 1}})}});
  EXPECT_TRUE(active.Find(200000));
  // This one is good and takes over as a whole: 200000 is gone, and with it category 200.
  items.Set({{{.id = 1}, Generator(100002, {{1, 1}})}});
  EXPECT_THAT(active.ManualSourcesCategories(), ElementsAre(100));
}

TEST_F(ItemCatalogs, FallBackOnTheBuiltInOneWhenTheFirstIsEmpty) {
  const FixedSettings<BoardItemsCatalogSettings> nothing({});
  EXPECT_FALSE(BoardItemsCatalogSettingsProvider(nothing, nothing, builtIn).Value()->empty());
  EXPECT_THAT(errors, ElementsAre("A catalog without items is refused."));
}

TEST_F(ItemCatalogs, FollowTheBoardAndCarryWhatEventsAdd) {
  provider.SubscribeBoardSettings(20, Attic());
  // Board 20 is known by now, so this second catalog is ignored.
  provider.SubscribeBoardSettings(20, KiteDay());
  // 901000 is already in the main catalog, whose record stays; 301000 is new.
  provider.SubscribeItemSettings(1500, {{.id = 301000}, {.id = 901000}});
  EXPECT_EQ(provider.Get(901000)->level, 1);
  // Board 20 is not active yet, so it answers without event items, and with null instead of a
  // throw.
  EXPECT_FALSE(provider.GetItemFromBoardId(301000, 20));

  provider.SwitchSettings(20);
  // Board 21 was never added, so the switch is refused and 20 stays active, which is why removing
  // 20 is refused next.
  provider.SwitchSettings(21);
  provider.UnsubscribeBoardSettings(20);
  EXPECT_EQ(provider.ActiveBoardId(), 20);
  // The item of the event came along to board 20, while 100002 stayed behind on board 0.
  EXPECT_TRUE(provider.Find(313000) && provider.Find(301000) && !provider.Find(100002));
  EXPECT_TRUE(provider.GetItemFromBoardId(100002, 0));

  provider.UnsubscribeSettings(1500);
  // Now that board 20 is active, the same question as before throws instead of giving null.
  EXPECT_THROW(provider.GetItemFromBoardId(301000, 20), InvalidOperationError);
  EXPECT_THAT(errors, testing::Contains(HasSubstr("Can't unsubscribe")));
}

TEST_F(ItemCatalogs, KnowWhoDropsWhatTwoStepsDeep) {
  const BoardItemInfoManager info(provider);
  EXPECT_THAT(info.GetItemSourcesIds(116005), ElementsAre(115002, 115003));
  EXPECT_THAT(info.GetItemSourceCategories(100000), ElementsAre(200));
  EXPECT_THAT(info.GetSourceDropCategories(100002), ElementsAre(101, 102));
  EXPECT_EQ(info.GetReachableFromSource(112002).size(), 5u);
  // value() throws when there is no output, so a missing drop fails the test too.
  EXPECT_NEAR(info.GetExpectedDropOutput(100002, 101).value(), 0.74, 1e-5);
  EXPECT_FALSE(info.GetExpectedDropOutput(100002, 104));
  EXPECT_TRUE(info.IsReachableFromSource(116, 114002));  // boat, rod, fish
  EXPECT_FALSE(info.IsReachableFromSource(101, 114002));
  // 114002 alone reaches 116, but that is not enough for its family 114.
  EXPECT_FALSE(info.IsReachableFromSourceFamily(116, 114));
  EXPECT_TRUE(info.IsEventOrLiveOpsItem(300000));
  EXPECT_FALSE(info.IsEventOrLiveOpsItem(901000) || info.IsEventOrLiveOpsItem(404));
}

TEST_F(ItemCatalogs, FindPicturesThroughOneOverrideAndNeverNone) {
  using enum BoardItemSpriteType;
  // The names cover a plain picture, a large one, an old one, an ignored one, an open chest and
  // one without an id.
  const BoardItemDatabase pictures(
      {"Item-101000", "Item-101000@large", "Item-102000_old", "Item-103000", "Item-104000-ignore",
       "OpenChest-101000", "gem"},
      {.spriteOverrides = {{1, 101000}, {2, 101000}, {102000, 103000}}, .missingItemSprite = "?"},
      {{{1, 102000}, {2, 104000}}});
  EXPECT_EQ(pictures.GetById(101000, OpenChest), "OpenChest-101000");
  // 103000 has no open chest, so its simple picture answers.
  EXPECT_EQ(pictures.GetById(103000, OpenChest), "Item-103000");
  // The last list wins over spriteOverrides, so 1 leads to 102000. The override from 102000 to
  // 103000 is not followed.
  EXPECT_EQ(pictures.GetById(1), "Item-102000_old");
  // 104000 has only an ignored picture, so 2 falls back to its entry in spriteOverrides, 101000.
  EXPECT_EQ(pictures.GetLargeById(2), "Item-101000@large");
  EXPECT_EQ(pictures.GetById(104000), "?");
  EXPECT_THAT(errors, ElementsAre("Override Id (104000) not found on board item database.",
                                  HasSubstr("Type: Simple and Id: 104000")));
}

}  // namespace
