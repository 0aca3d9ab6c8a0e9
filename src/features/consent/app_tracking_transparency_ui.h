#pragma once

#include "platform/engine/text/text.h"
#include "toolkit/debug_options.h"
#include "toolkit/lazy.h"
#include "ui/view/popup_ui.h"

class IAppTrackingTransparencyModel;
class ILocalizationProvider;

// Explains why the system is about to ask whether advertisers may follow the player.
class AppTrackingTransparencyView : public AnimatedCloseableUI {
 public:
  using AnimatedCloseableUI::AnimatedCloseableUI;

  std::string UIId() const override { return "ios_att"; }
  void SetText(const std::string& text) { description_->SetText(text); }

  Event<> OnClick;

  void OnCreated() override;

 private:
  Part<Text> description_{*this, "description"};
  Part<Button> button_{*this, "button"};
};

// Shows it when the model asks, and as the ad network's form from the debug panel.
class AppTrackingTransparencyController {
 public:
  AppTrackingTransparencyController(IAppTrackingTransparencyModel& model,
                                    const ILazy<Ref<AppTrackingTransparencyView>>& view,
                                    const ILocalizationProvider& texts, IDebugOptionRegistry& panel)
      : model_(model), view_(view), texts_(texts), panel_(panel) {}

  void Initialize();
  void Enable();

 private:
  std::string FullText() const;

  IAppTrackingTransparencyModel& model_;
  const ILazy<Ref<AppTrackingTransparencyView>>& view_;
  const ILocalizationProvider& texts_;
  IDebugOptionRegistry& panel_;
  IDebugOptionRegistry::Hold form_;
  Subscription shows_;
  Subscription clicks_;
};
