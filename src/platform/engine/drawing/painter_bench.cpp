/*
 * Times the drawing of a full board along two ways that share the same lists of panels: BareBoard
 * copies textures with SDL itself, PaintedBoard goes through the Painter interface. Further
 * benchmarks time the first frame, the painting of single skins and the setting of text. Boards,
 * skins and text setters are built before the timed loop; in FirstFrame, building the painter is
 * part of what is timed.
 */
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <string>
#include <vector>

#include "platform/engine/drawing/painter_pixels.h"
#include "platform/engine/drawing/painter_sdl.h"
#include "platform/engine/drawing/painter_texture.h"
#include "platform/engine/drawing/skins.h"
#include "platform/engine/text/text_pango.h"

// The full board, 136 pictures, drawn by the software renderer: by the painter, and by bare SDL2
// that draws the same pictures one by one. Compare only rows of one run.

namespace {

struct Panel {
  std::string skin;
  Rect place;
};

// The backdrop, the top bar, the orders, the board and its cells.
std::vector<Panel> StillPanels() {
  // 2 large panels, 4 pills, 4 order panels and 63 cells make 73; the 63 items bring it to 136.
  std::vector<Panel> panels{{"sky", {0, 0, 1080, 1920}}, {"board", {22, 432, 1036, 1318}}};
  for (int i = 0; i < 4; ++i) {
    const auto column = static_cast<float>(i);
    panels.push_back({"pill", {30 + 264 * column, 32, 232, 78}});
    panels.push_back({"panel", {18 + 268 * column, 136, 250, 258}});
  }
  for (int i = 0; i < 63; ++i) {
    // 7 columns and 9 rows of 140 pixels with a gap of 2: cell 8 lies in column 1, row 1, at {186,
    // 593}. As 7 is odd, i % 2 gives a chequered board.
    const auto x = static_cast<float>(44 + 142 * (i % 7));
    const auto y = static_cast<float>(451 + 142 * (i / 7));
    panels.push_back({i % 2 ? "cell-light" : "cell-dark", {x, y, 140, 140}});
  }
  return panels;
}

// One in each cell; a round button has as many soft edges as an item.
std::vector<Panel> Items() {
  std::vector<Panel> items;
  for (int i = 0; i < 63; ++i) {
    // 63 is 44 + 19, and 19 is half of 140 - 102, so the item stands in the middle of its cell.
    const auto x = static_cast<float>(63 + 142 * (i % 7));
    const auto y = static_cast<float>(470 + 142 * (i / 7));
    items.push_back({"button-red", {x, y, 102, 102}});
  }
  return items;
}

class BareBoard {
 public:
  BareBoard() {
    const Skins skins({"assets"});
    for (const auto& panels : {StillPanels(), Items()}) {
      for (const Panel& panel : panels) Add(skins, panel);
    }
  }

  ~BareBoard() {
    // Takes the textures with it; the surface goes afterwards, since the renderer draws into it.
    SDL_DestroyRenderer(renderer_);
    SDL_FreeSurface(surface_);
  }

  void Clip(const SDL_Rect& area) { SDL_RenderSetClipRect(renderer_, &area); }

  // Clears and presents once however large `times` is, so many rounds leave mostly the cost of the
  // copies.
  void Draw(int times = 1) {
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    while (times-- > 0) {
      for (const auto& [texture, place] : pictures_) {
        SDL_RenderCopy(renderer_, texture, nullptr, &place);
      }
    }
    SDL_RenderPresent(renderer_);
  }

 private:
  void Add(const Skins& skins, const Panel& panel) {
    const Skins::Painted painted = Skins::Paint(*skins.Find(panel.skin), panel.place.Size(), 1);
    const Pixels& pixels = painted.pixels;
    SDL_Texture* texture = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888,
                                             SDL_TEXTUREACCESS_STATIC, pixels.width, pixels.height);
    SDL_UpdateTexture(texture, nullptr, pixels.data.data(), pixels.width * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    // The painted picture may begin elsewhere than its panel, so both corners are added.
    const Vec2 corner = panel.place.Corner() + painted.place.Corner();
    pictures_.push_back(
        {texture,
         {static_cast<int>(corner.x), static_cast<int>(corner.y), pixels.width, pixels.height}});
  }

  // Declared before the renderer, which is made from it: members are initialised in this order,
  // before the constructor's body adds textures.
  SDL_Surface* surface_ = SDL_CreateRGBSurfaceWithFormat(0, 1080, 1920, 32, SDL_PIXELFORMAT_RGB888);
  SDL_Renderer* renderer_ = SDL_CreateSoftwareRenderer(surface_);
  std::vector<std::pair<SDL_Texture*, SDL_Rect>> pictures_;
};

class PaintedBoard {
 public:
  PaintedBoard() {
    Add(StillPanels());
    Add(Items());
  }

