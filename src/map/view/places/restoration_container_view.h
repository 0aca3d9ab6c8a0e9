#pragma once

#include <vector>

#include "platform/engine/scene/view.h"

class ActRestorationCustomizableState;
class RestorationLook;

// A place of the map with all its pieces. Each quest that works on it is one of its states: what
// stands before the quest is its start, what stands afterwards its final look. A place never goes
// back to an earlier look.
class RestorationContainerView : public View {
 public:
  using View::View;

  ActRestorationCustomizableState* CustomizableState(int quest) const;  // null: nothing to choose

  // These four throw where no piece comes or goes with the quest.
  void ActivateStartState(int quest);
  void ActivateFinalState(int quest);
  // Show any look, also an earlier one, until the place advances.
  void ToggleStartState(int quest);
  void ToggleState(int quest);
  // The old shrinks away in a puff and the new bounces in. The change goes on, or jumps to its end,
  // whatever becomes of the caller.
  Routine AnimateStateChange(int quest);

  void HideRestoration() { GetObject().SetActive(false); }
  void ShowRestoration() { GetObject().SetActive(true); }

  void OnCreated() override;
  void OnDisabled() override { Advance(shownAfter_); }

 private:
  using Pieces = std::vector<RestorationLook*>;

  static Routine Change(Ref<RestorationContainerView> self, Pieces going, Pieces coming);
  void BeginChange(int quest);
  void Puff(const Pieces& pieces);
  void CheckState(int quest) const;
  void Advance(int quest);
  void ShowPieces(int quest);

  Pieces pieces_;  // the largest first; they live as long as the place
  int shownAfter_ = 0;
  UniqueCoroutine change_{*this};
};
