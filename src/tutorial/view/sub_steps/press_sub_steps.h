/*
 * Declares the steps that wait for the press of one button. The first class serves several buttons
 * of the bars through a table in the .cpp; the others deal with the item panel, an order's item
 * and a marker in the world. Execute shows the button and waits for its click, while FastForward
 * produces the outcome for a lesson that is skipped. The models and views are held by reference
 * and must outlive the step.
 */
#pragma once

#include "tutorial/view/sub_steps/base_tutorial_sub_step.h"
#include "tutorial/view/sub_steps/lazy_screens.h"

class BoardView;
class IBottomBarModel;
class ICameraManager;
class IQuestManagerModel;
class ItemProgressionModel;
class OrderManagerView;
class RestorationCustomizationUIView;
class RestorationSelectionWorldUIManager;
class TopBarView;
class BaseWorldUIView;

// One of the buttons of the bars. The press does what it always does; the lesson only hears of it.
class TutorialPressButtonSubStep final : public BaseTutorialSubStep {
 public:
  TutorialPressButtonSubStep(const TutorialPressButtonSubStepSettings& settings,
                             const SubStepTools& tools, const IBottomBarModel& bottomBar,
                             const TopBarView& topBar, const IQuestManagerModel& quests)
      : BaseTutorialSubStep(settings, tools),
        settings_(settings),
        bottomBar_(bottomBar),
        topBar_(topBar),
        quests_(quests) {}

  Routine Execute() override;
  void FastForward() override;

 private:
  // Completed in the .cpp, so that the table and the headers it needs stay out of this one.
  struct Kind;
  const Kind& GetKind() const;

  const TutorialPressButtonSubStepSettings& settings_;
  // The const covers the bar itself; the models it hands out are still opened and closed by the
  // step.
  const IBottomBarModel& bottomBar_;
  const TopBarView& topBar_;
  const IQuestManagerModel& quests_;
};

// The "i" of the selected item.
class TutorialPressInfoButtonSubStep final : public BaseTutorialSubStep {
 public:
  TutorialPressInfoButtonSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                                 const BoardView& boardView, ItemProgressionModel& itemPage)
      : BaseTutorialSubStep(settings, tools), boardView_(boardView), itemPage_(itemPage) {}

  // Needs an open board, a selected entry and the common kind of panel, and fails without them.
  Routine Execute() override;
  void FastForward() override;

 private:
  const BoardView& boardView_;
  // Serves FastForward alone, which opens the page itself; Execute leaves that to the button.
  ItemProgressionModel& itemPage_;
};

// The first item of the first order.
class TutorialPressOrderInfoButtonSubStep final : public BaseTutorialSubStep {
 public:
  TutorialPressOrderInfoButtonSubStep(const TutorialPressOrderInfoButtonSubStepSettings& settings,
                                      const SubStepTools& tools, OrderManagerView& orderBar,
                                      ItemProgressionModel& itemPage)
      : BaseTutorialSubStep(settings, tools),
        settings_(settings),
        orderBar_(orderBar),
        itemPage_(itemPage) {}

  Routine Execute() override;
  void FastForward() override;

 private:
  // helperWaitTime delays the hand in Execute, whereas itemFamilyId matters to FastForward alone.
  const TutorialPressOrderInfoButtonSubStepSettings& settings_;
  OrderManagerView& orderBar_;
  ItemProgressionModel& itemPage_;
};

// The nearest place whose look can be changed.
class TutorialPressRestorationWorldUIButtonSubStep final : public BaseTutorialSubStep {
 public:
  TutorialPressRestorationWorldUIButtonSubStep(
      const TutorialSubStepSettings& settings, const SubStepTools& tools,
      const IBottomBarModel& bottomBar, const RestorationSelectionWorldUIManager& markers,
      ICameraManager& cameras, const ILazy<Ref<RestorationCustomizationUIView>>& chooser)
      : BaseTutorialSubStep(settings, tools),
        bottomBar_(bottomBar),
        markers_(markers),
        cameras_(cameras),
        chooser_(chooser) {}

  Routine Execute() override;
  void FastForward() override;

 private:
  // May return null; both callers test for it.
  BaseWorldUIView* NearestMarker() const;

  const IBottomBarModel& bottomBar_;
  const RestorationSelectionWorldUIManager& markers_;
  ICameraManager& cameras_;
  // Has to be closed when Execute starts. It is asked through IsOpen, so the question does not
  // create the screen.
  const ILazy<Ref<RestorationCustomizationUIView>>& chooser_;
};
