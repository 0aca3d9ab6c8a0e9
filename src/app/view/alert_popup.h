#pragma once

#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"
#include "ui/popup_manager.h"

class Scenes;
class Stage;
class Templates;

// Says something that the player must know. Its button closes it.
class AlertPopup : public View {
 public:
  using View::View;

  void Setup(const std::string& title, const std::string& body, std::function<void()> onConfirm,
             const std::string& confirmText);

  void OnCreated() override;

 private:
  void Confirm();

  Part<Text> title_{*this, "title"};
  Part<Text> body_{*this, "body"};
  Part<Button> confirmButton_{*this, "confirmButton"};
  Part<Text> confirmText_{*this, "confirmText"};
  std::function<void()> onConfirm_;
};

// Its popups are above everything else, and there whether a game is running or not.
class PopupManager : public IPopupManager {
 public:
  PopupManager(Stage& stage, Scenes& scenes, Templates& templates)
      : stage_(stage), scenes_(scenes), templates_(templates) {}

  void DisplayAlert(const std::string& title, const std::string& description,
                    std::function<void()> onConfirm, const std::string& confirm,
                    int sortingOrder) override;

 private:
  Stage& stage_;
  Scenes& scenes_;
  Templates& templates_;
};
