/*
 * Holds the window of a board event and the controller that drives it. The view only passes values
 * to its parts and hands out the click of its button; the controller takes the texts and the time
 * from the model and writes them into the view. SetupView brings what depends on the visuals,
 * while OnEnable and OnDisable frame the time in which it listens.
 */
#pragma once

#include "liveops/kinds/board_event/board_event_interaction.h"
#include "liveops/view/kind_rows.h"
#include "platform/engine/drawing/image.h"

class LiveOpsBoardEventInteractionUIView : public BaseLiveOpsUIState {
 public:
  static constexpr char kTemplate[] = "LiveOps/LiveOpsBoardEventInteractionUIState";
  using BaseLiveOpsUIState::BaseLiveOpsUIState;

  void SetTimerText(std::string_view text) { timerText_->SetText(text); }
  void SetTitleText(std::string_view text) { titleText_->SetText(text); }
  void SetDescriptionText(std::string_view text) { descriptionText_->SetText(text); }
  void SetBackgroundIllustration(std::string_view sprite) {
    backgroundIllustration_->SetSprite(sprite);
  }
  const Event<>& OnConfirmButtonClick() const { return confirmButton_->OnClick; }

 private:
  // Parts are looked up by these names, so a part renamed in the template must be renamed here
  // too.
  Part<ColoredButtonUI> confirmButton_{*this, "confirmButton"};
  Part<Text> timerText_{*this, "timerText"};
  Part<Text> titleText_{*this, "titleText"};
  Part<Text> descriptionText_{*this, "descriptionText"};
  Part<Image> backgroundIllustration_{*this, "backgroundIllustration"};
};

// The event's window is only passed through: it is played on its board.
class LiveOpsBoardEventInteractionController
    : public LiveOpsInteractionControllerWith<LiveOpsBoardEventInteractionUIView> {
 public:
  LiveOpsBoardEventInteractionController(LiveOpsBoardEventInteractionModel& event,
                                         const ILocalizationProvider& texts,
                                         const TimeFormatter& times)
      : event_(event), texts_(texts), times_(times) {}

  void SetupView(const LiveOpsVisualsDatabaseEntry& look, BaseLiveOpsUIState* view) override;

 protected:
  void OnEnable() override;
  // Drops both listeners, so that enabling the window again does not double them.
  void OnDisable() override { listeners_.Cancel(); }

 private:
  void ShowTime();

  LiveOpsBoardEventInteractionModel& event_;
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  Subscriptions listeners_;
};
