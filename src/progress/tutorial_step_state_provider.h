/*
 * Names the lessons and defines how the rest of the game asks about them. An implementation
 * answers whether a step is running or complete, and the other questions are worked out from these
 * two. It must record a step before it calls CompleteStep, which changes no state and only tells
 * the subscribers.
 */
#pragma once

#include <algorithm>
#include <vector>

#include "base/enum_names.h"
#include "base/event.h"
#include "base/ref.h"

enum class TutorialStepId {
  // With -1 here, the lessons count from 0 for MainTutorial to 11 for ZidezadePassStart.
  Invalid = -1,
  MainTutorial,
  SourceUpgrade,
  Energy,
  SourceRecharge,
  InfoButton,
  Storage,
  Bubble,
  Shop,
  Chest,
  SecondSourceUpgrade,
  RestorationCustomization,
  ZidezadePassStart,
};

template <>
struct EnumNames<TutorialStepId> {
  using enum TutorialStepId;
  // A new step needs a row here too, as the names do not follow from the enum.
  static constexpr EnumName all[] = {
      {"Invalid", Invalid},
      {"MainTutorial", MainTutorial},
      {"SourceUpgrade", SourceUpgrade},
      {"Energy", Energy},
      {"SourceRecharge", SourceRecharge},
      {"InfoButton", InfoButton},
      {"Storage", Storage},
      {"Bubble", Bubble},
      {"Shop", Shop},
      {"Chest", Chest},
      {"SecondSourceUpgrade", SecondSourceUpgrade},
      {"RestorationCustomization", RestorationCustomization},
      {"ZidezadePassStart", ZidezadePassStart},
  };
};

// Which lessons the player has had; one for each map.
class ITutorialStepStateProvider : public Referable {
 public:
  virtual ~ITutorialStepStateProvider() = default;

  virtual bool IsStepInProgress(TutorialStepId step) const = 0;
  virtual bool IsStepComplete(TutorialStepId step) const = 0;
  virtual bool WasStepTriggered(TutorialStepId step) const {
    return IsStepInProgress(step) || IsStepComplete(step);
  }
  bool MainSequenceCompleted() const { return IsStepComplete(TutorialStepId::MainTutorial); }
  bool AreStepsComplete(const std::vector<TutorialStepId>& steps) const {
    // An empty list counts as complete.
    return std::ranges::all_of(steps, [this](TutorialStepId step) { return IsStepComplete(step); });
  }

  void CompleteStep(TutorialStepId step) { OnStepCompleted.Raise(step); }  // it is noted already

  Event<TutorialStepId> OnStepCompleted;
};
