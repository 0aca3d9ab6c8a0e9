/*
 * Paints one fixed screen and saves it as an image. The checks only notice a missing skin or
 * sprite and a failed save; whether it looks right is for a person to judge. Draw goes through the
 * parts from back to front, and each part places its pieces through Skin, Picture and Text, with
 * coordinates on a screen of 1080 by 1920.
 */
#include <gtest/gtest.h>

#include <array>
#include <string>

#include "platform/engine/drawing/painter_sdl.h"
#include "platform/engine/text/text_pango.h"

namespace {

const std::vector<std::string> kAssets{"assets", "build/assets"};

// Draws the board screen as the game will, for eyes: build/look-board.png.
class BoardLook {
 public:
  // Keeps references only, so the painter and the text setter must outlive this object.
  BoardLook(Painter& painter, TextSetter& texts) : painter_(painter), texts_(texts) {}

  void Draw() {
    // The sky fills the whole screen and so has to come first.
    Skin("sky", {0, 0, 1080, 1920});
    DrawTopBar();
    DrawOrders();
    DrawBoard();
    DrawBottomBar();
  }

 private:
  void Skin(std::string_view name, const Rect& area) {
    const auto skin = painter_.Skin(name, area.Size());
    // A failed ASSERT leaves only this helper: the null is not dereferenced, the failure is
    // reported, and the rest of the screen is still drawn.
    ASSERT_TRUE(skin) << name;
    painter_.Draw(*skin, {area.Corner()}, area.Size(), {});
  }

  // The picture gets a square around its center: with a side of 84 its corner lies 42 to the left
  // and 42 above.
  void Picture(std::string_view name, Vec2 center, float side = 116, float opacity = 1) {
    const auto picture = painter_.Sprite(name);
    ASSERT_TRUE(picture) << name;
    const Vec2 size{side, side};
    painter_.Draw(*picture, {center - size / 2}, size, {.opacity = opacity});
  }

  // The pivot is a share of the text's size: {0.5, 0.5} centers the text on the point, {0, 0.5}
  // starts it there and {1, 0.5} ends it there.
  void Text(std::string_view text, std::string_view style, Vec2 at, Vec2 pivot) {
    const auto set = texts_.Set(text, texts_.Style(style), 0);
    painter_.Draw(*set, {at - set->Size() * pivot}, -1, {});
  }

  void DrawTopBar() {
    const std::array<std::array<std::string, 2>, 4> counters{
        {{"energy", "86/100"}, {"coin", "1 240"}, {"gem", "50"}, {"star", "7"}}};
    for (std::size_t i = 0; i < counters.size(); ++i) {
      // Pills 232 wide in steps of 264.5 leave gaps of 32.5; the fourth ends at 1055.5, still on
      // the screen.
      const float x = 30 + 264.5f * static_cast<float>(i);
      Skin("pill", {x, 32, 232, 78});
      Picture(counters[i][0], {x + 31, 72}, 84);
      Text(counters[i][1], "counter", {x + 135, 70}, {0.5f, 0.5f});
    }
  }

  void DrawOrders() {
    struct Order {
      std::string who;
      std::array<std::string, 2> items;
      bool ready;
    };
    const std::array<Order, 4> orders{{{"tully-work", {"1f966", "1f345"}, false},
                                       {"pell-work", {"1f528", "1f527"}, true},
                                       {"quince-work", {"1f33d", ""}, false},
                                       {"fenn", {"1f525", "1fab5"}, false}}};
    for (std::size_t i = 0; i < orders.size(); ++i) {
      const Order& order = orders[i];
      const float x = 18 + 268 * static_cast<float>(i);
      Skin(order.ready ? "order-ready" : "panel", {x, 136, 250, 258});
      Picture(order.who, {x + 125, 196});
      for (std::size_t item = 0; item < 2; ++item) {
        if (order.items[item].empty()) continue;
        // A lone item sits in the middle of the card, which is 250 wide; two share it at 70 and
        // 182. The third card starts at 554, so its only item is centered on 679.
        const float middle = order.items[1].empty() ? 125 : item == 0 ? 70 : 182;
        Picture(order.items[item], {x + middle, 296}, 92);
        Text(order.ready ? "2/2" : "1/2", order.ready ? "enough" : "missing",
             {x + middle + 42, 333}, {1, 0.5f});
      }
    }
    // The tag hangs over the lower edge of the second card, which ends at 394, so it is drawn
    // after the cards.
    Skin("price", {310, 365, 200, 66});
    Picture("coin@small", {368, 396}, 44);
    Text("120", "price", {427, 397}, {0.5f, 0.5f});
  }

