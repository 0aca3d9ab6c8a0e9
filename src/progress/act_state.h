#pragma once

#include "base/enum_names.h"
#include "base/event.h"

enum class ActType { QuestAct, NewDayAct, TutorialAct, SpecialOrderAct };

template <>
struct EnumNames<ActType> {
  static constexpr EnumName all[] = {{"QuestAct", ActType::QuestAct},
                                     {"NewDayAct", ActType::NewDayAct},
                                     {"TutorialAct", ActType::TutorialAct},
                                     {"SpecialOrderAct", ActType::SpecialOrderAct}};
};

// Which act of the story plays on the map.
class IActState {
 public:
  virtual ~IActState() = default;

  virtual bool IsActPlaying() const = 0;
  virtual bool IsActInCameraTransition() const = 0;  // after its last step, before it has ended
  virtual bool IsInTutorialStep() const = 0;         // the step in hand is a lesson
  virtual int CurrentActId() const = 0;              // -1 while none plays
  virtual ActType CurrentActType() const = 0;        // of the last one, while none plays

  Event<> OnActStarted;
  // Who subscribed after the schedule may find the next act begun already.
  Event<> OnActEnded;
};
