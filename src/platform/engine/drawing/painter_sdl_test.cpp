/*
 * Draws frames, reads them back as pixels and compares them with known colours or with the same
 * frame from another painter; window events and the debug overlay are checked here too. The
 * fixture writes a small picture in four colours into a temporary folder, which NewPainter
 * searches before the game's assets. Setting a painter with many frames behind it beside a fresh
 * one shows whether anything it remembers leaks into the picture. With a graphics card, the shot
 * is taken before EndFrame. The asset folders are relative paths, so the tests have to start in
 * the folder that holds them.
 */
#include "platform/engine/drawing/painter_sdl.h"

#include <SDL.h>
#include <gtest/gtest.h>
#include <imgui.h>
#include <webp/encode.h>

#include <filesystem>
#include <random>

#include "base/log.h"
#include "base/testing/rounds.h"
#include "base/testing/temporary_folder.h"
#include "platform/engine/drawing/painter_texture.h"
#include "platform/engine/drawing/painter_view.h"
#include "platform/engine/drawing/sprites.h"
#include "platform/engine/shell/debug_overlay.h"
#include "platform/engine/shell/sdl_window.h"
#include "platform/engine/text/text_pango.h"

namespace {

// Written as Take leaves pixels, 0xRRGGBB with an empty top byte, so that they can be compared
// with ==.
constexpr std::uint32_t kRed = 0xFF0000, kGreen = 0x00FF00, kBlue = 0x0000FF, kBlack = 0;
constexpr std::uint32_t kGray = 0x808080;
// Half of 255 is 127.5, and the exact comparisons with kGray need it to arrive as 128, or 0x80.
constexpr Color kGrayColor{0.5f, 0.5f, 0.5f, 1};

// Rows follow each other without gaps. At checks no bounds: an x beyond the width reads from the
// next row.
struct Shot {
  int width = 0;
  int height = 0;
  std::vector<std::uint32_t> pixels;
  std::uint32_t At(int x, int y) const { return pixels[static_cast<std::size_t>(y) * width + x]; }
};

// The largest difference in a single colour channel, 0 to 255. Shots with different numbers of
// pixels give 256, which no tolerance lets through.
int LargestDifference(const Shot& a, const Shot& b) {
  if (a.pixels.size() != b.pixels.size()) return 256;
  int largest = 0;
  for (std::size_t i = 0; i < a.pixels.size(); ++i) {
    for (const int shift : {0, 8, 16}) {
      largest = std::max(largest, std::abs(static_cast<int>((a.pixels[i] >> shift) & 0xFF) -
                                           static_cast<int>((b.pixels[i] >> shift) & 0xFF)));
    }
  }
  return largest;
}

// An atlas with one picture of 12 x 10: empty edges (2 left, 1 above), then 8 x 8 pixels in four
// colours: red, green / blue, black.
class PainterTest : public testing::Test {
 protected:
  // The colours start at (5, 3) of the page, and the line in sprites.txt has to agree: page 0,
  // place 5 3, size 8 x 8, empty edges 2 and 1, whole size 12 x 10. Drawn at (100, 100), the first
  // red pixel is therefore at (102, 101).
  PainterTest() {
    constexpr int kPage = 16;
    std::vector<std::uint32_t> page(kPage * kPage);
    for (int y = 0; y < 8; ++y) {
      for (int x = 0; x < 8; ++x) {
        const std::uint32_t color = y < 4 ? (x < 4 ? kRed : kGreen) : (x < 4 ? kBlue : kBlack);
        // Pixels not set here stay 0, fully transparent, so reading beside the picture's place in
        // the atlas shows the background.
        page[(y + 3) * kPage + x + 5] = 0xFF000000 | color;
      }
    }
    WriteWebp("atlas0.webp", page, kPage);
    folder_.Write("sprites.txt", "four 0 5 3 8 8 2 1 12 10\n");
  }

  // The height follows from the number of pixels, so `pixels` must hold whole rows. On a
  // little-endian machine a 0xAARRGGBB number lies in memory as B, G, R, A, the order that the
  // encoder wants. Lossless, because the tests compare exact colours.
  void WriteWebp(const std::string& name, const std::vector<std::uint32_t>& pixels, int width) {
    std::uint8_t* bytes = nullptr;
    const std::size_t count =
        WebPEncodeLosslessBGRA(reinterpret_cast<const std::uint8_t*>(pixels.data()), width,
                               static_cast<int>(pixels.size()) / width, width * 4, &bytes);
    // The length goes along because encoded bytes may contain zeros, which would end a plain C
    // string. The buffer belongs to the WebP library and is given back with its own function.
    folder_.Write(name, {reinterpret_cast<const char*>(bytes), count});
    WebPFree(bytes);
  }

  // At the default size one unit of the screen is one pixel, so places in a test are also places
  // in its shot.
  std::unique_ptr<Painter> NewPainter(Vec2Int size = {1080, 1920}) {
    return CreatePainter({.hiddenSize = size, .assetFolders = {folder_.Path(), "assets"}});
  }

