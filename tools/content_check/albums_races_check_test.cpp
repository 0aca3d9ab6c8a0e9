/*
 * Each test writes a small set of assets into a temporary folder, loads it as Content, runs one
 * check and compares the problems. ElementsAre wants exactly these problems in this order, so a
 * report too many fails as well as a missing one. What is not meant to be wrong must therefore be
 * complete: sprites, texts and tables.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

using testing::ElementsAre;
using testing::HasSubstr;

TEST(AlbumsCheck, NamesWhatCannotBeFilledOrShown) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "photo\n");
  // Wraps a single entry into the form of a database file.
  const auto draw = [&](const std::string& table, const std::string& entries) {
    folder.Write("assets/Databases/" + table + ".json", R"({"entries": [)" + entries + "]}");
  };
  draw("CardPackDatabase", R"({"packId": 1, "icon": "photo"})");
  draw("CollectionCardDatabase", R"({"cardId": 5, "icon": "photo"})");
  draw("CollectionPageDatabase", R"({"pageId": 1, "icon": "photo"})");
  folder.Write("assets/Texts/en/events.json", R"({"Main/a": "A"})");
  folder.Write("assets/Texts/pt/events.json", R"({"Main/a": "A"})");
  // Photo 5 names page 2, but there is only page 1. Photo 6 is not in the table of pictures and
  // has no dropRate, and neither has the chance in pack 1. That pack guarantees rarity 3, while
  // both photos have 1. The orders bring pack 1, which exists, and pack 4, which does not.
  folder.Write("assets/Settings/Remote/live-ops-balance-catalog-settings-19.json", R"({"entries": [{
      "participationSettings": {"rewardThresholdSettings": [{"rewardAmount": 1}, {"rewardAmount": 4}]},
      "progressionSettings": {"type": "CardCollection",
        "cardCatalogSettings": {"cards": [
            {"id": 5, "rarity": 1, "page": 2, "dropRate": 1, "name": "Main/a"},
            {"id": 6, "rarity": 1, "page": 1, "name": "Main/a"}]},
        "packCatalogSettings": {"packs": [{"packId": 1, "guaranteedDrops": [3],
                                           "randomizedDrops": [{"rarity": 1}]}]},
        "pageCatalogSettings": {"pages": [{"pageId": 1, "pageName": "Main/a"}]}}}]})");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckAlbums(content);
  // Cards come first, then packs, then orders, as the check goes through them.
  EXPECT_THAT(
      content.Problems(),
      ElementsAre(HasSubstr("photo 5 lies on no page"), HasSubstr("photo 6 has no picture"),
                  HasSubstr("photo 6 lies in no envelope"), HasSubstr("pack 1 has a chance of 0"),
                  HasSubstr("no photo has rarity 3"), HasSubstr("orders bring pack 4")));
}

TEST(RacesCheck, NamesRivalsWhoStandStillOrHaveNoFace) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "frog\n");
  folder.Write("assets/Texts/en/events.json", "{}");
  folder.Write("assets/Databases/LiveOpsAvatarDatabase.json",
               R"({"entries": [{"avatarId": 1, "avatarIcon": "frog"}]})");
  // Two rivals meet a table with one avatar, and the second rival has no updateRate.
  folder.Write("assets/Settings/Remote/live-ops-balance-catalog-settings-13.json", R"({"entries": [{
      "progressionSettings": {"type": "RoundsProgression", "roundsSettings": [
        {"type": "ClashCompetition", "competitors": [{"progressionRate": 1, "updateRate": 1},
                                                     {"progressionRate": 1}]}]}}]})");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckRaces(content);
  EXPECT_THAT(content.Problems(), ElementsAre(HasSubstr("more rivals than there are faces"),
                                              HasSubstr("a rival stands still")));
}
