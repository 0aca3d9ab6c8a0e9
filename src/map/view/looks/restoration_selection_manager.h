/*
 * Declares the keeper of the look markers. After Initialize it works from the events of the model,
 * the chooser, the board and the camera, and callers only ask for the closest marker. Its
 * collaborators are held by reference and have to outlive it.
 */
#pragma once

#include <vector>

#include "map/view/world_ui_view.h"

class ActContainerView;
class IActRecords;
class IBoardModel;
class MapView;
class RestorationCustomizationController;
class RestorationSelectionUIModel;
struct RestorationPivotSpacingDatabase;

// While the player goes about changing looks, a marker stands on every restored place that has
// some, and opens its chooser.
class RestorationSelectionWorldUIManager {
 public:
  RestorationSelectionWorldUIManager(RestorationSelectionUIModel& model,
                                     RestorationCustomizationController& chooser,
                                     const MapView& map, const IBoardModel& board,
                                     const IActRecords& records, const ICameraDrag& camera,
                                     const RestorationPivotSpacingDatabase& spacing,
                                     ICoroutineRunner& runner);

  void Initialize();
  // Looks at all markers made so far, shown or not.
  BaseWorldUIView* GetClosestActiveMarkerFromPoint(const Vec3& point) const;  // null: there is none

 private:
  struct Marker {
    Ref<ActContainerView> act;
    Ref<BaseWorldUIView> view;
  };

  void Leave();
  void HandleSelectionToggle(bool isOn);
  Routine ShowAtEndOfFrame();
  void AddMarkersOfCompletedActs();
  void AddMarker(ActContainerView& act);
  void DetectIntersections();
  void Rescale();
  void SetChooserOpen(bool isOpen);
  void Select(const ActContainerView& act);

  RestorationSelectionUIModel& model_;
  RestorationCustomizationController& chooser_;
  const MapView& map_;
  const IBoardModel& board_;
  const IActRecords& records_;
  const ICameraDrag& camera_;
  const RestorationPivotSpacingDatabase& spacing_;
  std::vector<Marker> markers_;
  // Holds the pending ShowAtEndOfFrame, so that it can be stopped.
  UniqueCoroutine showing_;
  // Declared last and so destroyed first: the callbacks subscribed here use this object and its
  // other members.
  Subscriptions subscriptions_;
};
