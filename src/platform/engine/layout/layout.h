#pragma once

#include <string_view>
#include <vector>

#include "base/geometry.h"
#include "platform/engine/scene/component.h"

class LayoutGroup;
class Templates;
struct LayoutKind;

enum class Axis { X, Y };

constexpr float& Along(Vec2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }
constexpr float Along(const Vec2& v, Axis axis) { return axis == Axis::X ? v.x : v.y; }

// How long something would like to be along one axis.
struct SizeWish {
  float minimum = 0;
  float preferred = 0;
  float flexible = 0;  // its share of the room that is left over
};

// How an object takes part in the layout around it: <Image flexible="1 0"/>, where `minimum` and
// `preferred` may stand beside `flexible`, or ignoresLayout="yes". Every child of a layout has one;
// the layout adds what the template did not.
//
// A child wants the size that its template or the code gave it. Where that is 0, a text and an
// inner layout want what their content needs.
class LayoutElement : public Component {
 public:
  explicit LayoutElement(Object& object);

  // Below 0: as said above. After a change call RequestLayout().
  Vec2 minimum = {-1, -1};
  Vec2 preferred = {-1, -1};
  Vec2 flexible = {};
  bool isIgnored = false;

  void Read(const Attributes& attributes) override;

  // For the layout around it.
  SizeWish Measure(Axis axis);  // with all that is inside
  const SizeWish& Wish(Axis axis) const { return axis == Axis::X ? wishX_ : wishY_; }
  void Place(Axis axis, float start, float length);
  void Resize(Axis axis, float length);
  void ArrangeInside();  // layouts that stand deeper in it, when its size has changed
  bool FollowsContent(Axis axis) const;

 private:
  float OwnLength(Axis axis);
  SizeWish ContentWish(Axis axis);

  SizeWish wishX_;
  SizeWish wishY_;
  Vec2 own_ = {};       // as the template or the code wanted it
  Vec2 arranged_ = {};  // what a layout made of it
  bool isResized_ = false;
  LayoutGroup* group_ = nullptr;  // on the same object; good while it is measured and placed
};

// Arranges the shown children of its object:
//   <Object layout="column" size="600 0" gap="16" padding="24" childAlign="top" expand="x">
// Kinds: row, column, grid, flow (rows that wrap). A size of 0 follows the content, and so does
// what `fit` names: "x", "y" or "both". What is larger than its room="900 0" becomes smaller as a
// whole; a flow with a width of its own and room="0 600" then has more in each row. It looks once a
// frame whether its children or its size have changed, and costs nothing else while they have not.
class LayoutGroup : public Component {
 public:
  explicit LayoutGroup(Object& object);

  struct Edges {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;
    float Before(Axis axis) const { return axis == Axis::X ? left : top; }
    float Both(Axis axis) const { return axis == Axis::X ? left + right : top + bottom; }
  };

  void SetKind(std::string_view name);  // throws when there is no such kind

  // After a change call RequestLayout().
  Vec2 gap = {};
  Edges padding;            // "all", "sides top-and-bottom" or "left top right bottom"
  Vec2 childAlign = {};     // 0 to 1; "right bottom", or "top": what is not named is centred
  bool expandsX = false;    // column: children as wide as it; flow: flexible ones share the row
  bool expandsY = false;    // row and flow: children as high as the row
  bool isReversed = false;  // the last child first
  int columns = 0;          // of a grid; 0: as many as fit
  Vec2 cell = {};           // of a grid; 0: as large as the largest child wants to be
  Vec2 room = {};           // 0: as much as it needs; not for a layout within another
  bool isLive = true;       // false: what stands stays as it is

  void Read(const Attributes& attributes) override;
  void OnEnabled() override;
  void LateUpdate() override;

  void Arrange();  // it stands in no other layout

  // For the kinds of layouts, and for the one around it.
  const std::vector<LayoutElement*>& Elements() const { return elements_; }
  float Inner(Axis axis) const;  // its length without the padding
  bool Follows(Axis axis) const { return axis == Axis::X ? fitsX_ : fitsY_; }
  SizeWish MeasureContent(Axis axis);
  void PlaceContent(Axis axis);
  void ArrangeInside();

 private:
  void CollectElements();
  void MeasureAndPlace(float scale);
  void ShrinkIntoRoom();
  float ScaleIntoRoom() const;
  size_t Fingerprint() const;

  const LayoutKind* kind_;
  bool fitsX_ = false;
  bool fitsY_ = false;
  std::vector<LayoutElement*> elements_;
  size_t arranged_ = 0;
};

// A kind of layout: a row of the table in layout_kinds.cpp.
struct LayoutKind {
  std::string_view name;
  SizeWish (*measure)(const LayoutGroup& group, Axis axis);
  void (*place)(const LayoutGroup& group, Axis axis);
};
const LayoutKind* FindLayoutKind(std::string_view name);  // null: there is none

// The one that takes care of the object, from outside or its own; null: none.
LayoutGroup* OutermostLayout(const Object& object);

// The layouts around the object, its own and all below are done when this returns, also when it
// hangs on something hidden.
void RebuildLayout(Object& object);

// What templates say about layouts and scroll areas.
void InstallLayout(Templates& templates);
