#pragma once

#include "base/event.h"
#include "platform/engine/input/touch.h"
#include "platform/engine/scene/component.h"

// A window onto its first child, which the finger moves. It goes on for a while when it is let go,
// and springs back when it was drawn beyond its edges:
//   <ScrollArea id="list" size="900 1200" scrolls="y">
//     <Object layout="column" pivot="0 0" size="900 0" gap="16"/>
//   </ScrollArea>
class ScrollArea : public Component, public Touchable {
 public:
  explicit ScrollArea(Object& object);

  bool scrollsX = true;  // scrolls="x", "y" or "both"
  bool scrollsY = true;
  bool hasInertia = true;  // inertia="no"
  bool isElastic = true;   // elastic="no": it stops at the edges

  Event<> OnScrollStartDrag;
  Event<> OnScrollEndDrag;

  Object& Content() const;  // throws when there is none

  // Where the content stands: its `at`.
  Vec2 Position() const { return Content().at; }
  void SetPosition(Vec2 position);  // at once; what moved it before stops
  void ScrollBy(Vec2 pixels);       // towards the right and the bottom, not beyond the edges
  bool Glide(Vec2 way);  // moves the content by so much of the screen; false: it is at its end
  bool Catch();          // it stops; false: it was standing, or nearly so

  // x: 0 is the left end, 1 the right one; y: 0 is the bottom, 1 the top.
  Vec2 NormalizedPosition() const;
  void SetNormalizedPosition(Vec2 position);

  // The nearest position in which the whole target is seen, or its start when it is too long.
  Vec2 PositionToShow(const Object& target) const;
  void Show(const Object& target) { SetPosition(PositionToShow(target)); }

  void Read(const Attributes& attributes) override;
  void OnDisabled() override;
  void LateUpdate() override;

  bool OnPress(const Touch&) override { return true; }  // what it stands in is not tapped
  bool OnDragBegin(const Touch& touch) override;
  void OnDrag(const Touch& touch) override;
  void OnDragEnd(const Touch& touch) override;
  bool OnWheel(float notches) override;

 private:
  struct Span {  // along one axis
    float view = 0;
    float content = 0;
    float start = 0;       // of the content's edge, seen from the view's
    float Room() const;    // how far it can be scrolled
    float Beyond() const;  // how far it stands beyond its edges; 0: inside
  };
  Span SpanX() const;
  Span SpanY() const;
  Vec2 Beyond() const;
  void Shift(Vec2 pixels);  // only along the axes that scroll
  void EndDrag();

  Vec2 velocity_ = {};      // pixels a second
  Vec2 glide_ = {};         // what is left of it
  Vec2 grabbedAt_ = {};     // on the screen
  Vec2 dragFrom_ = {};      // the content's place when the drag began
  Vec2 lastPosition_ = {};  // in the frame before
  bool isDragged_ = false;
};
