/*
 * Measures and places the children of layout groups. Arrange starts at an outermost group: for X
 * and then Y, Measure gathers wishes from the inside out and Place hands lengths back inwards,
 * with LayoutElement and LayoutGroup calling each other. X comes first because it collects the
 * elements that Y reuses, and because a text's height depends on its width. ArrangeInside then
 * reaches layouts deeper down that no group has placed. Between arrangements, LateUpdate compares
 * fingerprints and requests a new layout only after a change.
 */
#include "platform/engine/layout/layout.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <cmath>
#include <utility>

#include "base/error.h"
#include "platform/engine/input/scroll_area.h"
#include "platform/engine/scene/stage.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/text/text.h"

namespace {

LayoutElement& ElementOf(Object& object) {
  LayoutElement* element = object.Get<LayoutElement>();
  return element ? *element : object.Add<LayoutElement>();
}

// Without wrapping. Rounded up, or the last word would wrap at its own width.
float WidthOnOneLine(const Text& text) {
  Object& object = text.GetObject();
  // The text is measured by its object's size, so the width is set to 0 for the moment and must be
  // put back afterwards.
  const Vec2 size = std::exchange(object.size, {0, object.size.y});
  const float width = std::ceil(text.PreferredSize().x);
  object.size = size;
  return width;
}

// Arranges each layout that no other one around it takes care of.
void ArrangeLayoutsIn(Object& object, bool isArranged) {
  LayoutGroup* group = object.Get<LayoutGroup>();
  // A group that is not live counts as none: its children stay where they are, but layouts among
  // them are arranged on their own.
  if (group && !group->isLive) group = nullptr;
  if (group && !isArranged) group->Arrange();
  for (const auto& child : object.Children()) {
    if (child->IsActive()) ArrangeLayoutsIn(*child, group && !ElementOf(*child).isIgnored);
  }
}

// "24" gives 24 on all sides, "10 20" gives 10 left and right and 20 above and below. Three
// numbers count like the first alone, and reading stops at what is no number.
LayoutGroup::Edges ReadEdges(std::string_view text) {
  float numbers[4] = {};
  int count = 0;
  const char* const end = text.data() + text.size();
  for (const char* at = text.data(); at < end && count < 4; ++count) {
    while (at < end && *at == ' ') ++at;
    const auto [rest, error] = std::from_chars(at, end, numbers[count]);
    if (error != std::errc()) break;
    at = rest;
  }
  const auto [left, top, right, bottom] = numbers;
  if (count == 4) return {left, top, right, bottom};
  if (count == 2) return {left, top, left, top};
  return {left, left, left, left};
}

Vec2 ReadAlign(std::string_view text) {
  const auto has = [text](std::string_view word) { return text.find(word) != text.npos; };
  return {has("left") ? 0 : has("right") ? 1 : 0.5f, has("top") ? 0 : has("bottom") ? 1 : 0.5f};
}

}  // namespace

LayoutElement::LayoutElement(Object& object) : Component(object) {
  // What stretched with its parent goes on doing so.
  if (object.anchorMin.x != object.anchorMax.x) flexible.x = 1;
  if (object.anchorMin.y != object.anchorMax.y) flexible.y = 1;
}

void LayoutElement::Read(const Attributes& attributes) {
  minimum = attributes.Pair("minimum", minimum);
  preferred = attributes.Pair("preferred", preferred);
  flexible = attributes.Pair("flexible", flexible);
  isIgnored = attributes.Flag("ignoresLayout");
}

// A size that differs from what a layout last set came from outside and becomes the new wish. With
// own 0 arranged to 240, own stays 0 and goes on following the content; once code sets 300, own is
// 300.
float LayoutElement::OwnLength(Axis axis) {
  const float length = Along(GetObject().size, axis);
  if (length != Along(arranged_, axis)) {
    Along(own_, axis) = length;
    Along(arranged_, axis) = length;
  }
  return Along(own_, axis);
}

SizeWish LayoutElement::ContentWish(Axis axis) {
  const float own = OwnLength(axis);
  group_ = GetObject().Get<LayoutGroup>();
  if (group_) {
    // Measured even if the own length wins below, because PlaceContent needs the elements and
    // wishes this collects.
    const SizeWish content = group_->MeasureContent(axis);
    if (own == 0 || group_->Follows(axis)) return content;
  } else if (own == 0) {
    if (const Text* text = GetObject().Get<Text>()) {
      // The minimum is 0 because a text can be narrowed and wrap; its height below is a minimum
      // too, since lines cannot be squeezed.
      if (axis == Axis::X) return {0, WidthOnOneLine(*text)};
      const float height = std::ceil(text->PreferredSize().y);
      return {height, height};
    }
  }
  return {own, own};
}