  // Settles the frame before reading, since the pixels come straight from the renderer. The shot
  // has the size of the painter's view in pixels, not that of the 1080 x 1920 screen.
  static Shot Take(Painter& painter) {
    SettleFrameOf(painter);
    const Vec2 size = ViewOf(painter).size;
    Shot shot{static_cast<int>(size.x), static_cast<int>(size.y), {}};
    shot.pixels.resize(static_cast<std::size_t>(shot.width) * shot.height);
    SDL_RenderReadPixels(LifeOf(painter)->renderer, nullptr, SDL_PIXELFORMAT_RGB888,
                         shot.pixels.data(), shot.width * 4);
    // The top byte of this format carries no colour and may hold anything, so it is cleared before
    // comparing.
    for (std::uint32_t& pixel : shot.pixels) pixel &= 0xFFFFFF;
    return shot;
  }

  const TemporaryFolder folder_;
};

// Places can be traced back to the 12 x 10 picture. Mirrored, pixel 103 shows column 11 - 3 = 8,
// which is column 6 of the colours behind the empty edge of 2: green. After a quarter turn the
// middle of pixel (97, 104) is 4.5 along the picture and 2.5 down: red.
TEST_F(PainterTest, DrawsPicturesAsAsked) {
  struct Case {
    const char* what;
    Pose pose;
    Vec2 size;
    DrawStyle style;
    // The pixel to look at, counted from the corner of the case's field, and the colour expected
    // there.
    Vec2Int at;
    std::uint32_t color;
  };
  constexpr Vec2 kOwn{12, 10};
  // Colours come from the same kind of sum. A tint of 0.2 turns 255 into 51, 0x33, and a full
  // flash adds that once more: 0x66. Half seen, red over gray gives (255 + 128) / 2, about 0xC0,
  // and 0x40 in the other channels. A part is measured on the whole picture with its empty edges,
  // so the left half ends at 106. With a border of 5 the last pixel moves by the 100 added to the
  // size, from 109 to 209; without one, the empty edge of 2 stretches tenfold to 20.
  const std::vector<Case> cases{
      {"empty edge", {{100, 100}}, kOwn, {}, {101, 105}, kGray},
      {"first pixel", {{100, 100}}, kOwn, {}, {102, 101}, kRed},
      {"last pixel", {{100, 100}}, kOwn, {}, {109, 108}, kBlack},
      {"behind the last", {{100, 100}}, kOwn, {}, {110, 108}, kGray},
      {"nearly whole places are whole", {{99.6f, 100.4f}}, kOwn, {}, {102, 101}, kRed},
      {"mirrored", {{100, 100}}, kOwn, {.mirrored = true}, {103, 102}, kGreen},
      {"mirrored by scale", {{100, 100}, {-1, 1}}, kOwn, {}, {91, 102}, kGreen},
      {"a quarter turn", {{100, 100}, {1, 1}, 90}, kOwn, {}, {97, 104}, kRed},
      {"a quarter turn, lower half", {{100, 100}, {1, 1}, 90}, kOwn, {}, {93, 104}, kBlue},
      {"tinted", {{100, 100}}, kOwn, {.tint = {0.2f, 1, 1, 1}}, {103, 102}, 0x330000},
      {"half seen", {{100, 100}}, kOwn, {.opacity = 0.5f}, {103, 102}, 0xC04040},
      {"flash adds light",
       {{100, 100}},
       kOwn,
       {.tint = {0.2f, 1, 1, 1}, .flash = 1},
       {103, 102},
       0x660000},
      {"left half: inside", {{100, 100}}, kOwn, {.part = {0, 0, 0.5f, 1}}, {105, 102}, kRed},
      {"left half: outside", {{100, 100}}, kOwn, {.part = {0, 0, 0.5f, 1}}, {106, 102}, kGray},
      {"lower half stays in place",
       {{100, 100}},
       kOwn,
       {.part = {0, 0.5f, 1, 0.5f}},
       {103, 106},
       kBlue},
      {"lower half: outside", {{100, 100}}, kOwn, {.part = {0, 0.5f, 1, 0.5f}}, {103, 104}, kGray},
      {"border keeps its size", {{100, 100}}, {112, 110}, {.border = 5}, {102, 101}, kRed},
      {"border at the other side", {{100, 100}}, {112, 110}, {.border = 5}, {209, 208}, kBlack},
      {"no border", {{100, 100}}, {120, 100}, {}, {115, 105}, kGray},
  };
  const auto painter = NewPainter();
  const auto picture = painter->Sprite("four");
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->Size(), kOwn);
  // All in one frame, each in a field of its own.
  const auto fieldOf = [&](const Case& c) {
    // The index comes from the address, so `c` has to be a reference into `cases`; a copy would
    // give nonsense. Case 5 gets the field at (250, 250).
    const auto index = static_cast<int>(&c - cases.data());
    return Vec2Int{index % 4 * 250, index / 4 * 250};
  };
  painter->BeginFrame(kGrayColor);
  for (const Case& c : cases) {
    const Vec2Int field = fieldOf(c);
    Pose pose = c.pose;
    pose.at += {static_cast<float>(field.x), static_cast<float>(field.y)};
    painter->Draw(*picture, pose, c.size, c.style);
  }
  const Shot shot = Take(*painter);
  for (const Case& c : cases) {
    const std::uint32_t color = shot.At(fieldOf(c).x + c.at.x, fieldOf(c).y + c.at.y);
    for (const int shift : {0, 8, 16}) {
      // Two steps of tolerance per channel leave room for rounding when colours are mixed.
      EXPECT_NEAR((color >> shift) & 0xFF, (c.color >> shift) & 0xFF, 2) << c.what;
    }
  }
}

