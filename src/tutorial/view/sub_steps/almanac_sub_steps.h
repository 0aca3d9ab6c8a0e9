#pragma once

#include <vector>

#include "tutorial/view/sub_steps/base_tutorial_sub_step.h"
#include "tutorial/view/sub_steps/lazy_screens.h"

class ZidezadePassEarnedPointsUIController;
class ZidezadePassEventModel;
class ZidezadePassEventRewardTrackUIController;
class ZidezadePassEventRewardTrackUIView;
class ZidezadePassEventStartUIView;

// As a tap on its badge does: the book, or the question whether he takes part.
class TutorialZidezadePassOpenSubStep final : public BaseTutorialSubStep {
 public:
  TutorialZidezadePassOpenSubStep(const TutorialSubStepSettings& settings,
                                  const SubStepTools& tools, ZidezadePassEventModel& almanac)
      : BaseTutorialSubStep(settings, tools), almanac_(almanac) {}

  Routine Execute() override;
  void FastForward() override;

 private:
  ZidezadePassEventModel& almanac_;
};

// He says yes, unless he has done so by himself.
class TutorialZidezadePassEnterSubStep final : public BaseTutorialSubStep {
 public:
  TutorialZidezadePassEnterSubStep(const TutorialSubStepSettings& settings,
                                   const SubStepTools& tools, const ZidezadePassEventModel& almanac,
                                   const ILazy<Ref<ZidezadePassEventStartUIView>>& screen)
      : BaseTutorialSubStep(settings, tools), almanac_(almanac), screen_(screen) {}

  Routine Execute() override;

 private:
  const ZidezadePassEventModel& almanac_;
  const ILazy<Ref<ZidezadePassEventStartUIView>>& screen_;
};

// The open book.
struct AlmanacTools {
  AlmanacTools(ZidezadePassEventModel& almanac, ZidezadePassEventRewardTrackUIController& book,
               const ZidezadePassEarnedPointsUIController& earnedPoints,
               const ILazy<Ref<ZidezadePassEventRewardTrackUIView>>& screen)
      : almanac(almanac), book(book), earnedPoints(earnedPoints), screen(screen) {}

  ZidezadePassEventModel& almanac;
  ZidezadePassEventRewardTrackUIController& book;
  const ZidezadePassEarnedPointsUIController& earnedPoints;
  const ILazy<Ref<ZidezadePassEventRewardTrackUIView>>& screen;
};

class AlmanacSubStep : public BaseTutorialSubStep {
 public:
  AlmanacSubStep(const TutorialSubStepSettings& settings, const SubStepTools& tools,
                 const AlmanacTools& open)
      : BaseTutorialSubStep(settings, tools), open_(open) {}

 protected:
  Routine WaitForBook();  // until it lies still at the first page
  void Light(const std::vector<Rect>& places, Holds& held) const;
  [[nodiscard]] UIHold ShowDialogBesideAll(const std::vector<Rect>& places);
  bool IsBookOpen() const;

  const AlmanacTools& open_;
};

// Part of the book is lit, and a line says what it is for. A tap goes on.
class TutorialZidezadePassTourSubStep final : public AlmanacSubStep {
 public:
  using AlmanacSubStep::AlmanacSubStep;

  Routine Execute() override;

 private:
  struct Kind;
  const Kind& GetKind() const;
};

// He is given the points that the first page wants, and takes what it holds.
class TutorialZidezadePassRewardCollectSubStep final : public AlmanacSubStep {
 public:
  using AlmanacSubStep::AlmanacSubStep;

  Routine Execute() override;
};

// He looks at the other edition.
class TutorialZidezadePassIAPBuySubStep final : public AlmanacSubStep {
 public:
  using AlmanacSubStep::AlmanacSubStep;

  Routine Execute() override;
};

// Until what flies has landed.
class TutorialZidezadePassToastNotificationSubStep final : public AlmanacSubStep {
 public:
  using AlmanacSubStep::AlmanacSubStep;

  Routine Execute() override;
};
