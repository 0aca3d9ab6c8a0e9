/*
 * Checks the databases of looks: visuals are written to a temporary folder and read back by id and
 * by kind, and avatars are loaded from the real assets. A typed lookup of the wrong kind gives
 * null, whereas GetById throws for an unknown id.
 */
#include <gmock/gmock.h>

#include "base/testing/temporary_folder.h"
#include "liveops/avatars.h"
#include "liveops/kinds/merge_event/merge_event_visuals.h"
#include "platform/storage/resources.h"
#include "toolkit/resources_database.h"

TEST(LiveOpsLooks, AreReadAsTheirKindOnly) {
  const TemporaryFolder folder;
  folder.Write("Databases/LiveOpsVisualsDatabase/14.json",
               R"({"type": "MergeEvent", "badgeIcon": "sponge", "progressBarIcon": "bar"})");
  // Entry 15 exists but is of another kind, so asking for it as a merge event below gives null.
  folder.Write("Databases/LiveOpsVisualsDatabase/15.json", R"({"type": "BoardEvent"})");
  const Resources resources({folder.Path()});
  const LiveOpsVisualsDatabase looks(resources);
  EXPECT_EQ(looks.GetById(14).badgeIcon, "sponge");
  EXPECT_EQ(looks.GetVisuals<LiveOpsMergeEventVisualsDatabaseEntry>(14)->progressBarIcon, "bar");
  EXPECT_EQ(looks.GetVisuals<LiveOpsMergeEventVisualsDatabaseEntry>(15), nullptr);
  EXPECT_FALSE(looks.HasId(16));
  EXPECT_THROW(looks.GetById(16), InvalidOperationError);
}

TEST(LiveOpsLooks, EverybodyInAContestHasAFace) {
  // This reads the assets themselves, so adding or removing an avatar there means changing the
  // count here.
  const auto avatars = LoadDatabase<LiveOpsAvatarDatabase>(Resources({"assets"}));
  EXPECT_EQ(avatars.entries.size(), 8u);
  EXPECT_EQ(avatars.GetById(avatars.PlayerAvatarId()).avatarIcon, "pell-happy");
  EXPECT_EQ(avatars.GetById(1).avatarIcon, "mossy");
  EXPECT_THROW(avatars.GetById(99), InvalidOperationError);
}
