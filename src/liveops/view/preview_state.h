/*
 * Declares the state that an event's window shows before the event begins: its view and the
 * controller that drives it. GetViewType names the exact view class that SetupView is meant for.
 * The base calls OnEnable and OnDisable strictly in turn, so what the one subscribes the other can
 * end.
 */
#pragma once

#include "liveops/view/state.h"

class LiveOpsPreviewUIState : public BaseLiveOpsUIState {
 public:
  using BaseLiveOpsUIState::BaseLiveOpsUIState;

  Part<ColoredButtonUI> genericButton{*this, "genericButton"};
  Part<Text> statusText{*this, "statusText"};
  Part<Text> timerText{*this, "timerText"};
};

// Before an event begins: what is coming, and when.
class LiveOpsPreviewUIController : public BaseLiveOpsStateUIController {
 public:
  LiveOpsPreviewUIController(const LiveOpsModel& event, const ILocalizationProvider& texts,
                             const TimeFormatter& times)
      : event_(event), texts_(texts), times_(times) {}

  std::type_index GetViewType() const override { return typeid(LiveOpsPreviewUIState); }
  void SetupView(const LiveOpsVisualsDatabaseEntry& look, BaseLiveOpsUIState* view) override;
  void SyncView() override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  // Held by reference, as are the texts and the formatter, so all three must outlive this
  // controller.
  const LiveOpsModel& event_;
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  Ref<LiveOpsPreviewUIState> view_;
  Subscriptions listeners_;
};