  void Draw(const Rect* clip = nullptr, int times = 1) {
    painter_->BeginFrame({0, 0, 0, 1});
    if (clip) painter_->PushClip(*clip);
    while (times-- > 0) {
      for (const auto& [picture, place] : pictures_) {
        painter_->Draw(*picture, {place.Corner()}, place.Size(), {});
      }
    }
    painter_->EndFrame();
  }

 private:
  void Add(const std::vector<Panel>& panels) {
    for (const Panel& panel : panels) {
      // Skins are painted here and kept, which leaves their painting out of the timed draws.
      pictures_.emplace_back(painter_->Skin(panel.skin, panel.place.Size()), panel.place);
    }
  }

  std::unique_ptr<Painter> painter_ = CreatePainter({.assetFolders = {"assets"}});
  std::vector<std::pair<std::shared_ptr<const Picture>, Rect>> pictures_;
};

void BoardByBareSdl(benchmark::State& state) {
  BareBoard board;
  for (auto _ : state) board.Draw();
}
BENCHMARK(BoardByBareSdl)->Unit(benchmark::kMillisecond);

void BoardByPainter(benchmark::State& state) {
  PaintedBoard board;
  for (auto _ : state) board.Draw();
}
BENCHMARK(BoardByPainter)->Unit(benchmark::kMillisecond);

// The same calls with almost no pixels; so often that clearing the screen does not count.
constexpr int kManyTimes = 100;

void CallsByBareSdl(benchmark::State& state) {
  BareBoard board;
  board.Clip({0, 0, 1, 1});
  // One round is a frame of 100 times 136, or 13,600, copies.
  for (auto _ : state) board.Draw(kManyTimes);
}
BENCHMARK(CallsByBareSdl)->Unit(benchmark::kMicrosecond);

void CallsByPainter(benchmark::State& state) {
  PaintedBoard board;
  const Rect pixel{0, 0, 1, 1};
  for (auto _ : state) board.Draw(&pixel, kManyTimes);
}
BENCHMARK(CallsByPainter)->Unit(benchmark::kMicrosecond);

// From nothing to a frame with pictures of the atlases.
void FirstFrame(benchmark::State& state) {
  const std::vector<const char*> names{"energy", "coin", "gem", "star", "map", "fenn", "tent"};
  for (auto _ : state) {
    // A new painter in each round, so that it holds no picture from the round before.
    const auto painter = CreatePainter({.assetFolders = {"assets", "build/assets"}});
    painter->BeginFrame({0, 0, 0, 1});
    for (const char* name : names) {
      if (const auto sprite = painter->Sprite(name)) painter->Draw(*sprite, {}, sprite->Size(), {});
    }
    painter->EndFrame();
  }
}
// Real time also counts waiting for work on other threads, which the thread's own CPU time leaves
// out.
BENCHMARK(FirstFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

void PaintSkin(benchmark::State& state, const char* name, Vec2 size) {
  const Skins skins({"assets"});
  // DoNotOptimize keeps the compiler from dropping a result that nobody reads.
  for (auto _ : state) benchmark::DoNotOptimize(Skins::Paint(*skins.Find(name), size, 1));
}
BENCHMARK_CAPTURE(PaintSkin, Pill, "pill", {232, 78})->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PaintSkin, Board, "board", {1036, 1318})->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(PaintSkin, Sky, "sky", {1080, 1920})->Unit(benchmark::kMillisecond);

void ShowText(benchmark::State& state, const char* style, int length) {
  const auto texts = CreateTextSetter({.assetFolders = {"assets", "build/assets"}});
  const auto painter = CreatePainter({.assetFolders = {"assets"}});
  painter->BeginFrame({0, 0, 0, 1});
  int number = 100000;
  for (auto _ : state) {
    // A new number makes this a text that was not set before. It starts with 6 digits, so length 6
    // adds no words, and length 200 ends at 6 + 33 * 6 = 204.
    std::string text = std::to_string(++number);
    while (static_cast<int>(text.size()) < length) text += " words";
    painter->Draw(*texts->Set(text, texts->Style(style), 900), {{50, 50}}, -1, {});
  }
}
BENCHMARK_CAPTURE(ShowText, Counter, "counter", 6)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ShowText, Speech, "speech", 200)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ShowText, OutlinedSpeech, "counter", 200)->Unit(benchmark::kMillisecond);

void SameText(benchmark::State& state) {
  const auto texts = CreateTextSetter({.assetFolders = {"assets", "build/assets"}});
  const TextStyle style = texts->Style("counter");
  // Held through the loop, so the first result is still alive when the same text is asked for
  // again.
  const auto kept = texts->Set("86/100", style, 0);
  for (auto _ : state) benchmark::DoNotOptimize(texts->Set("86/100", style, 0));
}
BENCHMARK(SameText);

}  // namespace
