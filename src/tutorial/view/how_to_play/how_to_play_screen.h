#pragma once

#include <string>

#include "base/event.h"
#include "platform/engine/input/button.h"
#include "toolkit/lazy.h"
#include "ui/patient_trigger.h"
#include "ui/view/popup_ui.h"

class ICloseableUIManager;
class IPriorityTriggerManager;
class IQuestProgress;

// The game on one page, seen once. A tap anywhere closes it, but not one that was on its way when
// it came.
class HowToPlayScreenUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "how-to-play-screen"; }
  void OnCreated() override;
  void OnEnabled() override;

 private:
  double readableFrom_ = 0;
  Part<Button> raycastBlocker_{*this, "closeHowToPlay"};
};

// Shows it when the first quest is done and nothing else has the player.
class HowToPlayScreenUIController {
 public:
  HowToPlayScreenUIController(const ILazy<Ref<HowToPlayScreenUIView>>& view,
                              const IQuestProgress& quests, IPriorityTriggerManager& queue,
                              const ICloseableUIManager& screens)
      : view_(view), quests_(quests), trigger_(PriorityTriggerType::HowToPlay, queue, screens) {}

  void Initialize();

 private:
  const ILazy<Ref<HowToPlayScreenUIView>>& view_;
  const IQuestProgress& quests_;
  PatientTrigger trigger_;
  Subscriptions subscriptions_;
};
