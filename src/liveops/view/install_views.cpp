/*
 * Registers what the live events need to be shown, in two stages. InstallLiveOpsTags binds
 * template names to view classes and adds the databases to the application's scope;
 * InstallLiveOpsScreens adds lazy views and controllers to the scope of the screens and lists some
 * of them to be started. The static functions split this work by kind of event. A new view class
 * needs its name here before a template that uses the name can be built with it.
 */
#include "liveops/view/install_views.h"

#include "base/starts.h"
#include "hud/view/reward_inventory_view.h"
#include "liveops/instructions_database.h"
#include "liveops/kinds/board_event/view/board_event_panels.h"
#include "liveops/kinds/board_event/view/board_event_screen.h"
#include "liveops/kinds/board_event/view/board_event_view.h"
#include "liveops/kinds/board_event/view/item_toast.h"
#include "liveops/kinds/board_event/view/reward_track_popup.h"
#include "liveops/kinds/collection/card_pictures.h"
#include "liveops/kinds/collection/view/album_views.h"
#include "liveops/kinds/half_hours/view/half_hour_screens.h"
#include "liveops/kinds/merge_event/view/merge_event_screen.h"
#include "liveops/kinds/race/view/race_views.h"
#include "liveops/kinds/vertical_dash/view/vertical_dash_screen.h"
#include "liveops/placements_database.h"
#include "liveops/view/end_state.h"
#include "liveops/view/instructions_screen.h"
#include "liveops/view/live_ops_manager_controller.h"
#include "liveops/view/points_progression_badge.h"
#include "liveops/view/preview_state.h"
#include "liveops/view/reward_container.h"
#include "liveops/view/reward_element.h"
#include "liveops/view/reward_track_view.h"
#include "toolkit/resources_database.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

// The card and page databases are added along with the album's views, so everything the collection
// event needs from the application's scope is installed in one place.
static void InstallAlbumTags(Scope& application) {
  AddDatabase<CollectionCardDatabase>(application);
  AddDatabase<CollectionPageDatabase>(application);

  Templates& templates = application.Get<Templates>();
  // The name is not always that of the class: this view, like the other interaction views below,
  // is registered under a name ending in UIState. The names are plain text that the compiler
  // cannot check against the templates, so renaming a class must leave them as they are.
  templates.Register<LiveOpsCollectionEventInteractionUIView>(
      "LiveOpsCollectionEventInteractionUIState");
  templates.Register<CollectionEventFullscreenUIView>("CollectionEventFullscreenUIView");
  templates.Register<CollectionEventAlbumUIState>("CollectionEventAlbumUIState");
  templates.Register<CollectionEventPageUIState>("CollectionEventPageUIState");
  templates.Register<CollectionPageEntryView>("CollectionPageEntryView");
  templates.Register<CollectionCardEntryView>("CollectionCardEntryView");
  templates.Register<CardRarityStarEntryView>("CardRarityStarEntryView");
  templates.Register<PageIndicatorView>("PageIndicatorView");
  templates.Register<PackOpeningUIView>("PackOpeningUIView");
  templates.Register<PackOpeningCardEntryView>("PackOpeningCardEntryView");
  templates.Register<PageAlbumRewardOverlayView>("PageAlbumRewardOverlayView");
  // Three templates differ in name but share one view class, so a change to
  // CollectionEventRewardEntryView reaches the rewards in all three.
  for (const char* reward :
       {"CollectionEventAlbumStateRewardEntryView", "CollectionEventPageStateRewardEntryView",
        "CollectionEventPageAlbumRewardEntryView"}) {
    templates.Register<CollectionEventRewardEntryView>(reward);
  }
}

