/*
 * Builds the interface of one event in a scope of its own, a child of the scope of the screens.
 * Create registers the window, the fixed parts, and makers that look up the screen and badges in
 * the tables of kinds, then asks the scope for the controller, which draws in what it needs. The
 * result owns the scope through its controller pointer and owns the window separately, so the two
 * can end at different times.
 */
#include "liveops/view/live_ops_ui_controller_factory.h"

#include <algorithm>

#include "base/error.h"
#include "board_screen/board_view.h"
#include "liveops/view/end_state.h"
#include "liveops/view/instructions_screen.h"
#include "liveops/view/preview_state.h"
#include "liveops/view/reward_container.h"
#include "orders/view/order_manager_view.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/persistent_ui_view.h"

namespace {

void AddParts(Scope& window, LiveOpsModel& event) {
  const auto overlay = ContainerOf(&PersistentUIView::FullScreenOverlayUIContainer);
  AddLazyView<LiveOpsRaycastBlocker>(window, "LiveOps/LiveOpsRaycastBlocker", overlay);
  AddLazyView<LiveOpsRewardContainerUIView>(window, "LiveOps/LiveOpsRewardContainerUIView",
                                            overlay);
  AddLazyView<LiveOpsInstructionsUIView>(window, "LiveOps/LiveOpsInstructionsUIView", overlay);

  // Only referred to by the scope, so the event must live at least as long as the scope does.
  window.AddExisting(event);
  window.AddExisting(event.Instructions());
  window.Add<LiveOpsRewardContainerUIController>().As<ILiveOpsRewardContainer>();
  window.Add<LiveOpsPreviewUIController>();
  window.Add<LiveOpsEndUIController>();
  window.Add<LiveOpsInstructionsUIController>();
  window.Add<LiveOpsUIController>();
}

LiveOpsScreen MakeScreen(BaseLiveOpsInteractionModel& interaction, Scope& window) {
  for (const LiveOpsScreenKind& kind : LiveOpsScreenKinds()) {
    if (kind.isFor(interaction)) return kind.make(interaction, window);
  }
  throw InvalidOperationError("this interaction has no screen");
}

std::shared_ptr<BaseLiveOpsBadgeUIController> MakeBadge(BaseLiveOpsBadgeModel* badge, bool isOnMap,
                                                        Scope& window) {
  // An event need not have a badge in both places; an absent one stays null.
  if (!badge) return nullptr;
  for (const LiveOpsBadgeKind& kind : LiveOpsBadgeKinds()) {
    // For the map only Map rows pass; for the board both Strip and Buttons do, since false equals
    // false for each.
    const bool isPlaceRight = (kind.place == LiveOpsBadgePlace::Map) == isOnMap;
    if (isPlaceRight && kind.isFor(*badge)) return kind.make(kind, *badge, window);
  }
  throw InvalidOperationError("nothing shows this badge");
}

}  // namespace

Object& LiveOpsBadgeContainer(LiveOpsBadgePlace place, Scope& map) {
  switch (place) {
    case LiveOpsBadgePlace::Map:
      return map.Get<PersistentUIView>().LeftBadgesContainer();
    case LiveOpsBadgePlace::Strip:
      return map.Get<OrderManagerView>().BadgesContainer();
    case LiveOpsBadgePlace::Buttons:
      return map.Get<BoardView>().SpecialButtonsContainer();
  }
}

LiveOpsEventUI::~LiveOpsEventUI() {
  // The controller refers to the window, so it goes first.
  controller = nullptr;
  // Asking for the value of a window that was never needed would create it just to destroy it.
  if (window.IsValueCreated()) DestroyView(window.Value().Get());
}

std::unique_ptr<LiveOpsEventUI> LiveOpsUIControllerFactory::Create(LiveOpsModel& event) const {
  auto ui = std::make_unique<LiveOpsEventUI>(LazyInstantiate<LiveOpsUIView>(
      "LiveOps/LiveOpsUIView", screens_.Get<PersistentUIView>().PopupsBehindTopbarContainer()));
  const auto window = std::make_shared<Scope>("live-op's window", &screens_);
  // The scope refers to the wrapper inside the heap object, whose address stays the same when the
  // returned pointer is moved.
  window->AddExisting<ILazy<Ref<LiveOpsUIView>>>(ui->window);
  AddParts(*window, event);
  window->AddMadeBy<LiveOpsScreen>([&event](Scope& scope) {
    return std::make_unique<LiveOpsScreen>(MakeScreen(event.Interaction(), scope));
  });
  window->AddMadeBy<LiveOpsBadgeControllers>([&event](Scope& scope) {
    return std::make_unique<LiveOpsBadgeControllers>(LiveOpsBadgeControllers{
        MakeBadge(event.MapBadge(), true, scope), MakeBadge(event.BoardBadge(), false, scope)});
  });
  // The pointer aims at the controller but shares ownership of the whole scope. Setting it to null
  // therefore releases the states and badges too, once nobody else holds the scope.
  ui->controller = {window, &window->Get<LiveOpsUIController>()};
  return ui;
}