  void DrawBoard() {
    // One letter a cell: # a web, . free, others as below.
    constexpr std::array<std::string_view, 9> kRows{"##c####", "#abb#s#", "#k.ctt#",
                                                    "ggm.T.o", ".T.xhw.", "ll..e.f",
                                                    "#r.GCE#", "##pF###", "#######"};
    // Each letter used in the rows needs an entry, for at() throws on an unknown one.
    const std::map<char, std::string> items{
        {'c', "1f955"},      {'a', "1f33b@normal"}, {'b', "1f966"}, {'s', "1f9f5"}, {'k', "1f9fa"},
        {'t', "1f345"},      {'g', "1f331"},        {'m', "1f33d"}, {'T', "1f9f0"}, {'o', "1f4a1"},
        {'x', "1f6e0-fe0f"}, {'h', "1f528"},        {'w', "1f527"}, {'l', "1fab5"}, {'e', "1f50b"},
        {'f', "1f525"},      {'r', "1f9f1"},        {'G', "gem"},   {'C', "coin"},  {'E', "energy"},
        {'p', "present"},    {'F', "1f33a"}};
    Skin("board", {22, 432, 1036, 1318});
    for (int row = 0; row < 9; ++row) {
      for (int column = 0; column < 7; ++column) {
        // Cells of 140 in steps of 142 leave lines of 2 pixels between them. The seventh column
        // ends at 1036, which leaves the same 22 pixels to the board's right edge as on the left.
        const Rect cell{44 + 142.f * column, 451 + 142.f * row, 140, 140};
        const char what = kRows[row][column];
        if (what == '#') {
          Skin("cell-unknown", {cell.x + 2, cell.y + 2, 136, 136});
          Picture("web", cell.Center(), 136, 0.4f);
          continue;
        }
        Skin((row + column) % 2 == 0 ? "cell-dark" : "cell-light", cell);
        if (what != '.') Picture(items.at(what), cell.Center());
      }
    }
    // Column 4 of row 3 holds a T, the item that the bottom bar describes. The frame stands out by
    // 7 pixels on each side, 140 + 14 = 154, so it follows the loop lest neighbouring cells cover
    // its rim.
    Skin("cell-selected", {44 + 142.f * 4 - 7, 451 + 142.f * 3 - 7, 154, 154});
  }

  // Comes after the board, whose last rows, down to 1750, lie under the tops of these skins at
  // 1740 and 1744.
  void DrawBottomBar() {
    Skin("button-blue", {20, 1744, 174, 164});
    Picture("map", {108, 1828});
    Skin("info", {213, 1740, 638, 176});
    Picture("1f9f0", {300, 1828});
    Text("Toolbox", "heading", {392, 1788}, {0, 0.5f});
    Text("Lv3", "level", {607, 1790}, {0.5f, 0.5f});
    Text("Tap to drop tools. Merge two to upgrade.", "small", {392, 1834}, {0, 0.5f});
    Skin("button-orange", {882, 1744, 174, 164});
    Picture("storage", {969, 1828});
  }

  Painter& painter_;
  TextSetter& texts_;
};

}  // namespace

TEST(PainterLook, TheBoard) {
  const auto painter = CreatePainter({.assetFolders = kAssets});
  const auto texts = CreateTextSetter({.assetFolders = kAssets, .cacheFolder = "build/fonts"});
  painter->BeginFrame({0, 0, 0, 1});
  BoardLook(*painter, *texts).Draw();
  // The frame is ended before the screenshot is taken.
  painter->EndFrame();
  EXPECT_TRUE(painter->SaveScreenshot("build/look-board.png"));
}