// Needs Templates in the scope already, as do the other tag functions; they fetch it and do not
// create it.
static void InstallRaceTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  // Again class and name differ in their ending, while the state views below are registered under
  // their own class names.
  templates.Register<LiveOpsZidezadeClashInteractionUIView>(
      "LiveOpsZidezadeClashInteractionUIState");
  templates.Register<LiveOpsZidezadeClashInProgressStateUIView>(
      "LiveOpsZidezadeClashInProgressStateUIView");
  templates.Register<LiveOpsZidezadeClashPlacementStateUIView>(
      "LiveOpsZidezadeClashPlacementStateUIView");
  templates.Register<LiveOpsZidezadeClashPodiumStateUIView>(
      "LiveOpsZidezadeClashPodiumStateUIView");
  templates.Register<LiveOpsZidezadeClashPodiumElementUIView>(
      "LiveOpsZidezadeClashPodiumElementUIView");
  templates.Register<LiveOpsZidezadeClashContestClosedStateUIView>(
      "LiveOpsZidezadeClashContestClosedStateUIView");
  templates.Register<LiveOpsCompetitorView>("LiveOpsCompetitorView");
  templates.Register<LiveOpsCompetitorLayout>("LiveOpsCompetitorLayout");
  templates.Register<CompetitionTrackFillBar>("CompetitionTrackFillBar");
  templates.Register<LiveOpsPlacementMedalView>("LiveOpsPlacementMedalView");
  templates.Register<LiveOpsClashNewRoundUIView>("LiveOpsClashNewRoundUIView");
}

// Vertical dash, chest rush and energy mania, with the ladder's views. The three interaction views
// take names ending in UIState; the ladder's and the introduction keep their class names.
static void InstallShortEventTags(Scope& application) {
  Templates& templates = application.Get<Templates>();
  templates.Register<LiveOpsVerticalDashInteractionUIView>("LiveOpsVerticalDashInteractionUIState");
  templates.Register<LiveOpsLadderTrackPointsUIView>("LiveOpsLadderTrackPointsUIView");
  templates.Register<LiveOpsLadderRewardsUIView>("LiveOpsLadderRewardsUIView");
  templates.Register<LiveOpsChestRushInteractionUIView>("LiveOpsChestRushInteractionUIState");
  templates.Register<LiveOpsEnergyManiaInteractionUIView>("LiveOpsEnergyManiaInteractionUIState");
  templates.Register<LiveOpsEnergyManiaIntroductionUIView>("LiveOpsEnergyManiaIntroductionUIView");
}

// Called with the application's scope, which must already hold Templates. The three helpers come
// first, followed by the databases and views that are not tied to one of their events, and at the
// end those of the board event.
void InstallLiveOpsTags(Scope& application) {
  InstallAlbumTags(application);
  InstallShortEventTags(application);
  InstallRaceTags(application);
  // LiveOpsInstructionsUIController takes its pictures from this database and refuses a page whose
  // image id is not in it.
  AddDatabase<LiveOpsInstructionsDatabase>(application);
  AddDatabase<LiveOpsPlacementsDatabase>(application);

  Templates& templates = application.Get<Templates>();
  templates.Register<LiveOpsUIView>("LiveOpsUIView");
  templates.Register<LiveOpsPreviewUIState>("LiveOpsPreviewUIState");
  templates.Register<LiveOpsStartUIState>("LiveOpsStartUIState");
  templates.Register<LiveOpsEndUIState>("LiveOpsEndUIState");
  templates.Register<LiveOpsMergeEventInteractionUIView>("LiveOpsMergeEventInteractionUIState");
  templates.Register<LiveOpsInstructionsUIView>("LiveOpsInstructionsUIView");
  // The instructions controller creates its rows from the template of this name in the LiveOps
  // folder, so the two have to be changed together.
  templates.Register<LiveOpsInstructionsElementUIView>("LiveOpsInstructionsElementUIView");
  templates.Register<LiveOpsRewardContainerUIView>("LiveOpsRewardContainerUIView");
  templates.Register<RewardElementUIView>("RewardElementUIView");
  templates.Register<LiveOpsRaycastBlocker>("LiveOpsRaycastBlocker");

  // Five templates for one class. Those without a notification mark work too, because
  // LiveOpsBadgeUIView holds the mark as an optional part. A further look for a badge needs just
  // its name in this list.
  for (const char* badge : {"DefaultLiveOpsBadgeUIView", "DefaultLiveOpsNotificationBadgeUIView",
                            "AlternativeLiveOpsBadgeUIView",
                            "AlternativeLiveOpsNotificationBadgeUIView", "LiveOpsButtonUIView"}) {
    templates.Register<LiveOpsBadgeUIView>(badge);
  }
  // Kept out of the loop above because it has a view class of its own.
  templates.Register<AlternativeLiveOpsPointsProgressionBadgeUIView>(
      "AlternativeLiveOpsPointsProgressionBadgeUIView");

  templates.Register<LiveOpsRewardTrackUIView>("LiveOpsRewardTrackUIView");
  templates.Register<LiveOpsPointsEntryUIView>("LiveOpsPointsEntryUIView");
  // The states of a point entry have a class for each name, unlike the badges, so they are
  // registered one by one.
  templates.Register<LiveOpsDefaultPointEntryUIState>("LiveOpsDefaultPointEntryUIState");
  templates.Register<LiveOpsCurrentPointEntryUIState>("LiveOpsCurrentPointEntryUIState");
  templates.Register<LiveOpsClaimedPointEntryUIState>("LiveOpsClaimedPointEntryUIState");
  templates.Register<LiveOpsMissedPointEntryUIState>("LiveOpsMissedPointEntryUIState");
  templates.Register<LiveOpsSpecialClaimedPointEntryUIState>(
      "LiveOpsSpecialClaimedPointEntryUIState");
  templates.Register<LiveOpsSpecialUnclaimedPointEntryUIState>(
      "LiveOpsSpecialUnclaimedPointEntryUIState");

  // The three variations of the panel share BoardEventView and can differ in their templates
  // alone.
  for (const char* panel : {"BoardEventVariationAPopupUIState", "BoardEventVariationBPopupUIState",
                            "BoardEventVariationCPopupUIState"}) {
    templates.Register<BoardEventView>(panel);
  }
  // The widget has no behaviour of its own, so the plain View is enough.
  templates.Register<View>("BoardEventWidget");
  // Reuses the inventory view of the HUD under a name for the board event.
  templates.Register<RewardInventoryView>("BoardEventRewardInventoryView");
  templates.Register<LiveOpsBoardEventInteractionUIView>("LiveOpsBoardEventInteractionUIState");
  templates.Register<LiveOpsBoardEventItemToastUIView>("LiveOpsBoardEventItemToastUIView");
  templates.Register<RewardTrackPopupUIView>("RewardTrackPopupUIView");
  templates.Register<RewardTrackPointUIView>("RewardTrackPointUIView");
  templates.Register<RewardTrackEntryUIView>("RewardTrackEntryUIView");
}

