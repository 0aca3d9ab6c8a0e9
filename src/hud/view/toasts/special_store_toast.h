/*
 * Declares the toast view, which plays its show and hide clips, and the controller that drives it
 * from model events. The controller turns an item id into a sprite through the database and runs
 * the timed hide as a coroutine.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "toolkit/lazy.h"

class BoardItemDatabase;
struct SpecialStoreToastUIModel;

// The picture of one thing, over whatever is open.
class SpecialStoreToastUIView : public View {
 public:
  using View::View;

  void Show(std::string_view sprite);
  // The result can be awaited: HideLater reports to the model only after it.
  Ending Hide() { return animation_->Play("Hide"); }

 private:
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  Part<Image> toastIcon_{*this, "toastIcon"};
  Part<Image> toastShadowIcon_{*this, "toastShadowIcon"};
};

class SpecialStoreToastUIController {
 public:
  SpecialStoreToastUIController(const SpecialStoreToastUIModel& model,
                                const ILazy<Ref<SpecialStoreToastUIView>>& view,
                                const BoardItemDatabase& pictures, ICoroutineRunner& runner)
      : model_(model), view_(view), pictures_(pictures), show_(runner) {}

  void Initialize();

 private:
  void HandleToastCalled(int itemId);
  // Static and with its own Ref to the view, so that it touches no member of the controller after
  // the wait.
  static Routine HideLater(Ref<SpecialStoreToastUIView> view,
                           const SpecialStoreToastUIModel& model);

  const SpecialStoreToastUIModel& model_;
  const ILazy<Ref<SpecialStoreToastUIView>>& view_;
  const BoardItemDatabase& pictures_;
  UniqueCoroutine show_;
  Subscription toasts_;
};
