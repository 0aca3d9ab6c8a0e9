/*
 * Declares one cell of the board: a ground, a selection mark and a movable piece. The cell knows
 * no rules of the game; it raises OnTouched and OnDropped and leaves it to the listener to change
 * items through SetItem. Its touch methods share piece_ and flight_.
 */
#pragma once

#include <string>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/touch.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"

// One place of the demo board. Its item can be dragged away.
class DemoCell : public View, public Touchable {
 public:
  using View::View;

  void SetGround(bool isDark, bool isWebbed);
  void SetItem(std::string_view sprite);  // empty: none
  // The sprite's name doubles as the item's identity, so equal names mean equal items.
  const std::string& Item() const { return item_->Sprite(); }
  void SetSelected(bool isSelected) { selected_->SetActive(isSelected); }
  void PlayMerge() { clips_->Play("merged"); }

  Event<> OnTouched;
  Event<Vec2> OnDropped;  // where on the screen; what nobody takes flies home

  bool OnPress(const Touch& touch) override;
  bool OnDragBegin(const Touch& touch) override;
  void OnDrag(const Touch& touch) override;
  void OnDragEnd(const Touch& touch) override;
  // Without this, a cell disabled in the middle of a drag could keep its piece out of place and on
  // the upper layer.
  void OnDisabled() override { PutBack(); }

 private:
  static Routine FlyHome(Ref<DemoCell> self);
  void PutBack();

  Part<Object> light_{*this, "light"};
  Part<Object> dark_{*this, "dark"};
  Part<Object> webbed_{*this, "webbed"};
  Part<Object> piece_{*this, "piece"};
  Part<Image> item_{*this, "item"};
  Part<Object> selected_{*this, "selected"};
  Ref<ClipPlayer> clips_{GetObject().Get<ClipPlayer>()};
  RunHandle flight_;
};