// The scope must already give a PersistentUIView and Starts, since both are fetched here.
static void InstallEventBoardScreens(Scope& screens) {
  const auto& ui = screens.Get<PersistentUIView>();
  // Lazy registration leaves the popup unbuilt until it is first asked for. The container puts it
  // behind the top bar, which therefore stays visible over it.
  RegisterComponentInResourcesLazy<RewardTrackPopupUIView>(
      screens, "LiveOps/RewardTrackPopupUIView", ui.PopupsBehindTopbarContainer());
  // Toasts go into a container of their own, apart from the popups.
  RegisterComponentInResourcesLazy<LiveOpsBoardEventItemToastUIView>(
      screens, "LiveOps/LiveOpsBoardEventItemToastUIView", ui.ToastNotificationContainer());
  screens.Add<LiveOpsRewardPictures>();
  screens.Add<RewardTrackPopup>();
  screens.Add<BoardEventPanels>();
  screens.Add<LiveOpsBoardEventItemToastUIController>();
  // Adding a type to the scope makes it available; listing it in Starts is a separate step. The
  // panels and the toast controller get both, while the reward pictures and the popup are there
  // for others to use.
  screens.Get<Starts>().Add<BoardEventPanels>();
  screens.Get<Starts>().Add<LiveOpsBoardEventItemToastUIController>();
}

// Belongs to the second stage: the views it leads to rely on the names that InstallLiveOpsTags has
// registered.
void InstallLiveOpsScreens(Scope& screens) {
  InstallEventBoardScreens(screens);
  // The factory takes the scope itself, not single dependencies, so it gets a maker function
  // instead of a plain Add. It can then find what the controllers of an event need when it builds
  // them.
  screens.AddMadeBy<LiveOpsUIControllerFactory>(
      [](Scope& scope) { return std::make_unique<LiveOpsUIControllerFactory>(scope); });
  screens.Add<LiveOpsManagerController>();
  // Without this entry the manager would be in the scope but not among the things to start.
  screens.Get<Starts>().Add<LiveOpsManagerController>();
}