// The first two clips leave x from 150 to 200 and y from 100 to 150. The third has nothing in
// common with them, and an empty clip must hide everything rather than count as no clip, or the
// green would cover the frame. After two pops the first clip alone holds again, so the blue strip
// starts at x = 100.
TEST_F(PainterTest, ClipsNestAndHolesStayLight) {
  const auto painter = NewPainter();
  painter->BeginFrame({0, 0, 0, 1});
  painter->PushClip({100, 100, 100, 100});
  painter->PushClip({150, 50, 100, 100});
  painter->Fill({0, 0, 1080, 1920}, {}, {1, 0, 0, 1});
  painter->PushClip({0, 0, 20, 20});  // nothing is left of it
  painter->Fill({0, 0, 1080, 1920}, {}, {0, 1, 0, 1});
  painter->PopClip();
  painter->PopClip();
  painter->Fill({0, 190, 1080, 5}, {}, {0, 0, 1, 1});
  painter->PopClip();
  // One pop more than there were pushes has to throw.
  EXPECT_ANY_THROW(painter->PopClip());
  const Shot clipped = Take(*painter);
  EXPECT_EQ(clipped.At(149, 120), kBlack);
  EXPECT_EQ(clipped.At(150, 120), kRed);
  EXPECT_EQ(clipped.At(199, 149), kRed);
  EXPECT_EQ(clipped.At(199, 150), kBlack);
  EXPECT_EQ(clipped.At(10, 10), kBlack);
  EXPECT_EQ(clipped.At(100, 192), kBlue);
  EXPECT_EQ(clipped.At(99, 192), kBlack);

  painter->BeginFrame({1, 0, 0, 1});
  // The holes overlap from x = 180 to 200, where neither may darken the other. With a radius of 20
  // the top left corner ends at x = 120, so (120, 100) is already light while (101, 101) is dark.
  painter->Dim({0, 0, 0, 1}, {{100, 100, 100, 100}, {180, 120, 100, 40}}, 20);
  painter->EndFrame();
  const Shot dark = Take(*painter);
  EXPECT_EQ(dark.At(0, 0), kBlack);
  EXPECT_EQ(dark.At(1079, 1919), kBlack);
  EXPECT_EQ(dark.At(150, 150), kRed);
  EXPECT_EQ(dark.At(101, 101), kBlack) << "corners are round";
  EXPECT_EQ(dark.At(120, 100), kRed);
  EXPECT_EQ(dark.At(190, 140), kRed) << "in both holes";
  EXPECT_EQ(dark.At(270, 140), kRed);
  EXPECT_EQ(dark.At(270, 165), kBlack);
}

TEST_F(PainterTest, AWindowShowsWhatAHiddenPictureShows) {
  // SDL picks its video driver when video starts, so this comes before the window is made. The
  // dummy driver needs no display.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  // Declared before the painter, which gets a bare pointer to it, so that the window is destroyed
  // last.
  const auto window = CreateSdlWindow({.size = {405, 720}});
  const auto painter = CreatePainter(
      {.window = window.get(), .software = true, .assetFolders = {folder_.Path(), "assets"}});
  const auto texts = CreateTextSetter({.assetFolders = {"assets", "build/assets"}});
  const auto shoot = [&](Painter& on) {
    on.BeginFrame(kGrayColor);
    on.Draw(*on.Skin("pill", {300, 80}), {{220, 340}}, {300, 80}, {});
    on.Draw(*texts->Set("86/100", texts->Style("counter"), 0), {{300, 350}}, -1, {});
    on.Draw(*on.Sprite("four"), {{240, 360}, {4, 4}}, {12, 10}, {});
    on.EndFrame();
    return Take(on);
  };
  // All three sizes have the screen's shape of 9 to 16, so nothing is left free at the sides. One
  // painter goes through them all, while a new hidden one is made for each.
  for (const Vec2Int size : {Vec2Int{405, 720}, Vec2Int{270, 480}, Vec2Int{414, 736}}) {
    SDL_SetWindowSize(window->Native(), size.x, size.y);
    window->PollEvents();
    const Shot shown = shoot(*painter);
    EXPECT_EQ(LargestDifference(shown, shoot(*NewPainter(size))), 0) << size.x;
    // Two empty frames would be equal as well. This pixel stands for (360, 360) on the screen,
    // inside the pill.
    EXPECT_NE(shown.At(size.x / 3, size.y * 360 / 1920), kGray) << "all is empty";
  }
}

