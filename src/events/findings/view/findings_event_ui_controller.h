/*
 * Declares the controller that keeps the findings screen in step with its model. Construction only
 * stores references; Initialize subscribes to the model, and the view is fetched when the screen
 * first opens. Waiting to open and moving the boxes are separate coroutines, so each can be
 * started and stopped without the other.
 */
#pragma once

#include <memory>
#include <vector>

#include "base/coroutine_runner.h"
#include "events/findings/findings_event_model.h"
#include "hud/view/item_product_controller.h"
#include "toolkit/lazy.h"

class FindingsEventPackUIView;
class FindingsEventUIView;
class FullscreenRaycastBlocker;
class ISoundEffectsModel;
class ItemProgressionModel;
class MultipleEarnedItemController;
class TimeFormatter;

// Baggage reclaim: the current box in front, the next ones on the belt behind it.
class FindingsEventUIController {
 public:
  FindingsEventUIController(FindingsEventModel& model, const ILazy<Ref<FindingsEventUIView>>& view,
                            const BoardItemDatabase& pictures,
                            const ActiveBoardChangeNotifier& boards,
                            MultipleEarnedItemController& earnedItems,
                            ItemProgressionModel& itemPage, FullscreenRaycastBlocker& blocker,
                            ISoundEffectsModel& sounds, const TimeFormatter& times,
                            ICoroutineRunner& runner)
      : model_(model),
        lazyView_(view),
        pictures_(pictures),
        boards_(boards),
        earnedItems_(earnedItems),
        itemPage_(itemPage),
        blocker_(blocker),
        sounds_(sounds),
        times_(times),
        opening_(runner),
        moving_(runner) {}

  void Initialize();

 private:
  // A place on the belt, not a pack of the settings: the views stay where they are, and SyncBox
  // puts other contents into them as the boxes move up.
  struct Box {
    Ref<FindingsEventPackUIView> view;
    std::vector<std::unique_ptr<ItemProductController>> items;
  };

  // The routines reach the controller through a reference, so it has to outlive them.
  static Routine OpenLater(FindingsEventUIController& self, float delay);
  static Routine MoveUp(FindingsEventUIController& self);
  bool IsViewActive() const;
  void SetupView();
  void SyncView();
  bool SyncBox(const Box& box, int place);  // false: there is none
  void SyncPrice(FindingsEventPackUIView& view, const FindingsEventPackSettings& pack,
                 bool canOpen) const;
  void Buy();
  void ShowEarned(const std::vector<GenericRewardSettings>& rewards);
  void HandleClose();
  void Close();

  FindingsEventModel& model_;
  const ILazy<Ref<FindingsEventUIView>>& lazyView_;
  const BoardItemDatabase& pictures_;
  const ActiveBoardChangeNotifier& boards_;
  MultipleEarnedItemController& earnedItems_;
  ItemProgressionModel& itemPage_;
  FullscreenRaycastBlocker& blocker_;
  ISoundEffectsModel& sounds_;
  const TimeFormatter& times_;
  // Null until SetupView has run once, then kept for later openings.
  Ref<FindingsEventUIView> view_;
  std::vector<Box> boxes_;               // the current one first
  // Copies rather than pointers, so that Buy can still tell what the player saw after the settings
  // have been replaced.
  FindingsEventPackSettings shownPack_;  // what stands on it, and in it
  std::vector<GenericRewardSettings> shownRewards_;
  UniqueCoroutine opening_;
  UniqueCoroutine moving_;
  // Kept apart from subscriptions_, as it is made anew for a payment and dropped when the rewards
  // have landed or the screen closes.
  Subscription earned_;
  Subscriptions subscriptions_;
};
