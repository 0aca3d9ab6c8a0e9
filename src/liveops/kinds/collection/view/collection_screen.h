/*
 * Declares the screens of an album event and the controller that lines them up in the popup queue.
 * The controller keeps one AlbumScreenServices by value and owns the fullscreen album, the
 * envelope screen and the reward overlay. Methods that open a screen return it as a CloseableUI,
 * the form in which PopupTurns takes a screen to watch for its closing. The fullscreen album keeps
 * references to the event model and the services, so both have to outlive it.
 */
#pragma once

#include "liveops/kinds/collection/collection_event_interaction.h"
#include "liveops/kinds/collection/view/album_views.h"
#include "liveops/kinds/collection/view/popup_turns.h"
#include "liveops/view/rows.h"
#include "toolkit/view/manual_state_machine.h"

class ItemProgressionModel;
class PersistentUIView;
class RewardUtils;
struct CardPackDatabase;
struct CollectionCardDatabase;
struct CollectionPageDatabase;

// What the screens of the album ask for.
struct AlbumScreenServices {
  AlbumScreenServices(const CollectionCardDatabase& cards, const CollectionPageDatabase& pages,
                      const CardPackDatabase& packs, const RewardUtils& rewardRows,
                      ItemProgressionModel& itemPage, const ILocalizationProvider& texts,
                      const TimeFormatter& times)
      : cards(cards),
        pages(pages),
        packs(packs),
        rewardRows(rewardRows),
        itemPage(itemPage),
        texts(texts),
        times(times) {}

  // Each row opens the page of its item.
  Subscriptions ShowRewards(Object& container, const std::vector<GenericRewardSettings>& rewards,
                            std::string_view viewTemplate) const;

  // The members are references, so a copy of this struct shares the same databases and models and
  // owns none of them. It also cannot be assigned to after construction.
  const CollectionCardDatabase& cards;
  const CollectionPageDatabase& pages;
  const CardPackDatabase& packs;
  const RewardUtils& rewardRows;
  ItemProgressionModel& itemPage;
  const ILocalizationProvider& texts;
  const TimeFormatter& times;
};

// The open album: its cover, or one page.
class CollectionEventFullscreenUIController {
 public:
  CollectionEventFullscreenUIController(LiveOpsCollectionEventInteractionModel& event,
                                        const AlbumScreenServices& services, Object& parent)
      : event_(event),
        album_(event.Album()),
        services_(services),
        view_("LiveOps/Collection/CollectionEventFullscreenUIView", parent) {}

  CloseableUI& Open();  // at its cover

  Event<> OnInfoClicked;

 private:
  void Setup();
  void ShowAlbum();
  void ShowTime();
  void ShowPages();
  void ShowPage();

  LiveOpsCollectionEventInteractionModel& event_;
  CollectionAlbumModel& album_;
  // A reference and not a copy: whoever creates this controller must keep the services alive for
  // as long as it lives.
  const AlbumScreenServices& services_;
  OwnScreen<CollectionEventFullscreenUIView> view_;
  ManualStateMachine<BaseCollectionEventUIState> states_;
  Subscriptions rows_;
  Subscriptions subscriptions_;
};

// The screens of an album event. They follow each other through the popup queue: the album when its
// badge is tapped, envelopes, full pages, the full album.
class LiveOpsCollectionEventInteractionController
    : public LiveOpsInteractionControllerWith<LiveOpsCollectionEventInteractionUIView> {
 public:
  LiveOpsCollectionEventInteractionController(
      LiveOpsCollectionEventInteractionModel& event, LiveOpsInstructionsModel& instructions,
      const CollectionCardDatabase& cards, const CollectionPageDatabase& pages,
      const CardPackDatabase& packs, const RewardUtils& rewardRows, ItemProgressionModel& itemPage,
      const PersistentUIView& ui, IPriorityTriggerManager& queue,
      const ILocalizationProvider& texts, const TimeFormatter& times, ICoroutineRunner& runner);

  void SetupView(const LiveOpsVisualsDatabaseEntry& look, BaseLiveOpsUIState* view) override;
  void SyncView() override;

 protected:
  // Being enabled raises the close signal at once, so this controller doesn't stay open by itself.
  // Its screens go through the popup queue instead.
  void OnEnable() override { RaiseOnClose(); }
  void OnDisable() override {}

 private:
  // These three return the screen they open, which is what an opener given to PopupTurns::Add has
  // to answer.
  CloseableUI& ShowPack(int packId, const std::vector<ReceivedCard>& cards);
  CloseableUI& ShowPageRewards(const CollectionPageModel& page);
  CloseableUI& ShowAlbumRewards();

  LiveOpsCollectionEventInteractionModel& event_;
  // Held by value and declared before the album, so it is built earlier and destroyed later than a
  // member that may refer to it.
  const AlbumScreenServices services_;
  CollectionEventFullscreenUIController album_;
  OwnScreen<PackOpeningUIView> pack_;
  OwnScreen<PageAlbumRewardOverlayView> rewards_;

  // Each sort of screen has its own waiting list and its own turn, so a waiting envelope doesn't
  // hold up the list of full pages. They stand after the screens on purpose: members are destroyed
  // in reverse, so the close subscriptions go before the screens they watch.
  PopupTurns albumTurn_;
  PopupTurns packTurn_;
  PopupTurns pageTurn_;
  PopupTurns albumRewardTurn_;
  Subscriptions rewardRows_;
  Subscriptions subscriptions_;
};
