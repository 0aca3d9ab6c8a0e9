#pragma once

#include <string>

#include "base/event.h"
#include "platform/engine/input/button.h"
#include "toolkit/lazy.h"
#include "ui/priority_trigger.h"
#include "ui/view/popup_ui.h"

class IPriorityTriggerManager;
class IQuestProgress;

// The game in three pictures. A tap anywhere closes it.
class HowToPlayScreenUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "how-to-play-screen"; }
  void OnCreated() override;

 private:
  Part<Button> raycastBlocker_{*this, "closeHowToPlay"};
};

// Shows it after quest 0, on maps that have one.
class HowToPlayScreenUIController {
 public:
  HowToPlayScreenUIController(const ILazy<Ref<HowToPlayScreenUIView>>& view,
                              const IQuestProgress& quests, IPriorityTriggerManager& queue)
      : view_(view), quests_(quests), queue_(queue) {}

  void Initialize();

 private:
  void Show(PriorityTurn turn);

  const ILazy<Ref<HowToPlayScreenUIView>>& view_;
  const IQuestProgress& quests_;
  IPriorityTriggerManager& queue_;
  PriorityTrigger trigger_{PriorityTriggerType::HowToPlay};
  PriorityTurn turn_;
  Subscription closing_;
  Subscriptions subscriptions_;
};