// On a display also by its graphics card: xvfb-run build/work/engine_tests
TEST_F(PainterTest, ThePicturesThatTheGameDrawsShowWhatWasDrawnLast) {
  const auto window = CreateSdlWindow({.size = {1080, 1920}});
  const auto onCard = CreatePainter(
      {.window = window.get(), .anyCard = true, .assetFolders = {folder_.Path(), "assets"}});
  const auto hidden = NewPainter();
  // Both painters get the same checks, so the card and the hidden painter have to agree on what a
  // drawn picture shows.
  for (Painter* painter : {onCard.get(), hidden.get()}) {
    const auto one = painter->NewPicture({40, 20});
    const auto other = painter->NewPicture({40, 20});
    const auto draw = [&](DrawnPicture& picture, Color color) {
      painter->BeginPicture(picture, kGrayColor);
      // Covers the left half of a 40 x 20 picture; the right half keeps the gray of BeginPicture.
      painter->Fill({0, 0, 20, 40}, {}, color);
      painter->EndPicture();
    };
    const auto shoot = [&] {
      painter->BeginFrame({0, 0, 0, 1});
      // The drawn picture spans 0 to 40, wholly outside this clip. If the frame's clip reached
      // into the picture, its fill would vanish; if the picture ended the clip, the PopClip below
      // would no longer match.
      painter->PushClip({100, 100, 80, 80});
      // The blue is half transparent, so BeginPicture has to start from plain gray each time:
      // otherwise the blue would grow stronger from frame to frame.
      draw(*other, {0, 0, 1, 0.5f});  // what goes on outside stays as it is
      painter->Draw(*one->Shown(), {{100, 100}}, {80, 40}, {});
      painter->Draw(*other->Shown(), {{100, 140}}, {40, 20}, {.opacity = 0.5f});
      painter->PopClip();
      // Taken while the frame is still open, because a card's picture can't be relied on after
      // EndFrame.
      Shot shot = Take(*painter);
      painter->EndFrame();
      return shot;
    };
    // The second colour goes into the same picture after four frames, when a kept copy would still
    // be red. It must not be shown any more.
    for (const auto& [color, shown] :
         {std::pair(Color{1, 0, 0, 1}, kRed), {Color{0, 1, 0, 1}, kGreen}}) {
      draw(*one, color);
      for (int frame = 0; frame < 4; ++frame) {  // a copy of its size is kept from the second on
        const Shot shot = shoot();
        const auto at = [&](Vec2 place) {  // the window is as large as its display allows
          const Vec2 pixel = ViewOf(*painter).FromScreen(place);
          return shot.At(static_cast<int>(pixel.x), static_cast<int>(pixel.y));
        };
        EXPECT_EQ(at({110, 110}), shown) << frame;
        EXPECT_EQ(at({170, 130}), kGray) << frame;
        // Half of blue over gray gives 0.75 in the blue channel; shown at half opacity over black
        // that is 0.375 * 255, about 0x60. The plain gray half gives 0x40.
        EXPECT_NEAR(at({110, 150}) & 0xFF, 0x60, 2) << frame;
        EXPECT_NEAR(at({130, 150}) & 0xFF, 0x40, 2) << frame;
      }
    }
  }
}

// The painter keeps the still part of a screen by itself. Nobody may see that, whatever changes.
TEST_F(PainterTest, FrameLooksTheSameWhateverCameBefore) {
  constexpr Vec2Int kSmall{270, 480};
  // Changes come one after another: from frame 20 to 23 another tint in the middle of the list,
  // from 30 an additional fill, at 40 a much shorter list, from 50 a shade, from 60 another
  // background. The last picture moves in every frame, while those before it mostly stand still
  // and are worth keeping.
  const auto draw = [](Painter& painter, int frame) {
    const auto four = painter.Sprite("four");
    const Vec2 size = four->Size();
    const int count = frame == 40 ? 5 : 20;
    painter.BeginFrame(frame < 60 ? kGrayColor : Color{0, 0, 1, 1});
    for (int i = 0; i < count; ++i) {
      DrawStyle style{.opacity = 0.8f};
      if (i == 12 && frame >= 20 && frame < 24) style.tint = {1, 0, 1, 1};
      const Vec2 place{static_cast<float>(i % 5) * 200, static_cast<float>(i / 5) * 300};
      if (i == 6) painter.PushClip({0, 0, 1080, 400});
      painter.Draw(*four, {place, {20, 20}}, size, style);
      if (i == 6) painter.PopClip();
      if (i == 9 && frame >= 30) painter.Fill({0, 0, 300, 200}, {{500, 700}, {1, 1}, 30}, kWhite);
    }
    if (frame >= 50) painter.Dim({0, 0, 0, 0.5f}, {{200, 200, 300, 300}}, 40);
    painter.Draw(*four, {{static_cast<float>(frame) * 10, 900}, {20, 20}}, size, {});
    painter.EndFrame();
  };
  const auto painter = NewPainter(kSmall);
  for (int frame = 0; frame < 80; ++frame) {
    draw(*painter, frame);
    // A new painter has no earlier frame to reuse, so it shows what this frame looks like by
    // itself. One step of difference per channel is accepted.
    const auto fresh = NewPainter(kSmall);
    draw(*fresh, frame);
    ASSERT_LE(LargestDifference(Take(*painter), Take(*fresh)), 1) << "frame " << frame;
  }
}

