/*
 * Puts objects into the game's canvas layers, by the attributes of a template or from code.
 */
#include "ui/view/canvas_sorting.h"

#include "base/error.h"
#include "platform/engine/scene/templates.h"

namespace {

CanvasId CanvasNamed(std::string_view name) {
  for (const EnumName& canvas : EnumNames<CanvasId>::all) {
    if (canvas.name == name) return static_cast<CanvasId>(canvas.value);
  }
  // A misspelt layer fails while the template is read.
  throw FormatError("there is no canvas " + std::string(name));
}

}  // namespace

void CanvasSortingOrder::Read(const Attributes& attributes) {
  // The cast cuts off a fraction: 1.9 becomes 1.
  SetCanvasId(CanvasNamed(attributes.Text("canvas")), static_cast<int>(attributes.Number("lift")));
}

void SetCanvas(Object& object, CanvasId canvasId, int lift) {
  // A component that is already there is reused, so a second call moves the object.
  auto* order = object.Get<CanvasSortingOrder>();
  (order ? *order : object.Add<CanvasSortingOrder>()).SetCanvasId(canvasId, lift);
}
