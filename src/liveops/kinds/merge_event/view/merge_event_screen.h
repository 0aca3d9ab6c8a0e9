/*
 * Shows a merge event's ladder in a window and lets the rewards it pays fly. The controller works
 * out what to show and hands the view plain texts, sprites and numbers, which the setters pass on
 * to parts found by name. A click on the info button goes the other way, as an event that carries
 * an item id. The controller holds two sets of subscriptions that end at different times, because
 * payments matter even while the window is closed.
 */
#pragma once

#include "liveops/kinds/merge_event/merge_event_interaction.h"
#include "liveops/view/kind_rows.h"
#include "ui/view/widgets/continuous_fill_bar_tween.h"
#include "ui/view/widgets/fill_bars.h"

class CollectAnnouncer;
class ItemProgressionModel;
class LiveOpsRewardPictures;
class PersistentUIView;
class SideNotificationController;

// The ladder of the event: the running step with its reward, and the last reward of all.
class LiveOpsMergeEventInteractionUIView : public BaseLiveOpsUIState {
 public:
  static constexpr char kTemplate[] = "LiveOps/LiveOpsMergeEventInteractionUIState";
  using BaseLiveOpsUIState::BaseLiveOpsUIState;

  void SetTitle(std::string_view text) { titleText_->SetText(text); }
  void SetTimer(std::string_view text) { timerText_->SetText(text); }
  void SetBackground(std::string_view sprite) { background_->SetSprite(sprite); }
  void SetProgressBarIcon(std::string_view sprite) { progressBarIcon_->SetSprite(sprite); }
  void SetHowToEarnIcon(std::string_view sprite) { howToEarnIcon_->SetSprite(sprite); }
  void SetHowToEarnText(std::string_view text) { howToEarnText_->SetText(text); }
  void SetupCurrentProgress(std::string_view text, float ratio);         // glides there
  void SetupNextReward(std::string_view icon, std::string_view amount);  // no icon: none is left
  void SetupFinalRewardIcon(std::string_view sprite) { finalRewardIcon_->SetSprite(sprite); }
  void SetFinalRewardInfoButtonActive(bool isActive, int itemId);

  Event<int> OnFinalRewardInfoClick;  // the item

  void OnCreated() override;

 private:
  Part<Text> titleText_{*this, "titleText"};
  Part<Text> timerText_{*this, "timerText"};
  Part<Text> progressText_{*this, "progressText"};
  Part<FillBar> progressSlider_{*this, "progressSlider"};
  Part<FillBarTween> glide_{*this, "glide"};
  // Looked up inside the slider rather than in the view itself. Members are built in the order
  // they are declared, so progressSlider_ has to stay above this one.
  Part<Image> progressBarIcon_{*progressSlider_, "progressBarIcon"};
  Part<Object> nextReward_{*this, "nextReward"};
  Part<Image> nextRewardIcon_{*this, "nextRewardIcon"};
  Part<Text> nextRewardAmount_{*this, "nextRewardAmount"};
  Part<Image> finalRewardIcon_{*this, "finalRewardIcon"};
  Part<Button> finalRewardInfoButton_{*this, "finalRewardInfoButton"};
  Part<Image> howToEarnIcon_{*this, "howToEarnIcon"};
  Part<Text> howToEarnText_{*this, "howToEarnText"};
  Part<Image> background_{*this, "background"};
  // The view keeps the id itself, since OnFinalRewardInfoClick has to carry one. Zero until one is
  // set.
  int itemId_ = 0;
};

// Also lets the rewards fly that the event pays, whether its window is open or not.
class LiveOpsMergeEventInteractionController
    : public LiveOpsInteractionControllerWith<LiveOpsMergeEventInteractionUIView> {
 public:
  LiveOpsMergeEventInteractionController(
      LiveOpsMergeEventInteractionModel& event, const LiveOpsBadgeControllers& badges,
      const LiveOpsVisualsDatabase& looks, const LiveOpsRewardPictures& pictures,
      ItemProgressionModel& itemPage, CollectAnnouncer& announcer,
      const SideNotificationController& sideCards, const PersistentUIView& ui,
      const ILocalizationProvider& texts, const TimeFormatter& times, ICoroutineRunner& runner);

  void SetupView(const LiveOpsVisualsDatabaseEntry& look, BaseLiveOpsUIState* view) override;
  void SyncView() override;

 protected:
  void OnEnable() override;
  // Leaves payments_ alone on purpose: rewards are also paid while the window is closed.
  void OnDisable() override { listeners_.Cancel(); }

 private:
  // Where rewards fly from, and who lets them. All of it lives as long as the map.
  struct Flights {
    CollectAnnouncer& announcer;
    const SideNotificationController& sideCards;
    // A Ref, unlike the two references above, can be tested for being empty before it is used.
    Ref<Object> center;
  };

  void ShowTime();
  void ShowFinalReward();
  // Static, with its arguments taken by value, so a flight under way needs nothing from the
  // controller that began it.
  static Routine LetFly(Flights flights, Ref<Object> badge, LiveOpsRewards rewards);

  LiveOpsMergeEventInteractionModel& event_;
  const LiveOpsVisualsDatabase& looks_;
  const LiveOpsRewardPictures& pictures_;
  ItemProgressionModel& itemPage_;
  const ILocalizationProvider& texts_;
  const TimeFormatter& times_;
  Subscriptions listeners_;
  // Kept out of listeners_, which OnDisable empties.
  Subscription payments_;
};