TEST_F(PainterTest, RandomFramesLookLikeThoseDrawnAnew) {
  struct Thing {
    Pose pose;
    DrawStyle style;
    int kind = 0;
  };
  // The window is 135 x 240 for a screen of 1080 x 1920, so at scale 8 a picture's pixel covers
  // exactly one pixel of the window.
  constexpr float kPixelForPixel = 8;  // in a window of an eighth
  // Has no transparent pixel, unlike "four" with its empty edges.
  WriteWebp("Pictures/opaque.webp", {0xFFFF0000, 0xFF00FF00, 0xFF0000FF, 0xFFFFFFFF}, 2);
  // A fixed seed, so the same build repeats the same frames and a failing one can be found again.
  std::mt19937 chance(7);
  // A whole number from 0 to most - 1, so `upTo(4) == 0` is true about once in four times.
  const auto upTo = [&](int most) { return static_cast<float>(chance() % most); };
  const auto anyThing = [&] {
    // A quarter of the things are drawn pixel for pixel, the others at scales from 3 to 42.9.
    const float scale = upTo(4) == 0 ? kPixelForPixel : 3 + upTo(400) / 10;
    return Thing{
        {{upTo(1300) - 150, upTo(2100) - 150}, {scale, scale}, upTo(4) == 0 ? upTo(360) : 0},
        {.opacity = upTo(2) == 0 ? 1 : 0.6f,
         .tint = upTo(4) == 0 ? Color{0.3f, 0.8f, 1, 1} : kWhite,
         .flash = upTo(6) == 0 ? 0.5f : 0,
         .mirrored = upTo(5) == 0,
         .border = upTo(6) == 0 ? 4.f : 0},
        static_cast<int>(chance() % 5)};
  };
  std::vector<Thing> things;
  const auto draw = [&](Painter& painter) {
    const auto four = painter.Sprite("four");
    const auto opaque = painter.Sprite("Pictures/opaque");
    painter.BeginFrame(kGrayColor);
    for (const Thing& thing : things) {
      // Kind 0 draws "four" inside a clip, and kinds 3 and 4 draw it without one. Push and pop ask
      // the same question, so the clips stay balanced.
      if (thing.kind == 0) painter.PushClip({100, 200, 700, 900});
      if (thing.kind == 1) {
        painter.Fill({0, 0, 12, 10}, thing.pose, {1, 1, 0, 0.5f});
      } else if (thing.kind == 2) {
        painter.Draw(*opaque, thing.pose, {20, 20}, thing.style);
      } else {
        painter.Draw(*four, thing.pose, four->Size(), thing.style);
      }
      if (thing.kind == 0) painter.PopClip();
    }
    painter.EndFrame();
  };
  const auto painter = NewPainter({135, 240});
  for (int frame = 0; frame < Rounds(300, 10'000); ++frame) {
    // Fills the list before `any` is used, which needs at least one thing to choose from. New
    // things go in anywhere, also at the very end, hence the size + 1.
    while (things.size() < 30)
      things.insert(things.begin() + chance() % (things.size() + 1), anyThing());
    // Each call picks anew, so the changes below usually hit different things.
    const auto any = [&] { return things.begin() + chance() % things.size(); };
    any()->pose.at.x += upTo(30) - 15;
    if (frame % 2 == 0) any()->pose.scale.y += upTo(3) - 1;
    // Holds on to one thing, so that the angle tested is also the angle changed. Things that stand
    // straight stay straight.
    if (Pose& pose = any()->pose; pose.angle != 0) pose.angle += 0.3f;
    if (frame % 3 == 0) std::iter_swap(any(), any());
    if (frame % 4 == 0) things.erase(any());
    draw(*painter);
    const auto fresh = NewPainter({135, 240});
    draw(*fresh);
    ASSERT_EQ(LargestDifference(Take(*painter), Take(*fresh)), 0) << "frame " << frame;
  }
}

TEST_F(PainterTest, MissingPicturesAreAskedForAgainAndNamesStayInside) {
  const auto painter = NewPainter();
  std::vector<std::string> warnings;
  // Collects every log entry while it lives, so an unexpected message also breaks the count of
  // warnings below.
  const LogListener listener([&](const LogEntry& entry) { warnings.push_back(entry.text); });
  EXPECT_FALSE(painter->Sprite("Pictures/late"));
  EXPECT_FALSE(painter->Sprite("Pictures/late"));
  EXPECT_FALSE(painter->Skin("nothing", {100, 100}));
  EXPECT_EQ(warnings.size(), 2u) << "each is named once";

  // The file appears only after two failed requests: a failure may be remembered for the warning,
  // but not as the final answer. Once found, the same object is returned again.
  WriteWebp("Pictures/late.webp", std::vector<std::uint32_t>(20 * 10, 0xFF00FF00), 20);
  auto picture = painter->Sprite("Pictures/late");
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->Size(), (Vec2{20, 10}));
  EXPECT_EQ(picture, painter->Sprite("Pictures/late"));
  painter->BeginFrame({0, 0, 0, 1});
  painter->Draw(*picture, {}, picture->Size(), {});
  EXPECT_EQ(Take(*painter).At(19, 9), kGreen);

  const std::string outside =
      "../" + std::filesystem::path(folder_.Path()).filename().string() + "/Pictures/late";
  // The name leaves the folder and comes back to a file that exists. This makes sure that the
  // painter refuses the name itself and not just a missing file.
  ASSERT_TRUE(std::filesystem::exists(folder_.Path(outside + ".webp")));
  EXPECT_FALSE(painter->Sprite(outside));
  EXPECT_FALSE(painter->Sprite(folder_.Path("Pictures/late")));
}

