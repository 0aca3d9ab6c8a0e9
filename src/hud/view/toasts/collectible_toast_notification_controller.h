/*
 * Declares the controller that pairs a remembered collection with a later signal and shows a toast
 * for it. Its collaborators are held by reference and must outlive it, and it hears nothing until
 * Initialize subscribes.
 */
#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "economy/collect_announcer.h"
#include "toolkit/lazy.h"

class CollectibleToastNotificationView;
class CollectibleToastText;
class IBoardModel;
class ICollectibleItemManagerModel;

// Shows over a cell what the item that was collected there has given.
class CollectibleToastNotificationController {
 public:
  CollectibleToastNotificationController(const ILazy<Ref<CollectibleToastNotificationView>>& view,
                                         const CollectibleToastText& text,
                                         const CollectAnnouncer& announcer,
                                         const ICollectibleItemManagerModel& collectibles,
                                         const IBoardModel& board)
      : view_(view),
        text_(text),
        announcer_(announcer),
        collectibles_(collectibles),
        board_(board) {}

  // Call it once: a second call would add a second set of subscriptions, and each collection would
  // show its toast twice.
  void Initialize();

 private:
  void ShowLastCollected();

  // Asked for its value only when there is a text to show.
  const ILazy<Ref<CollectibleToastNotificationView>>& view_;
  const CollectibleToastText& text_;
  const CollectAnnouncer& announcer_;
  const ICollectibleItemManagerModel& collectibles_;
  const IBoardModel& board_;
  CollectedItem lastCollected_;  // told just before its cell is
  Subscriptions subscriptions_;
};
