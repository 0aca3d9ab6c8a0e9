/*
 * Declares the toast for items paid by orders and the controller that shows it. Initialize
 * subscribes to the rewards; each one fills the view, places it and starts the wait that ends in
 * Hide.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "toolkit/lazy.h"

class BoardItemDatabase;
struct LiveOpsItemToastListener;

// A thing and its amount, beside the order that has paid it.
class LiveOpsBoardEventItemToastUIView : public View {
 public:
  using View::View;

  void Show(std::string_view sprite, int amount);
  // Plays the clip only; the object is not made inactive here.
  void Hide() { animation_->Play("Hide"); }

 private:
  Ref<ClipPlayer> animation_ = GetObject().Get<ClipPlayer>();
  Part<Image> toastIcon_{*this, "toastIcon"};
  Part<Text> amountText_{*this, "amountText"};
};

class LiveOpsBoardEventItemToastUIController {
 public:
  LiveOpsBoardEventItemToastUIController(const ILazy<Ref<LiveOpsBoardEventItemToastUIView>>& view,
                                         const LiveOpsItemToastListener& orders,
                                         const BoardItemDatabase& pictures,
                                         ICoroutineRunner& runner)
      : view_(view), orders_(orders), pictures_(pictures), show_(runner) {}

  void Initialize();

 private:
  // Static, with the view passed by value, so the waiting routine uses nothing of the controller.
  static Routine HideLater(Ref<LiveOpsBoardEventItemToastUIView> view);

  // Asked for its value only when a reward comes, not in Initialize.
  const ILazy<Ref<LiveOpsBoardEventItemToastUIView>>& view_;
  const LiveOpsItemToastListener& orders_;
  const BoardItemDatabase& pictures_;
  UniqueCoroutine show_;
  Subscription rewards_;
};
