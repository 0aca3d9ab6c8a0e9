/*
 * Declares the card for one saved game, the popup that shows two such cards, and the popup that
 * asks for confirmation. The cards only display what they are given and report taps; the owner of
 * the popups fills them and decides what a tap means. The confirmation needs its Setup before it
 * is opened, since its callbacks come only from there.
 */
#pragma once

#include <string>

#include "base/date_time.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/text/text.h"
#include "ui/view/popup_ui.h"
#include "ui/view/widgets/colored_button_ui.h"

// One of two games, as a parcel: <CloudSaveInfoUIView icon="cloud" label="Main/cloud_save_there"/>.
class CloudSaveInfoUIView : public View {
 public:
  using View::View;

  const Event<>& OnClick() const { return button_->OnClick; }
  void SetDate(const DateTime& local, std::string_view languageCode);
  void SetCurrencyText(std::string_view amount) { currency_->SetText(amount); }
  void SetGemsText(std::string_view amount) { gems_->SetText(amount); }
  void SetLevelText(std::string_view level) { level_->SetText(level); }
  void SetDayText(std::string_view day) { day_->SetText(day); }
  // Switches this card's mark alone; the owner has to clear the other one.
  void SetChosen(bool isChosen) { chosen_->SetActive(isChosen); }

  void Read(const Attributes& attributes) override;
  void OnCreated() override;

 private:
  Part<Button> button_{*this, "button"};
  Part<Object> chosen_{*this, "chosen"};
  Part<Image> icon_{*this, "icon"};
  Part<Text> heading_{*this, "heading"};
  Part<Text> date_{*this, "date"};
  Part<Text> time_{*this, "time"};
  Part<Text> currency_{*this, "currency"};
  Part<Text> gems_{*this, "gems"};
  Part<Text> level_{*this, "level"};
  Part<Text> day_{*this, "day"};
  // Held from Read to OnCreated, which hands the sprite name to the icon and looks the label up as
  // a translation key.
  std::string sprite_;
  std::string label_;  // a term
};

// Two games of one player: he has to choose.
class CloudSavePopupUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;
  std::string UIId() const override { return "cloud_save"; }
  bool CloseEverythingOnTop() const override { return false; }

  Part<CloudSaveInfoUIView> cloudSaveInfo{*this, "cloudSaveInfo"};
  Part<CloudSaveInfoUIView> localSaveInfo{*this, "localSaveInfo"};
};

// Asks once more before a game gives way.
class CloudSaveConfirmationPopupUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;
  std::string UIId() const override { return "cloud_save_confirmation"; }

  void Setup(std::string_view description, std::function<void()> confirm,
             std::function<void()> cancel);
  void OnCreated() override;

 private:
  // Takes its own copy and touches no member, so the callback may replace confirm_ and cancel_
  // through Setup or destroy the popup while it runs.
  static void Answer(std::function<void()> answer) { answer(); }

  Part<Text> descriptionText_{*this, "descriptionText"};
  Part<ColoredButtonUI> confirmButton_{*this, "confirmButton"};
  Part<ColoredButtonUI> cancelButton_{*this, "cancelButton"};
  std::function<void()> confirm_;
  std::function<void()> cancel_;
};