// The colour tells where a picture came from: red was kept in memory, green was read again after
// the files changed.
TEST_F(PainterTest, ShortOfMemoryThePictureUnseenForLongestIsReadAgain) {
  const auto paintFiles = [this](std::uint32_t color) {
    for (const std::string name : {"a", "b", "c"}) {
      WriteWebp(name + ".webp", std::vector<std::uint32_t>(10 * 10, 0xFF000000 | color), 10);
    }
  };
  paintFiles(kRed);
  const auto painter = CreatePainter(
      {.hiddenSize = {108, 192}, .assetFolders = {folder_.Path()}, .pictureMemory = 2 * 400});
  const auto a = painter->Sprite("a"), b = painter->Sprite("b"), c = painter->Sprite("c");
  const auto show = [&](std::initializer_list<const Picture*> pictures) {
    painter->BeginFrame({0, 0, 0, 1});
    // All are drawn at the same place, so the shot shows the last one in the list.
    for (const Picture* picture : pictures) painter->Draw(*picture, {}, {100, 100}, {});
    painter->EndFrame();
    return Take(*painter).At(5, 5);
  };
  show({a.get(), b.get(), c.get()});
  paintFiles(kGreen);  // tells what is read again
  EXPECT_EQ(show({a.get(), b.get(), c.get()}), kRed) << "what is seen stays, whatever it takes";
  // From here `a` is unseen and has to go, while `b` and `c` fit. Showing `b` makes `c` the one
  // unseen for longest, so reading `a` again costs `c` its place: `b` is still red afterwards and
  // `c` comes back green.
  show({b.get(), c.get()});
  show({c.get()});
  EXPECT_EQ(show({b.get()}), kRed);
  EXPECT_EQ(show({a.get()}), kGreen);
  EXPECT_EQ(show({b.get()}), kRed);
  EXPECT_EQ(show({c.get()}), kGreen);
}

// The two files have different colours, which tells which one was read. At half size the 40 units
// take 20 pixels, so the smaller file is enough, yet Size still answers 40 x 40 and layouts don't
// change.
TEST_F(PainterTest, ABigPictureIsReadInHalfItsSizeWhileTheWindowIsSmall) {
  WriteWebp("big.webp", std::vector<std::uint32_t>(40 * 40, 0xFF000000 | kRed), 40);
  WriteWebp("big@half.webp", std::vector<std::uint32_t>(20 * 20, 0xFF000000 | kGreen), 20);
  const auto small = NewPainter({540, 960});
  const auto picture = small->Sprite("big");
  EXPECT_EQ(picture->Size(), (Vec2{40, 40}));
  small->BeginFrame({0, 0, 0, 1});
  small->Draw(*picture, {}, picture->Size(), {});
  EXPECT_EQ(Take(*small).At(19, 19), kGreen);
  EXPECT_EQ(Take(*small).At(20, 20), kBlack);

  Sprites sprites(LifeOf(*small), {folder_.Path()}, 0);
  sprites.FitTo(0.5f);
  const auto kept = sprites.Find("big");
  EXPECT_EQ(kept->texture->Bytes(), 20u * 20 * 4);
  // At 0.6 the picture needs 24 pixels, more than the 20 of the small file. The object found
  // earlier has to change over to the large file itself, its source rectangle included, since
  // callers hold on to it.
  sprites.FitTo(0.6f);
  kept->texture->Prepare();
  EXPECT_EQ(kept->texture->Bytes(), 40u * 40 * 4);
  EXPECT_EQ(kept->source, (Rect{0, 0, 40, 40}));
}

TEST_F(PainterTest, AnyWindowShowsTheWholeScreenInItsMiddle) {
  // Lives outside the block, so it is still held when the painter is gone.
  std::shared_ptr<const Picture> survivor;
  {
    // The height decides the scale: 960 / 1920 = 0.5. The screen is then 540 wide and (1000 - 540)
    // / 2 = 230 remains on each side.
    const auto painter = NewPainter({1000, 960});  // half size, 230 pixels free on both sides
    EXPECT_EQ(painter->ToScreen({230, 0}), (Vec2{0, 0}));
    EXPECT_EQ(painter->ToScreen({770, 960}), (Vec2{1080, 1920}));
    painter->BeginFrame({0, 0, 1, 1});
    // Three ways to draw past the edge: a plain fill, one under a clip that is itself wider than
    // the screen, and one turned by a degree. The sides have to keep the background in each case.
    painter->Fill({-300, -300, 1700, 2500}, {}, {1, 0, 0, 1});
    painter->PushClip({-300, 0, 1700, 10});
    painter->Fill({-300, 0, 1700, 10}, {}, {1, 0, 0, 1});
    painter->PopClip();
    painter->Fill({-300, 900, 1700, 300}, {{}, {1, 1}, 1}, {1, 0, 0, 1});
    const Shot shot = Take(*painter);
    EXPECT_EQ(shot.At(229, 0), kBlue);
    EXPECT_EQ(shot.At(229, 500), kBlue);
    EXPECT_EQ(shot.At(230, 0), kRed);
    EXPECT_EQ(shot.At(769, 959), kRed);
    EXPECT_EQ(shot.At(770, 959), kBlue);
    survivor = painter->Skin("pill", {100, 50});
  }
  EXPECT_EQ(survivor->Size(), (Vec2{100, 50}));  // and its end must not touch the painter
}

