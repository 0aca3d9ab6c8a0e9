/*
 * Declares a balloon that lists what a chest may hold, and the controller that opens and closes
 * it. Showing takes the chest's settings and a position for the balloon's tip. Hiding is split in
 * two: a guarded attempt that the opening touch must not trigger, and the hiding itself. The
 * controller reaches the view and the models through references, so it relies on them to outlive
 * it.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "ui/ui_hold.h"

class IBoardModel;
class ICloseableUIManager;
class Input;
class InputModel;
class OrderChestRewardInfoModel;
class OrderManagerView;
class RewardSprites;
struct OrderChestRewardSettings;

class LiveOpsChestRushInfoSlotUIView : public View {
 public:
  using View::View;

  void SetIcon(std::string_view sprite) { icon_->SetSprite(sprite); }
  void SetAmountText(std::string_view text) { amountText_->SetText(text); }

 private:
  Part<Image> icon_{*this, "icon"};
  Part<Text> amountText_{*this, "amountText"};
};

// A balloon below a chest, with what may be in it.
class OrderChestRushInfoUIView : public View {
 public:
  using View::View;

  // The scene decides how many slots there are: this counts the children of the slots object, and
  // no constant here has to match it.
  int SlotsCount() const { return static_cast<int>(slots_->Children().size()); }
  void SetPosition(Vec2 position);  // of its tip, on the screen
  void SetSlotsActive(int count);
  LiveOpsChestRushInfoSlotUIView& Slot(int index) const;

  void LateUpdate() override;

 private:
  Part<Object> slots_{*this, "slots"};
};

// Shows it until the player does something else.
class OrderChestRushInfoUIController {
 public:
  // Only stores what it is given and subscribes to nothing, so the balloon reacts to no event
  // until Initialize has run.
  OrderChestRushInfoUIController(const OrderChestRewardInfoModel& model, const InputModel& input,
                                 const Input& keys, ICloseableUIManager& screens,
                                 const IBoardModel& board, OrderChestRushInfoUIView& view,
                                 const OrderManagerView& orderBar, const RewardSprites& pictures,
                                 ICoroutineRunner& runner)
      : model_(model),
        input_(input),
        keys_(keys),
        screens_(screens),
        board_(board),
        view_(&view),
        orderBar_(orderBar),
        pictures_(pictures),
        interval_(runner) {}

  void Initialize();

 private:
  void Show(const OrderChestRewardSettings& chest, Vec2 position);
  void TryHide();  // not by the touch that has opened it
  void Hide();
  // Static and without parameters, so the waiting routine holds no pointer to the controller.
  static Routine WaitInterval();

  const OrderChestRewardInfoModel& model_;
  const InputModel& input_;
  const Input& keys_;
  ICloseableUIManager& screens_;
  const IBoardModel& board_;
  Ref<OrderChestRushInfoUIView> view_;
  const OrderManagerView& orderBar_;
  const RewardSprites& pictures_;
  UniqueCoroutine interval_;
  UIHold backKey_;  // while it is shown, so that the board stays open
  Subscriptions subscriptions_;
};
