/*
 * Checks the canvas and its helpers against pictures got another way: strokes drawn one by one by
 * SDL, places worked out with Pose, or plain numbers. CanvasTest gives a test a software renderer
 * that draws into screen_, the same memory that RasterStroke and Canvas can write to, so both ways
 * can be compared pixel by pixel. Random cases come from a fixed seed, so a failing round comes
 * back.
 */
#include "platform/engine/drawing/painter_canvas.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <random>
#include <utility>

#include "platform/engine/drawing/painter_raster.h"
#include "platform/engine/drawing/painter_texture.h"
#include "platform/engine/scene/pose.h"

namespace {

int ChannelOf(std::uint32_t pixel, int shift) { return static_cast<int>(pixel >> shift & 0xFF); }

// Leaves out the top byte, as the screen's format has no alpha. Both pictures must have the same
// size.
int FarthestChannel(const Pixels& a, const Pixels& b) {
  int farthest = 0;
  for (std::size_t i = 0; i < a.data.size(); ++i) {
    for (const int shift : {0, 8, 16}) {
      const int difference = ChannelOf(a.data[i], shift) - ChannelOf(b.data[i], shift);
      farthest = std::max(farthest, std::abs(difference));
    }
  }
  return farthest;
}

class CanvasTest : public testing::Test {
 protected:
  static constexpr int kSide = 96;
  static constexpr int kPicture = 16;
  static constexpr Color kBlackBackdrop{0, 0, 0, 1};

  CanvasTest() { *life_ = {SDL_CreateSoftwareRenderer(surface_), true}; }
  ~CanvasTest() override {
    SDL_DestroyRenderer(std::exchange(life_->renderer, nullptr));
    SDL_FreeSurface(surface_);
  }

  int UpTo(int end) { return static_cast<int>(chance_() % end); }

  std::shared_ptr<Texture> Noise() {
    Pixels pixels{kPicture, kPicture, {}};
    for (int i = 0; i < kPicture * kPicture; ++i) {
      const auto any = static_cast<std::uint32_t>(chance_());
      // In even rows the left half is fully transparent and the right half opaque; odd rows have
      // random alpha. So one picture covers the three cases of blending.
      pixels.data.push_back(i % 32 < 8 ? any & 0xFFFFFF : i % 32 < 16 ? any | 0xFF000000 : any);
    }
    return std::make_shared<Texture>(life_, pixels);
  }

  // Source and area have the same size, so nothing is scaled. Places run from -8 to 87, which lets
  // strokes hang over the edges of the 96 pixels.
  Stroke Unscaled(const std::shared_ptr<Texture>& texture) {
    const int width = 1 + UpTo(kPicture);
    const int left = UpTo(kSide) - 8;
    const int top = UpTo(kSide) - 8;
    return {.texture = texture ? texture->Get(life_) : nullptr,
            .source = {kPicture - width, 0, width, kPicture},
            .area = PixelArea{left, top, left + width, top + kPicture}.AsRect()};
  }

  // Fills in place: surface_ points into this memory, which must not move.
  void ClearScreen() { std::ranges::fill(screen_.data, 0); }

