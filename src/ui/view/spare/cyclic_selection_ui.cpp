/*
 * Turns arrow clicks and swipes into an offset from the owner's current element, and raises the
 * next selectable one around the ring.
 */
#include "ui/view/spare/cyclic_selection_ui.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/error.h"

void CyclicSelectionUI::OnCreated() {
  Listen(next_->OnClick.Subscribe([this] { GoToNextElement(); }));
  Listen(previous_->OnClick.Subscribe([this] { GoToPreviousElement(); }));
}

void CyclicSelectionUI::OnEnabled() {
  // Enabling can come before Setup, when there is no list to ask.
  if (elements_.all) SetArrowsActive(elements_.all().size() > 1);
}

void CyclicSelectionUI::Setup(Elements elements) {
  elements_ = std::move(elements);
  SetArrowsActive(elements_.all().size() > 1);
}

void CyclicSelectionUI::SetArrowsActive(bool isActive) {
  next_->GetObject().SetActive(isActive);
  previous_->GetObject().SetActive(isActive);
}

void CyclicSelectionUI::OnDragEnd(const Touch& touch) {
  const Vec2 swipe = touch.at - touch.start;
  // Mostly sideways swipes count: 100 across with 49 down does, with 50 it doesn't. A swipe to the
  // right goes back.
  if (2 * std::abs(swipe.y) < std::abs(swipe.x)) GoToElement(swipe.x > 0 ? -1 : 1);
}

void CyclicSelectionUI::GoToElement(int offset) {
  if (!elements_.all) return;
  const std::vector<int> all = elements_.all();
  const int count = static_cast<int>(all.size());
  // Offset 0 passes even when disabled or alone, so the current element can still be announced.
  if (offset != 0 && (!IsEnabled() || count <= 1)) return;

  const int current = elements_.current();
  const int index = static_cast<int>(std::ranges::find(all, current) - all.begin());
  if (index == count) {
    throw InvalidOperationError(
        fmt::format("Offset out of range. Current Element: {} Possible Elements: [{}] Offset: {}",
                    current, fmt::join(all, ", "), offset));
  }
  // The second modulo keeps negative steps in range: from index 0 of 5, -1 gives 4.
  const auto at = [&](int steps) { return all[((index + steps) % count + count) % count]; };
  const int direction = offset < 0 ? -1 : 1;
  for (int skipped = 0; skipped < count; ++skipped) {
    const int element = at(offset + skipped * direction);
    if (elements_.canSelect(element)) return OnTargetChanged.Raise(element);
  }
  // Nothing can be selected, so the plain neighbour is announced anyway.
  OnTargetChanged.Raise(at(offset));
}
