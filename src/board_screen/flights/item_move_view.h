#pragma once

#include <memory>

#include "board_screen/cells/board_entry_view.h"
#include "toolkit/view/object_pool.h"

class ItemMoveInstanceModel;
class PersistentUIView;

// An item in the air, drawn exactly as a cell draws it. It takes no touches.
class ItemMoveView : public PoolableObject {
 public:
  using PoolableObject::PoolableObject;

  BoardEntryView& Entry() const { return *entry_; }

  // Shows it wherever the flight is, from now on and at this scale times the flight's own.
  void Follow(std::shared_ptr<const ItemMoveInstanceModel> flight, float scale = 1);
  void ScaleOnTheWay(float arrivalScale, double seconds);

  void OnSpawn() override {}
  void OnDespawn() override;
  void LateUpdate() override;

 private:
  Part<BoardEntryView> entry_{*this, "entry"};
  std::shared_ptr<const ItemMoveInstanceModel> flight_;
  float scale_ = 1;
  float arrivalScale_ = 1;
  double scalingSince_ = 0;
  double scalingSeconds_ = 0;
};

// A flying view that goes back to its pool when it is dropped.
struct ReturnToPool {
  Ref<ItemMoveView> view;  // the screen may end first
  void operator()(ItemMoveView*) const {
    if (view) view->Despawn();
  }
};
using FlyingView = std::unique_ptr<ItemMoveView, ReturnToPool>;

// All flying views of a map.
class ItemMoveViewPool {
 public:
  explicit ItemMoveViewPool(const PersistentUIView& ui);
  ~ItemMoveViewPool();

  FlyingView Take();  // empty and hidden
  int ShownCount() const;

 private:
  Ref<Object> container_;
  ObjectPool pool_;
};
