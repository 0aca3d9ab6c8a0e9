#pragma once

#include <typeindex>
#include <vector>

#include "base/event.h"
#include "liveops/live_op.h"
#include "platform/engine/input/button.h"
#include "platform/engine/text/text.h"
#include "toolkit/localized_text.h"
#include "toolkit/view/view_registration.h"
#include "ui/view/widgets/colored_button_ui.h"

class LiveOpsModel;
class TimeFormatter;
struct LiveOpsVisualsDatabaseEntry;

// An event's window shows one state at a time: preview, start, the kind's own while it is played,
// and end. Each has a view, which lies in the window's template or is put there by the kind, and a
// controller.
class BaseLiveOpsUIState : public View {
 public:
  using View::View;
};

class BaseLiveOpsStateUIController : public Referable {
 public:
  virtual ~BaseLiveOpsStateUIController() = default;

  virtual std::type_index GetViewType() const = 0;  // the exact type of its view
  // Once, when the window is made. `view` is null for what the kind has made itself.
  virtual void SetupView(const LiveOpsVisualsDatabaseEntry& look, BaseLiveOpsUIState* view) {}
  virtual void SyncView() {}  // shows how things stand

  // The window turns to this state, or leaves it.
  void EnableState();
  void DisableState();
  // The window opens or closes with it.
  void Enable();
  void Disable();
  virtual void HandleOpenAnimationFinished() {}
  virtual void HandleClose() {}  // the window was closed

  bool CanCloseUI() const { return canCloseUI_; }
  // Whether it has asked to close since the last call, also when nobody listened: some do so while
  // they are being enabled.
  bool TakeCloseRequest() { return std::exchange(isCloseRequested_, false); }

  Event<> OnClose;
  Event<> OnCanCloseUIChanged;

 protected:
  virtual void OnEnable() = 0;   // listen to view and event
  virtual void OnDisable() = 0;  // no more
  virtual void OnEnableState() {}
  virtual void OnDisableState() {}

  void SetCanCloseUI(bool canClose);
  void RaiseOnClose();  // asks the window to close

 private:
  bool canCloseUI_ = true;
  bool isEnabled_ = false;
  bool isCloseRequested_ = false;
};

// The state of a kind while it is played: a row of view/kinds.cpp names it.
class LiveOpsInteractionController : public BaseLiveOpsStateUIController {
 public:
  virtual void SetViewParent(Object& parent) = 0;  // makes its view there, before SetupView
};

// With a view from the template of that name. The view's type says which:
//   static constexpr char kTemplate[] = "LiveOpsMergeEventInteractionUIState";
template <class TView>
class LiveOpsInteractionControllerWith : public LiveOpsInteractionController {
 public:
  std::type_index GetViewType() const override { return typeid(TView); }
  void SetViewParent(Object& parent) override {
    view_ = ResourceInstantiate<TView>(TView::kTemplate, parent);
  }

 protected:
  Ref<TView> view_;
};

class LiveOpsStartUIState : public BaseLiveOpsUIState {
 public:
  using BaseLiveOpsUIState::BaseLiveOpsUIState;

  Part<ColoredButtonUI> acceptButton{*this, "acceptButton"};
  Part<Text> statusText{*this, "statusText"};
  Part<Text> timerText{*this, "timerText"};
};

// Asks the player to join; closing the window joins too. A kind with a clock of its own extends it.
class LiveOpsStartUIController : public BaseLiveOpsStateUIController {
 public:
  LiveOpsStartUIController(LiveOpsModel& event, const ILocalizationProvider& texts,
                           const TimeFormatter& times);

  std::type_index GetViewType() const override { return typeid(LiveOpsStartUIState); }
  void SetupView(const LiveOpsVisualsDatabaseEntry& look, BaseLiveOpsUIState* view) override;
  void SyncView() override;
  void HandleClose() override;

 protected:
  virtual TimeSpan TimeToEnd() const;  // may be below zero

  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<LiveOpsModel> event_;
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  Ref<LiveOpsStartUIState> view_;
  Subscriptions listeners_;
};

// The balloon beside what was tapped, with the rewards that it stands for. The next tap anywhere
// hides it. Each event has one; constructors ask for it by this type.
class ILiveOpsRewardContainer {
 public:
  virtual ~ILiveOpsRewardContainer() = default;

  virtual void Enable(const std::vector<GenericRewardSettings>& rewards, Object& pivot) = 0;
  virtual void Disable() = 0;
  virtual void Setup(Object& pivot) = 0;  // moves it there while it is shown
  virtual const std::vector<GenericRewardSettings>& CurrentRewards() const = 0;  // the last ones
};