// Settings override the content one by one: a size of 200 with minimum 50 wishes for 50 to 200. A
// minimum of 0 counts as set, while a flexible of 0 leaves the content's own share.
SizeWish LayoutElement::Measure(Axis axis) {
  SizeWish& wish = axis == Axis::X ? wishX_ : wishY_;
  wish = ContentWish(axis);
  if (Along(minimum, axis) >= 0) wish.minimum = Along(minimum, axis);
  if (Along(preferred, axis) >= 0) wish.preferred = Along(preferred, axis);
  if (Along(flexible, axis) > 0) wish.flexible = Along(flexible, axis);
  // After the overrides, so that a minimum of 150 also lifts a preferred 100 to 150.
  wish.preferred = std::max(wish.preferred, wish.minimum);
  return wish;
}

bool LayoutElement::FollowsContent(Axis axis) const {
  return Along(own_, axis) == 0 || (group_ && group_->Follows(axis));
}

void LayoutElement::Resize(Axis axis, float length) {
  float& present = Along(GetObject().size, axis);
  // Stays set over both axes until ArrangeInside takes it, so a change in either one is enough.
  if (present != length) isResized_ = true;
  present = length;
  // Without this, OwnLength would take the layout's result for a wish from outside.
  Along(arranged_, axis) = length;
}

// Needs Measure for this axis first, which finds group_. With both anchors at 0 the size is the
// length itself; a start of 100, length 200 and pivot 0.5 put the object at 200.
void LayoutElement::Place(Axis axis, float start, float length) {
  Object& object = GetObject();
  Along(object.anchorMin, axis) = 0;
  Along(object.anchorMax, axis) = 0;
  Resize(axis, length);
  Along(object.at, axis) = start + length * Along(object.pivot, axis);
  // Only now, since Inner reads the size that was just set.
  if (group_) group_->PlaceContent(axis);
}

void LayoutElement::ArrangeInside() {
  const bool wasResized = std::exchange(isResized_, false);
  if (group_) {
    group_->ArrangeInside();
  } else if (wasResized) {
    for (const auto& child : GetObject().Children()) ArrangeLayoutsIn(*child, false);
  }
}

LayoutGroup::LayoutGroup(Object& object) : Component(object), kind_(FindLayoutKind("row")) {
  SetUpdating(true);
}

void LayoutGroup::SetKind(std::string_view name) {
  const LayoutKind* kind = FindLayoutKind(name);
  // Thrown before anything changes, so the former kind stays in use.
  if (!kind) throw ArgumentError("there is no layout \"" + std::string(name) + "\"");
  kind_ = kind;
  GetObject().RequestLayout();
}

void LayoutGroup::Read(const Attributes& attributes) {
  SetKind(attributes.Text("layout"));
  gap = attributes.Pair("gap");
  padding = ReadEdges(attributes.Text("padding"));
  // ReadAlign centres what it does not find named, so without the attribute the present value is
  // kept.
  if (attributes.Has("childAlign")) childAlign = ReadAlign(attributes.Text("childAlign"));
  const auto names = [&](std::string_view attribute, std::string_view axis) {
    const std::string_view text = attributes.Text(attribute);
    return text == axis || text == "both";
  };
  expandsX = names("expand", "x");
  expandsY = names("expand", "y");
  fitsX_ = names("fit", "x");
  fitsY_ = names("fit", "y");
  isReversed = attributes.Flag("reversed");
  columns = static_cast<int>(attributes.Number("columns"));
  cell = attributes.Pair("cell");
  room = attributes.Pair("room");
}

void LayoutGroup::OnEnabled() { GetObject().RequestLayout(); }

void LayoutGroup::LateUpdate() {
  if (isLive && Fingerprint() != arranged_) GetObject().RequestLayout();
}

// Child addresses go in one after the other, so a changed order counts as well as a changed size.
// Wishes, gap and padding are not in it, which is why changing them needs RequestLayout().
size_t LayoutGroup::Fingerprint() const {
  size_t sum = 0;
  const auto add = [&sum](size_t part) { sum = (sum ^ part) * 0x9E3779B97F4A7C15u; };
  const auto addSize = [&add](Vec2 size) {
    add(std::bit_cast<uint32_t>(size.x));
    add(std::bit_cast<uint32_t>(size.y));
  };
  addSize(GetObject().Size());
  for (const auto& child : GetObject().Children()) {
    if (!child->IsActive()) continue;
    add(reinterpret_cast<size_t>(child.get()));
    addSize(child->size);
  }
  return sum;
}

float LayoutGroup::Inner(Axis axis) const {
  // Padding wider than the object leaves 0, not a negative length: 40 with a padding of 48 gives
  // 0.
  return std::max(0.0f, Along(GetObject().Size(), axis) - padding.Both(axis));
}

void LayoutGroup::CollectElements() {
  elements_.clear();
  for (const auto& child : GetObject().Children()) {
    if (!child->IsActive()) continue;
    LayoutElement& element = ElementOf(*child);
    if (!element.isIgnored) elements_.push_back(&element);
  }
  if (isReversed) std::reverse(elements_.begin(), elements_.end());
}

