/*
 * Draws coloured frames over the map while a switch of the debug panel is on. The constructor
 * registers the switch, and SetShown removes the old guides and builds a new set under one parent,
 * so that they can be destroyed together. AddGuide puts each frame on the ground, and GuideFrame
 * paints it. Places and sizes are taken once, when the switch is turned on, and do not follow
 * later changes.
 */
#include "devtools/map_guides/map_guides.h"

#include <utility>

#include "camera/camera_bounds.h"
#include "map/view/acts/act_container_view.h"
#include "map/view/map_view.h"
#include "platform/engine/drawing/painter.h"
#include "platform/engine/scene/camera.h"
#include "platform/engine/scene/stage.h"

namespace {

constexpr Color kBoundsColor = {1, 0.1f, 0.1f, 1};
constexpr Color kSightColor = {1, 1, 1, 0.7f};
constexpr Color kSpotColor = {0.1f, 0.3f, 1, 1};
constexpr Color kPivotColor = {1, 0, 1, 1};
constexpr Vec2 kDotSize = {18, 18};

// The edges of its object.
class GuideFrame : public Component {
 public:
  GuideFrame(Object& object, Color color) : Component(object), color_(color) {}

  void Draw(Painter& painter, const Shown& shown) override {
    constexpr float kLine = 4;
    const auto [width, height] = shown.size;
    // Four filled strips lie inside the object's size. On a dot of 18 by 18 they leave an opening
    // of 10 by 10.
    for (const Rect& edge : {Rect{0, 0, width, kLine}, Rect{0, height - kLine, width, kLine},
                             Rect{0, 0, kLine, height}, Rect{width - kLine, 0, kLine, height}}) {
      painter.Fill(edge, shown.pose, color_);
    }
  }

 private:
  Color color_;
};

void AddGuide(Object& guides, const Vec3& place, Vec2 size, Color color) {
  Object& frame = guides.AddChild("guide");
  frame.size = size;
  SetGroundPlace(frame, place);
  frame.Add<GuideFrame>(color);
}

void AddPivots(Object& guides, const ActContainerView& act) {
  AddGuide(guides, GroundPlace(act.QuestIndicatorPivot()), kDotSize, kPivotColor);
  // An act without a restoration has no second pivot. Where there is one, its frame is 36 wide
  // against 18, which tells it from the quest pivot of the same colour.
  const Object* looks =
      act.HasRestoration() ? act.RestorationView()->CustomizationIndicatorPivot() : nullptr;
  if (looks) AddGuide(guides, GroundPlace(*looks), kDotSize * 2, kPivotColor);
}

}  // namespace

MapGuides::MapGuides(const MapView& map, CameraBoundsDatabaseSettings& bounds,
                     IDebugOptionRegistry& panel)
    : map_(map), bounds_(bounds) {
  DebugOptions options("Map");
  options.AddValue<bool>(
      "Pivots, stages and bounds", [this] { return static_cast<bool>(guides_); },
      [this](bool isShown) { SetShown(isShown); });
  option_ = panel.Add(std::move(options));
}

void MapGuides::SetShown(bool isShown) {
  // The old set goes first in both cases, so showing the guides twice never doubles them. The
  // switch's getter relies on the reference reading as empty after this.
  if (guides_) guides_->Destroy();
  if (!isShown) return;
  Object& world = map_.World();
  guides_ = world.AddChild("guides");
  guides_->SetLayer(map_.QuestMarkers().Layer());

  const CameraBounds& bounds = bounds_.GetCameraBounds(CameraBoundsId::Default).SafeArea();
  // The ground lies along x and z, so the depth of the bounds becomes the height of the frame.
  AddGuide(*guides_, bounds.Center(), Vec2{bounds.Size().x, bounds.Size().z} * kPixelsPerUnit,
           kBoundsColor);
  for (const ActCameraView* camera : world.Collect<ActCameraView>()) {
    // The zoom is half the height that the camera sees: a zoom of 5 gives 10 units. The width
    // follows the shape of the screen, so for a screen of 1000 by 2000 a height of 500 gives a
    // frame of 250 by 500.
    const float height = 2 * camera->CameraZoom() * kPixelsPerUnit;
    AddGuide(*guides_, camera->Position(), kScreenSize * (height / kScreenSize.y), kSightColor);
  }
  for (const ActStageSpotView* spot : world.Collect<ActStageSpotView>()) {
    AddGuide(*guides_, GroundPlace(spot->GetObject()), kDotSize, kSpotColor);
  }
  for (const ActContainerView* act : map_.Acts(ActType::QuestAct)) AddPivots(*guides_, *act);
}
