#pragma once

#include "base/coroutine_runner.h"

class BoardItemDatabase;
class MultipleEarnedItemView;
class Object;
class PersistentUIView;

// Shows an item that has just been discovered, until the player taps it away.
class FamilyItemDiscoveredPopupController {
 public:
  FamilyItemDiscoveredPopupController(const PersistentUIView& ui, const BoardItemDatabase& pictures,
                                      ICoroutineRunner& runner);
  ~FamilyItemDiscoveredPopupController();

  Routine ShowPopup(int itemId);  // ends when it has opened
  void ForceClose();              // nobody is told

  Event<> OnPopupClosed;

 private:
  void CreateView();
  Routine Close();

  Ref<Object> container_;
  const BoardItemDatabase& pictures_;
  Ref<MultipleEarnedItemView> view_;
  UniqueCoroutine closing_;
  Subscription overlay_;
};