// The window is 1080 wider than the screen, 540 on each side. Stretched over the screen, a column
// of "four" is 90 wide: red from 180 to 540, green from 540 to 900. A place 300 left of the screen
// mirrors to 300, red; one 300 to the right of it mirrors to 780, green. Repeating without
// mirroring would swap the two colours.
TEST_F(PainterTest, BesideTheScreenAWideWindowShowsAMirroredPicture) {
  const auto painter = NewPainter({2160, 1920});
  SetSides(*painter, {"four", {0, 0, 1080, 1920}, kWhite});
  painter->BeginFrame(kGrayColor);
  painter->Fill({-1000, 700, 3000, 10}, {}, {0, 0, 0, 1});
  const Shot shot = Take(*painter);
  painter->EndFrame();
  EXPECT_EQ(shot.At(540 - 300, 500), kRed);
  EXPECT_EQ(shot.At(540 - 300, 705), kRed) << "nothing else reaches there";
  // On the screen itself the frame's own background shows, not the picture of the sides.
  EXPECT_EQ(shot.At(540 + 300, 500), kGray);
  EXPECT_EQ(shot.At(540 + 300, 705), kBlack);
  EXPECT_EQ(shot.At(1620 + 300, 500), kGreen);
}

TEST_F(PainterTest, TypedTextIsPartOfTheWholeText) {
  const auto painter = NewPainter();
  const auto texts = CreateTextSetter({.assetFolders = {"assets", "build/assets"}});
  const auto text =
      texts->Set("Two words <sprite name=four>\nand a line", texts->Style("counter"), 0);
  // The count says how many glyphs are shown; -1 stands for all of them.
  const auto shoot = [&](int glyphs) {
    painter->BeginFrame(kGrayColor);
    painter->Draw(*text, {{100, 100}}, glyphs, {});
    return Take(*painter);
  };
  const auto inked = [](const Shot& shot) {
    return std::count_if(shot.pixels.begin(), shot.pixels.end(), [](auto p) { return p != kGray; });
  };
  const Shot all = shoot(-1);
  EXPECT_EQ(inked(shoot(0)), 0);
  auto before = inked(shoot(1));
  EXPECT_GT(before, 0);
  for (int glyphs = 4; glyphs <= text->GlyphCount(); glyphs += 3) {
    const auto now = inked(shoot(glyphs));
    // Equal is allowed, since spaces leave no ink. Glyphs already shown must not disappear when
    // others follow.
    EXPECT_GE(now, before);
    before = now;
  }
  EXPECT_EQ(LargestDifference(all, shoot(text->GlyphCount())), 0);
  EXPECT_EQ(LargestDifference(all, shoot(100000)), 0);

  ASSERT_EQ(text->Sprites().size(), 1u);
  const Rect place = text->Sprites()[0].place;
  // A fifth of the size left of and above the middle lies in the red quarter of "four".
  const Vec2Int middle{static_cast<int>(100 + place.Center().x - place.width / 5),
                       static_cast<int>(100 + place.Center().y - place.height / 5)};
  EXPECT_EQ(all.At(middle.x, middle.y), kRed);
  // A sprite in the text counts as one glyph: it is missing while as many glyphs are shown as
  // stand before it, and appears with the next.
  EXPECT_EQ(shoot(text->Sprites()[0].glyph).At(middle.x, middle.y), kGray);
  EXPECT_EQ(shoot(text->Sprites()[0].glyph + 1).At(middle.x, middle.y), kRed);
}

TEST_F(PainterTest, SkinsOfTheGameCanBePainted) {
  std::vector<std::string> errors;
  // Any log entry fails the test at its end, so a skin that can't be painted without a message is
  // noticed.
  const LogListener listener([&](const LogEntry& entry) { errors.push_back(entry.text); });
  const auto painter = CreatePainter({.assetFolders = {"assets"}});
  painter->BeginFrame(kGrayColor);
  const auto draw = [&](const char* skin, Vec2 at, Vec2 size) {
    painter->Draw(*painter->Skin(skin, size), {at}, size, {});
  };
  draw("cell-selected", {100, 100}, {154, 154});
  draw("cell-light", {300, 100}, {140, 140});
  draw("pill", {500, 100}, {232, 8});  // far lower than its corners want
  const Shot shot = Take(*painter);
  // 177 is the middle of the selected cell: 100 + 154 / 2.
  EXPECT_EQ(shot.At(177, 177), kGray) << "a frame is empty inside";
  EXPECT_EQ(shot.At(177, 105), 0x3FD47Au);
  EXPECT_EQ(shot.At(370, 170), 0xF4E3C1u);
  EXPECT_EQ(shot.At(301, 101), kGray) << "round corners";
  EXPECT_EQ(shot.At(505, 90), kGray) << "no spikes";
  EXPECT_EQ(errors, std::vector<std::string>{});
}

