#pragma once

#include <string>

#include "toolkit/view/canvas_sorting_order.h"
#include "ui/canvas_id.h"

// The order of the game's layers; one for the whole program.
class CanvasSortingOrderSettings : public BaseCanvasSortingOrderSettings<CanvasId> {
 public:
  using BaseCanvasSortingOrderSettings::BaseCanvasSortingOrderSettings;

 protected:
  std::string NameOf(CanvasId canvasId) const override { return std::string(::NameOf(canvasId)); }
};

// Keeps its object in a layer: canvas="FullscreenUI". With lift="1" to "99" it stands above the
// rest of that layer, and still below the next; with lift="-1" just below the layer.
class CanvasSortingOrder : public BaseCanvasSortingOrder<::CanvasId, CanvasSortingOrderSettings> {
 public:
  using BaseCanvasSortingOrder::BaseCanvasSortingOrder;

  void Read(const Attributes& attributes) override;
};

// The same from code, for any object.
void SetCanvas(Object& object, CanvasId canvasId, int lift = 0);
