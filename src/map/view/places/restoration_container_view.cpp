/*
 * Shows the pieces of a place as they stand after a quest, and animates the step that a quest
 * makes. shownAfter_ is the look the place has reached and is only ever raised; the Toggle methods
 * show another look without changing it. An animated change raises it before its routine starts,
 * so whoever cuts the change short can put every piece into its final look from shownAfter_ alone.
 */
#include "map/view/places/restoration_container_view.h"

#include <fmt/core.h>

#include <algorithm>
#include <iterator>
#include <utility>

#include "base/error.h"
#include "map/view/places/customizable_state.h"
#include "map/view/places/restoration_look.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/templates.h"

namespace {

constexpr double kBeforeTheNew = 0.15;  // seconds for which the old has the stage
constexpr double kLongestPause = 0.08;  // between two new pieces
constexpr double kAllPauses = 0.3;
constexpr float kSmallestPuff = 0.5f;

float ExtentOf(const RestorationLook* piece) { return Length(piece->LargestPicture().size); }

}  // namespace

void RestorationContainerView::OnCreated() {
  pieces_ = GetObject().Collect<RestorationLook>();
  // Change brings the new pieces in by this order, so the largest comes first.
  std::ranges::stable_sort(pieces_, std::greater(), ExtentOf);
  ShowPieces(shownAfter_);
}

ActRestorationCustomizableState* RestorationContainerView::CustomizableState(int quest) const {
  for (const RestorationLook* piece : pieces_) {
    if (!piece->ComesWith(quest)) continue;
    if (auto* state = piece->GetObject().Get<ActRestorationCustomizableState>()) return state;
  }
  return nullptr;
}

void RestorationContainerView::ActivateStartState(int quest) {
  CheckState(quest);
  // The start of quest 5 is the look after quest 4: pieces with until 5 still stand, those with
  // since 5 don't yet.
  Advance(quest - 1);
}

void RestorationContainerView::ActivateFinalState(int quest) {
  CheckState(quest);
  Advance(quest);
}

void RestorationContainerView::ToggleStartState(int quest) {
  CheckState(quest);
  ShowPieces(quest - 1);
}

void RestorationContainerView::ToggleState(int quest) {
  CheckState(quest);
  ShowPieces(quest);
}

void RestorationContainerView::CheckState(int quest) const {
  const auto changes = [quest](const RestorationLook* piece) {
    return piece->ComesWith(quest) || piece->GoesWith(quest);
  };
  if (std::ranges::none_of(pieces_, changes)) {
    throw InvalidOperationError(fmt::format("RestorationState not found. Id {}", quest));
  }
}

void RestorationContainerView::Advance(int quest) {
  // An equal quest must pass: OnDisabled calls this with shownAfter_ itself to end a running
  // change or a preview.
  if (quest < shownAfter_) return;
  shownAfter_ = quest;
  // Stopped before the pieces are shown, or the old change would go on blinking pieces over the
  // new look.
  change_.Stop();
  ShowPieces(shownAfter_);
}

void RestorationContainerView::ShowPieces(int quest) {
  for (RestorationLook* piece : pieces_) piece->Show(piece->StandsAfter(quest));
}

Routine RestorationContainerView::AnimateStateChange(int quest) {
  // The view may be destroyed while this routine waits, so the condition tests a Ref before it
  // touches change_.
  const Ref<RestorationContainerView> self = this;
  BeginChange(quest);
  co_await Until([&self] { return !self || !self->change_.IsRunning(); });
}

// After a preview, or a restart in the midst of the act, the old is gone already. The new bounces
// in all the same.
void RestorationContainerView::BeginChange(int quest) {
  if (!IsEnabled()) return ActivateFinalState(quest);
  // Ends an earlier change or preview first. With shownAfter_ at 3 and quest 6, the place jumps to
  // the look after 5; then before is 5 and shownAfter_ becomes 6.
  Advance(std::max(shownAfter_, quest - 1));
  const int before = std::exchange(shownAfter_, std::max(shownAfter_, quest));
  Pieces going;
  Pieces coming;
  for (RestorationLook* piece : pieces_) {
    if (piece->GoesWith(quest) && piece->StandsAfter(before)) going.push_back(piece);
    // Tested against the look reached, not the quest: with shownAfter_ at 9, a piece that stands
    // from 6 until 8 is not brought back by quest 6.
    if (piece->ComesWith(quest) && piece->StandsAfter(shownAfter_)) coming.push_back(piece);
  }
  change_.Start(Change(this, std::move(going), std::move(coming)));
}

Routine RestorationContainerView::Change(Ref<RestorationContainerView> self, Pieces going,
                                         Pieces coming) {
  Pieces all = going;
  std::ranges::copy(coming, std::back_inserter(all));
  self->Puff(all);
  Ending last;
  // Each blink replaces the one before in last, so the wait at the end is for the one started
  // latest.
  for (RestorationLook* piece : going) last = piece->BlinkOff();
  for (RestorationLook* piece : coming) piece->Show(false);

  const FrameClock& clock = self->Service<FrameClock>();
  // Two new pieces would give 0.3 / 2 = 0.15, which is capped at 0.08; ten give 0.03. The max
  // avoids a division by zero when nothing new comes.
  const double pause = std::min(kLongestPause, kAllPauses / std::max<size_t>(coming.size(), 1));
  double due = clock.Time() + kBeforeTheNew;
  for (RestorationLook* piece : coming) {
    co_await Until([&] { return clock.Time() >= due; });
    last = piece->BlinkOn();
    // Counted from the planned time, not the current one, so late frames don't add up.
    due += pause;
  }
  co_await last;
  // BlinkOff leaves its object active; this switches the old pieces off and resets their scale and
  // opacity.
  self->ShowPieces(self->shownAfter_);
}

// Around the largest thing that bounces.
void RestorationContainerView::Puff(const Pieces& pieces) {
  const RestorationLook* largest = nullptr;
  for (const RestorationLook* piece : pieces) {
    if (piece->Bounces() && (!largest || ExtentOf(piece) > ExtentOf(largest))) largest = piece;
  }
  if (!largest) return;
  Object& puff = Service<Templates>().Create("Map/Puff", GetObject());
  puff.SetWorldCenter(largest->LargestPicture().WorldCenter());
  // A piece a fifth as large as the puff still gets half its scale, and one larger than the puff
  // gets 1.
  const float scale = std::clamp(ExtentOf(largest) / Length(puff.size), kSmallestPuff, 1.0f);
  puff.scale = {scale, scale};
  Listen(puff.Get<ClipPlayer>()->Play().OnOver().Subscribe([gone = Ref<Object>(puff)] {
    if (gone) gone->Destroy();
  }));
}