TEST_F(PainterTest, WindowHandsOnWhatHappens) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  const auto window = CreateSdlWindow({.size = {270, 480}});
  using Kind = WindowEvent::Kind;
  ASSERT_EQ(window->Size(), (Vec2Int{270, 480}));
  // Takes away what opening the window itself has put in the queue, so that only the events pushed
  // below are counted.
  window->PollEvents();

  SDL_Event event{};
  event.type = SDL_MOUSEBUTTONDOWN;
  event.button.button = SDL_BUTTON_LEFT;
  event.button.x = 30;
  event.button.y = 40;
  SDL_PushEvent(&event);
  // Only the type changes, so the release happens at the place of the press.
  event.type = SDL_MOUSEBUTTONUP;
  SDL_PushEvent(&event);
  // SDL_Event is a union: without clearing, bytes of the mouse event would be read as fields of
  // the finger.
  event = {};
  event.type = SDL_FINGERDOWN;
  // SDL gives finger places as fractions of the window, so 0.5 becomes (135, 240) here.
  event.tfinger.x = event.tfinger.y = 0.5f;
  for (const SDL_FingerID id : {7001, 7002}) {
    event.tfinger.fingerId = id;
    SDL_PushEvent(&event);
  }
  event.type = SDL_FINGERUP;
  event.tfinger.fingerId = 7001;
  SDL_PushEvent(&event);
  event = {};
  event.type = SDL_KEYDOWN;
  event.key.keysym.sym = SDLK_AC_BACK;
  SDL_PushEvent(&event);
  event = {};
  event.type = SDL_QUIT;
  SDL_PushEvent(&event);

  const std::vector<WindowEvent> events = window->PollEvents();
  std::vector<std::pair<Kind, int>> kinds;
  for (const WindowEvent& e : events) kinds.emplace_back(e.kind, e.finger);
  // Fingers get small numbers in place of SDL's ids. The mouse has let go of 0 by then, so 7001
  // becomes 0 and 7002 becomes 1, and the release of 7001 has to find its 0 again.
  EXPECT_EQ(kinds, (std::vector<std::pair<Kind, int>>{{Kind::PointerDown, 0},
                                                      {Kind::PointerUp, 0},
                                                      {Kind::PointerDown, 0},
                                                      {Kind::PointerDown, 1},
                                                      {Kind::PointerUp, 0},
                                                      {Kind::KeyDown, 0},
                                                      {Kind::CloseAsked, 0}}));
  EXPECT_EQ(events[0].at, (Vec2{30, 40}));
  EXPECT_EQ(events[3].at, (Vec2{135, 240}));
  EXPECT_EQ(events[5].key, Key::Escape);
}

TEST_F(PainterTest, DebugOverlayLiesOverTheGameAndTakesItsTaps) {
  const auto painter = NewPainter({540, 960});
  const auto overlay = CreateDebugOverlay(*painter);
  int presses = 0;
  const auto frame = [&] {
    painter->BeginFrame({0, 0, 0, 1});
    overlay->BeginFrame(0.02f);
    ImGui::SetNextWindowPos({50, 50});
    ImGui::SetNextWindowSize({200, 150});
    ImGui::Begin("Values");
    if (ImGui::Button("Press", {150, 50})) ++presses;
    ImGui::End();
    overlay->Draw();
    painter->EndFrame();
  };
  using Kind = WindowEvent::Kind;
  const auto tap = [&](Vec2 at) {  // within one frame
    // A frame follows the move, because ImGui works out what lies under the pointer at the start
    // of a frame; only then can the press be claimed for the overlay.
    overlay->Feed({Kind::PointerMove, 0, at});
    frame();
    const bool taken = overlay->Feed({Kind::PointerDown, 0, at});
    overlay->Feed({Kind::PointerUp, 0, at});
    // Press and release arrive together, but ImGui may spread them over two frames, and a button
    // reports its press on release. Hence two frames before the count is checked.
    frame();
    frame();
    return taken;
  };
  frame();
  EXPECT_FALSE(tap({400, 600}));
  EXPECT_EQ(presses, 0);
  EXPECT_TRUE(tap({100, 100}));
  EXPECT_EQ(presses, 1);
  const Shot shot = Take(*painter);
  EXPECT_NE(shot.At(100, 75), kBlack);
  // The window starts at 50 in pixels of the picture. Were its place scaled like the screen's, by
  // half, it would start at 25 and cover this pixel.
  EXPECT_EQ(shot.At(40, 40), kBlack);
  EXPECT_EQ(shot.At(400, 600), kBlack);
}

}  // namespace
