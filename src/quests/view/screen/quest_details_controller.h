/*
 * Declares the controller that ties the quest screen to the buttons, the camera, the flying coins
 * and the quest model. Other code opens it with a quest, asks whether it is open and listens to
 * its two events; the rest is driven by subscriptions and two coroutines. It keeps the shown quest
 * apart from the active one, since the player may read any stop of the day. All collaborators are
 * references and must outlive it.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "quests/quest_model.h"
#include "toolkit/lazy.h"

class DayQuestTrackUIController;
class FullscreenRaycastBlocker;
class IChoicesManagerModel;
class IQuestManagerModel;
class ISoundEffectsModel;
class Object;
class OpenBoardModel;
class OpenQuestsCameraController;
class OpenQuestsModel;
class QuestDetailsContent;
class QuestDetailsItemMoveModel;
class QuestDetailsUIView;

// The screen on which the player reads the quests of the day, and the only one where he pays them.
class QuestDetailsUIController {
 public:
  QuestDetailsUIController(const ILazy<Ref<QuestDetailsUIView>>& view, QuestDetailsContent& content,
                           DayQuestTrackUIController& track, IQuestManagerModel& quests,
                           IChoicesManagerModel& choices, const OpenQuestsModel& questsButton,
                           OpenBoardModel& boardButton, OpenQuestsCameraController& camera,
                           QuestDetailsItemMoveModel& flights, FullscreenRaycastBlocker& blocker,
                           ISoundEffectsModel& sounds, ICoroutineRunner& runner);

  void Open(QuestPtr quest);  // null: there is none left. Nothing happens while it is open.
  // Swaps the shown quest without opening the screen. It writes to the view at once, so the view
  // must have been wired by an earlier Open. Null shows that no quest is left.
  void ChangeActiveQuest(QuestPtr quest);
  bool IsOpen() const;
  // Reaches through the lazy view, so asking for it before the first Open creates the screen.
  Object& CompleteButtonPivot() const;

  Event<> OnOpen;
  Event<> OnClose;

 private:
  // Creates the view on first use; ask IsOpen where that is not wanted.
  QuestDetailsUIView& Screen() const { return *view_.Value(); }
  void WireView();
  void SyncView();
  void HandleInteraction();
  Routine FlyThenOpen();
  void HandleCompleteClick();
  void HandleDecisionFlowFinished();
  Routine Complete();
  void HandleClosed();

  const ILazy<Ref<QuestDetailsUIView>>& view_;
  QuestDetailsContent& content_;
  DayQuestTrackUIController& track_;
  IQuestManagerModel& quests_;
  IChoicesManagerModel& choices_;
  const OpenQuestsModel& questsButton_;
  OpenBoardModel& boardButton_;
  OpenQuestsCameraController& camera_;
  QuestDetailsItemMoveModel& flights_;
  FullscreenRaycastBlocker& blocker_;
  ISoundEffectsModel& sounds_;

  QuestPtr quest_;  // that is shown
  bool isWired_ = false;
  // One coroutine for the flight and one for the payment, so each can be asked on its own whether
  // it runs.
  UniqueCoroutine cameraAnimation_;
  UniqueCoroutine completion_;
  // Held only while a choice is being made; it is cancelled as soon as the answer is in.
  Subscription decisionFlow_;
  Subscriptions subscriptions_;
};
