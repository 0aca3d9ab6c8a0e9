/*
 * Finds texts that do not fit by drawing each visible one to a painter that only notes its
 * rectangle. That rectangle is compared with the objects that hold the text, then with the sibling
 * texts measured before it. Each finding becomes one readable line.
 */
#include "app/testing/text_places.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/engine/drawing/testing/blind_painter.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/object.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/text/text.h"
#include "platform/engine/text/text_setter.h"

namespace {

// Notes where a text would stand.
class NotingPainter : public BlindPainter {
 public:
  using BlindPainter::Draw;
  // The pose's scale is applied here, so the place compares directly with the world rectangles of
  // the holders.
  void Draw(const SetText& text, const Pose& pose, int, const DrawStyle&) override {
    const Vec2 size = text.Size() * pose.scale;
    place = {pose.at.x, pose.at.y, size.x, size.y};
  }

  Rect place;
};

struct PlacedText {
  const Text* text;
  Rect place;
};

bool IsSeen(const Object& object) {
  for (const Object* above = &object; above; above = above->Parent()) {
    // Each level is tested by itself, not the product: a text at 0.2 under a parent at 0.2 still
    // counts as seen.
    if (above->opacity < 0.1f) return false;
  }
  return true;
}

// The nearest with a size of its own, and the button around it.
std::vector<const Object*> HoldersOf(const Object& text) {
  std::vector<const Object*> holders = {&text};
  // Climbs past objects without width or height, which could hold nothing, and stops at the
  // topmost one at the latest.
  while (holders[0]->Parent() && (holders[0]->Size().x <= 0 || holders[0]->Size().y <= 0)) {
    holders[0] = holders[0]->Parent();
  }
  if (const Button* button = text.InParents<Button>()) holders.push_back(&button->GetObject());
  return holders;
}

// The largest overhang of the four sides, negative when the place lies inside. A room from 0 to
// 100 and a text from 10 to 104 give 4, which is over the slack of 3.
float Beyond(const Rect& room, const Rect& place) {
  return std::max({room.Left() - place.Left(), place.Right() - room.Right(),
                   room.Top() - place.Top(), place.Bottom() - room.Bottom()});
}

std::string Named(const Text& text) {
  const Object* parent = text.GetObject().Parent();
  std::string words = text.GetText();
  std::ranges::replace(words, '\n', '/');
  return fmt::format("{}/{} \"{}\"", parent ? parent->name : "", text.GetObject().name, words);
}

}  // namespace

std::vector<std::string> TextsBeyondTheirPlace(const Object& root) {
  constexpr float kSlack = 3;
  std::vector<std::string> found;
  std::vector<PlacedText> texts;
  for (Text* text : root.Collect<Text>(false)) {
    const Object& object = text->GetObject();
    if (text->GetText().empty() || !IsSeen(object)) continue;
    NotingPainter painter;
    Shown shown = {};
    shown.pose = object.World();
    shown.size = object.Size();
    shown.opacity = 1;
    text->Draw(painter, shown);
    const Rect place = painter.place;
    if (!place.Overlaps(root.WorldRect())) continue;

    for (const Object* holder : HoldersOf(object)) {
      const float beyond = Beyond(holder->WorldRect(), place);
      if (beyond <= kSlack) continue;
      found.push_back(fmt::format("{} leaves {} by {:.0f}", Named(*text), holder->name, beyond));
    }
    for (const PlacedText& other : texts) {
      const Rect both = Intersection(place, other.place);
      // Both sides must exceed the slack: an overlap 40 wide and 2 high is let pass.
      if (std::min(both.width, both.height) <= kSlack) continue;
      if (text->GetObject().Parent() != other.text->GetObject().Parent()) continue;
      found.push_back(fmt::format("{} meets {}", Named(*text), Named(*other.text)));
    }
    // Added only after the comparison, so a text never meets itself and each pair is looked at
    // once.
    texts.push_back({text, place});
  }
  return found;
}
