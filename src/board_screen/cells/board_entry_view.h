#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

#include "board_screen/cells/cell_effect.h"
#include "platform/engine/input/touch.h"
#include "platform/engine/motion/ending.h"
#include "platform/engine/scene/view.h"

class CellEffectView;
class ClipPlayer;
class Image;
class Panel;

// One cell as it is seen: ground, item and effects. A flying item is such a cell without a ground.
class BoardEntryView : public View, public Touchable {
 public:
  static constexpr std::string_view kMergeHelperAnimation = "MergeHelperAnimation";
  static constexpr std::string_view kShowAnimation = "EntryShowAnimation";
  static constexpr std::string_view kHideAnimation = "EntryHideAnimation";
  static constexpr std::string_view kBounceHideAnimation = "EntryBounceHideAnimation";
  static constexpr std::string_view kMergeShowAnimation = "EntryMergeShowAnimation";
  static constexpr std::string_view kMergeSourceShowAnimation = "EntryMergeSourceShowAnimation";
  static constexpr std::string_view kMergeHideAnimation = "EntryMergeHideAnimation";
  static constexpr std::string_view kBounceAnimation = "EntryBounceAnimation";
  static constexpr std::string_view kSingleBounceAnimation = "EntrySingleBounceAnimation";
  static constexpr std::string_view kSourceDropAnimation = "EntrySourceDropAnimation";
  static constexpr std::string_view kItemGenerationAnimation = "EntryItemGenerationAnimation";
  static constexpr std::string_view kLiftAnimation = "EntryLiftAnimation";
  static constexpr std::string_view kLandAnimation = "EntryLandAnimation";
  static constexpr std::string_view kSourceAccelerated = "SourceAcceleratedAnimation";
  static constexpr std::string_view kSourceRecharge = "SourceGeneratorRecharge";
  static constexpr std::string_view kChestReady = "ChestReadyEffectAnimation";

  static constexpr int kLayerCount = 6;  // that a cell takes up, from its base layer on

  explicit BoardEntryView(Object& object);

  // Its place on the board.
  void Place(Vec2Int position);
  Vec2Int BoardPosition() const { return position_; }  // x is the row, y the column
  Vec2 ScreenPosition() const { return GetObject().WorldCenter(); }
  void SetGround(std::string_view skin);
  void SetBaseLayer(int layer);

  // The item.
  void SetItemVisual(std::string_view sprite);  // clips go on
  void ClearItemVisual() { SetItemVisual({}); }
  const std::string& ItemSprite() const;  // empty: none is shown
  Object& ItemContainer() const;
  void UpdateItemSize(Vec2 size);
  void ResetItemSize() { UpdateItemSize(initialItemSize_); }

  // Clips, one at a time; each starts from the pose of rest.
  Ending Play(std::string_view clip);
  bool IsPlaying(std::string_view clip) const;
  void Reset();
  void PlayMergeHelperAnimation(double time);              // only on an item that rests
  void SetSourceAccelerated(bool isAccelerated);           // its clip plays whenever no other does
  Routine PlayAttractionMotionFromTo(Vec2 from, Vec2 to);  // places on the screen
  const Event<std::string>& OnMarker() const;

  // Effects belong to the cell, which makes each hidden at its first use.
  CellEffectView& Effect(CellEffect effect);
  void ShowEffect(CellEffect effect, bool isShown);  // hiding makes none
  bool IsEffectShown(CellEffect effect) const;
  Object& Pivot(CellPivot pivot);

  // Fingers.
  bool IsInteractable() const { return isInteractable_; }
  void SetInteractable(bool isInteractable) { isInteractable_ = isInteractable; }
  void SetRaycastPaddingMultiplier(float multiplier);  // below -1 it is larger for fingers
  void ResetRaycastPadding() { touchPadding_ = 0; }
  void SetCosts(bool costs) { costs_ = costs; }  // a tap uses the item up, and asks nothing
  bool Costs() const override { return costs_; }
  float TouchPadding() const override { return touchPadding_; }
  bool IsTouchableAt(Vec2 at) const override { return isInteractable_; }

  void OnCreated() override;

 private:
  static Routine Lean(Ref<BoardEntryView> self, Vec2 offset);
  void ResetPose();
  void PlayAccelerated();

  Part<Panel> ground_{*this, "ground"};
  Part<Object> underlay_{*this, "underlay"};
  Part<Object> body_{*this, "body"};
  Part<Object> shadow_{*this, "shadow"};
  Part<Image> item_{*this, "item"};
  Part<Object> overlay_{*this, "overlay"};
  Part<Object> lights_{*this, "lights"};
  Part<Object> flashes_{*this, "flashes"};
  Ref<ClipPlayer> clips_;
  std::array<Ref<CellEffectView>, kCellEffectCount> effects_;

  Vec2Int position_;
  Vec2 initialItemSize_;
  float touchPadding_ = 0;
  bool isInteractable_ = true;
  bool costs_ = false;
  bool isAccelerated_ = false;
  bool isLeaning_ = false;
  Subscription clipEnd_;
};
