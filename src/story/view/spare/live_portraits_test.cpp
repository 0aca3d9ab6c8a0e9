/*
 * Checks pooled rigs that render a model into a texture shown by an image. The first test follows
 * one rig without a painter: enabled, hidden, despawned and taken out again. The second draws two
 * rigs of one character and reads single pixels back. Both write the Rig template to a temporary
 * folder and register its component before they ask the pool for a rig.
 */
#include "story/view/spare/live_portraits.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

#include "base/testing/temporary_folder.h"
#include "platform/engine/drawing/painter_sdl.h"
#include "platform/engine/drawing/painter_texture.h"
#include "platform/engine/drawing/painter_view.h"
#include "platform/engine/engine.h"
#include "platform/engine/scene/stage.h"
#include "ui/view/widgets/small_views.h"

namespace {

// A model of one colour.
class Ground : public Component {
 public:
  using Component::Component;
  void Draw(Painter& painter, const Shown& shown) override {
    // Lets a test tell a model that is drawn again from one whose picture merely stays.
    ++drawn;
    painter.Fill({0, 0, shown.size.x, shown.size.y}, shown.pose, color);
  }
  Color color;
  int drawn = 0;
};

// RGB888 leaves the top one of the four bytes unused; the mask drops it so that the result
// compares with 0xRRGGBB.
std::uint32_t PixelOf(const Painter& painter, Vec2Int place) {
  std::uint32_t pixel = 0;
  const SDL_Rect area{place.x, place.y, 1, 1};
  SDL_RenderReadPixels(LifeOf(painter)->renderer, &area, SDL_PIXELFORMAT_RGB888, &pixel, 4);
  return pixel & 0xFFFFFF;
}

TEST(LivePortraits, ARigWorksOnlyWhileItIsSeenAndIsUsedAgain) {
  const TemporaryFolder assets;
  assets.Write("Rig.xml", R"(<Rig size="64 64"><Object id="targetObject"/></Rig>)");
  Engine engine({assets.Path()});
  engine.templates.Register<SceneObjectToRenderTexture>("Rig");
  const CharactersRenderTextureDatabase rigs = {{{1, 2, "", "Rig"}}};
  CharacterRenderTextureViewPoolManager portraits(rigs, engine.stage.Root());
  auto& image = engine.stage.Root().AddChild("portrait").Add<CullableRawImage>();

  SceneObjectToRenderTexture& rig = portraits.GetSMSTexture(1, 2);
  EXPECT_NE(portraits.GetSMSTexture(1, 2).GetObject().at, rig.GetObject().at);
  rig.Initialize(image);
  rig.Enable();
  image.SetVisible(false);
  EXPECT_FALSE(rig.IsRendering());
  image.SetVisible(true);
  EXPECT_TRUE(rig.IsRendering());

  // Despawning returns the rig to the pool of its kind: an order request gets another rig, the
  // next SMS request the same one.
  rig.Despawn();
  EXPECT_FALSE(rig.IsRendering());
  EXPECT_NE(&portraits.GetOrderTexture(1, 2), &rig);
  EXPECT_EQ(&portraits.GetSMSTexture(1, 2), &rig);
  EXPECT_THROW(portraits.GetSMSTexture(1, 3), InvalidOperationError);

  // Twelve rigs come back at once, and after a frame only ten references still hold: the pool
  // keeps no more spares than that.
  std::vector<Ref<SceneObjectToRenderTexture>> many;
  for (int i = 0; i < 12; ++i) many.emplace_back(portraits.GetSMSTexture(1, 2));
  for (const auto& one : many) one->Despawn();
  engine.Frame();
  EXPECT_EQ(std::ranges::count_if(many, [](const auto& one) { return one.Get() != nullptr; }), 10);
}

// Two rigs of one character are two pictures, and each goes on only while it is seen.
TEST(LivePortraits, ShowWhatTheirModelsDo) {
  const TemporaryFolder assets;
  // The model, 32 wide and centred at 16, fills the left half of the picture and leaves the right
  // half to the blue ground.
  assets.Write("Rig.xml", R"(
      <Rig size="64 64" ground="#0000FF"><Ground id="targetObject" at="16 32" size="32 64"/></Rig>)");
  Engine engine({assets.Path()});
  const auto painter = CreatePainter({.hiddenSize = {1080, 1920}, .assetFolders = {"assets"}});
  engine.stage.painter = painter.get();
  engine.templates.Register<SceneObjectToRenderTexture>("Rig");
  engine.templates.Register<Ground>("Ground");
  const CharactersRenderTextureDatabase rigs = {{{1, 2, "", "Rig"}}};
  CharacterRenderTextureViewPoolManager portraits(rigs, engine.stage.Root());

  std::vector<Ground*> models;
  std::vector<CullableRawImage*> images;
  for (const float left : {100, 300}) {
    auto& image = engine.stage.Root().AddChild("portrait").Add<CullableRawImage>();
    image.GetObject().size = {64, 64};
    image.GetObject().at = {left, 100};
    SceneObjectToRenderTexture& rig = portraits.GetSMSTexture(1, 2);
    rig.Initialize(image);
    rig.Enable();
    models.push_back(rig.GetObject().Find("targetObject")->Get<Ground>());
    images.push_back(&image);
  }
  const auto colorAt = [&](int x) {
    for (int frame = 0; frame < 2; ++frame) engine.stage.Draw();
    return PixelOf(*painter, {x, 100});
  };
  // The first image is 64 wide around x = 100, so it begins at 68: 80 is pixel 12, on the model,
  // and 120 is pixel 52, on the ground. 280 is pixel 12 of the second image.
  models[0]->color = {1, 0, 0, 1};
  models[1]->color = {0, 1, 0, 1};
  EXPECT_EQ(colorAt(80), 0xFF0000u);
  EXPECT_EQ(colorAt(120), 0x0000FFu);
  EXPECT_EQ(colorAt(280), 0x00FF00u);
  models[0]->color = {1, 1, 1, 1};
  EXPECT_EQ(colorAt(80), 0xFFFFFFu);
  images[0]->SetVisible(false);
  // Read after hiding; the two draws inside colorAt must not raise it.
  const int drawn = models[0]->drawn;
  colorAt(80);
  EXPECT_EQ(models[0]->drawn, drawn);
}

}  // namespace
