#pragma once

#include <algorithm>
#include <vector>

#include "platform/engine/drawing/painter_stroke.h"

// Whole pixels of the target; right and bottom lie outside.
struct PixelArea {
  int left = 0;
  int top = 0;
  int right = 0;
  int bottom = 0;

  bool IsEmpty() const { return right <= left || bottom <= top; }
  long Pixels() const { return IsEmpty() ? 0 : static_cast<long>(right - left) * (bottom - top); }
  Rect AsRect() const;
  bool operator==(const PixelArea&) const = default;
};

inline PixelArea Overlap(const PixelArea& a, const PixelArea& b) {
  return {std::max(a.left, b.left), std::max(a.top, b.top), std::min(a.right, b.right),
          std::min(a.bottom, b.bottom)};
}

PixelArea ReachOf(const Stroke& stroke);  // it changes no pixel outside

// Where two frames may differ: the places of all strokes that only one of them has.
class ChangedAreas {
 public:
  void Begin(Vec2Int size);
  void Compare(const std::vector<Stroke>& last, const std::vector<Stroke>& now);
  void AddEverything() { areas_.assign(1, everything_); }

  const std::vector<PixelArea>& Areas() const { return areas_; }  // they may overlap

 private:
  void Add(PixelArea area);
  bool IsEverything() const { return areas_.size() == 1 && areas_.front() == everything_; }

  PixelArea everything_;
  std::vector<PixelArea> areas_;
};