  Pixels screen_{kSide, kSide, std::vector<std::uint32_t>(kSide* kSide)};
  SDL_Surface* surface_ = SDL_CreateRGBSurfaceWithFormatFrom(screen_.data.data(), kSide, kSide, 32,
                                                             kSide * 4, SDL_PIXELFORMAT_RGB888);
  std::shared_ptr<RendererLife> life_ = std::make_shared<RendererLife>();
  std::mt19937 chance_{5};
};

TEST_F(CanvasTest, BlendsTintsAndLightsAsSdlDoes) {
  const auto noise = Noise();
  for (int round = 0; round < 300; ++round) {
    for (std::uint32_t& pixel : screen_.data) pixel = static_cast<std::uint32_t>(chance_());
    // Copied before the stroke, so both ways start on the same random ground.
    Pixels ours = screen_;
    const bool isPlain = round % 5 == 0;
    Stroke stroke = Unscaled(isPlain ? nullptr : noise);
    if (round % 2 == 0) std::ranges::generate(stroke.color, [&] { return UpTo(256); });
    if (!isPlain && round % 3 == 0) stroke.blend = SDL_BLENDMODE_ADD;
    // Comes last, so it wins where both apply: round 21 is drawn without blending.
    if (!isPlain && round % 7 == 0) stroke.blend = SDL_BLENDMODE_NONE;

    PutStroke(life_->renderer, stroke);
    SDL_RenderFlush(life_->renderer);
    const PixelArea seen = Overlap(ReachOf(stroke), {0, 0, kSide, kSide});
    RasterStroke(ours.View(), seen, stroke, isPlain ? PixelView{} : noise->View());
    ASSERT_LE(FarthestChannel(ours, screen_), 4) << "round " << round;
  }
}

// Red grows to the right and green downwards, so a colour tells from where it was taken.
TEST_F(CanvasTest, ScaledTurnedAndMirroredPicturesLieWhereTheyShould) {
  // The picture has full blue and a border of one pixel around it has none, so a border that leaks
  // in lowers the blue below 255.
  Pixels slopes{kPicture + 2, kPicture + 2, {}};
  slopes.data.assign(slopes.width * slopes.height, 0xFFFFFF00);  // its neighbours in an atlas
  for (int y = 0; y < kPicture; ++y) {
    // Shifted by 20 and 12, x and y land as 16 * x in red and 16 * y in green: x = 3 gives a red
    // of 48.
    for (int x = 0; x < kPicture; ++x)
      slopes.View().Row(y + 1)[x + 1] = 0xFF0000FF | x << 20 | y << 12;
  }
  for (int round = 0; round < 200; ++round) {
    const int width = round % 9 == 0 ? 1 : kPicture;
    const int height = round % 7 == 0 ? 1 : kPicture;
    const Stroke stroke{.source = {1, 1, width, height},
                        .area = PixelArea{40, 30, 43 + UpTo(40), 33 + UpTo(40)}.AsRect(),
                        .pivot = {5, 2},
                        .angle = static_cast<double>(round % 2 * UpTo(360)),
                        .flip = static_cast<std::uint8_t>(UpTo(4))};
    ClearScreen();
    RasterStroke(screen_.View(), Overlap(ReachOf(stroke), {0, 0, kSide, kSide}), stroke,
                 slopes.View());

    const Pose pose{stroke.area.Corner() + stroke.pivot, {1, 1}, static_cast<float>(stroke.angle)};
    for (int i = 0; i < kSide * kSide; ++i) {
      const Vec2 middle{static_cast<float>(i % kSide) + 0.5f, static_cast<float>(i / kSide) + 0.5f};
      // Goes the other way round: takes the middle of a screen pixel back into the picture, where
      // 0 to 1 in both directions is inside.
      Vec2 part = (pose.Inverse(middle) + stroke.pivot) / stroke.area.Size();
      const float inside = std::min({part.x, part.y, 1 - part.x, 1 - part.y});
      // Pixels on the very edge may fall to either side by rounding.
      if (std::abs(inside) < 0.001f) continue;
      const std::uint32_t pixel = screen_.data[i];
      ASSERT_EQ(ChannelOf(pixel, 0), inside > 0 ? 255 : 0) << "round " << round;
      if (inside < 0) continue;
      if (stroke.flip & SDL_FLIP_HORIZONTAL) part.x = 1 - part.x;
      if (stroke.flip & SDL_FLIP_VERTICAL) part.y = 1 - part.y;
      const auto slope = [](float at, float pixels) {
        // Colours sit in the middle of pixels, hence the half: the centre of 16 pixels is 0.5 * 16
        // - 0.5 = 7.5, a red of 120.
        return 16 * std::clamp(at * pixels - 0.5f, 0.f, pixels - 1);
      };
      ASSERT_NEAR(ChannelOf(pixel, 16), slope(part.x, width), 1) << "round " << round;
      ASSERT_NEAR(ChannelOf(pixel, 8), slope(part.y, height), 1) << "round " << round;
    }
  }
}

TEST_F(CanvasTest, FineLinesDoNotFrayWhenTheyAreTurnedAndShrunk) {
  Pixels lines{kSide, kSide, {}};
  // The side is even, so i % 2 gives upright lines, black and white in turn.
  for (int i = 0; i < kSide * kSide; ++i) lines.data.push_back(i % 2 ? 0xFFFFFFFF : 0xFF000000);
  const auto texture = std::make_shared<Texture>(life_, lines);
  Canvas canvas(life_);
  for (const double angle : {3, 4, 5}) {  // before a copy is kept, and after
    canvas.Begin({kSide, kSide}, kBlackBackdrop, screen_.View());
    canvas.Draw({texture->Get(life_), {0, 0, kSide, kSide}, {20, 20, 44, 44}, {22, 22}, angle},
                texture);
    canvas.End();
    // 96 pixels shrink to 44, so more than two lines meet in a pixel and it must come out half
    // grey, near 128. Row 42 runs through the pivot.
    for (int x = 30; x < 54; ++x) ASSERT_NEAR(ChannelOf(screen_.View().Row(42)[x], 0), 128, 1);
  }
}

TEST_F(CanvasTest, APartThatItsTextureLacksIsNotRead) {
  const Pixels before = screen_;
  // The source ends at 24 while the texture has 16 pixels; the stroke is left out as a whole.
  const Stroke stroke{.source = {8, 8, kPicture, kPicture}, .area = {0, 0, kPicture, kPicture}};
  RasterStroke(screen_.View(), ReachOf(stroke), stroke, Noise()->View());
  EXPECT_EQ(screen_.data, before.data);
}

TEST_F(CanvasTest, ARendererGetsLikeStrokesTogetherAndShowsTheSame) {
  const std::shared_ptr<Texture> textures[] = {Noise(), Noise(), Noise(), nullptr};
  Canvas canvas(life_);
  for (int round = 0; round < 50; ++round) {
    ClearScreen();
    canvas.Begin({kSide, kSide}, kBlackBackdrop, {});
    for (int i = 0; i < 60; ++i) {
      const auto& texture = textures[UpTo(4)];
      const Stroke stroke = Unscaled(texture);
      canvas.Draw(stroke, texture);
      PutStroke(life_->renderer, stroke);
    }
    SDL_RenderFlush(life_->renderer);
    const Pixels oneByOne = screen_;
    // White, so that nothing of the first drawing can pass for the second.
    std::ranges::fill(screen_.data, 0xFFFFFF);
    canvas.End();
    SDL_RenderFlush(life_->renderer);
    ASSERT_EQ(FarthestChannel(oneByOne, screen_), 0) << "round " << round;
  }

  const Stroke light{.texture = textures[0]->Get(life_)};
  const Stroke dark{.texture = textures[1]->Get(life_)};
  const std::vector<PixelArea> cells{{0, 0, 1, 1}, {1, 0, 2, 1}, {2, 0, 3, 1}, {1, 0, 2, 1}};
  // Stroke 2 passes the dark one, which lies in another cell, and joins 0; stroke 3 shares the
  // dark one's cell and has to stay behind it.
  EXPECT_EQ(StrokeBatches().Order({light, dark, light, light}, cells),
            (std::vector<std::size_t>{0, 2, 1, 3}));
}

TEST_F(CanvasTest, AFrameLikeTheLastIsNotDrawnUnlessTheScreenHasLostIt) {
  for (const PixelView& screen : {screen_.View(), PixelView{}}) {
    Canvas canvas(life_);
    const auto isDrawn = [&] {
      // Wipes the screen without telling the canvas: a frame it skips leaves the first pixel
      // black.
      ClearScreen();
      canvas.Begin({kSide, kSide}, kBlackBackdrop, screen);
      canvas.Draw({.area = {0, 0, 5, 5}}, nullptr);
      canvas.End();
      SDL_RenderFlush(life_->renderer);
      return screen_.data.front() != 0;
    };
    EXPECT_TRUE(isDrawn());
    EXPECT_FALSE(isDrawn());
    canvas.Forget();
    EXPECT_TRUE(isDrawn());
  }
}

TEST_F(CanvasTest, ScaledCopiesKeepToTheirRoomAndGoWithTheirOriginal) {
  // Holds one copy of 49 x 49, 2401 pixels, but not two, and none of 100 x 100.
  constexpr long kRoom = 4000;
  auto noise = Noise();
  ScaledPictures scaled;
  scaled.SetRoom(kRoom);
  const auto frameHasCopy = [&](float side) {
    const Stroke stroke{.source = {0, 0, kPicture, kPicture}, .area = {0, 0, side, side}};
    const bool hasCopy = !scaled.Find(stroke, noise).IsEmpty();
    EXPECT_LE(scaled.PixelsKept(), kRoom);
    scaled.EndFrame();
    return hasCopy;
  };
  for (float side = 20; side < 40; ++side) EXPECT_FALSE(frameHasCopy(side)) << "it still grows";
  for (float side = 40; side < 50; ++side) {
    for (int frame = 0; frame < 5; ++frame) frameHasCopy(side);
    EXPECT_TRUE(frameHasCopy(side)) << "old ones make room for " << side;
  }
  for (int frame = 0; frame < 9; ++frame) EXPECT_FALSE(frameHasCopy(100)) << "too large";

  EXPECT_GT(scaled.PixelsKept(), 0);
  // Drops the last owner; the copy has to be gone after the next EndFrame.
  noise = nullptr;
  scaled.EndFrame();
  EXPECT_EQ(scaled.PixelsKept(), 0);
}

}  // namespace
