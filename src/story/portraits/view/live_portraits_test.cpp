/*
 * Follows one rig from the pool through showing, culling, despawning and reuse, with a single rig
 * template written to a temporary folder.
 */
#include "story/portraits/view/live_portraits.h"

#include <gtest/gtest.h>

#include "base/testing/temporary_folder.h"
#include "platform/engine/engine.h"
#include "ui/view/widgets/small_views.h"

TEST(LivePortraits, ARigWorksOnlyWhileItIsSeenAndIsUsedAgain) {
  const TemporaryFolder assets;
  assets.Write("Rig.xml", R"(<Rig texture="pell-live"><Object id="targetObject"/></Rig>)");
  Engine engine({assets.Path()});
  engine.templates.Register<SceneObjectToRenderTexture>("Rig");
  const CharactersRenderTextureDatabase rigs = {{{1, 2, "", "Rig"}}};
  CharacterRenderTextureViewPoolManager portraits(rigs, engine.stage.Root());
  auto& image = engine.stage.Root().AddChild("portrait").Add<CullableRawImage>();

  SceneObjectToRenderTexture& rig = portraits.GetSMSTexture(1, 2);
  // The first rig is still taken, so a second one is made, and it stands at another place.
  EXPECT_NE(portraits.GetSMSTexture(1, 2).GetObject().at, rig.GetObject().at);
  rig.Initialize(image);
  rig.Enable();
  EXPECT_EQ(image.Sprite(), "pell-live");
  image.SetVisible(false);
  EXPECT_FALSE(rig.IsRendering());
  image.SetVisible(true);
  EXPECT_TRUE(rig.IsRendering());

  rig.Despawn();
  EXPECT_FALSE(rig.IsRendering());
  // Orders do not get the rig that the threads gave back; the next request for a thread does.
  EXPECT_NE(&portraits.GetOrderTexture(1, 2), &rig);
  EXPECT_EQ(&portraits.GetSMSTexture(1, 2), &rig);
  // The table has a row for the pair 1, 2 but none for 1, 3.
  EXPECT_THROW(portraits.GetSMSTexture(1, 3), InvalidOperationError);
}
