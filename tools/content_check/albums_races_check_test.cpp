#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

using testing::ElementsAre;
using testing::HasSubstr;

TEST(AlbumsCheck, NamesWhatCannotBeFilledOrShown) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  folder.Write("assets/Texts/en/events.json", R"({"Main/a": "A"})");
  folder.Write("assets/Texts/pt/events.json", R"({"Main/a": "A"})");
  folder.Write("assets/Settings/Remote/live-ops-balance-catalog-settings-19.json", R"({"entries": [{
      "participationSettings": {"rewardThresholdSettings": [{"rewardAmount": 1}, {"rewardAmount": 4}]},
      "progressionSettings": {"type": "CardCollection",
        "cardCatalogSettings": {"cards": [{"id": 5, "rarity": 1, "page": 2, "name": "Main/a"}]},
        "packCatalogSettings": {"packs": [{"packId": 1, "guaranteedDrops": [3],
                                           "randomizedDrops": [{"rarity": 1}]}]},
        "pageCatalogSettings": {"pages": [{"pageId": 1, "pageName": "Main/a"}]}}}]})");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckAlbums(content);
  EXPECT_THAT(content.Problems(),
              ElementsAre(HasSubstr("photo 5 lies on no page"), HasSubstr("no photo has rarity 3"),
                          HasSubstr("orders bring pack 4")));
}

TEST(RacesCheck, NamesRivalsWhoStandStillOrHaveNoFace) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "frog\n");
  folder.Write("assets/Texts/en/events.json", "{}");
  folder.Write("assets/Databases/LiveOpsAvatarDatabase.json",
               R"({"entries": [{"avatarId": 1, "avatarIcon": "frog"}]})");
  folder.Write("assets/Settings/Remote/live-ops-balance-catalog-settings-13.json", R"({"entries": [{
      "progressionSettings": {"type": "RoundsProgression", "roundsSettings": [
        {"type": "ClashCompetition", "competitors": [{"progressionRate": 1, "updateRate": 1},
                                                     {"progressionRate": 1}]}]}}]})");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckRaces(content);
  EXPECT_THAT(content.Problems(),
              ElementsAre(HasSubstr("clash_rival_1"), HasSubstr("more rivals than there are faces"),
                          HasSubstr("a rival stands still")));
}
