/*
 * Moves or shrinks objects so that notches and system bars do not cover them. Keep looks up the
 * free area, Choose settles what to do, and Move or MoveEdges does it. What was done stays in
 * offsetY_ and shrunk_, from which TakeBack undoes it before the next Keep.
 */
#include "toolkit/view/safe_area.h"

#include <algorithm>
#include <utility>

#include "base/error.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/view/rects.h"

namespace {

constexpr float kSnapOffset = 10;  // kept free below a notch

struct SafeAreaWord {
  std::string_view word;
  SafeAreaSettings settings;
};
constexpr SafeAreaWord kSafeAreaWords[] = {
    {"default", SafeAreaSettings::Default},    {"up", SafeAreaSettings::MoveUpwards},
    {"down", SafeAreaSettings::MoveDownwards}, {"top", SafeAreaSettings::SnapTop},
    {"bottom", SafeAreaSettings::SnapBottom},  {"shrink", SafeAreaSettings::Shrink},
};

// Moves the upper and the lower edge by pixels of the parent.
void MoveEdges(Object& object, float top, float bottom) {
  // The object's at is the place of its pivot and follows the edges by the pivot's share: for
  // edges moved by 80 and -40 and a pivot of 0.5, the size loses 120 and at gains 20.
  object.size.y += bottom - top;
  object.at.y += Lerp(top, bottom, object.pivot.y);
}

}  // namespace

SafeArea SafeAreaOf(const Object& object) {
  const SafeArea* area = object.GetScope().TryGet<SafeArea>();
  return area ? *area : SafeArea{object.GetStage().Seen()};
}

void KeepInsideSafeArea::Read(const Attributes& attributes) {
  const std::string_view word = attributes.Text("safeArea");
  const auto found = std::ranges::find(kSafeAreaWords, word, &SafeAreaWord::word);
  if (found == std::end(kSafeAreaWords)) {
    throw ArgumentError("safeArea cannot be \"" + std::string(word) + "\"");
  }
  settings = found->settings;
}

SafeAreaSettings KeepInsideSafeArea::Choose(const Object& moved, const SafeArea& area) const {
  if (settings != SafeAreaSettings::Default) return settings;
  // The upper edge is asked first, so an object that is covered at both ends goes down.
  if (GetTopRightWorldCorner(moved).y < area.rect.Top()) return SafeAreaSettings::MoveDownwards;
  if (GetBottomLeftWorldCorner(moved).y > area.rect.Bottom()) return SafeAreaSettings::MoveUpwards;
  return settings;
}

void KeepInsideSafeArea::Move(Object& moved, SafeAreaMoveDirection direction, float pixels) {
  movedDirection_ = direction;
  offsetY_ = pixels;
  moved.SetWorldCenter(moved.WorldCenter() + Vec2{0, pixels});
}

void KeepInsideSafeArea::OnStarted() {
  Listen(GetStage().OnSeenChanged.Subscribe([this] {
    // Choose must see the object where it stood before; without this, each change of the window
    // would add another shift.
    TakeBack();
    Keep();
  }));
  Keep();
}

void KeepInsideSafeArea::TakeBack() {
  Object& moved = target ? *target : GetObject();
  moved.SetWorldCenter(moved.WorldCenter() - Vec2{0, std::exchange(offsetY_, 0)});
  movedDirection_ = SafeAreaMoveDirection::None;
  // A default SafeArea is the whole screen, so when nothing was shrunk the edges move by 0.
  const SafeArea shrunk = std::exchange(shrunk_, {});
  MoveEdges(moved, -shrunk.Above(), shrunk.Below());
}

void KeepInsideSafeArea::Keep() {
  Object& moved = target ? *target : GetObject();
  const SafeArea area = SafeAreaOf(GetObject());
  // An area of the screen's full size ends it here, even for the snap settings.
  if (area.rect.Size() == kScreenSize) return;
  switch (Choose(moved, area)) {
    case SafeAreaSettings::Default:
      return;
    case SafeAreaSettings::MoveUpwards:
      return Move(moved, SafeAreaMoveDirection::Upwards, -area.Below());
    case SafeAreaSettings::MoveDownwards:
      return Move(moved, SafeAreaMoveDirection::Downwards, area.Above());
    case SafeAreaSettings::SnapTop:
      return Move(moved, SafeAreaMoveDirection::Top,
                  area.rect.Top() + kSnapOffset - GetTopRightWorldCorner(moved).y);
    case SafeAreaSettings::SnapBottom:
      return Move(moved, SafeAreaMoveDirection::Bottom,
                  area.rect.Bottom() - GetBottomRightWorldCorner(moved).y);
    case SafeAreaSettings::Shrink:
      // Kept for TakeBack, which needs these same amounts even when the area has changed since.
      shrunk_ = area;
      return MoveEdges(moved, area.Above(), -area.Below());
  }
}

void SafeAreaHeightAdjustment::OnStarted() {
  Object& object = GetObject();
  // From where the anchors would have it end.
  const float bottom = object.at.y + object.size.y * (1 - object.pivot.y);
  // Only the lower edge moves, to Below() pixels above its anchor: when it stands 30 past that and
  // 40 are covered, it moves by -70.
  MoveEdges(object, 0, -SafeAreaOf(object).Below() - bottom);
}
