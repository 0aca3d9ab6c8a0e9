/*
 * Keeps one clickable marker for each completed quest act whose place has looks to choose, and
 * shows them while the selection is on. Turning it on waits for the end of the frame, then adds
 * missing markers, scales and places them, and only then makes them visible. A click opens the
 * chooser, whose show and hide events switch the markers off and on again. Markers are made once
 * and stay in markers_; what changes is whether their common parent is active.
 */
#include "map/view/looks/restoration_selection_manager.h"

#include <algorithm>
#include <cmath>

#include "base/log.h"
#include "board/board.h"
#include "hud/restoration_selection_ui_model.h"
#include "map/act_records.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/looks/marker_spacing.h"
#include "map/view/looks/restoration_customization_controller.h"
#include "map/view/map_view.h"
#include "platform/engine/scene/templates.h"

RestorationSelectionWorldUIManager::RestorationSelectionWorldUIManager(
    RestorationSelectionUIModel& model, RestorationCustomizationController& chooser,
    const MapView& map, const IBoardModel& board, const IActRecords& records,
    const ICameraDrag& camera, const RestorationPivotSpacingDatabase& spacing,
    ICoroutineRunner& runner)
    : model_(model),
      chooser_(chooser),
      map_(map),
      board_(board),
      records_(records),
      camera_(camera),
      spacing_(spacing),
      showing_(runner) {}

void RestorationSelectionWorldUIManager::Initialize() {
  subscriptions_ +=
      model_.OnSelectionToggle.Subscribe([this](bool isOn) { HandleSelectionToggle(isOn); });
  subscriptions_ += chooser_.OnCustomizationScreenShow.Subscribe([this] { SetChooserOpen(true); });
  subscriptions_ += chooser_.OnCustomizationScreenHide.Subscribe([this] { SetChooserOpen(false); });
  subscriptions_ += board_.OnOpened.Subscribe([this] { Leave(); });
  subscriptions_ += camera_.OnZoomChange.Subscribe([this] {
    // While no selection is visible the markers skip this; ShowAtEndOfFrame scales them before
    // they are shown again.
    if (model_.VisibleSelections()) Rescale();
  });
  map_.LookMarkers().SetActive(false);
  DetectIntersections();
}

// Who joins an event that has begun meanwhile comes to the board, and needs his bars there.
void RestorationSelectionWorldUIManager::Leave() {
  chooser_.Leave();
  if (model_.VisibleSelections()) model_.Close();
}

void RestorationSelectionWorldUIManager::HandleSelectionToggle(bool isOn) {
  if (isOn) return showing_.Start(ShowAtEndOfFrame());
  // Drops a showing that still waits for the end of the frame; otherwise it would bring the
  // markers back.
  showing_.Stop();
  map_.LookMarkers().SetActive(false);
}

Routine RestorationSelectionWorldUIManager::ShowAtEndOfFrame() {
  co_await EndOfFrame();
  DetectIntersections();
  map_.LookMarkers().SetActive(true);
}

// The chooser has the screen for itself: the button that ends the changing waits too.
void RestorationSelectionWorldUIManager::SetChooserOpen(bool isOpen) {
  if (isOpen) showing_.Stop();
  map_.LookMarkers().SetActive(!isOpen && model_.VisibleSelections());
  if (model_.VisibleSelections()) model_.SetActive(!isOpen);
}

void RestorationSelectionWorldUIManager::AddMarkersOfCompletedActs() {
  for (ActContainerView* act : map_.Acts(ActType::QuestAct)) {
    const bool hasLooks = act->HasRestoration() && act->RestorationView()->HasCustomization();
    if (!hasLooks || !records_.IsActComplete(act->Id())) continue;
    const auto isIts = [act](const Marker& marker) { return marker.act.Get() == act; };
    // This runs before each showing, so an act that has its marker is passed over, and one
    // completed since gets its own.
    if (std::ranges::none_of(markers_, isIts)) AddMarker(*act);
  }
}

void RestorationSelectionWorldUIManager::AddMarker(ActContainerView& act) {
  auto& view = map_.Service<Templates>().Create<BaseWorldUIView>(
      "Looks/RestorationSelectionWorldUI", map_.LookMarkers());
  view.GetObject().name = "lookMarker" + std::to_string(ToInt(act.Id()));
  // Holds the act by reference, so the act must live as long as this subscription.
  subscriptions_ += view.GetButton().OnClick.Subscribe([this, &act] { Select(act); });
  markers_.push_back({act, view});
}

// Starts from the pivots each time, so earlier pushes do not add up. Scaling comes first because
// the rectangles are measured at the current scale. The last loop relies on PushMarkersApart
// keeping the number and order of the markers.
void RestorationSelectionWorldUIManager::DetectIntersections() {
  AddMarkersOfCompletedActs();
  Rescale();
  std::vector<Rect> places;
  for (const Marker& marker : markers_) {
    const Object* pivot = marker.act->RestorationView()->CustomizationIndicatorPivot();
    marker.view->MoveTo(pivot ? *pivot : marker.act->QuestIndicatorPivot());
    places.push_back(marker.view->GetObject().WorldRect());
  }
  places = PushMarkersApart(places, spacing_.globalPivotAvoidanceFactor);
  for (size_t i = 0; i < markers_.size(); ++i) {
    markers_[i].view->GetObject().SetWorldCenter(places[i].Center());
  }
}

void RestorationSelectionWorldUIManager::Rescale() {
  for (const Marker& marker : markers_) marker.view->Scale(camera_);
}

void RestorationSelectionWorldUIManager::Select(const ActContainerView& act) {
  ActRestorationView& place = *act.RestorationView();
  const std::optional<int> option = place.SelectedCustomizationOption();
  // No chooser opens then; the click only leaves a line in the log.
  if (!option) {
    return LogError("No SelectedCustomizationOption found for actId {}", ToInt(act.Id()));
  }
  chooser_.ShowOptions(place, act.Id(), *option, true);
}

BaseWorldUIView* RestorationSelectionWorldUIManager::GetClosestActiveMarkerFromPoint(
    const Vec3& point) const {
  BaseWorldUIView* closest = nullptr;
  float shortest = 0;
  for (const Marker& marker : markers_) {
    const Vec3 place = GroundPlace(marker.view->GetObject());
    // Measures along the ground and leaves out the height y: a marker at (3, 9, 4) is 5 away from
    // the origin.
    const float distance = std::hypot(place.x - point.x, place.z - point.z);
    // Only a larger distance is passed over, so of equals the later marker wins: distances 5, 3, 3
    // give the third.
    if (closest && distance > shortest) continue;
    closest = marker.view.Get();
    shortest = distance;
  }
  return closest;
}