SizeWish LayoutGroup::MeasureContent(Axis axis) {
  // Y works on the list that X collected, so measuring Y alone would use old elements.
  if (axis == Axis::X) CollectElements();
  for (LayoutElement* element : elements_) element->Measure(axis);
  SizeWish wish = kind_->measure(*this, axis);
  wish.minimum += padding.Both(axis);
  wish.preferred += padding.Both(axis);
  return wish;
}

void LayoutGroup::PlaceContent(Axis axis) {
  if (isLive) kind_->place(*this, axis);
}

void LayoutGroup::ArrangeInside() {
  for (const auto& child : GetObject().Children()) {
    if (!child->IsActive()) continue;
    LayoutElement& element = ElementOf(*child);
    if (element.isIgnored) {
      ArrangeLayoutsIn(*child, false);  // it may stretch with this one
    } else {
      element.ArrangeInside();
    }
  }
  // Taken last, when the children have their new sizes, or LateUpdate would see the layout's own
  // work as a change.
  arranged_ = Fingerprint();
}

void LayoutGroup::Arrange() {
  MeasureAndPlace(1);
  if (room != Vec2()) ShrinkIntoRoom();
  // After shrinking, so that deeper layouts are arranged once, for the final sizes.
  ArrangeInside();
}

// Breadth first: a text is as high as its width makes it.
void LayoutGroup::MeasureAndPlace(float scale) {
  Object& object = GetObject();
  LayoutElement& self = ElementOf(object);
  for (const Axis axis : {Axis::X, Axis::Y}) {
    const SizeWish wish = self.Measure(axis);
    const bool stretches = Along(object.anchorMin, axis) != Along(object.anchorMax, axis);
    if (self.FollowsContent(axis) && !stretches) {
      self.Resize(axis, wish.preferred);
    } else if (axis == Axis::X && room.x == 0 && room.y > 0 && !stretches) {
      // Wider by what the scale takes away: 900 at scale 0.75 is laid out as 1200 and drawn 900
      // wide. Resize leaves the own width alone, so repeated passes start from 900 again.
      self.Resize(axis, wish.preferred / scale);
    }
    // X has to be placed before the loop measures Y, so that texts wrap at their new width.
    PlaceContent(axis);
  }
}

// The smaller a flow is drawn, the more stand in a row: so it is tried in small steps.
void LayoutGroup::ShrinkIntoRoom() {
  constexpr float kStep = 0.01f;
  float scale = 1;
  // Each pass lowers the scale by at most kStep and arranges again, until the result fits. If a
  // fixed height needs 0.6, the scale goes 0.99, 0.98 and so on down to 0.6, never below what
  // fits; a flow may fit earlier because its rows change.
  for (float fitting = ScaleIntoRoom(); fitting < scale; fitting = ScaleIntoRoom()) {
    scale = std::max(fitting, scale - kStep);
    MeasureAndPlace(scale);
  }
  // Also written when it is 1, so that a layout that was shrunk before grows back.
  GetObject().scale = {scale, scale};
}

float LayoutGroup::ScaleIntoRoom() const {
  float scale = 1;
  for (const Axis axis : {Axis::X, Axis::Y}) {
    const float most = Along(room, axis);
    // The tighter axis decides: 1200 in a room of 900 gives 0.75. It starts at 1, so nothing is
    // enlarged, and an axis with room 0 sets no limit.
    if (most > 0) scale = std::min(scale, most / Along(GetObject().Size(), axis));
  }
  return scale;
}

// Only the direct parent counts, and only for an object that is active and not ignored.
LayoutGroup* LayoutAround(const Object& object) {
  const Object* parent = object.Parent();
  LayoutGroup* group = parent ? parent->Get<LayoutGroup>() : nullptr;
  if (!group || !group->isLive || !object.IsActive()) return nullptr;
  const LayoutElement* element = object.Get<LayoutElement>();
  return element && element->isIgnored ? nullptr : group;
}

LayoutGroup* OutermostLayout(const Object& object) {
  LayoutGroup* group = LayoutAround(object);
  if (!group) {
    group = object.Get<LayoutGroup>();
    return group && group->isLive ? group : nullptr;
  }
  while (LayoutGroup* outer = LayoutAround(group->GetObject())) group = outer;
  return group;
}

void RebuildLayout(Object& object) {
  LayoutGroup* outermost = OutermostLayout(object);
  if (outermost) outermost->Arrange();
  // ArrangeInside passes over plain children whose size stayed the same, so this walk reaches the
  // layouts below them. The flag keeps the object's own group from being arranged twice.
  ArrangeLayoutsIn(object, outermost != nullptr);
}

void InstallLayout(Templates& templates) {
  templates.RegisterAttribute<LayoutElement>("flexible");
  templates.RegisterAttribute<LayoutElement>("ignoresLayout");
  templates.RegisterAttribute<LayoutGroup>("layout");
  templates.Register<ScrollArea>("ScrollArea");
}
