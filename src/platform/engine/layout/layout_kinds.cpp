/*
 * Measures and places the children of a layout group in four ways, looked up by name in a table of
 * function pairs. Measuring folds the children's wishes into one wish for the group; placing reads
 * the same wishes and gives each child a position and a length on one axis. In a grid or a flow
 * the number of rows follows from the group's inner width, so the width has to be settled before
 * heights are measured. Nothing is kept between the two passes: columns and rows are worked out
 * anew from the group each time.
 */
#include <algorithm>
#include <cmath>

#include "platform/engine/layout/layout.h"

// Every kind measures and places along one axis at a time, widths before heights.
namespace {

float AlignAlong(const LayoutGroup& group, Axis axis) { return Along(group.childAlign, axis); }

bool Expands(const LayoutGroup& group, Axis axis) {
  return axis == Axis::X ? group.expandsX : group.expandsY;
}

float Gaps(const LayoutGroup& group, Axis axis, int count) {
  // Three children have two gaps; the max keeps an empty group from getting a negative length.
  return Along(group.gap, axis) * static_cast<float>(std::max(0, count - 1));
}

// A row, or a column: one child after the other along the line.
template <Axis line>
SizeWish MeasureLine(const LayoutGroup& group, Axis axis) {
  SizeWish all;
  for (const LayoutElement* element : group.Elements()) {
    const SizeWish& one = element->Wish(axis);
    if (axis == line) {
      all.minimum += one.minimum;
      all.preferred += one.preferred;
      all.flexible += one.flexible;
    } else {
      all.minimum = std::max(all.minimum, one.minimum);
      all.preferred = std::max(all.preferred, one.preferred);
      all.flexible = std::max(all.flexible, one.flexible);
    }
  }
  // Gaps add up only along the line. They go into minimum and preferred alike, so squeezing a line
  // never takes anything from the gaps.
  if (axis == line) {
    const float gaps = Gaps(group, axis, static_cast<int>(group.Elements().size()));
    all.minimum += gaps;
    all.preferred += gaps;
  }
  return all;
}

void PlaceAcross(const LayoutGroup& group, Axis axis) {
  const float room = group.Inner(axis);
  for (LayoutElement* element : group.Elements()) {
    const SizeWish& wish = element->Wish(axis);
    const bool fills = Expands(group, axis) || wish.flexible > 0;
    // The minimum wins even over the room, so a child can stick out. With room 50 and minimum 60
    // the rest is -10, and an alignment of 0.5 starts the child 5 before the padding's edge.
    const float length = std::max(wish.minimum, fills ? room : std::min(wish.preferred, room));
    const float rest = room - length;
    element->Place(axis, group.padding.Before(axis) + rest * AlignAlong(group, axis), length);
  }
}

template <Axis line>
void PlaceLine(const LayoutGroup& group, Axis axis) {
  if (axis != line) return PlaceAcross(group, axis);
  const SizeWish all = MeasureLine<line>(group, axis);
  const float room = group.Inner(axis);
  const float rest = std::max(0.0f, room - all.preferred);
  // Without enough room all give way together, down to what they need at least.
  const float give = all.preferred - all.minimum;
  // With minimum 100, preferred 200 and room 150 the share is 0.5, and each child stands halfway
  // between its two lengths. Below the minimum the share stays 0 and the line overflows. The test
  // of give also avoids a division by zero.
  const float share =
      room >= all.preferred || give <= 0 ? 1 : std::clamp((room - all.minimum) / give, 0.0f, 1.0f);
  float at = group.padding.Before(axis);
  // What is left over goes either into the alignment or to the flexible children. Once a child is
  // flexible, the line starts right at the padding.
  if (all.flexible == 0) at += rest * AlignAlong(group, axis);
  for (LayoutElement* element : group.Elements()) {
    const SizeWish& wish = element->Wish(axis);
    float length = Lerp(wish.minimum, wish.preferred, share);
    // Flexible wishes of 1 and 3 split a rest of 40 into 10 and 30.
    if (wish.flexible > 0) length += rest * wish.flexible / all.flexible;
    element->Place(axis, at, length);
    at += length + Along(group.gap, axis);
  }
}

// A grid: equal cells, row by row.
Vec2 CellOf(const LayoutGroup& group) {
  // An axis without a cell size takes the largest preferred length among the children, so cells
  // there grow and shrink with their content.
  Vec2 cell = group.cell;
  for (const Axis axis : {Axis::X, Axis::Y}) {
    if (Along(cell, axis) > 0) continue;
    for (const LayoutElement* element : group.Elements()) {
      Along(cell, axis) = std::max(Along(cell, axis), element->Wish(axis).preferred);
    }
  }
  return cell;
}

int ColumnsOf(const LayoutGroup& group) {
  if (group.columns > 0) return group.columns;
  // A column takes a cell and a gap, but the last one needs no gap, so one gap is added to the
  // room: (100 + 5) / (30 + 5) makes 3 columns.
  const float step = CellOf(group).x + group.gap.x;
  if (step <= 0) return 1;
  // A hair more, so that what just fits isn't lost in rounding.
  const float fitting = std::floor((group.Inner(Axis::X) + group.gap.x) / step + 0.001f);
  // Capped before the cast, because a float beyond the range of int must not be converted. The
  // result is at least 1, since the callers divide by it, and no more than the number of children.
  return std::clamp(static_cast<int>(std::min(fitting, 1e6f)), 1,
                    std::max(1, static_cast<int>(group.Elements().size())));
}

float GridLength(const LayoutGroup& group, Axis axis, int cells) {
  return Along(CellOf(group), axis) * static_cast<float>(cells) + Gaps(group, axis, cells);
}

SizeWish MeasureGrid(const LayoutGroup& group, Axis axis) {
  const int count = static_cast<int>(group.Elements().size());
  if (axis == Axis::X) {
    // Without a fixed number of columns a grid can do with one and would like all its children in
    // a single row.
    if (group.columns == 0) return {GridLength(group, axis, 1), GridLength(group, axis, count)};
    const float width = GridLength(group, axis, group.columns);
    return {width, width};
  }
  const int columns = ColumnsOf(group);
  // Rounds up: 9 children in 7 columns take (9 + 6) / 7 = 2 rows.
  const float height = GridLength(group, axis, (count + columns - 1) / columns);
  return {height, height};
}

void PlaceGrid(const LayoutGroup& group, Axis axis) {
  const int columns = ColumnsOf(group);
  const int count = static_cast<int>(group.Elements().size());
  // Only columns in use count for the width, so 3 children in a grid of 7 columns are aligned as a
  // block of 3.
  const int cells = axis == Axis::X ? std::min(columns, count) : (count + columns - 1) / columns;
  const float length = Along(CellOf(group), axis);
  const float rest = group.Inner(axis) - GridLength(group, axis, cells);
  const float start = group.padding.Before(axis) + rest * AlignAlong(group, axis);
  for (int i = 0; i < count; ++i) {
    const int cell = axis == Axis::X ? i % columns : i / columns;
    const float at = start + static_cast<float>(cell) * (length + Along(group.gap, axis));
    group.Elements()[static_cast<size_t>(i)]->Place(axis, at, length);
  }
}

// A flow: rows that begin anew when the next child doesn't fit. Aligned to the bottom, the last
// row is the full one.
struct FlowRow {
  size_t first = 0;  // of its children
  // One past the last child; equal to first while the row is empty.
  size_t end = 0;
  // With the gaps between the children, without the padding.
  float width = 0;
  float height = 0;
  float offset = 0;  // from the top, or from the bottom when aligned there
};

// Gives the height of all rows with the padding.
template <class Use>
float ForEachRow(const LayoutGroup& group, const Use& use) {
  const auto& elements = group.Elements();
  // Only an alignment of exactly 1 fills from the bottom: children are taken last to first and
  // rows pile up from the lower edge, which leaves the short row on top.
  const bool fromBottom = group.childAlign.y == 1;
  const float room = group.Inner(Axis::X);
  FlowRow row;
  row.offset = fromBottom ? group.padding.bottom : group.padding.top;
  for (size_t i = 0; i < elements.size(); ++i) {
    const size_t index = fromBottom ? elements.size() - 1 - i : i;
    // A child wider than the room counts as just as wide as the room, so it can still have a row
    // to itself.
    const float width = std::min(elements[index]->Wish(Axis::X).preferred, room);
    // An empty row takes its first child unchecked. With room 100 and gap 5, two children of 40
    // make 85; another of 30 would make 120 and begins a new row.
    const bool isFull = row.first != row.end && row.width + group.gap.x + width > room;
    if (isFull) {
      use(row);
      // All fields but the offset return to their defaults, so the row counts as empty again.
      row = {.offset = row.offset + row.height + group.gap.y};
    }
    if (row.first == row.end) {
      row.first = index;
      row.end = index + 1;
      row.width = width;
    } else {
      // Filling from the bottom brings falling indices, so the range must be able to grow at
      // either end.
      row.first = std::min(row.first, index);
      row.end = std::max(row.end, index + 1);
      row.width += group.gap.x + width;
    }
    row.height = std::max(row.height, elements[index]->Wish(Axis::Y).preferred);
  }
  // The loop hands over a row only when the next one begins, so the last is still due. Without
  // children this is an empty row, in which the placing functions find nothing to do.
  use(row);
  return row.offset + row.height + (fromBottom ? group.padding.top : group.padding.bottom);
}

SizeWish MeasureFlow(const LayoutGroup& group, Axis axis) {
  SizeWish wish;
  if (axis == Axis::X) {
    for (const LayoutElement* element : group.Elements()) {
      // A flow can wrap, so it asks for the width of its neediest child and not for the sum.
      wish.minimum = std::max(wish.minimum, element->Wish(axis).minimum);
    }
    wish.preferred = wish.minimum;
  } else {
    // ForEachRow counts the padding in, while a wish leaves it out.
    const float height = ForEachRow(group, [](const FlowRow&) {}) - group.padding.Both(axis);
    wish = {height, height};
  }
  return wish;
}

void PlaceFlowRowX(const LayoutGroup& group, const FlowRow& row) {
  const float room = group.Inner(Axis::X);
  float at = group.padding.left;
  float extra = 0;
  if (group.expandsX) {
    int flexible = 0;
    for (size_t i = row.first; i < row.end; ++i) {
      if (group.Elements()[i]->Wish(Axis::X).flexible > 0) ++flexible;
    }
    // Flexible children get equal parts, however much each asks for: in a room of 100 a row 40
    // wide with one flexible child gives it 60 more.
    if (flexible > 0) extra = (room - row.width) / static_cast<float>(flexible);
  } else {
    at += (room - row.width) * group.childAlign.x;
  }
  for (size_t i = row.first; i < row.end; ++i) {
    LayoutElement& element = *group.Elements()[i];
    const SizeWish& wish = element.Wish(Axis::X);
    // The same cut to the room as in ForEachRow, so the places agree with the row's measured
    // width.
    const float width = std::min(wish.preferred + (wish.flexible > 0 ? extra : 0), room);
    element.Place(Axis::X, at, width);
    at += width + group.gap.x;
  }
}

void PlaceFlowRowY(const LayoutGroup& group, const FlowRow& row, float top) {
  for (size_t i = row.first; i < row.end; ++i) {
    LayoutElement& element = *group.Elements()[i];
    const float height = group.expandsY ? row.height : element.Wish(Axis::Y).preferred;
    element.Place(Axis::Y, top + (row.height - height) * group.childAlign.y, height);
  }
}

void PlaceFlow(const LayoutGroup& group, Axis axis) {
  if (axis == Axis::X) {
    ForEachRow(group, [&](const FlowRow& row) { PlaceFlowRowX(group, row); });
    return;
  }
  // Both heights include the padding, so their difference is purely what is left over.
  const float height = group.GetObject().Size().y;
  const float all = ForEachRow(group, [](const FlowRow&) {});
  ForEachRow(group, [&](const FlowRow& row) {
    float top = row.offset;
    if (group.childAlign.y == 1) {
      // The offset counts from the lower edge here. In a group 100 high, a row 10 high at offset
      // 10 has its top at 80.
      top = height - row.offset - row.height;
    } else {
      top += (height - all) * group.childAlign.y;
    }
    PlaceFlowRowY(group, row, top);
  });
}

constexpr LayoutKind kLayoutKinds[] = {
    {"row", MeasureLine<Axis::X>, PlaceLine<Axis::X>},
    {"column", MeasureLine<Axis::Y>, PlaceLine<Axis::Y>},
    {"grid", MeasureGrid, PlaceGrid},
    {"flow", MeasureFlow, PlaceFlow},
};

}  // namespace

// Names must match exactly; any other gives null. The result points into the constant table, so
// nobody has to free it.
const LayoutKind* FindLayoutKind(std::string_view name) {
  const auto kind = std::ranges::find(kLayoutKinds, name, &LayoutKind::name);
  return kind == std::end(kLayoutKinds) ? nullptr : kind;
}
