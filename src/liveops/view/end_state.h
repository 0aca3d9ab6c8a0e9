/*
 * Declares the last state of an event's window: a view with texts, an ornament and one button, and
 * the controller that fills it. The controller names its view by type and is then handed one
 * through SetupView.
 */
#pragma once

#include "liveops/view/state.h"

class LiveOpsEndUIState : public BaseLiveOpsUIState {
 public:
  using BaseLiveOpsUIState::BaseLiveOpsUIState;

  Part<ColoredButtonUI> genericButton{*this, "genericButton"};
  Part<Image> ornament{*this, "ornament"};
  Part<Text> statusText{*this, "statusText"};
  Part<Text> acknowledgementText{*this, "acknowledgementText"};
};

// The event is over. Once the player has seen it, it leaves the game.
class LiveOpsEndUIController : public BaseLiveOpsStateUIController {
 public:
  LiveOpsEndUIController(LiveOpsModel& event, const ILocalizationProvider& texts)
      : event_(event), texts_(texts) {}

  // Has to match the cast in SetupView, which relies on getting this type.
  std::type_index GetViewType() const override { return typeid(LiveOpsEndUIState); }
  void SetupView(const LiveOpsVisualsDatabaseEntry& look, BaseLiveOpsUIState* view) override;
  void SyncView() override;
  void HandleClose() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  // Not const, because closing this state terminates the event.
  LiveOpsModel& event_;
  const ILocalizationProvider& texts_;
  // Empty until SetupView.
  Ref<LiveOpsEndUIState> view_;
  Subscription taps_;
};
