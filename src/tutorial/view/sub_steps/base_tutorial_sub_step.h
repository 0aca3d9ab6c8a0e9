#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "board/cells/board_entry_model.h"
#include "config/settings.h"
#include "platform/engine/scene/object.h"
#include "story/dialogs/dialog_settings.h"
#include "tutorial/sub_step_settings.h"
#include "tutorial/tutorial_board_locator.h"
#include "tutorial/tutorial_sub_step.h"
#include "tutorial/view/tutorial_overlay.h"
#include "tutorial/view/tutorial_pointer.h"
#include "tutorial/view/tutorial_ui_manager.h"

class BoardFlights;
class CollectibleItemMoveModel;
class DialogManagerModel;
class FrameClock;
class IBoardModel;
class ICloseableUIManager;
class ItemSelectionModel;
class OpenBoardModel;

// What most sub-steps work with.
struct SubStepTools {
  SubStepTools(TutorialUIManager& ui, TutorialOverlay& overlay, TutorialPointer& pointer,
               const TutorialBoardLocator& locator, DialogManagerModel& dialog,
               const ISettings<DialogCatalogSettings>& dialogCatalog, ICloseableUIManager& screens,
               const IBoardModel& board, OpenBoardModel& boardButton, ItemSelectionModel& selection,
               const BoardFlights& boardFlights, const CollectibleItemMoveModel& collectibleFlights,
               const FrameClock& clock)
      : ui(ui),
        overlay(overlay),
        pointer(pointer),
        locator(locator),
        dialog(dialog),
        dialogCatalog(dialogCatalog),
        screens(screens),
        board(board),
        boardButton(boardButton),
        selection(selection),
        boardFlights(boardFlights),
        collectibleFlights(collectibleFlights),
        clock(clock) {}

  TutorialUIManager& ui;
  TutorialOverlay& overlay;
  TutorialPointer& pointer;
  const TutorialBoardLocator& locator;
  DialogManagerModel& dialog;
  const ISettings<DialogCatalogSettings>& dialogCatalog;
  ICloseableUIManager& screens;
  const IBoardModel& board;
  OpenBoardModel& boardButton;
  ItemSelectionModel& selection;
  const BoardFlights& boardFlights;
  const CollectibleItemMoveModel& collectibleFlights;
  const FrameClock& clock;
};

// All that a routine has changed. It is given back in reverse order.
class Holds {
 public:
  ~Holds() { Release(); }

  void operator+=(UIHold hold) { holds_.push_back(std::move(hold)); }
  void Release() {
    while (!holds_.empty()) holds_.pop_back();
  }

 private:
  std::vector<UIHold> holds_;
};

class BaseTutorialSubStep : public ITutorialSubStep {
 public:
  BaseTutorialSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools)
      : common_(settings), tools_(tools) {}

 protected:
  // Each ends the lesson where it does not hold.
  static void Require(bool condition, const std::string& otherwise = "");
  void RequireOpenBoard() const;

  void OpenBoardIfClosed() const;

  // These show nothing where the settings have no line, or ask for no light or dimming.
  // A line of several messages says the next one each time, and then repeats the last.
  [[nodiscard]] UIHold ShowDialog(std::vector<std::string> arguments = {});
  [[nodiscard]] UIHold ShowDialogBeside(Vec2 one, Vec2 other, float offset = 0.1f);
  [[nodiscard]] UIHold ShowDialogBeside(const Object& target, float offset = 0.1f);
  [[nodiscard]] UIHold ShowDialogBeside(const BoardEntryModel& entry);
  [[nodiscard]] UIHold Highlight(const BoardEntryModel& entry) const;
  void DimAllBut(Object& target, Holds& held);
  void HideCross(const Object& inScreen);  // which he is not to leave during this sub-step

  // The one that was shown last, at first the first. Throws when the catalog lacks the line.
  DialogMessageSettings Message() const;
  static Vec2 PixelOf(const BoardEntryModel& entry);

  void Achieve();
  template <class... A>
  [[nodiscard]] Subscription AchieveAt(const Event<A...>& event) {
    return event.Subscribe([this](const A&...) { Achieve(); });
  }

  // The lesson ends if what he is to touch is gone before he has achieved it.
  Routine WaitForPlayer(std::function<bool()> isStillThere);
  // A popup over map or board is closed first. One that comes later hides the lesson while it
  // lasts.
  Routine WaitForPopups();
  Routine Say(std::function<void()> showDialog) const;  // until the line is complete
  Routine WaitForTapOnOverlay(std::function<bool()> isStillThere = {});
  Routine WaitForCollectibles() const;  // until one has landed
  Routine WaitForBoardFlights() const;
  Routine WaitAtMost(double seconds, std::function<bool()> condition) const;
  bool IsPopupOpen() const;  // over map or board

  const TutorialSubStepSettings& common_;
  const SubStepTools& tools_;

 private:
  DialogMessageSettings NextMessage();
  UIHold HideDialogLater() const;

  int timesShown_ = 0;  // of the line
  UIHold noCross_;
  bool isAchieved_ = false;
  bool stepsAsideForPopups_ = false;
};

// One that is played on the open board, which it opens again after a restart.
class BoardSubStep : public BaseTutorialSubStep {
 public:
  using BaseTutorialSubStep::BaseTutorialSubStep;

  void FastForward() override { OpenBoardIfClosed(); }

 protected:
  // While its item lies there, and what he is to do with it is possible.
  Routine WaitForPlayerAt(const BoardEntryModel& entry, std::function<bool()> isPossible = {});
};
