/*
 * Tries CheckPlayerTags on tags at both sides of its limit and expects only the one that never
 * ends to be named.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "checks.h"

TEST(PlayerTagsCheck, NamesATagThatWouldNeverEnd) {
  const TemporaryFolder folder;
  folder.Write("made/sprites.txt", "");
  // Tag 0 never expires, tag 3 is counted for 61 against 60, and tag 4 has 60 for both: equal is
  // already too short.
  folder.Write("assets/Settings/Remote/user-categorization-settings.json",
               R"({"userCategorization": [
      {"tagUid": 0, "turnOffSettings": {"expireDate": -1}},
      {"tagUid": 3, "turnOnSettings": {"trigger": {"counterExpirationTime": 61}},
       "turnOffSettings": {"expireDate": 60}},
      {"tagUid": 4, "turnOnSettings": {"trigger": {"counterExpirationTime": 60}},
       "turnOffSettings": {"expireDate": 60}}]})");
  Content content(folder.Path("assets"), folder.Path("made"));
  CheckPlayerTags(content);
  EXPECT_THAT(content.Problems(), testing::ElementsAre(testing::HasSubstr("tag 4 would never")));
}
